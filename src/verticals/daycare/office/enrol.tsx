import { Fragment, useState } from 'react';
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
  SectionLabel,
  StepBar,
  said,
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
import { daycareChild, daycareChildChange, daycareChildSave, type Enrolment } from './calls';

/** In a new enrolment, a person whose name nobody has typed is the parent. */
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

/** An enrolled child, as the form holds it. */
const draftOf = ({ fee_amount, authorised_persons = [], ...child }: Partial<Enrolment>) => ({
  ...NEW,
  ...child,
  fee: String(fee_amount || ''),
  people: authorised_persons,
});

const read = <T,>(value: T, ifNot: Exclude<T, 'empty' | 'unreadable'>) =>
  isValid(value) ? value : ifNot;

/** And as it is sent. */
const enrolmentOf = ({ people, fee, ...child }: typeof NEW) => {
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

/** What else stands there may be older than what somebody saved since: an allergy, who may fetch the child. */
const changesOf = (child: Partial<Enrolment>, all: Partial<Enrolment>): Partial<Enrolment> =>
  Object.fromEntries(
    Object.entries(all).filter(
      ([field, value]) => JSON.stringify(value) !== JSON.stringify(child[field as keyof Enrolment]),
    ),
  );

export const DaycareEnrolScreen = ({ go, link }: ScreenProps) => (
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

/** All that is known of an enrolled child, to be put right: above all who may fetch it. */
export function ChildRecordScreen({ id, back }: ScreenProps & { id: number }) {
  const child = useLoad(daycareChild, { id });
  return child.data ? (
    <EnrolForm child={child.data} told={({ name }) => said(`${name}: saved`)} onDone={back} />
  ) : (
    <Page title="The child's record">
      <Loaded load={child} />
    </Page>
  );
}

interface EnrolFormProps {
  /** One that is enrolled already. */
  child?: Partial<Enrolment>;
  told: (child: Partial<Enrolment>, hasSibling?: boolean) => void;
  onDone: () => void;
}

/** Takes all that has to be known about a child: step by step for a new one, on one page later. */
export function EnrolForm({ child, told, onDone }: EnrolFormProps) {
  const [at, setAt] = useState(0);
  const { entry, bind, clear } = useDraft(child ? draftOf(child) : NEW, child?.id);
  useBackStep(at > 0, () => setAt(at - 1));
  const all = enrolmentOf(entry);
  const save = useSave<Partial<Enrolment>, { sibling_detected?: boolean }>(
    child ? daycareChildChange : daycareChildSave,
    {
      refused: child ? undefined : 'Could not enrol',
      done: ({ sibling_detected }, sent) => {
        told({ ...child, ...sent }, sibling_detected);
        clear();
        setAt(0);
        onDone();
      },
    },
  );
  const steps = [
    {
      title: 'Child',
      // Whoever was added at the door has no room and no phone yet.
      lacks:
        (!all.name && "Enter the child's name") ||
        (!all.room && !child && 'Choose a room') ||
        (readDay(entry.dob) === 'unreadable' && 'Check the date of birth'),
      fields: <AboutChild bind={bind} />,
    },
    {
      title: 'Parent',
      lacks:
        (!all.parent_name && "Enter the parent's name") ||
        (!all.parent_phone && !child && "Enter the parent's phone"),
      fields: <AboutParent bind={bind} />,
    },
    { title: 'Health', fields: <Health bind={bind} /> },
    {
      title: 'Fees',
      lacks: !isValid(readAmount(entry.fee, 0)) && 'Check the fee',
      fields: <Fees bind={bind} isBilled={Boolean(child)} />,
    },
    { title: 'Pick-up', fields: <People parent={all.parent_name} {...bind('people')} /> },
  ];
  const isLast = child || at === steps.length - 1;
  const next = () => {
    const { lacks } = (isLast ? steps.find(step => step.lacks) : steps[at]) ?? {};
    if (lacks) notice(lacks);
    else if (!isLast) setAt(at + 1);
    else save.send(child ? { ...changesOf(child, all), id: child.id } : all, child?.id);
  };
  return (
    <Page
      title={child ? "The child's record" : 'Enrol a child'}
      footer={
        <ButtonRow>
          {at > 0 ? <Button label="Back" secondary onPress={() => setAt(at - 1)} /> : null}
          <Button
            label={child ? 'Save' : isLast ? 'Enrol child' : 'Next'}
            busy={save.sending()}
            onPress={next}
          />
        </ButtonRow>
      }
    >
      {child ? (
        steps.map(({ title, fields }) => (
          <Fragment key={title}>
            <SectionLabel>{title}</SectionLabel>
            {fields}
          </Fragment>
        ))
      ) : (
        <>
          <StepBar steps={steps.map(({ title }) => title)} at={at} />
          {steps[at]?.fields}
        </>
      )}
    </Page>
  );
}

interface StepProps {
  bind: ReturnType<typeof useDraft<typeof NEW>>['bind'];
}

function AboutChild({ bind }: StepProps) {
  const today = useLoad(daycareAttendanceToday);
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

function Fees({ bind, isBilled }: StepProps & { isBilled: boolean }) {
  const terms = useLoad(daycareTerms, isBilled ? null : undefined);
  return (
    <>
      <Loaded load={terms}>
        {list => <Choices label="Term" options={choicesOf(list)} {...bind('term_id')} />}
      </Loaded>
      <Field
        label="Fee for the term"
        kind="amount"
        note={isBilled ? 'Once a part is paid, the bill stays as it is' : undefined}
        {...bind('fee')}
      />
    </>
  );
}

interface PeopleProps {
  parent: string;
  value: Fetcher[];
  onChange: (people: Fetcher[]) => void;
}

/** Who may bring the child and take it home. */
function People({ parent, value, onChange }: PeopleProps) {
  const change = (i: number, more: Partial<Fetcher>) =>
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
