/*
 * Covers the money side: taking a payment, listing debts and instalment plans, billing a term,
 * reading the profit and noting expenses. Each screen loads its own answer and hands it to a
 * shared list or page from the kit, which draws it. What the user picks stays in the screen as a
 * small piece of state, and it either filters the loaded rows, as with the age of a debt, or goes
 * into the request, as with the period. Saving runs through a form or a save hook, which gets the
 * request body and a function that words the result.
 */
import {
  Button,
  Choices,
  callTo,
  choicesOf,
  EntryForm,
  FormCard,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  Picker,
  plural,
  RecordList,
  said,
  signTone,
  sum,
  toNumber,
  useChoice,
  useChosen,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { daycareChildren } from '../calls';
import { daycareInvoices, daycareOutstanding } from '../fees/calls';
import { PaymentForm } from '../fees/payment';
import { accountSearch } from '../looks';
import {
  daycareStandaloneExpense,
  daycareStandaloneExpenses,
  daycareStandaloneInstalments,
  daycareStandaloneInvoices,
  daycareStandaloneProfit,
  type Period,
} from './calls';

/** Takes fees for any child. */
export function RecordPaymentScreen() {
  const accounts = useLoad(daycareChildren);
  const [id, choose] = useChosen<number>();
  const { children = [] } = accounts.data ?? {};
  // The child is looked up by id at each render instead of being kept in state, so the form gets
  // the record from the latest loaded list. With nothing chosen, or an id that is not in the list,
  // there is no child and the form stays away.
  const child = children.find(one => one.id === id);
  // The key on the card makes React build a new form when another child is chosen, so an amount
  // typed for one child cannot carry over to the next. Closing the form clears the choice, which
  // takes the card away and leaves the picker ready for another child.
  return (
    <Page title="Record payment">
      <Loaded load={accounts}>
        {() => (
          <Picker
            label="Search child"
            hint="Child name..."
            options={choicesOf(children, one =>
              join(
                one.parent_name,
                one.term,
                `Fee: ${money(one.fee_amount)}`,
                `Bal: ${money(one.balance)}`,
              ),
            )}
            value={id}
            onChange={choose}
          />
        )}
      </Loaded>
      {child ? (
        <FormCard key={child.id}>
          <PaymentForm
            child={child}
            label="Record payment"
            reference={{ label: 'Reference (optional)', hint: 'Receipt / M-Pesa code' }}
            onClose={() => choose(undefined)}
          />
        </FormCard>
      ) : null}
    </Page>
  );
}

/**
 * Except for "all", the keys have to match the aging_bucket values in the answer, because the
 * filter compares them directly. The labels are just for the chips.
 */
const AGES = {
  all: 'All',
  term_plus: '90+ days',
  '2months': '60-90 days',
  '1month': '30-60 days',
  current: 'Current',
};
/**
 * A bucket that is missing here, such as "current", gives undefined, and the balance is then shown
 * without a tone.
 */
const AGE_TONES: Record<string, string> = {
  term_plus: 'bad',
  '2months': 'bad',
  '1month': 'warn',
};

/** Who owes, by the age of the debt. */
export function ArrearsScreen() {
  const debts = useLoad(daycareOutstanding);
  const [age, chips] = useChoice('all', AGES, 'Age of the debt');
  // A debt without a bucket passes under "all" and under no other chip. The filter runs on the
  // loaded rows, so changing the chip needs no new request.
  const shown = (debts.data?.children ?? []).filter(
    ({ aging_bucket }) => age === 'all' || aging_bucket === age,
  );
  // The headline counts and adds up the rows left by the age chip. With two debts of 4,000 and
  // 2,500 under that chip it tells of 2 owing and a sum of 6,500; the search is handed over
  // separately and does not change these figures. A payment made today gives 0 days and is still
  // shown, since just undefined hides that line.
  return (
    <RecordList
      title="Arrears"
      line={() => `${shown.length} owing ${money(sum(shown, debt => debt.balance))}`}
      above={chips}
      load={debts}
      rows={() => shown}
      empty="No outstanding balances"
      search={accountSearch}
      row={debt => ({
        key: debt.id,
        title: debt.name,
        lines: [
          join(debt.parent_name, debt.parent_phone),
          debt.term,
          `Fee: ${money(debt.fee_amount)} · Paid: ${money(debt.paid_amount)}`,
        ],
        right: money(debt.balance),
        rightTone: AGE_TONES[debt.aging_bucket ?? ''],
        under:
          debt.days_since_payment === undefined
            ? undefined
            : `${debt.days_since_payment}d since payment`,
        actions: callTo(debt.parent_phone),
      })}
    />
  );
}

/**
 * Any other status falls back to "warn" where the pill is made, so a new status shows up without
 * an entry here.
 */
const PLAN_INKS: Record<string, string> = {
  completed: 'good',
  defaulted: 'bad',
};

/** Fees that are paid in parts, and how far each child has come. */
export function InstalmentsScreen() {
  const plans = useLoad(daycareStandaloneInstalments);
  // The share is a percentage: 3 of 4 instalments paid gives 3 / 4 * 100 = 75. A plan with a count
  // of 0 is divided by 1 instead, which keeps NaN and Infinity out of the bar. Without a next due
  // date the line under the bar is left out.
  return (
    <RecordList
      title="Instalments"
      line={answer => `${answer.plans?.length ?? 0} instalment plans`}
      load={plans}
      rows={answer => answer.plans}
      empty="No instalment plans"
      row={plan => ({
        key: plan.id,
        title: plan.child_name,
        lines: [
          `${money(plan.instalment_amount)} x ${plan.instalment_count} = ${money(plan.total_amount)}`,
          `Paid: ${plan.paid_count} of ${plan.instalment_count}`,
        ],
        share: (plan.paid_count / Math.max(1, plan.instalment_count)) * 100,
        under: plan.next_due_date && `Next: ${plan.next_due_date}`,
        underTone: 'warn',
        pill: { text: plan.status, ink: PLAN_INKS[plan.status] ?? 'warn' },
      })}
    />
  );
}

/** Bills a term. Who was billed for it before is left out. */
export function GenerateScreen() {
  const load = useLoad(daycareInvoices, { list_only: true });
  // The term starts undefined, not as the first term, because the terms are not loaded yet at this
  // point. The default is filled in where the answer is drawn.
  const { entry, bind } = useDraft(
    { term: undefined as number | undefined, room: '' },
    { about: ['term', 'room'] },
  );
  const run = useSave(daycareStandaloneInvoices, {
    refused: 'Generation failed',
    // Both the number of invoices and the month come from the answer, so the message tells what
    // was really billed and not what was asked for.
    done: ({ generated, month }) => said(`${plural(generated, 'invoice')} generated`, month),
  });
  return (
    <Page title="Generate invoices">
      <Loaded load={load}>
        {({ terms = [], rooms = [] }) => {
          const { room, term: term_id = terms[0]?.id } = entry;
          // The value of the term chips comes after the spread of bind, because the later property
          // wins; the other way round the default term would not look chosen. The button gets no
          // body while there is no term. Term 3 with no room picked sends just term_id 3, and with
          // a room picked the room goes along.
          return (
            <>
              <Choices label="Term" options={choicesOf(terms)} {...bind('term')} value={term_id} />
              <Choices
                label="Room (optional)"
                options={[{ value: '', label: 'All' }, ...rooms.map(({ name }) => name)]}
                {...bind('room')}
              />
              <Button
                label="Generate invoices"
                {...run.button(term_id && { term_id, ...(room && { room }) })}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** What came in, what went out, what is left. */
export function ProfitScreen() {
  const [period, chips] = useChoice<Period>('term', {
    term: 'This term',
    month: 'This month',
    quarter: 'This quarter',
  });
  // The period is part of the request, so each chip asks for figures of its own and nothing is
  // filtered here.
  const profit = useLoad(daycareStandaloneProfit, { period });
  // The totals and the net profit are taken from the answer as they are; no line is worked out
  // from the others. The outstanding sum is turned into a number before it is compared with 0, and
  // it goes red just above that, while the tone of the net profit follows its sign.
  return (
    <Page title="Profit">
      {chips}
      <Loaded load={profit}>
        {now => (
          <Lines
            lines={[
              { label: 'Total fees', value: money(now.total_fees), strong: true },
              { label: 'Collected', value: money(now.total_collected) },
              {
                label: 'Outstanding',
                value: money(now.total_outstanding),
                tone: toNumber(now.total_outstanding) > 0 ? 'bad' : undefined,
              },
              { label: 'Staff costs', value: money(now.staff_costs) },
              { label: 'Meals costs', value: money(now.meals_costs) },
              { label: 'Transport costs', value: money(now.transport_costs) },
              { label: 'Other expenses', value: money(now.other_expenses) },
              { label: 'Total expenses', value: money(now.total_expenses), strong: true },
              {
                label: 'Net profit',
                value: money(now.net_profit),
                tone: signTone(now.net_profit),
                strong: true,
              },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Each word is at once the option in the form, the value that is sent and the name in the message
 * after saving. Renaming one changes what is stored for new expenses.
 */
const CATEGORIES = [
  'rent',
  'wages',
  'food',
  'utilities',
  'supplies',
  'transport',
  'repairs',
  'licences',
  'marketing',
  'other',
];

/** Writes down what was spent, above what was spent lately. */
export function RecordExpenseScreen() {
  // The 30 days asked for here are also written out in the note above the list, so the two have to
  // be changed together.
  const expenses = useLoad(daycareStandaloneExpenses, { days: 30 });
  // The form sits in the part above the list and is not tied to the loaded answer by any value.
  // The sum in the note comes from the answer, while the number of expenses is the length of the
  // list. In the message after saving, amount and category come from the second argument and the
  // first one is not used.
  return (
    <RecordList
      title="Record expense"
      above={
        <FormCard>
          <EntryForm
            fields={{
              category: { label: 'Category', options: CATEGORIES, need: 'Choose a category' },
              amount: { label: 'Amount (KSh)', kind: 'amount', need: 'Enter the amount' },
              description: { label: 'Description', hint: 'What was it for?' },
              recurring: { label: 'Recurring expense', kind: 'toggle' },
            }}
            call={daycareStandaloneExpense}
            button="Record expense"
            tells
            refused="Failed"
            done={(_, { amount, category }) => [`${money(amount)} recorded under ${category}`]}
          />
        </FormCard>
      }
      load={expenses}
      head={({ total, expenses: list = [] }) => (
        <Note>{`Last 30 days: ${money(total)} (${list.length} expenses)`}</Note>
      )}
      rows={answer => answer.expenses}
      row={({ id, category, recurring, description, date, amount: spent }) => ({
        key: id,
        title: recurring ? `${category} (recurring)` : category,
        lines: [join(description, date)],
        right: money(spent),
      })}
    />
  );
}
