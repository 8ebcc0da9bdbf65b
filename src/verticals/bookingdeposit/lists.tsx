/*
 * Lists bookings by day or by status, and shows a month as a calendar. The day screens read the
 * live bookings and differ only in the test that a day must pass; the cancelled ones come from a
 * call of their own. One list component does the filtering, searching and row building for them
 * all. A tap on a calendar day goes to 'calendar-day' with its date, which the list for that day
 * takes as a prop.
 */
import { StyleSheet, Text, View } from 'react-native';
import {
  FONT,
  formatDay,
  type Load,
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
import { type BookingRow, bdBookings, bdCalendar, bdLiveBookings } from './calls';
import { rowOf } from './looks';

interface ListProps extends ScreenProps {
  title: string;
  load: Load<BookingRow[]>;
  /** Which days belong here. */
  fits?: (day: string) => boolean;
}

/**
 * fits sees only the event_date and lets every day pass by default, which is what the cancelled
 * list relies on.
 */
const BookingList = ({ title, load, fits = () => true, go }: ListProps) => (
  <RecordList
    title={title}
    load={load}
    rows={all => all.filter(one => fits(one.event_date))}
    empty="No bookings found"
    search={{ hint: 'Search a booking or customer', texts: one => [one.ref, one.customer_name] }}
    row={booking => ({
      ...rowOf(booking, go),
      lines: [booking.event_date],
      right: money(booking.total_amount),
    })}
  />
);

/**
 * load is left out of the props because it is supplied here. The day test then works on the loaded
 * rows and is no part of the request.
 */
const LiveBookings = (props: Omit<ListProps, 'load'>) => (
  <BookingList {...props} load={useLoad(bdLiveBookings)} />
);

export const TodayBookingsScreen = (props: ScreenProps) => (
  <LiveBookings {...props} title="Today's Bookings" fits={day => day === today()} />
);
/**
 * Days are compared as strings, which follows the calendar only for padded, year-first dates:
 * '2027-01-09' < '2027-01-10'. Today itself fits neither this list nor the past one.
 */
export const UpcomingScreen = (props: ScreenProps) => (
  <LiveBookings {...props} title="Upcoming" fits={day => day > today()} />
);
export const PastBookingsScreen = (props: ScreenProps) => (
  <LiveBookings {...props} title="Past Bookings" fits={day => day < today()} />
);
export const CancelledScreen = (props: ScreenProps) => (
  <BookingList {...props} title="Cancelled" load={useLoad(bdBookings, { status: 'cancelled' })} />
);

const LONG = { weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' } as const;
/**
 * date is taken out of the props, and a booking fits only when its day is exactly that string.
 */
export const DayBookingsScreen = ({ date, ...props }: ScreenProps & { date: string }) => (
  <LiveBookings {...props} title={formatDay(date, LONG)} fits={day => day === date} />
);

/** How many bookings each day of a month has. */
export function CalendarScreen({ go }: ScreenProps) {
  const theme = useTheme();
  const [month, steps] = useStep('month');
  const first = parseDay(month);
  // getMonth counts from 0, so the added 1 makes January month 1 in the request.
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
