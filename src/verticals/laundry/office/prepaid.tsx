/*
 * Lists prepaid laundry packages under a status filter and offers a form to create one. The chosen
 * chip decides the arguments of the list call, and each row shows what is left beside the share
 * already used. The form waits for customers and services, since both fill its option lists, and
 * then hands what was typed to the save call through EntryForm.
 */
import {
  choicesOf,
  EntryForm,
  type FormProps,
  humanize,
  join,
  Loaded,
  money,
  plural,
  RecordList,
  useChoice,
  useLoad,
} from '../../../kit';
import { laundryListCustomers, laundryServices } from '../counter/calls';
import { laundryListPrepaid, laundrySavePrepaid, type PrepaidPackage } from './calls';

/**
 * The lower-case label is the value, so 'Shirt' is what people pick and 'shirt' is what goes out
 * as item_type.
 */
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
export function PrepaidScreen() {
  const [status, chips] = useChoice(
    'all',
    { all: 'All', active: 'Active', depleted: 'Depleted' },
    'Status',
  );
  // 'all' exists on this screen only: it turns into an empty argument object, while 'active' and
  // 'depleted' are passed on as the status.
  const packages = useLoad(laundryListPrepaid, status === 'all' ? {} : { status });
  return (
    <RecordList
      title="Prepaid packages"
      line={list => plural(list.length, 'package')}
      add={{
        label: '+ Create',
        form: onClose => <PackageForm onClose={onClose} />,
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

/**
 * Gives the used part in whole percent: 20 bought with 5 left is (20 - 5) / 20, so 75. A total of
 * 0 or none gives 0 and avoids dividing by zero. A missing remaining_qty counts as 0, so such a
 * package shows as fully used.
 */
const usedShare = ({ total_qty = 0, remaining_qty = 0 }: PrepaidPackage) =>
  total_qty ? Math.round(((total_qty - remaining_qty) / total_qty) * 100) : 0;

const MISSING = 'All fields are required';

function PackageForm(form: FormProps) {
  // Both loads are asked for in the same render, though their results are unwrapped one inside the
  // other. The fields need both lists, so EntryForm sits in the inner one.
  const customers = useLoad(laundryListCustomers, {});
  const services = useLoad(laundryServices);
  return (
    <Loaded load={customers}>
      {people => (
        <Loaded load={services}>
          {offered => (
            <EntryForm
              {...form}
              title="Create package"
              fields={{
                customer_id: {
                  label: 'Customer',
                  options: choicesOf(people, ({ phone }) => phone),
                  need: MISSING,
                },
                item_type: { label: 'Item type', options: ITEM_TYPES, need: MISSING },
                service_id: { label: 'Service', options: choicesOf(offered), need: MISSING },
                total_qty: { label: 'Total quantity', kind: 'whole', need: MISSING },
                package_price: {
                  label: 'Package price (KSh)',
                  kind: 'amount',
                  need: MISSING,
                  zero: true,
                },
              }}
              call={laundrySavePrepaid}
              lacks="Missing fields"
              refused="Could not save package"
              button="Save"
            />
          )}
        </Loaded>
      )}
    </Loaded>
  );
}
