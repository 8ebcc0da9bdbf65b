/*
 * Sends one message to a whole group of clients. The person picks a segment and types a text; once
 * both are there, a preview appears and the button names the number of clients and can send.
 */
import {
  Button,
  Choices,
  Field,
  Loaded,
  Note,
  Page,
  SectionLabel,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { salonMessageSend, salonSegments } from './calls';

/** Writes to a group of clients at once. */
export function MessageScreen() {
  const segments = useLoad(salonSegments);
  // An empty segment means that none is chosen, and pressing the chosen one again returns to it.
  const { entry, bind, edit, form } = useDraft(
    { segment: '' as string | number, text: '' },
    { about: false },
  );
  // Undefined until the segments are loaded and one is chosen, which keeps the button without a
  // body to send.
  const segment = segments.data?.find(({ id }) => id === entry.segment);
  const message = entry.text.trim();
  const save = useSave(salonMessageSend, {
    form,
    refused: 'Could not send',
    // The segment's count stands in only when the answer gives no number; a 0 from the answer is
    // shown as 0.
    done: ({ sent_count = segment?.count }) => {
      said(`Message queued to ${sent_count} clients`);
    },
  });
  return (
    <Page
      title="Messages"
      line="Birthday offers and lapsed client reminders"
      footer={
        <Button
          label={
            segment && message
              ? `Send to ${segment.count} clients`
              : 'Send (select segment + message)'
          }
          busyLabel="Sending..."
          {...save.button(segment && message && { segment_id: segment.id, message })}
        />
      }
    >
      <Loaded load={segments}>
        {list => (
          <Choices
            optional
            label="Recipient segment"
            value={entry.segment}
            onChange={id => edit({ segment: id === entry.segment ? '' : id })}
            options={list.map(({ id, name, count }) => ({
              value: id,
              label: `${name} (${count})`,
            }))}
          />
        )}
      </Loaded>
      <Field label="Message" kind="note" hint="Type your message here..." {...bind('text')} />
      {segment && message ? (
        <>
          <SectionLabel>Preview</SectionLabel>
          <Note>{message}</Note>
          <Note>{`Sending to: ${segment.name} (${segment.count} clients)`}</Note>
        </>
      ) : null}
    </Page>
  );
}
