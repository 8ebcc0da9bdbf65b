/*
 * Lists the tickets by what the desk needs to see: today's, ready, overdue, one's own, and the
 * whole bench as a board. The four lists spread LIST for their search and error text and build
 * each row on rowOf, then add their own fields. The board does not use RecordList, so it filters
 * for itself with the same hint and the same searched fields. Ages and waiting days are measured
 * against the device's clock when the screen is drawn.
 */
import {
  Board,
  Loaded,
  matches,
  Note,
  Page,
  plural,
  RecordList,
  type RowItem,
  type ScreenProps,
  StatGrid,
  useLoad,
  useSearch,
} from '../../kit';
import {
  type BenchState,
  itMyTickets,
  itTicketsBoard,
  itTicketsOverdue,
  itTicketsReady,
  itTicketsToday,
  type Ticket,
} from './calls';
import { dash, priorityPill, STATES, statePill } from './looks';

/** How long ago that was: "5m", "3h", "2d". */
function ageOf(moment: string | undefined, now: string, after = '') {
  // Counts whole minutes, rounded down: 150 seconds give 2. A missing moment is parsed as an empty
  // string, which gives NaN.
  const minutes = Math.floor((Date.now() - Date.parse(moment ?? '')) / 60_000);
  // This has to come first. NaN fails every comparison below, so the result would otherwise be
  // "NaNd".
  if (Number.isNaN(minutes)) return '';
  // A moment slightly ahead of the device's clock gives a negative number and also counts as now.
  if (minutes < 1) return now;
  if (minutes < 60) return `${minutes}m${after}`;
  const hours = Math.floor(minutes / 60);
  // 200 minutes are 3 hours, "3h"; 3000 minutes are 50 hours, "2d". The rest is cut off, not
  // rounded.
  return hours < 24 ? `${hours}h${after}` : `${Math.floor(hours / 24)}d${after}`;
}

const SEARCH_HINT = 'Search by ticket or client...';
/**
 * Takes a partial ticket, so a list whose tickets lack some of these fields can use it too; those
 * places are then undefined.
 */
const textsOf = ({ ref, client_name, client_phone, device_name }: Partial<Ticket>) => [
  ref,
  client_name,
  client_phone,
  device_name,
];
/**
 * Spread first in each list, so that a prop written after it would win.
 */
const LIST = {
  failed: 'Could not load tickets',
  search: { hint: SEARCH_HINT, texts: textsOf },
};

type Listed = Pick<Ticket, 'id' | 'ref' | 'client_name'>;
/**
 * Spread this before a screen's own fields. The caller passes go in, because this is a plain
 * function outside the components that receive it.
 */
const rowOf = ({ id, ref, client_name }: Listed, go: ScreenProps['go']): RowItem => ({
  key: id,
  over: ref,
  title: client_name,
  onPress: () => go('ticket-detail', { id }),
});

/** What came in today. */
export const TodayTicketsScreen = ({ go }: ScreenProps) => (
  <RecordList
    {...LIST}
    title="Today's Tickets"
    line={tickets => `${plural(tickets.length, 'ticket')} logged today`}
    load={useLoad(itTicketsToday)}
    empty={['No tickets logged today', 'Tickets you log will appear here']}
    row={ticket => ({
      ...rowOf(ticket, go),
      lines: [dash(ticket.device_type, ticket.device_name), ticket.technician_name],
      under: ageOf(ticket.created_at, 'just now', ' ago'),
      pill: [statePill(ticket.state), priorityPill(ticket.priority)],
    })}
  />
);

/** What is mended and waits for its owner. */
export const ReadyForCollectionScreen = ({ go }: ScreenProps) => (
  <RecordList
    {...LIST}
    title="Ready for Collection"
    line={tickets => `${plural(tickets.length, 'device')} waiting`}
    load={useLoad(itTicketsReady)}
    empty="No devices ready for collection"
    row={ticket => {
      // Worked out once for both the text and its tone: 3 days are still 'warn', 4 are 'bad'.
      const days = daysSince(ticket.resolved_at);
      return {
        ...rowOf(ticket, go),
        lines: [
          ticket.client_phone,
          ticket.device_name && dash(ticket.device_type, ticket.device_name),
        ],
        right: `${days}d waiting`,
        rightTone: days > 3 ? 'bad' : 'warn',
      };
    }}
  />
);

/**
 * 60 hours give 2 days. No moment, or one in the future, gives 0. The constant stands below the
 * screen that uses it, which works because the screen calls it only when drawn, after the module
 * has loaded.
 */
const daysSince = (moment?: string) =>
  moment ? Math.max(0, Math.floor((Date.now() - Date.parse(moment)) / 86_400_000)) : 0;

/** What should have been mended by now. */
export const OverdueTicketsScreen = ({ go }: ScreenProps) => (
  <RecordList
    {...LIST}
    title="Overdue Tickets"
    line={tickets => `${plural(tickets.length, 'ticket')} overdue`}
    load={useLoad(itTicketsOverdue)}
    empty={['No overdue tickets', 'All caught up']}
    emptyTone="good"
    row={({ days_open = 0, state, priority, ...ticket }) => ({
      ...rowOf(ticket, go),
      right: `${days_open}d open`,
      rightTone: days_open > 7 ? 'bad' : 'warn',
      pill: [{ text: statePill(state).text }, priorityPill(priority)],
    })}
  />
);

/** What the person who is signed in works on. */
export const MyTicketsScreen = ({ go }: ScreenProps) => (
  <RecordList
    {...LIST}
    title="My Tickets"
    line={tickets => `${tickets.length} assigned to you`}
    load={useLoad(itMyTickets)}
    empty="No tickets assigned"
    row={ticket => ({
      ...rowOf(ticket, go),
      lines: [ticket.description],
      pill: statePill(ticket.state),
    })}
  />
);

/**
 * The order is that of the columns from left to right. Closed tickets have no column.
 */
const COLUMNS: BenchState[] = ['new', 'assigned', 'in_progress', 'waiting_parts', 'resolved'];

/** The whole bench, by state. */
export function TicketBoardScreen({ go }: ScreenProps) {
  const load = useLoad(itTicketsBoard);
  // The hook is called here and not in the callback below, which may be skipped or return early;
  // React needs hooks to run in the same order on every render.
  const [wanted, search] = useSearch(SEARCH_HINT);
  return (
    <Page title="Ticket Board">
      <Loaded load={load} failed="Could not load board">
        {({ columns = {} }) => {
          const ticketsIn = (state: BenchState) => columns[state] ?? [];
          // Counted before the search is applied, so typing does not change the figures. Resolved
          // tickets count as open here: 2 new, 1 in progress and 1 resolved make 4.
          const open = COLUMNS.flatMap(ticketsIn).length;
          // Only an empty bench ends here. A search that finds nothing still shows the board, with
          // empty columns.
          if (!open) return <Note>No open tickets. All caught up</Note>;
          return (
            <>
              <StatGrid
                stats={[
                  { label: 'Open', value: open },
                  { label: 'New', value: ticketsIn('new').length },
                  { label: 'Resolved', value: ticketsIn('resolved').length },
                ]}
              />
              {search}
              <Board
                wanted={wanted}
                empty="No tickets"
                columns={COLUMNS.map(state => ({
                  title: STATES[state].label,
                  rows: ticketsIn(state)
                    .filter(ticket => matches(wanted, ...textsOf(ticket)))
                    .map(ticket => ({
                      ...rowOf(ticket, go),
                      under: ageOf(ticket.created_at, 'now'),
                      pill: priorityPill(ticket.priority),
                    })),
                }))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}
