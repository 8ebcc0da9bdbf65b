/*
 * Sends messages to students and lists those sent. Two screens share MessageForm: one is given its
 * recipients by the screen before it, the other lets the user tick them. The form keeps the text
 * in its own draft, sends it with the ids, reports the counts and moves on to the history.
 */
import type { ReactNode } from 'react';
import {
  Button,
  choicesOf,
  Field,
  Loaded,
  Page,
  RecordList,
  type ScreenProps,
  said,
  Ticks,
  tickedOf,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { drivingMessages, drivingRemind, drivingStudents } from './calls';

/** Writes to the students that another screen picked. */
export function SendReminderScreen({
  student_ids,
  goInstead,
}: ScreenProps & { student_ids: number[] }) {
  // Neither a draft of ticks nor a template is passed, so the save is tied to the text alone and
  // the request carries just ids and body.
  return (
    <MessageForm
      title="Send Reminder"
      line={`To ${student_ids.length} student(s)`}
      hint="Hi [name], this is a reminder from your driving school..."
      button="Send"
      student_ids={student_ids}
      words={({ sent, failed }) => `${sent} message(s) sent, ${failed} failed`}
      goInstead={goInstead}
    />
  );
}

/** Writes to many students at once. */
export function BulkMessageScreen({ goInstead }: ScreenProps) {
  const students = useLoad(drivingStudents, { status: 'active' });
  // The ticks live in this draft and the text in MessageForm's own; `form` is passed down as
  // `ticked` so that one save covers both.
  const { entry, bind, form } = useDraft({ ticked: [] as number[] });
  const options = choicesOf(students.data, ({ phone }) => phone);
  // Use this list below, not entry.ticked: the button, the label, the ticks and the request must
  // agree on who is meant.
  const ticked = tickedOf(options, entry.ticked);
  return (
    <MessageForm
      title="Bulk Message"
      hint="Message to all selected students..."
      button={`Send to ${ticked.length} students`}
      student_ids={ticked}
      ticked={form}
      template="bulk"
      words={({ sent }) => `${sent} messages sent`}
      goInstead={goInstead}
    >
      <Loaded load={students}>
        {() => (
          <Ticks
            all
            label={`${ticked.length} of ${options.length} selected`}
            options={options}
            value={ticked}
            onChange={bind('ticked').onChange}
          />
        )}
      </Loaded>
    </MessageForm>
  );
}

/**
 * What MessageForm does not take out by name ends up in `to` and is sent to the server: now
 * student_ids and template. A new prop that is only for display must be taken out there too, or it
 * goes into the request.
 */
interface MessageFormProps {
  title: string;
  line?: string;
  hint: string;
  button: string;
  student_ids: number[];
  /** Where they are ticked. */
  ticked?: string;
  template?: 'bulk';
  /** What is said once the server has sent it. */
  words: (answer: { sent: number; failed: number }) => string;
  goInstead: ScreenProps['goInstead'];
  children?: ReactNode;
}

/** One text to some students. */
function MessageForm({
  title,
  line,
  hint,
  button,
  words,
  goInstead,
  children,
  ticked,
  ...to
}: MessageFormProps) {
  const {
    entry: { body },
    bind,
    form,
  } = useDraft({ body: '' });
  const save = useSave(drivingRemind, {
    form: ticked ? [form, ticked] : form,
    // The title goes by `sent` and the warning by `failed`. With 3 sent and 2 failed it says
    // "Sent" as a warning; with 0 sent it says "Not sent". The history opens in either case.
    done: answer => {
      said(answer.sent ? 'Sent' : 'Not sent', words(answer), answer.failed ? 'warn' : undefined);
      goInstead('MessageHistory');
    },
  });
  // The request is built only when there is a text and at least one id. Otherwise the button gets
  // an empty string or false in its place.
  return (
    <Page
      title={title}
      line={line}
      footer={
        <Button
          label={button}
          busyLabel="Sending..."
          {...save.button(body && to.student_ids.length > 0 && { ...to, body })}
        />
      }
    >
      <Field label="Message" kind="note" hint={hint} {...bind('body')} />
      {children}
    </Page>
  );
}

/** About two lines on a phone. */
const LONG = 90;

/**
 * A text of 90 characters stays whole; one of 91 is cut to 90 and gets an ellipsis. Trimming after
 * the cut avoids a space before the ellipsis.
 */
const brief = (text: string) => (text.length > LONG ? `${text.slice(0, LONG).trim()}…` : text);

/** What was sent to whom, and whether it arrived. */
export function MessageHistoryScreen() {
  // A bulk message is titled by its number of recipients, a single one by the student's name, or
  // by nothing if the name is missing. Green is for "sent" alone; every other status is red.
  const messages = useLoad(drivingMessages);
  return (
    <RecordList
      title="Message History"
      load={messages}
      empty="No messages sent."
      row={message => ({
        key: message.id,
        title: message.is_bulk ? `Bulk (${message.recipient_count})` : (message.student_name ?? ''),
        lines: [
          brief(message.body),
          `${message.sent_at} . ${message.sent_by} . ${message.channel}`,
        ],
        under: message.status,
        underTone: message.status === 'sent' ? tw.green600 : tw.red600,
      })}
    />
  );
}
