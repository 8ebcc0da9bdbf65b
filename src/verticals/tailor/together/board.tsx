/*
 * Shows the orders as one searchable list, with the number in each stage above it and a button on
 * each row that moves the order on. The list comes from `tailorBoard`, and `useMoves` gets the
 * same load, so rows and buttons speak of the same orders. Taking in a new order happens on the
 * `tailor-order` screen.
 */
import {
  Button,
  brand,
  colors,
  join,
  RecordList,
  type ScreenProps,
  shell,
  useLoad,
} from '../../../kit';
import { findsOrder, stagePill } from '../looks';
import { type OrderLine, promisedDay, STAGES, tailorBoard } from '../orders';
import { useMoves } from '../workshop/moves';

const STAGE_COLORS = {
  measured: shell.textMuted,
  cutting: brand.tan,
  sewing: '#2D6AB2',
  fitting: '#8B5CF6',
  ready: colors.deep,
};

/** The orders of a business that also runs other kinds, each with its next step. */
export function OrderListScreen({ go }: ScreenProps) {
  const orders = useLoad(tailorBoard);
  // The `true` asks for the short form: the first possible move alone, and no message afterwards,
  // since the badge changes.
  const movesFor = useMoves(orders, true);
  /** "3 total · Measured 2 · Ready 1" */
  const counts = (list: readonly OrderLine[]) =>
    join(
      `${list.length} total`,
      ...Object.entries(STAGES).map(([stage, label]) => {
        const count = list.filter(({ status }) => status === stage).length;
        // A stage without orders gives 0, which `join` leaves out.
        return count && `${label} ${count}`;
      }),
    );
  return (
    <RecordList
      title="Orders"
      line={counts}
      action={<Button small label="+ New order" onPress={() => go('tailor-order')} />}
      load={orders}
      empty="No orders yet"
      search={findsOrder}
      row={order => ({
        key: order.id,
        over: `#${order.order_number || order.id}`,
        title: order.customer_name,
        lines: [order.description, promisedDay(order) && `Collection: ${promisedDay(order)}`],
        pill: stagePill(order.status || 'measured', STAGE_COLORS),
        actions: movesFor(order),
      })}
    />
  );
}
