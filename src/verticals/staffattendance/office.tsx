/*
 * Shows and edits the settings side of attendance: the people, their rota, their pay rates, the
 * business profile and the rules for hours. Each screen loads its answer with `useLoad` and shows
 * it as a list or as label and value lines, and a form takes the place of the view when opened. A
 * form's `entry` turns what was typed into the input of its save call, or returns a sentence
 * instead when the input can't be used. Times travel as hours in a number, so `hm` writes them
 * into a form and `toHours` reads them back before saving.
 */
import type { ReactNode } from 'react';
import {
  getStaff,
  initialsOf,
  type Person,
  removeStaff,
  resetPin,
  roleField,
  saveStaff,
} from '../../core/staff';
import {
  Button,
  EntryForm,
  type FieldSpec,
  type FormProps,
  Lines,
  type Load,
  Loaded,
  may,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  said,
  tw,
  useLoad,
  useOpenHere,
  useSave,
} from '../../kit';
import {
  attendancePayRateSave,
  attendancePayRates,
  attendanceProfile,
  attendanceProfileSave,
  attendanceSchedule,
  attendanceScheduleSave,
  attendanceSettings,
  attendanceSettingsSave,
  type RateType,
  type Rota,
} from './calls';
import { hm, RATES, toHours } from './looks';

/**
 * Label and colour for each role. `PersonForm` takes its labels from here too, so a role reads the
 * same in the pill and in the form: `attendant` is "Staff" in both.
 */
const ROLES: Record<string, [label: string, ink: string]> = {
  owner: ['Owner', tw.violet600],
  manager: ['Manager', tw.blue600],
  supervisor: ['Supervisor', '#0891b2'],
  attendant: ['Staff', '#059669'],
};

/**
 * A role outside the table keeps its own text in slate, so an unexpected value is still visible. A
 * missing or empty role ends up with empty text and gives undefined, which leaves the row without
 * a pill.
 */
const rolePill = (role = '') => {
  const [text, ink] = ROLES[role] ?? [role, tw.slate400];
  return text ? { text, ink } : undefined;
};

/**
 * Shared by the list and the profile, so a person looks the same in both. It holds no `onPress`;
 * the list adds that on top, and the profile shows the row without one.
 */
const personRow = (person: Person) => ({
  key: person.id,
  lead: initialsOf(person) || '?',
  title: person.name,
  lines: [person.phone || 'No phone'],
  pill: rolePill(person.role),
});

/** The people who work here. */
export const StaffListScreen = ({ me, link }: ScreenProps) => (
  <RecordList
    title="Staff"
    load={useLoad(getStaff)}
    empty="No staff added yet."
    search={{ hint: 'Search by name or phone', texts: ({ name, phone }) => [name, phone] }}
    add={
      may(saveStaff.for, me) && {
        label: 'Add staff',
        // No `person` is passed, which is what makes `PersonForm` add somebody instead of editing.
        form: onClose => <PersonForm onClose={onClose} />,
      }
    }
    row={person => ({
      ...personRow(person),
      onPress: link('StaffProfile', { staffId: person.id }),
    })}
  />
);

/**
 * Loads the whole staff list and picks one person from it by id. The id may outlive the person,
 * for instance after a removal, so a loaded list without that id shows a note in place of the row.
 */
