/*
 * Shows entries of the credit book, today's in one list and the whole book in pages. Both lists
 * take the signed amount and the pills from the same helpers. AllSalesScreen loads the first page,
 * and Older then renders itself again for each further one, handing down everything listed so far.
 * That growing list sets the next offset and also keeps out duplicates.
 */
import { useState } from 'react';
import {
  Button,
  formatTime,
  Loaded,
  RecordList,
  type RowItem,
  Rows,
  StatGrid,
  useLoad,
  wholeMoney,
} from '../../kit';
import { creditEntries, creditToday, type NamedEntry } from './calls';
import { change, entryDay, marks, OWED, PAID } from './looks';

/** What was taken and what was paid today. */
export function TodayScreen() {
  // Net loses its sign and leaves the direction to the colour: -2000 is shown as 2000 in PAID,
  // +2000 as 2000 in OWED. A net of exactly 0 takes OWED.
  const today = useLoad(creditToday);
  return (
    <RecordList
      title="Today"
      load={today}
      head={({ totals }) =>
        totals ? (
          <StatGrid
            stats={[
              { label: 'Credit given', value: wholeMoney(totals.credit), tone: OWED },
              { label: 'Payments in', value: wholeMoney(totals.payments), tone: PAID },
              {
                label: 'Net',
                value: wholeMoney(Math.abs(totals.net)),
                tone: totals.net < 0 ? PAID : OWED,
              },
            ]}
          />
        ) : null
      }
      rows={answer => answer.entries}
      empty={['No entries yet today', 'Record a credit sale or payment to see it here.']}
      row={entry => ({
        key: entry.id,
        over: formatTime(entry.recorded_at),
        title: entry.customer_name,
        lines: [entry.description],
        pill: marks(entry),
        ...change(entry),
      })}
    />
  );
}

/**
 * The limit for the first page and the later ones. Offsets are not multiples of it; they count the
 * rows already listed.
 */
const PAGE = 50;

/**
 * Shared by the first page and by Older, so that rows look alike wherever they were loaded. Voided
 * entries stay in the list and are only made faint.
 */
const bookRow = (entry: NamedEntry): RowItem => ({
  key: entry.id,
  over: entryDay(entry.recorded_at),
  title: entry.customer_name,
  lines: [entry.description, entry.staff_name && `by ${entry.staff_name}`],
  pill: marks(entry),
  faint: entry.void,
  ...change(entry),
});

/** The whole book, newest first. */
export function AllSalesScreen() {
  // `total` comes from this first answer and is passed down unchanged through every Older. Before
  // the answer both defaults apply, and since 0 >= 0 Older shows nothing.
  const book = useLoad(creditEntries, { offset: 0, limit: PAGE });
  const { entries = [], total = 0 } = book.data ?? {};
  return (
    <RecordList
      title="All Credit Sales"
      line={() => `${total} entries total`}
      search={false}
      load={book}
      rows={() => entries}
      empty="No entries recorded yet"
      row={bookRow}
      below={<Older than={entries} total={total} />}
    />
  );
}

/** The entries after those that are listed, a page at a time, as somebody asks for them. */
function Older({ than, total }: { than: readonly NamedEntry[]; total: number }) {
  // Each Older has its own flag, so one press asks for one page and the next button starts
  // unpressed.
  const [asked, setAsked] = useState(false);
  const page = useLoad(creditEntries, asked ? { offset: than.length, limit: PAGE } : null);
  // This return has to stay below the hooks, because React needs them to run in the same order on
  // every render.
  if (than.length >= total) return null;
  if (!asked)
    return (
      <Button
        secondary
        label={`Load more (${total - than.length} remaining)`}
        onPress={() => setAsked(true)}
      />
    );
  return (
    <Loaded load={page}>
      {({ entries = [] }) => {
        // A sale since then has moved the last ones on to this page.
        const older = entries.filter(({ id }) => !than.some(listed => listed.id === id));
        // With 50 listed and one sale added since, offset 50 brings the 50th entry again. It is
        // dropped, 49 are added, and the next offset is 99, so the shift leaves no gap.
        return (
          <>
            <Rows rows={older.map(bookRow)} />
            <Older than={[...than, ...older]} total={total} />
          </>
        );
      }}
    </Loaded>
  );
}
