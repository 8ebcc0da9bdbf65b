/*
 * Shows the figures of the ticket business: one event live or in money, advance sales, staff,
 * attendance, revenue, history and profit. Each screen loads its own call and lays the answer out;
 * totals, nets, percentages and variances come ready from the server and are not worked out here.
 * Screens about one event receive its id, and those whose answer lacks the name add a second load
 * through useEventName. From the live page a gate leads to its feed, and from the history an event
 * leads to its profit page.
 */
import {
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  signTone,
  tw,
  useLoad,
  words,
} from '../../kit';
import {
  ticketAdvanceSales,
  ticketAttendance,
  ticketHistory,
  ticketLive,
  ticketMoney,
  ticketMySales,
  ticketProfit,
  ticketRevenue,
  ticketStaffEarnings,
  ticketVariance,
} from './calls';
import { gatePill, ksh } from './looks';
import { type EventProps, useEventName } from './ofEvent';

/** How an event is going right now, gate by gate. */
export function LiveDashboardScreen({ eventId, go }: EventProps) {
  // Kept in a variable because it is used twice: the list draws itself from it, and the note about
  // comps below the list reads its data directly.
  const live = useLoad(ticketLive, { event_id: eventId });
  // `below` is given as a ready element, not as a function of the answer, so the count has to be
  // taken out here. Before the data arrives, the empty object and the default make it 0, and no
  // note is shown. The same happens when the server leaves the count out.
  const { comps_admitted = 0 } = live.data ?? {};
  return (
    <RecordList
      title="Live Dashboard"
      line={answer => answer.event_name ?? ''}
      load={live}
      rows={answer => answer.gates}
      head={({ sold = 0, scanned = 0, revenue, capacity = 0 }) => (
        <>
          <StatGrid
            stats={[
              { label: 'Sold', value: sold },
              { label: 'Scanned', value: scanned },
              revenue !== undefined && { label: 'Revenue', value: money(revenue) },
              { label: 'Capacity', value: capacity },
            ]}
          />
          <SectionLabel>Gates</SectionLabel>
        </>
      )}
      below={comps_admitted > 0 ? <Note>{`${comps_admitted} comps admitted`}</Note> : null}
      row={({ id, name, status, scans, walk_ins, cash_expected }) => ({
        key: id,
        title: name,
        lines: [
          [
            `${scans} scans`,
            `${walk_ins} walk-ins`,
            cash_expected !== undefined && `${money(cash_expected)} expected`,
          ]
            .filter(Boolean)
            .join(' | '),
        ],
        pill: gatePill(status),
        // The feed is asked for by gate alone, so the event's id isn't passed on.
        onPress: () => go('GateFeed', { gateId: id }),
      })}
    />
  );
}

