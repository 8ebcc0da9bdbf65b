import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  Choices,
  cents,
  Field,
  isValid,
  join,
  LoadFailure,
  money,
  Page,
  readQuantity,
  said,
  Tip,
  useDraft,
  useLoad,
} from '../../../kit';
import { defaultShift, rateIn, SHIFT_OPTIONS } from '../looks';
import { dairyRates } from '../milk/calls';
import { FarmerPicker } from '../milk/farmerPicker';
import { listFarmers, recordMilk, type TestResult } from './calls';

const RESULTS = [
  { value: 'passed', label: 'Passed' },
  { value: 'lactometer', label: 'Failed the lactometer' },
  { value: 'souring', label: 'Souring' },
] as const;

/** Takes a farmer's milk in at the churn, priced in front of him. */
export function Record() {
  const farmers = useLoad(listFarmers, undefined, { keep: true });
  const rates = useLoad(dairyRates, undefined, { keep: true });
  const { entry, bind, clear } = useDraft(
    {
      farmer_id: undefined as number | undefined,
      litres: '',
      shift: defaultShift(),
      result: 'passed' as TestResult,
      rejected: '',
    },
    { about: 'farmer_id', stays: ['shift'] },
  );
  const { shift, result } = entry;
  const farmer = farmers.data?.farmers?.find(({ id }) => id === entry.farmer_id);
  const { name, band = 'b' } = farmer ?? {};
  const price = rateIn(rates, band);
  const gap = cents((rateIn(rates, 'a') ?? 0) - (price ?? 0));

  const failed = result !== 'passed';
  const brought = readQuantity(entry.litres, 0);
  const rejected = failed ? readQuantity(entry.rejected, 0) : 0;
  const isRead = isValid(brought) && isValid(rejected);
  const litres = isRead ? Number((brought - rejected).toFixed(3)) : 0;
  const isReady = farmer && isRead && brought > 0 && litres >= 0;
  const value = price ? money(cents(litres * price)) : undefined;

  const save = useOutbox(recordMilk, {
    title: milk =>
      join(
        name,
        milk.litres > 0 && `${milk.litres}L`,
        milk.litres_rejected > 0 && `${milk.litres_rejected}L turned away`,
      ),
    done: (answer, milk) => {
      clear('litres', 'rejected');
      if (answer) farmers.reload();
      const worth = answer?.amount === undefined ? value : money(answer.amount);
      const lines = [
        milk.litres > 0 &&
          `${milk.litres} litres accepted from ${name} · ${shift} · band ${band.toUpperCase()}${price ? ` at ${money(price)} a litre = ${worth}` : ''}.`,
        milk.litres_rejected > 0 &&
          `${milk.litres_rejected} litres turned away, recorded against him with the reason.`,
        !answer && 'Saved on the phone — it will sync when there is signal.',
      ];
      said('Recorded', lines.filter(Boolean).join(' '));
    },
  });

  return (
    <Page
      title="Record milk"
      footer={
        <Button
          icon="plus"
          label={isReady ? 'Record it' : 'Farmer and litres first'}
          {...save.button(
            isReady && {
              farmer_id: farmer.id,
              shift,
              result,
              litres,
              litres_rejected: rejected,
            },
          )}
        />
      }
    >
      <FarmerPicker farmers={farmers} {...bind('farmer_id')} />
      <Field big label="Litres in the can" kind="quantity" hint="18" {...bind('litres')} />
      <Choices label="Shift" options={SHIFT_OPTIONS} {...bind('shift')} />
      <Choices label="Test result" options={RESULTS} {...bind('result')} />
      {failed ? (
        <Field label="Litres turned away" kind="quantity" hint="4" {...bind('rejected')} />
      ) : null}
      <LoadFailure load={rates} />
      {farmer && value && litres > 0 ? (
        <Tip
          title={`${litres} litres at ${money(price)} = ${value}`}
          body={
            gap > 0
              ? `${name} is in band ${band.toUpperCase()}, so this milk pays ${money(gap)} a litre less than band A. The band comes off his test record, not off an opinion.`
              : `Band ${band.toUpperCase()} at the base rate. What he is paid is worked out here, in front of him, from litres you both watched go in.`
          }
        />
      ) : null}
      {failed ? (
        <Tip
          title="Say it at the churn, not at the payout"
          body="Milk turned away is recorded here with the reason, in front of the farmer, while he is still holding the can. A rejection he only discovers on his statement three weeks later is a farmer you have lost."
        />
      ) : null}
    </Page>
  );
}
Record.needs = [listFarmers, dairyRates];
