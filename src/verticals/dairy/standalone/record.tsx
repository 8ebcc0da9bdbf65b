/*
 * Records one can of milk, whole or partly turned away, and prices it before it is sent. The draft
 * holds what was typed; the farmer's last known band, the rate and the accepted litres are derived
 * from it on every render. From these comes one record, which leaves through either the collect or
 * the reject outbox, never both. Each outbox reports through the same message, which also covers
 * milk that is still waiting on the phone.
 */
import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  Choices,
  cents,
  choicesOf,
  Field,
  isValid,
  join,
  Loaded,
  LoadFailure,
  money,
  Page,
  Picker,
  readQuantity,
  said,
  Tip,
  useDraft,
  useLoad,
} from '../../../kit';
import { bandKeys, rateIn, SHIFT_OPTIONS, useShift } from '../looks';
import { type Band, dairyCollect, dairyFarmers, dairyRates, type Shift } from '../milk/calls';
import { farmerIn } from '../milk/farmerPicker';
import { dairyReject } from '../quality/calls';
import { dairyStandaloneQuality } from './calls';

/**
 * The values are the keys of FOUND, which is indexed with the chosen one; a new result needs an
 * entry in both.
 */
const RESULTS = [
  { value: 'passed', label: 'Passed' },
  { value: 'lactometer', label: 'Failed the lactometer' },
  { value: 'souring', label: 'Souring' },
] as const;

/** What a failed test is called on the list of rejections. */
const FOUND = {
  passed: undefined,
  lactometer: { test_type: 'lactometer', reason: 'watered' },
  souring: { test_type: 'alcohol', reason: 'sour' },
};

/**
 * What the closing message needs to know, whichever of the two outboxes the record went through.
 */
interface Milk {
  farmer_id: number;
  shift: Shift;
  quality_band: Band;
  /** What was taken in, without what was turned away. */
  litres: number;
  /**
   * Set only for a record from the reject outbox; its absence drops the sentence about milk turned
   * away.
   */
  litres_rejected?: number;
}

