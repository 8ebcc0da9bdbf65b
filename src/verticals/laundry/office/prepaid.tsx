import { useState } from 'react';
import {
  Button,
  Choices,
  Field,
  FormButtons,
  humanize,
  isRead,
  join,
  Loaded,
  money,
  notice,
  Picker,
  plural,
  RecordList,
  readAmount,
  readWhole,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryListCustomers, laundryServices } from '../counter/calls';
import { laundryListPrepaid, laundrySavePrepaid, type PrepaidPackage } from './calls';

const STATUSES = ['all', 'active', 'depleted'].map(value => ({ value, label: humanize(value) }));

const ITEM_TYPES = [
  'Shirt',
  'Trouser',
  'Suit',
  'Dress',
  'Coat',
  'Duvet',
  'Curtain',
  'Blanket',
  'Other',
].map(label => ({ value: label.toLowerCase(), label }));

/** Laundry that customers have paid ahead, and how much of it is left. */
export function LaundryPrepaidScreen() {
  const [status, setStatus] = useState('all');
  const [adding, setAdding] = useState(false);
  const packages = useLoad(laundryListPrepaid, status === 'all' ? {} : { status });
  return (
    <RecordList
      title="Prepaid packages"
      line={list => plural(list.length, 'package')}
      action={adding ? null : <Button small label="+ Create" onPress={() => setAdding(true)} />}
      above={
        <>
          <Choices quiet label="Status" options={STATUSES} value={status} onChange={setStatus} />
          {adding ? (
            <PackageForm reload={packages.reload} onClose={() => setAdding(false)} />
          ) : null}
        </>
      }
      load={packages}
      empty={['No packages', 'Create a prepaid package to get started']}
      row={pack => ({
        key: pack.id,
        title: pack.customer_name,
        lines: [join(humanize(pack.item_type), pack.service_name), money(pack.package_price)],
        right: `${pack.remaining_qty ?? 0}/${pack.total_qty ?? 0} left`,
        under: `${usedShare(pack)}% used`,
        pill: {
          text: humanize(pack.status),
          ...(pack.status === 'depleted' ? {} : { ink: 'good', fill: 'goodBg' }),
        },
      })}
    />
  );
}

const usedShare = ({ total_qty = 0, remaining_qty = 0 }: PrepaidPackage) =>
  total_qty ? Math.round(((total_qty - remaining_qty) / total_qty) * 100) : 0;

interface PackageFormProps {
  reload: () => Promise<boolean>;
  onClose: () => void;
}

function PackageForm({ reload, onClose }: PackageFormProps) {
  const customers = useLoad(laundryListCustomers, {});
  const services = useLoad(laundryServices);
  const [entry, edit] = useDraft({
    customer: undefined as number | undefined,
    itemType: '',
    service: 0,
    quantity: '',
    price: '',
  });
  const save = useSave(laundrySavePrepaid, {
    refused: 'Could not save package',
    reload,
    done: onClose,
  });
  const { customer, itemType, service } = entry;
  const quantity = readWhole(entry.quantity);
  const price = readAmount(entry.price);
  const submit = () => {
    if (!customer || !itemType || !service || !isRead(quantity) || !isRead(price))
      notice('Missing fields', 'All fields are required');
    else
      save.send({
        customer_id: customer,
        item_type: itemType,
        service_id: service,
        total_qty: quantity,
        package_price: price,
      });
  };
  return (
    <>
      <SectionLabel>Create package</SectionLabel>
      <Loaded load={customers}>
        {list => (
          <Picker
            label="Customer"
            options={list.map(({ id, name, phone }) => ({ value: id, label: name, sub: phone }))}
            value={customer}
            onChange={id => edit({ customer: id })}
            most={4}
          />
        )}
      </Loaded>
      <Choices
        label="Item type"
        options={ITEM_TYPES}
        value={itemType}
        onChange={value => edit({ itemType: value })}
      />
      <Loaded load={services}>
        {list => (
          <Choices
            label="Service"
            options={list.map(({ id, name }) => ({ value: id, label: name }))}
            value={service}
            onChange={id => edit({ service: id })}
          />
        )}
      </Loaded>
      <Field
        label="Total quantity"
        kind="whole"
        value={entry.quantity}
        onChange={text => edit({ quantity: text })}
      />
      <Field
        label="Package price (KSh)"
        kind="amount"
        value={entry.price}
        onChange={text => edit({ price: text })}
      />
      <FormButtons
        label="Save"
        disabled={quantity === 'unreadable' || price === 'unreadable'}
        busy={save.sending()}
        onSave={submit}
        onCancel={onClose}
      />
    </>
  );
}
