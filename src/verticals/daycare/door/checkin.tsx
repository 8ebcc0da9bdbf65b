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
import { ABSENT, EXPECTED, GONE, HERE, relationOf, roomOf, useDoorSearch } from '../looks';
import { Suggested } from '../suggested';
import { daycareCheckin } from './calls';

const STATUS: Record<string, PillLook> = { on_site: HERE, collected: GONE, absent: ABSENT };

export const CheckinScreen = ({ go }: ScreenProps) => (
  <Checkin
    onEnrol={() => go('daycare-add')}
    told={({ name, room }, who) =>
      `${name} checked in — ${room || 'Unassigned'}, dropped off by ${who}`
    }
  />
);

interface CheckinProps {
  /** Opens the form for a new child. */
  onEnrol: () => void;
  /** What is said when a child has come in. */
  told: (child: ExpectedChild, who: string, time?: string) => string;
}

/** Lets the children in, each with the name of who brought it. */
export function Checkin({ onEnrol, told }: CheckinProps) {
  const [room, setRoom] = useState('');
  const today = useLoad(daycareAttendanceToday, {});
  const search = useDoorSearch();
  const inRoom = useLoad(daycareAttendanceToday, room ? { room } : null);
  const shown = room ? inRoom : today;
  const { children } = shown.data ?? {};
  const { children: all = [], rooms = [] } = today.data ?? {};
  return (
    <RecordList
      title="Check-in"
      line={() => `${sum(rooms, one => one.on_site)}/${sum(rooms, one => one.total)} here`}
      load={shown}
      above={
        all.length
          ? rooms.length > 0 && (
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
            )
          : today.data && <Link label="Enrol a child first" onPress={onEnrol} />
      }
      rows={answer => answer.children}
      empty="No children enrolled"
      search={search}
      row={child => ({
        key: child.id,
        title: child.name,
        lines: [roomOf(child)],
        pill: STATUS[child.status] ?? EXPECTED,
        onPress:
          child.status === 'on_site'
            ? () => notice('Already here', `Already here since ${child.check_in_time}`)
            : undefined,
      })}
      open={(child, close) =>
        // Who was said to be absent may still come.
        ['not_arrived', 'absent'].includes(child.status) ? (
          <CheckinForm child={child} told={told} onClose={close} />
        ) : null
      }
      below={
        children?.length && !children.some(({ status }) => status === 'not_arrived') ? (
          <Tip title="All children accounted for" />
        ) : null
      }
    />
  );
}

interface CheckinFormProps extends FormProps, Pick<CheckinProps, 'told'> {
  child: ExpectedChild;
}

function CheckinForm({ child, told, onClose }: CheckinFormProps) {
  const { id, name, authorised_persons = [] } = child;
  const { entry, bind, form } = useDraft({ who: '' }, id);
  const dropped_off_by = entry.who.trim();
  const save = useSave(daycareCheckin, {
    form,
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
    </>
  );
}
