import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import {
  addDays,
  Button,
  Choices,
  Counter,
  cents,
  FONT,
  formatDay,
  humanize,
  join,
  Loaded,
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
import { laundryCreateTicket, laundryServices, type TakenTicket, type TicketItem } from './calls';
import { CustomerFields, needsPick, useRegulars } from './customerFields';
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

/** Takes a bag in: whose it is, what is in it, when it is ready. A regular customer is a few taps. */
export function LaundryIntakeScreen() {
  const theme = useTheme();
  const services = useLoad(laundryServices, undefined, { keep: true });
  const { entry, bind, clear, edit } = useDraft({
    name: '',
    phone: '',
    customer_id: undefined as number | undefined,
    express: false,
    service_id: services.data?.[0]?.id ?? 0,
    items: [] as TicketItem[],
  });
  const [opened, setOpened] = useState<TicketItem>();
  const [taken, setTaken] = useState<TakenTicket>();

  const { name, phone, customer_id, express, service_id } = entry;
  const regulars = useRegulars();
  /** What the ticket still wants to know about its owner. */
  const whose = !name.trim()
    ? 'Whose bag is it?'
    : needsPick(entry, regulars.data) && `Which ${name.trim()} is it? Choose above.`;
  const serviceOf = (id: number) => services.data?.find(service => service.id === id);
  /** Priced as the services stand now, also where they came later than the tap. */
  const items = entry.items.map(item => ({
    ...item,
    price: cents(item.quantity * (serviceOf(item.service_id)?.price ?? 0)),
  }));
  const itemOf = (item_type: string) =>
    items.find(item => item.item_type === item_type && item.service_id === service_id);
  const days = items.map(item => serviceOf(item.service_id)?.turnaround_days ?? 1);
  const total_items = sum(items, item => item.quantity);
  const total_amount = sum(items, item => item.price);
  const ready_date = addDays(today(), express ? 1 : Math.max(1, ...days));

  const save = useSave(laundryCreateTicket, {
    refused: 'Could not create ticket',
    done: answer => {
      clear();
      regulars.reload();
      setTaken({
        ...answer,
        total_items: answer.total_items || total_items,
        total_amount: answer.total_amount || total_amount,
        ready_date: answer.ready_date || ready_date,
      });
    },
  });

  /** Puts an item on the ticket in place of the one like it; without pieces it goes off. */
  const put = (item: TicketItem) => {
    // The form is cleared once it is saved, and with it what was tapped meanwhile.
    if (save.sending()) return;
    const isOld = (one: TicketItem) =>
      one.item_type === item.item_type && one.service_id === item.service_id;
    const all = items.some(isOld) ? items.map(one => (isOld(one) ? item : one)) : [...items, item];
    edit({ items: all.filter(one => one.quantity > 0) });
  };

  if (taken) return <Taken ticket={taken} onNext={() => setTaken(undefined)} />;
  return (
    <Page
      title="New ticket"
      line="Whose it is, what is in it, when it is ready."
      footer={
        // Until then the room above the keyboard belongs to the customers that were found.
        items.length ? (
          <>
            <Text style={[styles.sum, { color: theme.dim }]}>
              {whose || join(plural(total_items, 'item'), `ready ${formatDay(ready_date)}`)}
            </Text>
            <Button
              label={`Save ticket · ${money(total_amount)}`}
              disabled={Boolean(whose)}
              busy={save.sending()}
              onPress={() =>
                save.send({
                  customer_name: name.trim(),
                  customer_phone: phone.trim(),
                  customer_id,
                  is_express: express,
                  items,
                })
              }
            />
          </>
        ) : null
      }
    >
      <CustomerFields who={entry} edit={edit} regulars={regulars} />
      <Loaded load={services}>
        {list =>
          list.length ? (
            <>
              <Choices
                label="Service"
                {...bind('service_id')}
                options={list.map(({ id, name: label, price }) => ({
                  value: id,
                  label,
                  sub: money(price),
                }))}
              />
              <Tally label="Items">
                {ITEM_TYPES.map(item_type => {
                  const item = itemOf(item_type) ?? { ...NONE, item_type, service_id };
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
            </>
          ) : (
            <Note>No services yet. The owner adds them under Services.</Note>
          )
        }
      </Loaded>
      <Toggle label="Express: ready tomorrow" {...bind('express')} />
      <Rows
        label={items.length ? 'On this ticket' : undefined}
        rows={items.map(item => ({
          key: `${item.item_type} ${item.service_id}`,
          title: `${item.quantity} × ${humanize(item.item_type)}`,
          lines: [
            serviceOf(item.service_id)?.name,
            join(item.condition_notes, item.special_instructions),
          ],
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

const styles = StyleSheet.create({
  sum: { fontSize: FONT.md, fontWeight: '700', textAlign: 'center' },
});
