/*
 * Three plain lists of what the business can offer: items, stock and services. Each screen makes
 * one load without arguments and maps the answer straight to rows, with no taps and no shared
 * state.
 */
import { formatNumber, money, RecordList, useLoad } from '../../kit';
import { bdItems, bdServices, bdStock } from './calls';

/** What the business owns and hires out. */
export function ItemsListScreen() {
  // Left of the slash is what is available, right of it what is owned: 7 of 10 reads "7/10 avail".
  const items = useLoad(bdItems);
  return (
    <RecordList
      title="Items"
      load={items}
      rows={answer => answer.items}
      empty="No items added yet"
      row={({ id, name, quantity_available, quantity_owned }) => ({
        key: id,
        title: name,
        right: `${quantity_available}/${quantity_owned} avail`,
      })}
    />
  );
}

/** What is out with bookings, and what is left. */
export function StockOnHandScreen() {
  // Rows are keyed by name here and not by id, so React needs the names in one answer to differ.
  const stock = useLoad(bdStock);
  return (
    <RecordList
      title="Stock on Hand"
      load={stock}
      rows={answer => answer.items}
      empty="No items"
      row={({ name, available, out, owned }) => ({
        key: name,
        title: name,
        lines: [
          `${formatNumber(available)} avail / ${formatNumber(out)} out / ${formatNumber(owned)} owned`,
        ],
      })}
    />
  );
}

/** What a booking can be for. */
export function ServicesListScreen() {
  const services = useLoad(bdServices);
  return (
    <RecordList
      title="Services & Prices"
      load={services}
      rows={answer => answer.services}
      empty="No services configured"
      row={({ id, name, price }) => ({ key: id, title: name, right: money(price) })}
    />
  );
}
