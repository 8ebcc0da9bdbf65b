/*
 * Opens the payroll with a summary from one load and with ways into the other screens. It doesn't
 * ask who is looking: `amounts` drops totals that the answer lacks, and a target without a link
 * gets no button. An employee therefore sees the same screen with less on it. The buttons stand
 * outside the loaded part, so they don't depend on the answer.
 */
import {
  Alerts,
  Button,
  ButtonRow,
  Lines,
  Loaded,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { payslipDashboard } from './calls';
import { amounts, dueRow } from './looks';

/**
 * The keys are screen keys that go to `link` as they are, so renaming a screen means renaming it
 * here.
 */
const LINKS = {
  'gross-to-net': 'Payslip preview',
  'all-payslips': 'All payslips',
  'monthly-cost': 'Monthly cost',
};

export const DashboardScreen = ({ link }: ScreenProps) => (
  <Page title="Dashboard">
    <Loaded load={useLoad(payslipDashboard)}>
      {({ employee_count = 0, last_run, alerts = [], next_due = [] }) => (
        <>
          <StatGrid
            stats={[
              { label: 'Employees', value: employee_count, onPress: link('employees') },
              {
                label: last_run ? 'Last payroll' : 'No payroll yet',
                value: last_run?.month ?? '--',
                onPress: link('run-payroll'),
              },
            ]}
          />
          {last_run ? (
            <Lines
              label={`Last payroll: ${last_run.month}`}
              lines={amounts(
                ['Total gross', last_run.total_gross],
                ['Total net', last_run.total_net],
                ['Employer cost', last_run.total_employer_cost],
              )}
            />
          ) : null}
          <Alerts label="Alerts" alerts={alerts.map(({ message }) => message)} />
          {next_due.length ? (
            <Rows
              label="Upcoming filings"
              rows={next_due.map(filing => ({
                key: `${filing.type} ${filing.month}`,
                ...dueRow(filing, filing.date),
                onPress: link('filing-dashboard'),
              }))}
            />
          ) : null}
        </>
      )}
    </Loaded>
    <ButtonRow>
      {Object.entries(LINKS).map(([key, label]) => {
        // Gives nothing for a screen that this person may not open, and the button is then left
        // out.
        const open = link(key);
        return open && <Button key={key} secondary label={label} onPress={open} />;
      })}
    </ButtonRow>
  </Page>
);
