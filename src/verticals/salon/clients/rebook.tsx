/*
 * Books the next appointment from a session that has just been recorded. Date and time are typed
 * and read into a day and a number of hours, then sent with the session's id. After success the
 * same screen shows a confirmation instead of the form, and both Done and Skip lead back.
 */
import { useState } from 'react';
import {
  Button,
  Field,
  formatDay,
  isValid,
  join,
  Lines,
  Link,
  Page,
  readDay,
  type ScreenProps,
  Tip,
  useDraft,
  useSave,
} from '../../../kit';
import { formatHours, readHours } from '../hours';
import { TimeField } from '../timeField';
import { salonRebook } from './calls';

interface RebookProps extends ScreenProps {
  /** The recorded session whose client comes again. */
  sessionId: number;
  /**
   * These three are only for display; the request identifies the visit by `sessionId` alone.
   */
  client?: string;
  service?: string;
  stylist?: string;
}

/** Books a client's next visit while she is still here. */
export function RebookScreen(props: RebookProps) {
  const { sessionId, client, service, stylist, back } = props;
  const { entry, bind, form } = useDraft({ date: '', time: '' }, sessionId);
  // Undefined until the booking succeeds; the text then also switches the page.
  const [booked, setBooked] = useState<string>();
  const day = readDay(entry.date);
  const hours = readHours(entry.time);
  const save = useSave(salonRebook, {
    form,
    refused: 'Could not book',
    // Built from what was sent, so it names the booked time whatever the fields hold.
    done: (_, { appt_date, time_start }) => {
      setBooked(
        `${formatDay(appt_date)} at ${formatHours(time_start)}${stylist ? ` with ${stylist}` : ''}`,
      );
    },
  });
  // Three outcomes: a title and message when either field is empty, false when something typed
  // cannot be read, and otherwise the body to send.
  const visit =
    day === 'empty' || hours === 'empty'
      ? (['Required', 'Please select a date and time'] as const)
      : isValid(day) &&
        isValid(hours) && { session_id: sessionId, appt_date: day, time_start: hours };
  const head = { title: 'Rebook', line: 'Book the next appointment at checkout' };
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (booked)
    return (
      <Page {...head}>
        <Tip title="Appointment booked!" body={join(client, service, booked)} />
        <Button label="Done" onPress={back} />
      </Page>
    );
  return (
    <Page {...head}>
      <Lines
        label="Session details"
        lines={[
          { label: 'Client', value: client || '—' },
          { label: 'Service', value: service || '—' },
          { label: 'Stylist', value: stylist || '—' },
        ]}
      />
      <Field label="Date (YYYY-MM-DD)" kind="day" hint="e.g. 2025-09-15" {...bind('date')} />
      <TimeField label="Time (HH:MM)" {...bind('time')} />
      <Button label="Rebook" busyLabel="Booking..." {...save.button(visit, sessionId)} />
      <Link label="Skip — no rebook" onPress={back} />
    </Page>
  );
}
