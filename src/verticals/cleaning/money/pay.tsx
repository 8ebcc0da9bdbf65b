/*
 * Takes payments and expenses, and lists receipts, credits and expenses. The payment form joins
 * two loads around one draft: the clients for the picker, and the arrears for the debt shown by
 * the amount. The draft becomes a payment entry only when the button's checks pass, and success
 * leads to the receipts. Expenses are entered from a form that belongs to their own list.
 */
import {
  Button,
  Choices,
  choicesOf,
  EntryForm,
  Field,
  formatDay,
  humanize,
  isValid,
  join,
  LoadFailure,
  money,
  Overpaid,
  Page,
  Picker,
  plural,
  RecordList,
  readAmount,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  Steps,
  said,
  spanFrom,
  Tip,
  today,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { monthOf } from '../looks';
import { type Client, cleaningClients } from '../office/calls';
import {
  CATEGORIES,
  cleaningArrears,
  cleaningCredits,
  cleaningExpenseSave,
  cleaningExpenses,
  cleaningPayment,
  cleaningReceipts,
  METHODS,
  type PaymentEntry,
} from './calls';

/**
 * What the form holds differs from what is sent: the amount stays the typed text until
 * `readAmount` parses it, the client may not be chosen yet, and the month is an offset that
 * becomes a month and a year on saving.
 */
interface Draft extends Pick<PaymentEntry, 'method' | 'reference'> {
  client_id?: number;
  amount: string;
  /** What it is for, in months from this one. */
  months: number;
}

/** Takes a client's money. What was typed for one client is gone when another is chosen. */
export function RecordPaymentScreen({ clientId, goInstead }: ScreenProps & { clientId?: number }) {
  const loaded = useLoad(cleaningClients);
  const debts = useLoad(cleaningArrears);
  const start: Draft = {
    client_id: clientId,
    amount: '',
    method: 'cash',
    months: 0,
    reference: '',
  };
  const { entry, bind, edit, form } = useDraft(start, { about: 'client_id' });
  const save = useSave(cleaningPayment, {
    form,
    refused: 'Failed to record payment',
    done: () => {
      said('Recorded', 'Payment recorded successfully.');
      goInstead('receipts');
    },
  });
  const { client_id, months, method, reference } = entry;
  // An offset of 0 is the current month and -1 the one before. This one value feeds both the label
  // between the steps and, through `monthOf`, the month that is sent, so the user sees what is
  // saved. A `first` of 2024-02-01 goes out as month 2 and year 2024.
  const first = spanFrom(today(), 'month', months);
  // Read afresh on each render, so the overpaid hint and the button's check work with the same
  // number. The button tests for zero separately, so an amount of 0 is refused with the same words
  // as an unreadable one.
  const amount = readAmount(entry.amount);
  const { clients = [] } = loaded.data ?? {};
  // Undefined both for a client who owes nothing and while the arrears are loading or have failed.
  // The tip and the overpaid hint are then left out, but the payment can still be recorded, since
  // the button does not look at the debt.
  const debt = debts.data?.arrears?.find(one => one.client_id === client_id);
  // Whoever it was opened for can pay without the lists.
  const unlisted = client_id && !clients.some(({ id }) => id === client_id);
  // When the clients lack the chosen id, the picker gets this single option, so the preset client
  // still has a name to show. The name comes from the arrears if they hold the client, else it is
  // 'Client'. Once the loaded clients include the id, the full list takes over and the draft keeps
  // its choice.
  const options = unlisted ? [{ id: client_id, name: debt?.client_name ?? 'Client' }] : clients;
  return (
    <Page title="Record Payment">
      <LoadFailure load={loaded} />
      <Picker
        label="Client *"
        hint="Search a client"
        options={choicesOf<Client>(options, ({ phone }) => phone)}
        {...bind('client_id')}
      />
      <LoadFailure load={debts} />
      {debt ? <Tip tone="bad" title={`Owes: ${money(debt.amount)}`} /> : null}
      <Field label="Amount (KSh) *" kind="amount" hint="0" big {...bind('amount')} />
      {debt && isValid(amount) ? <Overpaid amount={amount} owed={debt.amount} /> : null}
      <Choices label="Payment Method" options={METHODS} {...bind('method')} />
      <SectionLabel>For Month</SectionLabel>
      <Steps
        span="month"
        now={formatDay(first, { month: 'long', year: 'numeric' })}
        onStep={by => edit({ months: months + by })}
      />
      <Field label="Reference" hint="M-Pesa code, receipt no., etc." {...bind('reference')} />
      <Button
        label="Record Payment"
        {...save.button(
          !client_id
            ? ['Required', 'Select a client.']
            : !isValid(amount) || !amount
              ? ['Required', 'Enter a valid amount.']
              : { client_id, amount, method, reference, ...monthOf(first) },
        )}
      />
    </Page>
  );
}

/**
 * The count under the title is taken from the whole answer, so searching does not change it. An
 * empty method or month shows as a dash, while an empty reference yields no text for its line.
 */
export const ReceiptsScreen = () => (
  <RecordList
    title="Payment Receipts"
    line={({ receipts = [] }) => plural(receipts.length, 'receipt')}
    load={useLoad(cleaningReceipts)}
    rows={answer => answer.receipts}
    empty="No receipts found"
    search={{ hint: 'Search receipts...', texts: one => [one.client_name, one.reference] }}
    row={one => ({
      key: one.id,
      title: one.client_name,
      lines: [
        join(one.date, humanize(one.method) || '-'),
        `For Month: ${one.for_month || '-'}`,
        one.reference && `Reference: ${one.reference}`,
      ],
      right: money(one.amount),
      rightTone: 'good',
    })}
  />
);

/** Who has paid more than they were billed. */
export const CreditsScreen = () => (
  <RecordList
    title="Client Credits"
    load={useLoad(cleaningCredits)}
    rows={answer => answer.credits}
    empty="No clients with credit balances"
    head={({ total_credit, credits = [] }) => (
      <StatGrid
        stats={[
          {
            label: 'Total Credit Balance',
            value: money(total_credit),
            tone: 'good',
            sub: `${plural(credits.length, 'client')} with credit`,
          },
        ]}
      />
    )}
    row={one => ({
      key: one.client_id,
      title: one.client_name,
      lines: [
        `Overpayment from: ${one.source || 'Manual'}`,
        one.last_payment_date && `Last payment: ${one.last_payment_date}`,
      ],
      right: money(one.credit_amount),
      rightTone: 'good',
    })}
  />
);

/**
 * Looked up by category value. The category 'other' has no entry, so its pill gets an undefined
 * ink, as would a value that is not in the table.
 */
const COLOURS: Record<string, string> = {
  supplies: tw.blue600,
  transport: tw.violet600,
  equipment: '#0891B2',
  salary: '#166534',
  rent: tw.red700,
  utilities: tw.yellow800,
};

/**
 * The total at the head is the server's figure and is not summed from the rows on display.
 */
export function ExpensesScreen() {
  const expenses = useLoad(cleaningExpenses);
  return (
    <RecordList
      title="Expenses"
      add={{
        label: '+ Record',
        // No `entry` mapping is passed here, unlike in the form for a new client, so the field
        // names have to be those of `ExpenseEntry`. Renaming one would change what is sent. The
        // category begins as 'supplies', so it needs no rule of its own.
        form: close => (
          <EntryForm
            title="Record Expense"
            fields={{
              category: { label: 'Category', options: CATEGORIES, start: 'supplies' },
              amount: {
                label: 'Amount (KSh) *',
                kind: 'amount',
                hint: '0',
                need: 'Enter a valid amount.',
                big: true,
              },
              description: {
                label: 'Description *',
                kind: 'note',
                hint: 'What was the expense for?',
                need: 'Description is required.',
              },
              recurring: { label: 'Recurring monthly expense', kind: 'toggle' },
            }}
            call={cleaningExpenseSave}
            button="Record Expense"
            lacks="Required"
            refused="Failed to record expense"
            done={() => ['Recorded', 'Expense recorded.']}
            onClose={close}
          />
        ),
      }}
      load={expenses}
      rows={answer => answer.expenses}
      empty="No expenses recorded"
      head={({ total }) => (
        <StatGrid stats={[{ label: 'Total Expenses', value: money(total), tone: 'bad' }]} />
      )}
      row={one => ({
        key: one.id,
        title: one.description,
        lines: [one.date],
        right: money(one.amount),
        rightTone: 'bad',
        pill: [
          { text: humanize(one.category), ink: COLOURS[one.category] },
          one.recurring && { text: 'RECURRING', ink: tw.violet600 },
        ],
      })}
    />
  );
}
