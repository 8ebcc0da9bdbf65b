/*
 * Shows the staff side of the salon: who is in, what the crew is paid, the commission rates, and
 * the diary and earnings of who is signed in. Each screen loads one answer and passes it to the
 * kit's list or page. Two of them also write: attendance clocks people in and out from the row,
 * and the commission list opens a form for one rate. Figures the server leaves out are replaced by
 * a count of the rows or a dash where the code provides for it.
 */
import {
  EntryForm,
  type FormProps,
  join,
  Lines,
  Loaded,
  Page,
  RecordList,
  said,
  useLoad,
  useSave,
} from '../../../kit';
import { clockOut } from '../looks';
import { salonClock } from '../office/calls';
import {
  type Attendance as Present,
  type Rate,
  salonStandaloneAttendance,
  salonStandaloneCommission,
  salonStandaloneCommissionSave,
  salonStandaloneCrewPay,
  salonStandaloneMyDiary,
  salonStandaloneMyEarnings,
} from './calls';
import { visitRow } from './desk';
import { Figures, kes, percent } from './looks';

/**
 * Either sign is enough, as an answer may carry the flag or the status: `clocked_in` false with
 * status "in" still counts as in.
 */
const isIn = ({ clocked_in, status }: Present) => clocked_in || status === 'in';

/** Who is here today. */
export function AttendanceScreen() {
  const staff = useLoad(salonStandaloneAttendance);
  // One `useSave` serves all rows. Each button passes the person's id beside the request.
  const clock = useSave(salonClock, {
    refused: 'Failed',
    // The message follows the action that was sent, not the row, which may have changed by then.
    done: (_, { action }) => said(action === 'in' ? 'Clocked in' : 'Clocked out'),
  });
  return (
    <RecordList
      title="Attendance"
      load={staff}
      head={list => {
        const present = list.filter(isIn).length;
        // Everybody who is not in counts as absent, also those who came and left: of 4 people with
        // 3 in, 1 is absent.
        const absent = list.length - present;
        return (
          <Figures
            stats={[
              { label: 'Present', value: present, tone: 'good' },
              { label: 'Absent', value: absent, tone: absent ? 'bad' : undefined },
              { label: 'Total', value: list.length },
            ]}
          />
        );
      }}
      section={() => 'Staff today'}
      empty="No attendance data"
      row={person => {
        const { id, name, role, clock_in, clock_out, status } = person;
        // This one value decides the pill, the label, the colour of the button and the action, so
        // that they cannot contradict each other.
        const isHere = isIn(person);
        // The action is the opposite of the present state. Clocking out also passes the `clockOut`
        // prompt with the name and start time; for clocking in that argument is `false`. Somebody
        // who is out shows their own status, or "Out" without one, in the bad tone only when it is
        // "absent".
        const action = isHere ? 'out' : 'in';
        return {
          key: id,
          title: name,
          lines: [join(role, clock_in && `in ${clock_in}`, clock_out && `out ${clock_out}`)],
          pill: {
            text: isHere ? 'In' : (status ?? 'Out'),
            ink: isHere ? 'good' : status === 'absent' ? 'bad' : 'warn',
          },
          actions: [
            {
              label: isHere ? 'Out' : 'In',
              secondary: isHere,
              danger: isHere,
              ...clock.button({ staff_id: id, action }, id, isHere && clockOut(name, clock_in)),
            },
          ],
        };
      }}
    />
  );
}

