import {
  choicesOf,
  EntryForm,
  formatAmount,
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

const KINDS = ['discount', 'credit', 'refund', { value: 'late_join', label: 'late join' }] as const;

/** The child that a form was opened for, and all others. */
interface ForChild {
  childId?: number;
  childName?: string;
}

/** Whose money it is. The child that the form was opened for may have left the list. */
const childField = (
  children: readonly Partial<ChildLine>[],
  { childId = 0, childName = '' }: ForChild,
  label: (child: Partial<ChildLine>) => string,
) => {
  const isListed = !childId || children.some(({ id }) => id === childId);
  const all = isListed ? children : [{ id: childId, name: childName }, ...children];
  return {
    label: 'Child',
    hint: 'Search children or parents...',
    options: choicesOf(
      all.map(child => ({ ...child, id: child.id ?? 0, name: label(child) })),
      ({ parent_name }) => parent_name,
    ),
    start: childId || '',
    need: 'Select a child',
    stays: true,
  } as const;
};

/** Books what a parent paid for a child. The next one begins with the same child and method. */
export function RecordPayment(opened: ScreenProps & ForChild) {
  const loaded = useLoad(transportChildren);
  return (
    <Page title="Record Payment">
      <Loaded load={loaded}>
        {({ children = [] }) => (
          <EntryForm
            fields={{
              child_id: childField(children, opened, ({ name = '', balance = 0 }) =>
                balance > 0 ? `${name} (${formatAmount(balance)})` : name,
              ),
              amount: {
                label: 'Amount (KSh)',
                kind: 'whole',
                hint: '0',
                need: 'Enter a valid amount',
                big: true,
              },
              method: { label: 'Method', options: METHODS, start: 'mpesa', stays: true },
              reference: { label: 'Reference', hint: 'M-Pesa/Bank ref', kind: 'capitals' },
            }}
            call={transportPayment}
            button="Record Payment"
            reload={loaded.reload}
            done={({ fee_balance }) => [`Payment recorded. Balance: ${money(fee_balance)}`]}
          >
            {({ child_id, amount }) => {
              const child = children.find(({ id }) => id === child_id);
              return child ? <Overpaid amount={amount} owed={child.balance} /> : null;
            }}
          </EntryForm>
        )}
      </Loaded>
    </Page>
  );
}

/** Changes what a child's fees owe without a payment. */
export function Adjustments(opened: ScreenProps & ForChild) {
  const loaded = useLoad(transportChildren);
  return (
    <Page title="Credits & Adjustments">
      <Loaded load={loaded}>
        {({ children = [] }) => (
          <EntryForm
            fields={{
              child_id: childField(children, opened, ({ name = '' }) => name),
              adj_type: { label: 'Type', options: KINDS, start: 'discount', stays: true },
              amount: { label: 'Amount (KSh)', kind: 'whole', need: 'Enter amount', big: true },
              reason: { label: 'Reason', hint: 'Reason for adjustment' },
            }}
            call={transportAdjustment}
            button="Apply Adjustment"
            reload={loaded.reload}
            done={({ fee_balance }) => [`Adjustment applied. New balance: ${money(fee_balance)}`]}
          />
        )}
      </Loaded>
    </Page>
  );
}
