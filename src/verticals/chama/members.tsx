/*
 * One screen lists the group's members and lets a new one be added, and the other shows the
 * contributions of whoever is signed in. The statement call is given no member id, so the answer
 * itself decides whose figures appear, including the name above the total.
 */
import { EntryForm, humanize, join, money, RecordList, StatGrid, useLoad, words } from '../../kit';
import { chamaMemberAdd, chamaMemberStatement, chamaMembers } from './calls';

/**
 * An undefined total_contributed leaves the right side of the row blank, while a total of 0 is
 * still shown as money, so an unknown sum is not mistaken for nothing paid. The chair and the
 * treasurer get the good ink, other roles a pill without ink, and a member without a role no pill.
 */
export function MembersScreen() {
  const members = useLoad(chamaMembers);
  return (
    <RecordList
      title="Members"
      load={members}
      add={{
        label: 'Add member',
        // The list hands over its own close function, and the form receives it as onClose. A name
        // is needed, a phone number is not.
        form: close => (
          <EntryForm
            title="New member"
            fields={{
              name: { label: 'Name', kind: 'name', need: 'Enter the name' },
              phone: { label: 'Phone', kind: 'phone' },
            }}
            call={chamaMemberAdd}
            button="Add member"
            onClose={close}
          />
        ),
      }}
      head={list => (
        <StatGrid stats={[{ label: 'Active members', value: list.length, tone: 'good' }]} />
      )}
      search={{ hint: 'Search a member', texts: ({ name, phone }) => [name, phone] }}
      section={() => 'Group members'}
      row={({ id, name, phone, join_date, total_contributed, role }) => ({
        key: id,
        title: name,
        lines: [join(phone, join_date && `joined ${join_date}`)],
        right: total_contributed === undefined ? undefined : money(total_contributed),
        pill: role
          ? {
              text: humanize(role),
              ink: ['chair', 'treasurer'].includes(role) ? 'good' : undefined,
            }
          : undefined,
      })}
      empty="No members yet."
    />
  );
}

/** What the person who is signed in has contributed. */
export const MyStatementScreen = () => (
  <RecordList
    title="My statement"
    load={useLoad(chamaMemberStatement)}
    head={({ member_name, total }) => (
      <StatGrid
        stats={[
          {
            label: member_name || 'You',
            value: money(total),
            sub: 'Total contributed',
            tone: 'good',
          },
        ]}
      />
    )}
    rows={({ contributions }) => contributions}
    section={() => 'Contributions'}
    row={({ cycle, date, method, amount }) => ({
      title: cycle || date,
      lines: [words(method)],
      right: money(amount),
    })}
    empty="No contributions yet."
  />
);
