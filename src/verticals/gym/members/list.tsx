import {
  Button,
  EntryForm,
  Loaded,
  money,
  Page,
  RecordList,
  type ScreenProps,
  Tip,
  useLoad,
  useSave,
} from '../../../kit';
import { gymMembers, gymPlans } from '../calls';
import { planChoices } from '../looks';
import { gymMemberAdd, gymMemberRenew } from './calls';

const PILLS: Record<string, { text: string; ink: string }> = {
  active: { text: 'Active', ink: 'good' },
  due: { text: 'Due', ink: 'warn' },
  lapsed: { text: 'Lapsed', ink: 'bad' },
};

/** Everybody, and who has to renew. */
export function Members({ go }: ScreenProps) {
  const members = useLoad(gymMembers);
  const renew = useSave(gymMemberRenew, { refused: 'Could not renew', reload: members.reload });
  return (
    <RecordList
      title="Members"
      line={({ members: list = [] }) => `${list.length} total`}
      action={<Button small label="+ Add member" onPress={() => go('gym-add')} />}
      load={members}
      rows={answer => answer.members}
      head={({ members: list = [] }) => {
        const due = list.filter(({ status }) => status === 'due').length;
        return due ? <Tip tone="warn" title={`${due} due this week`} /> : null;
      }}
      empty="No members yet"
      search={{ hint: 'Search by name', texts: ({ name }) => [name] }}
      row={({ id, name, status = 'active', plan, expiry_date, balance = 0 }) => ({
        key: id,
        title: name,
        lines: [
          `Plan: ${plan || 'Standard'}`,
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
export function AddMember({ back }: ScreenProps) {
  const plans = useLoad(gymPlans);
  return (
    <Page title="Add member" line="Name, phone, plan. Done.">
      <Loaded load={plans}>
        {({ plans: list = [] }) => (
          <EntryForm
            fields={{
              name: { label: 'Name', kind: 'name', hint: 'Full name', need: 'Enter the name' },
              phone: { label: 'Phone', kind: 'phone', hint: '0700 000 000' },
              plan_id: {
                label: 'Plan',
                options: planChoices(list),
                need: 'Choose a plan',
              },
              start_date: { label: 'Start date (optional)', kind: 'day' },
            }}
            call={gymMemberAdd}
            button="Add member"
            done={(_, { name }) => [`${name} is a member`]}
            onClose={back}
          />
        )}
      </Loaded>
    </Page>
  );
}