/** Takes a farmer's milk in at the churn, priced in front of him. */
export function RecordScreen() {
  const farmers = useLoad(dairyFarmers, undefined, { keep: true });
  const quality = useLoad(dairyStandaloneQuality, undefined, { keep: true });
  const rates = useLoad(dairyRates, undefined, { keep: true });
  // The two typed amounts are not among the fields that stay, unlike farmer, shift and result.
  const { entry, bind, edit, form } = useDraft(
    {
      farmer_id: farmers.data?.[0]?.id,
      litres: '',
      shift: useShift(),
      result: 'passed' as keyof typeof FOUND,
      rejected: '',
    },
    { about: 'farmer_id', stays: ['farmer_id', 'shift', 'result'] },
  );
  const { farmer_id, shift } = entry;
  const farmer = farmerIn(farmers, farmer_id);
  const found = FOUND[entry.result];
  /** As his milk tested. Whoever was never tested starts in the middle. */
  const bandOf = (id?: number) => {
    // The test record may write the band in capitals while bandKeys has small letters: "A" becomes
    // "a". A band that bandKeys does not hold ends as "b" too.
    const tested = quality.data?.farmers?.find(one => one.farmer_id === id)?.band;
    return bandKeys.find(band => band === tested?.toLowerCase()) ?? 'b';
  };
  const quality_band = bandOf(farmer_id);
  const price = rateIn(rates, quality_band);
  // What a litre loses against band A: rates of 50 and 45 give 5. Above 0, the tip explains the
  // difference to the farmer.
  const gap = cents((rateIn(rates, 'a') ?? 0) - (price ?? 0));

  const brought = readQuantity(entry.litres, 0);
  // Counts only while a failed result is chosen, so an amount left over in the hidden field takes
  // nothing off milk that passed.
  const rejected = found ? readQuantity(entry.rejected, 0) : 0;
  const isRead = isValid(brought) && isValid(rejected);
  // 18 brought and 4 turned away leave 14. Rounding to three places removes floating-point
  // remains, as 0.3 - 0.1 is not quite 0.2. An unreadable amount gives 0, and more turned away
  // than brought goes below 0; neither can be recorded.
  const litres = isRead ? Number((brought - rejected).toFixed(3)) : 0;
  // Waits for the quality answer, since until then bandOf says "b" for everybody. Rates are not
  // required: milk can be recorded unpriced. Litres are left out because the two calls name them
  // differently.
  const milk = farmer &&
    quality.data &&
    litres > 0 && { farmer_id: farmer.id, shift, quality_band };

  const nameOf = (milk: { farmer_id: number }) => farmerIn(farmers, milk.farmer_id)?.name;
  // Works from the record passed in, not from the draft, which may have moved on to another
  // farmer. The server's amount comes first; otherwise 14 litres at 45 make 630. No answer means
  // that the record is still on the phone.
  const tell = (milk: Milk, answer?: { amount?: number }) => {
    const paid = rateIn(rates, milk.quality_band);
    const worth = answer?.amount ?? cents(milk.litres * (paid ?? 0));
    const lines = [
      `${milk.litres} litres accepted from ${nameOf(milk)} · ${milk.shift} · band ${milk.quality_band.toUpperCase()}${paid ? ` at ${money(paid)} a litre = ${money(worth)}` : ''}.`,
      milk.litres_rejected &&
        `${milk.litres_rejected} litres turned away, recorded against him with the reason.`,
      !answer && 'Saved on the phone — it will sync when there is signal.',
    ];
    said('Recorded', lines.filter(Boolean).join(' '));
  };
  const collect = useOutbox(dairyCollect, {
    form,
    title: milk => join(nameOf(milk), `${milk.litres}L`),
    done: (answer, milk) => tell(milk, answer),
  });
  const reject = useOutbox(dairyReject, {
    form,
    title: milk => join(nameOf(milk), `${milk.litres_rejected}L turned away`),
    // The reject call names the accepted litres differently, so they are put back under the name
    // that tell reads.
    done: (answer, milk) => tell({ ...milk, litres: milk.litres_accepted }, answer),
  });

  // A failed test with litres turned away goes to reject, which carries the accepted litres as
  // well. A failed test with nothing turned away is an ordinary collection.
  return (
    <Page
      title="Record milk"
      footer={
        <Button
          icon="plus"
          label={milk ? 'Record it' : 'Farmer and litres first'}
          {...(found && rejected
            ? reject.button(
                milk && {
                  ...milk,
                  ...found,
                  litres_accepted: litres,
                  litres_rejected: Number(rejected),
                  notes: '',
                },
              )
            : collect.button(milk && { ...milk, litres }))}
        />
      }
    >
      <Loaded load={farmers}>
        {list => (
          <Picker
            label="Farmer"
            hint="Search by name, number, or phone"
            options={choicesOf(list, ({ id, route }) =>
              join(route, quality.data && `band ${bandOf(id).toUpperCase()}`),
            )}
            value={farmer_id}
            // How one farmer's milk tested is said of nobody else's.
            onChange={(id, name) => {
              bind('farmer_id').onChange(id, name);
              // The result is a field that stays, so "souring" would otherwise pass to the next
              // farmer picked.
              edit({ result: 'passed' });
            }}
          />
        )}
      </Loaded>
      <Field big label="Litres in the can" kind="quantity" hint="18" {...bind('litres')} />
      <Choices label="Shift" options={SHIFT_OPTIONS} {...bind('shift')} />
      <Choices label="Test result" options={RESULTS} {...bind('result')} />
      {found ? (
        <Field
          label="Litres turned away"
          kind="quantity"
          hint="4"
          note={litres < 0 ? 'More turned away than brought' : undefined}
          {...bind('rejected')}
        />
      ) : null}
      <LoadFailure load={quality} />
      <LoadFailure load={rates} />
      {milk && price ? (
        <Tip
          title={`${litres} litres at ${money(price)} = ${money(cents(litres * price))}`}
          body={
            gap > 0
              ? `${farmer.name} is in band ${quality_band.toUpperCase()}, so this milk pays ${money(gap)} a litre less than band A. The band comes off his test record, not off an opinion.`
              : `Band ${quality_band.toUpperCase()} at the base rate. What he is paid is worked out here, in front of him, from litres you both watched go in.`
          }
        />
      ) : null}
      {found ? (
        <Tip
          title="Say it at the churn, not at the payout"
          body="Milk turned away is recorded here with the reason, in front of the farmer, while he is still holding the can. A rejection he only discovers on his statement three weeks later is a farmer you have lost."
        />
      ) : null}
    </Page>
  );
}
// The same three calls that the screen loads with "keep".
RecordScreen.needs = [dairyFarmers, dairyStandaloneQuality, dairyRates];
