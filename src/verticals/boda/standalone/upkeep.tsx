import {
  choicesOf,
  EntryForm,
  join,
  LoadFailure,
  money,
  Page,
  RecordList,
  StatGrid,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { bodaBikes } from '../bikes/calls';
import { BIKE_SEARCH, bikeChoices } from '../bikes/picker';
import { bodaRiders } from '../riders/calls';
import { RIDER_SEARCH } from '../riders/picker';
import { readRepairs, saveIncident, saveRepair } from './calls';

/** Writes down what broke and what it cost. The bike stays for the next repair. */
export function LogRepair() {
  const load = useLoad(bodaBikes);
  const { bikes } = load.data ?? {};
  const need = 'Bike and description first';
  return (
    <Page title="Log a repair">
      <LoadFailure load={load} title="Could not load bikes" />
      <EntryForm
        fields={{
          bike_id: {
            label: 'Bike',
            options: bikeChoices(bikes),
            hint: BIKE_SEARCH,
            need,
            stays: true,
          },
          description: {
            label: 'What broke',
            hint: 'Clutch cable snapped',
            big: true,
            need,
          },
          cost: { label: 'Cost (KSh)', kind: 'amount', hint: '1500', ifEmpty: 0 },
          mechanic: { label: 'Mechanic / Garage', hint: "Musa's Garage" },
        }}
        call={saveRepair}
        button="Log repair"
        tells
        refused="Failed"
        done={(_, { bike_id }) => [
          'Logged',
          `Repair logged for ${bikes?.find(({ id }) => id === bike_id)?.plate}`,
        ]}
      />
    </Page>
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
  const load = useLoad(bodaBikes);
  const riders = useLoad(bodaRiders);
  const { bikes } = load.data ?? {};
  const need = 'Bike and rider first';
  return (
    <Page title="Report an incident">
      <LoadFailure load={load} title="Could not load bikes" />
      <LoadFailure load={riders} title="Could not load riders" />
      <EntryForm
        fields={{
          bike_id: {
            label: 'Bike',
            options: bikeChoices(bikes),
            hint: BIKE_SEARCH,
            need,
            stays: true,
          },
          rider_id: {
            label: 'Rider',
            options: choicesOf(riders.data?.riders, ({ bike_plate }) => bike_plate),
            hint: RIDER_SEARCH.hint,
            need,
          },
          incident_type: {
            label: 'Type (accident/fine/impounding/theft)',
            hint: 'accident',
            start: 'accident',
          },
          description: { label: 'Description', hint: 'What happened' },
          cost: { label: 'Cost (KSh)', kind: 'amount', hint: '5000', ifEmpty: 0 },
        }}
        call={saveIncident}
        button="Report incident"
        tells
        refused="Failed"
        done={(_, { bike_id }) => [
          'Reported',
          `Incident reported for ${bikes?.find(({ id }) => id === bike_id)?.plate}`,
        ]}
      />
    </Page>
  );
}
