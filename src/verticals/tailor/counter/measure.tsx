/*
 * Finds a customer's measurements by phone number, shows the history, and saves a further set.
 * MeasureScreen owns the search and passes the loaded list to MeasureForm, which picks out the
 * person by name, since several people can be on one number. The form starts from that person's
 * newest figures. What is typed for one person is kept aside while another is chosen, and dropped
 * once it is saved.
 */
import { useState } from 'react';
import {
  Button,
  Choices,
  Field,
  FormCard,
  join,
  Loaded,
  Page,
  Rows,
  type ScreenProps,
  SectionLabel,
  said,
  Tip,
  useDraft,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import {
  MEASURES,
  type Measurement,
  type Measures,
  tailorMeasurementSave,
  tailorMeasurements,
} from './calls';

/**
 * The order of MEASURES is the order in the text, and also the order in which a slip is looked
 * for. The cast is needed because Object.keys returns plain strings.
 */
const measureKeys = Object.keys(MEASURES) as (keyof Measures)[];

/** "Chest: 96cm · Waist: 78cm", of what was taken. */
const measuresText = (measures: Measures) =>
  join(...measureKeys.map(key => measures[key] && `${MEASURES[key]}: ${measures[key]}cm`));

interface MeasureScreenProps extends Pick<ScreenProps, 'go'> {
  phone?: string;
  name?: string;
}

/** The measurement book: everything that was ever taken of a customer, and room for a new set. */
export function MeasureScreen({ go, phone = '', name }: MeasureScreenProps) {
  const [typed, setTyped] = useState(phone);
  // With no number there is nothing to look up, so null is passed and the part below the search
  // stays hidden.
  const history = useLoad(tailorMeasurements, phone ? { phone } : null, {
    refused: 'Could not search',
  });
  const look = () => {
    const wanted = typed.trim();
    // The same number again means a fresh look at the same history. Another number opens the
    // screen anew with that phone, and without the name, which belonged to the former customer.
    if (wanted === phone) history.reload();
    // What was typed for the one before is there again after "Back".
    else go('measure', { phone: wanted });
  };
  return (
    <Page title="Measurements">
      <Field
        label="Find customer"
        kind="phone"
        hint="Phone number"
        onSubmit={look}
        value={typed}
        onChange={setTyped}
      />
      <Button
        label="Search"
        busy={history.waiting}
        busyLabel="Searching..."
        disabled={!typed.trim()}
        onPress={look}
      />
      {phone ? (
        <Loaded load={history} failed="Could not search">
          {list => (
            <>
              <MeasureForm phone={phone} given={name} history={list} />
              <Rows
                label={list.length ? 'Measurement history' : undefined}
                rows={list.map(one => ({
                  key: one.id,
                  title: one.measurement_date,
                  lines: [one.customer_name, measuresText(one)],
                  under: one.measured_by,
                }))}
              />
            </>
          )}
        </Loaded>
      ) : null}
      <Tip
        title="Measurements are permanent"
        body="Every save creates a new record. Bodies change — the history shows when, and old measurements are never lost."
      />
    </Page>
  );
}

interface MeasureFormProps {
  phone: string;
  given?: string;
  history: Measurement[];
}

function MeasureForm({ phone, given, history }: MeasureFormProps) {
  // Whoever was measured last stays: the next figures are theirs, too.
  const [last, setLast] = useState(given ?? history[0]?.customer_name ?? '');
  // The name can be edited, and the trimmed form of it below decides whose history counts and
  // under which key typed figures are kept.
  const who = useDraft({ name: last }, phone);
  const name = who.entry.name.trim();
  // A family shares a number: only what was taken of this person is theirs.
  const own = history.filter(one => one.customer_name.toLowerCase() === name.toLowerCase());
  // Each spelling once, as it was recorded. The choices appear from two names upwards.
  const names = [...new Set(history.map(one => one.customer_name))];
  // Takes the first match as the latest, so it relies on the history arriving newest first. For a
  // person with no record each value is undefined, and the fields begin empty.
  const newest = Object.fromEntries(measureKeys.map(key => [key, own[0]?.[key]]));
  // What was typed for one is there again after a look at another.
  const seen = useDraft<Record<string, (Measures & { name: string }) | undefined>>({}, phone);
  // Part of the key of the fields below. It goes up when a name is picked from the choices, not
  // when one is typed, so correcting the spelling by hand does not start the figures again.
  const { entry: turn, edit: turnTo } = useDraft({ picks: 0 }, phone);
  // Another person starts afresh: nobody gets the figures of somebody else.
  const { fields, typed, isReadable, form } = useFields(
    {
      chest: measure('chest'),
      waist: measure('waist'),
      hips: measure('hips'),
      shoulder: measure('shoulder'),
      sleeve: measure('sleeve'),
      inseam: measure('inseam'),
      outseam: measure('outseam'),
      neck: measure('neck'),
      back_length: measure('back_length'),
      notes: { label: 'Notes (optional)', kind: 'note' },
    },
    seen.entry[name] ?? newest,
    `${phone} ${turn.picks}`,
  );
  const save = useSave(tailorMeasurementSave, {
    form: [who.form, form],
    untilRead: true,
    done: () => {
      said(`Measurements saved for ${name}`);
      // Makes the saved name the starting name for the next set.
      setLast(name);
      // Without this, the set kept aside for this person would come back in place of the newest
      // record.
      seen.edit({ [name]: undefined });
    },
  });
  // 96.5 without its point: nobody is that wide, and what is saved stays.
  const slip = measureKeys.find(key => typed[key] > 250);
  // Notes alone are not enough: a name and at least one figure above 0 are needed, and what was
  // typed has to be readable.
  const ready = name && isReadable && measureKeys.some(key => typed[key] > 0);
  return (
    <FormCard>
      <SectionLabel>
        {join(
          own.length ? `Update measurements · ${own.length} on file` : 'New customer measurements',
          phone,
        )}
      </SectionLabel>
      {names.length > 1 ? (
        <Choices
          label="On this number"
          options={names}
          value={who.entry.name}
          onChange={chosen => {
            // Compared as text, where a 0 and a missing value both drop out, so untouched empty
            // fields do not count as typed.
            const isTyped = measuresText(typed) !== measuresText(newest);
            // `name` and `typed` still belong to the person being left, as they were read in this
            // render. Figures that match the newest record are not kept, so that person later
            // starts from the history again.
            seen.edit({ [name]: isTyped ? { ...typed, name } : undefined });
            who.edit({ name: chosen });
            turnTo({ picks: turn.picks + 1 });
          }}
        />
      ) : null}
      <Field label="Customer name" kind="name" {...who.bind('name')} />
      {fields}
      {slip ? (
        <Tip tone="warn" title={`${MEASURES[slip]} ${typed[slip]} cm? That is too much`} />
      ) : null}
      <Button
        icon="plus"
        label={ready ? 'Save measurements' : 'Enter measurements first'}
        {...save.button(ready && { ...typed, customer_name: name, customer_phone: phone })}
      />
    </FormCard>
  );
}

/**
 * Defined below its user, which works because it is first called when the form renders, after the
 * module has run. `as const` keeps 'quantity' a literal type instead of a plain string.
 */
const measure = (key: keyof typeof MEASURES) =>
  ({
    label: `${MEASURES[key]} (cm)`,
    kind: 'quantity',
    hint: '0',
    ifEmpty: 0,
    emptyIsUnset: true,
  }) as const;
