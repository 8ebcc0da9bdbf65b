/*
 * Lists memberships that are about to end, on two screens. The first loads the members once,
 * narrows them by the chosen chip without asking again, and lets each be reminded or renewed. A
 * successful renewal is kept in local state as a place and the member as they were, and every
 * render weaves those entries back into the loaded list before the day filter runs. The second
 * screen shows the answer as it comes, with a reminder by text message as its one action.
 */
import { useState } from 'react';
import { join, Note, plural, RecordList, useChoice, useLoad, useSave } from '../../../kit';
import { shortDay } from '../looks';
import { useReminders } from '../reach';
import { type Ending, gymDue, gymMemberRenew, gymReminders } from './calls';

/**
 * Takes 0 and below together as "Today", so a membership that ended yesterday (-1) does not show a
 * negative count. 1 gives "Tomorrow" and 5 gives "5d".
 */
const daysLabel = (left: number) => (left <= 0 ? 'Today' : left === 1 ? 'Tomorrow' : `${left}d`);

/**
 * The upper limit in days for each chip. The keys have to match those given to useChoice below,
 * because the chosen key is looked up here directly.
 */
const DAYS = { week: 7, soon: 3, tomorrow: 1 };

/** Whose membership ends in the coming days: remind them, or renew it there and then. */
export function RenewalsScreen() {
  const due = useLoad(gymDue, undefined, { refused: 'Failed to load renewals' });
  const [ahead, chips] = useChoice('week', {
    week: '7 days',
    soon: '3 days',
    tomorrow: 'Tomorrow',
  });
  const days = DAYS[ahead];
  // Until an answer is there the list is empty, so the filtering below can run on every render.
  const members = due.data?.members ?? [];
  const remind = useReminders();
  /** By their place in the list: they keep it, also where the server does not list them any more. */
  const [renewed, setRenewed] = useState<readonly [place: number, member: Ending][]>([]);
  // Goes by id and not by object, since a fresh answer brings new objects for the same members.
  const isRenewed = ({ id }: Ending) => renewed.some(([, one]) => one.id === id);
  // Renewed members are taken out first, so that one whom the server still lists does not appear
  // twice once the kept copy is put back. The filter also makes a new array, which the splice
  // below may change without touching the loaded data.
  const all = members.filter(member => !isRenewed(member));
  // With A, B, C on the list and B renewed at place 1, a new answer of A, C becomes A, B, C again.
  for (const [place, member] of renewed) all.splice(place, 0, member);
  // The kept copy still has its old days_until_expiry, so a renewed member passes this filter as
  // before and the row stays. There is no lower limit: "Tomorrow" also shows those who end today.
  const shown = all.filter(({ days_until_expiry }) => days_until_expiry <= days);
  const renew = useSave(gymMemberRenew, {
    refused: 'Could not renew',
    done: (_, { member_id }) => {
      // The place is counted in the whole list and not in the filtered one, because the splice
      // works on the whole list too. An id that is not found gives -1, the member is then
      // undefined, and nothing is kept.
      const place = all.findIndex(({ id }) => id === member_id);
      const member = all[place];
      if (member) setRenewed(before => [...before, [place, member]]);
    },
  });
  return (
    <RecordList
      title="Renewals"
      line={() => `${plural(shown.length, 'renewal')} due`}
      above={chips}
      load={due}
      failed="Could not load renewals"
      rows={() => shown}
      empty={['No renewals due', `No memberships expiring within ${days} days`]}
      emptyTone="good"
      row={member => {
        // The colour follows the days left: up to 1 is bad, 2 and 3 are warn, and from 4 on there
        // is none. A renewed row loses both buttons and gets the pill instead.
        const { id, days_until_expiry: left } = member;
        return {
          key: id,
          title: member.name,
          lines: [join(member.phone, member.plan)],
          right: daysLabel(left),
          rightTone: left <= 1 ? 'bad' : left <= 3 ? 'warn' : undefined,
          under: `Expires ${shortDay(member.expiry_date)}`,
          pill: [isRenewed(member) && { text: 'Renewed ✓', ink: 'good' }],
          actions: isRenewed(member)
            ? []
            : [
                remind(member),
                { label: 'Renew', secondary: false, ...renew.button({ member_id: id }, id) },
              ],
        };
      }}
    />
  );
}

/** The same for two weeks ahead, with a text message each. */
export function RemindersScreen() {
  // The request carries no number of days, and the rows are not filtered here: how far ahead the
  // list reaches is settled by the answer.
  const due = useLoad(gymReminders);
  // The channel goes along with each request and also changes the label of a sent reminder from
  // "Reminded ✓" to "Sent".
  const remind = useReminders('sms');
  return (
    <RecordList
      title="Reminders"
      line={({ members = [] }) => `Due in 14 days (${members.length})`}
      load={due}
      rows={answer => answer.members}
      empty="No renewals due in the next 14 days"
      row={member => {
        // Up to 3 days left is warn, 4 to 7 takes the amber given by its code, and 8 or more is
        // dim.
        const { days_until_expiry: left } = member;
        return {
          key: member.id,
          title: member.name,
          lines: [join(member.plan, `expires ${shortDay(member.expiry_date)}`)],
          right: left === 0 ? 'Today' : `${left}d`,
          rightTone: left <= 3 ? 'warn' : left <= 7 ? '#F59E0B' : 'dim',
          actions: [remind(member)],
        };
      }}
      below={
        <Note>
          Sent before a membership ends. The reminder is the difference between a renewal and a
          quiet departure.
        </Note>
      }
    />
  );
}
