/*
 * Covers the office side of rent: billing a month, and setting the rules and the staff. The
 * invoice screen sends a month, keeps the server's answer in state and draws the counts and errors
 * from it. The rules screen loads one answer and splits it, the rules going into a form and the
 * staff into a list below. Adding staff opens a separate form in a sheet, offered only to those
 * whom the staff call admits.
 */
import { useState } from 'react';
import {
  Button,
  EntryForm,
  FormCard,
  Lines,
  Loaded,
  may,
  Note,
  Page,
  Rows,
  type ScreenProps,
  Sheet,
  titled,
  today,
  useLoad,
  useOpenHere,
  words,
} from '../../kit';
import { type InvoiceRun, rentInvoices, rentRules, rentRulesSave, rentStaffSave } from './calls';

/** Bills a month. */
export function GenerateInvoicesScreen() {
  // Undefined until a run has finished, which is also what hides the result. The period is stored
  // with it because the answer holds only counts and errors.
  const [run, setRun] = useState<InvoiceRun & { period: string }>();
  // The month starts as the first seven characters of today's date, so 2026-08-14 gives 2026-08;
  // after a run, the start is the month just billed. The errors list is optional, and its block
  // appears only when it has entries.
  return (
    <Page title="Generate Invoices">
      <FormCard>
        <EntryForm
          fields={{
            period: {
              label: 'Period',
              hint: 'YYYY-MM (e.g. 2026-08)',
              start: run?.period ?? today().slice(0, 7),
              need: 'Which month is it for?',
            },
          }}
          call={rentInvoices}
          button="Generate Invoices"
          busyLabel="Generating..."
          done={(answer, { period }) => {
            // Uses the period that was submitted, so the result keeps naming the month that was
            // billed even if the field is edited afterwards. A second run replaces the first
            // result.
            setRun({ ...answer, period });
            return ['The invoice run is done', period];
          }}
        >
          <Note>
            This will create an invoice for every active tenant who does not already have one for
            this period.
          </Note>
        </EntryForm>
      </FormCard>
      {run ? (
        <>
          <Lines
            label={`Result · ${run.period}`}
            lines={[
              { label: 'Generated', value: run.generated },
              { label: 'Skipped (already invoiced)', value: run.skipped },
            ]}
          />
          {run.errors?.length ? (
            <Rows
              label="Errors"
              rows={run.errors.map(({ tenant, reason }) => ({
                title: tenant,
                under: reason,
                underTone: 'bad',
              }))}
            />
          ) : null}
        </>
      ) : null}
    </Page>
  );
}

/** When rent is due, what comes on top when it is late, and who collects it. */
export function RulesAndRatesScreen({ me }: ScreenProps) {
  // The answer carries the staff along with the rules. Taking `staff` out first leaves `rules` as
  // the form's record, which fits rentRulesSave, since that call takes the rules alone.
  const loaded = useLoad(rentRules);
  // Any value opens the sheet and undefined closes it; 'staff' is the only one set here. The sheet
  // stands outside Loaded, so it is drawn by this value and not by the state of the rules load.
  const [open, setOpen] = useOpenHere();
  // The role options show "Caretaker" but send 'attendant', because the staff call accepts only
  // 'attendant' or 'supervisor'; change the label freely, not the value. The due day, grace days
  // and fee amount each repeat their start in ifEmpty (1, 5 and 500), so keep the pairs equal when
  // changing a default.
  return (
    <Page title="Rules & Rates">
      <Loaded load={loaded}>
        {({ staff = [], ...rules }) => (
          <>
            <FormCard>
              <EntryForm
                record={rules}
                fields={{
                  due_day: {
                    heading: 'Billing',
                    label: 'Due day of month (1-28)',
                    kind: 'whole',
                    start: 1,
                    ifEmpty: 1,
                  },
                  grace_days: {
                    heading: 'Late Fees',
                    label: 'Grace days',
                    kind: 'whole',
                    start: 5,
                    ifEmpty: 5,
                  },
                  late_fee_type: {
                    label: 'Fee type',
                    options: ['flat', 'percentage', 'per_day'].map(value => ({
                      value,
                      label: words(value),
                    })),
                    start: 'flat',
                  },
                  late_fee_amount: {
                    label: 'Fee amount',
                    kind: 'amount',
                    start: 500,
                    ifEmpty: 500,
                  },
                  paybill: { heading: 'Business', label: 'M-Pesa Paybill', hint: 'e.g. 123456' },
                  receipt_header: { label: 'Receipt header', hint: 'Business name for receipts' },
                }}
                call={rentRulesSave}
                button="Save Rules"
                done={() => ['Rules saved']}
              />
            </FormCard>
            <Rows
              label="Staff"
              rows={staff.map(({ id, name, role }) => ({
                key: id,
                title: name,
                right: titled(role),
              }))}
            />
            {may(rentStaffSave.for, me) ? (
              <Button secondary label="+ Add Staff" onPress={() => setOpen('staff')} />
            ) : null}
          </>
        )}
      </Loaded>
      {open ? (
        <Sheet title="Add Staff" onClose={() => setOpen(undefined)}>
          <EntryForm
            fields={{
              name: { label: 'Name', kind: 'name', need: 'Enter the name' },
              phone: { label: 'Phone', kind: 'phone' },
              role: {
                label: 'Role',
                options: [
                  { value: 'attendant', label: 'Caretaker' },
                  { value: 'supervisor', label: 'Supervisor' },
                ],
                start: 'attendant',
              },
              pin: { label: 'PIN (4 digits)', kind: 'pin' },
            }}
            call={rentStaffSave}
            button="Save"
            onClose={() => setOpen(undefined)}
          />
        </Sheet>
      ) : null}
    </Page>
  );
}
