/*
 * Books a salon appointment from one form: client, service, stylist, day and time. The services
 * and the team fill the choices, and the diary of the typed day marks the times at which the
 * chosen stylist is busy. That mark is only a hint; the answer to the booking decides, and a
 * conflict is shown above the button for as long as the form still asks for the same stylist, day
 * and time.
 */
import { useState } from 'react';
import { getTeam } from '../../../core/staff';
import {
  Button,
  Choices,
  choicesOf,
  colors,
  ErrorLine,
  Field,
  formatDay,
  isValid,
  join,
  Lines,
  Loaded,
  Page,
  readDay,
  type ScreenProps,
  said,
  today,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { endOf, formatHours, LAST_START, OPENS } from '../hours';
import { formatMinutes, peopleChoices } from '../looks';
import { type Appointment, salonBook, salonDiary, salonServices } from './calls';

/**
 * Every half hour from opening to the last start, both included. Opening at 8 with a last start at
 * 17 would give 2 × 9 + 1 = 19 slots, the last being 8 + 18 / 2 = 17.
 */
const SLOTS = Array.from({ length: 2 * (LAST_START - OPENS) + 1 }, (_, i) => OPENS + i / 2);

/**
 * Takes a partial visit because the form can have a time before a service, and so a duration, is
 * chosen.
 */
const span = (visit: Partial<Appointment>) =>
  `${formatHours(visit.time_start)} – ${formatHours(endOf(visit))}`;

/**
 * The end is exclusive: a visit from 9 to 10 takes 9 and 9.5 but leaves 10 free. A no-show frees
 * its time.
 */
const isAt = (time: number) => (one: Appointment) =>
  one.status !== 'no_show' && one.time_start <= time && time < endOf(one);

/** Books an appointment: a stylist can have one client at a time. */
export function BookScreen({ date = today(), goInstead }: ScreenProps & { date?: string }) {
  const services = useLoad(salonServices);
  const stylists = useLoad(getTeam, { kind: 'salon' });
  // Holds the refused combination as well as the reason, so that the footer can tell whether the
  // refusal still applies.
  const [clash, setClash] = useState<{ of: string; said: unknown }>();
  // A 0 for service, stylist or time means not chosen yet.
  const { entry, bind, edit, form } = useDraft({
    name: '',
    phone: '',
    service: 0,
    stylist: 0,
    date,
    time: 0,
    notes: '',
  });
  const day = readDay(entry.date);
  // No diary is asked for while the date cannot be read; the slots then carry no marks.
  const diary = useLoad(salonDiary, isValid(day) ? { target_date: day } : null);

  const service = services.data?.find(({ id }) => id === entry.service);
  const stylist = stylists.data?.find(({ id }) => id === entry.stylist);
  const visit = { time_start: entry.time, duration: service?.duration };
  const client_name = entry.name.trim();
  // Becomes the body only when every required part is there, and is falsy otherwise. Phone and
  // notes are not required and may go out empty.
  const booking = client_name &&
    service &&
    stylist &&
    isValid(day) &&
    entry.time > 0 && {
      client_name,
      client_phone: entry.phone.trim(),
      service_id: service.id,
      stylist_id: stylist.id,
      appt_date: day,
      time_start: entry.time,
      notes: entry.notes.trim(),
    };
  const save = useSave(salonBook, {
    form,
    refused: 'Could not book',
    done: (_, sent) => {
      said(
        `${sent.client_name} is booked`,
        join(service?.name, stylist?.name, formatDay(sent.appt_date), span(visit)),
      );
      // Whoever comes next comes today, also after a look at another day's diary.
      if (date !== today()) goInstead('salon-book');
    },
    failed: ({ message, refusal }, sent) => {
      // Other failures return their message to the save hook. A conflict returns nothing and is
      // kept for the footer instead.
      if (!refusal?.conflict) return message;
      setClash({
        of: join(sent.stylist_id, sent.appt_date, sent.time_start),
        said: refusal.conflict,
      });
    },
  });

  // Undefined until a stylist is chosen and the diary is there, which leaves all slots unmarked.
  const others = diary.data?.stylists?.find(({ id }) => id === entry.stylist)?.appointments;
  return (
    <Page
      title="Book an appointment"
      line="Who, what, with whom and when."
      footer={
        <>
          {clash?.of === join(entry.stylist, day, entry.time) ? (
            <ErrorLine>
              {typeof clash.said === 'string'
                ? clash.said
                : `${stylist?.name} is taken then. Choose another time.`}
            </ErrorLine>
          ) : null}
          <Button label="Book appointment" busyLabel="Booking..." {...save.button(booking)} />
        </>
      }
    >
      <Field
        label="Client name"
        kind="name"
        value={entry.name}
        // They come on the day that the form shows now, whatever the next one begins with.
        onChange={name => edit({ name, date: entry.date })}
      />
      <Field label="Phone" kind="phone" hint="0700 000 000" {...bind('phone')} />
      <Loaded load={services}>
        {list => (
          <Choices
            label="Service"
            {...bind('service')}
            options={choicesOf(list, ({ duration, price }) =>
              join(formatMinutes(duration), price && wholeMoney(price)),
            )}
          />
        )}
      </Loaded>
      <Loaded load={stylists}>
        {list => <Choices label="Stylist" {...bind('stylist')} options={peopleChoices(list)} />}
      </Loaded>
      <Field label="Date" kind="day" {...bind('date')} />
      <Choices
        label="Time"
        {...bind('time')}
        options={SLOTS.map(slot => ({
          value: slot,
          label: formatHours(slot),
          sub: others?.some(isAt(slot)) ? 'taken' : undefined,
          fill: colors.primary,
        }))}
      />
      {entry.time ? <Lines lines={[{ label: 'Time', value: span(visit), strong: true }]} /> : null}
      <Field label="Notes (optional)" kind="note" {...bind('notes')} />
    </Page>
  );
}
