/*
 * Shows today's classes with booking and cancelling, and a second screen with how well classes are
 * attended. Booking runs in two steps: a button on an opened class puts that class in state, which
 * brings up a sheet with a member search, and picking a member sends the booking. The attendance
 * screen only reads, turning counts into percentages and colours.
 */
import { useState } from 'react';
import { Button, join, RecordList, Rows, Sheet, useLoad, useSave } from '../../../kit';
import { Legend, MemberSearch } from '../reach';
import {
  type GymClass,
  gymClassAttendance,
  gymClassBook,
  gymClassCancel,
  gymClasses,
} from './calls';

/**
 * Overbooked counts as full too: 12 of 12 and 13 of 12 are full, 11 of 12 is not.
 */
const isFull = ({ booked, capacity }: GymClass) => booked >= capacity;

/** Today's classes: who comes, and who waits for a place. */
export function ClassesScreen() {
  const classes = useLoad(gymClasses);
  // The class whose sheet is open, as it was when the button was pressed; undefined means no
  // sheet.
  const [booking, setBooking] = useState<GymClass>();
  // Each button is keyed by its booking id, to tell one row's request from another's.
  const cancel = useSave(gymClassCancel, { refused: 'Could not cancel' });
  const book = useSave(gymClassBook, {
    refused: 'Could not book',
    // Closes the sheet only if it still shows the class just booked. If class 3 is confirmed after
    // the desk has moved on to class 5, the sheet for 5 stays open.
    done: (_, { class_id }) => setBooking(now => (now?.id === class_id ? undefined : now)),
  });
  return (
    <>
      <RecordList
        title="Classes"
        line="Today's classes"
        load={classes}
        rows={answer => answer.classes}
        empty="No classes today"
        row={one => ({
          key: one.id,
          title: one.name,
          lines: [join(one.time, one.trainer)],
          pill: { text: `${one.booked}/${one.capacity}`, ink: isFull(one) ? 'warn' : 'good' },
        })}
        open={one => (
          <>
            <Rows
              rows={(one.bookings ?? []).map(({ id, member_name, status }) => ({
                key: id,
                title: member_name,
                pill: [status === 'waitlisted' && { text: 'Waitlisted', ink: 'warn' }],
                actions: [
                  {
                    label: 'Cancel',
                    danger: true,
                    busyLabel: 'Cancelling...',
                    ...cancel.button({ booking_id: id }, id),
                  },
                ],
              }))}
            />
            <Button
              label={isFull(one) ? 'Add to waitlist' : 'Book member'}
              onPress={() => setBooking(one)}
            />
          </>
        )}
      />
      {booking ? (
        <Sheet
          title={`${isFull(booking) ? 'Waitlist for' : 'Book into'} ${booking.name}`}
          onClose={() => setBooking(undefined)}
        >
          <MemberSearch
            busy={book.sending(booking.id)}
            onPick={member_id => book.send({ class_id: booking.id, member_id }, booking.id)}
          />
        </Sheet>
      ) : null}
    </>
  );
}

/**
 * A whole of zero gives 0 instead of a division by zero; 9 of 20 gives 45.
 */
const percent = (part: number, whole: number) => (whole > 0 ? Math.round((part / whole) * 100) : 0);

/**
 * These bands repeat the limits used for tone below, so change both together.
 */
const FILLS = [
  { text: 'Below 30% fill', ink: 'bad' },
  { text: '30-59%', ink: 'warn' },
  { text: '60%+', ink: 'good' },
];

/** How full the classes are, and who books and stays away. */
export function ClassAttendanceScreen() {
  const classes = useLoad(gymClassAttendance);
  return (
    <RecordList
      title="Class attendance"
      load={classes}
      failed="Could not load attendance"
      rows={answer => answer.classes}
      empty="No class data yet"
      row={({ name, trainer, capacity, attended, no_show }) => {
        // Rounded before it is compared: 8 of 27 is 29.6, becomes 30, and counts as 'warn' with no
        // tint. The no-show share is taken from those booked who came or stayed away, not from
        // capacity: 9 came and 3 did not gives 25%.
        const fill = percent(attended, capacity);
        const tone = fill < 30 ? 'bad' : fill < 60 ? 'warn' : 'good';
        return {
          title: name,
          lines: [trainer, `${attended} of ${capacity} came`],
          pill: {
            text: `No-show: ${no_show} (${percent(no_show, attended + no_show)}%)`,
            ink: no_show ? 'bad' : 'dim',
          },
          tint: fill < 30 ? 'bad' : undefined,
          share: fill,
          shareTone: tone,
          right: `${fill}%`,
          rightTone: tone,
          under: 'Fill %',
        };
      }}
      below={<Legend of={FILLS} />}
    />
  );
}
