/*
 * Loads the active students, lets the user enter a topic and tick who came, and sends both in one
 * request. The draft keeps the raw ticked ids, and tickedOf sets them against the loaded choices.
 * The heading, the button and the request all use that one derived list, so the count on screen is
 * the count that is sent.
 */
import {
  Button,
  choicesOf,
  Field,
  Loaded,
  Page,
  said,
  Ticks,
  tickedOf,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { drivingStudents } from '../students/calls';
import { drivingTheory } from './calls';

/** Records who sat in a theory class. */
export function TheoryAttendanceScreen() {
  const students = useLoad(drivingStudents, { status: 'active' });
  // The cast gives the empty array a type, since TypeScript cannot infer number ids from a bare
  // [].
  const { entry, bind, form } = useDraft({ topic: '', ticked: [] as number[] });
  const { topic } = entry;
  const options = choicesOf(students.data, ({ class_code, phone }) => `${class_code} . ${phone}`);
  const ticked = tickedOf(options, entry.ticked);
  // The second argument of done is what was sent, so the message counts the students in the
  // request and not the ticks in the draft at that moment. The button gets a body only with a
  // topic and at least one tick.
  const save = useSave(drivingTheory, {
    form,
    done: (_, { student_ids }) => {
      said('Recorded', `Theory class recorded for ${student_ids.length} students`);
    },
  });
  return (
    <Page
      title="Theory Attendance"
      line="Record theory class attendance"
      footer={
        <Button
          label={`Record Attendance (${ticked.length})`}
          {...save.button(topic && ticked.length > 0 && { topic, student_ids: ticked })}
        />
      }
    >
      <Field label="Topic *" hint="e.g. Road Signs" {...bind('topic')} />
      <Loaded load={students}>
        {() => (
          <Ticks
            label={`Select attendees (${ticked.length} selected)`}
            options={options}
            value={ticked}
            onChange={bind('ticked').onChange}
          />
        )}
      </Loaded>
    </Page>
  );
}
