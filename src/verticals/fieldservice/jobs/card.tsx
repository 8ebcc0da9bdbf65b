/*
 * Loads one job and shows its details, parts and corrections, with the buttons that move it on.
 * The job's state decides which step is offered, and a paid or voided job loses both the actions
 * and the part form. The part form belongs to JobCardScreen, but the name typed there is passed
 * down to Actions, so that a payment can ask about it first. All saves are keyed by the job's id.
 */
import {
  Button,
  ButtonRow,
  cents,
  FormCard,
  Loaded,
  money,
  Page,
  Pill,
  Rows,
  type ScreenProps,
  SectionLabel,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import type { Method } from '../calls';
import { stateBadge } from '../looks';
import { fieldJob, fieldJobPart, fieldJobPay, fieldJobState, fieldJobVoid } from './calls';

/**
 * Only the name is required. An empty cost or selling price counts as 0, so a part can be added by
 * its name alone.
 */
const PART = {
  name: { label: 'Part name', need: true },
  cost_price: { label: 'Cost', kind: 'amount', ifEmpty: 0 },
  sell_price: { label: 'Sell', kind: 'amount', ifEmpty: 0 },
} as const;

/** One job, from the first visit to the payment. */
export function JobCardScreen({ jobId: id, me }: ScreenProps & { jobId: number }) {
  // The margin on this card is parts_charged less parts_cost: 1,200 - 450.50 gives KSh 749.50.
  const load = useLoad(fieldJob, { id });
  // These are taken out here because the page title, the pill and the actions need them outside
  // the details; until the data is there the title says "Job".
  const { reference = 'Job', state = '', customer_name } = load.data ?? {};
  // Every state but these two counts as open. An invoiced job therefore still takes parts and can
  // be voided, although Actions has no next step for it.
  const isOpen = !['paid', 'voided'].includes(state);
  const part = useFields(PART, undefined, id);
  // The + button is given false while the fields are waiting, then whatever is missing, and only
  // after that a part to send. That part has the job's id, a quantity of 1 and the typed values,
  // so two of a kind are added by two entries.
  const add = useSave(fieldJobPart, { form: part.form });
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
            {isOpen ? (
              <Actions
                id={id}
                state={state}
                me={me}
                called={`${reference} for ${customer_name}`}
                part={part.typed.name}
              />
            ) : null}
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
                {part.fields}
                <Button
                  label="+"
                  whose="part"
                  {...add.button(
                    !part.isWaiting && (part.missing ?? { id, quantity: 1, ...part.typed }),
                    id,
                  )}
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

interface ActionsProps extends Pick<ScreenProps, 'me'> {
  id: number;
  state: string;
  /**
   * Names the job in the questions: the reference, then "for" and the customer.
   */
  called: string;
  /** The name of a part that is still typed. */
  part: string;
}

/** The next step, which ends with the payment. */
function Actions({ id, state, me, called, part }: ActionsProps) {
  const step = useSave(fieldJobState);
  // Payment asks first only if a part's name is still typed, because the form for it disappears
  // with the payment. With no name typed it is sent straight away.
  const pay = useSave(fieldJobPay);
  const drop = useSave(fieldJobVoid);
  // One save under way for this job blocks all buttons, so that it can not be voided while its
  // payment is being sent. In the buttons below, disabled stands after the spread and so wins over
  // any value from there.
  const disabled = [step, pay, drop].some(save => save.sending(id));
  // A paid job takes no more parts.
  const paidBy = (method: Method) =>
    pay.button(
      { id, method },
      id,
      part && ['Part Not Added?', `"${part}" is still typed under ${called}.`, 'Paid Without It'],
    );
  // Shared by new and dispatched, so work can begin on a job that was never sent to anybody.
  const start = { label: 'Start', ...step.button({ id, state: 'in_progress' }, id) };
  // A state without an entry, such as invoiced, gets no step button, and Void is left as the only
  // action.
  const steps: Record<string, (typeof start)[]> = {
    new: [start],
    dispatched: [start],
    in_progress: [
      {
        label: 'Complete',
        ...step.button({ id, state: 'done' }, id, [
          'Complete Job',
          `Complete ${called}?`,
          'Complete',
        ]),
      },
    ],
    done: [
      { label: 'Paid Cash', ...paidBy('cash') },
      { label: 'Paid M-Pesa', ...paidBy('mpesa') },
    ],
  };
  // A missing role is treated like the owner's. Anybody else is written into the reason by name,
  // so Kevin Mutua's void reads "Voided by Kevin Mutua".
  const by = !me?.role || me.role === 'owner' ? 'owner' : me.name;
  return (
    <>
      <SectionLabel>Actions</SectionLabel>
      <ButtonRow>
        {steps[state]?.map(button => (
          <Button key={button.label} {...button} disabled={disabled} />
        ))}
        <Button
          secondary
          danger
          label="Void"
          {...drop.button({ id, reason: `Voided by ${by}` }, id, [
            'Void Job',
            `${called}. Are you sure?`,
            'Void',
          ])}
          disabled={disabled}
        />
      </ButtonRow>
    </>
  );
}
