/*
 * Sends a message through dairyStandaloneMessageSend and shows the earlier ones beneath the form.
 * The form sits in the list's "above" slot and has its own call, while dairyMessages feeds the
 * rows. Recipient and text share one "need" text; the channel starts as "sms" and is filled in
 * again before sending if it was emptied.
 */
import { EntryForm, FormCard, formatMoment, join, RecordList, useLoad } from '../../../kit';
import { dairyMessages } from '../office/calls';
import { dairyStandaloneMessageSend } from './calls';

const NEED = 'Recipient and message required';

/** Writes to a farmer, a route or all of them. */
export function MessageScreen() {
  // A row without a recipient is titled by its id, and one without a channel reads "SMS".
  const messages = useLoad(dairyMessages, undefined, { refused: 'Failed to load message history' });
  // The entry step has to leave a channel in place, because the closing message calls toUpperCase
  // on the one that was sent: an emptied field goes out as "sms" and is reported as "SMS".
  return (
    <RecordList
      title="Message"
      above={
        <FormCard>
          <EntryForm
            title="Send message"
            fields={{
              to: {
                label: 'Who gets it',
                hint: 'Farmer name, route, or group',
                big: true,
                need: NEED,
              },
              body: {
                label: 'Message',
                kind: 'note',
                hint: 'e.g. 4 litres were rejected this morning — watery, failed the lactometer.',
                need: NEED,
              },
              channel: { label: 'Channel', hint: 'sms / whatsapp', start: 'sms', stays: true },
            }}
            call={dairyStandaloneMessageSend}
            entry={({ channel, ...typed }) => ({ ...typed, channel: channel || 'sms' })}
            button="Send message"
            tells
            busyLabel="Sending…"
            refused="Failed to send message"
            done={(_, sent) => [
              'Sent',
              `Message sent to "${sent.to}" via ${sent.channel.toUpperCase()}.`,
            ]}
          />
        </FormCard>
      }
      load={messages}
      section={() => 'Recent messages'}
      empty="No messages sent yet."
      row={({ id, to, channel, sent_at, status }) => ({
        key: id,
        title: to || String(id),
        lines: [join(channel || 'SMS', sent_at && formatMoment(sent_at))],
        pill: status ? { text: status } : undefined,
      })}
    />
  );
}
