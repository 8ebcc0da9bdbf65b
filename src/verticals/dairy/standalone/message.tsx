import { useState } from 'react';
import {
  Choices,
  Field,
  FormCard,
  formatDay,
  formatTime,
  join,
  RecordList,
  useLoad,
} from '../../../kit';
import { listMessages, sendMessage } from './calls';
import { EntryForm } from './form';

const CHANNELS = [
  { value: 'sms', label: 'SMS' },
  { value: 'whatsapp', label: 'WhatsApp' },
];

/** Writes to a farmer, a route or all of them. */
export function Message() {
  const messages = useLoad(listMessages, undefined, { refused: 'Failed to load message history' });
  const [channel, setChannel] = useState('sms');
  return (
    <RecordList
      title="Message"
      above={
        <FormCard>
          <EntryForm
            title="Send message"
            start={{ to: '', body: '' }}
            fields={bind => (
              <>
                <Field
                  big
                  label="Who gets it"
                  hint="Farmer name, route, or group"
                  {...bind('to')}
                />
                <Field
                  label="Message"
                  kind="note"
                  hint="e.g. 4 litres were rejected this morning — watery, failed the lactometer."
                  {...bind('body')}
                />
                <Choices label="Channel" options={CHANNELS} value={channel} onChange={setChannel} />
              </>
            )}
            read={({ to, body }) => to.trim() && body.trim() && { to, body, channel }}
            call={sendMessage}
            button={['Send message', 'Recipient and message required', 'Sending…']}
            refused="Failed to send message"
            done={sent => [
              'Sent',
              `Message sent to "${sent.to}" via ${sent.channel.toUpperCase()}.`,
            ]}
            reload={messages.reload}
          />
        </FormCard>
      }
      load={messages}
      rows={answer => answer.messages}
      section={() => 'Recent messages'}
      empty="No messages sent yet."
      row={({ id, to, channel: sentBy, sent_at, status }) => ({
        key: id,
        title: to || String(id),
        lines: [join(sentBy || 'SMS', sent_at && `${formatDay(sent_at)} ${formatTime(sent_at)}`)],
        pill: status ? { text: status } : undefined,
      })}
    />
  );
}
