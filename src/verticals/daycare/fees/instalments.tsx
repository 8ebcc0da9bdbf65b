/*
 * Shows the instalment plans and creates new ones. The screen's load supplies the plans and the
 * children to choose from; the form loads the accounts as well and looks up the parent's name and
 * the balance there by id. The chosen child and the typed total then decide what is said about the
 * debt.
 */
import {
  choicesOf,
  EntryForm,
  type FormProps,
  humanize,
  money,
  Note,
  Overpaid,
  RecordList,
  Rows,
  useLoad,
} from '../../../kit';
import { type Child, daycareChildren } from '../calls';
import { daycareInstalmentCreate, daycareInstalments } from './calls';

/**
 * An instalment status without an entry still gets its pill, only with no ink set.
 */
const INKS: Record<string, string> = { paid: 'good', pending: 'warn', late: 'bad' };

/**
 * The form starts at 3, which has to remain one of these.
 */
const COUNTS = [2, 3, 4].map(value => ({ value, label: String(value) }));

/** Fees that are paid in parts, each with its day. */
export function InstalmentScreen() {
  const load = useLoad(daycareInstalments);
  // Read here because the form's choices and the empty text need them outside the callbacks of the
  // list. The plans are drawn in the head while the rows stay empty, so the empty text must go by
  // the number of plans, or it would appear under a full list.
  const { plans = [], children = [] } = load.data ?? {};
  return (
    <RecordList
      title="Fee Instalment Plans"
      add={{
        label: '+ Create Plan',
        form: close => <PlanForm options={children} onClose={close} />,
      }}
      load={load}
      // Each plan is a card of its own.
      rows={() => []}
      row={() => ({ title: '' })}
      empty={plans.length ? undefined : 'No instalment plans yet.'}
      head={() =>
        plans.map(({ id, child_name, total_amount, status, instalments = [] }) => (
          <Rows
            key={id}
            rows={[
              {
                title: child_name,
                lines: [`Total: ${total_amount} | Status: ${status}`],
              },
              ...instalments.map((part, i) => ({
                title: `#${i + 1} - ${part.amount} due ${part.due_date}`,
                pill: { text: humanize(part.status), ink: INKS[part.status] },
              })),
            ]}
          />
        ))
      }
    />
  );
}

const MISSING = 'Fill all fields';

function PlanForm({ options, ...form }: FormProps & { options: readonly Child[] }) {
  const accounts = useLoad(daycareChildren);
  // Finds nothing before the accounts arrive or while no child is chosen. The choices then go
  // without a parent's name and the debt is not shown. Both answers must use the same ids for this
  // to work.
  const accountOf = (id?: number) => accounts.data?.children?.find(child => child.id === id);
  return (
    <EntryForm
      {...form}
      fields={{
        child_id: {
          label: 'Select Child',
          options: choicesOf(options, ({ id }) => accountOf(id)?.parent_name),
          need: MISSING,
        },
        total_amount: { label: 'Total Amount', kind: 'amount', need: MISSING, hint: 'e.g. 12000' },
        instalment_count: { label: 'Instalments', options: COUNTS, start: 3, stays: true },
        first_due_date: { label: 'First Due Date (YYYY-MM-DD)', kind: 'day', need: MISSING },
      }}
      call={daycareInstalmentCreate}
      button="Create Plan"
      busyLabel="Creating..."
      lacks="Error"
      done={() => ['Instalment plan created']}
    >
      {({ child_id, total_amount }) => {
        // Only an unknown balance hides the note; a balance of 0 still shows it. An overpaid
        // account at -500 is shown as owing 0, while Overpaid gets the -500 itself.
        const { balance } = accountOf(child_id) ?? {};
        return balance === undefined ? null : (
          <>
            <Note>{`Owed now: ${money(Math.max(0, balance))}`}</Note>
            <Overpaid amount={total_amount} owed={balance} />
          </>
        );
      }}
    </EntryForm>
  );
}
