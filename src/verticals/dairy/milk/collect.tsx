/*
 * Takes in milk from one farmer at a time and hands the entry to the outbox. Litres and the rate
 * of the picked band give the value on screen, but that value is not part of the entry. The
 * message afterwards prefers the amount in the answer and falls back on the value worked out here.
 */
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
  StatGrid,
  said,
  useDraft,
  useLoad,
} from '../../../kit';
import {
  BANDS,
  bandKeys,
  bandName,
  litres,
  rateIn,
  SHIFT_OPTIONS,
  SHIFTS,
  useShift,
} from '../looks';
import { type Band, dairyCollect, dairyFarmers, dairyRates } from './calls';
import { FarmerPicker, farmerIn } from './farmerPicker';

/** Takes in one farmer's milk. The shift stays for the next one in the queue. */
export function CollectScreen() {
  const farmers = useLoad(dairyFarmers, undefined, { keep: true });
  const rates = useLoad(dairyRates, undefined, { keep: true });
  // The shift starts by the clock: 'morning' at 11:59, 'evening' from 12:00. useShift is a hook,
  // so it has to be called on each render, as it is here.
  const { entry, bind, form } = useDraft(
    {
      farmer_id: undefined as number | undefined,
      litres: '',
      shift: useShift(),
      quality_band: 'a' as Band,
    },
    { about: 'farmer_id', stays: ['shift'] },
  );
  const { farmer_id, shift, quality_band } = entry;

  const farmer = farmerIn(farmers, farmer_id);
  const amount = readQuantity(entry.litres, 0);
  const brought = isValid(amount) ? amount : 0;
  // Undefined until the rates are loaded. After that, a band whose rate is missing or 0 gets the
  // usual one, such as 48 for b.
  const rate = rateIn(rates, quality_band);
  // 12.5 litres at 48 are worth 600. Without litres or a rate this is undefined and not a zero
  // amount, so the label and the figures leave it out.
  const value = rate && brought ? money(cents(brought * rate)) : undefined;

  const save = useOutbox(dairyCollect, {
    form,
    // Goes by the id in the entry, not by the farmer now picked in the form, which may be another
    // one by then.
    title: milk => `${farmerIn(farmers, milk.farmer_id)?.name} · ${litres(milk.litres)}`,
    done: (answer, milk) => {
      // Without an answer there is no result to report, so nothing is said here.
      if (!answer) return;
      said(
        join(
          farmerIn(farmers, milk.farmer_id)?.name,
          litres(milk.litres),
          SHIFTS[milk.shift],
          bandName(milk.quality_band),
          answer.amount === undefined ? value : money(answer.amount),
        ),
      );
    },
  });

  // The label names what is lacking, the farmer before the litres. Rates do not hold up the
  // button: the entry needs only a farmer and litres.
  return (
    <Page
      title="Record collection"
      line="Farmer, litres, shift, quality band."
      footer={
        <Button
          label={
            !farmer
              ? 'Select a farmer first'
              : brought
                ? join('Record collection', value)
                : 'Enter litres first'
          }
          {...save.button(
            farmer && brought && { farmer_id: farmer.id, litres: brought, shift, quality_band },
          )}
        />
      }
    >
      <FarmerPicker farmers={farmers} {...bind('farmer_id')} />
      {farmer ? (
        <>
          <Field big autoFocus label="Litres" kind="quantity" hint="Litres" {...bind('litres')} />
          <Choices label="Shift" options={SHIFT_OPTIONS} {...bind('shift')} />
          {/* Without a network one warning is enough: the farmers' above. */}
          {farmers.failure && rates.data ? null : <LoadFailure load={rates} />}
          <Choices
            label="Quality Band"
            {...bind('quality_band')}
            options={bandKeys.map(band => {
              // While the rates are not there, the band can still be picked and just shows no
              // price.
              const paid = rateIn(rates, band);
              const sub = paid ? `KSh ${paid}/L` : undefined;
              return { value: band, label: bandName(band), sub, fill: BANDS[band] };
            })}
          />
          {value ? (
            <StatGrid stats={[{ label: 'Value', value, sub: `${brought}L x KSh ${rate}/L` }]} />
          ) : null}
        </>
      ) : null}
    </Page>
  );
}
// Names the same two calls the screen loads above, so the two places have to change together.
CollectScreen.needs = [dairyFarmers, dairyRates];
