/*
 * Records money that leaves the gym: running costs on one screen, refunds to members on the other.
 * The expense form stands above a list of recent entries, and both use the same category words.
 * The refund form needs the members first, as one of them has to be chosen, so it is drawn inside
 * their load. After a save, each form builds its confirmation from the values that were sent.
 */
import {
  EntryForm,
  FormCard,
  humanize,
  join,
  Loaded,
  money,
  Page,
  RecordList,
  useLoad,
  wordChoices,
} from '../../../kit';
import { gymMembers } from '../calls';
import { memberChoices } from '../looks';
import { gymExpenseSave, gymExpenses, gymRefund } from './calls';

/**
 * The plain words are what is stored, and humanize turns them into titles in the list and the
 * confirmation. Renaming a word here therefore leaves older expenses under the old one. The
 * choices are built once, when the module loads.
 */
const CATEGORIES = wordChoices([
  'rent',
  'electricity',
  'water',
  'wages',
  'equipment',
  'cleaning',
  'insurance',
  'licences',
  'marketing',
  'other',
]);

/** Days that the list goes back. */
const RECENT = 30;

/** The gym's running costs. */
export function ExpensesScreen() {
  // The span is fixed and goes with the request. In a row, an empty description is replaced as
  // well as a missing one, because the form can send blank text, and "Recurring" is added only
  // when the flag is set.
  const expenses = useLoad(gymExpenses, { days: RECENT });
  return (
    <RecordList
      title="Expenses"
      above={
        <FormCard>
          <EntryForm
            fields={{
              category: { label: 'Category', options: CATEGORIES, need: 'Choose a category' },
              amount: {
                label: 'Amount (KSh)',
                kind: 'amount',
                need: 'Enter the amount',
                big: true,
              },
              description: { label: 'Description', hint: 'What was it for' },
              recurring: { label: 'Recurring expense', kind: 'toggle' },
            }}
            call={gymExpenseSave}
            button="Record expense"
            refused="Could not record expense"
            done={(_, { amount, category }) => [
              `${money(amount)} recorded under ${humanize(category)}`,
            ]}
          />
        </FormCard>
      }
      load={expenses}
      rows={answer => answer.expenses}
      section={() => 'Recent expenses'}
      row={({ id, category, description, date, recurring, amount }) => ({
        key: id,
        title: humanize(category),
        lines: [join(description || 'No description', date, recurring && 'Recurring')],
        right: money(amount),
        rightTone: 'bad',
      })}
    />
  );
}

/** Money given back to a member. */
export function RefundsScreen() {
  // Used in two places: for the choices in the form and for the name in the confirmation.
  const members = useLoad(gymMembers);
  // The save only knows the member's id, so the name is looked up in the loaded list. If the list
  // is not there, the id is not in it, or the name is empty, the text falls back to "Member", as
  // in "KSh 500 to Member", and the confirmation still reads well.
  const nameOf = (wanted: number) =>
    members.data?.members?.find(({ id }) => id === wanted)?.name || 'Member';
  // The reason starts as 'request', so a refund can be recorded without touching that field, while
  // member and amount each have a message for when they are left out. The values of the reasons
  // must stay within those that gymRefund accepts. The labels are free to change.
  return (
    <Page title="Refunds">
      <Loaded load={members} failed="Could not load members">
        {({ members: list = [] }) => (
          <FormCard>
            <EntryForm
              fields={{
                member_id: {
                  label: 'Member',
                  options: memberChoices(list),
                  need: 'Choose the member',
                },
                amount: {
                  label: 'Amount (KSh)',
                  kind: 'amount',
                  need: 'Enter the amount',
                  big: true,
                },
                reason: {
                  label: 'Reason',
                  options: [
                    { value: 'request', label: 'Member request' },
                    { value: 'overcharge', label: 'Overcharge' },
                    { value: 'complaint', label: 'Complaint' },
                    { value: 'other', label: 'Other' },
                  ],
                  start: 'request',
                  stays: true,
                },
                reason_notes: { label: 'Notes', kind: 'note', hint: 'Optional notes' },
                pro_rated: { label: 'Pro-rated refund', kind: 'toggle' },
              }}
              call={gymRefund}
              button="Record refund"
              refused="Refund failed"
              done={(_, { amount, member_id }) => [
                'Refund recorded',
                `${money(amount)} to ${nameOf(member_id)}`,
              ]}
            />
          </FormCard>
        )}
      </Loaded>
    </Page>
  );
}
