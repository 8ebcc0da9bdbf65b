/*
 * Lists payslips, for everybody or for the person signed in, and opens one to read or send as a
 * PDF. Either list hands a payslip id to the detail screen, which loads the record afresh instead
 * of reusing the list's row. The detail screen adds up nothing itself: gross, net pay and employer
 * cost arrive as fields of the loaded payslip and are laid out in blocks. Sharing starts again
 * from the id, fetches the PDF and passes it on to be shared.
 */
import { useState } from 'react';
import { Refusal } from '../../api/call';
import {
  Button,
  Lines,
  Loaded,
  money,
  Note,
  notice,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  said,
  useLoad,
} from '../../kit';
import { payslipAll, payslipDetail, payslipMine, payslipPdf } from './calls';
import { sharePdf } from './files';
import { amounts, grossAndNet, reliefs } from './looks';

/**
 * The search looks at both the name and the month, since this list mixes employees and months. The
 * hook inside the props runs on every render and must stay unconditional.
 */
export const AllPayslipsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="All payslips"
    load={useLoad(payslipAll)}
    rows={answer => answer.payslips}
    empty="No payslips yet. Run payroll first."
    search={{ hint: 'Search a name or month', texts: one => [one.employee_name, one.month] }}
    row={payslip => ({
      key: payslip.id,
      title: payslip.employee_name,
      lines: [payslip.month],
      ...grossAndNet(payslip),
      // The key payslipId has to match the prop of DetailScreen and the ids entry in the screen
      // table.
      onPress: () => go('payslip-detail', { payslipId: payslip.id }),
    })}
  />
);

/**
 * No employee id is sent, so whose payslips come back is settled by the call. The month is the
 * title here because it is what tells the rows apart.
 */
export const MyPayslipsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="My payslips"
    load={useLoad(payslipMine)}
    rows={answer => answer.payslips}
    empty="No payslips available"
    row={payslip => ({
      key: payslip.id,
      title: payslip.month,
      ...grossAndNet(payslip),
      onPress: () => go('payslip-detail', { payslipId: payslip.id }),
    })}
  />
);

/** One employee's pay for one month, to read and to send. */
export function DetailScreen({ payslipId }: { payslipId: number }) {
  // One load feeds both the page header and the body. Overtime, bonus and voluntary deductions
  // pass false in place of a row unless they are above zero: a bonus of 0 gives no line, a bonus
  // of 500 does.
  const detail = useLoad(payslipDetail, { payslip_id: payslipId });
  // Undefined until the answer is in, and empty if no payslip was found. The title then falls back
  // to "Payslip", and the Share button is held back.
  const payslip = detail.data?.payslip;
  return (
    <Page
      title={payslip?.employee_name ?? 'Payslip'}
      line={payslip && `Payslip for ${payslip.month}`}
      action={payslip && <SharePayslip id={payslipId} />}
    >
      <Loaded load={detail}>
        {({ payslip }) =>
          payslip ? (
            <>
              <Lines
                label="EARNINGS"
                lines={amounts(
                  ['Basic salary', payslip.basic_salary],
                  payslip.overtime > 0 && ['Overtime', payslip.overtime],
                  payslip.bonus > 0 && ['Bonus', payslip.bonus],
                  ['Gross pay', payslip.gross, 'strong'],
                )}
              />
              <Lines
                label="DEDUCTIONS"
                lines={amounts(
                  ['NSSF (employee)', payslip.nssf_employee],
                  ['SHIF', payslip.shif],
                  ['PAYE', payslip.paye_net],
                  ['Housing Levy', payslip.housing_levy_employee],
                  payslip.voluntary_deductions_total > 0 && [
                    'Voluntary',
                    payslip.voluntary_deductions_total,
                  ],
                )}
              />
              <StatGrid
                stats={[{ label: 'NET PAY', value: money(payslip.net_pay), tone: 'good' }]}
              />
              <Lines
                label="EMPLOYER COST"
                lines={amounts(
                  ['NSSF (employer)', payslip.nssf_employer],
                  ['Housing Levy (employer)', payslip.housing_levy_employer],
                  ['Total employer cost', payslip.employer_cost, 'strong'],
                )}
              />
              <Lines
                label="TAX COMPUTATION"
                lines={[
                  ...amounts(
                    ['Taxable income', payslip.taxable_income],
                    ['Gross PAYE', payslip.paye_gross],
                  ),
                  ...reliefs(
                    ['Personal relief', payslip.personal_relief, 'always'],
                    ['Insurance relief', payslip.insurance_relief],
                    ['Mortgage relief', payslip.mortgage_relief],
                  ),
                  ...amounts(['Net PAYE', payslip.paye_net, 'strong']),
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

function SharePayslip({ id }: { id: number }) {
  const [busy, setBusy] = useState(false);
  // Fetching the PDF and sharing it sit in one try, so a failure in either ends in the same
  // notice.
  const send = async () => {
    setBusy(true);
    try {
      const { filename, pdf_base64 } = await payslipPdf({ payslip_id: id });
      const how = await sharePdf(filename, pdf_base64);
      // An empty result from sharePdf passes without a message.
      if (how) said(how, 'Payslip generated');
    } catch (error) {
      // A Refusal shows its own message if it has one; other errors get the general text.
      notice('Error', (error instanceof Refusal && error.message) || 'Failed to generate payslip');
    }
    // Reached after success and failure alike, because the catch swallows the error. Without it
    // the button would stay busy.
    setBusy(false);
  };
  return <Button small label="Share" busyLabel="Sharing..." busy={busy} onPress={send} />;
}
