import { join, plural, RecordList, toNumber, useLoad } from '../../../kit';
import { laundryStaffOutput } from './calls';

/** Above this rewash rate, in percent, somebody has to look at how the work is done. */
const HIGH_REWASH = 5;

/** How much each person gets done, and how much of it comes back. */
export function StaffOutputScreen() {
  const staff = useLoad(laundryStaffOutput);
  return (
    <RecordList
      title="Staff output"
      line={list => plural(list.length, 'staff member')}
      load={staff}
      empty={['No data', 'Staff output will appear here']}
      row={person => {
        const rate = toNumber(person.rewash_rate);
        const high = rate > HIGH_REWASH;
        return {
          key: person.id,
          title: person.name,
          lines: [
            join(
              `Items ${person.items_processed ?? 0}`,
              `Tickets ${person.tickets_processed ?? 0}`,
              `Rewash ${person.rewash_count ?? 0}`,
            ),
          ],
          right: `${rate.toFixed(1)}%`,
          rightTone: high ? 'bad' : undefined,
          under: 'Rate',
          tint: high ? 'warn' : undefined,
          pill: high ? { text: 'HIGH REWASH', ink: 'bad' } : undefined,
        };
      }}
    />
  );
}
