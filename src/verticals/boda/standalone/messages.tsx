import { Field, join, RecordList, useLoad } from '../../../kit';
import { badPill, goodPill } from '../looks';
import { bodaRiders } from '../riders/calls';
import { RiderPicker } from '../riders/picker';
import { listMessages, listTemplates, sendMessage } from './calls';
import { EntryPage } from './entryPage';

/** Writes to one rider. */
export function Message() {
  const riders = useLoad(bodaRiders);
  return (
    <EntryPage
      title="Message"
      start={{ rider: undefined as number | undefined, text: '' }}
      fields={bind => (
        <>
          <RiderPicker load={riders} label="To rider" {...bind('rider')} />
          <Field label="Message" kind="note" hint="Hi, kindly remit..." {...bind('text')} />
        </>
      )}
      read={({ rider, text }) =>
        rider && text.trim() ? { rider_id: rider, body: text.trim() } : 'Rider and message first'
      }
      call={sendMessage}
      button="Send message"
      busyLabel="Sending..."
      done={({ rider_id }) => [
        'Sent',
        `Sent to ${riders.data?.riders?.find(({ id }) => id === rider_id)?.name}`,
      ]}
      about="rider"
      clears={['text']}
    />
  );
}

/** What is written often. */
export function Templates() {
  const templates = useLoad(listTemplates);
  return (
    <RecordList
      title="Templates"
      load={templates}
      empty="No templates"
      row={({ id, name, body, escalation_step: step }) => ({
        key: id,
        title: name,
        lines: [body, step ? `Step ${step}` : undefined],
      })}
    />
  );
}

/** What was written to whom, and whether it went out. */
export function MessageHistory() {
  const messages = useLoad(listMessages);
  return (
    <RecordList
      title="Message history"
      load={messages}
      empty="No messages sent"
      row={({ id, rider_name, state, body, channel, sent_at }) => ({
        key: id,
        title: rider_name,
        lines: [body, join(channel, sent_at || 'pending')],
        pill: state === 'sent' ? goodPill(state) : badPill(state),
      })}
    />
  );
}
