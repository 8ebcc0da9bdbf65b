import {
  Button,
  EntryForm,
  Field,
  isValid,
  join,
  LoadFailure,
  money,
  Page,
  RecordList,
  readAmount,
  StatGrid,
  said,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { bodaBikes } from '../bikes/calls';
import { BIKE_SEARCH, BikePicker, bikeChoices } from '../bikes/picker';
import { bodaRiders } from '../riders/calls';
import { RiderPicker } from '../riders/picker';
import {
  bodaStandaloneIncidentSave,
  bodaStandaloneRepairSave,
  bodaStandaloneRepairs,
} from './calls';

/** Writes down what broke and what it cost. The bike stays for the next repair. */
export function LogRepairScreen() {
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
        call={bodaStandaloneRepairSave}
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
export function RepairHistoryScreen() {
  const repairs = useLoad(bodaStandaloneRepairs);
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

/** Writes down an accident, a fine, an impounding or a theft. Bike and rider stay for what else happened. */
export function IncidentScreen() {
  const bikes = useLoad(bodaBikes);
  const riders = useLoad(bodaRiders);
  const { entry, bind, form } = useDraft(
    {
      bike: undefined as number | undefined,
      rider: undefined as number | undefined,
      type: 'accident',
      description: '',
      cost: '',
    },
    { about: 'bike', stays: ['bike', 'rider', 'type'] },
  );
  const save = useSave(bodaStandaloneIncidentSave, {
    form,
    refused: 'Failed',
    done: (_, { bike_id }) => {
      const bike = bikes.data?.bikes?.find(({ id }) => id === bike_id);
      said('Reported', `Incident reported for ${bike?.plate}`);
    },
  });
  const { bike, rider, type } = entry;
  const description = entry.description.trim();
  const cost = readAmount(entry.cost, 0);
  const incident =
    bike &&
    rider &&
    isValid(cost) &&
    // A second press would report the same once more.
    (description || cost
      ? { bike_id: bike, rider_id: rider, incident_type: type, description, cost }
      : 'Description or cost first');
  return (
    <Page title="Report an incident">
      <BikePicker load={bikes} {...bind('bike')} />
      <RiderPicker load={riders} {...bind('rider')} />
      <Field label="Type (accident/fine/impounding/theft)" hint="accident" {...bind('type')} />
      <Field label="Description" hint="What happened" {...bind('description')} />
      <Field label="Cost (KSh)" kind="amount" hint="5000" {...bind('cost')} />
      <Button
        label={bike && rider ? 'Report incident' : 'Bike and rider first'}
        {...save.button(incident)}
      />
    </Page>
  );
}
