import { formatDay, money, plural, RecordList, useLoad } from '../../../kit';
import { laundryStandaloneUncollected, type Ticket } from './calls';
import { ticketRow } from './looks';

/** Ready for so many days that somebody should ask the owner. */
const isLong = ({ days_on_shelf = 0 }: Ticket) => days_on_shelf >= 3;

/** What lies ready and uncollected, and what it is worth. */
export function OnHandScreen() {
  const bags = useLoad(laundryStandaloneUncollected);
  return (
    <RecordList
      title="On hand / shelf"
      line={list => plural(list.length, 'uncollected item')}
      load={bags}
      empty="Shelf is clear"
      row={bag => ({
        ...ticketRow(
          bag,
          bag.service_name || '—',
          `Ready ${formatDay(bag.ready_date)}`,
          bag.shelf_location && `Shelf: ${bag.shelf_location}`,
        ),
        right: money(bag.amount),
        pill: isLong(bag) ? { text: `${bag.days_on_shelf}d on shelf`, ink: 'warn' } : undefined,
      })}
    />
  );
}

/** The same bags for who has to find one: where it lies, and since when. */
export function ShelfScreen() {
  const bags = useLoad(laundryStandaloneUncollected);
  return (
    <RecordList
      title="Shelf"
      line={list => `${plural(list.length, 'bag')} uncollected`}
      load={bags}
      empty="Shelf is clear"
      row={bag => ({
        ...ticketRow(bag, bag.service_name || '—', `Ready since ${formatDay(bag.ready_date)}`),
        right: bag.days_on_shelf ? String(bag.days_on_shelf) : undefined,
        rightTone: isLong(bag) ? 'warn' : undefined,
        under: bag.days_on_shelf ? 'Days here' : undefined,
        pill: bag.shelf_location ? { text: `Shelf ${bag.shelf_location}`, ink: 'good' } : undefined,
      })}
    />
  );
}
