/*
 * Checks out the children who are on site and shows the log of pickups by people outside their
 * lists. CheckoutForm compares the name entered with the child's authorised persons, and the
 * result steers the rest: a listed person gets the plain button, while anybody else needs a user
 * with the 'day' right, a reason and, unless alone is set, a chosen approver. Both paths meet in
 * handOver, which needs the attendance_id of the child. OverrideScreen reads its log separately
 * and shares no state with the form.
 */
import type { Me } from '../../../api/signInCalls';
import { getTeam, isOwner, roleIn } from '../../../core/staff';
import {
  Button,
  ButtonRow,
  Choices,
  Field,
  type FormProps,
  join,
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
import { HERE, relationOf, rowOf, useDoorSearch } from '../looks';
import { Suggested } from '../suggested';
import { daycareCheckout, daycareOverrides } from './calls';

/** Hands the children over, each to somebody with a name. */
export function CheckoutScreen({ me }: ScreenProps) {
  const today = useLoad(daycareAttendanceToday, {});
  const search = useDoorSearch();
  const onSite = today.data?.children?.filter(({ status }) => status === 'on_site') ?? [];
  return (
    <RecordList
      title="Check-out"
      line={() => `${onSite.length} children on site`}
      load={today}
      rows={() => onSite}
      empty="No children on site"
      search={search}
      row={child => ({
        ...rowOf(child),
        lines: [
          join(child.room, `in since ${child.check_in_time}`),
          child.authorised_persons?.[0]?.name,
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
  /** Whoever hands a child to a stranger approves it: nobody else is named. */
  alone?: boolean;
}

/**
 * An approver of 0 means that none has been chosen yet.
 */
const NOBODY = { who: '', reason: '', approver: 0 };

export function CheckoutForm(props: CheckoutFormProps) {
  const { me, child, label = 'Check out', alone, onClose } = props;
  const { id, name, attendance_id, authorised_persons = [] } = child;
  const { entry, bind, clear, form } = useDraft(NOBODY, id);
  const collected_by = entry.who.trim();
  // Case and outer spaces don't count: "ann lee " matches "Ann Lee". The rest must be equal, so
  // "Ann" alone is treated as a stranger.
  const isListed = authorised_persons.some(
    person => person.name.trim().toLowerCase() === collected_by.toLowerCase(),
  );
  // An empty name is no stranger, and the branches for listed people test collected_by as well, so
  // only Cancel shows until somebody is named.
  const isStranger = collected_by !== '' && !isListed;
  const approves = may('day', me);
  // The team is asked for only when an approver has to be picked; otherwise the load gets null.
  const staff = useLoad(getTeam, isStranger && approves && !alone ? { kind: 'daycare' } : null);
  // Staff qualify by their role in the daycare, through the same 'day' right that is asked of the
  // signed-in user.
  const approvers = (staff.data ?? []).filter(person =>
    may('day', { role: roleIn(person, 'daycare') }),
  );
  const approver = approvers.find(person => person.id === entry.approver);
  const save = useSave(daycareCheckout, {
    form,
    refused: 'Could not check out',
    done: answer => {
      const { already_collected, override_logged, check_out_time: time } = answer;
      // Returns before onClose, so the form stays open and no success is told.
      if (already_collected) return notice('Already collected', `Already collected at ${time}`);
      const told = `${name} collected — by ${collected_by}`;
      const by = approver ? ` (override approved by ${approver.name})` : '';
      // The answer's override_logged decides on the warning, not the local isStranger.
      if (override_logged) said(told + by, undefined, 'warn');
      else said(told + (time ? `, ${time}` : ''));
      onClose();
    },
  });
  const override_reason = entry.reason.trim();
  // Stays falsy until there is a reason and, unless alone is set, an approver. The reason "Uncle
  // is here" with approver 7 gives { override_reason: 'Uncle is here', approved_by_staff_id: 7 };
  // with alone the id may be undefined. The override button is disabled by this value and tests it
  // again when pressed.
  const override = override_reason &&
    (alone || approver) && { override_reason, approved_by_staff_id: approver?.id };

  // Gets {} for a listed person and the override for a stranger, and spreads it into the same
  // request. Without an attendance_id there is no check-in to close, so nothing is sent and the
  // user is told.
  const handOver = (more: object) => {
    if (attendance_id) save.send({ attendance_id, collected_by, ...more }, id);
    else {
      readOpen();
      notice('Error', `There is no check-in of ${name} to close. The list was read again.`);
    }
  };
  // Empties the draft as well as closing. Its button is disabled while this child's save is being
  // sent, so the entry can't be cleared from here halfway through a check-out.
  const cancel = () => {
    clear();
    onClose();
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
      {isStranger ? <Tip tone="bad" title="Not on the authorised list" /> : null}
      {isStranger && !approves ? (
        <Note>
          An owner or supervisor has to approve it: on their own phone, or signed in on this one.
        </Note>
      ) : null}
      {isStranger && approves ? (
        <>
          <Field
            label="Why is this person collecting?"
            kind="note"
            hint="Reason for override"
            {...bind('reason')}
          />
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
                <Note>No Owner/Supervisor staff available</Note>
              )
            }
          </Loaded>
        </>
      ) : null}
      <ButtonRow>
        <Button label="Cancel" secondary disabled={save.sending(id)} onPress={cancel} />
        {collected_by && isListed ? (
          <Button label={label} busy={save.sending(id)} onPress={() => handOver({})} />
        ) : null}
        {isStranger && approves ? (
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

/** Every child that went home with somebody who was not on its list. */
export function OverrideScreen() {
  const overrides = useLoad(daycareOverrides);
  // The fallback texts also replace empty strings; notes has no such text, and its row is left out
  // instead.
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
