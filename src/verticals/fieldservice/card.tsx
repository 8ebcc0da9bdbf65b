/*
 * Shows one job and offers the steps that its state and the user's rights allow. A job goes from
 * new or dispatched to in progress, then to done, and is paid from there either directly or after
 * an invoice. The saves made here are given the same reload, so the card takes its new state from
 * the server and does not work it out itself. Parts are added in a form of their own, which fills
 * in prices from the store.
 */
import { useState } from 'react';
import {
  ask,
  Button,
  ButtonRow,
  cents,
  EntryForm,
  FormCard,
  formatDay,
  Loaded,
  LoadFailure,
  may,
  money,
  Note,
  Page,
  Pill,
  Rows,
  type ScreenProps,
  SectionLabel,
  today,
  useLoad,
  useSave,
} from '../../kit';
import {
  fieldJob,
  fieldJobPart,
  fieldJobPartOff,
  fieldJobPay,
  fieldJobPayment,
  fieldJobState,
  fieldJobVoid,
  fieldPartsStock,
  type Part,
} from './calls';
import { useDispatch } from './crew';
import { callTo, stateBadge } from './looks';

/**
 * Completes two sentences, "Paid in cash" and "It was paid by M-Pesa", so the wording has to fit
 * after "paid".
 */
const WAYS = { cash: 'in cash', mpesa: 'by M-Pesa' };

