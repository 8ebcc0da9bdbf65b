/*
 * Sends water out with a rider and adds called-in orders to rounds that exist. In IssueScreen the
 * rider and the typed quantities are turned on each render into either an entry or a complaint,
 * which the footer button passes to waterIssue. Success leads on to 'water-rounds'. A refusal over
 * an unreconciled round is remembered for that rider, and the quantities give way to a button for
 * 'water-reconcile'. AdHocScreen works on its own and takes its choice of rounds from waterRounds.
 */
import { useState } from 'react';
import { getTeam, hasRole } from '../../../core/staff';
import {
  Button,
  Choices,
  choicesOf,
  EntryForm,
  formatDay,
  join,
  Loaded,
  LoadFailure,
  Page,
  type ScreenProps,
  SectionLabel,
  said,
  Tip,
  titled,
  useChosen,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { waterCustomers, waterProducts } from '../counter/calls';
import { waterAdHoc, waterIssue, waterRounds } from './calls';

/** Hands a rider the water for today's round. */
export function IssueScreen({ link, goInstead }: ScreenProps) {
  const products = useLoad(waterProducts);
  const staff = useLoad(getTeam, { kind: 'water' });
  // Either role is enough. The list is undefined until the staff have loaded, but the warning
  // about no riders sits inside Loaded and so waits for a real answer.
  const riders = staff.data?.filter(one => hasRole(one, 'rider', 'attendant'));
  // Tells who is out already, also where the answer got lost.
  const rounds = useLoad(waterRounds);
  // Matches by name, since the staff entry and the round are compared on nothing else here. It
  // only puts the status under the rider's name; the rider can still be chosen, and whether stock
  // may go out is settled by the answer to waterIssue.
  const roundOf = ({ name }: { name: string }) =>
    rounds.data?.find(one => one.rider_name === name && one.status !== 'reconciled');
  const [rider, choose, whose] = useChosen<number>();
  // Makes one field for each product, and none until the products are there. The key, such as
  // 'product 7', is used again to read the typed value further down, so both must keep the same
  // form. The word in front also keeps the products in their order, as an object sorts keys that
  // are bare whole numbers by value.
  const { fields, typed, isReadable, form } = useFields(
    Object.fromEntries(
      (products.data ?? []).map(({ id, name }) => [
        `product ${id}`,
        { label: name, kind: 'whole' as const, hint: '0', about: false },
      ]),
    ),
  );
  /** Their last round has to be reconciled first. */
  const [blocked, block] = useState<{ rider: number; text: string }>();
  // The refusal belongs to one rider and does not show for another. Before anything is chosen or
  // refused both sides are undefined and equal, which is why the text is read with a question mark
  // too.
  const reason = blocked?.rider === rider ? blocked?.text : undefined;

  const save = useSave(waterIssue, {
    form: [whose, form],
    refused: 'Failed to issue stock',
    // Only the refusal 'guard_unreconciled' gets its own treatment; any other failure keeps its
    // message. The rider is taken from the entry that was sent, not from the current choice, which
    // may have changed in the meantime. The text is returned only when left is set; otherwise the
    // tip on the screen tells it.
    failed: ({ message, refusal, left }, { rider_id }) => {
      if (refusal?.error !== 'guard_unreconciled') return message;
      const { rider_name, round_date } = refusal;
      const text = `Reconcile ${rider_name}'s round from ${formatDay(round_date)} before issuing new stock.`;
      block({ rider: rider_id, text });
      if (left) return text;
    },
    done: ({ rider, stops_from_standing_orders: stops }) => {
      said('Stock issued', join(rider, `${stops} stops from standing orders`));
      goInstead('water-rounds');
    },
  });
  // An empty field counts as 0, and zeros are dropped. With 20 typed for product 3, 0 for product
  // 5 and nothing for product 8, just product 3 with 20 goes out.
  const items = (products.data ?? [])
    .map(({ id }) => ({ product_id: id, quantity: typed[`product ${id}`] ?? 0 }))
    .filter(item => item.quantity > 0);
  // Comes out as one of three things: a title with a text that says what is lacking, false while a
  // quantity cannot be read, or the entry to send. The rider is checked first, and readability
  // before the items, so an unreadable number is never passed over as if the field were empty.
  const issue = !rider
    ? (['Validation', 'Select a rider first.'] as const)
    : isReadable &&
      (items.length
        ? { rider_id: rider, items }
        : (['Validation', 'Enter quantity for at least one product.'] as const));

  // The reason is tested before the rider, because a refused rider is still the chosen one and
  // would otherwise get the quantities again.
  return (
    <Page
      title="Issue stock to rider"
      line="Select rider, enter quantities to issue for today's round."
      footer={<Button label="Issue stock" busyLabel="Issuing..." {...save.button(issue, rider)} />}
    >
      <Loaded load={staff}>
        {() =>
          riders?.length ? (
            <Choices
              label="Rider"
              options={choicesOf(riders, one => titled(roundOf(one)?.status))}
              value={rider}
              onChange={(id, name) => {
                choose(id, name);
                // Choosing a rider lifts the block, also when it is the same one again. That is
                // the way back to the quantities once the round has been reconciled.
                block(undefined);
              }}
            />
          ) : (
            <Tip
              tone="warn"
              title="No riders found"
              body="Riders are the attendants on the staff list. Add them under Staff."
            />
          )
        }
      </Loaded>
      {reason ? (
        <>
          <Tip tone="bad" title="Cannot issue — unreconciled round" body={reason} />
          <Button secondary label="Reconcile round" onPress={link('water-reconcile')} />
        </>
      ) : rider ? (
        <>
          <SectionLabel>Quantities to issue</SectionLabel>
          <Loaded load={products}>{() => fields}</Loaded>
        </>
      ) : null}
    </Page>
  );
}

/** Adds the order of somebody who called to a round that is out. */
export function AdHocScreen() {
  // The form waits for the products only. If the customers cannot be loaded, a failure is shown
  // above it and an order for a new customer can still be entered.
  const customers = useLoad(waterCustomers);
  const products = useLoad(waterProducts);
  const rounds = useLoad(waterRounds);
  // The first choice only decides whether the customer list or the name and phone are asked for,
  // and entry takes it out before sending. The customer in the closing message is another value,
  // from the answer. The promised time is free text: "3pm" comes back as "by 3pm".
  return (
    <Page title="Ad-hoc order" line="Customer called in — add to a rider's round.">
      <Loaded load={rounds}>
        {list =>
          list.length ? null : <Tip tone="warn" title="No rounds today — issue stock first" />
        }
      </Loaded>
      <LoadFailure load={customers} title="Could not load customers" />
      <Loaded load={products}>
        {goods => (
          <EntryForm
            fields={{
              customer: {
                label: 'Who called',
                options: [
                  { value: 'known', label: 'Existing customer' },
                  { value: 'new', label: 'New customer' },
                ],
                start: 'known',
                about: false,
                stays: true,
              },
              customer_id: {
                label: 'Customer',
                options: choicesOf(customers.data),
                need: true,
                when: { customer: 'known' },
              },
              customer_name: {
                label: 'Customer name',
                kind: 'name',
                hint: 'Jane Wanjiru',
                need: true,
                when: { customer: 'new' },
              },
              customer_phone: {
                label: 'Phone',
                kind: 'phone',
                hint: '0700 000 000',
                when: { customer: 'new' },
              },
              product_id: {
                label: 'Product',
                options: choicesOf(goods),
                need: true,
                stays: true,
              },
              quantity: {
                label: 'Quantity',
                kind: 'count',
                start: '1',
                ifEmpty: 1,
                zero: false,
              },
              round_id: {
                label: "Rider's round",
                options: (rounds.data ?? []).map(({ round_id, rider_name, status }) => ({
                  value: round_id,
                  label: rider_name,
                  sub: titled(status),
                })),
                need: true,
                stays: true,
              },
              promised_time: { label: 'Promised time (optional)', hint: '3pm' },
            }}
            call={waterAdHoc}
            entry={({ customer, ...order }) => order}
            button="Add to round"
            busyLabel="Adding..."
            done={({ customer, quantity, product, rider, promised_time }) => [
              'Added to round',
              join(
                customer,
                `${quantity} x ${product}`,
                rider,
                promised_time && `by ${promised_time}`,
              ),
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}
