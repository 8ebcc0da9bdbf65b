/*
 * Lets a business set up its services, its opening hours and its contact details. Each screen
 * loads its data with `useLoad` and hands a record to an `EntryForm`, which sends what was typed
 * through the matching save call. Services are a list whose form opens per row or from the add
 * button, while hours and profile are one record each, with the form on the page. Hours are
 * checked as a whole before they go out, because some rules compare two fields.
 */
import {
  EntryForm,
  type FormProps,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  type ScreenProps,
  said,
  useLoad,
  useSave,
} from '../../kit';
import {
  appointmentAllServices,
  appointmentHours,
  appointmentHoursSave,
  appointmentProfile,
  appointmentProfileSave,
  appointmentServiceSave,
  appointmentServiceToggle,
  type Hours,
  type Service,
} from './calls';
import { lengthOf } from './looks';

/** What can be booked, how long it takes and what it costs. */
export function ServicesScreen({ me }: ScreenProps) {
  // One permission, that of saving a service, decides over adding, editing and switching on or
  // off. Where it is missing, each of those places gets a falsy value instead of a form or a
  // button.
  const mayChange = may(appointmentServiceSave.for, me);
  const services = useLoad(appointmentAllServices);
  const toggle = useSave(appointmentServiceToggle, {
    refused: 'Toggle failed',
    // The message follows the `active` that comes back with the answer, not the one in the row
    // that was pressed.
    done: ({ active }) => said(active ? 'Service activated' : 'Service deactivated'),
  });
  return (
    <RecordList
      title="Services & Prices"
      line="What you offer and what it costs"
      load={services}
      failed="Could not load services"
      rows={answer => answer.services}
      empty={['No services yet', 'Add your first service to start booking.']}
      add={
        mayChange && {
          label: '+ Add service',
          form: onClose => <ServiceForm onClose={onClose} />,
        }
      }
      open={(service, onClose) => mayChange && <ServiceForm service={service} onClose={onClose} />}
      row={({ id, name, duration, price, active }) => ({
        key: id,
        title: name,
        lines: [`${lengthOf(duration)} · ${money(price)}`],
        faint: !active,
        pill: [!active && { text: 'Inactive', ink: 'bad' }],
        actions: [
          mayChange && {
            label: active ? 'Switch off' : 'Switch on',
            ...toggle.button({ service_id: id }, id),
          },
        ],
      })}
    />
  );
}

/**
 * The value stays in minutes, the unit in which a service keeps its duration; only the label is
 * put into words.
 */
const DURATIONS = [15, 30, 45, 60, 90, 120, 180, 240].map(minutes => ({
  value: minutes,
  label: lengthOf(minutes),
}));

/**
 * Adds a service when none is given and edits it otherwise. The id is taken from `service` because
 * it is not a field of the form; for a new service it is undefined. A new one starts at 30
 * minutes, which has to be one of `DURATIONS`.
 */
const ServiceForm = ({ service, ...form }: FormProps & { service?: Service }) => (
  <EntryForm
    {...form}
    title={service ? 'Edit service' : 'Add service'}
    record={service}
    fields={{
      name: {
        label: 'Name *',
        hint: 'e.g. Consultation',
        need: 'Name is required',
        maxLength: 100,
      },
      duration: { label: 'Duration *', options: DURATIONS, start: 30 },
      price: { label: 'Price (KSh)', kind: 'whole', hint: '0', ifEmpty: 0, emptyIsUnset: true },
    }}
    call={appointmentServiceSave}
    entry={typed => ({ service_id: service?.id, ...typed })}
    button="Save"
    done={() => [service ? 'Service updated' : 'Service added']}
  />
);

/**
 * Both bounds are allowed: with 15 and 240, a duration of 15 or 240 passes, while 14 and 241 are
 * refused.
 */
const outside = (minutes: number, least: number, most: number) => minutes < least || minutes > most;

/** All that is wrong with these hours, a line each. */
const problemsWith = (hours: Hours) =>
  [
    hours.business_hours_start >= hours.business_hours_end && 'Open time must be before close time',
    hours.business_hours_sat_start >= hours.business_hours_sat_end &&
      'Saturday open must be before close',
    outside(hours.default_duration, 15, 240) && 'Duration must be 15-240 minutes',
    outside(hours.slot_interval, 5, 60) && 'Interval must be 5-60 minutes',
    outside(hours.buffer_between, 0, 60) && 'Buffer must be 0-60 minutes',
    outside(hours.no_show_minutes, 5, 60) && 'Threshold must be 5-60 minutes',
  ]
    .filter(Boolean)
    .join('\n');

/**
 * `as const` keeps `kind` the literal 'time' instead of a plain string, which the type of a field
 * can tell apart.
 */
const time = (label: string) => ({ label, kind: 'time', need: `${label}: enter a time` }) as const;
/**
 * An emptied field counts as 0, and `problemsWith` then decides: a break of 0 minutes passes, but
 * a usual length of 0 is refused as outside 15-240.
 */
const minutes = (label: string) =>
  ({ label, kind: 'whole', ifEmpty: 0, after: 'minutes' }) as const;

/** When the business is open, and the rules of the diary. */
export function HoursScreen() {
  // The form is drawn inside `Loaded`, so it has a record to start from. Its `entry` gives either
  // the text of all problems, one per line, or the typed hours when no check fails.
  const hours = useLoad(appointmentHours);
  return (
    <Page title="Hours" line="When you are open, and how the diary is filled">
      <Loaded load={hours}>
        {record => (
          <EntryForm
            record={record}
            fields={{
              business_hours_start: time('Open from'),
              business_hours_end: time('Open until'),
              business_hours_sat_start: time('Saturday from'),
              business_hours_sat_end: time('Saturday until'),
              default_duration: minutes('Usual length of an appointment'),
              slot_interval: minutes('Time between slots'),
              buffer_between: minutes('Break between appointments'),
              no_show_minutes: minutes('No-show after'),
            }}
            call={appointmentHoursSave}
            entry={typed => problemsWith(typed) || typed}
            button="Save"
            done={() => ['Saved']}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** What the business is called, and how to reach its owner. */
export function ProfileScreen() {
  // Unlike the hours, this form has no check across fields and is marked `ifChanged`. Only the
  // name carries a `need` message.
  const profile = useLoad(appointmentProfile);
  return (
    <Page title="Business" line="Your business name and contact details">
      <Loaded load={profile}>
        {record => (
          <EntryForm
            record={record}
            fields={{
              business_name: {
                label: 'Business name *',
                shared: true,
                hint: 'e.g. Mary’s Physiotherapy',
                need: 'Business name is required',
              },
              owner_phone: {
                label: 'Owner phone',
                shared: true,
                kind: 'phone',
                hint: '+254 7XX XXX XXX',
              },
              city: { label: 'City / town', shared: true, hint: 'e.g. Nairobi' },
            }}
            call={appointmentProfileSave}
            button="Save"
            ifChanged
            done={() => ['Saved']}
          />
        )}
      </Loaded>
    </Page>
  );
}
