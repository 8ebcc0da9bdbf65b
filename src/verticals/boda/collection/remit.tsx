import {
  Button,
  Choices,
  cents,
  Field,
  type FormProps,
  isValid,
  join,
  Lines,
  Link,
  money,
  RecordList,
  readAmount,
  said,
  useDraft,
  useLoad,
  useSave,
  waysToPay,
} from '../../../kit';
import { goodPill, LATE, latePill, owedPill } from '../looks';
import { RIDER_SEARCH } from '../riders/picker';
import { bodaPayers, bodaRemit, type Method, type Payer } from './calls';

export const METHODS = waysToPay('cash', 'mpesa');

/** What a rider still has to pay today, with what pays his fuel back. */
export const shortOf = ({ target, fuel = 0, collected }: Payer) =>
  target && cents(Math.max(0, target + fuel - collected));

const stateOf = (rider: Payer) => {
  if (!shortOf(rider)) return rider.collected ? goodPill('Paid') : undefined;
  return rider.collected ? owedPill(`${money(shortOf(rider))} short`) : latePill('Nothing in');
};

/** Writes down what a rider hands in: his name, the amount, done. */
export function BodaRemitScreen() {
  const payers = useLoad(bodaPayers);
  return (
    <RecordList
      title="Record remittance"
      line="Who is handing in money?"
      load={payers}
      rows={({ riders = [] }) =>
        [...riders].sort((a, b) => Number(!shortOf(a)) - Number(!shortOf(b)))
      }
      section={rider => (shortOf(rider) ? 'Still to pay today' : 'Nothing due today')}
      empty={['No riders yet', 'Add a rider first to record what he pays.']}
      search={RIDER_SEARCH}
      row={rider => ({
        key: rider.id,
        title: rider.name,
        lines: [
          join(rider.bike_plate || 'No bike', rider.target && `${money(rider.target)} a day`),
          rider.owed ? `${money(rider.owed)} behind` : undefined,
        ],
        pill: stateOf(rider),
      })}
      open={(rider, close) => <RemitForm rider={rider} onClose={close} />}
    />
  );
}

function RemitForm({ rider, onClose }: FormProps & { rider: Payer }) {
  const { entry, bind, edit } = useDraft({ amount: '', method: 'cash' as Method, notes: '' });
  const save = useSave(bodaRemit, {
    done: ({ shortfall, is_short }, { amount, method }) => {
      const how = METHODS.find(({ value }) => value === method)?.label;
      said(
        `${rider.name} · ${money(amount)} · ${how}`,
        is_short ? `${money(shortfall)} short today` : 'Nothing more due today',
      );
      onClose();
    },
  });
  const amount = readAmount(entry.amount);
  const remittance = isValid(amount) &&
    amount > 0 && {
      rider_id: rider.id,
      amount,
      method: entry.method,
      notes: entry.notes.trim(),
    };
  const short = shortOf(rider);
  const after = isValid(amount) ? cents(amount - short) : -short;
  return (
    <>
      <Field big label="Amount (KSh)" kind="amount" hint="0" {...bind('amount')} />
      {short ? (
        <Link
          label={`All that is due today: ${money(short)}`}
          onPress={() => edit({ amount: String(short) })}
        />
      ) : null}
      <Choices label="Paid by" options={METHODS} {...bind('method')} />
      <Field label="Notes (optional)" {...bind('notes')} />
      <Lines
        lines={[
          { label: 'Target today', value: money(rider.target) },
          { label: 'Handed in before', value: money(rider.collected) },
          ...(rider.fuel ? [{ label: 'Of today’s money for fuel', value: money(rider.fuel) }] : []),
          ...(rider.owed
            ? [{ label: 'Behind from other days', value: money(rider.owed), tone: 'bad' }]
            : []),
          after < 0
            ? { label: 'Short after this', value: money(-after), tone: LATE, strong: true }
            : after > 0
              ? { label: 'More than is due today', value: money(after), tone: 'good', strong: true }
              : { label: 'Paid in full', value: money(0), tone: 'good', strong: true },
        ]}
      />
      <Button label="Record remittance" {...save.button(remittance, rider.id)} />
    </>
  );
}
