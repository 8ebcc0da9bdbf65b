/*
 * Takes down one finished service and sends it through the outbox. The draft holds only ids and
 * typed text; on each render the service and stylist are looked up in the loaded lists, and
 * sessionOf turns all of it into a total and, once complete, the entry to send. The button shows
 * that total and gets that entry, so what is displayed and what is saved come from the same
 * reckoning. After an answer the screen confirms it with the server's own figures and loads the
 * prices again.
 */
import { useOutbox } from '../../../core/offline/useOutbox';
import { getTeam } from '../../../core/staff';
import {
  Button,
  Choices,
  choicesOf,
  colors,
  Field,
  humanize,
  isValid,
  join,
  keepAhead,
  Link,
  Loaded,
  labelOf,
  money,
  Page,
  readAmount,
  type ScreenProps,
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
/**
 * A method that isn't among the choices is shown as the server wrote it.
 */
const nameOf = (method: string) => labelOf(METHODS, method) ?? method;

/**
 * 0 means that no stylist or service is picked yet. An `amount` of undefined follows the service's
 * price, while an empty string is a field that somebody cleared, and stays empty.
 */
const NOTHING = {
  name: '',
  stylist: 0,
  service: 0,
  /** Typed in place of the service's price. */
  amount: undefined as string | undefined,
  tip: '',
  method: 'cash' as Method,
  status: 'paid' as SessionEntry['payment_status'],
  notes: '',
};

/** What the service costs, and what is recorded once nothing is missing. */
function sessionOf(
  entry: typeof NOTHING & { amount: string },
  service?: Service,
  stylist?: { id: number },
) {
  // An empty tip counts as 0, but an empty amount stays undefined, so that it can fall back on the
  // price below.
  const amount = readAmount(entry.amount, undefined);
  const tip = readAmount(entry.tip, 0);
  // `??` and not `||`: a typed 0 is a real amount and must not turn into the price.
  const total = amount ?? service?.price ?? 0;
  // Any missing or unreadable part makes the whole chain undefined or false, so a half-filled
  // entry can't be handed to the button.
  const session = service &&
    stylist &&
    isValid(amount) &&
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
export function RecordScreen({ link }: ScreenProps) {
  const services = useLoad(salonServices, undefined, { keep: true });
  const stylists = useLoad(getTeam, { kind: 'salon' }, { keep: true });
  const { entry, bind, edit, form } = useDraft(NOTHING);
  // Looked up anew each time, so a reloaded list brings its new price along. Until the list is
  // there, nothing is found and nothing can be recorded.
  const service = services.data?.find(({ id }) => id === entry.service);
  const stylist = stylists.data?.find(({ id }) => id === entry.stylist);
  // What was typed wins over the price. A price of 500 gives "500"; a missing price or 0 gives an
  // empty field and not "0", so the hint can show.
  const amount = entry.amount ?? String(service?.price || '');
  // Gets the amount as displayed, so the figure on the screen is the one sent, even if the price
  // has changed on the server since the list was loaded.
  const { total, session } = sessionOf({ ...entry, amount }, service, stylist);
  const save = useOutbox(salonRecord, {
    form,
    // All that is needed to record it anew, where the server turns it down.
    title: sent =>
      join(
        sent.customer_name,
        service?.name,
        isValid(total) && money(total),
        stylist?.name,
        sent.tip_amount > 0 && `Tip ${money(sent.tip_amount)}`,
        nameOf(sent.payment_method),
        humanize(sent.payment_status),
        sent.notes,
      ),
    refused: 'Could not save — tap to retry',
    // Without an answer there are no figures to confirm, so neither the message nor the reload
    // takes place.
    done: (answer, sent) => {
      if (!answer) return;
      said(
        join(
          answer.service,
          wholeMoney(answer.amount),
          answer.stylist,
          nameOf(answer.payment_method || sent.payment_method),
          answer.tip_amount > 0 && `Tip ${wholeMoney(answer.tip_amount)}`,
        ),
      );
      // The next client pays what the list says by then.
      services.reload();
    },
  });

  // The button's label names what is still needed, the service and stylist first, then a readable
  // amount, and turns into the total when these are there.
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
        {list => (
          <>
            <Choices label="Stylist" {...bind('stylist')} options={peopleChoices(list)} />
            {list.length ? null : <Link label="Add one" onPress={link('salon-staff')} />}
          </>
        )}
      </Loaded>
      <Loaded load={services} failed="Could not load services">
        {list => (
          <>
            <Choices
              label="Service"
              value={entry.service}
              onChange={id => {
                // One without a price is done for the amount that stands there.
                const hasPrice = list.find(one => one.id === id)?.price;
                // Undefined lets the field follow the new price and drops what was typed. After a
                // service at 500, one without a price keeps "500" as if typed; going on to one at
                // 800 clears that, and the field reads "800".
                edit({ service: id, amount: hasPrice ? undefined : amount });
              }}
              options={choicesOf(list, ({ price }) => (price ? wholeAmount(price) : undefined))}
            />
            {list.length ? null : <Link label="Add one" onPress={link('salon-services')} />}
          </>
        )}
      </Loaded>
      <Field
        label="Amount"
        kind="amount"
        hint="Auto from service"
        {...bind('amount')}
        value={amount}
      />
      <Field label="Tip (optional)" kind="amount" hint="0" {...bind('tip')} />
      <Choices label="Payment method" options={METHODS} {...bind('method')} />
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
// The two lists the form is filled in from. The team is wrapped in a function so that it carries
// the same `kind` the screen loads it with.
RecordScreen.needs = [salonServices, () => keepAhead(getTeam, { kind: 'salon' })];