export function StaffProfileScreen({ staffId, me, back }: ScreenProps & { staffId: number }) {
  // Undefined means the profile is shown, and 'form' means the edit form is. Closing the form sets
  // it back to undefined.
  const [open, setOpen] = useOpenHere();
  const staff = useLoad(getStaff);
  // This runs on every render, also before the list is there, hence the `?.`. Not found and not
  // yet loaded both give undefined here; `Loaded` keeps them apart, because the note is written
  // inside it.
  const person = staff.data?.find(({ id }) => id === staffId);
  return (
    <Page title="Staff profile">
      <Loaded load={staff}>
        {() =>
          person && open ? (
            <PersonForm person={person} onClose={() => setOpen(undefined)} />
          ) : person ? (
            <>
              <Rows rows={[personRow(person)]} />
              {may(saveStaff.for, me) ? (
                <PersonButtons person={person} onEdit={() => setOpen('form')} onRemoved={back} />
              ) : null}
            </>
          ) : (
            <Note>This person is no longer on the staff list.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * What the buttons need from the profile page, which owns the form state and the way back.
 */
interface PersonButtonsProps {
  person: Person;
  /**
   * Only switches the page to its form; the saving is done there.
   */
  onEdit: () => void;
  /**
   * Handed to the remove call as its `done`. The profile passes `back`, since the page has nobody
   * left to show.
   */
  onRemoved: () => void;
}

/**
 * The caller renders this only for those who may save staff. Within it the person decides what is
 * offered: resetting needs a PIN to be set, and an owner gets no Remove button.
 */
function PersonButtons({ person, onEdit, onRemoved }: PersonButtonsProps) {
  const { id, name, role, has_pin } = person;
  const reset = useSave(resetPin, {
    refused: 'Could not reset PIN',
    // Says what comes next for the person as well, because a reset leaves them to choose a new
    // PIN.
    done: () => said('Done', `PIN reset — ${name} will set a new one next login.`),
  });
  // Unlike the reset, this asks first: the list given to `button` below holds the title, the
  // question and the confirming word.
  const remove = useSave(removeStaff, { refused: 'Could not remove', done: onRemoved });
  return (
    <>
      <Button secondary label="Edit" onPress={onEdit} />
      {has_pin ? (
        <Button secondary label="Reset PIN" {...reset.button({ staff_id: id }, id)} />
      ) : null}
      {role === 'owner' ? null : (
        <Button
          secondary
          danger
          label="Remove"
          {...remove.button({ staff_id: id }, id, [
            'Remove staff',
            `Remove ${name}? They will no longer appear in the staff list.`,
            'Remove',
          ])}
        />
      )}
    </>
  );
}

/**
 * One form for adding and editing, told apart by `person`. When adding, `staff_id` is undefined,
 * and that is how `saveStaff` gets no id. Owner is not among the roles listed here, while the
 * person is handed to `roleField` along with the choices.
 */
const PersonForm = ({ person, ...form }: FormProps & { person?: Person }) => (
  <EntryForm
    {...form}
    title={person ? 'Edit Staff' : 'Add Staff'}
    record={person}
    fields={{
      name: { label: 'Name *', kind: 'name', hint: 'Full name', need: true, autoFocus: true },
      phone: { label: 'Phone', kind: 'phone', hint: '0712 000 000' },
      role: roleField(
        ['manager', 'supervisor', 'attendant'].map(value => ({
          value,
          label: ROLES[value]?.[0] ?? value,
        })),
        person,
      ),
    }}
    call={saveStaff}
    entry={typed => ({ staff_id: person?.id, ...typed })}
    button={person ? 'Save Changes' : 'Add Staff Member'}
  />
);

/**
 * Full names for the day codes used in a rota. The order of days on screen follows each person's
 * own `days` and not this table.
 */
const DAYS: Record<string, string> = {
  mon: 'Monday',
  tue: 'Tuesday',
  wed: 'Wednesday',
  thu: 'Thursday',
  fri: 'Friday',
  sat: 'Saturday',
  sun: 'Sunday',
};

/** Who works when. */
export const WorkingHoursScreen = () => (
  <RecordList
    title="Working Hours"
    line={({ day_start, day_end }) =>
      day_end === undefined ? '' : `Standard: ${hm(day_start)} - ${hm(day_end)}`
    }
    load={useLoad(attendanceSchedule)}
    rows={answer => answer.staff}
    empty="Add staff first to set working hours."
    open={(person, onClose) => <RotaForm person={person} onClose={onClose} />}
    row={({ id, name, days }) => ({
      key: id,
      title: name,
      lines: days.map(
        ({ day, start, end, is_off }) =>
          `${DAYS[day] ?? ''} ${is_off ? 'Off' : `${hm(start)} - ${hm(end)}`}`,
      ),
    })}
  />
);

/**
 * Flattens a week into one form and builds it up again on saving. Each day gives three fields
 * named after its code, such as "mon off", "mon start" and "mon end". The same names are used for
 * the fields, the record and the entry, so a change to one has to be made in all three.
 */
function RotaForm({ person: { id, days }, ...form }: FormProps & { person: Rota }) {
  const fields: Record<string, FieldSpec> = {};
  const record: Record<string, unknown> = { id };
  for (const { day, start, end, is_off } of days) {
    const name = DAYS[day] ?? day;
    // Ties both times to the day's toggle: they apply only while "off" is false.
    const when = { [`${day} off`]: false };
    fields[`${day} off`] = { label: `${name} off`, kind: 'toggle' };
    fields[`${day} start`] = { label: `${name} from`, kind: 'time', need: `${name} from?`, when };
    // Left without the 'time' kind because a shift may end after midnight. An end of "26:00" is
    // read by `toHours` as 2:00 plus 24, so 26, and `hm` writes 26 as "26:00" again.
    fields[`${day} end`] = { label: `${name} to`, need: `${name} to?`, when };
    record[`${day} off`] = is_off;
    record[`${day} start`] = hm(start);
    record[`${day} end`] = hm(end);
  }
  return (
    <EntryForm
      {...form}
      fields={fields}
      record={record}
      call={attendanceScheduleSave}
      entry={typed => {
        // A day off keeps its times.
        const time = (name: string, old: number) =>
          typed[name] === undefined ? old : toHours(String(typed[name]));
        // The whole week is sent, not just the changed days. Spreading `one` first keeps whatever
        // else a day carries. If Monday is switched off and its start has no typed value, the old
        // 8 goes back as 8, ready for when the day is worked again.
        const week = days.map(one => ({
          ...one,
          start: time(`${one.day} start`, one.start),
          end: time(`${one.day} end`, one.end),
          is_off: Boolean(typed[`${one.day} off`]),
        }));
        // The end is free text, so it may come out as NaN. The first such day stops the save, and
        // its name goes into the sentence that is returned in place of the week.
        const odd = week.find(({ end }) => Number.isNaN(end));
        return odd ? `${DAYS[odd.day]} to?` : { staff_id: id, days: week };
      }}
      button="Save"
      done={() => ['Saved', 'Schedule saved']}
    />
  );
}

/** What a day, an hour or a month of somebody's work costs. */
export const PayRatesScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Pay Rates & Rules"
    line={may('owner', me) ? undefined : 'View only — only the owner can edit pay rates.'}
    load={useLoad(attendancePayRates)}
    rows={answer => answer.staff}
    empty="Add staff first, then set their pay rates."
    row={({ id, name, role, rate_type, rate_amount, overtime_multiplier }) => ({
      key: id,
      title: name,
      lines: [role],
      right: `${money(rate_amount)}${RATES[rate_type]?.[1] ?? ''}`,
      under: `${overtime_multiplier}x OT`,
    })}
    open={(person, onClose) =>
      may('owner', me) ? (
        <EntryForm
          title="Edit Pay Rate"
          record={person}
          fields={{
            rate_type: {
              label: 'Rate Type',
              options: Object.entries(RATES).map(([value, [label]]) => ({ value, label })),
              start: 'daily',
            },
            rate_amount: {
              label: 'Amount (KSh)',
              kind: 'amount',
              need: 'Rate must be greater than 0',
            },
            overtime_multiplier: {
              label: 'Overtime Multiplier',
              kind: 'quantity',
              need: 'Overtime multiplier must be at least 1.0',
            },
          }}
          call={attendancePayRateSave}
          entry={({ rate_type, ...typed }) =>
            typed.overtime_multiplier < 1
              ? 'Overtime multiplier must be at least 1.0'
              : { staff_id: person.id, rate_type: rate_type as RateType, ...typed }
          }
          button="Save"
          onClose={onClose}
        />
      ) : null
    }
  />
);

/**
 * `A` is the loaded answer. Both functions get it as a Partial, so they have to cope with fields
 * that are undefined.
 */
interface RecordPageProps<A> {
  title: string;
  load: Load<A>;
  /** What it says, by label. */
  lines: (record: Partial<A>) => Record<string, string | number | undefined>;
  /** Left out for who may only look. */
  form?: (record: Partial<A>, form: FormProps) => ReactNode;
}

/** One record, with a button to change it. */
function RecordPage<A>({ title, load, lines, form }: RecordPageProps<A>) {
  // Being open is not enough to show the form: without a `form` prop the lines stay, and there is
  // no Edit button either.
  const [open, setOpen] = useOpenHere();
  // A missing or empty value is written as "--", but 0 stands. The test is for the empty string
  // and not for anything falsy, so a late limit of 0 minutes still reads 0.
  return (
    <Page title={title}>
      <Loaded load={load}>
        {record =>
          form && open ? (
            form(record, { onClose: () => setOpen(undefined) })
          ) : (
            <>
              <Lines
                lines={Object.entries(lines(record)).map(([label, value = '']) => ({
                  label,
                  value: value === '' ? '--' : value,
                }))}
              />
              {form ? <Button secondary label="Edit" onPress={() => setOpen('form')} /> : null}
            </>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * The form covers only some of the fields, so `entry` lays the typed values over the loaded record
 * and the rest, such as the currency, goes back as it came. The 'KES' fallback is for display only
 * and is not written into the record.
 */
export const ProfileScreen = () => (
  <RecordPage
    title="Business Profile"
    load={useLoad(attendanceProfile)}
    lines={one => ({
      'Business Name': one.business_name,
      Owner: one.owner_name,
      Phone: one.owner_phone,
      City: one.city,
      Currency: one.currency || 'KES',
    })}
    form={(record, form) => (
      <EntryForm
        {...form}
        record={record}
        fields={{
          business_name: {
            label: 'Business Name *',
            shared: true,
            need: 'Business name is required',
          },
          owner_name: { label: 'Owner Name', kind: 'name' },
          owner_phone: { label: 'Owner Phone', shared: true, kind: 'phone' },
          city: { label: 'City', shared: true },
        }}
        call={attendanceProfileSave}
        entry={typed => ({ ...record, ...typed })}
        button="Save"
        done={() => ['Saved', 'Profile updated']}
      />
    )}
  />
);

/**
 * Serves both the settings line and the choices in the form. A pay period missing from it is shown
 * by its raw value.
 */
const PERIODS: Record<string, string> = {
  daily: 'Daily',
  weekly: 'Weekly',
  biweekly: 'Bi-weekly',
  monthly: 'Monthly',
};

/** The rules that hours and pay are worked out by. */
export const BusinessSettingsScreen = ({ me }: ScreenProps) => (
  <RecordPage
    title="Business Settings"
    load={useLoad(attendanceSettings)}
    lines={one => ({
      'Day starts': hm(one.day_start),
      'Day ends': hm(one.day_end),
      'Late after (min)': one.late_threshold,
      'Overtime after (hours)': one.overtime_after,
      'Pay period': PERIODS[one.pay_period ?? ''] ?? one.pay_period,
      'Auto clock-out': one.auto_clock_out ? 'On' : 'Off',
      'Day rollover': hm(one.day_rollover),
    })}
    form={
      may('owner', me)
        ? (record, form) => (
            <EntryForm
              {...form}
              record={{
                ...record,
                day_start: hm(record.day_start),
                day_end: hm(record.day_end),
                day_rollover: hm(record.day_rollover),
              }}
              fields={{
                day_start: { label: 'Day starts', kind: 'time', hint: '7:30', need: 'Day starts?' },
                day_end: { label: 'Day ends', hint: '18:00', need: 'Day ends?' },
                late_threshold: { label: 'Late after (min)', kind: 'whole', ifEmpty: 0 },
                overtime_after: { label: 'Overtime after (hours)', kind: 'quantity', ifEmpty: 0 },
                pay_period: {
                  label: 'Pay period',
                  options: Object.entries(PERIODS).map(([value, label]) => ({ value, label })),
                  start: 'monthly',
                },
                auto_clock_out: { label: 'Auto clock-out', kind: 'toggle' },
                day_rollover: {
                  label: 'Day rollover',
                  kind: 'time',
                  hint: '18:00',
                  need: 'Day rollover?',
                },
              }}
              call={attendanceSettingsSave}
              entry={typed => {
                // The form holds times as text, while the call takes hours: "7:30" becomes 7.5.
                // These are spread last in the result so that they replace the typed text of the
                // same names.
                const times = {
                  day_start: toHours(typed.day_start),
                  day_end: toHours(typed.day_end),
                  day_rollover: toHours(typed.day_rollover),
                };
                // Has to come before the comparison below. Comparing with NaN is always false, so
                // an unreadable end would otherwise pass as a valid one.
                if (Number.isNaN(times.day_end)) return 'Day ends?';
                // Equal times are refused too. A day that runs past midnight needs its end written
                // beyond 24: from 18:00 to "26:00" compares 18 with 26 and passes, while an end of
                // "2:00" is 2 and is refused.
                return times.day_start >= times.day_end
                  ? 'Day start must be before day end'
                  : { ...record, ...typed, ...times };
              }}
              button="Save"
              done={() => ['Saved', 'Settings saved']}
            />
          )
        : undefined
    }
  />
);
