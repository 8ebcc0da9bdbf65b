/*
 * Shows all members with their plan, expiry and status, and holds the form that adds one. Each row
 * is built from the loaded status alone: it picks the pill and decides whether there is a Renew
 * button, which sends that member's id. The add form waits for the plans, as they are its choices.
 */
import {
  Button,
  choicesOf,
  EntryForm,
  formatAmount,
  humanize,
  Loaded,
  Page,
  RecordList,
  type ScreenProps,
  Tip,
  useLoad,
  useSave,
} from '../../../kit';
import { gymListRenew, gymMemberAdd, gymMemberList, gymPlanList } from './calls';

/**
 * An empty or missing status is looked up as "active". One without an entry here is passed through
 * humanize and gets no ink.
 */
const PILLS: Record<string, { text: string; ink: string }> = {
  active: { text: 'Active', ink: 'good' },
  due: { text: 'Due', ink: 'warn' },
  lapsed: { text: 'Lapsed', ink: 'bad' },
};

/** Everybody, and who has to renew. */
export function MembersScreen({ go }: ScreenProps) {
  // The answer is a bare list, so the callbacks below get the array itself. A row that is neither
  // due nor lapsed has false in place of its action.
  const members = useLoad(gymMemberList);
  // One saver serves all rows, and button() is given the id of the row. Its result is spread last,
  // so its props win over the ones of the same name written before it.
  const renew = useSave(gymListRenew, { refused: 'Could not renew' });
  return (
    <RecordList
      title="Members"
      line={list => `${list.length} total`}
      action={<Button small label="+ Add member" onPress={() => go('gym-add')} />}
      load={members}
      head={list => {
        // Counts the exact status "due" only; lapsed members are left out, and 0 shows no tip.
        const due = list.filter(({ status }) => status === 'due').length;
        return due ? <Tip tone="warn" title={`${due} due this week`} /> : null;
      }}
      empty="No members yet"
      search={{ hint: 'Search by name', texts: ({ name }) => [name] }}
      row={({ id, name, status = '', plan_name, expiry_date }) => ({
        key: id,
        title: name,
        lines: [`Plan: ${plan_name || 'Standard'}`, `Expires: ${expiry_date || '-'}`],
        pill: PILLS[status || 'active'] ?? { text: humanize(status) },
        actions: [
          (status === 'due' || status === 'lapsed') && {
            label: 'Renew',
            busyLabel: 'Renewing...',
            secondary: false,
            ...renew.button({ member_id: id }, id),
          },
        ],
      })}
    />
  );
}

/** Name, phone, plan. Done. */
export function AddMemberScreen({ back }: ScreenProps) {
  // A plan without a price is listed with no amount, while a price of 0 is formatted like the
  // others.
  const plans = useLoad(gymPlanList);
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
            call={gymMemberAdd}
            button="Add member"
            onClose={back}
          />
        )}
      </Loaded>
    </Page>
  );
}
