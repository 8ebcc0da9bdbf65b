import { Lines, Loaded, Note, Page, useLoad } from '../../kit';
import { payslipCostSummary, payslipEmployeeCost, payslipYtd, type YearTotals } from './calls';
import { amounts, thisYear } from './words';

const NONE = <Note>No payroll data yet</Note>;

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
  return (
    <Page title="Employee cost breakdown">
      <Loaded load={costs}>
        {({ employees = [], totals }) => (
          <>
            {employees.length ? null : NONE}
            {employees.map((cost, i) => (
              <Lines
                // biome-ignore lint/suspicious/noArrayIndexKey: two may have the same name
                key={i}
                label={cost.name}
                lines={amounts(
                  ['Gross', cost.gross],
                  ['PAYE', cost.paye],
                  ['NSSF (EE+ER)', cost.nssf_total],
                  ['SHIF', cost.shif],
                  ['Housing (EE+ER)', cost.housing_total],
                  ['Net pay', cost.net, 'strong'],
                  ['Employer cost', cost.employer_cost, 'strong'],
                )}
              />
            ))}
            {totals ? (
              <Lines
                label="Totals"
                lines={amounts(
                  ['Gross', totals.gross],
                  ['Net', totals.net],
                  ['Employer cost', totals.employer_cost, 'strong'],
                )}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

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
