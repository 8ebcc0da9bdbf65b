/*
 * Lists the staff and holds the form that adds or edits one of them. Everything goes through the
 * one call `dailyStaff`, where `action` says what is meant: "list", "add", "edit" or "deactivate".
 * The form tells adding from editing by whether it was given a person.
 */
import {
  Field,
  FormButtons,
  type FormProps,
  join,
  RecordList,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { dailyStaff, type StaffMember } from './calls';

/** Who may stand at the till, and the PINs that tell them apart. */
export function StaffScreen() {
  const staff = useLoad(dailyStaff, { action: 'list' });
  // Removing somebody only deactivates them, and an inactive person in the answer is drawn faint
  // with a pill. The button is left out for them and for the owner, and it brings a question with
  // the person's name.
  const removing = useSave(dailyStaff, { refused: 'Failed' });
  return (
    <RecordList
      title="Staff"
      add={{
        label: '+ Add staff member',
        form: close => <StaffForm onClose={close} />,
      }}
      load={staff}
      rows={answer => answer.staff}
      row={person => ({
        key: person.id,
        title: person.name,
        lines: [
          join(
            person.role === 'owner' ? 'Owner' : 'Staff',
            `PIN ${person.pin_set ? 'set' : 'not set'}`,
          ),
        ],
        faint: !person.active,
        pill: person.active ? undefined : { text: 'Inactive' },
        actions:
          person.active && person.role !== 'owner'
            ? [
                {
                  label: 'Remove',
                  danger: true,
                  ...removing.button({ action: 'deactivate', user_id: person.id }, person.id, [
                    'Remove',
                    `Remove ${person.name}?`,
                    'Remove',
                  ]),
                },
              ]
            : [],
      })}
      openLabel="Edit"
      open={(person, close) => <StaffForm person={person} onClose={close} />}
    />
  );
}

function StaffForm({ person, onClose }: FormProps & { person?: StaffMember }) {
  // The PIN starts empty even for somebody who has one. Left empty in an edit, it is sent as
  // undefined, which is how a new name can be saved without typing a PIN.
  const { entry, bind, edit, form } = useDraft({ name: person?.name ?? '', pin: '' });
  const save = useSave(dailyStaff, {
    form,
    done: onClose,
    refused: 'Failed',
    // After a failure the PIN has to be typed again, while the name stays. For a new person this
    // also disables the button until four digits are there.
    failed: ({ message }) => {
      edit({ pin: '' });
      return message;
    },
  });
  // Trimmed first, so a name of spaces alone counts as empty: a new person can't be added with it,
  // and an edit sends no name.
  const name = entry.name.trim();
  const { pin } = entry;
  /** The pad at the till takes four digits, so any other PIN would lock a person out. */
  const pinReady = /^\d{4}$/.test(pin) || (person && !pin);
  // An edit carries only what changed. If the name is as before and the PIN is typed as 1234, the
  // name goes out as undefined and the PIN as "1234". An add sends both as they are, because the
  // button stays disabled until both are filled in.
  const submit = () =>
    save.send(
      person
        ? {
            action: 'edit',
            user_id: person.id,
            // Another phone may have changed it since.
            name: name === person.name ? undefined : name || undefined,
            pin: pin || undefined,
          }
        : { action: 'add', name, pin },
    );
  return (
    <>
      <Field label="Name" kind="name" {...bind('name')} />
      <Field label={person ? 'New PIN (optional)' : '4-digit PIN'} kind="pin" {...bind('pin')} />
      <FormButtons
        label={person ? 'Save' : 'Add'}
        disabled={!pinReady || !(name || person)}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
