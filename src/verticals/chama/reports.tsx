/*
 * Four reports each pair a chooser with a load: the chosen period or year goes into the call's
 * parameters, so another choice asks for other figures. In the three reports with bars, one figure
 * per bar is first collected into an array, and shareOf scales each bar against the largest of
 * them. The annual report is the only one that also changes something, as it can distribute the
 * dividends of the chosen year.
 */
import {
  Bars,
  Button,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  StatGrid,
  said,
  today,
  useChoice,
  useLoad,
  usePeriod,
  useSave,
} from '../../kit';
import {
  chamaAnnualReport,
  chamaDistributeDividends,
  chamaLoanReport,
  chamaPnl,
  chamaSavingsReport,
} from './calls';
import { openTone } from './looks';

/**
 * The keys are what the savings and loan reports send as period, and the values are what is shown.
 * Both reports start at 'year', so that key has to stay. Profit and loss names its periods
 * separately, through usePeriod.
 */
const PERIODS = { month: 'Month', quarter: 'Quarter', year: 'Year' };

/**
 * Breaking even counts as good, and so does a missing net, which is taken as 0.
 */
const netTone = (net = 0) => (net < 0 ? 'warn' : 'good');

/** How wide a bar is beside the others, in percent. A month with nothing still shows one. */
const shareOf = (value: number, all: readonly number[]) =>
  Math.max(5, (Math.abs(value) / Math.max(1, ...all.map(Math.abs))) * 100);

