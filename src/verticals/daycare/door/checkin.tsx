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
  SectionLabel,
  said,
  sum,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { daycareAttendanceToday, type ExpectedChild } from '../calls';
import { ABSENT, classOf, doorSearch, EXPECTED, GONE, HERE, relationOf } from '../looks';
import { Suggested } from '../suggested';
import { daycareCheckin, daycareNotCollected } from './calls';

const STATUS: Record<string, PillLook> = { on_site: HERE, collected: GONE, absent: ABSENT };

export const DaycareCheckinScreen = ({ go, link }: ScreenProps) => (
  <Checkin
    recordOf={id => link('daycare-child', { id })}
    onEnrol={() => go('daycare-add')}
    told={({ name, room }, who) =>
      `${name} checked in — ${room || 'Unassigned'}, dropped off by ${who}`
    }
  />
);

interface CheckinProps {
  /** Opens the form for a new child. */
  onEnrol: () => void;
  /** Opens a child's record, for those who may. */
  recordOf: (id: number) => (() => void) | undefined;
  /** What is said when a child has come in. */
  told: (child: ExpectedChild, who: string, time: string) => string;
}

/** Lets the children in, each with the name of who brought it. */
export function Checkin({ onEnrol, recordOf, told }: CheckinProps) {
  const today = useLoad(daycareAttendanceToday);
  const [room, setRoom] = useState('');
  return (
    <RecordList
      title="Check-in"
      line={({ rooms }) => `${sum(rooms, one => one.on_site)}/${sum(rooms, one => one.total)} here`}
      load={today}
      head={({ children, rooms = [] }) =>
        children?.length ? (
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
        ) : (
          <Link label="Enrol a child first" onPress={onEnrol} />
        )
      }
      rows={({ children }) =>
        children?.filter(child => !room || (child.room || 'Unassigned') === room)
      }
      empty="No children enrolled"
      search={doorSearch}
      row={child => ({
        key: child.id,
        title: child.name,
        lines: [classOf(child)],
        pill: STATUS[child.status] ?? EXPECTED,
        onPress:
          child.status === 'on_site'
            ? () => notice('Already here', `Already here since ${child.check_in_time}`)
            : undefined,
      })}
      open={(child, close) =>
        child.status === 'on_site' ? null : (
          <>
            {child.status === 'collected' ? <NotCollected child={child} onClose={close} /> : null}
            <CheckinForm child={child} onRecord={recordOf(child.id)} told={told} onClose={close} />
          </>
        )
      }
      below={
        today.data?.children?.length &&
        !today.data.children.some(({ status }) => status === 'not_arrived') ? (
          <Tip title="All children accounted for" />
        ) : null
      }
    />
  );
}

interface NotCollectedProps extends FormProps {
  child: ExpectedChild;
}

/** Nobody fetched it: the wrong child was checked out. One that comes back is checked in again. */
function NotCollected({ child, onClose }: NotCollectedProps) {
  const { id, name, attendance_id } = child;
  const save = useSave(daycareNotCollected, {
    done: () => {
      said(`${name} is on site`, 'The log says that nobody has collected the child');
      onClose();
    },
  });
  return (
    <>
      <Button
        secondary
        label="Not collected after all"
        {...save.button(attendance_id && { attendance_id }, id)}
      />
      <SectionLabel>Or it has come back</SectionLabel>
    </>
  );
}

interface CheckinFormProps extends NotCollectedProps, Pick<CheckinProps, 'told'> {
  onRecord?: () => void;
}

function CheckinForm({ child, onRecord, told, onClose }: CheckinFormProps) {
  const { id, name, authorised_persons = [] } = child;
  const { entry, bind } = useDraft({ who: '' }, id);
  const dropped_off_by = entry.who.trim();
  const save = useSave(daycareCheckin, {
    refused: 'Could not check in — tap to retry',
    done: ({ already_on_site, check_in_time }) => {
      if (already_on_site) notice('Already here', `${name} has been here since ${check_in_time}`);
      else said(told(child, dropped_off_by, check_in_time));
      onClose();
    },
  });
  return (
    <>
      {authorised_persons.length ? null : (
        <Tip tone="warn" title="No authorised persons on file — add them in the child's record" />
      )}
      <Suggested
        label="Who dropped off?"
        other="Type a name"
        options={authorised_persons.map(person => ({
          value: person.name,
          label: person.relationship === 'other' ? person.name : relationOf(person),
        }))}
        {...bind('who')}
      />
      <Button
        label={dropped_off_by ? 'Check in' : 'Select who dropped off'}
        {...save.button(dropped_off_by && { child_id: id, dropped_off_by }, id)}
      />
      {onRecord ? <Link label="The child's record" onPress={onRecord} /> : null}
    </>
  );
}
