/*
 * Takes a month's pay from computing to confirming, and shows the newest payroll, single payslips
 * and what is due to each fund. Computing answers a draft that is held only in the state of its
 * screen; confirming sends the id of that run and moves on to the summary, which loads the payroll
 * afresh. From the summary a payslip is opened by its id. The amounts come from the server, and
 * only the worker rows of the statutory summary add anything up here.
 */
import { useState } from 'react';
import {
  Button,
  cents,
  join,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  said,
  today,
  useLoad,
  useSave,
} from '../../../kit';
import {
  type Draft,
  labourConfirmPayroll,
  labourPayroll,
  labourPayslip,
  labourRunPayroll,
  labourStatutory,
} from './calls';

/** Works out the pay that is due, to be looked at before it counts. */
export function RunPayrollScreen({ goInstead }: ScreenProps) {
  // Fixed when the screen opens, so that the month computed and the month named in the question
  // stay the same. Opened on 31 March, it remains "2025-03" even if it is confirmed after
  // midnight.
  const [period] = useState(() => today().slice(0, 7));
  const [payroll, setPayroll] = useState<Draft>();
  // The answer goes straight into the state, which replaces the compute button. A run in "draft"
  // then gets the confirm button; one that was confirmed before gets no button at all, so it can't
  // be confirmed twice from here.
  const compute = useSave(labourRunPayroll, { done: setPayroll });
  // Its button asks first, with the month, the total net and the number of workers, and sends only
  // the id of the run.
  const confirm = useSave(labourConfirmPayroll, {
    done: () => {
      said('Confirmed', 'Payroll confirmed');
      goInstead('labour-payroll-summary');
    },
  });
  // The defaults let this line work before anything was computed: `run` is then undefined and
  // `payslips` is empty.
  const { run, payslips = [] } = payroll ?? {};
  return (
    <Page
      title="Run Payroll"
      line={`Period: ${period}`}
      footer={
        run ? (
          run.status === 'draft' && (
            <Button
              label="Confirm Payroll"
              {...confirm.button({ id: run.id }, run.id, [
                `Confirm the payroll of ${period}?`,
                `${money(run.total_net)} for ${plural(payslips.length, 'worker')}.`,
                'Confirm',
              ])}
            />
          )
        ) : (
          <Button label="Compute Payroll" {...compute.button({ period })} />
        )
      }
    >
      {run ? (
        <>
          <Lines
            lines={[
              { label: 'Total Gross', value: money(run.total_gross) },
              { label: 'Total Net', value: money(run.total_net) },
              { label: 'Total Statutory', value: money(run.total_statutory) },
              { label: 'Status', value: run.status },
            ]}
          />
          <Rows
            label={`${payslips.length} Payslips`}
            rows={payslips.map(slip => ({
              key: slip.id,
              title: slip.worker_name,
              lines: [join(`${slip.days_worked} days`, `Gross ${money(slip.gross_pay)}`)],
              right: money(slip.net_pay),
              rightTone: 'good',
            }))}
          />
        </>
      ) : null}
    </Page>
  );
}

/** The newest payroll. */
export function PayrollSummaryScreen({ go }: ScreenProps) {
  // The answer can come without a `run`, which means that there is no payroll yet. The text for an
  // empty list tells this apart from a run that exists but has no payslips, which reads "Payslips
  // (0)" below its totals.
  const payroll = useLoad(labourPayroll);
  return (
    <RecordList
      title="Payroll Summary"
      line={({ run }) => join(run?.period, run?.status)}
      load={payroll}
      empty={payroll.data?.run ? 'Payslips (0)' : 'No payroll runs yet'}
      head={({ run }) =>
        run ? (
          <Lines
            lines={[
              { label: 'Total Gross', value: money(run.total_gross) },
              { label: 'Total Net', value: money(run.total_net) },
              { label: 'Employer Cost', value: money(run.total_employer_cost) },
            ]}
          />
        ) : null
      }
      rows={({ payslips }) => payslips}
      section={() => `Payslips (${payroll.data?.payslips?.length})`}
      search={{ hint: 'Search a worker', texts: slip => [slip.worker_name] }}
      row={slip => ({
        key: slip.id,
        title: slip.worker_name,
        lines: [join(`${slip.days_worked} days`, slip.worker_type)],
        right: money(slip.net_pay),
        rightTone: 'good',
        onPress: () => go('labour-payslip', { id: slip.id }),
      })}
    />
  );
}

/** What one worker got for a month, and what was taken off. */
export function PayslipScreen({ id }: ScreenProps & { id: number }) {
  const file = useLoad(labourPayslip, { id });
  // Undefined both while loading and when the answer has no payslip; only the latter shows the
  // note inside `Loaded`.
  const slip = file.data?.payslip;
  return (
    <Page title="Payslip" line={slip?.worker_name}>
      <Loaded load={file}>
        {() =>
          slip ? (
            <>
              <Lines
                lines={[
                  { label: 'Days Worked', value: slip.days_worked },
                  { label: 'Gross Pay', value: money(slip.gross_pay), strong: true },
                ]}
              />
              <Lines
                label="Deductions"
                lines={[
                  { label: 'NSSF (Employee)', value: money(slip.nssf_employee) },
                  { label: 'SHIF', value: money(slip.shif) },
                  { label: 'PAYE', value: money(slip.paye) },
                  { label: 'Housing Levy', value: money(slip.housing_employee) },
                  { label: 'Net Pay', value: money(slip.net_pay), strong: true, tone: 'good' },
                ]}
              />
              <Lines
                label="Employer Costs"
                lines={[
                  { label: 'NSSF (Employer)', value: money(slip.nssf_employer) },
                  { label: 'Housing (Employer)', value: money(slip.housing_employer) },
                ]}
              />
            </>
          ) : (
            <Note>Payslip not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

/** What the business owes each fund. */
export function StatutorySummaryScreen() {
  // A missing `nssf_total` stands for no payroll. It is compared with undefined, so that a real
  // total of 0 still shows the grid. Worker rows add both sides for NSSF and housing: 1,080.10
  // from the worker and 1,080.10 from the employer make 2,160.20. These sums go through `cents`,
  // as adding decimals can leave a tail: 0.1 + 0.2 gives 0.30000000000000004.
  const statutory = useLoad(labourStatutory);
  return (
    <RecordList
      title="Statutory Summary"
      load={statutory}
      empty={statutory.data?.nssf_total === undefined ? 'No payroll data' : undefined}
      head={funds =>
        funds.nssf_total === undefined ? null : (
          <StatGrid
            stats={[
              { label: 'NSSF', value: money(funds.nssf_total) },
              { label: 'SHIF', value: money(funds.shif_total) },
              { label: 'PAYE', value: money(funds.paye_total) },
              { label: 'Housing', value: money(funds.housing_total) },
            ]}
          />
        )
      }
      rows={({ by_worker }) => by_worker}
      section={() => 'By Worker'}
      search={{ hint: 'Search a worker', texts: slip => [slip.worker_name] }}
      row={slip => ({
        title: slip.worker_name,
        lines: [
          join(
            `NSSF: ${cents(slip.nssf_employee + slip.nssf_employer)}`,
            `SHIF: ${slip.shif}`,
            `PAYE: ${slip.paye}`,
            `Housing: ${cents(slip.housing_employee + slip.housing_employer)}`,
          ),
        ],
      })}
    />
  );
}
