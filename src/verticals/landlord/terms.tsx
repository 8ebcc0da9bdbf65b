/*
 * Lets a landlord see rates, deposits, meter readings and rent reviews, and change what can be
 * changed. A screen loads its own data with useLoad and hands it to a list, or, for the single
 * late fee record, to a form. Where a row opens, it opens a form too: its `entry` function joins
 * what was typed with ids from that row, and the result goes out through the form's `call`. The
 * screens share helpers but no state.
 */
import {
  EntryForm,
  formatAmount,
  Loaded,
  may,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  sum,
  useLoad,
  words,
} from '../../kit';
import {
  landlordDeposits,
  landlordDepositTransact,
  landlordLateFeeConfig,
  landlordLateFees,
  landlordMeterReadingSave,
  landlordMeterReadings,
  landlordRentReviewSave,
  landlordRentReviews,
  landlordUnitRates,
  type UnitRate,
} from './calls';
import { given, statusPill, unitSearch } from './looks';

/**
 * Adds up one unit's charges and leaves the rent out: 500 and 300 give 800. RatesScreen calls it
 * without looking at `rates` first, so a unit that has none must still come out as a number.
 */
const chargesOf = ({ rates }: UnitRate) => sum(rates, ({ amount }) => amount);

/** What comes on top of the rent, charge by charge. */
export function ChargesScreen() {
  // Whether a total appears hangs on the number of charges, not on their sum. One charge of 0
  // still gets its line and a total, while missing or empty `rates` give 'No charges configured'
  // and nothing on the right.
  const units = useLoad(landlordUnitRates);
  return (
    <RecordList
      title="Service Charges"
      line="Rates and charges per unit"
      load={units}
      empty="No unit rates configured"
      search={unitSearch}
      row={unit => ({
        key: unit.id,
        title: unit.unit,
        lines: [
          unit.tenant_name,
          ...(unit.rates?.length
            ? unit.rates.map(({ name, amount }) => `${words(name)}: ${formatAmount(amount)}`)
            : ['No charges configured']),
        ],
        right: unit.rates?.length ? formatAmount(chargesOf(unit)) : undefined,
        rightTone: 'primary',
        under: unit.rates?.length ? 'Total' : undefined,
      })}
    />
  );
}

/** What each unit costs a month. */
export function RatesScreen() {
  // Rent and charges stay apart: a rent of 10,000 with charges of 800 puts 10,000 on the right and
  // the 800 beneath it with a plus. Charges that come to 0 show nothing.
  const units = useLoad(landlordUnitRates);
  return (
    <RecordList
      title="Unit Rates"
      line="Rent and charges per unit"
      load={units}
      empty="No unit rates configured"
      search={unitSearch}
      row={unit => ({
        key: unit.id,
        title: unit.unit,
        lines: [unit.unit_type, unit.tenant_name],
        right: formatAmount(unit.rent),
        rightTone: 'primary',
        under: chargesOf(unit) > 0 ? `+${formatAmount(chargesOf(unit))} charges` : undefined,
      })}
    />
  );
}

