/*
 * Enrols a student through one form. The school's classes and packages fill the two pickers, while
 * a draft holds what is typed and chosen. Once the required fields are set, the draft itself
 * becomes the request, and a successful save leads to the new student's profile.
 */
import {
  Button,
  Choices,
  Field,
  Loaded,
  money,
  Page,
  type ScreenProps,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { drivingSchool } from '../school/calls';
import { drivingEnrol } from './calls';

/** Takes in a new student: who, which class, which package. */
export function NewStudentScreen({ goInstead }: ScreenProps) {
  const school = useLoad(drivingSchool);
  // An id of 0 means nothing is chosen yet, which the check for required fields relies on.
  const { entry, bind, edit, form } = useDraft({
    name: '',
    phone: '',
    id_number: '',
    email: '',
    class_id: 0,
    package_id: 0,
  });
  const save = useSave(drivingEnrol, {
    form,
    refused: 'Failed to enrol',
    // The id and ref come from the server's answer, the name from what was sent.
    done: ({ id, ref }, { name }) => {
      said('Enrolled', `${name} enrolled as ${ref}`);
      goInstead('StudentProfile', { id });
    },
  });
  // Gives the whole entry when the four required fields are filled, otherwise the first empty one.
  // With class_id 3 and package_id 0 it is 0, so the button asks for the missing fields. ID number
  // and email do not hold it up.
  const student = entry.name && entry.phone && entry.class_id && entry.package_id && entry;
  // A new class sets package_id back to 0, or a package of the former class would stay in the
  // draft while the picker no longer offers it. Before a class is chosen, each package's class is
  // compared with itself, so the active packages of all classes are offered.
  return (
    <Page
      title="Enrol a Student"
      footer={
        <Button
          label={student ? 'Enrol Student' : 'Fill all required fields'}
          {...save.button(student)}
        />
      }
    >
      <Field label="Full Name *" kind="name" hint="e.g. Jane Achieng" {...bind('name')} />
      <Field label="Phone *" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <Field label="ID Number" hint="National ID" {...bind('id_number')} />
      <Field label="Email" kind="email" hint="Optional" {...bind('email')} />
      <Loaded load={school}>
        {({ classes = [], packages = [] }) => (
          <>
            <Choices
              label="License Class *"
              value={entry.class_id}
              onChange={class_id => edit({ class_id, package_id: 0 })}
              options={classes
                .filter(one => one.active)
                .map(one => ({ value: one.id, label: `${one.code} - ${one.name}` }))}
            />
            <Choices
              label="Package *"
              {...bind('package_id')}
              options={packages
                .filter(one => one.active && one.class_id === (entry.class_id || one.class_id))
                .map(one => ({
                  value: one.id,
                  label: `${one.lesson_count} lessons - ${money(one.price)}`,
                }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
