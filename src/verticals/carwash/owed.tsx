/*
 * Lists the unpaid washes with their total, searchable by plate and headed by the day each was
 * recorded. The Paid button of a row sends that wash's id through one save shared by the whole
 * list, whose message names the plate.
 */
import { formatAmount, formatDay, Note, RecordList, said, useLoad, useSave } from '../../kit';
import { carwashSettle, carwashUnpaid } from './calls';
import { washRow } from './today';

/** The washes that nobody has paid yet. */
export function OwedScreen() {
  const unpaid = useLoad(carwashUnpaid);
  // The id comes from what was sent and the plate from the list held here: settling wash 7 with
  // plate KDA 123A says KDA 123A paid.
  const settle = useSave(carwashSettle, {
    // Its row is gone, and the next one stands in its place.
    done: (_, { id }) => said(`${unpaid.data?.washes?.find(wash => wash.id === id)?.plate} paid`),
  });
  return (
    <RecordList
      title="Still owed"
      load={unpaid}
      rows={answer => answer.washes}
      line={({ total, washes = [] }) => `${formatAmount(total)} across ${washes.length} cars`}
      search={{ hint: 'Search a number plate', texts: wash => [wash.plate] }}
      section={wash => formatDay(wash.recorded_at)}
      row={wash => ({
        ...washRow(wash),
        actions: [{ label: 'Paid', ...settle.button({ id: wash.id }, wash.id) }],
      })}
      empty="Nothing owed right now"
      below={
        <Note>
          Tap Paid to settle a wash. In the real flow, M-Pesa payments settle automatically.
        </Note>
      }
    />
  );
}
