/*
 * Lists the salon's clients twice: all of them with their visits, and those who are overdue. Each
 * screen loads one call and turns its rows into text. Neither sorts here, so the order promised in
 * the heading has to come with the answer.
 */
import { join, plural, RecordList, Tip, useLoad, wholeAmount, wholeMoney } from '../../../kit';
import { initialOf } from '../looks';
import { salonClients, salonLapsed } from './calls';

/** Who comes to the salon, how often and to whom. */
export function ClientsScreen() {
  // Clients carry no id and two can share a name, so the key adds the position. An amount of 0 is
  // shown as lifetime spend; only a missing one leaves the right side empty.
  const clients = useLoad(salonClients);
  return (
    <RecordList
      title="Clients"
      line="All clients sorted by most visits."
      load={clients}
      rows={answer => answer.clients}
      empty="No clients yet"
      head={({ clients: list = [] }) =>
        list.length ? <Tip title={plural(list.length, 'client')} /> : null
      }
      search={{ hint: 'Search a client', texts: client => [client.name] }}
      row={({ name, visits, last_visit, stylist, spend }, i) => ({
        key: `${name} ${i}`,
        lead: initialOf(name),
        title: name,
        lines: [join(plural(visits, 'visit'), `Last: ${last_visit}`, stylist)],
        ...(spend !== undefined && { right: wholeMoney(spend), under: 'lifetime' }),
      })}
    />
  );
}

/** Who should have been back by now, measured by their own habit. */
export function LapsedScreen() {
  // Averages are rounded just for display: a gap of 27.6 days reads "Every 28 days". Whether the
  // heading warns depends on the list, while its number is the count from the answer.
  const lapsed = useLoad(salonLapsed);
  return (
    <RecordList
      title="Lapsed clients"
      line="Overdue against their own visit frequency."
      load={lapsed}
      rows={answer => answer.clients}
      head={({ clients = [], lapsed_count }) =>
        clients.length ? (
          <Tip tone="bad" title={plural(lapsed_count, 'lapsed client')} />
        ) : (
          <Tip title="All clients are up to date" />
        )
      }
      row={(client, i) => ({
        key: `${client.name} ${i}`,
        title: client.name,
        lines: [
          join(
            `Every ${Math.round(client.avg_gap_days)} days`,
            `Last: ${client.last_visit}`,
            `${client.visit_count} visits`,
            client.lifetime_spend !== undefined && wholeAmount(client.lifetime_spend),
          ),
        ],
        pill: { text: `${Math.round(client.days_overdue)}d late`, ink: 'bad' },
      })}
    />
  );
}
