/*
 * Lists the packages that customers have paid for in advance and offers a form to add one. The
 * rows come from one call and the form saves through another. The keys under `fields` carry the
 * same names as the properties that the rows read, so renaming one means looking at the other.
 */
import { EntryForm, money, plural, RecordList, useLoad } from '../../../kit';
import { laundryStandalonePrepaid, laundryStandalonePrepaidSave } from './calls';

/** Work that customers have paid ahead. */
export function PrepaidScreen() {
  const packages = useLoad(laundryStandalonePrepaid);
  // The pieces line is left undefined when `pieces_included` is missing or 0, so a package without
  // a count does not claim "0 pieces".
  return (
    <RecordList
      title="Prepaid packages"
      line={list => plural(list.length, 'package')}
      load={packages}
      empty="No prepaid packages yet"
      row={pack => ({
        key: pack.id,
        title: pack.customer_name,
        lines: [
          pack.package_name,
          pack.pieces_included ? plural(pack.pieces_included, 'piece') : undefined,
        ],
        right: money(pack.amount_paid),
      })}
      add={{
        label: '+ Add',
        // `close` comes from the list and is handed on as `onClose`, so the form can shut itself
        // without this screen keeping any state for it.
        form: close => (
          <EntryForm
            title="New package"
            fields={{
              customer_name: { label: 'Customer name', kind: 'name', need: 'Enter a name' },
              customer_phone: { label: 'Phone (optional)', kind: 'phone' },
              package_name: { label: 'Package name (optional)', hint: 'e.g. 20 shirts' },
              amount_paid: {
                label: 'Amount paid (KSh)',
                kind: 'amount',
                need: 'Enter the amount',
                zero: true,
              },
              pieces_included: { label: 'Pieces included (optional)', kind: 'whole', zero: false },
            }}
            call={laundryStandalonePrepaidSave}
            button="Save package"
            onClose={close}
          />
        ),
      }}
    />
  );
}
