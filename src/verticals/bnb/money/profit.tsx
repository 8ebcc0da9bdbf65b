import {
  EntryForm,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  StatGrid,
  signTone,
  sum,
  useChoice,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { capitals } from '../looks';
import {
  bnbExpense,
  bnbOwnerStatement,
  bnbProfit,
  type ExpenseCategory,
  type PropertyStatement,
} from './calls';

const CATEGORIES: ExpenseCategory[] = ['cleaning', 'supplies', 'maintenance', 'utilities', 'other'];

const need = 'Description and amount required';

/** Writes down what the house has spent. */
export const RecordExpenseScreen = () => (
  <Page title="Record Expense">
    <EntryForm
      fields={{
        description: { label: 'Description *', hint: 'e.g. Towels and soap', need },
        amount: { label: 'Amount (KSh) *', kind: 'amount', hint: '0' },
        category: {
          label: 'Category',
          options: CATEGORIES.map(value => ({ value, label: capitals(value) })),
          start: 'other',
          stays: true,
        },
      }}
      call={bnbExpense}
      entry={({ amount, ...typed }) => (amount === undefined ? need : { ...typed, amount })}
      button="Record Expense"
      lacks="Error"
      refused="Failed"
      done={({ id }, { description, amount }) => [
        id ? `Expense #${id} recorded` : 'Expense recorded',
        `${description}, ${money(amount)}`,
      ]}
    />
  </Page>
);

/** What is left of the revenue after all costs. */
export function ProfitLossScreen() {
  const [period, chips] = useChoice('month', { week: 'week', month: 'month' });
  const profit = useLoad(bnbProfit, { period });
  return (
    <Page title="Profit & Loss">
      {chips}
      <Loaded load={profit}>
        {({ revenue, ota_commission, cleaning, expenses, gross_profit, margin_pct = 0 }) => {
          const tone = signTone(gross_profit);
          return (
            <>
              <Lines
                lines={[
                  { label: 'Revenue', value: money(revenue) },
                  { label: 'OTA Commission', value: `-${money(ota_commission)}`, tone: 'bad' },
                  { label: 'Cleaning', value: `-${money(cleaning)}`, tone: 'bad' },
                  { label: 'Other Expenses', value: `-${money(expenses)}`, tone: 'bad' },
                  { label: 'Gross Profit', value: money(gross_profit), tone, strong: true },
                ]}
              />
              <StatGrid stats={[{ label: 'Margin', value: `${margin_pct}%`, tone }]} />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

const Statement = ({ name, ...of }: Omit<PropertyStatement, 'name'> & { name?: string }) => {
  const tone = name ? undefined : 'bad';
  return (
    <Lines
      label={name}
      lines={[
        { label: 'Revenue', value: wholeMoney(of.revenue) },
        {
          label: name ? 'Commission' : 'OTA Commission',
          value: `-${wholeMoney(of.commission)}`,
          tone,
        },
        { label: 'Expenses', value: `-${wholeMoney(of.expenses)}`, tone },
        { label: 'Net', value: wholeMoney(of.net), tone: signTone(of.net), strong: true },
      ]}
    />
  );
};

/** What the owner earned, in all and by property. */
export function OwnerStatementScreen() {
  const [period, chips] = useChoice('month', { week: 'This Week', month: 'This Month' });
  const statement = useLoad(bnbOwnerStatement, { period });
  return (
    <Page title="Owner Statement">
      {chips}
      <Loaded load={statement}>
        {({ by_property = [] }) => {
          const total = {
            revenue: sum(by_property, one => one.revenue),
            commission: sum(by_property, one => one.commission),
            expenses: sum(by_property, one => one.expenses),
            net: sum(by_property, one => one.net),
          };
          return (
            <>
              <StatGrid stats={[{ label: 'Net Income', value: wholeMoney(total.net) }]} />
              <Statement {...total} />
              {by_property.length > 1
                ? by_property.map(one => <Statement key={one.name} {...one} />)
                : null}
              {by_property.length ? null : <Note>No property data for this period.</Note>}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
