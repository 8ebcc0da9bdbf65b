/*
 * Shows the salon's money: closing the drawer, the dashboard, profit, variance and tips. Each
 * screen loads one report and passes its figures through `kes`, `percent` or `signed` before
 * display. `Figures` drops any value that is undefined, so a report with gaps shows fewer figures,
 * and its `none` text appears only when no figure is left. Only the shift screen writes anything
 * back; the profit and variance screens reload by the period or number of days chosen in their
 * chips.
 */
import {
  Alerts,
  Button,
  cents,
  Field,
  FormCard,
  isValid,
  Lines,
  Loaded,
  Page,
  RecordList,
  Rows,
  readAmount,
  SectionLabel,
  said,
  signTone,
  useChoice,
  useDraft,
  useLoad,
  usePeriod,
  useSave,
} from '../../../kit';
import {
  salonStandaloneDashboard,
  salonStandaloneDrawer,
  salonStandaloneDrawerClose,
  salonStandaloneProfit,
  salonStandaloneTips,
  salonStandaloneVariance,
} from './calls';
import { Figures, kes, percent, signed, signOf } from './looks';

/** Closes the drawer against what the day's takings say should be in it. */
export function ShiftScreen() {
  const drawer = useLoad(salonStandaloneDrawer);
  // Both amounts are kept as typed text and turned into numbers on each render, so the variance
  // below follows the typing.
  const { entry, bind, form } = useDraft({ counted: '', float: '' });
  const save = useSave(salonStandaloneDrawerClose, {
    form,
    refused: 'Failed to close shift',
    done: () => {
      said('Shift closed');
    },
  });
  // Read without a second argument, unlike the float, which passes 0. The variance line depends on
  // this value alone.
  const counted = readAmount(entry.counted);
  const float = readAmount(entry.float, 0);
  // False unless both amounts are valid, so the button gets a body only when the count and the
  // float can both be sent as numbers.
  const count = isValid(counted) &&
    isValid(float) && { counted_cash: counted, float_amount: float };
  return (
    <Page title="Shift & drawer">
      <Loaded load={drawer}>
        {({ expected_cash, card, total, services }) => {
          // Counted less expected: 4,800 against 5,000 gives -200, money missing from the drawer,
          // and 5,100 gives +100. A missing expected amount counts as 0. `cents` takes the result
          // because subtracting decimals leaves residue, as in 0.3 - 0.1 = 0.19999999999999998.
          // The float plays no part in this figure, and the gap is shown but not sent.
          const gap = isValid(counted) ? cents(counted - (expected_cash ?? 0)) : undefined;
          return (
            <>
              <Figures
                stats={[
                  { label: 'Expected cash', value: kes(expected_cash) },
                  { label: 'Card / M-Pesa', value: kes(card) },
                  { label: 'Total expected', value: kes(total) },
                  { label: 'Services', value: services },
                ]}
              />
              <FormCard>
                <SectionLabel>Close shift</SectionLabel>
                <Field label="Counted cash (KES)" kind="amount" {...bind('counted')} />
                <Field label="Float to leave (KES)" kind="amount" {...bind('float')} />
                {gap === undefined ? null : (
                  <Lines
                    lines={[
                      {
                        label: 'Variance',
                        value: signed(gap),
                        tone: signTone(gap),
                        strong: true,
                      },
                    ]}
                  />
                )}
                <Button label="Close Shift" busyLabel="Closing…" {...save.button(count)} />
              </FormCard>
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** Today and this month at a glance. */
export function DashboardScreen() {
  // Alerts and stylists default to empty lists, since the answer may lack them. "No dashboard
  // data" is offered only when both are empty, and `Figures` shows it only if no figure came
  // either. A figure of 0 counts as given, so a day without walk-ins still shows 0.
  const dashboard = useLoad(salonStandaloneDashboard);
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard}>
        {({ alerts = [], stylists = [], ...now }) => (
          <>
            <Alerts alerts={alerts} />
            <Figures
              none={alerts.length || stylists.length ? undefined : 'No dashboard data'}
              stats={[
                { label: 'Revenue today', value: kes(now.revenue_today) },
                { label: 'Revenue month', value: kes(now.revenue_month) },
                { label: 'Appointments', value: now.appointments_today },
                { label: 'Walk-ins', value: now.walkins_today },
                { label: 'Chair utilisation', value: percent(now.utilisation) },
                { label: 'Rebook rate', value: percent(now.rebook_rate) },
              ]}
            />
            {stylists.length ? (
              <Rows
                label="Stylists today"
                rows={stylists.map(({ id, name, appointments, revenue }) => ({
                  key: id,
                  title: name,
                  lines: [appointments ? `${appointments} appointments` : undefined],
                  right: kes(revenue),
                  rightTone: 'good',
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What is left of the period's money. */
export function ProfitScreen() {
  const [period, chips] = usePeriod('week', 'month', 'quarter', 'year');
  // The period from the chips goes into the request, so the figures and the breakdown come from
  // the same answer. Margin is shown as the server sent it, not worked out from revenue and cost.
  // A breakdown line without an amount gets a dash, and one that is no total gets no tone.
  const report = useLoad(salonStandaloneProfit, { period });
  return (
    <Page title="Profit & loss">
      {chips}
      <Loaded load={report}>
        {({ revenue, cost, profit, margin, lines = [] }) => (
          <>
            <Figures
              none="No profit data"
              stats={[
                { label: 'Revenue', value: kes(revenue) },
                { label: 'Cost', value: kes(cost) },
                { label: 'Gross profit', value: kes(profit), tone: signTone(profit) },
                { label: 'Margin', value: percent(margin) },
              ]}
            />
            <Lines
              label="Breakdown"
              lines={lines.map(({ label, amount, total, is_total }) => ({
                label,
                value: kes(amount) ?? '—',
                strong: total,
                tone: total || is_total ? signTone(amount) : undefined,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What was taken, day by day, against what the work was worth. */
export function VarianceScreen() {
  // The choice is a string because object keys are strings. Keys that look like whole numbers are
  // listed in ascending order, so the chips would keep the order 7, 14, 30 however they were
  // written.
  const [days, chips] = useChoice('7', { 7: '7d', 14: '14d', 30: '30d' });
  // The call wants a number of days, so '14' is turned into 14 here. In the rows, a variance of
  // -150 is toned 'bad' and gets no plus sign, 150 is 'good' and gets one, and 0 has no tone. A
  // missing variance shows a dash.
  const report = useLoad(salonStandaloneVariance, { days: Number(days) });
  return (
    <RecordList
      title="Variance"
      above={chips}
      load={report}
      rows={answer => answer.rows}
      section={() => 'Daily breakdown'}
      head={({ expected, actual, variance, rows }) => (
        <Figures
          none={rows?.length ? undefined : 'No variance data'}
          stats={[
            { label: 'Expected', value: kes(expected) },
            { label: 'Actual', value: kes(actual) },
            { label: 'Variance', value: kes(variance), tone: signOf(variance) },
          ]}
        />
      )}
      row={({ date, expected, actual, variance }) => ({
        key: date,
        title: date,
        lines: [`Expected ${kes(expected) ?? '—'} · Actual ${kes(actual) ?? '—'}`],
        right: signed(variance),
        rightTone: signOf(variance),
      })}
    />
  );
}

/** What clients gave, and to whom. */
export function TipsScreen() {
  // The answer and its rows both use the name `tips`, so the list is renamed `list` and a
  // stylist's sum `amount`. A missing sum shows a dash, while a missing count leaves its line out.
  const tips = useLoad(salonStandaloneTips);
  return (
    <Page title="Tips">
      <Loaded load={tips}>
        {({ total, week, month, tips: list = [] }) => (
          <>
            <Figures
              stats={[
                { label: 'Total tips', value: kes(total) },
                { label: 'This week', value: kes(week) },
                { label: 'This month', value: kes(month) },
              ]}
            />
            <Rows
              label="Tips by stylist"
              empty="No tips recorded"
              rows={list.map(({ id, stylist_name, count, tips: amount }) => ({
                key: id,
                title: stylist_name || 'Stylist',
                lines: [count === undefined ? undefined : `${count} tips`],
                right: kes(amount) ?? '—',
                rightTone: 'good',
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
