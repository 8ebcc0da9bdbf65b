import {
  Button,
  colors,
  Lines,
  Loaded,
  money,
  Note,
  notice,
  Page,
  StatGrid,
  said,
  sum,
  toNumber,
  tw,
  useChoice,
  useFields,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import type { Period } from '../calls';
import { capitals } from '../looks';
import {
  bnbExpense,
  bnbOwnerStatement,
  bnbProfit,
  type ExpenseCategory,
  type PropertyStatement,
} from './calls';

const CATEGORIES: ExpenseCategory[] = ['cleaning', 'supplies', 'maintenance', 'utilities', 'other'];

/** Writes down what the house has spent. */
export function BnbRecordExpenseScreen() {
  const need = 'Description and amount required';
  const { fields, typed, missing, isReadable, clear } = useFields({
    description: { label: 'Description *', hint: 'e.g. Towels and soap', need },
    amount: { label: 'Amount (KSh) *', kind: 'amount', hint: '0', need, zero: true },
    category: {
      label: 'Category',
      options: CATEGORIES.map(value => ({ value, label: capitals(value) })),
      start: 'other',
      stays: true,
    },
  });
  const save = useSave(bnbExpense, {
    refused: 'Failed',
    done: ({ id }, sent) => {
      said(`Expense #${id} recorded`, `${sent.description}, ${money(sent.amount)}`);
      clear();
    },
  });
  return (
    <Page
      title="Record Expense"
      footer={
        <Button
          label="Record Expense"
          disabled={!isReadable}
          busy={save.sending()}
          onPress={() => (missing ? notice('Error', missing) : save.send(typed))}
        />
      }
    >
      {fields}
    </Page>
  );
}

/** What is left of the revenue after all costs. */
export function BnbProfitLossScreen() {
  const [period, chips] = useChoice<Period>('month', { week: 'week', month: 'month' });
  const profit = useLoad(bnbProfit, { period });
  return (
    <Page title="Profit & Loss">
      {chips}
      <Loaded load={profit}>
        {({ revenue, ota_commission, cleaning, expenses, gross_profit, margin_pct = 0 }) => {
          const tone = toNumber(gross_profit) < 0 ? tw.red500 : colors.primary;
          return (
            <>
              <Lines
                lines={[
                  { label: 'Revenue', value: money(revenue) },
                  { label: 'OTA Commission', value: `-${money(ota_commission)}`, tone: tw.red500 },
                  { label: 'Cleaning', value: `-${money(cleaning)}`, tone: tw.red500 },
                  { label: 'Other Expenses', value: `-${money(expenses)}`, tone: tw.red500 },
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

type Figures = Omit<PropertyStatement, 'name'>;

const Statement = ({ name, of, inRed }: { name?: string; of: Figures; inRed?: boolean }) => {
  const cost = inRed ? tw.red600 : undefined;
  return (
    <Lines
      label={name}
      lines={[
        { label: 'Revenue', value: wholeMoney(of.revenue) },
        {
          label: name ? 'Commission' : 'OTA Commission',
          value: `-${wholeMoney(of.commission)}`,
          tone: cost,
        },
        { label: 'Expenses', value: `-${wholeMoney(of.expenses)}`, tone: cost },
        {
          label: 'Net',
          value: wholeMoney(of.net),
          tone: of.net < 0 ? tw.red600 : 'good',
          strong: true,
        },
      ]}
    />
  );
};

/** What the owner earned, in all and by property. */
export function BnbOwnerStatementScreen() {
  const [period, chips] = useChoice<Period>('month', { week: 'This Week', month: 'This Month' });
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
              <Statement inRed of={total} />
              {by_property.length > 1
                ? by_property.map(one => <Statement key={one.name} name={one.name} of={one} />)
                : null}
              {by_property.length ? null : <Note>No property data for this period.</Note>}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
