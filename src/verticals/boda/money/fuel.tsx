/*
 * Records fuel paid for a rider, which adds to the balance he still has to give back. The rider is
 * found in the loaded list by the id in the draft, and his present balance plus the typed amount
 * tells what he will owe. That sum feeds a warning and is not sent: the server gets the rider, the
 * amount and, if given, the litres. The amount fields appear once a rider is chosen.
 */
import {
  Button,
  Field,
  isValid,
  join,
  Lines,
  money,
  Page,
  readAmount,
  readQuantity,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { OWED, owedPill } from '../looks';
import { bodaRiders } from '../riders/calls';
import { isActive, RiderPicker } from '../riders/picker';
import { bodaSaveFuel } from './calls';

/** From more than this on it takes long to come back, at so much a day. */
const MUCH = 5000;
/**
 * Used just to estimate the days in the warning; the request does not carry it.
 */
const A_DAY = 250;

/** Pays a rider's fuel; he gives it back out of his next remittances. */
export function FuelScreen() {
  const load = useLoad(bodaRiders);
  const { entry, bind, form } = useDraft(
    {
      rider: undefined as number | undefined,
      amount: '',
      litres: '',
    },
    { about: 'rider' },
  );
  // Checks isActive again although the picker offers active riders only, because the id in the
  // draft can outlive a reload in which the rider became inactive. He then counts as not chosen,
  // and nothing can be saved.
  const rider = load.data?.riders?.find(one => one.id === entry.rider && isActive(one));
  const pending = rider?.fuel_balance ?? 0;
  const save = useSave(bodaSaveFuel, {
    form,
    done: (_, { amount }) => {
      said(`${rider?.name}`, join(`${money(amount)} fuel`, 'Pending recovery'));
    },
  });
  const amount = readAmount(entry.amount);
  // Litres are optional, so an empty field is read with 0 as its fallback, while an invalid entry
  // still blocks saving.
  const litres = readQuantity(entry.litres, 0);
  const isReady = rider && isValid(amount) && amount > 0;
  // The litres key is added only above 0; spreading false adds nothing, so the server sees no
  // litres at all rather than 0.
  const advance = isReady &&
    isValid(litres) && { rider_id: rider.id, amount, ...(litres > 0 && { litres }) };
  // With 4800 pending and 500 typed this is 5300, which is over 5000 and brings up the warning:
  // 5300 / 250 is 21.2, rounded up to 22 days. At exactly 5000 there is no warning. Until the
  // entry is ready it is 0, which keeps the warning away.
  const after = isReady ? pending + amount : 0;
  return (
    <Page
      title="Record fuel"
      line="Select rider, enter fuel amount. Recovered from next remittance."
      footer={
        <>
          {after > MUCH ? (
            <Tip
              tone="warn"
              title={`Fuel balance ${wholeMoney(after)} will take ${Math.ceil(after / A_DAY)} days to recover at KSh 250/day cap`}
            />
          ) : null}
          <Button
            label={isReady ? `Record fuel · ${money(amount)}` : 'Select rider & enter amount'}
            {...save.button(advance)}
          />
        </>
      }
    >
      <RiderPicker
        load={load}
        offers={isActive}
        empty="No active riders. Add a rider first to record fuel advances."
        {...bind('rider')}
        sub={({ bike_plate }) => bike_plate || 'No bike'}
        pill={({ fuel_balance = 0 }) =>
          fuel_balance > 0 ? owedPill(`${money(fuel_balance)} pending`) : undefined
        }
      />
      {rider ? (
        <>
          <Lines
            lines={[
              { label: 'Rider', value: rider.name },
              { label: 'Bike', value: rider.bike_plate || '-' },
              {
                label: 'Fuel pending',
                value: pending > 0 ? money(pending) : 'None',
                tone: pending > 0 ? OWED : 'good',
              },
            ]}
          />
          <Field label="Amount (KSh)" kind="amount" hint="Amount KSh" {...bind('amount')} />
          <Field
            label="Litres (optional)"
            kind="quantity"
            hint="Litres (optional)"
            {...bind('litres')}
          />
        </>
      ) : null}
    </Page>
  );
}
