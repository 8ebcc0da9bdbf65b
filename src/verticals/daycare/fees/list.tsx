/*
 * Lists the enrolled children with their fee, payments and balance, and takes a payment in the
 * opened row. Two loads run side by side: the accounts fill the rows and the count, the summary
 * only the total above them. The opened row hands its child to PaymentForm, which does the saving.
 */
import {
  Button,
  Loaded,
  owedTone,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
  wholeAmount,
} from '../../../kit';
import { daycareChildren } from '../calls';
import { accountSearch } from '../looks';
import { daycareSummary } from './calls';
import { PaymentForm } from './payment';

/** Every child with its fees: what they are, what was paid, what is left. */
export function FeesScreen({ go }: ScreenProps) {
  // The total has a Loaded of its own, apart from the load of the list, so the rows do not depend
  // on it.
  const summary = useLoad(daycareSummary);
  // A child is Owing only above 0. One who has overpaid and stands at -200 gets the Paid pill,
  // with the -200 still shown as the balance.
  const accounts = useLoad(daycareChildren);
  return (
    <RecordList
      title="Daycare"
      line={({ children = [] }) => `${children.length} children`}
      action={<Button small label="+ Add child" onPress={() => go('daycare-add')} />}
      load={accounts}
      failed="Failed to load daycare data"
      head={() => (
        <Loaded load={summary} failed="Failed to load daycare data">
          {({ total_outstanding }) => (
            <StatGrid
              stats={[{ label: 'Total outstanding', value: wholeAmount(total_outstanding) }]}
            />
          )}
        </Loaded>
      )}
      rows={({ children }) => children}
      empty="No children enrolled"
      search={accountSearch}
      row={({ id, name, parent_name, fee_amount, paid_amount, balance = 0 }) => ({
        key: id,
        title: name,
        lines: [
          parent_name || 'Parent',
          `Fee ${wholeAmount(fee_amount)} · Paid ${wholeAmount(paid_amount)}`,
        ],
        right: wholeAmount(balance),
        rightTone: owedTone(balance),
        under: 'Balance',
        pill: balance > 0 ? { text: 'Owing', ink: 'bad' } : { text: 'Paid', ink: 'good' },
      })}
      openLabel="Record payment"
      open={(child, close) => <PaymentForm child={child} label="Confirm payment" onClose={close} />}
    />
  );
}
