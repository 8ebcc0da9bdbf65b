/*
 * Shows the waiting bags in age groups whose heading rows fold and unfold. One load brings an
 * object with a bucket per age beside the overall totals; `groups` merges it with the labels, and
 * `rows` flattens it into headings and tickets. Folding is local state, so a press asks the server
 * for nothing.
 */
import { useState } from 'react';
import { brand, join, money, plural, RecordList, StatGrid, sum, useLoad } from '../../../kit';
import { laundryUncollected, type ShelfAge } from './calls';
import { numberOf } from './looks';

/**
 * The first of each pair must be a key of the loaded answer, and the order here is the order on
 * the screen.
 */
const AGES: [ShelfAge, string][] = [
  ['7d', '7 days'],
  ['14d', '14 days'],
  ['30d', '30 days'],
  ['60d', '60 days'],
  ['90d', '90+ days'],
];

/** Ready bags that nobody has fetched, by how long they have waited. */
export function UncollectedScreen() {
  const shelf = useLoad(laundryUncollected);
  // Holds the closed ages, so the empty start leaves each group open.
  const [folded, setFolded] = useState<readonly ShelfAge[]>([]);
  const toggle = (age: ShelfAge) =>
    setFolded(folded.includes(age) ? folded.filter(one => one !== age) : [...folded, age]);

  // Spreading undefined adds nothing: before the load, a group is just its age and label.
  const groups = AGES.map(([age, label]) => ({ age, label, ...shelf.data?.[age] }));
  const totalOf = (field: 'count' | 'value') => sum(groups, group => group[field]);
  // With `||` a total of 0 falls back too: counts of 3, 2, 0, 0 and 0 then give 5.
  const count = shelf.data?.total_tickets || totalOf('count');

  return (
    <RecordList
      title="Uncollected"
      line="Items ready but not picked up"
      load={shelf}
      head={({ total_value }) => (
        <StatGrid
          stats={[
            { label: 'Total value', value: money(total_value || totalOf('value')) },
            { label: 'Total tickets', value: count },
          ]}
        />
      )}
      rows={() =>
        groups
          .filter(group => group.count)
          .flatMap(({ age, label, count, value, tickets = [] }) => [
            {
              label,
              key: age,
              title: plural(count, 'ticket'),
              right: `${money(value)}  ${folded.includes(age) ? '›' : '⌄'}`,
              // The heading stays in the list when its tickets are folded away, or nothing would
              // be left to press.
              onPress: () => toggle(age),
            },
            ...(folded.includes(age) ? [] : tickets).map(ticket => ({
              label,
              key: ticket.id,
              over: numberOf(ticket),
              title: ticket.customer_name,
              lines: [join(plural(ticket.total_items, 'item'), money(ticket.total_amount))],
              right: `${ticket.days}d`,
              rightTone: brand.tan,
            })),
          ])
      }
      section={line => line.label}
      row={line => line}
      empty={count ? undefined : ['All collected', 'No uncollected items']}
    />
  );
}
