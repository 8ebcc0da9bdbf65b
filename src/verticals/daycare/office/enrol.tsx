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

const STEPS = ['Child', 'Parent', 'Health', 'Fees', 'Pick-up'];

/** Until somebody types another name, a person without one is the parent. */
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
  people: authorised_persons.map(({ name, relationship }) =>
    name === child.parent_name ? { relationship } : { name, relationship },
  ),
});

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
      <Loaded load={child}>{() => null}</Loaded>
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
  const today = useLoad(daycareAttendanceToday);
  const terms = useLoad(daycareTerms);
  useBackStep(at > 0, () => setAt(at - 1));

  const [name, room] = [entry.name.trim(), entry.room.trim()];
  const [parent_name, parent_phone] = [entry.parent_name.trim(), entry.parent_phone.trim()];
  const { people, fee, ...rest } = entry;
  const fee_amount = readAmount(fee, 0);
  const dob = readDay(entry.dob);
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
  /** What each step still lacks. Whoever was added at the door has no room and no phone yet. */
  const missing = [
    (!name && "Enter the child's name") ||
      (!room && !child && 'Choose a room') ||
      (dob === 'unreadable' && 'Check the date of birth'),
    (!parent_name && "Enter the parent's name") ||
      (!parent_phone && !child && "Enter the parent's phone"),
    undefined,
    !isValid(fee_amount) && 'Check the fee',
  ];
  const isLast = child || at === STEPS.length - 1;
  const next = () => {
    const lacks = isLast ? missing.find(Boolean) : missing[at];
    if (lacks) notice(lacks);
    else if (!isLast) setAt(at + 1);
    else if (isValid(fee_amount)) {
      const all = {
        ...rest,
        name,
        dob: isValid(dob) ? dob : '',
        room,
        parent_name,
        parent_phone,
        emergency_contact: entry.emergency_contact.trim(),
        fee_amount,
        authorised_persons: people
          .map(({ name = parent_name, relationship }) => ({ name: name.trim(), relationship }))
          .filter(person => person.name),
      };
      save.send(child ? { ...changesOf(child, all), id: child.id } : all, child?.id);
    }
  };

  const steps = {
    Child: (
      <>
        <Field label="Child's name *" kind="name" hint="Full name" {...bind('name')} />
        <Field label="Date of birth" kind="day" {...bind('dob')} />
        <Loaded load={today}>{() => null}</Loaded>
        <Suggested
          label="Room *"
          other="Room, if it is another"
          options={(today.data?.rooms ?? [])
            .map(one => one.name)
            .filter(one => one !== 'Unassigned')}
          {...bind('room')}
        />
      </>
    ),
    Parent: (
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
    ),
    Health: (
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
    ),
    Fees: (
      <>
        {child ? null : (
          <Loaded load={terms}>
            {list => <Choices label="Term" options={choicesOf(list)} {...bind('term_id')} />}
          </Loaded>
        )}
        <Field
          label="Fee for the term"
          kind="amount"
          note={child && 'Once a part is paid, the bill stays as it is'}
          {...bind('fee')}
        />
      </>
    ),
    'Pick-up': <People parent={parent_name} {...bind('people')} />,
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
        Object.entries(steps).map(([title, fields]) => (
          <Fragment key={title}>
            <SectionLabel>{title}</SectionLabel>
            {fields}
          </Fragment>
        ))
      ) : (
        <>
          <StepBar steps={STEPS} at={at} />
          {Object.values(steps)[at]}
        </>
      )}
    </Page>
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
