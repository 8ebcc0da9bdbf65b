/*
 * Lists the staff through `KeepList`, with a form to add or change a person and, under the form of
 * a stored one, a button to deactivate them. `KeepList` passes `below` the record and a function
 * that closes the form; that function becomes `onDone`, and so the `done` of the save.
 */
import { Button, type ScreenProps, useSave } from '../../../kit';
import { bnbDeactivate, bnbSaveStaff, bnbStaff } from './calls';
import { KeepList } from './keep';

const ROLES: Record<string, string> = {
  supervisor: 'Desk',
  attendant: 'Housekeeper',
  owner: 'Owner',
  manager: 'Manager',
};
/**
 * A form can give only these two roles, while the list can still label a stored owner or manager
 * through `ROLES`.
 */
const OFFERED = ['supervisor', 'attendant'].map(value => ({ value, label: ROLES[value] ?? '' }));

/** Who works at the desk and in the rooms. */
export const StaffScreen = ({ me }: ScreenProps) => (
  <KeepList
    me={me}
    title="Staff"
    one="Staff"
    load={bnbStaff}
    save={bnbSaveStaff}
    empty="No staff members yet."
    fields={{
      name: { label: 'Name *', kind: 'name', need: 'Name is required', hint: 'e.g. Amina' },
      phone: { label: 'Phone', kind: 'phone', hint: '+254...' },
      role: { label: 'Role', options: OFFERED, start: 'attendant' },
    }}
    row={({ name, phone, role }) => ({
      title: name,
      lines: [phone],
      pill: { text: ROLES[role] ?? role },
    })}
    below={(person, close) => <Deactivate {...person} onDone={close} />}
  />
);

function Deactivate({ id, name, onDone }: { id: number; name: string; onDone: () => void }) {
  const save = useSave(bnbDeactivate, { done: onDone });
  return (
    <Button
      secondary
      danger
      label="Deactivate"
      {...save.button({ id }, id, ['Deactivate', `Remove ${name} from staff?`, 'Deactivate'])}
    />
  );
}
