import {
  Field,
  FormButtons,
  isValid,
  money,
  plural,
  RecordList,
  readAmount,
  readWhole,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { listPrepaid, savePrepaid } from './calls';

/** Work that customers have paid ahead. */
export function Prepaid() {
  const packages = useLoad(listPrepaid);
  const { entry, bind, clear } = useDraft({
    name: '',
    phone: '',
    pack: '',
    amount: '',
    pieces: '',
  });
  const save = useSave(savePrepaid, { reload: packages.reload, done: () => clear() });
  const name = entry.name.trim();
  const amount = readAmount(entry.amount);
  const pieces = readWhole(entry.pieces, 0);
  const sell = async (close: () => void) => {
    if (!isValid(amount) || !isValid(pieces)) return;
    const sold = await save.send({
      customer_name: name,
      customer_phone: entry.phone.trim(),
      package_name: entry.pack.trim(),
      amount_paid: amount,
      pieces_included: pieces || undefined,
    });
    if (sold) close();
  };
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
            <Field label="Customer name" kind="name" {...bind('name')} />
            <Field label="Phone (optional)" kind="phone" {...bind('phone')} />
            <Field label="Package name (optional)" hint="e.g. 20 shirts" {...bind('pack')} />
            <Field label="Amount paid (KSh)" kind="amount" {...bind('amount')} />
            <Field label="Pieces included (optional)" kind="whole" {...bind('pieces')} />
            <FormButtons
              label="Save package"
              disabled={!name || !isValid(amount) || !isValid(pieces)}
              busy={save.sending()}
              onPress={() => sell(close)}
              onCancel={close}
            />
          </>
        ),
      }}
    />
  );
}
