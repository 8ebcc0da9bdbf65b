/*
 * Draws the read-only reports on giving: totals, funds, pledges, members and voided gifts. A
 * screen asks the server through useLoad, and Loaded or RecordList hands the answer to a function
 * that lays it out, so no figures are kept in local state. Where a period applies, usePeriod gives
 * both the chosen value, which goes into the query, and the control that is drawn to change it.
 * The useLoad calls sit inside the JSX but still run as hooks of the screen itself, so they must
 * not be moved behind a condition or into the layout functions. Fund and member ids arrive as
 * optional props and only seed the choice.
 */
import { useState } from 'react';
import {
  Bars,
  Choices,
  choicesOf,
  formatDay,
  humanize,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  Picker,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  titled,
  today,
  tw,
  useLoad,
  usePeriod,
} from '../../kit';
import {
  EVERYBODY,
  PERIODS,
  religiousBoard,
  religiousByService,
  religiousCorrections,
  religiousDashboard,
  religiousFundReport,
  religiousFundSummary,
  religiousFunds,
  religiousIncome,
  religiousMembers,
  religiousRate,
  religiousStatement,
} from './calls';
import { giftRow, rateTone } from './looks';

/**
 * Shared by the giving statement and the board report, whose entries name the fund in `fund`; the
 * dashboard maps its own list because its entries use `name`. A missing list becomes an empty one
 * and gives no lines.
 */
const fundLines = (funds: { fund: string; total: number }[] = []) =>
  funds.map(({ fund, total }) => ({ label: fund, value: money(total) }));

/**
 * One request fills all four blocks. The answer's `today` and `period` are renamed to `now` and
 * `given`, because `period` is already the chosen period, which the label "This ..." still needs,
 * and `today` is an import. Any block may be missing from the answer: counts then fall back to 0,
 * while money() is handed undefined.
 */
