import { useOutbox } from '../../../core/offline/useOutbox';
import { getTeam } from '../../../core/staff';
import {
  Button,
  Choices,
  choicesOf,
  colors,
  Field,
  isValid,
  join,
  keepAhead,
  Loaded,
  money,
  Page,
  readAmount,
  said,
  useDraft,
  useLoad,
  waysToPay,
  wholeAmount,
  wholeMoney,
} from '../../../kit';
import { peopleChoices } from '../looks';
import { type Method, type Service, type SessionEntry, salonRecord, salonServices } from './calls';

const METHODS = waysToPay('cash', 'mpesa', 'card', 'credit');
const labelOf = (method: string) => METHODS.find(({ value }) => value === method)?.label ?? method;

const NOTHING = {
  name: '',
  stylist: 0,
  service: 0,
  amount: '',
  tip: '',
  method: 'cash' as Method,
  status: 'paid' as SessionEntry['payment_status'],
  notes: '',
};

/** What the service costs, and what is recorded once nothing is missing. */
function sessionOf(entry: typeof NOTHING, service?: Service, stylist?: { id: number }) {
  const amount = readAmount(entry.amount, undefined);
  const tip = readAmount(entry.tip, 0);
  // Some services have no price of their own.
  const total = amount ?? (service?.price || 'empty');
  const session = service &&
    stylist &&
    isValid(amount) &&
    isValid(total) &&
    isValid(tip) && {
      customer_name: entry.name.trim() || 'Walk-in',
      stylist_id: stylist.id,
      service_id: service.id,
      amount,
      payment_status: entry.status,
      payment_method: entry.method,
      tip_amount: tip,
      notes: entry.notes.trim(),
    };
  return { total, session };
}

/** Records a finished service in a few taps. */
export function RecordScreen() {
  const services = useLoad(salonServices, undefined, { keep: true });
  const stylists = useLoad(getTeam, { kind: 'salon' }, { keep: true });
  const { entry, bind, edit, clear } = useDraft(NOTHING);
  const service = services.data?.find(({ id }) => id === entry.service);
  const stylist = stylists.data?.find(({ id }) => id === entry.stylist);
  const { total, session } = sessionOf(entry, service, stylist);
  const save = useOutbox(salonRecord, {
    title: sent =>
      join(sent.customer_name, service?.name, isValid(total) && money(total), stylist?.name),
    refused: 'Could not save — tap to retry',
    done: (answer, sent) => {
      clear();
      if (!answer) return;
      said(
        join(
          answer.service,
          wholeMoney(answer.amount),
          answer.stylist,
          sent.payment_status === 'paid'
            ? labelOf(answer.payment_method || sent.payment_method)
            : 'Not paid yet',
          answer.tip_amount > 0 && `Tip ${wholeMoney(answer.tip_amount)}`,
        ),
      );
      // The next client pays what the list says by then.
      services.reload();
    },
  });

  return (
    <Page
      title="Record a session"
      line="Service, stylist, done."
      footer={
        <Button
          label={
            !service || !stylist
              ? 'Select service & stylist'
              : isValid(total)
                ? `Record · ${money(total)}`
                : 'Enter the amount'
          }
          {...save.button(session)}
        />
      }
    >
      <Field label="Customer name (optional)" kind="name" hint="Walk-in" {...bind('name')} />
      <Loaded load={stylists} failed="Could not load staff">
        {list => <Choices label="Stylist" {...bind('stylist')} options={peopleChoices(list)} />}
      </Loaded>
      <Loaded load={services} failed="Could not load services">
        {list => (
          <Choices
            label="Service"
            value={entry.service}
            onChange={id => {
              const priceOf = (service: number) =>
                String(list.find(one => one.id === service)?.price || '');
              // What was typed stays for a service without a price, the price of another one doesn't.
              const typed = entry.amount === priceOf(entry.service) ? '' : entry.amount;
              edit({ service: id, amount: priceOf(id) || typed });
            }}
            options={choicesOf(list, ({ price }) => (price ? wholeAmount(price) : undefined))}
          />
        )}
      </Loaded>
      <Field label="Amount" kind="amount" hint="Auto from service" {...bind('amount')} />
      <Field label="Tip (optional)" kind="amount" hint="0" {...bind('tip')} />
      <Choices
        label="Payment method"
        options={METHODS}
        value={entry.method}
        onChange={method => {
          // On credit nothing has come in yet.
          const status =
            method === 'credit' ? 'unpaid' : entry.method === 'credit' ? 'paid' : entry.status;
          edit({ method, status });
        }}
      />
      <Choices
        label="Payment status"
        {...bind('status')}
        options={[
          { value: 'paid', label: 'Paid', fill: colors.primary },
          { value: 'unpaid', label: 'Unpaid', fill: colors.ink },
        ]}
      />
      <Field label="Notes (optional)" kind="note" hint="Notes" {...bind('notes')} />
    </Page>
  );
}
RecordScreen.needs = [salonServices, () => keepAhead(getTeam, { kind: 'salon' })];
