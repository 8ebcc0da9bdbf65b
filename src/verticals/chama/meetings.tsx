/*
 * Meetings are listed, recorded with their attendance, and shown one at a time with who came.
 * While recording, the draft remembers who is absent, and those present are worked out from the
 * member list on each render. That one derived list feeds the ticks, the count in their label and
 * the ids that are sent, so the three cannot drift apart.
 */
import {
  Button,
  choicesOf,
  Field,
  FormCard,
  isValid,
  join,
  Loaded,
  Note,
  Page,
  plural,
  RecordList,
  Rows,
  readDay,
  type ScreenProps,
  StatGrid,
  said,
  Ticks,
  today,
  useDraft,
  useLoad,
  useSave,
  words,
} from '../../kit';
import { chamaMeetingDetail, chamaMeetings, chamaMembers, chamaRecordMeeting } from './calls';
import { openTone } from './looks';

/**
 * An empty title gets the fallback as well as a missing one. The attendance screen also relies on
 * this for its heading before the meeting has loaded.
 */
const titleOf = (title?: string) => title || 'Group meeting';

/** The coming meetings, and those that were held. */
export const MeetingScheduleScreen = () => (
  <RecordList
    title="Meetings"
    load={useLoad(chamaMeetings)}
    head={({ upcoming }) => (upcoming?.length ? null : <Note>No upcoming meetings.</Note>)}
    rows={({ upcoming = [], past = [] }) => [
      ...upcoming.map(({ title, date, venue }) => ({
        section: 'Upcoming meetings',
        title: titleOf(title),
        lines: [join(date, venue)],
        pill: { text: 'Upcoming', ink: 'good' },
      })),
      ...past.map(({ title, date, attendance_count = 0 }) => ({
        section: 'Past meetings',
        title: titleOf(title),
        lines: [`${date} · ${attendance_count} attended`],
        pill: { text: 'Done' },
      })),
    ]}
    section={({ section }) => section}
    row={({ section, ...row }) => row}
  />
);

/** Writes down a meeting that took place. Everybody counts as present until unticked. */
export function MeetingRecordScreen() {
  // The call takes no parameters; undefined holds their place so that the third argument can set
  // the message.
  const load = useLoad(chamaMembers, undefined, { refused: 'Failed to load members' });
  const members = choicesOf(load.data, ({ role }) => words(role));
  // Members arrive after this draft is created. An empty absent list already means that everybody
  // came, whoever the members turn out to be, whereas a list of those present would have to be
  // filled once they load.
  const { entry, bind, edit, form } = useDraft(
    { date: today(), absent: [] as number[], minutes: '', decisions: '' },
    { stays: ['date', 'absent'] },
  );
  // With members 4, 7 and 9 and 7 absent, this gives 4 and 9. The change handler of the ticks does
  // the reverse: if only 4 stays ticked, it stores 7 and 9 as absent.
  const present = members.map(({ value }) => value).filter(id => !entry.absent.includes(id));
  const date = readDay(entry.date);
  const save = useSave(chamaRecordMeeting, {
    form,
    refused: 'Failed to save',
    // The date and the count come from the entry that was sent, so the message does not depend on
    // what the draft holds by then.
    done: (_, sent) => {
      said('Meeting saved', `${sent.date} · ${plural(sent.attendee_ids.length, 'member')} present`);
    },
  });
  // This is falsy, and the button gets no entry, while members are loading or the date cannot be
  // used. Without the waiting check a meeting could be saved before the members are known, with
  // nobody present. The ids are sorted on a copy and by number, since a plain sort compares as
  // text and would put 10 before 9.
  const meeting = !load.waiting &&
    isValid(date) && {
      date,
      attendee_ids: [...present].sort((a, b) => a - b),
      minutes: entry.minutes.trim(),
      decisions: entry.decisions.trim(),
    };
  return (
    <Page
      title="Record a meeting"
      footer={<Button label="Save meeting" {...save.button(meeting)} />}
    >
      <FormCard>
        <Field label="Meeting date" kind="day" {...bind('date')} />
        <Loaded load={load}>
          {() => (
            <Ticks
              label={`Attendance: ${present.length}/${members.length} present`}
              options={members}
              value={present}
              onChange={ticked =>
                edit({
                  absent: members.map(({ value }) => value).filter(id => !ticked.includes(id)),
                })
              }
            />
          )}
        </Loaded>
        <Field label="Minutes" kind="note" hint="Meeting minutes..." {...bind('minutes')} />
        <Field label="Decisions" kind="note" hint="Key decisions made..." {...bind('decisions')} />
      </FormCard>
    </Page>
  );
}

/** Who came to one meeting. */
export const MeetingAttendanceScreen = ({ meetingId }: ScreenProps & { meetingId: number }) => {
  // Both name lists default to empty, and a group with nobody in it gets no section. The note at
  // the end appears only when both are empty, so a meeting that everybody attended shows just the
  // Present section.
  const load = useLoad(chamaMeetingDetail, { meeting_id: meetingId });
  return (
    <Page title={titleOf(load.data?.title)}>
      <Loaded load={load}>
        {({ date, attendees = [], absentees = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Present', value: attendees.length, tone: 'good' },
                { label: 'Absent', value: absentees.length, tone: openTone(absentees.length) },
                { label: 'Date', value: date || '-' },
              ]}
            />
            {[
              { label: 'Present', pill: { text: '✓', ink: 'good' }, people: attendees },
              { label: 'Absent', pill: { text: '–', ink: 'warn' }, people: absentees },
            ].map(({ label, pill, people }) =>
              people.length ? (
                <Rows
                  key={label}
                  label={label}
                  rows={people.map(({ id, name, role }) => ({
                    key: id,
                    pill,
                    title: name,
                    lines: [words(role)],
                  }))}
                />
              ) : null,
            )}
            {attendees.length || absentees.length ? null : (
              <Note>No attendance data available.</Note>
            )}
          </>
        )}
      </Loaded>
    </Page>
  );
};
