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
  useChoice,
  useLoad,
} from '../../kit';
import {
  type Appointment,
  appointmentDiary,
  appointmentServices,
  type Service,
  type Slot,
  takesTime,
} from './calls';
import { clock, lengthOf, longDay, span } from './looks';

/** Every quarter of an hour from seven to eight in the evening. */
const TIMES = Array.from({ length: 53 }, (_, i) => 7 + i / 4);
const PARTS = { morning: 'Morning', afternoon: 'Afternoon', evening: 'Evening' };
const partOf = (time: number) => (time < 12 ? 'morning' : time < 17 ? 'afternoon' : 'evening');

const keyOf = ({ provider_id, service_id, date, time_start }: Slot) =>
  [provider_id, service_id, date, time_start].join();

interface Failed {
  message: string;
  left?: boolean;
  refusal?: { conflict?: unknown; error?: unknown };
}

/**
 * Who serves, what and when: what a booking asks, and a change of one. Gives the fields, the `slot` once
 * it is whole, and `failed`, which shows why the server turned it down until another one is chosen: it
 * `clashes` with another appointment, or something else is wrong.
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
  const { provider_id, service_id, time_start } = entry;
  const wanted = { provider_id, service_id, date, time_start };
  const [problem, setProblem] = useState<Failed & { of: string }>();
  const about = `${who} ${keyOf(wanted)}`;
  const shown = problem?.of === about ? problem : undefined;
  const { conflict, error } = shown?.refusal ?? {};
  // Of a change that is turned down, the server's own words say more.
  const clashes = Boolean(conflict && !(own && error));
  const choose = (more: Partial<Slot>) => {
    setProblem(undefined);
    edit(more);
  };

  /** The service that was booked is there, also when it is not offered any more. */
  const offered: Omit<Service, 'active'>[] = [...(services.data?.services ?? [])];
  if (own && !offered.some(({ id }) => id === own.service_id))
    offered.push({ id: own.service_id, name: own.service_name, duration: own.duration });
  const service = offered.find(({ id }) => id === service_id);
  const endOf = (time: number) => time + (service?.duration ?? 15) / 60;
  const taken = (diary.data?.providers ?? [])
    .filter(({ id }) => id === provider_id)
    .flatMap(({ appointments = [] }) => appointments)
    .filter(one => one.id !== own?.id && takesTime(one));
  const isTaken = (time: number) =>
    taken.some(one => time < one.time_end && endOf(time) > one.time_start);
  const isWhole = provider_id > 0 && service && time_start > 0;
  const slot = isWhole && isValid(date) && wanted;

  const fields = (
    <>
      <Loaded load={staff}>
        {people => (
          <Choices
            label="With"
            options={choicesOf(people).map(one => ({ ...one, initials: initialsOf(one.of) }))}
            value={provider_id}
            onChange={id => choose({ provider_id: id })}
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
              onChange={id => choose({ service_id: id })}
            />
          ) : (
            <Note>No services yet. Add what you offer under "Services".</Note>
          )
        }
      </Loaded>
      <Field label="Date" kind="day" value={entry.date} onChange={day => choose({ date: day })} />
      <LoadFailure load={diary} title="Could not see which times are taken" />
      <Times isTaken={isTaken} value={time_start} onChange={time => choose({ time_start: time })} />
    </>
  );
  const provider = staff.data?.find(({ id }) => id === provider_id);
  const summary = (
    <>
      {slot ? (
        <Note>{join(who, longDay(date), span(time_start, endOf(time_start)), provider?.name)}</Note>
      ) : null}
      {shown ? (
        <Tip tone="bad" title={clashes ? 'This time is taken' : 'Error'} body={shown.message} />
      ) : null}
    </>
  );
  const failed = (failure: Failed) => {
    setProblem({ ...failure, of: about });
    // Nobody sees the card any more.
    if (failure.left && failure.refusal?.conflict) return 'This time is taken';
  };
  return { fields, summary, slot, clashes, failed };
}

interface TimesProps {
  isTaken: (time: number) => boolean;
  value: number;
  onChange: (time: number) => void;
}

/** The times of the morning, the afternoon or the evening. One that is taken may still do: the server knows. */
function Times({ isTaken, value, onChange }: TimesProps) {
  const start = partOf(value || new Date().getHours());
  const [part, parts] = useChoice(start, PARTS, 'Part of the day');
  const options = TIMES.filter(time => partOf(time) === part).map(time => ({
    value: time,
    label: clock(time),
    sub: isTaken(time) ? 'taken' : undefined,
    pale: isTaken(time),
  }));
  return (
    <>
      {parts}
      <Choices label="Time" options={options} value={value} onChange={onChange} />
    </>
  );
}
