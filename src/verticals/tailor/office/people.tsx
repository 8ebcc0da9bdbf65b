/*
 * Keeps two lists that belong together in running the workshop: the people who work there and the
 * kinds of job it makes. Both pair a list with a form that serves for adding and editing, told
 * apart by whether a record is passed in. The staff list also resets PINs and removes people, but
 * leaves owners untouched. The job types can be read by whoever opens the screen, while adding and
 * editing depend on the permission attached to the save call.
 */
import {
  getStaff,
  initialsOf,
  isOwner,
  type Person,
  removeStaff,
  resetPin,
  roleField,
  saveStaff,
} from '../../../core/staff';
import {
  EntryForm,
  type FormProps,
  humanize,
  join,
  may,
  plural,
  RecordList,
  type ScreenProps,
  said,
  useLoad,
  useSave,
  wholeMoney,
  wordChoices,
} from '../../../kit';
import { type JobType, tailorJobTypeSave, tailorJobTypes } from './calls';

/**
 * Being an owner outranks the stored role, so an owner is labelled "owner" whatever `role` holds.
 */
const roleOf = (person: Person) => (isOwner(person) ? 'owner' : person.role);

/** Who works here. */
export function StaffScreen() {
  const staff = useLoad(getStaff);
  const remove = useSave(removeStaff, {
    refused: 'Remove failed',
    // The call is given just the id, so the name for the message comes from the loaded list.
    done: (_, { staff_id }) =>
      said(`${staff.data?.find(({ id }) => id === staff_id)?.name} removed`),
  });
  const reset = useSave(resetPin, {
    done: () => said('PIN has been reset.'),
  });
  const form = (close: () => void, person?: Person) => (
    <PersonForm person={person} onClose={close} />
  );
  // An owner's row has no actions and cannot be opened: each condition gives `false`, and the
  // filter takes such gaps out of the list before it is handed on. "Reset PIN" appears only for
  // somebody who already has one. Removing passes three extra texts, among them the question that
  // names the person.
  return (
    <RecordList
      title="Staff"
      add={{ label: '+ Add someone', form }}
      load={staff}
      empty="Nobody on the staff list yet"
      row={person => ({
        key: person.id,
        lead: initialsOf(person),
        title: person.name,
        lines: [
          join(
            humanize(roleOf(person)),
            person.phone,
            person.sign_in && `Sign-in: ${person.sign_in}`,
          ),
        ],
        actions: [
          !isOwner(person) &&
            person.has_pin && {
              label: 'Reset PIN',
              ...reset.button({ staff_id: person.id }, person.id),
            },
          !isOwner(person) && {
            label: 'Remove',
            danger: true,
            busyLabel: 'Removing...',
            ...remove.button({ staff_id: person.id }, person.id, [
              'Remove',
              `Remove ${person.name}?`,
              'Remove',
            ]),
          },
        ].filter(action => !!action),
      })}
      open={(person, close) => !isOwner(person) && form(close, person)}
      openLabel="Edit"
    />
  );
}

/**
 * For a new person `staff_id` is undefined, for a known one it is their id. The same test words
 * the closing message as "added" or "updated". The roles on offer are attendant, supervisor and
 * manager; "owner" cannot be picked from them.
 */
function PersonForm({ person, ...form }: FormProps & { person?: Person }) {
  return (
    <EntryForm
      {...form}
      record={person}
      fields={{
        name: { label: 'Name', kind: 'name', need: 'Name is required' },
        phone: { label: 'Phone', kind: 'phone', hint: '0700 000 000' },
        role: roleField(wordChoices(['attendant', 'supervisor', 'manager']), person),
      }}
      call={saveStaff}
      entry={typed => ({ ...typed, staff_id: person?.id })}
      button="Save"
      refused="Save failed"
      done={() => [`Staff ${person ? 'updated' : 'added'}`]}
    />
  );
}

/** What the workshop makes, with the hours and the price that it usually takes. */
export function JobTypesScreen({ me }: ScreenProps) {
  // The rule is read from the save call itself, so the buttons follow it if it changes. Without
  // the permission both `add` and `open` yield `false`, and the list is only for reading.
  const mayChange = may(tailorJobTypeSave.for, me);
  const types = useLoad(tailorJobTypes);
  const form = (close: () => void, type?: JobType) => <JobTypeForm type={type} onClose={close} />;
  return (
    <RecordList
      title="Job types"
      add={mayChange && { label: '+ Add job type', form }}
      load={types}
      empty="No job types yet"
      row={type => ({
        key: type.id,
        title: type.name,
        lines: [plural(type.default_labour_hours, 'hour')],
        right: wholeMoney(type.default_price),
      })}
      open={(type, close) => mayChange && form(close, type)}
    />
  );
}

/**
 * A name is required, while hours and price left empty count as 0. As with staff, an undefined id
 * goes out for a new record.
 */
function JobTypeForm({ type, ...form }: FormProps & { type?: JobType }) {
  return (
    <EntryForm
      {...form}
      record={type}
      fields={{
        name: { label: 'Name', need: 'Name is required' },
        default_labour_hours: { label: 'Hours of work', kind: 'quantity', ifEmpty: 0 },
        default_price: { label: 'Usual price (KSh)', kind: 'amount', ifEmpty: 0 },
      }}
      call={tailorJobTypeSave}
      entry={typed => ({ ...typed, job_type_id: type?.id })}
      button="Save"
      refused="Save failed"
      done={() => [`Job type ${type ? 'updated' : 'added'}`]}
    />
  );
}
