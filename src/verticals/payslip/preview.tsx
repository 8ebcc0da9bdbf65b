/*
 * Shows what remains of a typed gross salary, from the gross down to net pay and the employer's
 * cost. The form fields feed a load, and the answer is laid out in the order of the sum: NSSF and
 * SHIF come off the gross to give taxable income, the bands give gross PAYE, and the reliefs bring
 * that to net PAYE. The arithmetic is done behind the call, so the percentages in the headings are
 * plain text and do not follow a change of rates.
 */
import { Lines, Loaded, money, Page, SectionLabel, StatGrid, useFields, useLoad } from '../../kit';
import { payslipPreview } from './calls';
import { amounts, percent, reliefs } from './looks';

/** What a gross salary comes to. */
export function GrossToNetScreen() {
  // A blank premium or mortgage interest counts as 0, so the gross is the one amount that must be
  // typed. With 50000 as gross and the other two left blank, the call is sent 50000, 0 and 0.
  const { fields, typed, isReadable } = useFields({
    gross: { label: 'Gross salary (KSh)', kind: 'whole', hint: 'e.g. 50000', big: true },
    insurance_premium: {
      label: 'Insurance premium (KSh/month)',
      kind: 'whole',
      ifEmpty: 0,
      hint: '0',
    },
    mortgage_interest: {
      label: 'Mortgage interest (KSh/month)',
      kind: 'whole',
      ifEmpty: 0,
      hint: '0',
    },
    disability_exempt: { label: 'Disability exemption', kind: 'toggle' },
  });
  const { gross } = typed;
  // Passes null instead of arguments while the form cannot be read or the gross is blank or 0.
  // Writing gross again after the spread gives the type checker the value already tested as
  // present, where typed alone still allows it to be empty.
  const preview = useLoad(payslipPreview, isReadable && gross ? { ...typed, gross } : null);
  return (
    <Page title="Payslip preview" line="Type a gross salary to see the full breakdown">
      {fields}
      <Loaded load={preview}>
        {pay => (
          <>
            <SectionLabel>Breakdown</SectionLabel>
            <Lines label="EARNINGS" lines={amounts(['Gross pay', pay.gross, 'strong'])} />
            <Lines
              label="NSSF (6%)"
              lines={amounts(
                ['Tier I', pay.nssf_tier1],
                ['Tier II', pay.nssf_tier2],
                ['Total NSSF (employee)', pay.nssf_employee, 'strong'],
              )}
            />
            <Lines label="SHIF (2.75%)" lines={amounts(['SHIF', pay.shif, 'strong'])} />
            <Lines
              label="TAXABLE INCOME"
              lines={amounts(['Gross - NSSF - SHIF', pay.taxable_income, 'strong'])}
            />
            <Lines
              label="PAYE (progressive bands)"
              lines={[
                ...(pay.paye_bands ?? []).map(({ rate, taxable, tax }) => ({
                  label: `${percent(rate, 1)} on ${money(taxable)}`,
                  value: money(tax),
                })),
                ...amounts(['Gross PAYE', pay.paye_gross, 'strong']),
                ...reliefs(
                  ['Less personal relief', pay.personal_relief, 'always'],
                  ['Less insurance relief', pay.insurance_relief],
                  ['Less mortgage relief', pay.mortgage_relief],
                  ['Less disability exemption', pay.disability_exemption],
                ),
                ...amounts(['Net PAYE', pay.paye_net, 'strong']),
              ]}
            />
            <Lines
              label="HOUSING LEVY (1.5%)"
              lines={amounts(['Employee', pay.housing_levy_employee])}
            />
            <StatGrid stats={[{ label: 'NET PAY', value: money(pay.net_pay), tone: 'good' }]} />
            <Lines
              label="EMPLOYER COST"
              lines={amounts(
                ['Gross', pay.gross],
                ['+ NSSF employer', pay.nssf_employer],
                ['+ Housing Levy employer', pay.housing_levy_employer],
                ['TOTAL COST', pay.employer_cost, 'strong'],
              )}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
