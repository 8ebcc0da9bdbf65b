/*
 * Reports payroll cost for the current year by month, cost by employee, and year-to-date totals.
 * Each screen makes one load and prints the figures as they arrive, with no adding up here. The
 * two yearly screens share the empty note and the first five total lines, then add their own
 * closing lines: net and employer cost for one, net alone for the other.
 */
import { Lines, Loaded, money, Note, Page, RecordList, useLoad } from '../../kit';
import { payslipCostSummary, payslipEmployeeCost, payslipYtd, type YearTotals } from './calls';
import { amounts, thisYear } from './looks';

/**
 * One element serves both yearly screens, which works because React elements are not changed after
 * creation. It depends on the month list alone, so totals that arrive without months are still
 * shown beneath it.
 */
const NONE = <Note>No payroll data yet</Note>;

/**
 * Takes a partial record because a total may be missing from an answer. The callers put Net after
 * these lines, so the order here fixes the top of both blocks.
 */
const yearAmounts = ({ gross, paye, nssf, shif, housing }: Partial<YearTotals>) =>
  amounts(
    ['Gross', gross],
    ['PAYE', paye],
    ['NSSF (EE+ER)', nssf],
    ['SHIF', shif],
    ['Housing Levy', housing],
  );

/** What the payroll costs, month by month. */
export function MonthlyCostScreen() {
  // The year is worked out on render and cannot be picked on the screen. A missing list of periods
  // is treated as an empty one.
  const summary = useLoad(payslipCostSummary, { year: thisYear() });
  return (
    <Page title="Monthly payroll cost">
      <Loaded load={summary}>
        {({ periods = [], totals }) => (
          <>
            {periods.length ? null : NONE}
            {totals ? (
              <Lines
                label="YEAR-TO-DATE TOTALS"
                lines={[
                  ...yearAmounts(totals),
                  ...amounts(
                    ['Net', totals.net, 'strong'],
                    ['Employer cost', totals.employer_cost, 'strong'],
                  ),
                ]}
              />
            ) : null}
            {periods.map(({ month, gross, net, employer_cost }) => (
              <Lines
                key={month}
                label={month}
                lines={amounts(
                  ['Gross', gross],
                  ['Net', net],
                  ['Employer cost', employer_cost, 'strong'],
                )}
              />
            ))}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What each employee costs. */
export function EmployeeCostScreen() {
  const costs = useLoad(payslipEmployeeCost);
  // Read outside the list because the totals go below it. Before the answer arrives the fallback
  // {} makes totals undefined, and the block is left out.
  const { totals } = costs.data ?? {};
  return (
    <RecordList
      title="Employee cost breakdown"
      load={costs}
      rows={answer => answer.employees}
      empty="No payroll data yet"
      search={{ hint: 'Search a name', texts: ({ name }) => [name] }}
      row={({ name, gross, paye, nssf_total, shif, housing_total, net, employer_cost }) => ({
        title: name,
        lines: [
          `Gross: ${money(gross)}`,
          `PAYE: ${money(paye)}`,
          `NSSF (EE+ER): ${money(nssf_total)}`,
          `SHIF: ${money(shif)}`,
          `Housing (EE+ER): ${money(housing_total)}`,
          `Net pay: ${money(net)}`,
        ],
        right: money(employer_cost),
        under: 'Employer cost',
      })}
      below={
        totals && (
          <Lines
            label="Totals"
            lines={amounts(
              ['Gross', totals.gross],
              ['Net', totals.net],
              ['Employer cost', totals.employer_cost, 'strong'],
            )}
          />
        )
      }
    />
  );
}

/**
 * Differs from the monthly cost screen in its call and in leaving out employer cost: each month
 * shows gross and net, and the totals end with net.
 */
export function YtdSummaryScreen() {
  const summary = useLoad(payslipYtd, { year: thisYear() });
  return (
    <Page title="Year-to-date summary">
      <Loaded load={summary}>
        {({ months = [], ytd_totals }) => (
          <>
            {months.length ? null : NONE}
            {ytd_totals ? (
              <Lines
                label="YTD TOTALS"
                lines={[...yearAmounts(ytd_totals), ...amounts(['Net', ytd_totals.net, 'strong'])]}
              />
            ) : null}
            {months.map(({ month, gross, net }) => (
              <Lines key={month} label={month} lines={amounts(['Gross', gross], ['Net', net])} />
            ))}
          </>
        )}
      </Loaded>
    </Page>
  );
}
