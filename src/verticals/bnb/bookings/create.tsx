import {
  addDays,
  Button,
  Choices,
  daysBetween,
  Field,
  isValid,
  Loaded,
  money,
  Note,
  notice,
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
import { bnbRooms, type Room, type Source } from '../calls';
import { bnbSeasons } from '../setup/calls';
import { bnbBook } from './calls';

const SOURCES: Source[] = ['direct', 'walk-in', 'airbnb', 'booking-com', 'other-ota'];

/** Takes a booking for a free room. */
export function BnbCreateBookingScreen() {
  const rooms = useLoad(bnbRooms);
  const seasons = useLoad(bnbSeasons);
  const { entry, bind, clear } = useDraft({
    name: '',
    phone: '',
    room: 0,
    checkin: today(),
    checkout: addDays(today(), 1),
    source: 'walk-in' as Source,
    guests: '1',
  });
  const [checkin, checkout] = [readDay(entry.checkin), readDay(entry.checkout)];
  // Who sleeps there tonight says nothing about later nights: those the back office knows.
  const isLater = isValid(checkin) && checkin > today();
  const free =
    rooms.data?.rooms?.filter(
      ({ status = '' }) =>
        status === 'available' ||
        (isLater && ['occupied', 'reserved', 'cleaning'].includes(status)),
    ) ?? [];
  const room = free.find(({ id }) => id === entry.room);
  const guests = readWhole(entry.guests, 1);
  const nights =
    isValid(checkin) && isValid(checkout) ? Math.max(1, daysBetween(checkin, checkout)) : 1;
  const total = toNumber(room?.rate) * nights;
  // The rate is today's. What other nights cost, only the back office knows.
  const season = seasons.data?.find(
    one =>
      isValid(checkin) && isValid(checkout) && one.start_date < checkout && one.end_date >= checkin,
  );

  const save = useSave(bnbBook, {
    refused: 'Failed',
    reload: rooms.reload,
    done: ({ id, total_amount }) => {
      said(`Booking #${id} created — ${money(total_amount || total)}`);
      clear('name', 'phone');
    },
  });
  const submit = () => {
    if (!entry.name.trim() || !room || checkin === 'empty' || checkout === 'empty')
      notice('Error', 'Please fill all required fields');
    else if (isValid(checkin) && isValid(checkout) && isValid(guests))
      save.send({
        guest_name: entry.name.trim(),
        guest_phone: entry.phone.trim(),
        room_id: room.id,
        checkin_date: checkin,
        checkout_date: checkout,
        source: entry.source,
        num_guests: guests || 1,
      });
  };

  return (
    <Page
      title="New Booking"
      footer={
        <Button
          label="Create Booking"
          disabled={[checkin, checkout, guests].includes('unreadable')}
          busy={save.sending()}
          onPress={submit}
        />
      }
    >
      <Field label="Guest Name *" kind="name" hint="Jane Wanjiru" {...bind('name')} />
      <Field label="Phone" kind="phone" hint="+254..." {...bind('phone')} />
      <Loaded load={rooms}>
        {() =>
          free.length ? (
            <Choices label="Room *" options={free.map(roomChoice)} {...bind('room')} />
          ) : (
            <Note>No room is free now</Note>
          )
        }
      </Loaded>
      <Field label="Check-in *" kind="day" {...bind('checkin')} />
      <Field label="Check-out *" kind="day" {...bind('checkout')} />
      {room ? (
        <Note>{`${plural(nights, 'night')} × ${money(room.rate)} = ${money(total)}`}</Note>
      ) : null}
      {room && season ? (
        <Note>{`The price will differ: ${season.name} (${season.rate_multiplier}x) is from ${season.start_date} to ${season.end_date}`}</Note>
      ) : null}
      <Choices label="Source" options={SOURCES} {...bind('source')} />
      <Field label="Guests" kind="whole" {...bind('guests')} />
    </Page>
  );
}

const roomChoice = ({ id, name, type, rate }: Room) => ({
  value: id,
  label: `${name} (${type})`,
  sub: money(rate),
});