export function GroupPnLScreen() {
  // The first value goes into the load and the second is the chooser itself. It is drawn outside
  // Loaded, so another period can still be picked when this one has too little data.
  const [period, periods] = usePeriod('month', 'quarter', 'year');
  return (
    <Page title="Profit & loss">
      {periods}
      <Loaded load={useLoad(chamaPnl, { period })}>
        {({ total_income = 0, total_expenses = 0, monthly = [], ...of }) => {
          // One sign of activity is enough to show the report: income, expenses or an entry in the
          // monthly list. A period with months listed but both totals at 0 therefore still gets
          // its tables.
          if (!(total_income > 0 || total_expenses > 0 || monthly.length))
            return <Note>Not enough data for a report.</Note>;
          // The net is worked out here from the two totals and not read from the answer, unlike
          // net_surplus in the annual report. Income of 80,000 and expenses of 95,000 give -15,000
          // in the warn tone.
          const net = total_income - total_expenses;
          // The nets keep their signs, and shareOf compares sizes only. Beside a best month of
          // 8,000, a loss of 4,000 gets a bar of 50 percent, and its tone tells that it was a
          // loss. A month of 100 would come to 1.25 percent and is raised to 5.
          const nets = monthly.map(month => month.net);
          return (
            <>
              <StatGrid stats={[{ label: 'Net', value: money(net), tone: netTone(net) }]} />
              <Lines
                label="Income"
                lines={[
                  { label: 'Contributions', value: money(of.contributions) },
                  { label: 'Loan interest', value: money(of.interest_earned) },
                  { label: 'Investment income', value: money(of.investment_income) },
                  { label: 'Other income', value: money(of.other_income) },
                  { label: 'Total income', value: money(total_income), strong: true, tone: 'good' },
                ]}
              />
              <Lines
                label="Expenses"
                lines={[
                  { label: 'Welfare payouts', value: money(of.welfare) },
                  { label: 'Expenses', value: money(of.expenses) },
                  { label: 'Bank charges', value: money(of.bank_charges) },
                  {
                    label: 'Total expenses',
                    value: money(total_expenses),
                    strong: true,
                    tone: 'warn',
                  },
                ]}
              />
              <Bars
                label="Net by month"
                bars={monthly.map(({ month, net }, i) => ({
                  key: i,
                  label: month || '-',
                  value: money(net),
                  share: shareOf(net, nets),
                  tone: net < 0 ? 'warn' : undefined,
                }))}
              />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** What each member has saved. */
export function SavingsReportScreen() {
  // The chooser is passed as above, apart from the list's own content, and its value goes into the
  // load below.
  const [period, periods] = useChoice('year', PERIODS);
  return (
    <RecordList
      title="Savings report"
      above={periods}
      load={useLoad(chamaSavingsReport, { period })}
      head={({ total_saved, average_per_member, members = [] }) => {
        // Totals of 20,000 and 5,000 give bars of 100 and 25 percent. If nobody has saved
        // anything, shareOf divides by 1 and not by 0, and each bar gets the minimum of 5. The
        // same members fill the bars here and the breakdown rows below.
        const totals = members.map(({ total }) => total);
        return (
          <>
            <StatGrid
              stats={[
                { label: 'Total saved', value: money(total_saved), tone: 'good' },
                { label: 'Avg per member', value: money(average_per_member) },
                { label: 'Members', value: members.length },
              ]}
            />
            <Bars
              label="Savings by member"
              bars={members.map(({ name, total, months_paid }, i) => ({
                key: i,
                label: name,
                value: money(total),
                share: shareOf(total, totals),
                note: months_paid ? `${months_paid} months paid` : undefined,
              }))}
            />
          </>
        );
      }}
      rows={({ members }) => members}
      section={() => 'Member breakdown'}
      row={({ name, total, months_paid, last_payment }) => ({
        title: name,
        lines: [
          join(
            months_paid && `${months_paid} cycles paid`,
            last_payment && `Last: ${last_payment}`,
          ),
        ],
        right: money(total),
        rightTone: 'good',
      })}
      empty="No contributions recorded yet."
    />
  );
}

/** What was lent, and what came back. */
export function LoanReportScreen() {
  // In the ledger rows a loan without a status counts as 'active'. The ink is looked up by status,
  // so anything besides 'overdue' and 'repaid' finds nothing and gets a pill without ink.
  const [period, periods] = useChoice('year', PERIODS);
  return (
    <RecordList
      title="Loan report"
      above={periods}
      load={useLoad(chamaLoanReport, { period })}
      head={({ total_lent, outstanding, interest_earned, monthly = [] }) => {
        // Bars compare what was lent and nothing else: months of 30,000 and 60,000 get 50 and 100
        // percent. The repaid sum is only a note beside the bar and does not change its width.
        const amounts = monthly.map(({ lent }) => lent);
        return (
          <>
            <StatGrid
              stats={[
                { label: 'Total lent', value: money(total_lent), tone: 'good' },
                { label: 'Outstanding', value: money(outstanding), tone: openTone(outstanding) },
                { label: 'Interest earned', value: money(interest_earned), tone: 'good' },
              ]}
            />
            <Bars
              label="Loans by month"
              bars={monthly.map(({ month, lent, repaid }, i) => ({
                key: i,
                label: month || '-',
                value: money(lent),
                share: shareOf(lent, amounts),
                note: repaid ? `Repaid: ${money(repaid)}` : undefined,
              }))}
            />
          </>
        );
      }}
      rows={({ loans }) => loans}
      section={() => 'Loan ledger'}
      row={({ member, amount, date, status = 'active' }) => ({
        title: member,
        lines: [join(date, status)],
        right: money(amount),
        rightTone: status === 'overdue' ? 'warn' : undefined,
        pill: { text: status, ink: { overdue: 'warn', repaid: 'good' }[status] },
      })}
      empty="No loans issued yet."
    />
  );
}

/** The year's result, and what each member gets of it. */
export function AnnualReportScreen() {
  // The year is cut from the front of the text that today() gives, so this relies on a date
  // written with a four-digit year first.
  const thisYear = Number(today().slice(0, 4));
  // This makes pairs for the year before last, last year and this year. Once they become an
  // object, JavaScript keeps whole-number keys in rising order, so turning this array around would
  // not turn the object's keys around.
  const years = [2, 1, 0].map(ago => [thisYear - ago, String(thisYear - ago)]);
  // Object keys are text, so the start value has to be text as well to match one of them.
  const [chosen, chips] = useChoice(String(thisYear), Object.fromEntries(years), 'Year');
  // The choice is turned back into a number for the report, the distribution and the heading of
  // the summary.
  const year = Number(chosen);
  const report = useLoad(chamaAnnualReport, { year });
  // The message names the year that was sent, which stays right if another year is picked in the
  // meantime. The button appears only when the loaded report says can_distribute, and it passes
  // the year both in the entry and as its second argument. The year is the only thing sent: the
  // dividends listed on the page are for reading and are not part of the entry.
  const distribute = useSave(chamaDistributeDividends, {
    done: (_, sent) => said(`Dividends distributed for ${sent.year}`),
  });
  return (
    <Page title="Annual report">
      {chips}
      <Loaded load={report}>
        {({ contributions = 0, net_surplus, dividends = [], ...of }) =>
          contributions > 0 || dividends.length ? (
            <>
              <StatGrid
                stats={[
                  { label: 'Total contributions', value: money(contributions), tone: 'good' },
                  { label: 'Net surplus', value: money(net_surplus), tone: netTone(net_surplus) },
                ]}
              />
              <Lines
                label={`Year summary ${year}`}
                lines={[
                  { label: 'Contributions', value: money(contributions) },
                  { label: 'Loan interest earned', value: money(of.interest_earned) },
                  { label: 'Investment income', value: money(of.investment_income) },
                  { label: 'Welfare payouts', value: `-${money(of.welfare)}`, tone: 'warn' },
                  { label: 'Expenses', value: `-${money(of.expenses)}`, tone: 'warn' },
                  {
                    label: 'Net surplus',
                    value: money(net_surplus),
                    strong: true,
                    tone: netTone(net_surplus),
                  },
                ]}
              />
              {dividends.length ? (
                <Rows
                  label="Dividends per member"
                  rows={dividends.map(({ name, share_pct, dividend }) => ({
                    title: name,
                    lines: [share_pct ? `${share_pct}% share` : undefined],
                    right: money(dividend),
                    rightTone: 'good',
                  }))}
                />
              ) : null}
              {of.can_distribute ? (
                <Button
                  icon="cash"
                  label="Distribute dividends"
                  busyLabel="Distributing..."
                  {...distribute.button({ year }, year)}
                />
              ) : null}
            </>
          ) : (
            <Note>No completed financial year yet.</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