/** What it costs to pay late. */
export function LatefeesScreen() {
  // The form is built inside Loaded because it needs the loaded record. One `fee_amount` serves
  // both kinds of fee, so a 5 is a sum or a percentage depending on the `fee_type` beside it.
  const fees = useLoad(landlordLateFees);
  return (
    <Page title="Late Fees">
      <Loaded load={fees}>
        {record => (
          <EntryForm
            record={record}
            fields={{
              grace_days: { label: 'Days of grace', kind: 'whole' },
              fee_type: {
                label: 'Fee',
                options: [
                  { value: 'fixed', label: 'Fixed sum' },
                  { value: 'percent', label: 'Percent' },
                ],
                start: 'fixed',
              },
              fee_amount: { label: 'How much', kind: 'amount' },
            }}
            call={landlordLateFeeConfig}
            button="Save"
            done={() => ['Saved', 'Late fee configuration updated']}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** What is held for each tenant, and what became of it. */
export function DepositsScreen({ me }: ScreenProps) {
  // The total held is shown only if `may('day', me)` agrees; the sums on the rows have no such
  // check. Nothing here puts a sign on the amount: `type` tells money received from money given
  // back or kept. `deposit_id` is set last, so no typed field can replace it.
  const deposits = useLoad(landlordDeposits);
  return (
    <RecordList
      title="Deposits"
      load={deposits}
      empty="No deposits yet"
      search={unitSearch}
      head={list =>
        may('day', me) ? (
          <StatGrid stats={[{ label: 'Held', value: formatAmount(sum(list, one => one.held)) }]} />
        ) : null
      }
      row={({ id, tenant_name, unit, held }) => ({
        key: id,
        title: tenant_name,
        lines: [unit],
        right: formatAmount(held),
        under: 'Held',
      })}
      openLabel="Record"
      open={({ id }, onClose) => (
        <EntryForm
          id={id}
          onClose={onClose}
          fields={{
            type: {
              label: 'What happened',
              options: [
                { value: 'received', label: 'Received' },
                { value: 'refunded', label: 'Given back' },
                { value: 'rent', label: 'Kept for rent' },
                { value: 'damage', label: 'Kept for damage' },
              ],
              need: 'What happened?',
            },
            amount: { label: 'Amount', kind: 'amount', need: 'Enter the amount' },
            note: { label: 'Note (optional)' },
          }}
          call={landlordDepositTransact}
          entry={typed => ({ ...given(typed), deposit_id: id })}
          button="Save"
        />
      )}
    />
  );
}

/** Readings are shown as they stand on the meter. */
const reading = (value?: number) => String(value ?? '-');

export function MetersScreen() {
  // Consumption comes from the record and is not worked out from the two readings. `reading`
  // prints a 0 as 0 and keeps the dash for a missing value. A new reading is saved under
  // `unit_id`, not under the id of the row.
  const meters = useLoad(landlordMeterReadings);
  return (
    <RecordList
      title="Meter Readings"
      line={list => `${list.length} meters`}
      load={meters}
      empty="No meter readings yet"
      search={{ hint: 'Search a unit', texts: ({ unit }) => [unit] }}
      row={meter => ({
        key: meter.id,
        title: meter.unit,
        lines: [
          `Last reading: ${reading(meter.last_reading)}`,
          `Current: ${reading(meter.current_reading)}`,
          meter.read_date && `Read: ${meter.read_date}`,
        ],
        right: reading(meter.consumption),
        rightTone: 'primary',
        under: 'Units used',
        pill: meter.meter_type ? { text: meter.meter_type } : undefined,
      })}
      openLabel="Record reading"
      open={({ unit_id }, onClose) => (
        <EntryForm
          id={unit_id}
          onClose={onClose}
          fields={{
            reading: {
              label: 'New reading',
              kind: 'quantity',
              need: 'Enter the reading',
              zero: true,
            },
          }}
          call={landlordMeterReadingSave}
          entry={typed => ({ ...typed, unit_id })}
          button="Save reading"
        />
      )}
    />
  );
}

/** Whose rent is to be looked at again. */
export function ReviewsScreen({ me }: ScreenProps) {
  // Whatever is not 'applied' counts as due, also a review without a status, which gets the pill
  // 'due' as well: applied, due and none give '2 due for review'. The label asks the save call
  // itself whom it is for, so button and call go by one rule. The suggested rent is not passed to
  // the form.
  const reviews = useLoad(landlordRentReviews);
  return (
    <RecordList
      title="Rent Reviews"
      line={list => `${list.filter(({ status }) => status !== 'applied').length} due for review`}
      load={reviews}
      empty="No rent reviews due"
      emptyTone="good"
      row={review => ({
        key: review.id,
        title: review.tenant_name,
        lines: [
          `Unit: ${review.unit || '-'}`,
          `Current rent: ${formatAmount(review.current_rent)}`,
          `Due: ${review.review_date || '-'}`,
        ],
        right: formatAmount(review.suggested_rent),
        rightTone: 'primary',
        under: 'Suggested',
        pill: statusPill(review.status || 'due'),
      })}
      openLabel={() => (may(landlordRentReviewSave.for, me) ? 'Set new rent' : undefined)}
      open={({ id, tenant_id, unit_id }, onClose) => (
        <EntryForm
          id={id}
          onClose={onClose}
          fields={{
            new_rent: { label: 'New rent amount', kind: 'amount', need: 'Enter the new rent' },
            effective_date: { label: 'Effective date', kind: 'day' },
            notes: { label: 'Notes (optional)' },
          }}
          call={landlordRentReviewSave}
          entry={typed => ({ ...given(typed), tenant_id, unit_id })}
          button="Apply new rent"
        />
      )}
    />
  );
}
