import { colors, join, money, plural, StatGrid, sum, toNumber, tw } from '../../../kit';
import { badge, capitals } from '../looks';
import { Report } from '../report';
import {
  bnbChannelRevenue,
  bnbCommissions,
  bnbOccupancy,
  bnbRoomRevenue,
  bnbStaffPay,
} from './calls';

const occupancyTone = (rate: number) => (rate >= 70 ? 'good' : rate >= 50 ? 'warn' : 'bad');

/** How full the house was, and each room. */
export const OccupancyScreen = () => (
  <Report
    title="Occupancy Rate"
    call={bnbOccupancy}
    head={({ rate = 0 }) => (
      <StatGrid
        stats={[{ label: 'Overall Occupancy', value: `${rate}%`, tone: occupancyTone(rate) }]}
      />
    )}
    rows={({ by_room }) => by_room}
    row={room => {
      const rate = toNumber(room.rate);
      return {
        key: room.room,
        title: room.room,
        lines: [
          `${room.nights_occupied || room.nights_sold || 0} / ${room.nights_available} nights`,
        ],
        right: `${rate}%`,
        rightTone: occupancyTone(rate),
        share: rate,
        shareTone: occupancyTone(rate),
      };
    }}
  />
);

/** What each room brought in, and what the channels kept of it. */
export const RevenueByRoomScreen = () => (
  <Report
    title="Revenue by Room"
    call={bnbRoomRevenue}
    head={({ by_room }) => (
      <StatGrid
        stats={[
          { label: 'Gross', value: money(sum(by_room, room => room.gross)) },
          { label: 'Net', value: money(sum(by_room, room => room.net)), tone: 'good' },
        ]}
      />
    )}
    rows={({ by_room }) => by_room}
    empty="No revenue data"
    row={room => ({
      key: room.room,
      title: room.room,
      lines: [
        join(room.type, plural(room.nights, 'night')),
        `Gross ${money(room.gross)}`,
        `Commission -${money(room.commission)}`,
      ],
      right: money(room.net),
      rightTone: 'good',
      under: 'Net',
    })}
  />
);

const CHANNELS: Record<string, string> = {
  direct: colors.primary,
  'walk-in': tw.blue500,
  airbnb: '#ff5a5f',
  'booking-com': '#003580',
  'other-ota': tw.amber500,
};

/** Where the guests come from, and what that costs. */
export const RevenueByChannelScreen = () => (
  <Report
    title="Revenue by Channel"
    call={bnbChannelRevenue}
    rows={({ by_channel }) => by_channel}
    empty="No revenue data"
    row={one => ({
      key: one.channel,
      title: capitals(one.channel),
      pill: badge(plural(one.bookings, 'booking'), CHANNELS[one.channel] ?? tw.gray500),
      lines: [
        `Gross ${money(one.gross)}`,
        toNumber(one.commission) > 0
          ? `Commission (${one.commission_rate}%) -${money(one.commission)}`
          : undefined,
      ],
      right: money(one.net),
      under: 'Net',
    })}
  />
);

/** What the booking channels took. */
export const OtaCommissionsScreen = () => (
  <Report
    title="OTA Commissions"
    call={bnbCommissions}
    head={({ total_commission }) => (
      <StatGrid stats={[{ label: 'Total Commission Paid', value: money(total_commission) }]} />
    )}
    rows={({ by_channel }) => by_channel}
    empty={period => `No OTA bookings this ${period}`}
    row={one => ({
      key: one.channel,
      title: capitals(one.channel),
      lines: [
        `Bookings ${one.bookings}`,
        `Gross Revenue ${money(one.gross)}`,
        `Commission -${money(one.commission)}`,
      ],
      right: money(one.net),
      under: 'Net',
    })}
  />
);

/** Who worked how many shifts, and what they get for them. */
export const StaffPayScreen = () => (
  <Report
    title="Staff Pay"
    call={bnbStaffPay}
    rows={({ by_staff }) => by_staff}
    empty={[
      'Staff pay tracking not yet configured',
      'Shifts and pay will appear here once tracked',
    ]}
    row={one => ({
      key: one.id ?? one.name,
      title: one.name,
      lines: [capitals(one.role)],
      right: `KSh ${one.pay ?? 0}`,
      under: `${one.shifts} shifts`,
    })}
  />
);
