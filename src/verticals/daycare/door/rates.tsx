/*
 * Shows attendance percentages by child, class or term, whichever tab is chosen. A single load
 * carries all three lists; another tab only picks another of them, after each has been brought to
 * the same shape of name and rate.
 */
import { plural, RecordList, useChoice, useLoad } from '../../../kit';
import { daycareAttendanceRates } from './calls';

/** Below 60 percent is alarming, below 80 worth a look. */
export const bandOf = (rate = 0) => (rate < 60 ? 'bad' : rate < 80 ? 'warn' : 'good');

/**
 * For a child, a trend that is neither of these, or is absent, gets the level arrow. Classes and
 * terms carry no arrow, and the tint depends on one: a class at 50 has a coloured figure but no
 * tinted row.
 */
const ARROWS: Record<string, string> = { up: '↑', down: '↓' };

/** How regularly the children come. */
export function AttendanceRateScreen() {
  // The keys given here must match those of the object that the rows index with by.
  const [by, tabs] = useChoice(
    'child',
    { child: 'Per Child', class: 'Per Class', term: 'Per Term' },
    'Rates',
  );
  const rates = useLoad(daycareAttendanceRates);
  return (
    <RecordList
      title="Attendance Rates"
      above={tabs}
      load={rates}
      rows={({ per_child = [], per_class = [], per_term = [] }) =>
        ({
          child: per_child.map(
            ({ name, attendance_pct: rate = 0, trend = '', unexplained = 0 }) => ({
              name,
              rate,
              arrow: ARROWS[trend] ?? '→',
              missed: unexplained > 0 ? plural(unexplained, 'unexplained absence') : undefined,
            }),
          ),
          class: per_class.map(({ room_name: name, avg_pct: rate = 0 }) => ({ name, rate })),
          term: per_term.map(({ term_name: name, avg_daily_pct: rate = 0 }) => ({ name, rate })),
        })[by] as { name: string; rate: number; arrow?: string; missed?: string }[]
      }
      empty={`No ${by} data.`}
      search={{ hint: 'Search', texts: ({ name }) => [name] }}
      row={({ name, rate, arrow, missed }) => ({
        title: name,
        right: `${rate}% ${arrow ?? ''}`.trim(),
        rightTone: bandOf(rate),
        tint: arrow && rate < 80 ? bandOf(rate) : undefined,
        under: missed,
        underTone: 'bad',
      })}
    />
  );
}
