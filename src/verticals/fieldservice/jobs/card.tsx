import { useState } from 'react';
import {
  Button,
  ButtonRow,
  callTo,
  cents,
  EntryForm,
  FormCard,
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
} from '../../../kit';
import { fieldPartsStock, type Method } from '../calls';
import { stateBadge } from '../looks';
import {
  fieldJob,
  fieldJobPart,
  fieldJobPartOff,
  fieldJobPay,
  fieldJobPayment,
  fieldJobState,
  fieldJobVoid,
  type JobCard,
} from './calls';
import { useDispatch } from './crew';

const WAYS = { cash: 'in cash', mpesa: 'by M-Pesa' };

interface PartProps extends Pick<ScreenProps, 'me'> {
  job: Partial<JobCard> & { id: number };
}

const isOpen = ({ state = 'new' }: Partial<JobCard>) => !['paid', 'voided'].includes(state);

/** One job, from the first visit to the payment. */
export function JobCardScreen({ jobId: id, me }: ScreenProps & { jobId: number }) {
  const load = useLoad(fieldJob, { id });
  const { reference = 'Job', state } = load.data ?? {};
  return (
    <Page title={reference} action={state && <Pill {...stateBadge(state)} />}>
      <Loaded load={load}>
        {answer => {
          const all = { job: { ...answer, id }, me, reload: load.reload };
          return (
            <>
              <About {...all} />
              {isOpen(answer) ? <Work {...all} /> : null}
              <Parts {...all} />
              <Payment {...all} />
              {answer.corrections?.length ? (
                <Rows
                  label="Corrections"
                  rows={answer.corrections.map(({ id, reason, corrected_by }) => ({
                    key: id,
                    title: reason,
                    lines: [`by ${corrected_by}`],
                  }))}
                />
              ) : null}
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

/** What it is about, and who goes there. */
function About({ job, me }: PartProps) {
  const [isChoosing, choose] = useState(false);
  const { staff, choices } = useDispatch(() => choose(false));
  const { state = '', technician_name: technician } = job;
  const canSend = may('day', me) && ['new', 'dispatched', 'in_progress'].includes(state);
  const label = technician ? 'Send somebody else' : 'Send somebody';
  const people = isChoosing ? choices(job) : [{ label, onPress: () => choose(true) }];
  return (
    <>
      <Rows
        rows={[
          {
            over: 'Customer',
            title: job.customer_name ?? '',
            lines: [job.customer_phone],
            actions: callTo(job.customer_phone),
          },
          { over: 'Service', title: job.service_name ?? '' },
          { over: 'Address', title: job.site_address || 'N/A' },
          { over: 'Description', title: job.description || 'N/A' },
          ...(technician || canSend
            ? [
                {
                  over: 'Technician',
                  title: technician || 'Nobody yet',
                  actions: canSend ? people : [],
                },
              ]
            : []),
          {
            title: 'Amount',
            lines: [job.paid_by && `Paid ${WAYS[job.paid_by]}, ${job.paid_on}`],
            right: money(job.actual_amount),
            rightTone: 'good',
          },
        ]}
      />
      {canSend ? <LoadFailure load={staff} title="Could not load the technicians" /> : null}
    </>
  );
}

/** The next step, which ends with the payment. */
function Work({ job, me }: PartProps) {
  const { id, state = '', actual_amount: amount = 0 } = job;
  const step = useSave(fieldJobState);
  const pay = useSave(fieldJobPay);
  const drop = useSave(fieldJobVoid);
  const busy = [step, pay, drop].some(save => save.sending(id));
  const move = (label: string, state: 'in_progress' | 'done' | 'invoiced') => (
    <Button
      label={label}
      secondary={state === 'invoiced'}
      disabled={busy}
      onPress={() => step.send({ id, state }, id)}
    />
  );
  const payBy = (label: string, method: Method) => (
    <Button label={label} disabled={busy} onPress={() => pay.send({ id, method, amount }, id)} />
  );
  const by = !me?.role || me.role === 'owner' ? 'owner' : me.name;
  return (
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
        {may(state === 'invoiced' ? 'business' : 'day', me) ? (
          <Button
            secondary
            danger
            label="Void"
            {...drop.button({ id, reason: `Voided by ${by}` }, id, [
              'Void Job',
              'Are you sure?',
              'Void',
            ])}
            disabled={busy}
          />
        ) : null}
      </ButtonRow>
    </>
  );
}

/** Puts right how it was paid. Yesterday's money is for whoever runs the business. */
function Payment({ job, me }: PartProps) {
  const { id, paid_by, paid_on, actual_amount } = job;
  const save = useSave(fieldJobPayment);
  if (!paid_by || !may(paid_on === today() ? 'day' : 'business', me)) return null;
  const other = paid_by === 'cash' ? 'mpesa' : 'cash';
  return (
    <>
      <SectionLabel>Is the payment wrong?</SectionLabel>
      <ButtonRow>
        <Button
          secondary
          label={`It was paid ${WAYS[other]}`}
          {...save.button({ id, method: other }, id)}
        />
        <Button
          secondary
          danger
          label="It was not paid"
          {...save.button({ id, method: 'none' }, id, [
            'Was it not paid?',
            `${money(actual_amount)} is owed again.`,
            'Not paid',
          ])}
        />
      </ButtonRow>
    </>
  );
}

/** What went into it, and what is earned on that. */
function Parts({ job, me }: PartProps) {
  const { id, parts = [], parts_charged = 0, parts_cost = 0 } = job;
  const takeOff = useSave(fieldJobPartOff);
  const rows = parts.map(part => ({
    key: part.id,
    title: `${part.name} x${part.quantity}`,
    lines: [`Cost: ${part.cost_price}`],
    right: `Sell: ${part.sell_price}`,
    rightTone: 'good',
    actions:
      isOpen(job) && may('day', me)
        ? [
            {
              label: 'Take off',
              ...takeOff.button({ id, part_id: part.id }, part.id, [
                'Take it off this job?',
                `The customer no longer pays ${money(cents(part.sell_price * part.quantity))} for ${part.name}.`,
                'Take off',
              ]),
            },
          ]
        : [],
  }));
  const margin = `Parts margin: ${money(cents(parts_charged - parts_cost))}`;
  return (
    <>
      <Rows label={`Parts (${parts.length})`} rows={[...rows, { key: 'margin', title: margin }]} />
      {isOpen(job) ? <PartForm id={id} /> : null}
    </>
  );
}

/** Puts a part on the job. One from the store has its prices already. */
function PartForm({ id }: { id: number }) {
  const stock = useLoad(fieldPartsStock);
  const inStore = (name: string) =>
    stock.data?.items?.find(item => item.name.toLowerCase() === name.toLowerCase());
  const priced = (typed: { name: string; cost_price?: number; sell_price?: number }) => ({
    name: typed.name,
    cost_price: typed.cost_price ?? inStore(typed.name)?.unit_cost ?? 0,
    sell_price: typed.sell_price ?? inStore(typed.name)?.sell_price ?? 0,
  });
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
        entry={part =>
          stock.data || ![part.cost_price, part.sell_price].includes(undefined)
            ? { id, quantity: 1, ...priced(part) }
            : 'The parts in store have not loaded: type both prices'
        }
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
      >
        {part => {
          const { cost_price, sell_price } = priced(part);
          return inStore(part.name) ? (
            <Note>{`From the store: costs ${money(cost_price)}, sold for ${money(sell_price)}`}</Note>
          ) : null;
        }}
      </EntryForm>
    </FormCard>
  );
}