/** What each stylist is to be paid. */
export function CrewPayScreen() {
  // A count from the server wins, even 0. Without one the rows are counted, and an empty crew
  // gives `undefined` instead of 0. In the rows, `services` and `tips` are compared with
  // `undefined` so that a real 0 is still written, while a missing payout shows a dash.
  const pay = useLoad(salonStandaloneCrewPay);
  return (
    <RecordList
      title="Crew pay"
      load={pay}
      rows={answer => answer.crew}
      section={() => 'Crew payout'}
      empty="No payout data"
      head={({ total, count, period, crew = [] }) => (
        <Figures
          stats={[
            { label: 'Total payout', value: kes(total) },
            { label: 'Crew count', value: count ?? (crew.length || undefined) },
            { label: 'Period', value: period },
          ]}
        />
      )}
      row={({ id, name, services, commission_rate, tips, payout }) => ({
        key: id,
        title: name,
        lines: [
          join(
            services !== undefined && `${services} services`,
            percent(commission_rate),
            tips !== undefined && `tips ${kes(tips)}`,
          ),
        ],
        right: kes(payout) ?? '—',
        rightTone: 'good',
      })}
    />
  );
}

/** The stylists' own rates. */
export function CommissionRulesScreen() {
  // A rate that `percent` gives nothing for is shown as "—%". Pressing "Edit" hands the whole rule
  // to the form, which needs its id and present rate.
  const rates = useLoad(salonStandaloneCommission);
  return (
    <RecordList
      title="Commission"
      load={rates}
      section={() => 'Commission rules'}
      empty="No commission rules"
      row={({ id, stylist_name, role, rate }) => ({
        key: id,
        title: stylist_name,
        lines: [role],
        right: percent(rate) ?? '—%',
        rightTone: 'primary',
      })}
      openLabel="Edit"
      open={(rule, close) => <RateForm rule={rule} onClose={close} />}
    />
  );
}

/**
 * `??` keeps a present rate of 0 in the field, where `||` would have emptied it. `zero` is set
 * because 0% is a valid rate, while `need` still asks for something to be typed. The id of the
 * rule is sent as `stylist_id`.
 */
const RateForm = ({ rule: { id, rate }, ...form }: FormProps & { rule: Rate }) => (
  <EntryForm
    {...form}
    id={id}
    fields={{
      rate: {
        label: 'Rate %',
        kind: 'quantity',
        start: rate ?? '',
        need: true,
        zero: true,
      },
    }}
    call={salonStandaloneCommissionSave}
    entry={typed => ({ stylist_id: id, ...typed })}
    button="Save"
    refused="Save failed"
    done={() => ['Saved']}
  />
);

/** The appointments of who is signed in. */
export function MyDiaryScreen() {
  // The head counts the rows if the answer has no total, in the way the crew list does. The rows
  // come from `visitRow`, shared with the desk, so a change there shows here too.
  const diary = useLoad(salonStandaloneMyDiary);
  return (
    <RecordList
      title="My diary"
      load={diary}
      rows={answer => answer.appointments}
      section={() => 'My appointments'}
      empty="No appointments"
      head={({ total, revenue, earnings, appointments = [] }) => (
        <Figures
          stats={[
            { label: 'Appointments', value: total ?? (appointments.length || undefined) },
            { label: 'Revenue', value: kes(revenue) },
            { label: 'Earnings', value: kes(earnings) },
          ]}
        />
      )}
      row={visitRow}
    />
  );
}

/** What who is signed in has earned. */
export function MyEarningsScreen() {
  // The answer is one record and not a list, hence a plain page. Without a breakdown the default
  // gives no lines; a line marked `total` is printed strong.
  const earnings = useLoad(salonStandaloneMyEarnings);
  return (
    <Page title="My earnings">
      <Loaded load={earnings}>
        {({ gross, commission_rate, net, tips, services, breakdown = [] }) => (
          <>
            <Figures
              none="No earnings data"
              stats={[
                { label: 'Gross earnings', value: kes(gross) },
                { label: 'Commission', value: percent(commission_rate) },
                { label: 'Net earnings', value: kes(net), tone: 'good' },
                { label: 'Tips', value: kes(tips) },
                { label: 'Services done', value: services },
              ]}
            />
            <Lines
              label="Breakdown"
              lines={breakdown.map(({ label, amount, total }) => ({
                label,
                value: kes(amount) ?? '—',
                strong: total,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
