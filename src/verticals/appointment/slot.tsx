import { useState } from 'react';
import { getTeam, initialsOf } from '../../core/staff';
import {
  Choices,
  choicesOf,
  Field,
  isValid,
  join,
  Loaded,
  LoadFailure,
  money,
  Note,
  readDay,
  Tip,
  today,
  useChoice,
  useLoad,
} from '../../kit';
import {
  type Appointment,
  appointmentDiary,
  appointmentHours,
  appointmentServices,
  type Conflict,
  type Hours,
  openOn,
  type Service,
  type Slot,
  takesTime,
} from './calls';
import { clock, lengthOf, longDay, span } from './looks';

/** Every quarter of an hour from seven to eight in the evening. */
const TIMES = Array.from({ length: 53 }, (_, i) => 7 + i / 4);
const PARTS = { morning: 'Morning', afternoon: 'Afternoon', evening: 'Evening' };
const partOf = (time: number) => (time < 12 ? 'morning' : time < 17 ? 'afternoon' : 'evening');

/** What was booked can still be kept when nobody else is offered it. */
const withOwn = <T extends { id: number }>(list: readonly T[] = [], own?: T) =>
  own && !list.some(({ id }) => id === own.id) ? [...list, own] : list;

/** What speaks against a time. It can be booked all the same: a walk-in is written down later. */
function doubtAbout({ date, time_start }: Slot, end: number, hours?: Partial<Hours>) {
  const now = new Date();
  const isOver = time_start + 0.25 <= now.getHours() + now.getMinutes() / 60;
  if (date < today() || (date === today() && isOver)) return 'This time has passed';
  const [opens, closes] = hours ? openOn(hours, date) : [0, 24];
  if (opens < closes && (time_start < opens || end > closes))
    return `Outside your hours: ${span(opens, closes)}`;
}

interface Failed {
  message: string;
  refusal?: Record<string, unknown>;
}

/**
 * Who serves, what and when: what a booking asks, and a change of one. Gives the fields, the `slot` once
 * it is whole, and `failed`, which shows why the server turned it down until another one is chosen.
 */
export function useSlot(
  entry: Slot,
  edit: (more: Partial<Slot>) => void,
  who = '',
  own?: Appointment,
) {
  const staff = useLoad(getTeam, { kind: 'appointment' });
  const services = useLoad(appointmentServices);
  const date = readDay(entry.date);
  const diary = useLoad(appointmentDiary, isValid(date) ? { date } : null);
  const hours = useLoad(appointmentHours);
  const [part, parts] = useChoice(
    partOf(entry.time_start || new Date().getHours()),
    PARTS,
    'Part of the day',
  );
  const { provider_id, service_id, time_start } = entry;
  const of = JSON.stringify([provider_id, service_id, date, time_start]);
  const [problem, setProblem] = useState({ of: '', title: '', text: '' });

  const people = withOwn(staff.data, own && { id: own.provider_id, name: own.provider_name });
  const offered = withOwn<Pick<Service, 'id' | 'name' | 'duration' | 'price'>>(
    services.data?.services,
    own && { id: own.service_id, name: own.service_name, duration: own.duration },
  );
  const service = offered.find(({ id }) => id === service_id);
  const provider = people.find(({ id }) => id === provider_id);
  const endOf = (time: number) => time + (service?.duration ?? 15) / 60;
  const taken = (diary.data?.providers ?? [])
    .filter(({ id }) => id === provider_id)
    .flatMap(({ appointments = [] }) => appointments)
    .filter(one => one.id !== own?.id && takesTime(one));
  const gap = (hours.data?.buffer_between ?? 0) / 60;
  /** What was booked before stays possible, also when the break between clients is longer now. */
  const isOwn = (time: number) =>
    own?.provider_id === provider_id &&
    own.service_id === service_id &&
    own.date === date &&
    own.time_start === time;
  const isFree = (time: number) =>
    isOwn(time) ||
    taken.every(one => time >= one.time_end + gap || endOf(time) + gap <= one.time_start);
  const free = TIMES.filter(time => partOf(time) === part && isFree(time));

  const isWhole = provider && service && time_start > 0 && isFree(time_start);
  const slot = isWhole && isValid(date) && { provider_id, service_id, date, time_start };
  const doubt = slot && !isOwn(time_start) && doubtAbout(slot, endOf(time_start), hours.data);
  const failed = ({ message, refusal }: Failed) => {
    const conflict = refusal?.conflict as Conflict | undefined;
    const { time_start, time_end, client_name } = conflict ?? {};
    setProblem(
      conflict
        ? {
            of,
            title: 'This time is taken',
            text: join(provider?.name, time_start && span(time_start, time_end), client_name),
          }
        : { of, title: 'Error', text: message },
    );
  };

  const fields = (
    <>
      <Loaded load={staff}>
        {() => (
          <Choices
            label="With"
            options={choicesOf(people).map(one => ({ ...one, initials: initialsOf(one.of) }))}
            value={provider_id}
            onChange={id => edit({ provider_id: id })}
          />
        )}
      </Loaded>
      <Loaded load={services}>
        {() =>
          offered.length ? (
            <Choices
              label="Service"
              options={choicesOf(offered, ({ duration, price }) =>
                join(lengthOf(duration), price !== undefined && money(price)),
              )}
              value={service_id}
              onChange={id => edit({ service_id: id })}
            />
          ) : (
            <Note>No services yet. Add what you offer under "Services".</Note>
          )
        }
      </Loaded>
      <Field label="Date" kind="day" value={entry.date} onChange={day => edit({ date: day })} />
      <LoadFailure load={diary} title="Could not see which times are free" />
      {parts}
      {free.length ? (
        <Choices
          label="Time"
          options={free.map(time => ({ value: time, label: clock(time) }))}
          value={time_start}
          onChange={time => edit({ time_start: time })}
        />
      ) : (
        <Note>{`No free time this ${part}`}</Note>
      )}
    </>
  );
  const chosen =
    slot && join(who, longDay(slot.date), span(time_start, endOf(time_start)), provider?.name);
  const summary = (
    <>
      {doubt ? (
        <Tip tone="warn" title={doubt} body={chosen || ''} />
      ) : chosen ? (
        <Note>{chosen}</Note>
      ) : null}
      {problem.of === of ? <Tip tone="bad" title={problem.title} body={problem.text} /> : null}
    </>
  );
  return { fields, summary, slot, failed, reload: diary.reload };
}
