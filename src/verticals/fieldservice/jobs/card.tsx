import {
  Button,
  ButtonRow,
  cents,
  EntryForm,
  FormCard,
  Loaded,
  may,
  money,
  Page,
  Pill,
  Rows,
  type ScreenProps,
  SectionLabel,
  useLoad,
  useSave,
} from '../../../kit';
import { stateBadge } from '../looks';
import { fieldJob, fieldJobPart, fieldJobPay, fieldJobState, fieldJobVoid } from './calls';

/** One job, from the first visit to the payment. */
export function JobCardScreen({ jobId: id, me }: ScreenProps & { jobId: number }) {
  const load = useLoad(fieldJob, { id });
  const { reference = 'Job', state = '' } = load.data ?? {};
  const isOpen = !['paid', 'voided'].includes(state);
  return (
    <Page title={reference} action={state && <Pill {...stateBadge(state)} />}>
      <Loaded load={load}>
        {({ parts = [], parts_charged = 0, parts_cost = 0, corrections = [], ...job }) => (
          <>
            <Rows
              rows={[
                { over: 'Customer', title: job.customer_name ?? '' },
                { over: 'Service', title: job.service_name ?? '' },
                { over: 'Address', title: job.site_address || 'N/A' },
                { over: 'Description', title: job.description || 'N/A' },
                { title: 'Amount', right: money(job.actual_amount), rightTone: 'good' },
                job.technician_name && { over: 'Technician', title: job.technician_name },
              ]}
            />
            {isOpen ? <Actions id={id} state={state} me={me} /> : null}
            <Rows
              label={`Parts (${parts.length})`}
              rows={[
                ...parts.map(part => ({
                  key: part.id,
                  title: `${part.name} x${part.quantity}`,
                  lines: [`Cost: ${part.cost_price}`],
                  right: `Sell: ${part.sell_price}`,
                  rightTone: 'good',
                })),
                { title: `Parts margin: ${money(cents(parts_charged - parts_cost))}` },
              ]}
            />
            {isOpen ? (
              <FormCard>
                <EntryForm
                  id={id}
                  fields={{
                    name: { label: 'Part name', need: 'Which part?' },
                    cost_price: { label: 'Cost', kind: 'amount', ifEmpty: 0 },
                    sell_price: { label: 'Sell', kind: 'amount', ifEmpty: 0 },
                  }}
                  call={fieldJobPart}
                  entry={part => ({ id, quantity: 1, ...part })}
                  button="Add part"
                />
              </FormCard>
            ) : null}
            {corrections.length ? (
              <Rows
                label="Corrections"
                rows={corrections.map(({ id, reason, corrected_by }) => ({
                  key: id,
                  title: reason,
                  lines: [`by ${corrected_by}`],
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** The next step, which ends with the payment. */
function Actions({ id, state, me }: Pick<ScreenProps, 'me'> & { id: number; state: string }) {
  const step = useSave(fieldJobState);
  const pay = useSave(fieldJobPay);
  const drop = useSave(fieldJobVoid);
  const disabled = [step, pay, drop].some(save => save.sending(id));
  const start = { label: 'Start', ...step.button({ id, state: 'in_progress' }, id) };
  const steps: Record<string, (typeof start)[]> = {
    new: [start],
    dispatched: [start],
    in_progress: [{ label: 'Complete', ...step.button({ id, state: 'done' }, id) }],
    done: [
      { label: 'Paid Cash', ...pay.button({ id, method: 'cash' }, id) },
      { label: 'Paid M-Pesa', ...pay.button({ id, method: 'mpesa' }, id) },
    ],
  };
  const next = steps[state] ?? [];
  const mayVoid = may(state === 'invoiced' ? 'business' : 'day', me);
  const by = !me?.role || me.role === 'owner' ? 'owner' : me.name;
  if (!next.length && !mayVoid) return null;
  return (
    <>
      <SectionLabel>Actions</SectionLabel>
      <ButtonRow>
        {next.map(button => (
          <Button key={button.label} {...button} disabled={disabled} />
        ))}
        {mayVoid ? (
          <Button
            secondary
            danger
            label="Void"
            {...drop.button({ id, reason: `Voided by ${by}` }, id, [
              'Void Job',
              'Are you sure?',
              'Void',
            ])}
            disabled={disabled}
          />
        ) : null}
      </ButtonRow>
    </>
  );
}
