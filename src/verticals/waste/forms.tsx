/*
 * Holds the forms for zones, dump trips and expenses, each a set of fields and a call handed to
 * EntryForm, which takes care of the rest. The zone form serves both cases: with a zone it starts
 * from that record and sends its id, without one the id is undefined. The two forms that spend
 * money put a question with the amount in between, while a zone is saved at once.
 */
import { EntryForm, type FormProps, money } from '../../kit';
import { CATEGORIES, wasteDisposalAdd, wasteExpenseAdd, wasteZoneSave, type Zone } from './calls';

/** For a new zone, or one that changes. */
export const ZoneForm = ({ zone, ...form }: Partial<FormProps> & { zone?: Zone }) => (
  <EntryForm
    {...form}
    title={zone ? 'Change zone' : 'New zone'}
    record={zone}
    fields={{
      name: { label: 'Zone name', kind: 'name', need: 'Enter the name' },
      fee_amount: { label: 'Monthly fee (KSh)', kind: 'whole', need: 'Enter the fee' },
      collection_days: {
        label: 'Collection days',
        hint: 'e.g. Mon, Thu',
        need: 'Enter the collection days',
      },
      crew_leader: { label: 'Crew leader', kind: 'name' },
    }}
    call={wasteZoneSave}
    entry={typed => ({ id: zone?.id, ...typed })}
    button="Save zone"
    done={(_, { name }) => [`${name} saved`]}
  />
);

/** What is spent stays in the books, so a slip has to show before. */
const askFirst = (amount: number): [string, string, string] => [
  `Record ${money(amount)}?`,
  'It counts in the profit and can’t be taken back.',
  'Record it',
];

/**
 * The fee has to be filled in, but 0 is accepted as an answer, which the amount of an expense is
 * not marked for.
 */
export const DisposalForm = (form: Partial<FormProps>) => (
  <EntryForm
    {...form}
    title="New trip"
    fields={{
      site: { label: 'Dump site', need: 'Enter the dump site' },
      fee: { label: 'Fee paid (KSh)', kind: 'amount', need: 'Enter the fee', zero: true },
    }}
    call={wasteDisposalAdd}
    question={({ fee }) => askFirst(fee)}
    button="Record trip"
    done={(_, { site }) => [`Trip to ${site} recorded`]}
  />
);

/**
 * Each value has to be a key of CATEGORIES, where its label is looked up. The fixed list also
 * limits what a caller can pass as start.
 */
const SPENT_ON = ['fuel', 'maintenance', 'other'] as const;

interface ExpenseFormProps extends Partial<FormProps> {
  start?: (typeof SPENT_ON)[number];
}

/** Wages and dump fees count by themselves. */
export const ExpenseForm = ({ start = 'other', ...form }: ExpenseFormProps) => (
  <EntryForm
    {...form}
    title="New expense"
    fields={{
      category: {
        label: 'Category',
        options: SPENT_ON.map(value => ({ value, label: CATEGORIES[value] })),
        start,
      },
      amount: { label: 'Amount (KSh)', kind: 'amount', need: 'Enter the amount' },
      note: { label: 'Note' },
    }}
    call={wasteExpenseAdd}
    question={({ amount }) => askFirst(amount)}
    button="Record expense"
    done={() => ['Expense recorded']}
  />
);

/**
 * The start comes after the spread, so nothing handed in can replace it. The other categories
 * remain on offer.
 */
export const FuelForm = (form: Partial<FormProps>) => <ExpenseForm {...form} start="fuel" />;
