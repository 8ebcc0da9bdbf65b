/*
 * Shows the messages already sent, offers a form for writing a new one, and lists a set of fixed
 * template texts for reading. The form keeps what is typed in a draft: its choices and fields
 * write into that draft, and the send button takes either the whole entry or the reason it cannot
 * go yet. After a successful send it tells the count and closes. The template page reads its own
 * longer texts, so a change to those does not reach the quick ones that the form copies in.
 */
import {
  Choices,
  choicesOf,
  Field,
  FormButtons,
  type FormProps,
  Loaded,
  Page,
  Picker,
  RecordList,
  Rows,
  SectionLabel,
  said,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { chip } from '../looks';
import {
  CHANNELS,
  cleaningClients,
  cleaningMessageSend,
  cleaningMessages,
  type MessageEntry,
  SCOPES,
} from './calls';

/**
 * The value is stored in the draft's template field, while the text is copied into the body.
 * Placeholders such as {client} are plain characters to the form, which neither fills nor checks
 * them.
 */
const QUICK = [
  {
    value: 'payment_reminder',
    label: 'Payment Reminder',
    text: 'Dear {client}, your cleaning service payment of KSh {amount} for {month} is due. Please pay to avoid service interruption.',
  },
  {
    value: 'service_confirmation',
    label: 'Service Confirmation',
    text: 'Dear {client}, your cleaning service has been completed today. Thank you for choosing us.',
  },
  {
    value: 'schedule_change',
    label: 'Schedule Change',
    text: 'Dear {client}, your cleaning schedule has been updated. Please contact us for details.',
  },
];

export function MessagesScreen() {
  const messages = useLoad(cleaningMessages);
  // An entry without a recipient's name is titled "Bulk", and one without a status is shown as
  // pending. Channel and time share the second line, so an SMS with no time reads "SMS | -".
  return (
    <RecordList
      title="Message History"
      add={{
        label: '+ New',
        // The close function becomes the form's onClose, so Cancel and a finished send both leave
        // by the same way.
        form: close => <MessageForm onClose={close} />,
      }}
      load={messages}
      rows={answer => answer.messages}
      empty="No messages sent yet"
      row={one => ({
        key: one.id,
        title: one.recipient_name || 'Bulk',
        lines: [one.body, `${one.channel?.toUpperCase() ?? '-'} | ${one.sent_at || '-'}`],
        pill: chip(one.status || 'pending', { delivered: 'good', failed: 'bad', sent: tw.blue600 }),
      })}
    />
  );
}

/** Writes to one client or to many. A template fills the message, which can then be changed. */
function MessageForm({ onClose }: FormProps) {
  // Called whatever the scope is, because a hook cannot sit behind the isSingle condition. The
  // answer is used only while the client picker shows.
  const clients = useLoad(cleaningClients);
  // No client is set at the start and the body is blank, so a fresh form cannot be sent until both
  // are given or the scope is changed and a message written.
  const start: MessageEntry = { scope: 'single', channel: 'sms', template: '', body: '' };
  const { entry, bind, edit, form } = useDraft(start, { about: 'client_id' });
  const send = useSave(cleaningMessageSend, {
    form,
    refused: 'Failed to send',
    // A reply without a count is told as one message.
    done: ({ count }) => {
      said('Sent', `${count ?? 1} message(s) sent.`);
      onClose();
    },
  });
  const isSingle = entry.scope === 'single';
  // The body is checked first, so with both the text and the client lacking only the text is asked
  // for. A body of nothing but spaces counts as lacking, and a client is needed only for the
  // single scope. When nothing lacks, the button gets the entry itself instead of the title and
  // reason.
  const lacks = !entry.body.trim()
    ? 'Message body is required.'
    : isSingle && !entry.client_id
      ? 'Select a client.'
      : '';
  return (
    <>
      <SectionLabel>Send Message</SectionLabel>
      <Choices
        label="Recipients"
        options={SCOPES}
        value={entry.scope}
        onChange={(scope, name) => {
          // What was written to one client is laid aside as it was.
          edit({ client_id: undefined });
          // The draft's own handler is called by hand here because a change of scope also has to
          // drop the chosen client, whose id would otherwise stay in a message meant for many.
          bind('scope').onChange(scope, name);
        }}
      />
      {isSingle ? (
        <Loaded load={clients}>
          {({ clients }) => (
            <Picker
              label="Client"
              hint="Search a client"
              options={choicesOf(clients, ({ phone }) => phone)}
              {...bind('client_id')}
            />
          )}
        </Loaded>
      ) : null}
      <Choices label="Channel" options={CHANNELS} {...bind('channel')} />
      <Choices
        // Tapped again, it puts its text back.
        optional
        label="Template (optional)"
        options={QUICK}
        value={entry.template}
        onChange={(template, name) => {
          bind('template').onChange(template, name);
          // The text is looked up by the template's value and takes the place of what the body
          // held. The message field below is bound to the same body, so the text can be changed
          // freely afterwards.
          edit({ body: QUICK.find(({ value }) => value === template)?.text });
        }}
      />
      <Field label="Message *" kind="note" hint="Type your message..." {...bind('body')} />
      <FormButtons
        label="Send Message"
        onCancel={onClose}
        {...send.button(lacks ? ['Required', lacks] : entry)}
      />
    </>
  );
}

/** Name, text. */
const TEMPLATES = [
  [
    'Payment Reminder',
    'Dear {client}, your cleaning service payment of KSh {amount} for {month} is due. Please pay to avoid service interruption. Contact us at {phone}.',
  ],
  [
    'Service Confirmation',
    'Dear {client}, your cleaning service has been completed today by crew {crew}. Thank you for choosing {business}.',
  ],
  [
    'Schedule Change',
    'Dear {client}, your cleaning schedule has been updated. Your next visit is on {date}. Please contact us at {phone} for any questions.',
  ],
  [
    'New Client Welcome',
    'Welcome to {business}! We are pleased to have you as a client. Your first cleaning visit is scheduled for {date}. Contact us at {phone}.',
  ],
  [
    'Contract Renewal',
    'Dear {client}, your cleaning contract expires on {expiry_date}. Please contact us to renew and ensure uninterrupted service.',
  ],
  [
    'Overdue Notice',
    'Dear {client}, your account has an outstanding balance of KSh {amount}. Payment was due on {due_date}. Please settle immediately to avoid service suspension.',
  ],
] as const;

/**
 * The number in the heading line follows the length of the list. Each row's second line is drawn
 * from the text itself by matching words in braces, so it needs no upkeep: the payment reminder
 * gives "{client} {amount} {month} {phone}". A placeholder used twice would be listed twice, and a
 * text with none leaves that line undefined.
 */
export const TemplatesScreen = () => (
  <Page
    title="Message Templates"
    line={`${TEMPLATES.length} templates available. Variables in { } are auto-filled when sending.`}
  >
    <Rows
      rows={TEMPLATES.map(([title, text]) => ({
        title,
        lines: [text, text.match(/\{\w+\}/g)?.join(' ')],
      }))}
    />
  </Page>
);
