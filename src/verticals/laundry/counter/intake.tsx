import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { makeCall } from '../../../api/call';
import {
  addDays,
  Button,
  bindPerson,
  Choices,
  Counter,
  cents,
  choicesOf,
  digits,
  Field,
  FONT,
  formatDay,
  humanize,
  join,
  Loaded,
  LoadFailure,
  money,
  Note,
  Page,
  plural,
  Rows,
  sum,
  Tally,
  Toggle,
  today,
  useDraft,
  useLoad,
  useSave,
  useTheme,
} from '../../../kit';
import {
  type Customer,
  laundryCreateTicket,
  laundryListCustomers,
  laundrySaveCustomer,
  laundryServices,
  type Service,
  type TakenTicket,
  type TicketEntry,
  type TicketItem,
} from './calls';
import { ItemSheet } from './itemSheet';
import { Taken } from './taken';

const ITEM_TYPES = [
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
];

const NONE = { quantity: 0, price: 0, condition_notes: '', special_instructions: '' };

/** Priced as the services stand now, also where they came later than the tap. */
function worth(items: TicketItem[], services: Service[] = [], express: boolean) {
  const priced = items.map(item => {
    const service = services.find(({ id }) => id === item.service_id);
    return { item: { ...item, price: cents(item.quantity * (service?.price ?? 0)) }, service };
  });
  const days = priced.map(({ service }) => service?.turnaround_days ?? 1);
  return {
    priced,
    total_items: sum(items, item => item.quantity),
    total_amount: sum(priced, ({ item }) => item.price),
    ready_date: addDays(today(), express ? 1 : Math.max(1, ...days)),
  };
}

const isLike = (item: TicketItem) => (one: TicketItem) =>
  one.item_type === item.item_type && one.service_id === item.service_id;

interface Intake extends TicketEntry {
  /** The regular customer who has a new number. */
  moved?: Parameters<typeof laundrySaveCustomer>[0];
}

/** The server knows people by their number, so a regular customer's new one is saved before the ticket. */
const takeIn = makeCall(laundryCreateTicket, async ({ moved, ...ticket }: Intake, signal) => {
  if (moved) await laundrySaveCustomer(moved, signal);
  return laundryCreateTicket(ticket, signal);
});

/** Takes a bag in: whose it is, what is in it, when it is ready. A regular customer is a few taps. */
export function IntakeScreen() {
  const theme = useTheme();
  const services = useLoad(laundryServices, undefined, { keep: true });
  const regulars = useLoad(laundryListCustomers, {}, { keep: true });
  const { entry, bind, clear, edit } = useDraft(
    {
      name: '',
      phone: '',
      regular: undefined as Customer | undefined,
      express: false,
      service_id: services.data?.[0]?.id ?? 0,
      items: [] as TicketItem[],
    },
    // The bag is counted once, also where its owner is put right.
    { about: false },
  );
  const [opened, setOpened] = useState<TicketItem>();
  const [taken, setTaken] = useState<TakenTicket>();

  const { regular, express, service_id, items } = entry;
  const name = entry.name.trim();
  const phone = entry.phone.trim();
  const isMoved = regular && phone && digits(phone) !== digits(regular.phone);
  const { priced, ...totals } = worth(items, services.data, express);

  const save = useSave(takeIn, {
    refused: 'Could not create ticket',
    done: answer => {
      clear();
      setTaken({
        ...answer,
        total_items: answer.total_items || totals.total_items,
        total_amount: answer.total_amount || totals.total_amount,
        ready_date: answer.ready_date || totals.ready_date,
      });
    },
  });

  /** Puts an item on the ticket in place of the one like it; without pieces it goes off. */
  const put = (item: TicketItem) => {
    // The form is cleared once it is saved, and with it what was tapped meanwhile.
    if (save.sending()) return;
    const alike = isLike(item);
    const all = items.some(alike) ? items.map(one => (alike(one) ? item : one)) : [...items, item];
    edit({ items: all.filter(one => one.quantity > 0) });
  };

  if (taken) return <Taken ticket={taken} onNext={() => setTaken(undefined)} />;
  return (
    <Page
      title="New ticket"
      line="Whose it is, what is in it, when it is ready."
      footer={
        // Before the first item, the room above the keyboard belongs to the customers that were found.
        items.length ? (
          <>
            <Text style={[styles.sum, { color: theme.dim }]}>
              {name
                ? join(plural(totals.total_items, 'item'), `ready ${formatDay(totals.ready_date)}`)
                : 'Whose bag is it?'}
            </Text>
            <Button
              label={`Save ticket · ${money(totals.total_amount)}`}
              {...save.button(
                name && {
                  customer_name: name,
                  customer_phone: phone,
                  moved: isMoved ? { customer_id: regular.id, name, phone } : undefined,
                  is_express: express,
                  items: priced.map(({ item }) => item),
                },
              )}
            />
          </>
        ) : null
      }
    >
      <Field
        label="Customer"
        kind="name"
        hint="Name"
        {...bindPerson(
          entry,
          (who, known) => {
            const isWho = ({ name, phone = '' }: Customer) =>
              name === who.name && phone === who.phone;
            edit({ ...who, regular: known ? regulars.data?.find(isWho) : undefined });
          },
          regulars.data,
        )}
      />
      <Field label="Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <LoadFailure load={regulars} title="Could not load your customers" />
      <Loaded load={services}>
        {list =>
          list.length ? (
            <>
              <Choices
                label="Service"
                options={choicesOf(list, ({ price }) => money(price))}
                {...bind('service_id')}
              />
              <Pieces items={items} service_id={service_id} put={put} />
            </>
          ) : (
            <Note>No services yet. The owner adds them under Services.</Note>
          )
        }
      </Loaded>
      <Toggle label="Express" {...bind('express')} />
      <Rows
        label={items.length ? 'On this ticket' : undefined}
        rows={priced.map(({ item, service }) => ({
          key: `${item.item_type} ${item.service_id}`,
          title: `${item.quantity} × ${humanize(item.item_type)}`,
          lines: [service?.name, join(item.condition_notes, item.special_instructions)],
          right: money(item.price),
          under: 'Notes',
          onPress: () => setOpened(item),
        }))}
      />
      {opened ? (
        <ItemSheet item={opened} onChange={put} onClose={() => setOpened(undefined)} />
      ) : null}
    </Page>
  );
}

interface PiecesProps {
  items: TicketItem[];
  service_id: number;
  put: (item: TicketItem) => void;
}

/** Counts what goes through one service. */
const Pieces = ({ items, service_id, put }: PiecesProps) => (
  <Tally label="Items">
    {ITEM_TYPES.map(item_type => {
      const none = { ...NONE, item_type, service_id };
      const item = items.find(isLike(none)) ?? none;
      return (
        <Counter
          key={item_type}
          label={humanize(item_type)}
          value={item.quantity}
          onChange={quantity => put({ ...item, quantity })}
        />
      );
    })}
  </Tally>
);

const styles = StyleSheet.create({
  sum: { fontSize: FONT.md, fontWeight: '700', textAlign: 'center' },
});
