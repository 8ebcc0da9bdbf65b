/*
 * Holds the screens for logging a repair, looking through past repairs and reporting an incident.
 * Both entry screens load the bikes, offer them through the same field definition and hand the
 * filled form to a save call, and the confirmation looks the plate up again by the chosen id. The
 * history screen only reads: one answer feeds its rows, its search and the total above them.
 * Fields marked `stays` keep their value for the next entry, while the others start afresh after a
 * save.
 */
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
import { bodaRiders } from '../riders/calls';
import {
  type Bike,
  bodaStandaloneBikes,
  bodaStandaloneIncidentSave,
  bodaStandaloneRepairSave,
  bodaStandaloneRepairs,
} from './calls';

/** Which bike it is about. It stays for the next entry. */
const bikeField = (bikes: readonly Bike[] = [], need: string) => ({
  label: 'Bike plate',
  options: bikes.map(({ id, plate, rider_name }) => ({ value: id, label: plate, sub: rider_name })),
  hint: 'Select bike',
  need,
  stays: true,
});
/**
 * Gives undefined when the bikes have not loaded or none has this id, so the confirmation depends
 * on the same list from which the bike was picked.
 */
const plateOf = (bikes: readonly Bike[] = [], bike_id: number) =>
  bikes.find(({ id }) => id === bike_id)?.plate;

/** Writes down what broke and what it cost. */
export function LogRepairScreen() {
  const bikes = useLoad(bodaStandaloneBikes);
  // Bike and description share this text, so the button names both whichever of them is still
  // empty. Cost may stay empty and is then sent as 0.
  const need = 'Bike and description first';
  return (
    <Page title="Log a repair">
      <LoadFailure load={bikes} title="Could not load bikes" />
      <EntryForm
        fields={{
          bike_id: bikeField(bikes.data, need),
          description: { label: 'What broke', hint: 'Clutch cable snapped', big: true, need },
          cost: { label: 'Cost (KSh)', kind: 'amount', hint: '1500', ifEmpty: 0 },
          mechanic: { label: 'Mechanic / Garage', hint: "Musa's Garage" },
        }}
        call={bodaStandaloneRepairSave}
        button="Log repair"
        tells
        refused="Failed"
        done={(_, { bike_id }) => ['Logged', `Repair logged for ${plateOf(bikes.data, bike_id)}`]}
      />
    </Page>
  );
}

/** What was mended, for how much, and who paid. */
export function RepairHistoryScreen() {
  // The total and count shown above the list are taken from the answer, not summed from the rows.
  // They are left out when there are no repairs, where the empty text speaks instead.
  const repairs = useLoad(bodaStandaloneRepairs);
  return (
    <RecordList
      title="Repair history"
      load={repairs}
      rows={answer => answer.repairs}
      empty="No repairs logged"
      search={{
        hint: 'Search a plate or repair',
        // The search looks at plate, description and garage; date, cost and payer are not part of
        // it.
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
export function IncidentScreen() {
  // Bikes and riders load separately and each has its own failure message. Choosing a bike does
  // not choose its rider, as the two fields are independent.
  const bikes = useLoad(bodaStandaloneBikes);
  const riders = useLoad(bodaRiders);
  // Bike and rider stay after a report, so this need alone would let a second press through. The
  // `entry` check stops it: description and cost are empty by then. A fine of 5000 without a
  // description passes, but a cost of 0 without one counts as nothing typed.
  const need = 'Bike and rider first';
  return (
    <Page title="Report an incident">
      <LoadFailure load={bikes} title="Could not load bikes" />
      <LoadFailure load={riders} title="Could not load riders" />
      <EntryForm
        fields={{
          bike_id: bikeField(bikes.data, need),
          rider_id: {
            label: 'Rider',
            options: choicesOf(riders.data?.riders, ({ bike_plate }) => bike_plate),
            hint: 'Select rider',
            need,
            stays: true,
          },
          incident_type: {
            label: 'Type (accident/fine/impounding/theft)',
            hint: 'accident',
            start: 'accident',
            stays: true,
          },
          description: { label: 'Description', hint: 'What happened' },
          cost: { label: 'Cost (KSh)', kind: 'amount', hint: '5000', ifEmpty: 0 },
        }}
        call={bodaStandaloneIncidentSave}
        // A second press would report the same once more.
        entry={typed => (typed.description || typed.cost ? typed : 'Description or cost first')}
        button="Report incident"
        tells
        refused="Failed"
        done={(_, { bike_id }) => [
          'Reported',
          `Incident reported for ${plateOf(bikes.data, bike_id)}`,
        ]}
      />
    </Page>
  );
}
