/*
 * Records an accident, a fine, an impounding or a theft against a bike. Bikes and riders load
 * separately, and one draft holds the fields of all the types, including those not on show at the
 * moment. The type decides which extra fields appear and which are sent, so leftovers from a type
 * chosen earlier stay in the draft but do not reach the server. The incident is built on each
 * render and handed to the save button.
 */
import {
  Button,
  Choices,
  Field,
  isValid,
  join,
  labelOf,
  money,
  Page,
  readAmount,
  readWhole,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { bodaBikes } from '../bikes/calls';
import { BikePicker } from '../bikes/picker';
import { PAYERS } from '../bikes/repair';
import { LATE, OWED, WORST } from '../looks';
import { bodaRiders } from '../riders/calls';
import { RiderPicker } from '../riders/picker';
import { bodaSaveIncident, type IncidentType } from './calls';

/**
 * The order is that of the choices on the screen, and the labels serve the confirmation as well.
 */
const TYPES: { value: IncidentType; label: string; fill: string }[] = [
  { value: 'accident', label: 'Accident', fill: LATE },
  { value: 'fine', label: 'Fine', fill: OWED },
  { value: 'impounding', label: 'Impounding', fill: 'bad' },
  { value: 'theft', label: 'Theft', fill: WORST },
];

/** Writes down what happened to a bike. */
export function IncidentScreen() {
  const bikes = useLoad(bodaBikes);
  const riders = useLoad(bodaRiders);
  const { entry, bind, form } = useDraft(
    {
      type: undefined as IncidentType | undefined,
      bike: undefined as number | undefined,
      rider: undefined as number | undefined,
      description: '',
      cost: '',
      police_ob: '',
      days: '',
      payer: 'owner' as 'owner' | 'rider',
    },
    { about: 'bike' },
  );
  const { type } = entry;
  // A bike is required, and it has to be in the loaded list: an id in the draft alone does not
  // make the incident ready.
  const bike = bikes.data?.bikes?.find(({ id }) => id === entry.bike);
  const save = useSave(bodaSaveIncident, {
    form,
    // Reads the values that were sent and not the draft, so police_ob is absent here when the
    // field was left empty.
    done: (_, { cost, police_ob, ...sent }) => {
      said(
        join(labelOf(TYPES, sent.type), bike?.plate),
        join(money(cost), police_ob && `OB ${police_ob}`),
      );
    },
  });
  // An empty cost is read with 0 as its fallback, as an incident need not cost anything.
  const cost = readAmount(entry.cost, 0);
  // The days are read for an impounding only. Otherwise bad text left in the hidden field would
  // block saving, say, a fine.
  const days_down = type === 'impounding' ? readWhole(entry.days, 0) : 0;
  const police_ob = entry.police_ob.trim();
  // Both parts are needed: the payer stays "rider" in the draft when the type changes from a fine
  // to an accident, and no rider must be demanded then.
  const isRidersFine = type === 'fine' && entry.payer === 'rider';
  // A rider is optional except where he pays the fine. For a fine of 2000 paid by the rider, the
  // result holds type, bike_id, rider_id, description, cost and recovery_method, but no days_down.
  // The conditional spreads leave keys out instead of sending them empty. An impounding does send
  // days_down, even when it is 0.
  const incident = type &&
    bike &&
    (entry.rider || !isRidersFine) &&
    isValid(cost) &&
    isValid(days_down) && {
      type,
      bike_id: bike.id,
      ...(entry.rider && { rider_id: entry.rider }),
      description: entry.description.trim(),
      cost,
      ...(police_ob && { police_ob }),
      ...(type === 'impounding' && { days_down }),
      ...(type === 'fine' && { recovery_method: entry.payer }),
    };
  // The rider picker's label follows isRidersFine, so it stops saying "optional" exactly when the
  // check above requires a rider.
  return (
    <Page
      title="Record an incident"
      line="An accident, a fine, an impounded or a stolen bike"
      footer={<Button label="Record incident" {...save.button(incident)} />}
    >
      <Choices label="What happened" options={TYPES} {...bind('type')} />
      <BikePicker load={bikes} {...bind('bike')} />
      <Field label="Description" kind="note" {...bind('description')} />
      <Field label="Cost (KSh)" kind="amount" hint="0" {...bind('cost')} />
      {type === 'fine' ? (
        <Choices label="Who pays the fine" options={PAYERS} {...bind('payer')} />
      ) : null}
      {type === 'impounding' ? (
        <Field label="Days off the road" kind="whole" hint="0" {...bind('days')} />
      ) : null}
      <Field label="Police OB number (optional)" {...bind('police_ob')} />
      <RiderPicker
        load={riders}
        label={isRidersFine ? 'Rider who pays' : 'Rider (optional)'}
        {...bind('rider')}
      />
    </Page>
  );
}
