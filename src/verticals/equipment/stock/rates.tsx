import {
  Field,
  type FormProps,
  formatDay,
  isValid,
  money,
  Note,
  RecordList,
  readDay,
  readQuantity,
  useLoad,
} from '../../../kit';
import { EntryForm } from '../entryForm';
import { goodPill, quietPill } from '../rows';
import { equipmentRateSave, equipmentRates } from './calls';

/** Seasons in which every daily rate is higher, or lower. */
export function EquipmentRatesScreen() {
  const rates = useLoad(equipmentRates);
  return (
    <RecordList
      title="Seasonal Rates"
      add={{
        label: '+ Add Rate',
        form: close => <RateForm reload={rates.reload} onClose={close} />,
      }}
      load={rates}
      empty="No seasonal rates"
      row={rate => ({
        key: rate.id,
        title: rate.name,
        lines: [`${formatDay(rate.start_date)} to ${formatDay(rate.end_date)}`],
        right: `${rate.multiplier}x rate`,
        pill: rate.active ? goodPill('Active') : quietPill('Inactive'),
      })}
    />
  );
}

const readFactor = (text: string) => {
  const factor = readQuantity(text, 1);
  return isValid(factor) ? factor || 1 : factor;
};

const RateForm = (form: FormProps) => (
  <EntryForm
    {...form}
    title="Add Rate"
    start={{ name: '', start: '', end: '', multiplier: '1.5' }}
    call={equipmentRateSave}
    entry={({ name, start, end, multiplier: typed }) => {
      const [start_date, end_date] = [readDay(start), readDay(end)];
      const multiplier = readFactor(typed);
      if (!name.trim()) return 'Name is required';
      if (!isValid(start_date) || !isValid(end_date)) return 'Start and end dates are required';
      if (!isValid(multiplier)) return 'Type the multiplier as a number, such as 1.5';
      return { name: name.trim(), start_date, end_date, multiplier };
    }}
    button={['Save Rate']}
    done={() => ['Saved', 'Seasonal rate created']}
  >
    {({ bind, entry }) => {
      const factor = readFactor(entry.multiplier);
      return (
        <>
          <Field label="Rate Name" hint="e.g. December Peak" {...bind('name')} />
          <Field label="Start Date" kind="day" {...bind('start')} />
          <Field label="End Date" kind="day" {...bind('end')} />
          <Field label="Multiplier" kind="quantity" hint="1.5" {...bind('multiplier')} />
          {isValid(factor) ? (
            <Note>{`Standard KSh 1,000/day becomes ${money(Math.round(1000 * factor))}/day`}</Note>
          ) : null}
        </>
      );
    }}
  </EntryForm>
);
