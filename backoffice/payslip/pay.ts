import { sum } from '../../src/kit/format';
import type { Preview, PreviewEntry, Rates } from '../../src/verticals/payslip/calls';

export const RATES: Rates = {
  effective_date: '2026-02-01',
  paye_bands: [
    { min: 0, max: 24000, rate: 0.1 },
    { min: 24000, max: 32333, rate: 0.25 },
    { min: 32333, max: 500000, rate: 0.3 },
    { min: 500000, max: 800000, rate: 0.325 },
    { min: 800000, max: 0, rate: 0.35 },
  ],
  personal_relief: 2400,
  nssf_rate: 0.06,
  nssf_tier1_limit: 9000,
  nssf_tier2_limit: 108000,
  shif_rate: 0.0275,
  shif_min: 300,
  housing_levy_rate: 0.015,
  insurance_relief_rate: 0.15,
  insurance_relief_cap: 5000,
  mortgage_relief_cap: 30000,
  disability_exemption_cap: 150000,
};

/** Whole shillings, halves up; `toFixed` first, because 0.015 of 45,100 is 676.4999999999999. */
const part = (amount: number, rate: number) => Math.round(Number((amount * rate).toFixed(6)));

const bandsOf = (taxable: number) =>
  RATES.paye_bands
    .map(({ min, max, rate }) => {
      const within = Math.max(0, Math.min(taxable, max || taxable) - min);
      return { rate, taxable: within, tax: part(within, rate) };
    })
    .filter(band => band.taxable > 0);

const taxOn = (taxable: number) => sum(bandsOf(taxable), band => band.tax);

/**
 * From gross to net: the one calculation behind the preview, the runs, the payslips, the returns and the
 * certificates. Every part is a whole shilling, so that all sums are, too.
 */
export function payOf(entry: PreviewEntry): Preview {
  const { gross, insurance_premium, mortgage_interest, disability_exempt } = entry;
  const nssf_tier1 = part(Math.min(gross, RATES.nssf_tier1_limit), RATES.nssf_rate);
  const nssf_employee = part(Math.min(gross, RATES.nssf_tier2_limit), RATES.nssf_rate);
  const housing_levy = part(gross, RATES.housing_levy_rate);
  // The smallest contribution can be more than a day's pay leaves.
  const shif = Math.min(
    Math.max(RATES.shif_min, part(gross, RATES.shif_rate)),
    gross - nssf_employee - housing_levy,
  );
  const taxable_income = gross - nssf_employee - shif;

  // Income that is exempt, and interest that is paid, lower the tax by what they would have cost.
  const exempt = disability_exempt ? RATES.disability_exemption_cap : 0;
  const afterExempt = Math.max(0, taxable_income - exempt);
  const interest = Math.min(mortgage_interest, RATES.mortgage_relief_cap);
  const afterInterest = Math.max(0, afterExempt - interest);
  const paye_gross = taxOn(taxable_income);
  const insurance_relief = Math.min(
    part(insurance_premium, RATES.insurance_relief_rate),
    RATES.insurance_relief_cap,
  );
  const paye_net = Math.max(0, taxOn(afterInterest) - RATES.personal_relief - insurance_relief);

  return {
    gross,
    nssf_tier1,
    nssf_tier2: nssf_employee - nssf_tier1,
    nssf_employee,
    shif,
    taxable_income,
    paye_bands: bandsOf(taxable_income),
    paye_gross,
    personal_relief: RATES.personal_relief,
    insurance_relief,
    mortgage_relief: taxOn(afterExempt) - taxOn(afterInterest),
    disability_exemption: paye_gross - taxOn(afterExempt),
    paye_net,
    housing_levy_employee: housing_levy,
    net_pay: taxable_income - paye_net - housing_levy,
    nssf_employer: nssf_employee,
    housing_levy_employer: housing_levy,
    employer_cost: gross + nssf_employee + housing_levy,
  };
}
