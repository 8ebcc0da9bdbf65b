/*
 * Records who attended a theory class. The active students are loaded for ticking, and a draft
 * holds the topic and the ticks. Saving sends both in one request, then empties the draft and
 * stays on the screen, ready for the next class.
 */
import {
  Button,
  Field,
  Loaded,
  notice,
  Page,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { drivingStudents, drivingTheory } from './calls';
import { StudentTicks, shownOf } from './studentTicks';

/** Records who sat in a theory class. */
export function TheoryAttendanceScreen() {
  const students = useLoad(drivingStudents, { status: 'active' });
  const { entry, bind, clear } = useDraft({ topic: '', ticked: [] as number[] });
  const { topic } = entry;
  // While the list is loading this is empty, which keeps the button disabled. With 4 and 9 ticked
  // and only 4 and 7 in the list, it is [4], and that is what gets counted and sent.
  const ticked = shownOf(entry.ticked, students.data);
  const save = useSave(drivingTheory, {
    // The number comes from what was sent, so it does not depend on the draft, which is emptied
    // next.
    done: (_, { student_ids }) => {
      notice('Recorded', `Theory class recorded for ${student_ids.length} students`);
      clear();
    },
  });
  return (
    <Page
      title="Theory Attendance"
      line="Record theory class attendance"
      footer={
        <Button
          label={`Record Attendance (${ticked.length})`}
          disabled={!topic || !ticked.length}
          busy={save.sending()}
          onPress={() => save.send({ topic, student_ids: ticked })}
        />
      }
    >
      <Field label="Topic *" hint="e.g. Road Signs" {...bind('topic')} />
      <SectionLabel>{`Select attendees (${ticked.length} selected)`}</SectionLabel>
      <Loaded load={students}>
        {list => (
          <StudentTicks students={list} ticked={ticked} onChange={bind('ticked').onChange} />
        )}
      </Loaded>
    </Page>
  );
}
