/*
 * Composes one message to one customer and sends it by SMS or WhatsApp. The draft holds name,
 * phone, channel and template, and the text is derived from template and name until somebody types
 * their own. The trimmed result goes to `equipmentMessage`, and the button gets either that
 * message or the words for what is missing.
 */
import { Button, Choices, Field, Page, said, useDraft, useSave } from '../../../kit';
import { equipmentMessage } from './calls';

/**
 * The key is sent as `template` next to the finished body. `{name}` stands once in each text that
 * has it, which matters because `filled` replaces only the first one.
 */
const TEMPLATES: Record<string, { label: string; text: string }> = {
  booking_confirm: {
    label: 'Booking Confirm',
    text: 'Dear {name}, your booking has been confirmed. We look forward to serving you.',
  },
  dispatch: {
    label: 'Dispatch',
    text: 'Dear {name}, your equipment is on its way. Our crew will arrive shortly.',
  },
  return_reminder: {
    label: 'Return Reminder',
    text: 'Dear {name}, this is a reminder that your equipment is due for return tomorrow. Please arrange for pickup or drop-off.',
  },
  overdue: {
    label: 'Overdue',
    text: 'Dear {name}, your equipment rental is overdue. Please return the items or contact us to extend your rental.',
  },
  quote: {
    label: 'Quote',
    text: 'Dear {name}, please find your quote attached. The quote is valid for 7 days. Contact us to confirm.',
  },
  custom: { label: 'Custom', text: '' },
};

/**
 * The keys make up the `Channel` type, the choices on the screen and the words after sending, and
 * they have to fit the `channel` of the request's entry.
 */
const CHANNELS = { sms: 'SMS', whatsapp: 'WhatsApp' };
type Channel = keyof typeof CHANNELS;

/**
 * The name comes from a function because a plain replacement string would give `$&` and the like a
 * special meaning. Template 'dispatch' with 'Grace' begins 'Dear Grace, your equipment is on its
 * way'; with no name it begins 'Dear Customer'. An unknown template gives an empty text.
 */
const filled = (template: string, name: string) =>
  (TEMPLATES[template]?.text ?? '').replace('{name}', () => name || 'Customer');

/** Writes to one customer, from a template or freely. */
export function MessageScreen() {
  // An undefined `body` means that the text follows the template. Choosing a template sets it back
  // to undefined, which drops what was typed before.
  const { entry, bind, edit, form } = useDraft(
    {
      name: '',
      phone: '',
      channel: 'sms' as Channel,
      template: 'custom',
      // What somebody writes in place of the template stays, whatever the name.
      body: undefined as string | undefined,
    },
    { stays: ['channel'] },
  );
  // The default applies to undefined only, so a body that is an empty string stays empty and does
  // not bring the template back. The body field shows this value in place of the draft's own.
  const { name, phone, channel, template, body = filled(template, name) } = entry;
  const send = useSave(equipmentMessage, {
    form,
    refused: 'Send failed',
    // Reads the channel from what was sent, since the form may already hold the next message when
    // the answer comes.
    done: (_, sent) => {
      said('Sent', `Message sent via ${CHANNELS[sent.channel]}`);
    },
  });
  // Becomes an empty string when the phone or body is blank, and the button then gets the
  // explanation instead. The name is not required.
  const message = phone.trim() &&
    body.trim() && {
      customer_name: name.trim(),
      customer_phone: phone.trim(),
      channel,
      template,
      body: body.trim(),
    };
  return (
    <Page
      title="Send Message"
      footer={
        <Button
          label="Send Message"
          busyLabel="Sending..."
          {...send.button(message || 'Phone and message body are required')}
        />
      }
    >
      <Field label="Customer Name" kind="name" hint="Customer name" {...bind('name')} />
      <Field label="Customer Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <Choices
        label="Channel"
        options={(Object.keys(CHANNELS) as Channel[]).map(value => ({
          value,
          label: CHANNELS[value],
        }))}
        {...bind('channel')}
      />
      <Choices
        label="Template"
        options={Object.entries(TEMPLATES).map(([value, { label }]) => ({ value, label }))}
        value={template}
        onChange={next => edit({ template: next, body: undefined })}
      />
      <Field
        label="Message Body"
        kind="note"
        hint="Type your message..."
        note={`${body.length} characters`}
        {...bind('body')}
        value={body}
      />
    </Page>
  );
}
