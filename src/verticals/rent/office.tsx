import { useState } from 'react';
import { View } from 'react-native';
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
  SectionLabel,
  Sheet,
  said,
  titled,
  today,
  useFields,
  useLoad,
  useOpenHere,
  useSave,
} from '../../kit';
import {
  type InvoiceRun,
  type Rules,
  rentInvoices,
  rentRules,
  rentRulesSave,
  rentStaffSave,
} from './calls';

/** Bills a month. */
export function GenerateInvoicesScreen() {
  const [run, setRun] = useState<InvoiceRun & { period: string }>();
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

const RULES = {
  due_day: { label: 'Due day of month (1-28)', kind: 'whole', start: 1, ifEmpty: 1 },
  grace_days: { label: 'Grace days', kind: 'whole', start: 5, ifEmpty: 5 },
  late_fee_type: {
    label: 'Fee type',
    options: ['flat', 'percentage', 'per_day'] as string[],
    start: 'flat',
  },
  late_fee_amount: { label: 'Fee amount', kind: 'amount', start: 500, ifEmpty: 500 },
  paybill: { label: 'M-Pesa Paybill', hint: 'e.g. 123456' },
  receipt_header: { label: 'Receipt header', hint: 'Business name for receipts' },
} as const;

function RulesForm({ rules }: { rules: Partial<Rules> }) {
  const { fields, typed, isReadable, form } = useFields(RULES, rules);
  const [dueDay, graceDays, feeType, feeAmount, ...business] = fields;
  const save = useSave(rentRulesSave, {
    form,
    done: () => {
      said('Rules saved');
    },
  });
  return (
    <>
      <View>
        <SectionLabel>Billing</SectionLabel>
        <FormCard>{dueDay}</FormCard>
      </View>
      <View>
        <SectionLabel>Late Fees</SectionLabel>
        <FormCard>
          {graceDays}
          {feeType}
          {feeAmount}
        </FormCard>
      </View>
      <View>
        <SectionLabel>Business</SectionLabel>
        <FormCard>{business}</FormCard>
      </View>
      <Button label="Save Rules" {...save.button(isReadable && typed)} />
    </>
  );
}

/** When rent is due, what comes on top when it is late, and who collects it. */
export function RulesAndRatesScreen({ me }: ScreenProps) {
  const loaded = useLoad(rentRules);
  const [open, setOpen] = useOpenHere();
  return (
    <Page title="Rules & Rates">
      <Loaded load={loaded}>
        {({ staff = [], ...rules }) => (
          <>
            <RulesForm rules={rules} />
            {may('owner', me) ? (
              <>
                <Rows
                  label="Staff"
                  rows={staff.map(({ id, name, role }) => ({
                    key: id,
                    title: name,
                    right: titled(role),
                  }))}
                />
                <Button secondary label="+ Add Staff" onPress={() => setOpen('staff')} />
              </>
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
