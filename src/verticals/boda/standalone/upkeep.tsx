import {
  Field,
  isValid,
  join,
  money,
  RecordList,
  readAmount,
  StatGrid,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { bodaBikes } from '../bikes/calls';
import { BikePicker } from '../bikes/picker';
import { bodaRiders } from '../riders/calls';
import { RiderPicker } from '../riders/picker';
import { readRepairs, saveIncident, saveRepair } from './calls';
import { EntryPage } from './entryPage';

const useBikes = () => {
  const load = useLoad(bodaBikes);
  const plateOf = (bike_id: number) => load.data?.bikes?.find(({ id }) => id === bike_id)?.plate;
  return { load, plateOf };
};

/** Writes down what broke and what it cost. The bike stays for the next repair. */
export function LogRepair() {
  const bikes = useBikes();
  return (
    <EntryPage
      title="Log a repair"
      start={{ bike: undefined as number | undefined, description: '', cost: '', mechanic: '' }}
      fields={bind => (
        <>
          <BikePicker load={bikes.load} {...bind('bike')} />
          <Field big label="What broke" hint="Clutch cable snapped" {...bind('description')} />
          <Field label="Cost (KSh)" kind="amount" hint="1500" {...bind('cost')} />
          <Field label="Mechanic / Garage" hint="Musa's Garage" {...bind('mechanic')} />
        </>
      )}
      read={({ bike, mechanic, ...entry }) => {
        const description = entry.description.trim();
        const cost = readAmount(entry.cost, 0);
        if (!bike || !description) return 'Bike and description first';
        return isValid(cost) ? { bike_id: bike, description, cost, mechanic } : 'Cost first';
      }}
      call={saveRepair}
      button="Log repair"
      done={({ bike_id }) => ['Logged', `Repair logged for ${bikes.plateOf(bike_id)}`]}
      about="bike"
      clears={['description', 'cost', 'mechanic']}
    />
  );
}

/** What was mended, for how much, and who paid. */
export function RepairHistory() {
  const repairs = useLoad(readRepairs);
  return (
    <RecordList
      title="Repair history"
      load={repairs}
      rows={answer => answer.repairs}
      empty="No repairs logged"
      search={{
        hint: 'Search a plate or repair',
        texts: ({ bike_plate, description, mechanic }) => [bike_plate, description, mechanic],
      }}
      head={({ repairs: list = [], total_cost, count }) =>
        list.length ? (
          <StatGrid
            stats={[
              { label: 'All repairs', value: wholeMoney(total_cost), sub: `${count} repairs` },
            ]}
          />
        ) : null
      }
      row={({ id, bike_plate, cost, date, description, mechanic, ...repair }) => ({
        key: id,
        title: bike_plate,
        lines: [
          join(date, description, mechanic),
          join(
            `Paid by ${repair.paid_by}`,
            repair.state,
            repair.downtime_days && `${repair.downtime_days} days down`,
          ),
        ],
        right: money(cost),
        rightTone: 'warn',
      })}
    />
  );
}

/** Writes down an accident, a fine, an impounding or a theft. */
export function Incident() {
  const bikes = useBikes();
  const riders = useLoad(bodaRiders);
  return (
    <EntryPage
      title="Report an incident"
      start={{
        bike: undefined as number | undefined,
        rider: undefined as number | undefined,
        type: 'accident',
        description: '',
        cost: '',
      }}
      fields={bind => (
        <>
          <BikePicker load={bikes.load} {...bind('bike')} />
          <RiderPicker load={riders} {...bind('rider')} />
          <Field label="Type (accident/fine/impounding/theft)" hint="accident" {...bind('type')} />
          <Field label="Description" hint="What happened" {...bind('description')} />
          <Field label="Cost (KSh)" kind="amount" hint="5000" {...bind('cost')} />
        </>
      )}
      read={({ bike, rider, type, description, ...entry }) => {
        const cost = readAmount(entry.cost, 0);
        if (!bike || !rider) return 'Bike and rider first';
        // The bike and rider stay after a report: a second press would report it again.
        if (!description.trim() && !cost) return 'Description or cost first';
        return isValid(cost)
          ? { bike_id: bike, rider_id: rider, incident_type: type, description, cost }
          : 'Cost first';
      }}
      call={saveIncident}
      button="Report incident"
      done={({ bike_id }) => ['Reported', `Incident reported for ${bikes.plateOf(bike_id)}`]}
      about="bike"
      clears={['description', 'cost']}
    />
  );
}
