/*
 * Lets somebody choose an employee and a year and shows that year's certificate. The fields make
 * up what is wanted, the button copies it into what is asked, and only the copy is loaded. The
 * result shows just while the two agree, so a certificate never stands under fields that say
 * something else.
 */
import { useState } from 'react';
import {
  Button,
  choicesOf,
  FormCard,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  Rows,
  useFields,
  useLoad,
} from '../../kit';
import { payslipEmployees, payslipP9a } from './calls';
import { amounts, thisYear } from './looks';

/** What an employee earned and paid in tax in one year, month by month. */
export function P9AScreen({ employeeId }: { employeeId?: number }) {
  const list = useLoad(payslipEmployees);
  // Empty while the list loads, so the form can be drawn at once and gets its choices later.
  const employees = list.data?.employees ?? [];
  const { fields, typed } = useFields(
    {
      employee_id: {
        label: 'Employee',
        options: choicesOf(employees),
        start: employeeId ?? employees[0]?.id ?? '',
      },
      year: { label: 'Year', kind: 'whole', start: thisYear(), stays: true },
    },
    {},
    employeeId,
  );
  const { employee_id, year } = typed;
  // Undefined until both are filled in, which also disables the button.
  const wanted = employee_id && year ? { employee_id, year } : undefined;
  // A copy from the moment of pressing. Loading `wanted` directly would send a request for each
  // change in the fields.
  const [asked, setAsked] = useState<typeof wanted>();
  // The null stands for having asked nothing yet.
  const certificate = useLoad(payslipP9a, asked ?? null);
  // Compared as text because `wanted` is a new object on each render and `===` would fail. With
  // 2025 asked and 2026 typed they differ: the old result hides, and the button asks anew instead
  // of reloading.
  const isShown = JSON.stringify(asked) === JSON.stringify(wanted);
  return (
    <Page title="P9A Tax Certificate">
      <Loaded load={list} />
      <FormCard>
        {fields}
        <Button
          label="Generate P9A"
          busyLabel="Loading..."
          busy={certificate.waiting}
          disabled={!wanted}
          onPress={() => (isShown ? certificate.reload() : setAsked(wanted))}
        />
      </FormCard>
      {asked && isShown ? (
        <Loaded load={certificate}>
          {({ p9a_data }) =>
            p9a_data ? (
              <>
                <Rows
                  label={`${p9a_data.employee_name} — ${p9a_data.year}`}
                  rows={[
                    { title: `KRA PIN: ${p9a_data.kra_pin || '--'}` },
                    ...(p9a_data.monthly ?? []).map(({ month, gross, paye_net }) => ({
                      title: month,
                      right: `Gross: ${money(gross)}`,
                      under: `PAYE: ${money(paye_net)}`,
                    })),
                  ]}
                />
                {p9a_data.totals ? (
                  <Lines
                    label="Annual totals"
                    lines={amounts(
                      ['Total gross', p9a_data.totals.gross],
                      ['Total PAYE', p9a_data.totals.paye],
                      ['Total NSSF', p9a_data.totals.nssf],
                      ['Total SHIF', p9a_data.totals.shif],
                      ['Total Housing', p9a_data.totals.housing],
                      ['Total net', p9a_data.totals.net, 'strong'],
                    )}
                  />
                ) : null}
              </>
            ) : (
              <Note>{`No P9A for ${year}`}</Note>
            )
          }
        </Loaded>
      ) : null}
    </Page>
  );
}
