import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  money,
  RecordList,
  readAmount,
  SectionLabel,
  StatGrid,
  said,
  sum,
  Toggle,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { dairyExpenseSave, dairyExpenses } from './calls';

const CATEGORIES = [
  { value: 'wages', label: 'Wages' },
  { value: 'electricity', label: 'Electricity' },
  { value: 'cooling', label: 'Cooling' },
  { value: 'transport', label: 'Transport' },
  { value: 'reagents', label: 'Reagents' },
  { value: 'cans', label: 'Cans' },
  { value: 'rent', label: 'Rent' },
  { value: 'licences', label: 'Licences' },
  { value: 'kdb_levy', label: 'KDB Levy' },
];

/** What it costs to run the centre. */
export function DairyExpensesScreen() {
  const load = useLoad(dairyExpenses);
  const all = load.data?.expenses ?? [];
  return (
    <RecordList
      title="Expenses"
      add={{ label: '+ Add', form: close => <ExpenseForm reload={load.reload} onClose={close} /> }}
      load={load}
      head={({ summary: { total, count = 0, cost_per_litre = 0 } = {} }) => (
        <StatGrid
          stats={[
            {
              label: 'This Month',
              value: wholeMoney(total),
              sub: `${count} expenses - KSh ${cost_per_litre}/litre handled`,
            },
          ]}
        />
      )}
      rows={answer => answer.expenses}
      section={({ category }) => {
        const group = all.filter(one => one.category === category);
        return `${group[0]?.category_label} · ${wholeMoney(sum(group, one => one.amount))} (${group.length})`;
      }}
      empty="No expenses recorded for this period"
      row={one => ({
        key: one.id,
        title: one.description || one.category_label,
        lines: [`${one.date}${one.recurring ? ' (recurring)' : ''}`],
        right: wholeMoney(one.amount),
      })}
    />
  );
}

function ExpenseForm({ reload, onClose }: FormProps) {
  const { entry, bind } = useDraft({
    category: '',
    amount: '',
    description: '',
    recurring: false,
    recurring_period: '',
  });
  const save = useSave(dairyExpenseSave, {
    reload,
    done: (_, { category, amount }) => {
      const label = CATEGORIES.find(({ value }) => value === category)?.label;
      said(`Expense saved - ${label} ${wholeMoney(amount)}`);
      onClose();
    },
  });
  const amount = readAmount(entry.amount, 0);
  const { category, description, recurring, recurring_period } = entry;
  const expense = category &&
    isValid(amount) &&
    amount > 0 && {
      category,
      amount,
      description,
      recurring,
      recurring_period: recurring ? recurring_period : '',
    };
  return (
    <>
      <SectionLabel>New expense</SectionLabel>
      <Choices label="Category" options={CATEGORIES} {...bind('category')} />
      <Field
        label="Amount (KSh)"
        kind="amount"
        hint="0"
        note={expense ? money(expense.amount) : undefined}
        {...bind('amount')}
      />
      <Field
        label="Description (optional)"
        kind="note"
        hint="Description"
        {...bind('description')}
      />
      <Toggle label="Recurring" {...bind('recurring')} />
      {recurring ? (
        <Choices
          label="How often"
          options={[
            { value: 'weekly', label: 'Weekly' },
            { value: 'monthly', label: 'Monthly' },
          ]}
          {...bind('recurring_period')}
        />
      ) : null}
      <FormButtons label="Save Expense" onCancel={onClose} {...save.button(expense)} />
    </>
  );
}
