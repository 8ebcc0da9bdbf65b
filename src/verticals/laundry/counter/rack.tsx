/*
 * Shows the tickets on the rack grouped by stage, with a search and a way into the work on each.
 * The loaded rack holds a list per stage; these are joined into one in which each ticket carries
 * its stage, and the section headings and TicketWork read it from there. Buttons lead on to intake
 * and to the overdue list.
 */
import {
  Button,
  formatDay,
  humanize,
  join,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  useLoad,
} from '../../../kit';
import { laundryRack } from './calls';
import { numberOf, priceOf } from './looks';
import { TicketWork } from './ticketWork';

/**
 * Sets the order of the sections. The names are also keys of the loaded rack and of NEXT in
 * TicketWork, so a new stage needs an entry there too.
 */
const STAGES = ['received', 'processing', 'ready'] as const;

/** Every bag in the shop, by how far it has come. */
export function RackScreen({ go }: ScreenProps) {
  const rack = useLoad(laundryRack);
  // Empty while nothing is loaded or a stage is missing. The headings count with it, so they give
  // the whole stage whatever the search.
  const on = (stage: (typeof STAGES)[number]) => rack.data?.[stage]?.tickets ?? [];
  const tickets = STAGES.flatMap(stage => on(stage).map(ticket => ({ ...ticket, stage })));
  return (
    <RecordList
      title="The rack"
      line={() => `${plural(tickets.length, 'ticket')} in progress`}
      action={<Button small label="+ New" onPress={() => go('laundry-intake')} />}
      load={rack}
      rows={() => tickets}
      empty={['No tickets in progress', 'Create a new ticket to get started']}
      search={{
        hint: 'Search a ticket or customer',
        texts: ({ ticket_number, customer_name, customer_phone }) => [
          ticket_number,
          customer_name,
          customer_phone,
        ],
      }}
      section={({ stage }) => `${humanize(stage)} · ${on(stage).length}`}
      row={ticket => ({
        key: ticket.id,
        over: numberOf(ticket),
        title: ticket.customer_name,
        lines: [
          ticket.customer_phone,
          join(
            plural(ticket.total_items, 'item'),
            ticket.ready_date && !ticket.is_overdue && `Ready ${formatDay(ticket.ready_date)}`,
          ),
        ],
        ...priceOf(ticket),
        tint: ticket.is_overdue ? 'warn' : undefined,
        pill: [
          ticket.is_overdue && { text: 'OVERDUE', ink: 'bad' },
          ticket.is_express && { text: 'EXPRESS', ink: 'warn' },
        ],
      })}
      open={(ticket, close) => <TicketWork key={ticket.id} ticket={ticket} close={close} />}
      below={
        <Rows
          rows={[{ title: 'View overdue', right: '›', onPress: () => go('laundry-overdue') }]}
        />
      }
    />
  );
}