export function DashboardScreen({ go }: ScreenProps) {
  const [period, periods] = usePeriod(...PERIODS);
  return (
    <Page title="Dashboard">
      {periods}
      <Loaded load={useLoad(religiousDashboard, { period })}>
        {({ today: now, period: given, pledges, membership }) => (
          <>
            <StatGrid
              label="Today"
              stats={[
                {
                  label: 'Total',
                  value: money(now?.total),
                  tone: 'good',
                  // The argument is a key of the screen table, so renaming that entry there means
                  // changing it here too.
                  onPress: () => go('today'),
                },
                { label: 'Cash', value: money(now?.cash) },
                { label: 'M-Pesa', value: money(now?.mpesa) },
                { label: 'Givers', value: now?.members ?? 0 },
              ]}
            />
            <Lines
              label={`This ${period}`}
              lines={[
                { label: 'Total contributions', value: money(given?.total), strong: true },
                ...(given?.by_fund ?? []).map(({ name, total }) => ({
                  label: name,
                  value: money(total),
                })),
              ]}
            />
            <StatGrid
              label="Pledges"
              stats={[
                { label: 'Active', value: pledges?.active ?? 0 },
                { label: 'On track', value: pledges?.on_track ?? 0, tone: 'good' },
                {
                  label: 'Behind',
                  value: pledges?.behind ?? 0,
                  tone: pledges?.behind ? 'bad' : undefined,
                  // The tile can be pressed at any count, but it turns 'bad' only above zero: 0
                  // behind leaves the tone undefined, 1 behind sets it.
                  onPress: () => go('outstanding-pledges'),
                },
                { label: 'Rate', value: `${pledges?.collection_rate ?? 0}%` },
              ]}
            />
            <Rows
              label="Membership"
              rows={[{ title: `${membership?.total_active ?? 0} active members` }]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Picked by position in the answer and reused in a cycle: the sixth fund has i = 5, and 5 % 5 = 0
 * gives violet again. A fund's colour therefore changes if the server orders the funds
 * differently.
 */
const FUND_INKS = [tw.violet600, tw.blue600, '#059669', tw.amber600, tw.red600];

/**
 * The bar length has a floor of 5 so that a tiny fund stays visible, while the note keeps the real
 * figure: a fund at 2% is drawn with share 5 and the note "2%". Because of that floor the drawn
 * shares can add up to more than 100.
 */
export function MoneyByFundScreen({ go }: ScreenProps) {
  const [period, periods] = usePeriod(...PERIODS);
  return (
    <Page title="Money by Fund">
      {periods}
      <Loaded load={useLoad(religiousFundSummary, { period })}>
        {({ grand_total, funds = [] }) => (
          <>
            <StatGrid stats={[{ label: 'Grand total', value: money(grand_total), tone: 'good' }]} />
            <Bars
              bars={funds.map(({ id, name, total, percentage }, i) => ({
                key: id,
                label: name,
                value: money(total),
                share: Math.max(5, percentage),
                tone: FUND_INKS[i % FUND_INKS.length],
                note: `${percentage}%`,
                // Only the fund id goes along, under the name the fund report takes as its prop;
                // the period picked here is not passed.
                onPress: () => go('fund-report', { fundId: id }),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Has no period control, and its request carries no arguments. The default rate of 0 feeds both
 * the text and rateTone, so an answer without a rate reads "0%" in the tone for 0. The fund bars
 * use the rate itself as their length, with no floor, unlike the bars in Money by Fund.
 */
export const CollectionRateScreen = () => (
  <Page title="Collection Rate">
    <Loaded load={useLoad(religiousRate)}>
      {({ rate = 0, pledged, collected, by_fund = [] }) => (
        <>
          <StatGrid
            stats={[
              {
                label: 'Collection rate',
                value: `${rate}%`,
                tone: rateTone(rate),
                sub: 'of pledged amount collected',
              },
              { label: 'Pledged', value: money(pledged) },
              { label: 'Collected', value: money(collected) },
            ]}
          />
          <Bars
            label="By Fund"
            bars={by_fund.map(one => ({
              label: one.fund,
              value: `${one.rate}%`,
              share: one.rate,
              tone: rateTone(one.rate),
              note: `${money(one.collected)} of ${money(one.pledged)}`,
            }))}
          />
        </>
      )}
    </Loaded>
  </Page>
);

/**
 * Draws one block per service, and the note only once an answer has come with an empty or missing
 * list. The service name is the React key, so names have to be unique within an answer.
 */
export function ServiceCollectionsScreen() {
  const [period, periods] = usePeriod(...PERIODS);
  return (
    <Page title="Service Collections">
      {periods}
      <Loaded load={useLoad(religiousByService, { period })}>
        {({ services = [] }) =>
          services.length ? (
            services.map(({ name, total, cash, mpesa, member_count }) => (
              <Lines
                key={name}
                label={name}
                lines={[
                  { label: 'Total', value: money(total), strong: true },
                  { label: 'Cash', value: money(cash) },
                  { label: 'M-Pesa', value: money(mpesa) },
                  { label: 'Members', value: member_count },
                ]}
              />
            ))
          ) : (
            <Note>No service data</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** What one member has given since January. */
export function GivingStatementScreen({ memberId }: { memberId?: number }) {
  // The prop is only the first value: opened from a member it starts with that member, opened
  // without one it starts undefined. After that the Picker owns the choice, and a later change of
  // the prop does not reach it.
  const [id, choose] = useState(memberId);
  const to_date = today();
  // The year is cut from today's date, so the range moves by itself at New Year: on 2026-08-14 it
  // runs from 2026-01-01 to 2026-08-14, and on 2027-01-01 both ends are the same day.
  const range = { from_date: `${to_date.slice(0, 4)}-01-01`, to_date };
  // The two loads are independent: the member list fills the Picker, and the statement's query is
  // built only once there is an id, with null in its place until then. Choosing another member
  // changes the query and with it the statement. The hint under the title follows the same test on
  // id.
  return (
    <Page
      title="Giving Statement"
      line={id ? undefined : 'Select a member to view their giving statement'}
    >
      <Loaded load={useLoad(religiousMembers, EVERYBODY)}>
        {({ members = [] }) => (
          <Picker
            label="Member"
            hint="Search member..."
            most={15}
            options={choicesOf(members, one => one.phone)}
            value={id}
            onChange={choose}
          />
        )}
      </Loaded>
      <Loaded load={useLoad(religiousStatement, id ? { id, ...range } : null)}>
        {({ member, total, by_fund, contributions = [] }) => (
          <>
            <StatGrid
              label={member?.name}
              stats={[{ label: 'Total given (YTD)', value: money(total), tone: 'good' }]}
            />
            <Lines label="By Fund" lines={fundLines(by_fund)} />
            <Rows
              label="Contributions"
              rows={contributions.map(gift => giftRow(gift.fund_name, gift))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Fund and method lists both come from `current`; if it is missing they are empty and the total is
 * passed to money() as undefined. Fund names go through titled and payment methods through
 * humanize, so the two lists are worded by different helpers.
 */
export function IncomeSummaryScreen() {
  const [period, periods] = usePeriod(...PERIODS);
  return (
    <Page title="Income Summary">
      {periods}
      <Loaded load={useLoad(religiousIncome, { period })}>
        {({ current }) => (
          <>
            <StatGrid
              stats={[{ label: 'Total income', value: money(current?.total), tone: 'good' }]}
            />
            <Rows
              label="By Fund"
              rows={(current?.by_fund ?? []).map(({ fund, total }) => ({
                title: titled(fund),
                right: money(total),
              }))}
            />
            <Rows
              label="By Method"
              rows={(current?.by_method ?? []).map(({ method, total }) => ({
                title: humanize(method),
                right: money(total),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

export function FundReportScreen({ fundId }: { fundId?: number }) {
  const [period, periods] = usePeriod(...PERIODS);
  // Stays undefined until somebody taps a fund, unless the screen was opened with one.
  const [chosen, choose] = useState(fundId);
  const all = useLoad(religiousFunds);
  // Worked out on each render, not stored, so the first fund becomes the choice as soon as the
  // list arrives. With funds 4 and 7 and no prop, id goes from undefined to 4, and tapping the
  // second makes it 7. Opened with fundId 7, it is 7 at once and the report need not wait for the
  // list. With no funds it stays undefined, and the report's query stays null.
  const id = chosen ?? all.data?.funds?.[0]?.id;
  return (
    <RecordList
      title="Fund Report"
      above={
        <>
          <Loaded load={all}>
            {({ funds = [] }) =>
              funds.length ? (
                <Choices label="Fund" options={choicesOf(funds)} value={id} onChange={choose} />
              ) : (
                <Note>No funds configured</Note>
              )
            }
          </Loaded>
          {periods}
        </>
      }
      load={useLoad(religiousFundReport, id ? { id, period } : null)}
      head={({ fund }) => (
        <StatGrid stats={[{ label: fund?.name ?? '', value: money(fund?.total), tone: 'good' }]} />
      )}
      rows={({ contributions }) => contributions}
      row={gift => giftRow(gift.member_name, gift)}
      empty="No contributions"
    />
  );
}

/** What a board meeting looks at. */
export function BoardReportScreen() {
  // The period goes into the one request behind all the blocks. The collection rate has just two
  // tones here, split at 80: 80 is 'good', 79 is 'bad', and a missing rate counts as 0 and so is
  // 'bad' too.
  const [period, periods] = usePeriod(...PERIODS);
  return (
    <Page title="Board Report">
      {periods}
      <Loaded load={useLoad(religiousBoard, { period })}>
        {({ summary, by_fund, collection_rate = 0, membership }) => (
          <>
            <Lines
              label="Contributions"
              lines={[
                { label: 'Total', value: money(summary?.total_contributions), strong: true },
                { label: 'Unique givers', value: summary?.unique_givers ?? 0 },
              ]}
            />
            <Lines label="By Fund" lines={fundLines(by_fund)} />
            <Lines
              label="Pledges"
              lines={[
                {
                  label: 'Collection rate',
                  value: `${collection_rate}%`,
                  tone: collection_rate >= 80 ? 'good' : 'bad',
                },
              ]}
            />
            <Lines
              label="Membership"
              lines={[
                { label: 'Total active', value: membership?.total ?? 0 },
                { label: 'New this period', value: membership?.new ?? 0 },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Gifts that were voided, and by whom. */
export const CorrectionsLogScreen = () => (
  <RecordList
    title="Corrections Log"
    load={useLoad(religiousCorrections)}
    rows={({ corrections }) => corrections}
    row={({ id, member_name, amount, fund_name, date, reason, voided_by }) => ({
      key: id,
      title: member_name,
      lines: [join(fund_name, formatDay(date)), `Reason: ${reason}`, `Voided by ${voided_by}`],
      tint: 'bad',
      right: money(amount),
      rightTone: 'bad',
    })}
    empty="No corrections recorded"
  />
);
