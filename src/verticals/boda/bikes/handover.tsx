/*
 * Records that a bike goes out to a rider or comes back, together with a checklist of its
 * condition. The direction decides which bikes and riders can be chosen. On a return the rider is
 * looked up through the bike's plate, and the picker appears only if that finds nobody. The entry
 * for the save button is built on each render and stays falsy until bike, rider and tyre wear are
 * all usable; the other checks may be left open.
 */
import {
  Button,
  Choices,
  Field,
  isValid,
  Note,
  Page,
  Rows,
  readWhole,
  said,
  useDraft,
  useLoad,
  useSave,
  wordChoices,
} from '../../../kit';
import { bodaRiders, type Rider } from '../riders/calls';
import { isActive, RiderPicker } from '../riders/picker';
import { type Bike, bodaBikes, bodaHandover } from './calls';
import { BikePicker } from './picker';

/**
 * The keys double as names of draft fields. The cast where they are bound hides a mismatch from
 * the type checker, so a new check needs the same key in the draft and a line in the entry that is
 * sent.
 */
const CHECKS = {
  mirrors: { label: 'Mirrors', answers: ['ok', 'missing', 'damaged'] },
  helmet_jacket: { label: 'Helmet and jacket', answers: ['complete', 'incomplete', 'missing'] },
  tool_kit: { label: 'Tool kit', answers: ['complete', 'incomplete', 'missing'] },
  fuel_level: { label: 'Fuel', answers: ['full', 'half', 'quarter', 'empty'] },
};

/** A bike changes hands, and both sides agree on how it looks. */
export function HandoverScreen() {
  const bikes = useLoad(bodaBikes);
  const riders = useLoad(bodaRiders);
  const { entry, bind, form } = useDraft(
    {
      direction: 'assign' as 'assign' | 'return',
      bike: undefined as number | undefined,
      rider: undefined as number | undefined,
      mirrors: '',
      helmet_jacket: '',
      tyre_wear: '',
      tool_kit: '',
      fuel_level: '',
      damage: '',
      notes: '',
    },
    { about: 'bike', stays: ['direction'] },
  );
  const { direction, ...typed } = entry;
  const assigning = direction === 'assign';
  // When assigning, a bike with a rider gives true !== true and is left out; when returning, the
  // same bike gives true !== false and is offered. A stolen bike is offered in neither direction.
  const isOffered = ({ rider_name, status }: Bike) =>
    Boolean(rider_name) !== assigning && status !== 'stolen';
  // A rider can take a bike if he is active and has none yet.
  const isFree = (one: Rider) => isActive(one) && !one.bike_plate;
  // Tests the offer again, not just the id: after a change of direction, the bike chosen before
  // may no longer fit and must not be sent.
  const bike = bikes.data?.bikes?.find(one => one.id === typed.bike && isOffered(one));
  // Matched on the exact plate, as the bike record carries the rider's name but no id. When
  // assigning there is no holder to find.
  const holder = assigning
    ? undefined
    : riders.data?.riders?.find(one => bike && one.bike_plate === bike.plate);
  // A plate may be written in two ways: then the person says who brings the bike back.
  const mayBe = assigning ? isFree : (one: Rider) => Boolean(one.bike_plate);
  // The holder comes first, so a rider picked earlier cannot replace the one the plate points to.
  // A picked rider has to pass the same filter as the picker's list.
  const rider = holder ?? riders.data?.riders?.find(one => one.id === typed.rider && mayBe(one));
  const save = useSave(bodaHandover, {
    form,
    done: () => {
      said(
        `${bike?.plate} ${assigning ? 'assigned to' : 'returned from'} ${rider?.name} · Checklist recorded`,
      );
    },
  });
  // An empty field falls back to an empty text, the sign that nobody looked at the tyres. Text
  // that is no whole number is invalid and holds the handover back.
  const wear = readWhole(typed.tyre_wear, '');
  // Becomes an object once everything needed is there, and is falsy before that. Tyre wear is
  // turned into text because the checklist fields of the call are texts.
  const handover = bike &&
    rider &&
    isValid(wear) && {
      bike_id: bike.id,
      rider_id: rider.id,
      direction,
      checklist_mirrors: typed.mirrors,
      checklist_helmet_jacket: typed.helmet_jacket,
      checklist_tyre_wear_pct: String(wear),
      checklist_tool_kit: typed.tool_kit,
      checklist_fuel_level: typed.fuel_level,
      checklist_existing_damage: typed.damage.trim(),
      notes: typed.notes.trim(),
    };
  // A known holder is shown as a fixed row in place of the picker, so on most returns there is no
  // second choice to make.
  return (
    <Page
      title="Bike handover"
      line="Look the bike over together before it changes hands."
      footer={
        <Button
          label={assigning ? 'Hand the bike out' : 'Take the bike back'}
          {...save.button(handover, bike?.id)}
        />
      }
    >
      <Choices
        label="Direction"
        options={[
          { value: 'assign', label: 'To a rider' },
          { value: 'return', label: 'Back from a rider' },
        ]}
        {...bind('direction')}
      />
      <BikePicker
        load={bikes}
        offers={isOffered}
        empty={assigning ? 'Every bike is with a rider' : 'No bike is with a rider'}
        {...bind('bike')}
      />
      {holder ? (
        <Rows label="Rider" rows={[{ title: holder.name, lines: [holder.phone] }]} />
      ) : (
        <RiderPicker
          load={riders}
          offers={mayBe}
          sub={({ phone }) => phone}
          empty={assigning ? 'Every rider has a bike' : 'No rider has a bike'}
          {...bind('rider')}
        />
      )}
      {Object.entries(CHECKS).map(([item, { label, answers }]) => (
        <Choices
          key={item}
          label={label}
          options={wordChoices(answers)}
          {...bind(item as keyof typeof CHECKS)}
        />
      ))}
      <Field label="Tyre wear" kind="whole" after="%" {...bind('tyre_wear')} />
      <Field label="Damage already there" kind="note" {...bind('damage')} />
      <Note>Photos can't be added yet: describe the damage in words.</Note>
      <Field label="Notes (optional)" {...bind('notes')} />
    </Page>
  );
}
