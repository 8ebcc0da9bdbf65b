/*
 * Lets somebody write to a customer about one order and lists what was sent before. The chosen
 * order decides which templates are offered, and order plus template decide the suggested text,
 * which can be edited before sending. Edits are kept for each pair of order and template, so
 * switching back and forth loses nothing. Sending by WhatsApp first opens a chat with the text
 * filled in and then hands the message to the server; by SMS, or without a phone number, only the
 * server call is made.
 */
import { useState } from 'react';
import { Linking } from 'react-native';
import {
  Button,
  Choices,
  Field,
  FormCard,
  formatDay,
  formatMoment,
  join,
  Loaded,
  labelOf,
  money,
  notice,
  Picker,
  RecordList,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import {
  choicesIn,
  isOpen,
  type Order,
  owedOn,
  promisedDay,
  tailorOrders,
  titleOf,
} from '../orders';
import { type Channel, type Template, tailorMessageHistory, tailorMessageSend } from './calls';

/** Where a chat with a number begins. */
const CHAT_URL = process.env.EXPO_PUBLIC_WHATSAPP_URL ?? 'https://wa.me';

/**
 * True for every status except "ready" and "collected": only such orders can still be called for a
 * fitting or be late.
 */
const inWork = (order: Order) => isOpen(order) && order.status !== 'ready';

/**
 * One template: its name on the button, the orders that it suits, and its wording.
 */
interface Words {
  label: string;
  /** It is true of this order. */
  fits: (order: Order) => boolean;
  /**
   * Holds only the part after "Hello <name>, ", so it starts in lower case. An empty result means
   * that there is no suggestion, and then the greeting is left out as well.
   */
  text: (order: Order) => string;
}

const TEMPLATES: Record<Template, Words> = {
  ready: {
    label: 'Ready',
    fits: order => order.status === 'ready',
    text: order => `your order ${order.order_number} is ready for collection.`,
  },
  fitting: {
    label: 'Fitting',
    fits: inWork,
    text: order => `please come in for a fitting of your order ${order.order_number}.`,
  },
  balance: {
    label: 'Balance',
    // Looks at the money alone, so a collected order that is not fully paid can be reminded too. A
    // price of 5,000 with a deposit of 2,000 and no further payment leaves 3,000 and fits.
    fits: order => owedOn(order) > 0,
    text: order =>
      `${money(owedOn(order))} is still to be paid on your order ${order.order_number}.`,
  },
  delay: {
    label: 'Delay',
    fits: inWork,
    text: order => {
      // Without a promised day the whole clause between the commas drops out, and the sentence
      // runs straight from the order number to "will be late".
      const day = promisedDay(order);
      return `your order ${order.order_number}${day ? `, promised for ${formatDay(day)},` : ''} will be late. We are sorry.`;
    },
  },
  other: { label: 'Own words', fits: () => true, text: () => '' },
};

/** What there is to say about an order, from its stage alone. */
const firstWords = (order: Order): Template =>
  order.status === 'ready' || order.status === 'fitting' ? order.status : 'other';

const CHANNELS: { value: Channel; label: string }[] = [
  { value: 'whatsapp', label: 'WhatsApp' },
  { value: 'sms', label: 'SMS' },
];

/** Writes to a customer about an order, and keeps what was written. */
export function MessagesScreen({ order_id }: { order_id?: number }) {
  const messages = useLoad(tailorMessageHistory);
  return (
    <RecordList
      title="Messages"
      above={<Compose order_id={order_id} />}
      load={messages}
      empty="No messages sent yet"
      row={message => ({
        key: message.id,
        title: titleOf(message),
        lines: [message.message_body, join(formatMoment(message.sent_at), message.sent_by)],
        pill: { text: labelOf(CHANNELS, message.channel) ?? '' },
      })}
    />
  );
}

interface ComposeProps {
  order_id?: number;
}

function Compose({ order_id }: ComposeProps) {
  const orders = useLoad(tailorOrders, {});
  const [first, setFirst] = useState(order_id);
  // The order given to the screen is only the starting value; the picker below can change it.
  const { entry, bind, form } = useDraft(
    { order: first, channel: 'whatsapp' as Channel },
    { about: 'order', stays: ['channel'] },
  );
  const { channel } = entry;
  // Undefined until the orders are loaded or one is picked, and also when the id is not in the
  // list. The template, message and button below then stay hidden.
  const order = orders.data?.find(({ id }) => id === entry.order);
  const choice = useDraft(
    { template: order ? firstWords(order) : 'other' },
    { of: entry.order, stays: ['template'] },
  );
  const { template: chosen } = choice.entry;
  // The stored choice may not suit the order as it stands now, for instance "Balance" after the
  // rest was paid. It then gives way to `firstWords`, whose answer always fits: "ready" and
  // "fitting" are returned only for orders in that very stage, and "other" suits any. Everything
  // below must use `template`, not `chosen`.
  const template = order && !TEMPLATES[chosen].fits(order) ? firstWords(order) : chosen;
  const text = order && TEMPLATES[template].text(order);
  // What was written is there again after a look at another order or template.
  const body = useDraft({ texts: {} as Record<string, string> });
  const { texts } = body.entry;
  // The key under which an edit is kept, such as "104 ready" for the order with id 104.
  const subject = `${entry.order} ${template}`;
  // An edit wins over the suggestion, even an empty one: `??` lets an empty string stand, so
  // clearing the field does not bring the template back. "Own words" has no suggestion and starts
  // blank.
  const message_body = texts[subject] ?? (text ? `Hello ${order?.customer_name}, ${text}` : '');

  // The draft of the texts takes part only if this very message was edited. Sending an unchanged
  // suggestion leaves alone what was written under other keys.
  const save = useSave(tailorMessageSend, {
    form: subject in texts ? [form, body.form] : form,
    refused: 'Could not send',
    done: () => {
      if (order?.customer_phone) said(`Message sent to ${order.customer_name}`);
      else notice(`${order?.customer_name} has no phone number`, 'The message reached nobody.');
      // Whoever was chosen meanwhile stays.
      setFirst(undefined);
    },
  });
  // Falsy without an order or when the text is only blanks, which disables the button and stops
  // `send`. The text itself goes out untrimmed.
  const message = order &&
    message_body.trim() && { order_id: order.id, template_type: template, channel, message_body };
  const send = () => {
    if (!message) return;
    // Swaps a leading 0 for the country code and then drops the spaces: "0700 000 000" becomes
    // "254700000000". A number that does not begin with 0 only loses its spaces.
    const phone = order.customer_phone?.replace(/^0/, '254').replace(/\s/g, '');
    // A browser opens another page only while the press lasts, so the server comes second.
    if (channel === 'whatsapp' && phone)
      Linking.openURL(`${CHAT_URL}/${phone}?text=${encodeURIComponent(message_body)}`).catch(() =>
        notice('WhatsApp did not open', message_body),
      );
    // Runs whether or not the chat opened, because the opening is not awaited; if that fails, a
    // notice shows the text.
    save.send(message);
  };
  return (
    <FormCard>
      <Loaded load={orders}>
        {list => (
          <Picker
            label="About which order?"
            hint="Search by number, name or phone"
            most={4}
            empty="No orders yet"
            options={choicesIn(list)}
            {...bind('order')}
          />
        )}
      </Loaded>
      {order ? (
        <>
          <Choices
            label="Template"
            options={(Object.keys(TEMPLATES) as Template[])
              .filter(value => TEMPLATES[value].fits(order))
              .map(value => ({ value, label: TEMPLATES[value].label }))}
            {...choice.bind('template')}
            value={template}
          />
          <Choices label="Send by" options={CHANNELS} {...bind('channel')} />
          <Field
            label="Message"
            kind="note"
            value={message_body}
            onChange={message => body.edit({ texts: { ...texts, [subject]: message } })}
          />
          <Button
            label="Send"
            busyLabel="Sending..."
            disabled={!message}
            busy={save.sending()}
            onPress={send}
          />
        </>
      ) : null}
    </FormCard>
  );
}
