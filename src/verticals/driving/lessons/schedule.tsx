/*
 * Collects a student, an instructor, a vehicle and a time, and sends them as one booking. What is
 * typed or tapped goes into a draft of ids and text; at each render the ids are looked up in the
 * loaded lists and the text is parsed, and the booking exists only if everything holds. The
 * student comes first in this chain, because the student's class decides which vehicles are
 * offered.
 */
import {
  Button,
  Choices,
  choicesOf,
  Field,
  isValid,
  Loaded,
  Page,
  Picker,
  readDay,
  readQuantity,
  readTime,
  type ScreenProps,
  said,
  today,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { drivingStaff, drivingVehicles } from '../school/calls';
import { drivingStudents, studentsFor } from '../students/calls';
import { drivingSchedule } from './calls';

/** Books a student, an instructor and a vehicle for one lesson. */
export function ScheduleLessonScreen({
  goInstead,
  student_id,
}: ScreenProps & { student_id?: number }) {
  const students = useLoad(drivingStudents, studentsFor(student_id));
  // Staff without a `user_id` are left out of the choices below, as a lesson names its instructor
  // by that id.
  const staff = useLoad(drivingStaff);
  const vehicles = useLoad(drivingVehicles);
  // The student may be given by whoever opened the screen. For instructor and vehicle, 0 means
  // that none is chosen yet.
  const { entry, bind, form } = useDraft(
    {
      student: student_id,
      instructor: 0,
      vehicle: 0,
      date: today(),
      time: '08:00',
      duration: '1',
      notes: '',
    },
    { about: false },
  );
  // Undefined while the list is loading or when the id is not in it, and then nothing can be
  // booked.
  const student = students.data?.find(({ id }) => id === entry.student);
  const save = useSave(drivingSchedule, {
    form,
    refused: 'Failed to schedule',
    // Leads to today's lessons even when the booking is for another day, so the message is what
    // confirms it by name.
    done: () => {
      said('Scheduled', `Lesson scheduled for ${student?.name}`);
      goInstead('TodayLessons');
    },
  });

  // Before a student is chosen, all vehicles are offered. After that only those of the student's
  // class remain, and a student without a class gets none.
  const fitting = (vehicles.data?.vehicles ?? []).filter(
    ({ class_id }) => !student || class_id === student.class_id,
  );
  // Looked up among the fitting vehicles and not among all. If a hatchback was chosen and the
  // student then changes to one who learns on trucks, the draft still holds the hatchback's id but
  // nothing is found here, so it cannot be booked.
  const vehicle = fitting.find(({ id }) => id === entry.vehicle);
  const [date, time] = [readDay(entry.date), readTime(entry.time)];
  const duration = readQuantity(entry.duration, 1);
  // Decides the label of the button. A bad date or time does not change it, but leaves `lesson`
  // falsy all the same.
  const chosen = student && entry.instructor && vehicle;

  // Either a complete request or something falsy for the button. The ids come from the records
  // found above, so an id that is no longer in a list is never sent.
  const lesson = chosen &&
    isValid(date) &&
    isValid(time) &&
    isValid(duration) && {
      student_id: student.id,
      instructor_id: entry.instructor,
      vehicle_id: vehicle.id,
      date,
      time,
      duration,
      notes: entry.notes,
    };

  return (
    <Page
      title="Schedule a Lesson"
      footer={
        <Button
          label={chosen ? 'Schedule' : 'Select student, instructor & vehicle'}
          {...save.button(lesson)}
        />
      }
    >
      <Loaded load={students}>
        {list => (
          <Picker
            label="Student *"
            hint="Search student..."
            most={10}
            {...bind('student')}
            options={choicesOf(list)}
          />
        )}
      </Loaded>
      <Loaded load={staff}>
        {people => (
          <Choices
            label="Instructor *"
            {...bind('instructor')}
            options={choicesOf(
              people.flatMap(({ user_id: id, ...one }) => (id ? [{ ...one, id }] : [])),
            )}
          />
        )}
      </Loaded>
      <Loaded load={vehicles}>
        {() => (
          <Choices
            label="Vehicle *"
            {...bind('vehicle')}
            options={fitting.map(({ id, plate, make_model }) => ({
              value: id,
              label: `${plate} (${make_model})`,
            }))}
          />
        )}
      </Loaded>
      <Field label="Date" kind="day" {...bind('date')} />
      <Field label="Time" kind="time" hint="HH:MM" {...bind('time')} />
      <Field label="Duration (hours)" kind="quantity" {...bind('duration')} />
      <Field label="Notes" kind="note" {...bind('notes')} />
    </Page>
  );
}
