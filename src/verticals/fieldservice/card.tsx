import {
  ask,
  Button,
  ButtonRow,
  cents,
  EntryForm,
  FormCard,
  Loaded,
  LoadFailure,
  money,
  Page,
  Pill,
  Rows,
  type ScreenProps,
  SectionLabel,
  useLoad,
  useSave,
} from '../../kit';
import {
  fieldJob,
  fieldJobPart,
  fieldJobPay,
  fieldJobState,
  fieldJobVoid,
  fieldPartsStock,
} from './calls';
import { stateBadge } from './looks';

/** One job, from the first visit to the payment. */
export function JobCardScreen({ jobId: id, me }: ScreenProps & { jobId: number }) {
  const load = useLoad(fieldJob, { id });
  const { reload } = load;
  const stock = useLoad(fieldPartsStock);
  const step = useSave(fieldJobState, { reload });
  const pay = useSave(fieldJobPay, { reload });
  const drop = useSave(fieldJobVoid, { reload });
  const busy = step.sending(id) || pay.sending(id) || drop.sending(id);

  const { state = '', actual_amount: amount = 0 } = load.data ?? {};
  const move = (label: string, next: 'in_progress' | 'done' | 'invoiced') => (
    <Button
      label={label}
      secondary={next === 'invoiced'}
      disabled={busy}
      onPress={() => step.send({ id, state: next }, id)}
    />
  );
  const payBy = (label: string, method: 'cash' | 'mpesa') => (
    <Button label={label} disabled={busy} onPress={() => pay.send({ id, method, amount }, id)} />
  );
  const voidJob = async () => {
    const by = !me?.role || me.role === 'owner' ? 'owner' : me.name;
    if (await ask('Void Job', 'Are you sure?', 'Void'))
      drop.send({ id, reason: `Voided by ${by}` }, id);
  };
  const isOpen = !['paid', 'voided'].includes(state);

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
                { over: 'Customer', title: job.customer_name ?? '' },
                { over: 'Service', title: job.service_name ?? '' },
                { over: 'Address', title: job.site_address || 'N/A' },
                { over: 'Description', title: job.description || 'N/A' },
                ...(job.technician_name
                  ? [{ over: 'Technician', title: job.technician_name }]
                  : []),
                { title: 'Amount', right: money(amount), rightTone: 'good' },
              ]}
            />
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
                  <Button secondary danger label="Void" disabled={busy} onPress={voidJob} />
                </ButtonRow>
              </>
            ) : null}
            <Rows
              label={`Parts (${parts.length})`}
              rows={[
                ...parts.map(({ id, name, quantity, cost_price, sell_price }) => ({
                  key: id,
                  title: `${name} x${quantity}`,
                  lines: [`Cost: ${cost_price}`],
                  right: `Sell: ${sell_price}`,
                  rightTone: 'good',
                })),
                {
                  key: 'margin',
                  title: `Parts margin: ${money(cents(parts_charged - parts_cost))}`,
                },
              ]}
            />
            {isOpen ? (
              <FormCard>
                <LoadFailure load={stock} title="Could not load the parts in store" />
                <EntryForm
                  id={id}
                  fields={{
                    name: { label: 'Part name', need: 'Which part?', suggest: stock.data?.items },
                    cost_price: { label: 'Cost', kind: 'amount', ifEmpty: 0 },
                    sell_price: { label: 'Sell', kind: 'amount', ifEmpty: 0 },
                  }}
                  call={fieldJobPart}
                  entry={part => ({ id, quantity: 1, ...part })}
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
