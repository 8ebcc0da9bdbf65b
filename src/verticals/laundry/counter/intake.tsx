/*
 * Builds a ticket item by item and saves it. One draft holds the customer, the items already added
 * and the item still being filled in; Add item moves that last one into the list and resets its
 * fields except the service. Prices and the ready date are worked out here from the loaded
 * services. Save needs a name, an item on the ticket and no half-filled item, and asksWho can
 * still stop it before the ticket goes out. The answer lands in taken, which swaps the page for
 * Taken until the next customer.
 */
import { useState } from 'react';
import {
  addDays,
  asksWho,
  Button,
  bindPerson,
  Choices,
  cents,
  choicesOf,
  Field,
  formatDay,
  humanize,
  isValid,
  join,
  Lines,
  Loaded,
  LoadFailure,
  money,
  Page,
  Plain,
  Rows,
  readWhole,
  StatGrid,
  said,
  sum,
  Toggle,
  today,
  useDraft,
  useLoad,
  useSave,
  wordChoices,
} from '../../../kit';
import {
  laundryCreateTicket,
  laundryListCustomers,
  laundryServices,
  type TakenTicket,
  type TicketItem,
} from './calls';
import { Taken, titleOf } from './taken';

const ITEM_TYPES = wordChoices([
  'shirt',
  'trouser',
  'suit',
  'dress',
  'coat',
  'duvet',
  'curtain',
  'blanket',
  'carpet',
  'shoes',
  'other',
]);

/** What the next item begins with. */
const ITEM = {
  item_type: '',
  service_id: 0,
  quantity: '1',
  condition_notes: '',
  special_instructions: '',
};

/** Takes a bag in: whose it is, what is in it, when it is ready. */
export function IntakeScreen() {
  const services = useLoad(laundryServices, undefined, { keep: true });
  const regulars = useLoad(laundryListCustomers, {}, { keep: true });
  const { entry, bind, form, edit } = useDraft(
    { name: '', phone: '', is_express: false, items: [] as TicketItem[], ...ITEM },
    // The bag is counted once, also where its owner is put right.
    { about: false },
  );
  const [taken, setTaken] = useState<TakenTicket>();

  // What is left in item is the unfinished one: the fields of ITEM, with the quantity still as
  // text.
  const { name, phone, is_express, items, ...item } = entry;
  const serviceOf = ({ service_id }: Pick<TicketItem, 'service_id'>) =>
    services.data?.find(({ id }) => id === service_id);
  // Text that is no valid whole number counts as 0, which makes the price 0 and keeps Add item
  // disabled.
  const typed = readWhole(item.quantity);
  const quantity = isValid(typed) ? typed : 0;
  const price = cents(quantity * (serviceOf(item)?.price ?? 0));
  // The chosen service does not count here: it stays chosen after an item is added, so Save would
  // be blocked from then on. A quantity of 1 is the start value and says nothing either.
  const isBegun =
    item.item_type ||
    quantity > 1 ||
    item.condition_notes.trim() ||
    item.special_instructions.trim();

  // A service that is not found or gives no turnaround counts as one day. Items of 2 and 3 days
  // make the ticket ready in 3, express makes it 1 whatever the items, and an empty ticket also
  // gets 1.
  const days = items.map(one => serviceOf(one)?.turnaround_days ?? 1);
  // Adds up the prices fixed when the items were added; they are not worked out again from the
  // services.
  const total_amount = sum(items, one => one.price);
  // The bag may be here before the services: a phone that closed the app brings it back.
  const ready_date = services.data && addDays(today(), is_express ? 1 : Math.max(1, ...days));

  const save = useSave(laundryCreateTicket, {
    form,
    refused: 'Could not create ticket',
    // The answer goes first; a total or date that is missing or 0 is filled in from what was
    // counted here.
    done: answer =>
      setTaken({
        ...answer,
        total_items: answer.total_items || sum(items, one => one.quantity),
        total_amount: answer.total_amount || total_amount,
        ready_date: answer.ready_date || ready_date,
      }),
    // The number belongs on this customer's bag, and not on the next one's.
    missed: (answer, { customer_name }) => said(titleOf(answer), customer_name),
  });
  const customer_name = name.trim();
  // Stays '' or 0 until there is a name and an item, and then is the very entry that gets sent.
  const ticket = customer_name &&
    items.length && { customer_name, customer_phone: phone.trim(), is_express, items };
  // While an item is begun, a pair of texts takes the ticket's place, so nothing is sent without
  // that item.
  const button = save.button(
    ticket && (isBegun ? ['Add the item first', 'It is not on the ticket yet.'] : ticket),
  );

  // Both early returns stand below the hooks, since React needs the same hooks in the same order
  // on each render.
  if (taken) return <Taken ticket={taken} onNext={() => setTaken(undefined)} />;
  if (services.data?.length === 0)
    return <Plain title="No services yet" text="The owner adds them under Services." />;
  return (
    <Page
      title="New ticket"
      line="Whose it is, what is in it, when it is ready."
      footer={
        <>
          <Button
            secondary
            label="Add item"
            disabled={!item.item_type || !serviceOf(item) || !quantity}
            // The next one mostly needs the same service.
            onPress={() =>
              edit({
                ...ITEM,
                service_id: item.service_id,
                items: [...items, { ...item, quantity, price }],
              })
            }
          />
          <Button
            // What was added stands further down.
            label={join('Save ticket', items.length && money(total_amount))}
            {...button}
            onPress={async () =>
              (!isBegun && (await asksWho(entry, regulars.data))) || button.onPress()
            }
          />
        </>
      }
    >
      <Field label="Customer" kind="name" hint="Name" {...bindPerson(entry, edit, regulars.data)} />
      <Field label="Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <LoadFailure load={regulars} title="Could not load your customers" />
      <Choices
        optional
        label="Item"
        options={ITEM_TYPES}
        value={item.item_type}
        onChange={one => edit({ item_type: one === item.item_type ? '' : one })}
      />
      <Loaded load={services}>
        {list => (
          <Choices
            label="Service"
            options={choicesOf(list, one => money(one.price))}
            {...bind('service_id')}
          />
        )}
      </Loaded>
      <Field label="Quantity" kind="count" {...bind('quantity')} />
      <Lines lines={[item.item_type && price > 0 && { label: 'Subtotal', value: money(price) }]} />
      <Field
        label="Condition"
        kind="note"
        hint="Stains, tears, missing buttons"
        {...bind('condition_notes')}
      />
      <Field
        label="Special instructions"
        kind="note"
        hint="No starch, hang, fold"
        {...bind('special_instructions')}
      />
      <Rows
        label={items.length ? 'On this ticket' : undefined}
        rows={items.map((one, place) => ({
          title: humanize(one.item_type),
          lines: [
            `${one.quantity} × ${serviceOf(one)?.name ?? humanize(one.item_type)}`,
            join(one.condition_notes, one.special_instructions),
          ],
          right: money(one.price),
          actions: [
            {
              label: 'Remove',
              danger: true,
              // Goes by place, as two lines may hold the same item.
              onPress: () => edit({ items: items.filter((_, i) => i !== place) }),
            },
          ],
        }))}
      />
      <Lines
        lines={[items.length > 0 && { label: 'Total', value: money(total_amount), strong: true }]}
      />
      <Toggle label="Express" sub="For a customer in a hurry" {...bind('is_express')} />
      <StatGrid
        stats={[items.length > 0 && ready_date && { label: 'Ready', value: formatDay(ready_date) }]}
      />
    </Page>
  );
}
