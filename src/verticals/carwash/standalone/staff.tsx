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
  StatGrid,
  sum,
  useLoad,
} from '../../../kit';
import { carwashCommissionRules, carwashCrew, carwashMyJobs, carwashMyPay } from './calls';
import { paidPill } from './looks';

/** What a wash pays the person who did it. */
export function Commission() {
  const commission = useLoad(carwashCommissionRules);
  return (
    <Page title="Commission rules">
      <Loaded load={commission}>
        {({ staff = [], commission_rules: rules = [] }) => (
          <>
            <Lines
              label="The rule"
              lines={
                rules.length
                  ? rules.map(({ service_name, rate, v = '', note }) => ({
                      label: service_name,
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
                .map(({ id, name, role, commission_rate }) => ({
                  key: id,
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
export function Crew() {
  const crew = useLoad(carwashCrew);
  return (
    <RecordList
      title="Crew pay"
      load={crew}
      empty="No crew pay data yet."
      row={({ id, name, cars_week = 0, revenue, commission_rate = 0, owed }) => ({
        key: id,
        title: name,
        lines: [`${cars_week} cars · ${money(revenue)} brought in · ${commission_rate}% a wash`],
        right: money(owed),
        rightTone: 'good',
      })}
      below={
        crew.data && (
          <Note>
            {`Crew pay owed this week: ${money(sum(crew.data, line => line.owed))}. Commission is worked out per car, so it moves with the day and never needs a payroll run.`}
          </Note>
        )
      }
    />
  );
}

/** An attendant's own cars of today. */
export function MyJobs() {
  const work = useLoad(carwashMyJobs);
  return (
    <RecordList
      title="My jobs"
      line="What an attendant sees"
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
      row={({ id, plate, service_name, time, commission, payment_status }) => ({
        key: id,
        title: plate,
        lines: [join(service_name, time)],
        right: money(commission),
        rightTone: 'good',
        pill: paidPill(payment_status),
      })}
    />
  );
}

/** An attendant's own pay of this week. */
export function MyPay() {
  const pay = useLoad(carwashMyPay);
  return (
    <Page title="My pay" line="What an attendant sees">
      <Loaded load={pay}>
        {({ by_day = [], pay_rules = [], advances = [] }) => (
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
              lines={pay_rules.map(({ service_name, rate, example }) => ({
                label: service_name,
                value: `${rate}% · ${money(example)}`,
              }))}
            />
            <Lines
              label="Advances and deductions"
              lines={advances.map(({ id, description, amount, note }) => ({
                key: id,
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
