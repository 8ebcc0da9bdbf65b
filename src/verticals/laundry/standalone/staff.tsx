/*
 * Shows what each person on the staff got done today, with the headcount and the sum of their
 * tickets above the rows. A missing count reads as 0 and an empty role as "Staff", while the
 * turnaround line and the rewash pill are left out when their number is 0 or missing.
 */
import { RecordList, sum, useLoad } from '../../../kit';
import { laundryStandaloneStaffOutput } from './calls';

/** What everybody has done today. */
export function StaffScreen() {
  const staff = useLoad(laundryStandaloneStaffOutput);
  return (
    <RecordList
      title="Staff output"
      line={list => `${list.length} staff — ${sum(list, one => one.tickets_today)} tickets today`}
      load={staff}
      empty="No staff output data"
      row={({ id, name, role, avg_turnaround_hrs, rewash_count, ...today }) => ({
        key: id,
        title: name,
        lines: [
          role || 'Staff',
          `Pieces ${today.pieces_today ?? 0}`,
          avg_turnaround_hrs ? `Avg turnaround: ${avg_turnaround_hrs}h` : undefined,
        ],
        right: String(today.tickets_today ?? 0),
        rightTone: 'good',
        under: 'Tickets today',
        pill: rewash_count ? { text: `Rewashes ${rewash_count}`, ink: 'bad' } : undefined,
      })}
    />
  );
}
