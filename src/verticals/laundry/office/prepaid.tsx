import {
  Choices,
  choicesOf,
  Field,
  FormButtons,
  type FormProps,
  humanize,
  isValid,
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
  useChoice,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../../kit';
import { laundryListCustomers, laundryServices } from '../counter/calls';
import {
  laundryListPrepaid,
  laundrySavePrepaid,
  type PrepaidEntry,
  type PrepaidPackage,
} from './calls';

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
  const [status, chips] = useChoice(
    'all',
    { all: 'All', active: 'Active', depleted: 'Depleted' },
    'Status',
  );
  const packages = useLoad(laundryListPrepaid, status === 'all' ? {} : { status });
  return (
    <RecordList
      title="Prepaid packages"
      line={list => plural(list.length, 'package')}
      add={{
        label: '+ Create',
        form: close => <PackageForm reload={packages.reload} onClose={close} />,
      }}
      above={chips}
      load={packages}
      empty={['No packages', 'Create a prepaid package to get started']}
      row={pack => ({
        key: pack.id,
        title: pack.customer_name,
        lines: [join(humanize(pack.item_type), pack.service_name), money(pack.package_price)],
        right: `${pack.remaining_qty ?? 0}/${pack.total_qty ?? 0} left`,
        share: usedShare(pack),
        shareTone: pack.status === 'depleted' ? 'faint' : undefined,
        pill: {
          text: humanize(pack.status),
          ink: pack.status === 'depleted' ? undefined : 'good',
        },
      })}
    />
  );
}

const usedShare = ({ total_qty = 0, remaining_qty = 0 }: PrepaidPackage) =>
  total_qty ? Math.round(((total_qty - remaining_qty) / total_qty) * 100) : 0;

function PackageForm({ reload, onClose }: FormProps) {
  const customers = useLoad(laundryListCustomers, {});
  const services = useLoad(laundryServices);
  const { entry, bind } = useDraft(
    {
      customer: undefined as number | undefined,
      itemType: '',
      service: 0,
      quantity: '',
      price: '',
      method: undefined as PrepaidEntry['method'] | undefined,
    },
    { about: 'customer' },
  );
  const save = useSave(laundrySavePrepaid, {
    refused: 'Could not save package',
    reload,
    done: onClose,
  });
  const { customer, itemType, service, method } = entry;
  const quantity = readWhole(entry.quantity);
  const price = readAmount(entry.price);
  const submit = () => {
    if (!customer || !itemType || !service || !method || !isValid(quantity) || !isValid(price))
      notice('Missing fields', 'All fields are required');
    else
      save.send({
        customer_id: customer,
        item_type: itemType,
        service_id: service,
        total_qty: quantity,
        package_price: price,
        method,
      });
  };
  return (
    <>
      <SectionLabel>Create package</SectionLabel>
      <Loaded load={customers}>
        {list => (
          <Picker
            label="Customer"
            options={choicesOf(list, ({ phone }) => phone)}
            {...bind('customer')}
            most={4}
          />
        )}
      </Loaded>
      <Choices label="Item type" options={ITEM_TYPES} {...bind('itemType')} />
      <Loaded load={services}>
        {list => <Choices label="Service" options={choicesOf(list)} {...bind('service')} />}
      </Loaded>
      <Field label="Total quantity" kind="whole" {...bind('quantity')} />
      <Field label="Package price (KSh)" kind="amount" {...bind('price')} />
      <Choices label="Paid with" options={waysToPay('cash', 'mpesa')} {...bind('method')} />
      <FormButtons
        label="Save"
        disabled={quantity === 'unreadable' || price === 'unreadable'}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
