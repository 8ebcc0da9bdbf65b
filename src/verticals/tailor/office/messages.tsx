import { Linking } from 'react-native';
import {
  Button,
  Choices,
  Field,
  FormCard,
  formatDay,
  formatTime,
  join,
  Loaded,
  money,
  notice,
  Picker,
  RecordList,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { type Order, owedOn, promisedDay, tailorOrders, titleOf } from '../orders';
import { type Channel, type Template, tailorMessageHistory, tailorMessageSend } from './calls';

/** Where a chat with a number begins. */
const CHAT_URL = process.env.EXPO_PUBLIC_WHATSAPP_URL ?? 'https://wa.me';

const TEMPLATES: Record<Template, { label: string; text: (order: Order) => string }> = {
  ready: {
    label: 'Ready',
    text: order => `your order ${order.order_number} is ready for collection.`,
  },
  fitting: {
    label: 'Fitting',
    text: order => `please come in for a fitting of your order ${order.order_number}.`,
  },
  balance: {
    label: 'Balance',
    text: order =>
      `${money(owedOn(order))} is still to be paid on your order ${order.order_number}.`,
  },
  delay: {
    label: 'Delay',
    text: order => {
      const day = promisedDay(order);
      return `your order ${order.order_number}${day ? `, promised for ${formatDay(day)},` : ''} will be late. We are sorry.`;
    },
  },
};

const TEMPLATE_CHOICES = (Object.keys(TEMPLATES) as Template[]).map(value => ({
  value,
  label: TEMPLATES[value].label,
}));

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
      above={<Compose order_id={order_id} reload={messages.reload} />}
      load={messages}
      empty="No messages sent yet"
      row={message => ({
        key: message.id,
        title: titleOf(message),
        lines: [
          message.message_body,
          join(formatDay(message.sent_at), formatTime(message.sent_at), message.sent_by),
        ],
        pill: { text: CHANNELS.find(({ value }) => value === message.channel)?.label ?? '' },
      })}
    />
  );
}

interface ComposeProps {
  order_id?: number;
  reload: () => Promise<boolean>;
}

function Compose({ order_id, reload }: ComposeProps) {
  const orders = useLoad(tailorOrders, {});
  const { entry, bind, edit } = useDraft(
    {
      order: order_id,
      template: 'ready' as Template,
      channel: 'whatsapp' as Channel,
    },
    { about: 'order' },
  );
  const { template, channel } = entry;
  const order = orders.data?.find(({ id }) => id === entry.order);
  const text = order ? `Hello ${order.customer_name}, ${TEMPLATES[template].text(order)}` : '';
  const body = useDraft({ message: text }, `${entry.order} ${template}`);
  const message_body = body.entry.message;

  const save = useSave(tailorMessageSend, {
    refused: 'Could not send',
    reload,
    done: () => {
      said(`Message sent to ${order?.customer_name}`);
      body.clear();
      edit({ order: undefined });
    },
  });
  const message = order &&
    message_body.trim() && { order_id: order.id, template_type: template, channel, message_body };
  const send = () => {
    if (!message) return;
    const phone = order.customer_phone?.replace(/^0/, '254').replace(/[\s+-]/g, '');
    // A browser opens another page only while the press lasts, so the server comes second.
    if (channel === 'whatsapp' && phone)
      Linking.openURL(`${CHAT_URL}/${phone}?text=${encodeURIComponent(message_body)}`).catch(() =>
        notice('WhatsApp did not open', message_body),
      );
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
            options={[...list].reverse().map(one => ({
              value: one.id,
              label: titleOf(one),
              sub: join(one.description, one.customer_phone || 'No phone'),
            }))}
            {...bind('order')}
          />
        )}
      </Loaded>
      {order ? (
        <>
          <Choices label="Template" options={TEMPLATE_CHOICES} {...bind('template')} />
          <Choices label="Send by" options={CHANNELS} {...bind('channel')} />
          <Field label="Message" kind="note" {...body.bind('message')} />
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
