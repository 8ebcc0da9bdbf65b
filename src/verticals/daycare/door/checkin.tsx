/*
 * Shows the day's children, all of them or one room at a time, and checks in those who have not
 * arrived. Checkin keeps the chosen room and picks between two loads of the same call. A
 * not_arrived row opens CheckinForm, which sends the child's id with the name of who brought it.
 * The answer goes back up through tell, so whoever renders Checkin decides how the result is
 * announced, as CheckinScreen does here.
 */
import { useState } from 'react';
import {
  Button,
  Choices,
  type FormProps,
  Link,
  notice,
  type PillLook,
  RecordList,
  type ScreenProps,
  said,
  sum,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { daycareAttendanceToday, type ExpectedChild } from '../calls';
import { EXPECTED, GONE, HERE, relationOf, roomOf, rowOf, useDoorSearch } from '../looks';
import { Suggested } from '../suggested';
import { type Arrival, daycareCheckin } from './calls';

/**
 * Statuses without an entry here, not_arrived among them, get the EXPECTED pill in Checkin.
 */
const STATUS: Record<string, PillLook> = { on_site: HERE, collected: GONE };

export const CheckinScreen = ({ go }: ScreenProps) => (
  <Checkin
    onEnrol={() => go('daycare-add')}
    tell={({ name, room }, who, { already_on_site, check_in_time }) =>
      already_on_site
        ? notice('Already here', `${name} has been here since ${check_in_time}`)
        : said(`${name} checked in${room && ` — ${room}`}, dropped off by ${who}`)
    }
  />
);

interface CheckinProps {
  /** Opens the form for a new child. */
  onEnrol: () => void;
  /** Says that a child has come in, or was here already. */
  tell: (child: ExpectedChild, who: string, answer: Arrival) => void;
}

/** Lets the children in, each with the name of who brought it. */
export function Checkin({ onEnrol, tell }: CheckinProps) {
  const [room, setRoom] = useState('');
  const today = useLoad(daycareAttendanceToday, {});
  const search = useDoorSearch();
  // While no room is chosen this gets null, and the list uses the load of the whole day instead.
  const inRoom = useLoad(daycareAttendanceToday, room ? { room } : null);
  const shown = room ? inRoom : today;
  const { children = [] } = shown.data ?? {};
  // A room just chosen may have no data yet, so the rooms come from the whole day's answer until
  // its own arrives; otherwise the room choices would vanish during the load. The heading adds
  // them up: rooms at 3/10 and 5/8 give "8/18 here".
  const { rooms = [] } = shown.data ?? today.data ?? {};
  // Once the data is in and nobody is expected any more, the foot of the list says so, or offers
  // enrolment when there are no children at all.
  const isAnyExpected = children.some(({ status }) => status === 'not_arrived');
  return (
    <RecordList
      title="Check-in"
      line={() => `${sum(rooms, one => one.on_site)}/${sum(rooms, one => one.total)} here`}
      load={shown}
      above={
        // Also above an empty room: nothing else leads out of it.
        rooms.length && (room || children.length) ? (
          <Choices
            quiet
            label="Room"
            value={room}
            onChange={setRoom}
            options={[
              { value: '', label: 'All rooms' },
              ...rooms.map(({ name, on_site, total }) => ({
                value: name,
                label: `${name} ${on_site}/${total}`,
              })),
            ]}
          />
        ) : null
      }
      rows={answer => answer.children}
      empty="No children enrolled"
      search={search}
      row={child => ({
        ...rowOf(child),
        lines: [roomOf(child)],
        pill: STATUS[child.status] ?? EXPECTED,
        onPress:
          child.status === 'on_site'
            ? () => notice('Already here', `Already here since ${child.check_in_time}`)
            : undefined,
      })}
      open={(child, close) =>
        child.status === 'not_arrived' ? (
          <CheckinForm child={child} tell={tell} onClose={close} />
        ) : null
      }
      below={
        !shown.data || isAnyExpected ? null : children.length ? (
          <Tip title="All children accounted for" />
        ) : (
          <Link label="Enrol a child first" onPress={onEnrol} />
        )
      }
    />
  );
}

interface CheckinFormProps extends FormProps, Pick<CheckinProps, 'tell'> {
  child: ExpectedChild;
}

function CheckinForm({ child, tell, onClose }: CheckinFormProps) {
  const { id, authorised_persons = [] } = child;
  const { entry, bind, form } = useDraft({ who: '' }, id);
  // A blank name becomes "", which keeps the button on "Select who dropped off" and withholds the
  // request body.
  const dropped_off_by = entry.who.trim();
  const save = useSave(daycareCheckin, {
    form,
    refused: 'Could not check in — tap to retry',
    done: answer => {
      tell(child, dropped_off_by, answer);
      // An answer with already_on_site is told but leaves the form open; a new check-in closes it.
      if (!answer.already_on_site) onClose();
    },
  });
  return (
    <>
      <Suggested
        label="Who dropped off?"
        other="Type a name"
        options={authorised_persons.map(person => ({
          value: person.name,
          label: person.relationship === 'other' ? person.name : relationOf(person),
        }))}
        {...bind('who')}
      >
        {authorised_persons.length ? null : (
          <Tip tone="warn" title="No authorised persons on file — add them in the child's record" />
        )}
      </Suggested>
      <Button
        label={dropped_off_by ? 'Check in' : 'Select who dropped off'}
        {...save.button(dropped_off_by && { child_id: id, dropped_off_by }, id)}
      />
    </>
  );
}
