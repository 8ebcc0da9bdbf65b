/*
 * Lists the staff and lets them be added, edited or removed. One form serves both adding and
 * editing, and the owner's own row is shown but cannot be changed from here.
 */
import {
  getStaff,
  initialsOf,
  isOwner,
  type Person,
  removeStaff,
  roleField,
  saveStaff,
} from '../../core/staff';
import { EntryForm, type FormProps, RecordList, useLoad, useSave, wordChoices } from '../../kit';

/** Who works at the depot. */
export function StaffScreen() {
  const staff = useLoad(getStaff);
  // One save serves the whole list; each row passes its own id and the words that ask for
  // confirmation.
  const remove = useSave(removeStaff);
  const form = (close: () => void, person?: Person) => (
    <PersonForm person={person} onClose={close} />
  );
  // The owner is kept out in two places: the row gets no Remove action, and open gives false
  // instead of a form.
  return (
    <RecordList
      title="Staff & Roles"
      add={{ label: '+ Add Staff', form }}
      load={staff}
      row={person => ({
        key: person.id,
        lead: initialsOf(person),
        title: person.name,
        lines: [
          [isOwner(person) ? 'owner' : person.role, person.phone].filter(Boolean).join(' - '),
        ],
        actions: isOwner(person)
          ? []
          : [
              {
                label: 'Remove',
                danger: true,
                ...remove.button({ staff_id: person.id }, person.id, [
                  'Remove Staff',
                  `Remove ${person.name}?`,
                  'Remove',
                ]),
              },
            ],
      })}
      open={(person, close) => !isOwner(person) && form(close, person)}
      openLabel="Edit"
    />
  );
}

/**
 * Without a person the form adds one, sending staff_id 0. The id is spread in last, so no typed
 * field can replace it.
 */
function PersonForm({ person, ...form }: FormProps & { person?: Person }) {
  return (
    <EntryForm
      {...form}
      title={person ? 'Edit Staff' : 'Add Staff'}
      record={person}
      fields={{
        name: { label: 'Full name', kind: 'name', need: 'Name is required' },
        phone: { label: 'Phone', kind: 'phone', hint: '+254...' },
        role: roleField(wordChoices(['manager', 'attendant']), person),
      }}
      call={saveStaff}
      entry={typed => ({ ...typed, staff_id: person?.id ?? 0 })}
      button="Save"
      refused="Could not save"
    />
  );
}
