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
  openOn,
  type Service,
  type Slot,
  takesTime,
} from './calls';
import { clock, lengthOf, longDay, span } from './looks';

/** Every quarter of an hour. */
const TIMES = Array.from({ length: 95 }, (_, i) => (i + 1) / 4);
const PARTS = { morning: 'Morning', afternoon: 'Afternoon', evening: 'Evening' };
const partOf = (time: number) => (time < 12 ? 'morning' : time < 17 ? 'afternoon' : 'evening');

/** What was booked can still be kept when nobody else is offered it. */
const withOwn = <T extends { id: number }>(list: readonly T[] = [], own?: T) =>
  own && !list.some(({ id }) => id === own.id) ? [...list, own] : list;

const keyOf = ({ provider_id, service_id, date, time_start }: Slot) =>
  [provider_id, service_id, date, time_start].join();

/** What speaks against a time. It can be booked all the same: a walk-in is written down later. */
function doubtAbout({ date, time_start }: Slot, end: number, [opens, closes]: Open) {
  const now = new Date();
  const isOver = time_start + 0.25 <= now.getHours() + now.getMinutes() / 60;
  if (date < today() || (date === today() && isOver)) return 'This time has passed';
  if (opens < closes && (time_start < opens || end > closes))
    return `Outside your hours: ${span(opens, closes)}`;
}

type Open = ReturnType<typeof openOn>;

interface Failed {
  message: string;
  refusal?: { conflict?: Conflict };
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
  const { provider_id, service_id, time_start } = entry;
  const wanted = { provider_id, service_id, date, time_start };
  const [problem, setProblem] = useState<Failed & { of: string }>();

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
  const isOwn = (time: number) => own && keyOf({ ...wanted, time_start: time }) === keyOf(own);
  const isFree = (time: number) =>
    isOwn(time) ||
    taken.every(one => time >= one.time_end + gap || endOf(time) + gap <= one.time_start);
  const open = openOn(hours.data ?? {}, date);
  /** From seven to eight in the evening, and whenever else the business is open. */
  const isOffered = (time: number) =>
    (time >= 7 && time <= 20) || (time >= open[0] && time < open[1]);

  const isWhole = provider && service && time_start > 0 && isFree(time_start);
  const slot = isWhole && isValid(date) && wanted;
  const doubt = slot && !isOwn(time_start) && doubtAbout(slot, endOf(time_start), open);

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
      <FreeTimes
        times={TIMES.filter(time => isOffered(time) && isFree(time))}
        value={time_start}
        onChange={time => edit({ time_start: time })}
      />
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
      {problem?.of === keyOf(wanted) ? <Problem {...problem} name={provider?.name} /> : null}
    </>
  );
  const failed = (failure: Failed) => setProblem({ ...failure, of: keyOf(wanted) });
  return { fields, summary, slot, failed };
}

interface FreeTimesProps {
  times: number[];
  value: number;
  onChange: (time: number) => void;
}

/** The free times of the morning, the afternoon or the evening. */
function FreeTimes({ times, value, onChange }: FreeTimesProps) {
  const start = partOf(value || new Date().getHours());
  const [part, parts] = useChoice(start, PARTS, 'Part of the day');
  const options = times
    .filter(time => partOf(time) === part)
    .map(time => ({ value: time, label: clock(time) }));
  return (
    <>
      {parts}
      {options.length ? (
        <Choices label="Time" {...{ options, value, onChange }} />
      ) : (
        <Note>{`No free time this ${part}`}</Note>
      )}
    </>
  );
}

/** Why the server turned it down: most often somebody was quicker. */
function Problem({ message, refusal, name }: Failed & { name?: string }) {
  if (!refusal?.conflict) return <Tip tone="bad" title="Error" body={message} />;
  const { time_start, time_end, client_name } = refusal.conflict;
  const text = join(name, time_start && span(time_start, time_end), client_name);
  return <Tip tone="bad" title="This time is taken" body={text} />;
}
