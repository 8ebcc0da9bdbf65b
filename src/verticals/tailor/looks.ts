/*
 * Turns an order into what lists show of it: a coloured stage pill, a short due text and the texts
 * a search looks through. jobRow puts the first two together into a finished row, while the search
 * texts are used apart from it.
 */
import { formatDay, type RowItem, tw } from '../../kit';
import { type Order, promisedDay, stageLabel, titleOf } from './orders';

type Colors = Record<string, string>;

const COLORS: Colors = {
  cutting: tw.blue500,
  sewing: '#8B5CF6',
  fitting: tw.amber500,
  ready: tw.green600,
};

/**
 * A status without a colour, such as 'measured', gets gray. Colours passed in replace the whole
 * table and are not merged with it.
 */
export const stagePill = (status: string, colors = COLORS) => ({
  text: stageLabel(status),
  ink: colors[status] ?? tw.gray400,
});

/** "5 Jan" */
export const shortDay = (day: string) => formatDay(day, { day: 'numeric', month: 'short' });

/** "Due 5 Jan", where a day was promised. */
export const dueText = (order: Order) => {
  // Without a promised day the empty value itself is returned, so jobRow passes on no due text.
  const day = promisedDay(order);
  return day && `Due ${shortDay(day)}`;
};

export const jobRow = (order: Order): RowItem => ({
  key: order.id,
  title: titleOf(order),
  lines: [order.description, dueText(order)],
  pill: stagePill(order.status),
});

export const findsOrder = {
  hint: 'Search by number, name or phone',
  // Takes a partial order, so a record with just some of these fields can be searched too.
  texts: (order: Partial<Order>) => [
    order.order_number,
    order.customer_name,
    order.customer_phone,
    order.description,
  ],
};
