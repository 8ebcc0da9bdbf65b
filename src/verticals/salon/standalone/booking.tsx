/*
 * Books visits in the standalone salon, either for a client's name typed in or as a return visit
 * of a known client. One form serves both the calendar and the page for a new appointment; the
 * calendar passes its day and a callback, the page neither. Each form keeps its entries in a draft
 * and hands the save button a complete visit or a value that says there is none yet. Day and time
 * are typed apart and joined into one text just before sending.
 */
import {
  addDays,
  Button,
  Choices,
  Field,
  FormCard,
  formatDay,
  isValid,
  Loaded,
  Page,
  Picker,
  readDay,
  readTime,
  Steps,
  said,
  spanFrom,
  today,
  useDraft,
  useLoad,
  useOpenHere,
  useSave,
} from '../../../kit';
import { salonDiary } from '../desk/calls';
import { DiaryGrid, useDiaryDay } from '../desk/diary';
import { TimeField } from '../timeField';
import {
  salonStandaloneBook,
  salonStandaloneClients,
  salonStandaloneRebook,
  salonStandaloneRebooking,
  salonStandaloneServices,
} from './calls';
import { clientChoices, serviceChoices } from './desk';
import { Figures, percent } from './looks';

/** A day and a time as the server takes them: "2027-01-31 14:30". */
function momentOf(date: string, time: string) {
  // Both parts must be readable. If either is not, the result is undefined, and the booking form
  // then has no visit to send.
  const [day, hour] = [readDay(date), readTime(time)];
  return isValid(day) && isValid(hour) ? `${day} ${hour}` : undefined;
}

interface BookingProps {
  /** The day that the calendar shows. */
  date?: string;
  /**
   * Runs after a booking has succeeded. The calendar uses it to close the form and reload the
   * diary.
   */
  done?: () => void;
}

function BookingForm({ date = today(), done }: BookingProps) {
  const services = useLoad(salonStandaloneServices);
  const { entry, bind, edit, form } = useDraft({ name: '', service: 0, day: date, time: '' });
  const moment = momentOf(entry.day, entry.time);
  const save = useSave(salonStandaloneBook, {
    form,
    refused: 'Booking failed',
    done: (_, sent) => {
      // Takes the message from what was sent, not from the draft, which may have changed by the
      // time the answer comes. "2027-01-31 14:30" splits at the space into day and time.
      const [day, time = ''] = sent.date.split(' ');
      said('Booked', `${sent.client_name}, ${formatDay(day)} at ${time}`);
      done?.();
    },
  });
  const client_name = entry.name.trim();
  // A blank name, a service still at 0 or an unreadable moment each make this falsy, so a visit
  // exists only once all three are there.
  const book = save.button(
    client_name &&
      entry.service > 0 &&
      moment && { client_name, service_id: entry.service, date: moment },
  );
  return (
    <>
      <Field label="Client name" kind="name" {...bind('name')} />
      <Loaded load={services}>
        {list => <Choices label="Service" options={serviceChoices(list)} {...bind('service')} />}
      </Loaded>
      <Field label="Date" kind="day" {...bind('day')} />
      <TimeField label="Time" {...bind('time')} />
      <Button
        label="Book"
        busyLabel="Booking…"
        {...book}
        onPress={() => {
          // The calendar may turn to another day before the answer comes.
          edit({ day: entry.day });
          // This `onPress` replaces the one spread in from `book`, so it has to call that one
          // itself, after the day has been fixed in the draft.
          book.onPress();
        }}
      />
    </>
  );
}

/** Any day's appointments, and a booking into it. */
export function CalendarScreen() {
  const [date, days, turnTo] = useDiaryDay();
  const diary = useLoad(salonDiary, { target_date: date });
  const [isOpen, open] = useOpenHere();
  // Used after a booking only. The reload brings the new visit into the grid; the Close button
  // skips it, as nothing has changed then.
  const close = () => {
    open(undefined);
    diary.reload();
  };
  return (
    <Page
      title="Calendar"
      line={formatDay(date, { weekday: 'long', day: 'numeric', month: 'long' })}
      action={
        <Button
          small
          secondary={Boolean(isOpen)}
          label={isOpen ? 'Close' : '+ Book'}
          onPress={() => open(isOpen ? undefined : 'visit')}
        />
      }
    >
      <Steps
        span="week"
        now={formatDay(spanFrom(date, 'week'), { day: 'numeric', month: 'short' })}
        onStep={by => turnTo(addDays(date, 7 * by))}
      />
      {days}
      {isOpen ? (
        <FormCard>
          <BookingForm date={date} done={close} />
        </FormCard>
      ) : null}
      <Loaded load={diary}>{({ stylists = [] }) => <DiaryGrid columns={stylists} />}</Loaded>
    </Page>
  );
}

/**
 * Without a date the form starts at today, and without `done` it stays open after a booking.
 */
export const NewAppointmentScreen = () => (
  <Page title="New appointment">
    <BookingForm />
  </Page>
);

/** How many of today's clients come again, and the next visit of one of them. */
export function RebookingScreen() {
  const figures = useLoad(salonStandaloneRebooking);
  const clients = useLoad(salonStandaloneClients, {});
  const services = useLoad(salonStandaloneServices);
  const { entry, bind, form } = useDraft(
    { client: undefined as number | undefined, service: 0, day: '', time: '' },
    { about: 'client' },
  );
  const save = useSave(salonStandaloneRebook, {
    form,
    refused: 'Failed to rebook',
    done: () => {
      said('Rebooked');
    },
  });
  // The time may be left out here, and then the day goes alone. A time that was typed but can't be
  // read gives undefined, which holds the visit back instead of dropping the time unnoticed.
  const date = entry.time ? momentOf(entry.day, entry.time) : entry.day;
  const visit = entry.client &&
    entry.service > 0 &&
    date !== undefined && { client_id: entry.client, service_id: entry.service, date };
  return (
    <Page
      title="Rebooking"
      footer={<Button label="Rebook" busyLabel="Booking…" {...save.button(visit)} />}
    >
      <Loaded load={figures}>
        {({ rate, rebooked, not_rebooked }) => (
          <Figures
            stats={[
              { label: 'Rebook rate', value: percent(rate) },
              { label: 'Rebooked today', value: rebooked },
              { label: 'Not rebooked', value: not_rebooked },
            ]}
          />
        )}
      </Loaded>
      <Loaded load={clients}>
        {list => (
          <Picker
            label="Book return visit"
            hint="Search client…"
            options={clientChoices(list)}
            {...bind('client')}
          />
        )}
      </Loaded>
      <Field label="Date" kind="day" {...bind('day')} />
      <TimeField label="Time" {...bind('time')} />
      <Loaded load={services}>
        {list => <Choices label="Service" options={serviceChoices(list)} {...bind('service')} />}
      </Loaded>
    </Page>
  );
}
