/*
 * Draws the host shell's member list and its form for a new member. The list loads all members,
 * counts those who are due for the tip on top, and turns each member into a row with a pill and at
 * most one button. What is owed comes before the status: a balance above 0 leads to the payment
 * screen, and only without one can a due or lapsed member be renewed in place. The table at the
 * end makes both screens reachable by key.
 */
import {
  Button,
  choicesOf,
  EntryForm,
  formatAmount,
  Loaded,
  money,
  Page,
  RecordList,
  type ScreenProps,
  type ScreenTable,
  Tip,
  useLoad,
  useSave,
} from '../../../kit';
import { hostMemberSave, hostMembers, hostPlans, hostRenew } from './calls';

/**
 * Keyed by the status as it arrives. One that has no entry here is shown as its own raw text,
 * without an ink.
 */
const PILLS: Record<string, { text: string; ink: string }> = {
  active: { text: 'Active', ink: 'good' },
  due: { text: 'Due', ink: 'warn' },
  lapsed: { text: 'Lapsed', ink: 'bad' },
};

/** Everybody, and who has to renew. */
export function GymMembersScreen({ go }: ScreenProps) {
  // A missing balance counts as 0 and a missing status as active. So a lapsed member with a
  // balance of 500 gets the payment button, while one with -200, paid ahead, gets Renew.
  const members = useLoad(hostMembers);
  // Takes the reload of the list above, because the pill and the button of a row follow from the
  // loaded status and balance.
  const renew = useSave(hostRenew, { refused: 'Could not renew', reload: members.reload });
  return (
    <RecordList
      title="Members"
      line={list => `${list.length} total`}
      action={<Button small label="+ Add member" onPress={() => go('gym-add')} />}
      load={members}
      head={list => {
        // Lapsed members and those without a status are not counted: due, due, lapsed gives 2. At
        // 0 there is no tip.
        const due = list.filter(({ status }) => status === 'due').length;
        return due ? <Tip tone="warn" title={`${due} due this week`} /> : null;
      }}
      empty="No members yet"
      search={{ hint: 'Search by name', texts: ({ name }) => [name] }}
      row={({ id, name, status = 'active', plan_name, expiry_date, balance = 0 }) => ({
        key: id,
        title: name,
        lines: [
          `Plan: ${plan_name || 'Standard'}`,
          `Expires: ${expiry_date || '-'}`,
          balance > 0 ? `Owes ${money(balance)}` : undefined,
        ],
        pill: PILLS[status] ?? { text: status },
        actions:
          balance > 0
            ? [{ label: 'Take the payment', onPress: () => go('take', { member: id }) }]
            : ['due', 'lapsed'].includes(status)
              ? [
                  {
                    label: 'Renew',
                    busyLabel: 'Renewing...',
                    ...renew.button({ member_id: id }, id),
                  },
                ]
              : [],
      })}
    />
  );
}

/** Name, phone, plan. Done. */
export function GymAddScreen({ back }: ScreenProps) {
  // The plans come first, since the form's choices are built from them. Only a missing price is
  // left out; a price of 0 is still formatted.
  const plans = useLoad(hostPlans);
  return (
    <Page title="Add member" line="Name, phone, plan. Done.">
      <Loaded load={plans}>
        {list => (
          <EntryForm
            fields={{
              name: { label: 'Name', kind: 'name', hint: 'Full name', need: 'Enter the name' },
              phone: { label: 'Phone', kind: 'phone', hint: '0700 000 000' },
              plan_id: {
                label: 'Plan',
                options: choicesOf(list, ({ price }) =>
                  price === undefined ? undefined : formatAmount(price),
                ),
                need: 'Choose a plan',
              },
              start_date: { label: 'Start date (optional)', kind: 'day' },
            }}
            call={hostMemberSave}
            button="Add member"
            done={(_, { name }) => [`${name} is a member`]}
            onClose={back}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The keys are what go() and parent refer to: the list opens 'gym-add' by name, so renaming a key
 * means changing those too.
 */
export const screens: ScreenTable = {
  members: { title: 'Members', for: 'work', menu: 'Members', screen: GymMembersScreen },
  'gym-add': { title: 'Add member', for: 'work', parent: 'members', screen: GymAddScreen },
};
