/*
 * Takes down a repair and sends it once it is complete. The draft starts from the plate and the
 * service in the props, if there are any, and `repair` is worked out anew from the draft on each
 * render. It stays falsy until a bike, a description, a valid cost and a payer are there, and the
 * save button is built from it.
 */
import {
  Button,
  Choices,
  Field,
  isValid,
  join,
  money,
  Page,
  readAmount,
  type ScreenProps,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { bodaRiders } from '../riders/calls';
import { RiderPicker } from '../riders/picker';
import { bodaBikes, bodaSaveRepair, SERVICES } from './calls';
import { BikePicker } from './picker';

export const PAYERS = [
  { value: 'owner', label: 'Owner' },
  { value: 'rider', label: 'Rider' },
] as const;

interface RepairProps extends ScreenProps {
  /** The bike and the service that the schedule asked for. */
  bike_plate?: string;
  /**
   * A key of `SERVICES`; one that is not found there stands as the description itself.
   */
  service_type?: string;
}

/** Writes down what was mended, what it cost and who paid. */
export function RepairScreen({ bike_plate, service_type = '', back }: RepairProps) {
  const bikes = useLoad(bodaBikes);
  const riders = useLoad(bodaRiders);
  // The bike is found by its plate, so it is undefined until the bikes are in, and also when no
  // plate matches.
  const { entry, bind, form } = useDraft(
    {
      bike: bikes.data?.bikes?.find(({ plate }) => plate === bike_plate)?.id,
      description: SERVICES[service_type] ?? service_type,
      cost: '',
      mechanic: '',
      who_pays: 'owner' as 'owner' | 'rider',
      rider: undefined as number | undefined,
      notes: '',
    },
    { about: 'bike' },
  );
  // Looked up by the chosen id, since the user may pick another bike than the one asked for.
  const bike = bikes.data?.bikes?.find(({ id }) => id === entry.bike);
  const save = useSave(bodaSaveRepair, {
    form,
    // Works with the values that were saved, not with what the fields hold by then.
    done: (_, { description, cost, who_pays }) => {
      said(
        join(bike?.plate, description),
        `${money(cost)}, paid by the ${who_pays === 'rider' ? 'rider' : 'owner'}`,
      );
      // The schedule waits for it.
      if (service_type) back();
    },
  });
  const cost = readAmount(entry.cost);
  const description = entry.description.trim();
  const { who_pays, rider: rider_id } = entry;
  // Either a falsy value or the whole request. A description of spaces alone is trimmed to nothing
  // and holds it back, as does a paying rider not yet picked. The `rider_id` goes along only if
  // the rider pays, so one picked before switching back to the owner is left out.
  const repair = bike &&
    description &&
    isValid(cost) &&
    (who_pays === 'owner' || rider_id) && {
      bike_id: bike.id,
      description,
      cost,
      mechanic_name: entry.mechanic.trim(),
      who_pays,
      ...(who_pays === 'rider' && { rider_id }),
      notes: entry.notes.trim(),
    };
  return (
    <Page
      title="Log a repair"
      line="Which bike, what was done, what it cost"
      footer={<Button label="Log repair" {...save.button(repair)} />}
    >
      <BikePicker load={bikes} {...bind('bike')} />
      <Field label="What was done" hint="e.g. oil change" {...bind('description')} />
      <Field label="Cost (KSh)" kind="amount" {...bind('cost')} />
      <Field label="Mechanic" kind="name" {...bind('mechanic')} />
      <Choices label="Who pays" options={PAYERS} {...bind('who_pays')} />
      {who_pays === 'rider' ? (
        <RiderPicker load={riders} label="Rider who pays" {...bind('rider')} />
      ) : null}
      <Field label="Notes (optional)" kind="note" {...bind('notes')} />
    </Page>
  );
}
