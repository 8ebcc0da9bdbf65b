/*
 * Lets the user write to one rider, and lists the templates and the messages already sent. The
 * form needs the riders first, as they fill its choices and supply the name in the closing notice.
 * The two lists load on their own and share nothing with the form.
 */
import { choicesOf, EntryForm, join, LoadFailure, Page, RecordList, useLoad } from '../../../kit';
import { badPill, goodPill } from '../looks';
import { bodaRiders } from '../riders/calls';
import {
  bodaStandaloneMessageSend,
  bodaStandaloneMessages,
  bodaStandaloneTemplates,
} from './calls';

/** Writes to one rider. */
export function MessageScreen() {
  const load = useLoad(bodaRiders);
  // Until the riders arrive the list is empty, so the form is already drawn but offers nobody to
  // pick.
  const { riders = [] } = load.data ?? {};
  // Both fields share this text, so it reads the same whichever of the two is missing.
  const need = 'Rider and message first';
  return (
    <Page title="Message">
      <LoadFailure load={load} title="Could not load riders" />
      <EntryForm
        fields={{
          rider_id: {
            label: 'To rider',
            options: choicesOf(riders, ({ bike_plate }) => bike_plate),
            hint: 'Select rider',
            need,
          },
          body: { label: 'Message', big: true, hint: 'Hi, kindly remit...', need },
        }}
        call={bodaStandaloneMessageSend}
        button="Send message"
        tells
        busyLabel="Sending..."
        refused="Failed"
        done={(_, { rider_id }) => [
          'Sent',
          `Sent to ${riders.find(({ id }) => id === rider_id)?.name}`,
        ]}
      />
    </Page>
  );
}

/** What is written often. */
export function TemplatesScreen() {
  const templates = useLoad(bodaStandaloneTemplates);
  // A template without a step, or with step 0, gets no step line.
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
export function MessageHistoryScreen() {
  const messages = useLoad(bodaStandaloneMessages);
  // Any state but 'sent' gets the bad pill with the state's own word on it, and an empty sent_at
  // reads as pending.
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
