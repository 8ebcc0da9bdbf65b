/*
 * Shows who works at the wash and what they earn: the people with their roles, the commission
 * rules, the crew's pay, and an attendant's own jobs and pay. Each screen makes one call through
 * `useLoad` and hands the result to `RecordList` or `Loaded`, which take a function for turning
 * the answer into rows or lines. Fields that an answer may lack get a default where they are
 * unpacked. Amounts and totals mostly come ready from the answer; the crew total is added up here.
 */
import { getTeam, isOwner } from '../../../core/staff';
import {
  Bars,
  humanize,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  StatGrid,
  sum,
  useLoad,
} from '../../../kit';
import {
  carwashStandaloneCommission,
  carwashStandaloneCrew,
  carwashStandaloneMyJobs,
  carwashStandaloneMyPay,
} from './calls';
import { paidPill } from './looks';

/**
 * Fixed text for the reader, shown under the list of people. It grants nothing: access is set by
 * the levels in the screen table, so a change there needs the matching wording here.
 */
const ROLES = [
  {
    title: 'Owner',
    lines: ['Everything. Sees all the money, sets prices and rates, adds and removes people.'],
  },
  { title: 'Supervisor', lines: ['Records washes, settles what is unpaid, closes the day.'] },
  {
    title: 'Attendant',
    lines: ['Records washes under their own name. Sees only their own cars and commission.'],
  },
];

/** Everyone who can sign in. */
export function StaffScreen() {
  // The team call is shared with other kinds of business, hence the `kind` that goes with it.
  const staff = useLoad(getTeam, { kind: 'carwash' });
  return (
    <RecordList
      title="Staff & roles"
      load={staff}
      empty="No staff on record."
      section={() => 'Everyone who can sign in'}
      row={({ id, name, phone, sign_in, ...person }) => {
        // Ownership is tested first and beats any stored role. A person who is no owner and has no
        // role counts as an attendant, and that is the one role whose pill gets no ink. `isOwner`
        // sees the fields left over after `id`, `name`, `phone` and `sign_in` are taken out.
        const role = isOwner(person) ? 'owner' : (person.role ?? 'attendant');
        return {
          key: id,
          title: name,
          lines: [join(phone, sign_in && `Sign-in: ${sign_in}`)],
          pill: { text: humanize(role), ink: role === 'attendant' ? undefined : 'good' },
        };
      }}
      below={<Rows label="What each role may do" rows={ROLES} />}
    />
  );
}

/** What a wash pays the person who did it. */
export function CommissionScreen() {
  // A rule with a rate of 20 reads "20% of the price"; one with no rate, or a rate of 0, shows its
  // own text `v`. With no rules at all a single line points to the rates per person. Those are
  // filtered by type and not by truth, so a person at 0 still appears as "0%", while a person
  // without a rate is left out.
  const commission = useLoad(carwashStandaloneCommission);
  return (
    <Page title="Commission rules">
      <Loaded load={commission}>
        {({ staff = [], commission_rules: rules = [] }) => (
          <>
            <Lines
              label="The rule"
              lines={
                rules.length
                  ? rules.map(({ service, rate, v = '', note }) => ({
                      label: service,
                      value: rate ? `${rate}% of the price` : v,
                      note,
                    }))
                  : [
                      {
                        label: 'Standard rate',
                        value: 'Per attendant below',
                        note: 'Set by the owner',
                      },
                    ]
              }
            />
            <Lines
              label="What it pays, per person"
              lines={staff
                .filter(person => typeof person.commission_rate === 'number')
                .map(({ name, role, commission_rate }) => ({
                  label: name,
                  value: `${commission_rate}%`,
                  note: role && `${humanize(role)} rate`,
                  strong: true,
                }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What each of the crew is owed this week. */
export function CrewScreen() {
  // The note under the list adds up `owed` over the same rows that are listed, so the total and
  // the lines agree. It waits for `crew.data`, as there is nothing to add before the answer
  // arrives; an answer without `crew_pay` gives a sum over an empty list.
  const crew = useLoad(carwashStandaloneCrew);
  return (
    <RecordList
      title="Crew pay"
      load={crew}
      rows={({ crew_pay }) => crew_pay}
      empty="No crew pay data yet."
      row={({ name, cars = 0, revenue, commission_rate = 0, owed }) => ({
        title: name,
        lines: [`${cars} cars · ${money(revenue)} brought in · ${commission_rate}% a wash`],
        right: money(owed),
        rightTone: 'good',
      })}
      below={
        crew.data && (
          <Note>
            {`Crew pay owed this week: ${money(sum(crew.data.crew_pay ?? [], line => line.owed))}. Commission is worked out per car, so it moves with the day and never needs a payroll run.`}
          </Note>
        )
      }
    />
  );
}

/** An attendant's own cars of today. */
export function MyJobsScreen() {
  // The number of cars is the length of the list, but both earnings come from `summary` and are
  // not added up from the rows. A row's pill depends on both the payment and the stage of the job.
  const work = useLoad(carwashStandaloneMyJobs);
  return (
    <RecordList
      title="My jobs"
      load={work}
      rows={({ jobs }) => jobs}
      empty="No jobs recorded for you today yet."
      head={({ jobs = [], summary }) => (
        <StatGrid
          stats={[
            { label: 'Cars today', value: jobs.length },
            { label: 'Earned today', value: money(summary?.earned_today), tone: 'good' },
            { label: 'This week', value: money(summary?.earned_week), tone: 'good' },
          ]}
        />
      )}
      section={() => 'Your cars today'}
      row={({ plate, service, time, commission, payment_status, status }) => ({
        title: plate,
        lines: [join(service, time)],
        right: money(commission),
        rightTone: 'good',
        pill: paidPill(payment_status, status),
      })}
    />
  );
}

/** An attendant's own pay of this week. */
export function MyPayScreen() {
  // `pay_rules` falls back to `summary.rules`, so `summary` must stay ahead of it in the
  // unpacking: a default can only read names bound before it. An answer of `{ summary: { rules: [{
  // k: 'Wax', v: 'Fixed' }] } }` thus shows "Wax" and "Fixed". Each bar gets the commission twice,
  // as text to read and as a number for its length. The closing note appears when there are
  // neither days nor rules, whatever the advances hold.
  const pay = useLoad(carwashStandaloneMyPay);
  return (
    <Page title="My pay">
      <Loaded load={pay}>
        {({ by_day = [], summary, pay_rules = summary?.rules ?? [], advances = [] }) => (
          <>
            <Bars
              label="The week so far"
              bars={by_day.map(({ day, commission, cars }) => ({
                label: day,
                value: money(commission),
                amount: commission,
                note: `${cars ?? 0} cars`,
              }))}
            />
            <Lines
              label="How it is worked out"
              lines={pay_rules.map(({ service, rate, example, v = '' }) => ({
                label: service,
                value: rate ? `${rate}% · ${money(example)}` : v,
              }))}
            />
            <Lines
              label="Advances and deductions"
              lines={advances.map(({ description, amount, note }) => ({
                label: description,
                value: `− ${money(amount)}`,
                note,
                tone: 'warn',
              }))}
            />
            {by_day.length || pay_rules.length ? null : <Note>No pay data available yet.</Note>}
          </>
        )}
      </Loaded>
    </Page>
  );
}
