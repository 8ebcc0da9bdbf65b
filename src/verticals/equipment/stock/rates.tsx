/*
 * Lists the seasonal rates with their dates and multiplier, and adds new ones for those who have
 * the right to save them. Rows have nothing to open, so a rate is only created here and not
 * edited. While the form is filled in, a note works out what the multiplier does to a price.
 */
import {
  EntryForm,
  type FormProps,
  may,
  money,
  Note,
  RecordList,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { goodPill, quietPill } from '../looks';
import { equipmentRateSave, equipmentRates } from './calls';

/** Seasons in which every daily rate is higher, or lower. */
export function RatesScreen({ me }: ScreenProps) {
  const rates = useLoad(equipmentRates);
  return (
    <RecordList
      title="Seasonal Rates"
      add={
        may(equipmentRateSave.for, me) && {
          label: '+ Add Rate',
          form: close => <RateForm onClose={close} />,
        }
      }
      load={rates}
      empty="No seasonal rates"
      row={rate => ({
        key: rate.id,
        title: rate.name,
        lines: [`${rate.start_date} to ${rate.end_date}`],
        right: `${rate.multiplier}x rate`,
        pill: rate.active ? goodPill('Active') : quietPill('Inactive'),
      })}
    />
  );
}

/**
 * Used by both date fields, so either one left empty asks for the pair.
 */
const MISSING = 'Start and end dates are required';

/**
 * The multiplier starts at 1.5 and falls back to 1 when emptied, which leaves prices as they are.
 * The note applies it to a sample of 1,000: 1.5 gives 1,500, and 0.8 gives 800, a cheaper season.
 */
const RateForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Add Rate"
    fields={{
      name: { label: 'Rate Name', need: 'Name is required', hint: 'e.g. December Peak' },
      start_date: { label: 'Start Date', kind: 'day', need: MISSING },
      end_date: { label: 'End Date', kind: 'day', need: MISSING },
      multiplier: {
        label: 'Multiplier',
        kind: 'quantity',
        start: 1.5,
        ifEmpty: 1,
        zero: false,
        hint: '1.5',
      },
    }}
    call={equipmentRateSave}
    button="Save Rate"
    lacks="Error"
    done={() => ['Saved', 'Seasonal rate created']}
  >
    {({ multiplier }) => (
      <Note>{`Standard KSh 1,000/day becomes ${money(Math.round(1000 * multiplier))}/day`}</Note>
    )}
  </EntryForm>
);
