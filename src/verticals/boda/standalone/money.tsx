/*
 * Records what the business spends, and shows the expenses, the log of changes and the profit for
 * a period. Each screen makes its own call and keeps no state in common with the others. Totals
 * and profit come ready from the answers; nothing is added up here, so a wrong sum has to be
 * traced to the call and not to these screens.
 */
import {
  EntryForm,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  StatGrid,
  Tip,
  useLoad,
  wholeMoney,
} from '../../../kit';
import {
  bodaStandaloneAudit,
  bodaStandaloneExpenseSave,
  bodaStandaloneExpenses,
  bodaStandaloneProfit,
} from './calls';

/** Writes down what the business paid for. */
export const RecordExpenseScreen = () => (
  <Page title="Record an expense">
    <EntryForm
      fields={{
        name: { label: 'What for', hint: 'Yard rent', big: true, need: 'Name and amount first' },
        amount: {
          label: 'Amount (KSh)',
          kind: 'amount',
          hint: '5000',
          need: 'Name and amount first',
        },
        category: { label: 'Category', hint: 'other', start: 'other', stays: true },
      }}
      call={bodaStandaloneExpenseSave}
      button="Record expense"
      tells
      refused="Failed"
      done={(_, { name }) => ['Recorded', `${name} recorded.`]}
    />
  </Page>
);

/** What the business has paid for. */
export function ExpensesScreen() {
  const expenses = useLoad(bodaStandaloneExpenses);
  // The head takes total and count from the answer instead of working them out from the rows. It
  // is left out when the list is empty or missing, so no zero total stands above the empty text.
  return (
    <RecordList
      title="Expenses"
      load={expenses}
      rows={answer => answer.expenses}
      empty="No expenses recorded"
      head={({ expenses: list = [], total, count }) =>
        list.length ? (
          <Tip tone="warn" title={wholeMoney(total)} body={`${count} expenses`} />
        ) : null
      }
      row={({ id, name, date, category, bike_plate, amount }) => ({
        key: id,
        title: name,
        lines: [join(date, category, bike_plate)],
        right: money(amount),
        rightTone: 'warn',
      })}
    />
  );
}

/** Who changed what. */
export function AuditScreen() {
  const changes = useLoad(bodaStandaloneAudit);
  // The two entries of empty are a heading and a sentence that explains when entries turn up.
  return (
    <RecordList
      title="Audit log"
      load={changes}
      empty={['No audit entries', 'Changes will appear here once operations are recorded.']}
      row={({ id, model, message, date }) => ({ key: id, title: model, lines: [message, date] })}
    />
  );
}

/** What is left of what came in. */
export function ProfitScreen() {
  const report = useLoad(bodaStandaloneProfit);
  return (
    <Page title="Profit">
      <Loaded load={report}>
        {({ profit = 0, start, end, revenue = 0, expenses = 0, repair_costs = 0, ...all }) => {
          // A profit of exactly 0 counts as good and is labelled Profit; only a figure below zero
          // turns to Loss.
          const tone = profit < 0 ? 'bad' : 'good';
          // Drops the sign, since label and tone already tell a loss: a profit of -1200 shows as
          // Loss with the amount for 1200, not as a negative loss.
          const amount = (value: number) => money(Math.abs(value));
          // A report without a start date covers no period. This check must come before the
          // figures, because their defaults of 0 would otherwise pass for a real result.
          if (!start) return <Note>No data for this period</Note>;
          return (
            <>
              <StatGrid
                stats={[
                  {
                    label: profit < 0 ? 'Loss' : 'Profit',
                    value: amount(profit),
                    sub: `${start} to ${end}`,
                    tone,
                  },
                ]}
              />
              <Lines
                lines={[
                  { label: 'Revenue (remittances)', value: amount(revenue), tone: 'good' },
                  { label: 'Expenses', value: amount(expenses), tone: 'warn' },
                  { label: 'Repair costs', value: amount(repair_costs), tone: 'warn' },
                  { label: 'Total costs', value: amount(all.total_costs ?? 0), tone: 'bad' },
                  { label: 'Net profit', value: amount(profit), tone, strong: true },
                ]}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