/** What an event took, by method, ticket type and gate. */
export function EventMoneyScreen({ eventId }: EventProps) {
  // The name and the figures come from two separate loads, so the title line can appear before or
  // after the figures. A gate's variance line depends on undefined, not on 0: a gate that was
  // counted exactly still shows its variance of 0, while one without a variance shows only its
  // ticket count. Types and gates have no id in this answer, so their rows are given without a
  // key.
  return (
    <Page title="Event Money" line={useEventName(eventId)}>
      <Loaded load={useLoad(ticketMoney, { event_id: eventId })}>
        {({ total_revenue, net, by_method, by_type = [], by_gate = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Total Revenue', value: money(total_revenue) },
                { label: 'Net', value: money(net) },
              ]}
            />
            <StatGrid
              label="By Method"
              stats={[
                { label: 'Cash', value: money(by_method?.cash) },
                { label: 'M-Pesa', value: money(by_method?.mpesa) },
              ]}
            />
            <Rows
              label="By Type"
              rows={by_type.map(({ type_name, count, revenue }) => ({
                title: type_name,
                lines: [`${count} tickets`],
                right: money(revenue),
              }))}
            />
            <Rows
              label="By Gate"
              rows={by_gate.map(({ gate_name, count, revenue, variance }) => ({
                title: gate_name,
                lines: [
                  `${count} tickets`,
                  variance === undefined ? undefined : `Variance: ${ksh(variance)}`,
                ],
                right: money(revenue),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What was counted at each closed gate against what was sold there. */
export const GateVarianceScreen = () => (
  <RecordList
    title="Gate Variance"
    load={useLoad(ticketVariance)}
    rows={answer => answer.variances}
    empty="No closed gates yet"
    row={one => ({
      key: one.id,
      title: `${one.event_name} — ${one.gate_name}`,
      lines: [
        `Expected: ${money(one.cash_expected)} | Counted: ${money(one.cash_counted)}`,
        `${one.closed_at} by ${one.closed_by}`,
      ],
      right: ksh(one.variance),
      rightTone: signTone(one.variance),
      under: 'Variance',
    })}
  />
);

/** Who bought a ticket before the day. */
export const AdvanceSalesScreen = ({ eventId }: EventProps) => (
  <RecordList
    title="Advance Sales"
    line={useEventName(eventId)}
    load={useLoad(ticketAdvanceSales, { event_id: eventId })}
    rows={answer => answer.tickets}
    empty="No advance sales yet"
    row={one => ({
      key: one.id,
      title: one.ticket_number,
      lines: [
        `${one.buyer_name} | ${one.type_name} | ${ksh(one.price_paid)}`,
        `${one.sold_at} by ${one.seller}`,
      ],
      pill: { text: one.status.toUpperCase(), ink: one.status === 'scanned' ? 'good' : tw.blue500 },
    })}
  />
);

/**
 * One row per staff member, over events and not for a single one. The amount on the right is
 * revenue_handled, the sales that went through that person, and not their pay; commission is shown
 * on MySalesScreen alone.
 */
export const StaffEarningsScreen = () => (
  <RecordList
    title="Per-Staff Earnings"
    load={useLoad(ticketStaffEarnings)}
    rows={answer => answer.staff}
    empty="No staff data yet"
    row={one => ({
      key: one.staff_id,
      title: one.staff_name,
      lines: [`${one.events_worked} events | ${one.tickets_sold} sold | ${one.scans} scans`],
      right: money(one.revenue_handled),
    })}
  />
);

/** What the person who is signed in sold, and earned with it. */
export const MySalesScreen = () => (
  <Page title="My Sales">
    <Loaded load={useLoad(ticketMySales)}>
      {({ tickets_sold = 0, revenue, commission_pct = 0, commission }) => (
        <StatGrid
          stats={[
            { label: 'Tickets Sold', value: tickets_sold },
            { label: 'Revenue', value: money(revenue) },
            { label: 'Commission', value: `${commission_pct}%` },
            { label: 'Earned', value: money(commission) },
          ]}
        />
      )}
    </Loaded>
  </Page>
);

/**
 * The show rate is printed as the server sends it and isn't derived from the two counts beside it.
 * An event with 200 sold, 150 scanned and a rate of 75 reads "200 sold | 150 scanned | Show rate:
 * 75%". No amounts of money appear here, and the call has no `for`, unlike the revenue and history
 * reports.
 */
export const AttendanceScreen = () => (
  <RecordList
    title="Attendance Report"
    load={useLoad(ticketAttendance)}
    rows={answer => answer.events}
    empty="No events with attendance data"
    row={({ id, name, sold, scanned, show_rate_pct, date }) => ({
      key: id,
      title: name,
      lines: [`${sold} sold | ${scanned} scanned | Show rate: ${show_rate_pct}%`, date],
    })}
  />
);

/**
 * The totals at the head are fields of the answer, not sums of the rows, so a change to the rows
 * shown won't change them. Missing counts of tickets or events show as 0. In each row the revenue
 * stands on the right and the net in the line below the name.
 */
export const RevenueScreen = () => (
  <RecordList
    title="Revenue Report"
    load={useLoad(ticketRevenue)}
    rows={answer => answer.events}
    head={({ total_revenue, total_tickets = 0, total_events = 0 }) => (
      <StatGrid
        stats={[
          { label: 'Total Revenue', value: money(total_revenue) },
          { label: 'Tickets', value: total_tickets },
          { label: 'Events', value: total_events },
        ]}
      />
    )}
    row={({ id, name, tickets, revenue, net, date }) => ({
      key: id,
      title: name,
      lines: [`${tickets} tickets | Net: ${money(net)}`, date],
      right: money(revenue),
    })}
  />
);

/**
 * The pill has its own colors here: archived is dim and any other status gets the warning color,
 * so events that are not yet archived stand out. The venue is optional and is filtered out before
 * joining, which leaves the date alone without a trailing separator.
 */
export const EventHistoryScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Event History"
    load={useLoad(ticketHistory)}
    rows={answer => answer.events}
    empty="No events yet"
    row={({ id, name, status, sold, scanned, revenue, net, date, venue }) => ({
      key: id,
      title: name,
      lines: [
        `${sold} sold | ${scanned} scanned | Net: ${money(net)}`,
        [date, venue].filter(Boolean).join(' | '),
      ],
      right: money(revenue),
      pill: { text: status.toUpperCase(), ink: status === 'archived' ? 'dim' : 'warn' },
      // Leads to the profit page rather than to EventDetail, the page that the other event lists
      // open.
      onPress: () => go('EventPnL', { eventId: id }),
    })}
  />
);

/** What is left of an event's takings after what it cost. */
export function EventPnLScreen({ eventId }: EventProps) {
  // Net and margin are taken as sent. With a revenue of 50000, expenses of 30000, a net of 20000
  // and a margin of 40, the third figure is labelled "Net (40%)" and its tone follows the sign of
  // the net. A missing margin reads 0%. The rows below are the single expenses, and their sum
  // isn't checked against the total at the head.
  return (
    <RecordList
      title="Event P&L"
      line={useEventName(eventId)}
      load={useLoad(ticketProfit, { event_id: eventId })}
      rows={answer => answer.expenses}
      head={({ revenue, total_expenses, net, margin_pct = 0 }) => (
        <>
          <StatGrid
            stats={[
              { label: 'Revenue', value: money(revenue) },
              { label: 'Expenses', value: money(total_expenses) },
              { label: `Net (${margin_pct}%)`, value: money(net), tone: signTone(net) },
            ]}
          />
          <SectionLabel>Expenses</SectionLabel>
        </>
      )}
      row={({ id, description, category, amount }) => ({
        key: id,
        title: description,
        lines: [words(category)],
        right: ksh(amount),
      })}
    />
  );
}