/** One job, from the first visit to the payment. */
export function JobCardScreen({ jobId: id, me }: ScreenProps & { jobId: number }) {
  const load = useLoad(fieldJob, { id });
  const { reload } = load;
  // This save and the four below are given the card's reload, which brings in the state, amounts
  // and corrections after a change.
  const step = useSave(fieldJobState, { reload });
  const pay = useSave(fieldJobPay, { reload });
  const drop = useSave(fieldJobVoid, { reload });
  const payment = useSave(fieldJobPayment, { reload });
  const partOff = useSave(fieldJobPartOff, { reload });
  // One flag for all five saves: while any of them is under way for this job, the buttons that use
  // it are disabled, so a payment and a void cannot be started together from here.
  const busy = [step, pay, drop, payment, partOff].some(save => save.sending(id));
  const { staff, choices } = useDispatch(reload);
  /** The technician whose job is being given to somebody else. */
  const [replaced, setReplaced] = useState<string>();

  // The title, the rights and the buttons are worked out before the job has arrived, hence the
  // defaults. An empty state matches none of the named steps.
  const { state = '', actual_amount: amount = 0 } = load.data ?? {};
  const { technician_id, technician_name = '' } = load.data ?? {};
  // Sends the next state without checking the present one; the places that call it decide when a
  // step is offered. Invoicing is drawn as secondary because payment is offered beside it.
  const move = (label: string, next: 'in_progress' | 'done' | 'invoiced') => (
    <Button
      label={label}
      secondary={next === 'invoiced'}
      disabled={busy}
      onPress={() => step.send({ id, state: next }, id)}
    />
  );
  // The whole amount of the job goes with the payment, so there is no part payment from this card.
  const payBy = (label: string, method: 'cash' | 'mpesa') => (
    <Button label={label} disabled={busy} onPress={() => pay.send({ id, method, amount }, id)} />
  );
  const voidJob = async () => {
    // The reason names the person, except for the owner or a user without a role, who is written
    // down as "owner".
    const by = !me?.role || me.role === 'owner' ? 'owner' : me.name;
    if (await ask('Void Job', 'Are you sure?', 'Void'))
      drop.send({ id, reason: `Voided by ${by}` }, id);
  };
  // The job's id is already in scope, so the part's own id is renamed to part_id. Both are sent,
  // but the save is tracked under the job's id, which is the one busy looks for.
  const takeOff = async ({ id: part_id, name, sell_price }: Part) => {
    const text = `The customer no longer pays ${money(sell_price)} for ${name}.`;
    if (await ask('Take it off this job?', text, 'Take off')) partOff.send({ id, part_id }, id);
  };
  // Uses the same call as changing the way of payment, with 'none' as the method. It asks first
  // because the amount becomes owed again.
  const notPaid = async () => {
    const text = `${money(amount)} is owed again.`;
    if (await ask('Was it not paid?', text, 'Not paid')) payment.send({ id, method: 'none' }, id);
  };
  // There are two ways to pay, so a correction offers the one that was not recorded. The value is
  // used only when paid_by is set.
  const other = load.data?.paid_by === 'cash' ? 'mpesa' : 'cash';
  /** Who takes the calls and sends people out. */
  const isDesk = may('day', me);
  /** Yesterday's money, and an invoice that went out, are for whoever runs the business. */
  const mayRepay = may(load.data?.paid_on === formatDay(today()) ? 'day' : 'business', me);
  // An invoiced job needs the business right to be voided; in other states the day right is
  // enough. The button also needs the job to be open.
  const mayVoid = may(state === 'invoiced' ? 'business' : 'day', me);
  // Once the job is done it can no longer be given to somebody else. The technician row still
  // shows a name that is set, but without actions.
  const canMove = isDesk && ['new', 'dispatched', 'in_progress'].includes(state);
  // Pressing the button remembers the present technician's name, and the choices show for as long
  // as that name still holds. When a reload brings another name, they fold away by themselves.
  // With nobody assigned the name is an empty text, which differs from the undefined at the start,
  // so the choices stay closed until pressed.
  const people =
    replaced === technician_name
      ? choices({ id, technician_id })
      : [
          {
            label: technician_name ? 'Send somebody else' : 'Send somebody',
            onPress: () => setReplaced(technician_name),
          },
        ];
  // Paid and voided are the ends. After them the action buttons, the part form and "Take off"
  // disappear, and what remains is correcting a payment.
  const isOpen = !['paid', 'voided'].includes(state);

  // Lists and totals missing from the answer fall back to empty and 0, so the card can still be
  // drawn. The margin is what was charged for parts less what they cost: 500 charged and 350 paid
  // leave 150.
  return (
    <Page
      title={load.data?.reference ?? 'Job'}
      action={state ? <Pill {...stateBadge(state)} /> : undefined}
    >
      <Loaded load={load}>
        {({ parts = [], parts_charged = 0, parts_cost = 0, corrections = [], ...job }) => (
          <>
            <Rows
              rows={[
                {
                  over: 'Customer',
                  title: job.customer_name ?? '',
                  actions: callTo(job.customer_phone),
                },
                { over: 'Service', title: job.service_name ?? '' },
                { over: 'Address', title: job.site_address || 'N/A' },
                { over: 'Description', title: job.description || 'N/A' },
                ...(technician_name || canMove
                  ? [
                      {
                        over: 'Technician',
                        title: technician_name || 'Nobody yet',
                        actions: canMove ? people : [],
                      },
                    ]
                  : []),
                {
                  title: 'Amount',
                  lines: [job.paid_by && `Paid ${WAYS[job.paid_by]}, ${job.paid_on}`],
                  right: money(amount),
                  rightTone: 'good',
                },
              ]}
            />
            {canMove ? <LoadFailure load={staff} title="Could not load the technicians" /> : null}
            {isOpen ? (
              <>
                <SectionLabel>Actions</SectionLabel>
                <ButtonRow>
                  {['new', 'dispatched'].includes(state) ? move('Start', 'in_progress') : null}
                  {state === 'in_progress' ? move('Complete', 'done') : null}
                  {['done', 'invoiced'].includes(state) ? (
                    <>
                      {payBy('Paid Cash', 'cash')}
                      {payBy('Paid M-Pesa', 'mpesa')}
                    </>
                  ) : null}
                  {state === 'done' ? move('Invoice', 'invoiced') : null}
                  {mayVoid ? (
                    <Button secondary danger label="Void" disabled={busy} onPress={voidJob} />
                  ) : null}
                </ButtonRow>
              </>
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
                  actions:
                    isOpen && isDesk
                      ? [{ label: 'Take off', disabled: busy, onPress: () => takeOff(part) }]
                      : [],
                })),
                {
                  key: 'margin',
                  title: `Parts margin: ${money(cents(parts_charged - parts_cost))}`,
                },
              ]}
            />
            {isOpen ? <PartForm id={id} reload={reload} /> : null}
            {job.paid_by && mayRepay ? (
              <>
                <SectionLabel>Is the payment wrong?</SectionLabel>
                <ButtonRow>
                  <Button
                    secondary
                    label={`It was paid ${WAYS[other]}`}
                    disabled={busy}
                    onPress={() => payment.send({ id, method: other }, id)}
                  />
                  <Button
                    secondary
                    danger
                    label="It was not paid"
                    disabled={busy}
                    onPress={notPaid}
                  />
                </ButtonRow>
              </>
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

/** Puts a part on the job. One from the store has its prices already. */
function PartForm({ id, reload }: { id: number; reload: () => Promise<boolean> }) {
  const stock = useLoad(fieldPartsStock);
  // Matches the whole name without regard to capitals, so "Fan Belt" finds "fan belt" but "fan"
  // does not. Until the stock has loaded nothing is found.
  const inStore = (name: string) =>
    stock.data?.items?.find(item => item.name.toLowerCase() === name.toLowerCase());
  // A typed price comes first, then the store's, then 0. With 80 and 120 in store and 100 typed as
  // the selling price, the part goes on at 80 and 100. A typed 0 is kept, because ?? passes over
  // only null and undefined.
  const priced = (typed: { name: string; cost_price?: number; sell_price?: number }) => ({
    name: typed.name,
    cost_price: typed.cost_price ?? inStore(typed.name)?.unit_cost ?? 0,
    sell_price: typed.sell_price ?? inStore(typed.name)?.sell_price ?? 0,
  });
  // Each part is added with a quantity of 1. Selling below cost, such as 100 for something that
  // cost 120, asks first, while equal prices do not. If the stock fails to load the form still
  // stands, and prices can be typed.
  return (
    <FormCard>
      <LoadFailure load={stock} title="Could not load the parts in store" />
      <EntryForm
        id={id}
        fields={{
          name: { label: 'Part name', need: 'Which part?', suggest: stock.data?.items },
          cost_price: { label: 'Cost', kind: 'amount' },
          sell_price: { label: 'Sell', kind: 'amount' },
        }}
        call={fieldJobPart}
        entry={part => ({ id, quantity: 1, ...priced(part) })}
        question={({ name, cost_price, sell_price }) =>
          sell_price < cost_price
            ? [
                'Sold below cost',
                `The customer pays ${money(sell_price)} for ${name}, which cost ${money(cost_price)}.`,
                'Add it',
              ]
            : undefined
        }
        button="Add part"
        reload={reload}
      >
        {part => {
          // Runs the same pricing as the entry, so the note shows what will be sent, including a
          // price typed over the store's. A name that is not in store gets no note.
          const { cost_price, sell_price } = priced(part);
          return inStore(part.name) ? (
            <Note>{`From the store: costs ${money(cost_price)}, sold for ${money(sell_price)}`}</Note>
          ) : null;
        }}
      </EntryForm>
    </FormCard>
  );
}
