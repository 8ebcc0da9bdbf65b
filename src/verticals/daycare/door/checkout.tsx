import type { Me } from '../../../api/signInCalls';
import { getTeam, isOwner, type Person, roleIn } from '../../../core/staff';
import {
  Button,
  ButtonRow,
  Choices,
  Field,
  type FormProps,
  type Load,
  Loaded,
  may,
  Note,
  notice,
  RecordList,
  Rows,
  readOpen,
  type ScreenProps,
  said,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { daycareAttendanceToday, type ExpectedChild } from '../calls';
import { doorSearch, HERE, relationOf } from '../looks';
import { Suggested } from '../suggested';
import { daycareCheckout, daycareOverrides } from './calls';

/** Hands the children over, each to somebody with a name. */
export function DaycareCheckoutScreen({ me }: ScreenProps) {
  const today = useLoad(daycareAttendanceToday);
  const onSite = today.data?.children?.filter(({ status }) => status === 'on_site') ?? [];
  return (
    <RecordList
      title="Check-out"
      line={() => `${onSite.length} children on site`}
      load={today}
      rows={() => onSite}
      empty="No children on site"
      search={doorSearch}
      row={child => ({
        key: child.id,
        title: child.name,
        lines: [
          `${child.room || 'Unassigned'} · in since ${child.check_in_time}`,
          child.parent_name,
        ],
        pill: HERE,
      })}
      open={(child, close) => <CheckoutForm me={me} child={child} onClose={close} />}
    />
  );
}

interface CheckoutFormProps extends FormProps {
  me?: Me;
  child: ExpectedChild;
  /** What the button says for somebody on the list. */
  label?: string;
}

const NOBODY = { who: '', reason: '', approver: 0, pin: '' };

export function CheckoutForm(props: CheckoutFormProps) {
  const { me, child, label = 'Check out', onClose } = props;
  const { id, name, attendance_id, authorised_persons = [] } = child;
  // What was approved for one person says nothing about the next.
  const { entry, bind, edit } = useDraft(NOBODY, { of: id, about: 'who' });
  const collected_by = entry.who.trim();
  const isListed = authorised_persons.some(
    person => person.name.trim().toLowerCase() === collected_by.toLowerCase(),
  );
  const isStranger = collected_by !== '' && !isListed;
  const approves = may('day', me);
  const staff = useLoad(getTeam, isStranger && !approves ? { kind: 'daycare' } : null);
  const approvers = (staff.data ?? []).filter(
    person => person.has_pin && may('day', { role: roleIn(person, 'daycare') }),
  );
  const approver = approvers.find(person => person.id === entry.approver);
  const save = useSave(daycareCheckout, {
    refused: 'Could not check out',
    done: answer => {
      const { already_collected, override_logged, check_out_time = '' } = answer;
      if (already_collected) notice('Already collected', `Already collected at ${check_out_time}`);
      else if (override_logged)
        said(
          `${name} collected — by ${collected_by}`,
          `Override approved by ${(approves ? me : approver)?.name ?? 'you'}`,
        );
      else said(`${name} collected — by ${collected_by}, ${check_out_time}`);
      onClose();
    },
  });
  const override_reason = entry.reason.trim();
  const approval = approves
    ? { approved_by_staff_id: Number(me?.user_id) }
    : approver && entry.pin && { approved_by_staff_id: approver.id, approver_pin: entry.pin };
  const override = override_reason && approval && { override_reason, ...approval };

  const handOver = async (more: object) => {
    if (attendance_id) {
      if (!(await save.send({ attendance_id, collected_by, ...more }, id))) edit({ pin: '' });
    } else {
      readOpen();
      notice('Error', `There is no check-in of ${name} to close. The list was read again.`);
    }
  };
  return (
    <>
      <Suggested
        label="Who is collecting?"
        other="Type a name"
        options={authorised_persons.map(person => ({
          value: person.name,
          label: relationOf(person),
        }))}
        {...bind('who')}
      />
      {collected_by && isListed ? <Tip title="Authorised" /> : null}
      {isStranger ? <Override {...{ approves, staff, approvers, approver, bind }} /> : null}
      <ButtonRow>
        <Button label="Cancel" secondary disabled={save.sending(id)} onPress={onClose} />
        {collected_by && isListed ? (
          <Button label={label} busy={save.sending(id)} onPress={() => handOver({})} />
        ) : null}
        {isStranger ? (
          <Button
            danger
            label="Request override"
            disabled={!override}
            busy={save.sending(id)}
            onPress={() => override && handOver(override)}
          />
        ) : null}
      </ButtonRow>
    </>
  );
}

interface OverrideProps {
  /** Whoever is signed in approves it. */
  approves: boolean;
  staff: Load<Person[]>;
  approvers: Person[];
  approver?: Person;
  bind: ReturnType<typeof useDraft<typeof NOBODY>>['bind'];
}

/** Why somebody who is not on the list gets the child, and who says so. */
function Override({ approves, staff, approvers, approver, bind }: OverrideProps) {
  return (
    <>
      <Tip tone="bad" title="Not on the authorised list" />
      <Field
        label="Why is this person collecting?"
        kind="note"
        hint="Reason for override"
        {...bind('reason')}
      />
      {approves ? <Note>The log will say that you approved it.</Note> : null}
      <Loaded load={staff}>
        {() =>
          approvers.length ? (
            <Choices
              label="Approved by"
              options={approvers.map(person => ({
                value: person.id,
                label: `${person.name} (${isOwner(person) ? 'owner' : person.role})`,
              }))}
              {...bind('approver')}
            />
          ) : (
            <Note>
              No Owner/Supervisor staff available: nobody has a PIN to approve with. They can check
              the child out on their own phone.
            </Note>
          )
        }
      </Loaded>
      {approver ? <Field label={`PIN of ${approver.name}`} kind="pin" {...bind('pin')} /> : null}
    </>
  );
}

/** Every child that went home with somebody who was not on its list. */
export function DaycareOverrideScreen() {
  const overrides = useLoad(daycareOverrides);
  return (
    <RecordList
      title="Pickup Override Log"
      line="Record of all non-standard pickup events"
      load={overrides}
      rows={answer => answer.overrides}
      empty="No override records"
      row={override => ({
        title: override.child_name,
        lines: [`Collected by: ${override.collector_name}`, `Approved: ${override.approved_by}`],
        under: override.date,
      })}
      open={({ reason, collector_id, relation, time, notes }) => (
        <Rows
          rows={[
            { over: 'Reason', title: reason || 'Not specified' },
            { over: 'Collector ID', title: collector_id || 'N/A' },
            { over: 'Collector Relation', title: relation || 'N/A' },
            { over: 'Time', title: time || 'N/A' },
            ...(notes ? [{ over: 'Notes', title: notes }] : []),
          ]}
        />
      )}
    />
  );
}
