/*
 * Describes two lists to `KeepList`, the channels that send guests and the staff, each as a table
 * of fields and a row layout. `Deactivate` is a button for one person that asks first and then
 * sends that person's id.
 */
import { ask, Button, type FormProps, useSave } from '../../../kit';
import {
  bnbChannels,
  bnbDeactivateStaff,
  bnbSaveChannel,
  bnbSaveStaff,
  bnbStaff,
  type DeskPerson,
} from './calls';
import { KeepList } from './keep';

/** The sites that send guests, and what they take for it. */
export const BnbOtaChannelsScreen = () => (
  <KeepList
    title="OTA Channels"
    one="OTA Channel"
    load={bnbChannels}
    save={bnbSaveChannel}
    empty="No OTA channels configured."
    fields={{
      name: { label: 'Channel Name *', need: 'Name is required', hint: 'e.g. Airbnb' },
      commission_rate: {
        label: 'Commission Rate (%)',
        kind: 'amount',
        ifEmpty: 0,
        hint: '15',
        start: '15',
      },
      payout_method: {
        label: 'Payout Method',
        start: 'mpesa',
        options: [
          { value: 'mpesa', label: 'M-Pesa' },
          { value: 'bank', label: 'Bank' },
        ],
      },
    }}
    row={channel => ({
      title: channel.name,
      lines: [`Payout: ${channel.payout_method === 'mpesa' ? 'M-Pesa' : 'Bank'}`],
      right: `${channel.commission_rate}%`,
    })}
  />
);

/**
 * Names four roles although the form offers just the first two; the others are here to label
 * people who already hold them. A role that isn't in the table is shown as stored, so 'attendant'
 * reads Housekeeper but 'cook' would stay 'cook'.
 */
const ROLES: Record<string, string> = {
  supervisor: 'Desk',
  attendant: 'Housekeeper',
  owner: 'Owner',
  manager: 'Manager',
};

/** Who works at the desk and in the rooms. */
export const BnbStaffScreen = () => (
  <KeepList
    title="Staff"
    one="Staff"
    load={bnbStaff}
    save={bnbSaveStaff}
    empty="No staff members yet."
    fields={{
      name: { label: 'Name *', need: 'Name is required', kind: 'name', hint: 'e.g. Amina' },
      phone: { label: 'Phone', kind: 'phone', hint: '+254...' },
      role: {
        label: 'Role',
        start: 'attendant',
        options: ['supervisor', 'attendant'].map(value => ({ value, label: ROLES[value] ?? '' })),
      },
    }}
    row={person => ({
      title: person.name,
      lines: [person.phone],
      pill: { text: ROLES[person.role] ?? person.role },
    })}
    more={(person, form) => <Deactivate {...form} person={person} />}
  />
);

function Deactivate({ person, reload, onClose }: FormProps & { person: DeskPerson }) {
  // The person's id goes both to `sending` and, as the second argument, to `send`. Keep the two
  // the same, since that is what ties the busy state of the button to this person's request.
  const save = useSave(bnbDeactivateStaff, { reload, done: onClose });
  const { id, name } = person;
  return (
    <Button
      secondary
      danger
      label="Deactivate"
      busy={save.sending(id)}
      onPress={async () => {
        // Nothing is sent unless the question is confirmed. The `await` matters: a promise is
        // truthy, so without it the condition would pass before anyone had answered.
        if (await ask('Deactivate', `Remove ${name} from staff?`, 'Deactivate'))
          save.send({ id }, id);
      }}
    />
  );
}
