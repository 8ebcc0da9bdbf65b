/*
 * Three office screens: what was spent in the last 30 days with a form to add to it, the trail of
 * changes, and the rates and target margins. Each reads through useLoad and hands the result to
 * kit components that draw rows and forms; the endpoints and their types come from the calls
 * module. Only the audit trail pages: the screen loads the first page, and each later page is
 * loaded by a component that nests another of itself below its rows.
 */
import { useState } from 'react';
import {
  Button,
  EntryForm,
  type FieldSpec,
  FormCard,
  join,
  Loaded,
  may,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  wholeMoney,
} from '../../../kit';
import {
  type AuditEntry,
  bakeryAudit,
  bakeryConfig,
  bakeryConfigSave,
  bakeryExpenseRecord,
  bakeryExpenses,
  bakeryMarginTargetSave,
  bakeryMarginTargets,
  CATEGORIES,
  categoryLabel,
} from './calls';

/** What was spent. */
export function ExpensesScreen() {
  // The 30 days asked for here are spelled out again in the empty text and in the label of the
  // sum, so the three have to change together.
  const expenses = useLoad(bakeryExpenses, { days: 30 });
  return (
    <RecordList
      title="Expenses"
      add={{
        label: 'Record expense',
        // The category starts on "other", while the amount has to be typed. The confirmation is
        // built from the entry that was sent, not from the answer.
        form: close => (
          <EntryForm
            title="Record expense"
            fields={{
              category: { label: 'Category', options: CATEGORIES, start: 'other' },
              amount: { label: 'Amount (KSh)', kind: 'amount', need: true },
              description: { label: 'Description', hint: 'Optional' },
              recurring: { label: 'Recurring monthly', kind: 'toggle' },
            }}
            call={bakeryExpenseRecord}
            button="Record"
            done={(_, { category, amount }) => [
              `${join(categoryLabel(category), wholeMoney(amount))} recorded`,
            ]}
            onClose={close}
          />
        ),
      }}
      load={expenses}
      rows={answer => answer.expenses}
      empty="No expenses in the last 30 days"
      head={({ total }) => (
        <StatGrid stats={[{ label: 'Last 30 days', value: wholeMoney(total) }]} />
      )}
      row={expense => ({
        key: expense.id,
        title: categoryLabel(expense.category),
        lines: [join(expense.description, expense.date, expense.recurring && 'recurring')],
        right: wholeMoney(expense.amount),
      })}
    />
  );
}

/**
 * The first request and the later ones share this limit.
 */
const PAGE = 50;
/**
 * Entry types whose dot gets the warning colour; other types get the primary one.
 */
const WARNS = ['price_change', 'waste_record'];

/**
 * Either value may be missing. A change from 50 to 60 reads "was: 50 → now: 60", and something new
 * just "now: 60", because the empty half is filtered out before the arrow is put between them.
 */
const auditRow = (entry: AuditEntry) => ({
  key: entry.id,
  title: entry.description,
  lines: [
    [entry.old_value && `was: ${entry.old_value}`, entry.new_value && `now: ${entry.new_value}`]
      .filter(Boolean)
      .join(' → '),
    join(entry.who, entry.when),
  ],
  right: '●',
  rightTone: WARNS.includes(entry.type) ? 'warn' : 'primary',
});

/** Who changed what. */
export function AuditScreen() {
  const log = useLoad(
    bakeryAudit,
    { limit: PAGE, offset: 0 },
    { refused: 'Could not load audit log' },
  );
  // Until the log arrives, 0 of 0 entries are listed, and so the paging part below shows nothing.
  const { entries = [], total = 0 } = log.data ?? {};
  return (
    <RecordList
      title="Audit log"
      search={false}
      load={log}
      rows={() => entries}
      empty={[
        'No changes recorded yet',
        'Price changes, recipe edits and waste records will appear here.',
      ]}
      row={auditRow}
      below={<Older than={entries} total={total} />}
    />
  );
}

/** The entries after those that are listed, a page at a time. */
function Older({ than, total }: { than: readonly AuditEntry[]; total: number }) {
  // Each nested level has its own flag, so one press brings one more page.
  const [asked, setAsked] = useState(false);
  // The offset is the number of entries already listed: with 120 in total, the pages after the
  // first start at 50 and 100, and at 120 listed the paging ends.
  const page = useLoad(bakeryAudit, asked ? { limit: PAGE, offset: than.length } : null);
  // This has to stay below the hooks, since React needs the same hooks in the same order on every
  // render.
  if (than.length >= total) return null;
  if (!asked) return <Button secondary label="Load more" onPress={() => setAsked(true)} />;
  return (
    <Loaded load={page}>
      {({ entries = [] }) => {
        // A change since then has moved the last ones on to this page.
        const older = entries.filter(({ id }) => !than.some(listed => listed.id === id));
        return (
          <>
            <Rows rows={older.map(auditRow)} />
            <Older than={[...than, ...older]} total={total} />
          </>
        );
      }}
    </Loaded>
  );
}

/**
 * The const assertion keeps kind as the literal 'amount', which a plain string would not satisfy.
 * A rate left empty counts as 0.
 */
const rate = (label: string) =>
  ({ label, kind: 'amount', ifEmpty: 0, start: 0 }) as const satisfies FieldSpec;

/** What an hour and a batch cost, and what each kind of product should earn. */
export function SettingsScreen({ me }: ScreenProps) {
  // Rates and targets load separately, each in its own Loaded, so one need not wait for the other.
  // The form for a new target asks may with the save call's own "for", which keeps the permission
  // in one place.
  const rates = useLoad(bakeryConfig);
  const targets = useLoad(bakeryMarginTargets);
  return (
    <Page title="Business settings">
      <Loaded load={rates}>
        {record => (
          <FormCard>
            <EntryForm
              title="Labour & overhead rates"
              record={record}
              fields={{
                labour_rate: rate('Labour rate (KSh per hour)'),
                default_fuel_cost: rate('Default fuel/oven cost (KSh per batch)'),
                default_rent_allocation: rate('Rent allocation (KSh per month)'),
              }}
              call={bakeryConfigSave}
              button="Save rates"
              done={() => ['Settings saved']}
            />
          </FormCard>
        )}
      </Loaded>
      <Loaded load={targets}>
        {({ targets: list = [] }) => (
          <Rows
            label="Target margins by category"
            rows={list.map(({ id, category, target_margin }) => ({
              key: id,
              title: category,
              right: `${target_margin}%`,
              rightTone: 'good',
            }))}
          />
        )}
      </Loaded>
      {may(bakeryMarginTargetSave.for, me) ? (
        <FormCard>
          <Note>Products below their category target are flagged on the Dashboard.</Note>
          <EntryForm
            fields={{
              category: { label: 'Category', hint: 'Category (e.g. Bread)', need: true },
              target_margin: {
                label: 'Target margin (%)',
                kind: 'quantity',
                ifEmpty: 30,
                zero: false,
                start: 30,
              },
            }}
            call={bakeryMarginTargetSave}
            button="Add target"
            done={() => ['Target added']}
          />
        </FormCard>
      ) : null}
    </Page>
  );
}
