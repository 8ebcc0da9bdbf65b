/*
 * Takes down what changes a child's fee balance: a payment from a parent, or an adjustment without
 * money. Both screens get their child field from `useChildField`, which loads the children and
 * keeps the one the form was opened for among the choices. `EntryForm` then checks the fields and
 * sends the call, and `done` turns the answer into a message that names the child it was sent for.
 */
import {
  choicesOf,
  EntryForm,
  formatAmount,
  join,
  Loaded,
  money,
  Overpaid,
  Page,
  type ScreenProps,
  useLoad,
} from '../../kit';
import { type ChildLine, transportAdjustment, transportChildren, transportPayment } from './calls';

const METHODS = [
  { value: 'mpesa', label: 'Mpesa' },
  { value: 'cash', label: 'Cash' },
  { value: 'bank', label: 'Bank' },
] as const;

/**
 * Plain strings serve as value and label alike. The last one needs a pair, because the value sent
 * has an underscore and the label has none.
 */
const KINDS = ['discount', 'credit', 'refund', { value: 'late_join', label: 'late join' }] as const;

/** The child that a form was opened for. */
interface ForChild {
  childId?: number;
  childName?: string;
}

/**
 * Only id and name are certain. A child made up from the screen's parameters has nothing else,
 * which is why a label must cope without a balance.
 */
type Child = Pick<ChildLine, 'id' | 'name'> & Partial<ChildLine>;

/** Whose money it is. The child that the form was opened for may have left the list, or there is none yet. */
function useChildField({ childId = 0, childName = '' }: ForChild, label: (child: Child) => string) {
  const loaded = useLoad(transportChildren);
  const { children = [] } = loaded.data ?? {};
  // Opened for nobody (childId 0) counts as listed, so no nameless child is put in front. Opened
  // for child 3 while the list is empty, the choices are child 3 alone, and the form can still be
  // sent.
  const isListed = !childId || children.some(({ id }) => id === childId);
  const all: Child[] = isListed ? children : [{ id: childId, name: childName }, ...children];
  return {
    field: {
      label: 'Child',
      hint: 'Search children or parents...',
      options: choicesOf(
        all.map(child => ({ ...child, name: label(child) })),
        ({ parent_name }) => parent_name,
      ),
      start: childId || '',
      need: 'Select a child',
      about: true,
      stays: true,
    } as const,
    loaded,
    children,
    /** When the answer comes, the form may be about another child. */
    sentFor: ({ child_id, amount }: { child_id: number; amount: number }) =>
      join(money(amount), all.find(({ id }) => id === child_id)?.name),
  };
}

/** Books what a parent paid for a child. The next one begins with the same child and method. */
export function RecordPaymentScreen(opened: ScreenProps & ForChild) {
  // The debt stands beside the name, as in 'Liam Kiplagat (9,000)'. A child who owes nothing, has
  // paid ahead or has no known balance shows the name alone.
  const { field, loaded, children, sentFor } = useChildField(opened, ({ name, balance = 0 }) =>
    balance > 0 ? `${name} (${formatAmount(balance)})` : name,
  );
  // The form stands beside `Loaded` and not inside it, so a payment can be booked even while the
  // list of children does not load.
  return (
    <Page title="Record Payment">
      <Loaded load={loaded} />
      <EntryForm
        fields={{
          child_id: field,
          amount: {
            label: 'Amount (KSh)',
            kind: 'whole',
            hint: '0',
            need: 'Enter a valid amount',
            big: true,
          },
          method: { label: 'Method', options: METHODS, start: 'mpesa', stays: true },
          reference: {
            label: 'Reference',
            hint: 'M-Pesa/Bank ref',
            kind: 'reference',
            when: { method: ['mpesa', 'bank'] },
          },
        }}
        call={transportPayment}
        entry={({ reference = '', ...typed }) => ({ ...typed, reference })}
        button="Record Payment"
        done={({ fee_balance: left }, sent) => [
          left === undefined ? 'Payment recorded' : `Payment recorded. Balance: ${money(left)}`,
          sentFor(sent),
        ]}
      >
        {({ child_id, amount }) => {
          // Looks in the loaded children, not in the choices: a child made up from the parameters
          // has no balance to compare with. With 9,000 owed and 90,000 typed, the warning speaks
          // of 81,000 too much.
          const child = children.find(({ id }) => id === child_id);
          return child ? <Overpaid amount={amount} owed={child.balance} /> : null;
        }}
      </EntryForm>
    </Page>
  );
}

/** Changes what a child's fees owe without a payment. */
export function AdjustmentsScreen(opened: ScreenProps & ForChild) {
  // The label leaves the balance out here; the new one is told once the adjustment has been
  // applied.
  const { field, loaded, sentFor } = useChildField(opened, ({ name }) => name);
  return (
    <Page title="Credits & Adjustments">
      <Loaded load={loaded} />
      <EntryForm
        fields={{
          child_id: field,
          adj_type: { label: 'Type', options: KINDS, start: 'discount', stays: true },
          amount: { label: 'Amount (KSh)', kind: 'whole', need: 'Enter amount', big: true },
          reason: { label: 'Reason', hint: 'Reason for adjustment' },
        }}
        call={transportAdjustment}
        button="Apply Adjustment"
        done={({ fee_balance: left }, sent) => [
          left === undefined
            ? 'Adjustment applied'
            : `Adjustment applied. New balance: ${money(left)}`,
          sentFor(sent),
        ]}
      />
    </Page>
  );
}
