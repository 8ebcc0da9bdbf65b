/*
 * Lists the children with unpaid fees and the sum of their debts, and prepares a text message to
 * the parent behind each row. The total and the rows come from the same answer, and the total is
 * left out when nobody owes.
 */
import {
  Button,
  join,
  RecordList,
  StatGrid,
  sum,
  textTo,
  useLoad,
  wholeAmount,
  wholeMoney,
} from '../../../kit';
import { accountSearch } from '../looks';
import { daycareOutstanding } from './calls';

/** Who owes, the largest debt first, with a reminder ready to send. */
export function ArrearsScreen() {
  // The rows sort a copy of the loaded children, because sort works in place and would reorder the
  // loaded data during a render. Balances of 500, 2000 and 900 come out as 2000, 900 and 500.
  const debts = useLoad(daycareOutstanding);
  return (
    <RecordList
      title="Arrears"
      load={debts}
      head={({ children }) =>
        children?.length ? (
          <StatGrid
            stats={[
              {
                label: 'Total outstanding',
                value: wholeMoney(sum(children, debt => debt.balance)),
                tone: 'bad',
              },
            ]}
          />
        ) : null
      }
      rows={({ children }) => [...(children ?? [])].sort((a, b) => b.balance - a.balance)}
      empty="No arrears — all fees collected"
      search={accountSearch}
      row={debt => ({
        key: debt.id,
        title: debt.name,
        lines: [
          join(debt.parent_name, debt.parent_phone),
          `Fee: ${wholeAmount(debt.fee_amount)}   Paid: ${wholeAmount(debt.paid_amount)}`,
        ],
        right: wholeMoney(debt.balance),
        rightTone: 'bad',
      })}
      open={({ name, parent_phone = '', balance }) => (
        <Button
          label="Send reminder"
          onPress={() =>
            textTo(
              parent_phone,
              `Fees of ${wholeMoney(balance)} outstanding for ${name}. Kindly settle.`,
            )
          }
        />
      )}
    />
  );
}
