/*
 * Enrols a child in five steps that fill one draft and end in one save. The fields are tied to the
 * draft through bind; at each render EnrolForm turns the draft into the record to send and works
 * out what each step still lacks. The footer button moves on or, at the last step, sends. What to
 * say afterwards and where to go is left to the caller, and EnrolScreen supplies both.
 */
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
  wordChoices,
} from '../../../kit';
import {
  type AuthorisedPerson,
  daycareAttendanceToday,
  daycareTerms,
  RELATIONSHIPS,
} from '../calls';
import { CONSENTS } from '../care/calls';
import { Suggested } from '../suggested';
import { daycareChildSave, type Enrolment } from './calls';

/** A person whose name nobody has typed is the parent. */
type Fetcher = Partial<AuthorisedPerson> & Pick<AuthorisedPerson, 'relationship'>;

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
  people: [{ relationship: 'guardian' }] as Fetcher[],
};

/**
 * Replaces what could not be read with a fallback, so enrolmentOf can run at each render, even on
 * a half-typed day or amount. The type keeps the fallback from being one of the two marker words
 * itself. The checks of the steps stop unreadable input before it is sent.
 */
const read = <T,>(value: T, ifNot: Exclude<T, 'empty' | 'unreadable'>) =>
  isValid(value) ? value : ifNot;

/** And as it is sent. */
const enrolmentOf = ({ people, fee, ...child }: typeof NEW) => {
  // Trimmed first, because it also names the person whose name is undefined. A name that was typed
  // and then cleared does not take this default and is filtered out. With the parent Ann and three
  // people, one undefined, one cleared and one typed as Ben, Ann and Ben are sent.
  const parent_name = child.parent_name.trim();
  return {
    ...child,
    name: child.name.trim(),
    dob: read(readDay(child.dob), ''),
    room: child.room.trim(),
    parent_name,
    parent_phone: child.parent_phone.trim(),
    emergency_contact: child.emergency_contact.trim(),
    fee_amount: read(readAmount(fee, 0), 0),
    authorised_persons: people
      .map(({ name = parent_name, relationship }) => ({ name: name.trim(), relationship }))
      .filter(person => person.name),
  };
};

/**
 * The message uses the record as sent, so name and room are already trimmed. Where link gives
 * nothing for daycare, the screen goes to check-in instead.
 */
export const EnrolScreen = ({ go, link }: ScreenProps) => (
  <EnrolForm
    told={({ name, room }, hasSibling) =>
      void notice(
        'Enrolled',
        `${name} enrolled — ${room}${hasSibling ? '. Sibling detected!' : ''}`,
      )
    }
    onDone={link('daycare') ?? (() => go('daycare-checkin'))}
  />
);

/**
 * Both run only after a save that succeeded, told before onDone.
 */
interface EnrolFormProps {
  told: (child: Partial<Enrolment>, hasSibling?: boolean) => void;
  onDone: () => void;
}

/** Takes all that has to be known about a child, step by step. */
export function EnrolForm({ told, onDone }: EnrolFormProps) {
  const [at, setAt] = useState(0);
  // The draft lives here, above the steps, because only the current step is drawn: values kept
  // inside a step would be lost on moving to another.
  const { entry, bind, form } = useDraft(NEW, { stays: ['term_id'] });
  // Past the first step, going back means one step; on the first, this form does not take it over.
  useBackStep(at > 0, () => setAt(at - 1));
  const child = enrolmentOf(entry);
  const save = useSave(daycareChildSave, {
    form,
    refused: 'Could not enrol',
    // The answer holds only the sibling flag, so the name and room to tell come from what was
    // sent. The step is reset before onDone, so that a form which stays open begins at Child
    // again.
    done: ({ sibling_detected }, sent) => {
      told(sent, sibling_detected);
      setAt(0);
      onDone();
    },
  });
  // Built anew at each render, so lacks fits the current draft. Each chain yields the first
  // message that applies, or false when nothing is missing. An empty date of birth passes, since
  // only an unreadable one is refused. Health and Pick-up have no check and hold nobody up.
  const steps = [
    {
      title: 'Child',
      lacks:
        (!child.name && "Enter the child's name") ||
        (!child.room && 'Choose a room') ||
        (readDay(entry.dob) === 'unreadable' && 'Check the date of birth'),
      fields: <AboutChild bind={bind} />,
    },
    {
      title: 'Parent',
      lacks:
        (!child.parent_name && "Enter the parent's name") ||
        (!child.parent_phone && "Enter the parent's phone"),
      fields: <AboutParent bind={bind} />,
    },
    { title: 'Health', fields: <Health bind={bind} /> },
    {
      title: 'Fees',
      lacks: !isValid(readAmount(entry.fee, 0)) && 'Check the fee',
      fields: <Fees bind={bind} />,
    },
    { title: 'Pick-up', fields: <People parent={child.parent_name} {...bind('people')} /> },
  ];
  const isLast = at === steps.length - 1;
  const next = () => {
    // Before the last step only the step on view is checked. On the last, all are checked again
    // and the first gap is told, so the record is not sent while an earlier step has something
    // missing. The message does not move the form to that step.
    const { lacks } = (isLast ? steps.find(step => step.lacks) : steps[at]) ?? {};
    if (lacks) notice(lacks);
    else if (!isLast) setAt(at + 1);
    else save.send(child);
  };
  return (
    <Page
      title="Enrol a child"
      footer={
        <ButtonRow>
          {at > 0 ? <Button label="Back" secondary onPress={() => setAt(at - 1)} /> : null}
          <Button label={isLast ? 'Enrol child' : 'Next'} busy={save.sending()} onPress={next} />
        </ButtonRow>
      }
    >
      <StepBar steps={steps.map(({ title }) => title)} at={at} />
      {steps[at]?.fields}
    </Page>
  );
}

