/*
 * Collects a booking in a draft, prices it with the room's current rate and sends it through
 * bnbBook. The room list, the draft and the memory of which room was last answered for decide
 * together which rooms can be chosen. This lets a booking whose answer got lost be sent again
 * unchanged, even if its room no longer counts as free.
 */
import { useState } from 'react';
import {
  addDays,
  Button,
  Choices,
  cents,
  daysBetween,
  Field,
  isValid,
  Loaded,
  money,
  Note,
  Page,
  plural,
  readDay,
  readWhole,
  said,
  today,
  toNumber,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { bnbRooms, type Source } from '../calls';
import { bnbBook } from './calls';

const SOURCES: Source[] = ['direct', 'walk-in', 'airbnb', 'booking-com', 'other-ota'];

/** Takes a booking for a free room. */
export function CreateBookingScreen() {
  const rooms = useLoad(bnbRooms);
  const { entry, bind, form } = useDraft(
    {
      name: '',
      phone: '',
      room: 0,
      checkin: today(),
      checkout: addDays(today(), 1),
      source: 'walk-in' as Source,
      guests: '1',
    },
    { stays: ['room', 'checkin', 'checkout', 'source', 'guests'] },
  );
  const [checkin, checkout] = [readDay(entry.checkin), readDay(entry.checkout)];
  const areDays = isValid(checkin) && isValid(checkout);
  // Equal or reversed dates count as one night here, so the price line shows no zero or negative
  // total. They are not refused on this screen but by the call.
  const nights = areDays ? Math.max(1, daysBetween(checkin, checkout)) : 1;
  const guests = readWhole(entry.guests, 1);
  // The room for which the last attempt got an answer, or 0. While the answer is lost, the chosen
  // room stays in the list whatever its status; once answered, it drops out if it is taken.
  const [answered, setAnswered] = useState(0);
  // The chosen one may be taken by this very booking, whose answer got lost.
  const free = (rooms.data?.rooms ?? []).filter(
    ({ id, status }) => status === 'available' || (id === entry.room && id !== answered),
  );
  const room = free.find(({ id }) => id === entry.room);
  const rate = toNumber(room?.rate);
  const total = cents(rate * nights);

  const save = useSave(bnbBook, {
    form,
    refused: 'Failed',
    // A lost answer leaves open whether the booking exists, so the room stays selectable. A real
    // refusal settles it.
    failed: ({ lost, message }, { room_id }) => {
      setAnswered(lost ? 0 : room_id);
      return message;
    },
    // The total from the answer comes first, as it may differ from the estimate: 42,750 against
    // 38,000 in a dearer season. The estimate fills in if none is sent.
    done: ({ id, total_amount }, { room_id }) => {
      setAnswered(room_id);
      said(`Booking ${id ? `#${id} ` : ''}created — ${money(total_amount || total)}`);
    },
  });
  const guest_name = entry.name.trim();
  const booking = guest_name &&
    room &&
    areDays &&
    isValid(guests) && {
      guest_name,
      guest_phone: entry.phone.trim(),
      room_id: room.id,
      checkin_date: checkin,
      checkout_date: checkout,
      source: entry.source,
      num_guests: guests || 1,
    };
  // An unreadable date or number is not a missing one, so the button then gets false instead of
  // the text about required fields.
  const isWrong = [checkin, checkout, guests].includes('unreadable');
  return (
    <Page
      title="New Booking"
      footer={
        <Button
          label="Create Booking"
          {...save.button(booking || (!isWrong && 'Please fill all required fields'))}
        />
      }
    >
      <Field label="Guest Name *" kind="name" hint="Jane Wanjiru" {...bind('name')} />
      <Field label="Phone" kind="phone" hint="+254..." {...bind('phone')} />
      <Loaded load={rooms}>
        {() =>
          free.length ? (
            <Choices
              label="Room *"
              options={free.map(one => ({
                value: one.id,
                label: one.type ? `${one.name} (${one.type})` : one.name,
                sub: money(one.rate),
              }))}
              {...bind('room')}
            />
          ) : (
            <Note>No room is free</Note>
          )
        }
      </Loaded>
      <Field label="Check-in *" kind="day" {...bind('checkin')} />
      <Field label="Check-out *" kind="day" {...bind('checkout')} />
      {room ? <Note>{`${plural(nights, 'night')} × ${money(rate)} = ${money(total)}`}</Note> : null}
      <Choices label="Source" options={SOURCES} {...bind('source')} />
      <Field label="Guests" kind="whole" {...bind('guests')} />
    </Page>
  );
}
