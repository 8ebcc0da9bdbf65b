/*
 * Shows where the containers are, from four separate loads: the overall board, the check by type,
 * the customers who hold some, and those who have held them too long. The screens read and
 * display; none of them saves anything. Balance is shared by the board and the reconciliation, so
 * both judge their totals by the same sum.
 */
import { Lines, Loaded, money, Page, RecordList, StatGrid, Tip, useLoad } from '../../kit';
import {
  type Board,
  containerBoard,
  containerOut,
  containerReconciliation,
  containerRecovery,
} from './calls';
import { ISSUED, LOST, lateTint, OUT } from './looks';

/**
 * Here good and bad are the titles for the two outcomes. Their names match the tones, which lets
 * Balance use the tone as the key to the title.
 */
interface BalanceProps extends Record<'label' | 'good' | 'bad', string> {
  board: Board;
}

/** Whether all that is owned can be found. */
function Balance({ board, label, ...verdict }: BalanceProps) {
  // With 300 owned, 220 + 70 + 10 is good and 221 + 70 + 10 is bad. The parts fall back to 0 but
  // total_owned does not: if it is missing, the comparison fails and the verdict is bad.
  const { total_owned, at_depot = 0, out_customers = 0, lost = 0 } = board;
  const tone = total_owned === at_depot + out_customers + lost ? 'good' : 'bad';
  return (
    <Tip
      tone={tone}
      title={verdict[tone]}
      body={`${label}: ${total_owned ?? ''} = ${at_depot} + ${out_customers} + ${lost}`}
    />
  );
}

/**
 * Stands in when the answer has no board. All zeros add up, so the check then reads as balanced.
 */
const NONE: Board = { total_owned: 0, at_depot: 0, out_customers: 0, lost: 0 };

/** Where the containers are. */
export function BoardScreen() {
  const load = useLoad(containerBoard);
  return (
    <Page title="Container Board">
      <Loaded load={load}>
        {({ board = NONE }) => (
          <>
            <Lines
              lines={[
                { label: 'Total Owned', value: board.total_owned, strong: true },
                { label: 'At Depot', value: board.at_depot, tone: ISSUED },
                { label: 'Out with Customers', value: board.out_customers, tone: OUT },
                { label: 'Lost / Damaged', value: board.lost, tone: LOST },
              ]}
            />
            <Balance board={board} label="Check" good="Balanced" bad="Mismatch" />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Whether every container is accounted for, type by type. */
export function ReconciliationScreen() {
  // The head adds up the board's totals on the phone, while each row shows the check flag that
  // came with its type. The two verdicts have different sources.
  const load = useLoad(containerReconciliation);
  return (
    <RecordList
      title="Reconciliation"
      line="owned = at depot + out + lost"
      load={load}
      head={({ board }) =>
        board ? <Balance board={board} label="Total" good="BALANCED" bad="MISMATCH" /> : null
      }
      rows={({ by_type }) => by_type}
      row={type => ({
        key: type.type_id,
        title: type.type_name,
        lines: [
          `Owned ${type.owned} · Depot ${type.at_depot} · Out ${type.out} · Lost ${type.lost_damaged}`,
        ],
        right: type.check ? 'OK' : 'MISMATCH',
        rightTone: type.check ? ISSUED : LOST,
      })}
    />
  );
}

/** Every customer who has containers, and for how long. */
export function ContainersOutScreen() {
  // The totals may be absent from the answer, and the count then shows as 0. The rows are tinted
  // by days_out with lateTint's default limit.
  const out = useLoad(containerOut);
  return (
    <RecordList
      title="Containers Out"
      line="The liability -- containers in other people's hands"
      load={out}
      head={({ totals }) => (
        <StatGrid
          stats={[
            { label: 'Total Out', value: totals?.total_held ?? 0 },
            { label: 'Deposits Held', value: money(totals?.total_deposit), tone: OUT },
          ]}
        />
      )}
      rows={({ customers }) => customers}
      row={({ id, name, containers_held, days_out, deposit_balance }) => ({
        key: id,
        title: name,
        lines: [
          `${containers_held} containers - ${days_out} days - ${money(deposit_balance)} deposit`,
        ],
        tint: lateTint(days_out),
      })}
      empty="No containers out"
    />
  );
}

/** Whom to chase. */
export function RecoveryListScreen() {
  // The 30 days are sent with the request and also written in the line below, so the two must
  // change together. The tint is given 60 instead, apart from the limit that puts a customer on
  // the list.
  const late = useLoad(containerRecovery, { threshold_days: 30 });
  return (
    <RecordList
      title="Recovery List"
      line="Customers holding containers over 30 days"
      load={late}
      row={({ id, name, phone, containers_held, days_since_activity, deposit_balance }) => ({
        key: id,
        title: name,
        lines: [
          phone,
          `${containers_held} containers - ${days_since_activity} days - ${money(deposit_balance)}`,
        ],
        tint: lateTint(days_since_activity, 60),
      })}
      empty="No overdue containers"
    />
  );
}
