import { useState } from 'react';
import {
  Button,
  ButtonRow,
  Choices,
  choicesOf,
  Field,
  FormCard,
  humanize,
  isValid,
  Link,
  Loaded,
  Note,
  notice,
  Page,
  readAmount,
  readDay,
  type ScreenProps,
  StepBar,
  Toggle,
  useBackStep,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import {
  type AuthorisedPerson,
  daycareAttendanceToday,
  daycareTerms,
  RELATIONSHIPS,
} from '../calls';
import { CONSENTS } from '../care/calls';
import { owns } from '../roles';
import { Suggested } from '../suggested';
import { daycareChildSave, type Enrolment } from './calls';

const STEPS = ['Child', 'Parent', 'Health', 'Fees', 'Pick-up'];

/** The enrolment as it stands in the form. */
const NEW = {
  name: '',
  dob: '',
  room: '',
  parent_name: '',
  parent_phone: '',
  emergency_contact: '',
  allergies: '',
  medical_notes: '',
  consent_photo: false,
  consent_outings: false,
  consent_medication: false,
  consent_emergency: false,
  term_id: undefined as number | undefined,
  fee: '',
  people: undefined as AuthorisedPerson[] | undefined,
};

export const DaycareEnrolScreen = ({ go, me }: ScreenProps) => (
  <EnrolForm
    told={({ name, room }, hasSibling) =>
      void notice(
        'Enrolled',
        `${name} enrolled — ${room}${hasSibling ? '. Sibling detected!' : ''}`,
      )
    }
    onDone={() => go(owns(me) ? 'daycare' : 'daycare-checkin')}
  />
);

interface EnrolFormProps {
  told: (child: Partial<Enrolment>, hasSibling?: boolean) => void;
  onDone: () => void;
}

/** Enrols a child with all that has to be known about it, step by step. */
export function EnrolForm({ told, onDone }: EnrolFormProps) {
  const [at, setAt] = useState(0);
  const { entry, bind, clear } = useDraft(NEW);
  const today = useLoad(daycareAttendanceToday);
  const terms = useLoad(daycareTerms);
  useBackStep(at > 0, () => setAt(at - 1));

  const [name, room] = [entry.name.trim(), entry.room.trim()];
  const [parent_name, parent_phone] = [entry.parent_name.trim(), entry.parent_phone.trim()];
  // Until somebody says otherwise, the parent fetches the child.
  const parent = { name: parent_name, relationship: 'guardian' };
  const { people = [parent], fee, term_id, ...texts } = entry;
  const fee_amount = readAmount(fee, 0);
  const dob = readDay(entry.dob);
  const save = useSave(daycareChildSave, {
    refused: 'Could not enrol',
    done: ({ sibling_detected }, child) => {
      told(child, sibling_detected);
      clear();
      setAt(0);
      onDone();
    },
  });
  /** What each step cannot do without. */
  const done = [
    name && room && dob !== 'unreadable',
    parent_name && parent_phone,
    true,
    isValid(fee_amount),
    true,
  ];
  const child = done.every(Boolean) &&
    isValid(fee_amount) && {
      ...texts,
      name,
      dob: isValid(dob) ? dob : '',
      room,
      parent_name,
      parent_phone,
      emergency_contact: entry.emergency_contact.trim(),
      term_id,
      fee_amount,
      authorised_persons: people
        .map(person => ({ ...person, name: person.name.trim() }))
        .filter(person => person.name),
    };

  return (
    <Page
      title="Enrol a child"
      footer={
        <ButtonRow>
          {at > 0 ? <Button label="Back" secondary onPress={() => setAt(at - 1)} /> : null}
          {at < STEPS.length - 1 ? (
            <Button label="Next" disabled={!done[at]} onPress={() => setAt(at + 1)} />
          ) : (
            <Button label="Enrol child" {...save.button(child)} />
          )}
        </ButtonRow>
      }
    >
      <StepBar steps={STEPS} at={at} />
      {at === 0 ? (
        <>
          <Field label="Child's name *" kind="name" hint="Full name" {...bind('name')} />
          <Field label="Date of birth" kind="day" {...bind('dob')} />
          <Loaded load={today}>{() => null}</Loaded>
          <Suggested
            label="Room *"
            other="Room, if it is another"
            options={(today.data?.rooms ?? []).map(one => one.name)}
            {...bind('room')}
          />
        </>
      ) : null}
      {at === 1 ? (
        <>
          <Field label="Parent's name *" kind="name" hint="Full name" {...bind('parent_name')} />
          <Field
            label="Parent's phone *"
            kind="phone"
            hint="0700 000 000"
            {...bind('parent_phone')}
          />
          <Field
            label="Emergency contact"
            hint="Name and phone number"
            {...bind('emergency_contact')}
          />
        </>
      ) : null}
      {at === 2 ? (
        <>
          <Field
            label="Allergies"
            hint="Such as: peanuts, milk"
            note="Commas between them"
            {...bind('allergies')}
          />
          <Field label="Medical notes" kind="note" {...bind('medical_notes')} />
          {CONSENTS.map(kind => (
            <Toggle key={kind} label={`${humanize(kind)} consent`} {...bind(`consent_${kind}`)} />
          ))}
        </>
      ) : null}
      {at === 3 ? (
        <>
          <Loaded load={terms}>
            {list => <Choices label="Term" options={choicesOf(list)} {...bind('term_id')} />}
          </Loaded>
          <Field label="Fee for the term" kind="amount" {...bind('fee')} />
        </>
      ) : null}
      {at === 4 ? <People value={people} onChange={bind('people').onChange} /> : null}
    </Page>
  );
}

interface PeopleProps {
  value: AuthorisedPerson[];
  onChange: (people: AuthorisedPerson[]) => void;
}

/** Who may bring the child and take it home. */
function People({ value, onChange }: PeopleProps) {
  const change = (i: number, more: Partial<AuthorisedPerson>) =>
    onChange(value.map((person, at) => (at === i ? { ...person, ...more } : person)));
  return (
    <>
      <Note>Name everybody who may fetch the child, the parents too. Nobody else gets it.</Note>
      {value.map((person, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a person who is still being typed has nothing else
        <FormCard key={i}>
          <Field
            label={`Person ${i + 1}`}
            kind="name"
            hint="Full name"
            value={person.name}
            onChange={name => change(i, { name })}
          />
          <Choices
            label="Relationship"
            options={RELATIONSHIPS.map(one => ({ value: one, label: humanize(one) }))}
            value={person.relationship}
            onChange={relationship => change(i, { relationship })}
          />
          <Link label="Remove" onPress={() => onChange(value.filter((_, at) => at !== i))} />
        </FormCard>
      ))}
      <Button
        secondary
        label="+ Add person"
        onPress={() => onChange([...value, { name: '', relationship: 'father' }])}
      />
    </>
  );
}
