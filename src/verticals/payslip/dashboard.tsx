import {
  Alerts,
  Button,
  ButtonRow,
  Lines,
  Loaded,
  may,
  Note,
  Page,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { payslipDashboard, payslipMine } from './calls';
import { amounts, dueRow, grossAndNet } from './looks';

export const DashboardScreen = (props: ScreenProps) =>
  may('owner', props.me) ? <OwnerDashboard {...props} /> : <EmployeeDashboard {...props} />;

function OwnerDashboard({ go }: ScreenProps) {
  return (
    <Page title="Dashboard">
      <Loaded load={useLoad(payslipDashboard)}>
        {({ employee_count = 0, last_run, alerts = [], next_due = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Employees', value: employee_count, onPress: () => go('employees') },
                {
                  label: last_run ? 'Last payroll' : 'No payroll yet',
                  value: last_run?.month ?? '--',
                  onPress: () => go('run-payroll'),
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
                  onPress: () => go('filing-dashboard'),
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
      <ButtonRow>
        <Button secondary label="Payslip preview" onPress={() => go('gross-to-net')} />
        <Button secondary label="All payslips" onPress={() => go('all-payslips')} />
        <Button secondary label="Monthly cost" onPress={() => go('monthly-cost')} />
      </ButtonRow>
    </Page>
  );
}

/** An employee sees their own pay and nobody else's. */
function EmployeeDashboard({ go }: ScreenProps) {
  return (
    <Page title="Dashboard">
      <Loaded load={useLoad(payslipMine)}>
        {({ payslips }) => {
          const [last] = [...(payslips ?? [])].sort((a, b) => b.month.localeCompare(a.month));
          return last ? (
            <Rows
              label="Last payslip"
              rows={[
                {
                  title: last.month,
                  ...grossAndNet(last),
                  onPress: () => go('payslip-detail', { payslipId: last.id }),
                },
              ]}
            />
          ) : (
            <Note>No payslips available</Note>
          );
        }}
      </Loaded>
      <ButtonRow>
        <Button label="My payslips" onPress={() => go('my-payslips')} />
        <Button secondary label="P9A" onPress={() => go('p9a')} />
      </ButtonRow>
    </Page>
  );
}
