import { StyleSheet, Text, View } from 'react-native';
import {
  FONT,
  formatDay,
  Loaded,
  money,
  Page,
  Pressable,
  parseDay,
  plural,
  RADIUS,
  RecordList,
  type ScreenProps,
  today,
  useLoad,
  useStep,
  useTheme,
} from '../../kit';
import { type BookingRow, bdBookings, bdCalendar, lastDay } from './calls';
import { rowOf, statusPill } from './looks';

interface ListProps extends ScreenProps {
  title: string;
  status?: string;
  /** Which of them belong here. */
  keep?: (booking: BookingRow) => boolean;
  newestFirst?: boolean;
}

function BookingList({ title, status, keep = () => true, newestFirst, go }: ListProps) {
  const bookings = useLoad(bdBookings, status ? { status } : {});
  return (
    <RecordList
      title={title}
      load={bookings}
      rows={({ bookings: all = [] }) => {
        const kept = all.filter(keep);
        return newestFirst ? kept.reverse() : kept;
      }}
      empty="No bookings found"
      search={{ hint: 'Search a booking or customer', texts: one => [one.ref, one.customer_name] }}
      row={booking => ({
        ...rowOf(booking, go),
        lines: [booking.event_date],
        right: money(booking.total_amount),
        pill: statusPill(booking.status),
      })}
    />
  );
}

/** What was cancelled takes nobody's day. */
const on = (fits: (from: string, to: string) => boolean) => (booking: BookingRow) =>
  booking.status !== 'cancelled' && fits(booking.event_date, lastDay(booking));
const runsOn = (date: string) => on((from, to) => from <= date && date <= to);

export const TodayBookings = (props: ScreenProps) => (
  <BookingList {...props} title="Today's Bookings" keep={runsOn(today())} />
);
export const Upcoming = (props: ScreenProps) => (
  <BookingList {...props} title="Upcoming" keep={on(from => from > today())} />
);
export const PastBookings = (props: ScreenProps) => (
  <BookingList {...props} newestFirst title="Past Bookings" keep={on((_, to) => to < today())} />
);
export const Cancelled = (props: ScreenProps) => (
  <BookingList {...props} title="Cancelled" status="cancelled" />
);

const LONG = { weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' } as const;
export const DayBookings = ({ date, ...props }: ScreenProps & { date: string }) => (
  <BookingList {...props} title={formatDay(date, LONG)} keep={runsOn(date)} />
);

/** How many bookings each day of a month has. */
export function Calendar({ go }: ScreenProps) {
  const theme = useTheme();
  const [month, steps] = useStep('month');
  const first = parseDay(month);
  const calendar = useLoad(bdCalendar, { year: first.getFullYear(), month: first.getMonth() + 1 });
  return (
    <Page title="Calendar">
      {steps}
      <Loaded load={calendar}>
        {({ days = [] }) => (
          <View style={styles.days}>
            {days.map(({ date, booking_count: count }) => (
              <Pressable
                key={date}
                role="button"
                aria-label={`${formatDay(date)}, ${plural(count, 'booking')}`}
                onPress={() => go('calendar-day', { date })}
                style={[styles.day, count > 0 && { backgroundColor: theme.p50 }]}
              >
                <Text style={[styles.small, { color: theme.faint }]}>
                  {formatDay(date, { weekday: 'short' })}
                </Text>
                <Text
                  style={[
                    styles.number,
                    count > 0 ? { color: theme.p700, fontWeight: '800' } : { color: theme.ink },
                  ]}
                >
                  {parseDay(date).getDate()}
                </Text>
                <Text style={[styles.small, { color: theme.p600 }]}>{count > 0 ? count : ' '}</Text>
              </Pressable>
            ))}
          </View>
        )}
      </Loaded>
    </Page>
  );
}

const styles = StyleSheet.create({
  days: { flexDirection: 'row', flexWrap: 'wrap' },
  day: { width: `${100 / 7}%`, alignItems: 'center', paddingVertical: 6, borderRadius: RADIUS.lg },
  number: { fontSize: FONT.xl },
  small: { fontSize: FONT.xs, fontWeight: '700' },
});
