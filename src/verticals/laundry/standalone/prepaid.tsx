import {
  FormButtons,
  money,
  plural,
  RecordList,
  SectionLabel,
  useFields,
  useLoad,
  useSave,
  waysToPay,
} from '../../../kit';
import { listPrepaid, savePrepaid } from './calls';

/** Work that customers have paid ahead. */
export function Prepaid() {
  const packages = useLoad(listPrepaid);
  const { fields, typed, isReadable, clear } = useFields({
    customer_name: { label: 'Customer name', kind: 'name' },
    customer_phone: { label: 'Phone (optional)', kind: 'phone' },
    package_name: { label: 'Package name (optional)', hint: 'e.g. 20 shirts' },
    amount_paid: { label: 'Amount paid (KSh)', kind: 'amount' },
    method: { label: 'Paid with', options: waysToPay('cash', 'mpesa') },
    pieces_included: { label: 'Pieces included (optional)', kind: 'whole', zero: false },
  });
  const save = useSave(savePrepaid, { reload: packages.reload, done: () => clear() });
  const { customer_name, amount_paid, method } = typed;
  const sale = isReadable &&
    customer_name &&
    method &&
    amount_paid !== undefined && { ...typed, amount_paid, method };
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
          pack.pieces_included
            ? `${pack.pieces_left ?? 0} of ${plural(pack.pieces_included, 'piece')} left`
            : undefined,
        ],
        right: money(pack.amount_paid),
      })}
      add={{
        label: '+ Add',
        form: close => (
          <>
            <SectionLabel>New package</SectionLabel>
            {fields}
            <FormButtons
              label="Save package"
              disabled={!sale}
              busy={save.sending()}
              onPress={async () => sale && (await save.send(sale)) && close()}
              onCancel={close}
            />
          </>
        ),
      }}
    />
  );
}
