/*
 * Covers what stands behind a payroll: the employer's details, the salary structures and the
 * statutory rates. The settings can be edited; the other two are for reading. The settings form is
 * built inside the loaded block, so it starts from the stored record, or from an empty one if the
 * answer has none, and company name is the one field with a required message. In a structure, a
 * missing basic percentage counts as 1, and an allowance is printed as a percentage or as money
 * according to its type.
 */
import { EntryForm, Lines, Loaded, money, Note, Page, RecordList, useLoad } from '../../kit';
import { payslipRates, payslipSettings, payslipSettingsUpdate, payslipStructures } from './calls';
import { amounts, percent } from './looks';

/** The employer's own record. */
export const CompanySettingsScreen = () => (
  <Page title="Company settings">
    <Loaded load={useLoad(payslipSettings)}>
      {({ settings = {} }) => (
        <EntryForm
          fields={{
            company_name: { label: 'Company name *', need: 'Company name is required' },
            kra_pin: { label: 'KRA PIN', kind: 'reference' },
            nssf_employer_number: { label: 'NSSF employer number' },
            shif_employer_code: { label: 'SHIF employer code' },
            physical_address: { label: 'Physical address' },
            payment_day: { label: 'Payment day (1-28)', kind: 'whole', usual: 25 },
            payroll_month_end: { label: 'Payroll month end (25-30)', kind: 'whole', usual: 30 },
            filing_reminder_days: {
              label: 'Filing reminder days (1-7)',
              kind: 'whole',
              usual: 3,
            },
          }}
          record={settings}
          call={payslipSettingsUpdate}
          button="Save"
          refused="Failed to save settings"
          done={() => ['Saved', 'Company settings updated']}
        />
      )}
    </Loaded>
  </Page>
);

/** How a gross salary is made up. */
export const SalaryStructuresScreen = () => (
  <RecordList
    title="Salary structures"
    load={useLoad(payslipStructures)}
    rows={answer => answer.structures}
    empty="No salary structures configured"
    row={({ id, name, basic_percentage, allowances = [], active }) => ({
      key: id,
      title: name,
      lines: [
        `Basic: ${percent(basic_percentage || 1)} of gross`,
        allowances.length ? 'Allowances:' : undefined,
        ...allowances.map(
          ({ name, type, value }) =>
            `${name}: ${type === 'percentage' ? percent(value) : money(value)}`,
        ),
      ],
      pill: active ? { text: 'Active', ink: 'good' } : { text: 'Inactive', ink: 'bad' },
    })}
  />
);

/** The rates that every payroll is worked out with. */
export function StatutoryRatesScreen() {
  // A band whose max is 0 or missing has no upper end: min 100 with max 200 shows two amounts,
  // while min 200 with max 0 ends in "Above". Under the other rates, money rows and percentage
  // rows are built differently and spread into one list, so their order in the code is the order
  // on screen. SHIF passes 2 to percent where NSSF, the levy and the bands pass 1; the preview
  // screen labels it 2.75%, a figure with two decimals.
  const load = useLoad(payslipRates);
  // Read here as well as in the loaded block because the line under the title lies outside that
  // block. Until the rates arrive there is no such line. Rates without an effective date show
  // "Effective from --", and an answer without rates gives the note that none are configured.
  const current = load.data?.rates;
  return (
    <Page
      title="Statutory rates"
      line={current && `Effective from ${current.effective_date || '--'}`}
    >
      <Loaded load={load}>
        {({ rates }) =>
          rates ? (
            <>
              <Note>
                These rates are system-managed and update with module upgrades when Kenya rates
                change.
              </Note>
              <Lines
                label="PAYE BANDS (Progressive tax)"
                lines={(rates.paye_bands ?? []).map(({ min, max, rate }) => ({
                  label: `${money(min)} - ${max > 0 ? money(max) : 'Above'}`,
                  value: percent(rate, 1),
                }))}
              />
              <Lines
                label="OTHER RATES"
                lines={[
                  ...amounts(['Personal relief', rates.personal_relief]),
                  { label: 'NSSF rate', value: percent(rates.nssf_rate, 1) },
                  ...amounts(
                    ['NSSF Tier I limit', rates.nssf_tier1_limit],
                    ['NSSF Tier II limit', rates.nssf_tier2_limit],
                  ),
                  { label: 'SHIF rate', value: percent(rates.shif_rate, 2) },
                  ...amounts(['SHIF minimum', rates.shif_min]),
                  { label: 'Housing Levy rate', value: percent(rates.housing_levy_rate, 1) },
                  { label: 'Insurance relief rate', value: percent(rates.insurance_relief_rate) },
                  ...amounts(
                    ['Insurance relief cap', rates.insurance_relief_cap],
                    ['Mortgage relief cap', rates.mortgage_relief_cap],
                    ['Disability exemption cap', rates.disability_exemption_cap],
                  ),
                ]}
              />
            </>
          ) : (
            <Note>No statutory rates configured</Note>
          )
        }
      </Loaded>
    </Page>
  );
}
