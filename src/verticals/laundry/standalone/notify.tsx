import { formatDay, money, notice, plural, RecordList, useLoad, useSave } from '../../../kit';
import {
  laundryStandaloneOverdue,
  laundryStandaloneReady,
  laundryStandaloneTicketNotify,
} from './calls';
import { statusPill, ticketRow } from './looks';

/** The button that lets the server send a ticket's customer an SMS; `said` confirms it. */
function useNotify(said: string) {
  const notify = useSave(laundryStandaloneTicketNotify, {
    refused: 'Could not send',
    done: () => notice('Sent', said),
  });
  return (id: number) => ({
    label: 'Notify customer',
    busyLabel: 'Sending...',
    ...notify.button({ ticket_id: id, channel: 'sms' }, id),
  });
}

/** Bags that wait for their owner, with a message to call them in. */
export function ReadyScreen() {
  const tickets = useLoad(laundryStandaloneReady);
  const notifyButton = useNotify('Customer notified by SMS');
  return (
    <RecordList
      title="Ready for pickup"
      line={list => `${plural(list.length, 'item')} waiting`}
      load={tickets}
      empty="Nothing ready yet"
      row={ticket => ({
        ...ticketRow(
          ticket,
          ticket.service_name || '—',
          `Ready since ${formatDay(ticket.ready_date)}`,
        ),
        pill: { ...statusPill('ready'), text: 'Ready' },
        actions: [notifyButton(ticket.id)],
      })}
    />
  );
}

/** Bags that are later than promised: better to say so than to be asked. */
export function OverdueScreen() {
  const tickets = useLoad(laundryStandaloneOverdue);
  const notifyButton = useNotify('Customer notified');
  return (
    <RecordList
      title="Overdue"
      line={list => `${list.length} past promised date`}
      load={tickets}
      empty="Nothing overdue"
      row={ticket => ({
        ...ticketRow(ticket, `Promised ${formatDay(ticket.ready_by)}`),
        right: money(ticket.amount),
        under: `Days late ${ticket.days_overdue || '—'}`,
        underTone: 'bad',
        pill: { ...statusPill('overdue'), text: 'Overdue' },
        actions: [notifyButton(ticket.id)],
      })}
    />
  );
}
