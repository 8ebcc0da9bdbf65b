/*
 * Shows what the signed-in person has earned, who the staff are and how the technicians perform.
 * Pay and performance each lay out one answer whose sums are already done. The two staff screens
 * are the same list under different headings, both drawn by People, which loads the staff and
 * turns each role into a coloured badge.
 */
import {
  Lines,
  Loaded,
  money,
  Note,
  Page,
  type PillLook,
  RecordList,
  StatGrid,
  tw,
  useLoad,
  words,
} from '../../../kit';
import { fieldStaff } from '../calls';
import { fieldMyPay, fieldPerformance } from './calls';

/** What whoever is signed in has earned. */
export function MyPayScreen() {
  // Jobs and rate default to 0 so that neither shows as undefined or NaN. The rate is a fraction
  // rounded for display, 0.2 giving "20%" and 0.125 giving "13%", while commission and net pay are
  // taken from the answer and not recomputed from it.
  const pay = useLoad(fieldMyPay);
  return (
    <Page title="My Pay">
      <Loaded load={pay}>
        {({ jobs = 0, commission_rate = 0, ...own }) => (
          <Lines
            lines={[
              { label: 'Jobs completed', value: jobs },
              { label: 'Revenue generated', value: money(own.revenue) },
              { label: 'Parts cost', value: money(own.parts_cost) },
              { label: 'Commission rate', value: `${Math.round(commission_rate * 100)}%` },
              {
                label: 'Commission earned',
                value: money(own.commission),
                tone: 'good',
                strong: true,
              },
              { label: 'Deductions', value: money(own.deductions) },
              { label: 'Net pay', value: money(own.net), tone: 'good', strong: true },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The keys are the roles as stored, and the texts are what people read: a manager is shown as
 * Dispatcher and an attendant as Technician. Code that compares roles needs the keys.
 */
const ROLES: Record<string, PillLook> = {
  owner: { text: 'Owner', ink: tw.violet600 },
  manager: { text: 'Dispatcher', ink: tw.blue600 },
  attendant: { text: 'Technician', ink: tw.green600 },
};

interface PeopleProps {
  title: string;
  line?: string;
  empty: string;
}

/**
 * The heading props go to RecordList unchanged. A role that isn't in ROLES still gets a badge,
 * with its own name put through `words` and no colour.
 */
const People = (head: PeopleProps) => (
  <RecordList
    {...head}
    load={useLoad(fieldStaff)}
    rows={answer => answer.staff}
    row={({ id, name, phone, role = '' }) => ({
      key: id,
      title: name,
      lines: [phone || 'No phone'],
      pill: ROLES[role] ?? { text: words(role) },
    })}
  />
);

export const StaffListScreen = () => <People title="Staff" empty="No staff" />;
export const StaffAndRolesScreen = () => (
  <People
    title="Staff & Roles"
    line="3 roles: Owner (sees everything), Dispatcher (operations), Technician (own jobs only)"
    empty="No staff members yet."
  />
);

export function StaffPerformanceScreen() {
  // Performance is shown as one grid for each technician rather than as rows, since each has five
  // figures. The average time is printed as it comes with an "h" behind it, and an empty list
  // gives the note.
  const load = useLoad(fieldPerformance);
  return (
    <Page title="Staff Performance">
      <Loaded load={load}>
        {({ by_tech = [] }) =>
          by_tech.length ? (
            by_tech.map(({ id, name, jobs, revenue, parts_cost, commission, avg_time }) => (
              <StatGrid
                key={id}
                label={name}
                stats={[
                  { label: 'Jobs', value: jobs },
                  { label: 'Revenue', value: money(revenue) },
                  { label: 'Parts Cost', value: money(parts_cost) },
                  { label: 'Commission', value: money(commission), tone: 'good' },
                  { label: 'Avg Time', value: `${avg_time}h` },
                ]}
              />
            ))
          ) : (
            <Note>No performance data</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