/**
 * Derived from the draft's own type, so a field added to NEW needs no change here.
 */
interface StepProps {
  bind: ReturnType<typeof useDraft<typeof NEW>>['bind'];
}

function AboutChild({ bind }: StepProps) {
  // The room names come from today's attendance, where Unassigned can stand among them; it is
  // taken out so that nobody picks it as a room. Until the answer arrives there are no
  // suggestions.
  const today = useLoad(daycareAttendanceToday, {});
  const rooms = today.data?.rooms?.map(({ name }) => name) ?? [];
  return (
    <>
      <Field label="Child's name *" kind="name" hint="Full name" {...bind('name')} />
      <Field label="Date of birth" kind="day" {...bind('dob')} />
      <Loaded load={today} />
      <Suggested
        label="Room *"
        other="Room, if it is another"
        options={rooms.filter(name => name !== 'Unassigned')}
        {...bind('room')}
      />
    </>
  );
}

const AboutParent = ({ bind }: StepProps) => (
  <>
    <Field label="Parent's name *" kind="name" hint="Full name" {...bind('parent_name')} />
    <Field label="Parent's phone *" kind="phone" hint="0700 000 000" {...bind('parent_phone')} />
    <Field label="Emergency contact" hint="Name and phone number" {...bind('emergency_contact')} />
  </>
);

/**
 * The toggles follow CONSENTS, and each builds its field name from the kind, so photo is bound to
 * consent_photo. That name must exist in the draft.
 */
const Health = ({ bind }: StepProps) => (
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
);

function Fees({ bind }: StepProps) {
  // Only the choice of a term waits for this load; the fee can be typed meanwhile.
  const terms = useLoad(daycareTerms);
  return (
    <>
      <Loaded load={terms}>
        {list => <Choices label="Term" options={choicesOf(list)} {...bind('term_id')} />}
      </Loaded>
      <Field label="Fee for the term" kind="amount" {...bind('fee')} />
    </>
  );
}

/**
 * The list is kept in the draft, not here: each change hands a whole new array to onChange.
 */
interface PeopleProps {
  parent: string;
  value: Fetcher[];
  onChange: (people: Fetcher[]) => void;
}

/** Who may bring the child and take it home. */
function People({ parent, value, onChange }: PeopleProps) {
  // Merges the change into the person at place i and keeps the others as they are. The first
  // change to a name makes it a string, and from then on it no longer follows the parent's name,
  // even when it is cleared, because ?? replaces only null and undefined.
  const change = (i: number, more: Partial<Fetcher>) =>
    onChange(value.map((person, at) => (at === i ? { ...person, ...more } : person)));
  // The button adds a person with an empty name, not an undefined one. Such a person is not taken
  // for the parent, and is dropped on sending if nobody types a name.
  return (
    <>
      <Note>Name everybody who may fetch the child, the parents too.</Note>
      {value.map((person, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a person who is still being typed has nothing else
        <FormCard key={i}>
          <Field
            label={`Person ${i + 1}`}
            kind="name"
            hint="Full name"
            value={person.name ?? parent}
            onChange={name => change(i, { name })}
          />
          <Choices
            label="Relationship"
            options={wordChoices(RELATIONSHIPS)}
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
