/*
 * Shows one day's appointments as a time grid with a column for each stylist, under a strip for
 * choosing the day of the week. The chosen date lives in useDiaryDay, goes into the salonDiary
 * request, and the columns that come back are drawn by DiaryGrid. Vertical places follow from one
 * scale, HOUR, counted from OPENS, so labels, bands and blocks line up only as long as all of them
 * use it. Each block also looks at those before it in its column, to step aside where times
 * overlap.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import {
  addDays,
  Button,
  FONT,
  formatDay,
  Loaded,
  Note,
  Page,
  Pressable,
  parseDay,
  RADIUS,
  type ScreenProps,
  spanFrom,
  today,
  useDraft,
  useLoad,
  useTheme,
} from '../../../kit';
import { endOf, formatHours, LAST_START, OPENS } from '../hours';
import { statusPill } from '../looks';
import { type Appointment, type Column, salonDiary } from './calls';

/**
 * With a first start at 7 and a last at 20 this gives 13 hours, 7 to 19. The hour of the last
 * start has no band of its own; a block at 20 begins right where the bands end.
 */
const HOURS = Array.from({ length: LAST_START - OPENS }, (_, i) => OPENS + i);
const HEIGHT = 480;
/**
 * 480 over 13 hours is about 36.9 for an hour. A change to HEIGHT or to the opening hours rescales
 * the whole grid.
 */
const HOUR = HEIGHT / HOURS.length;

/** The day that a diary shows, and what chooses it: in its own week, or any. */
export function useDiaryDay() {
  const { entry, bind } = useDraft({ date: today() }, { about: 'date' });
  const { onChange } = bind('date');
  const days = <WeekStrip value={entry.date} onChange={onChange} />;
  // `as const` keeps this a tuple, so each place has its own type. DiaryScreen takes the first
  // two; the third lets a caller set a date that lies outside the week on show.
  return [entry.date, days, onChange] as const;
}

/** The appointments of one day, a column for each stylist. */
export function DiaryScreen({ go }: ScreenProps) {
  const [date, days] = useDiaryDay();
  const diary = useLoad(salonDiary, { target_date: date });
  return (
    <Page
      title="Diary"
      line={formatDay(date, { weekday: 'long', day: 'numeric', month: 'long' })}
      action={<Button small label="+ Book" onPress={() => go('salon-book', { date })} />}
    >
      {days}
      <Loaded load={diary} failed="Could not load diary">
        {({ stylists = [] }) =>
          stylists.length ? (
            <DiaryGrid columns={stylists} />
          ) : (
            <Note>{`No appointments on ${date}`}</Note>
          )
        }
      </Loaded>
    </Page>
  );
}

function WeekStrip({ value, onChange }: { value: string; onChange: (day: string) => void }) {
  const theme = useTheme();
  // The names below run from Monday, so the week has to start on one, or each name would stand
  // over another day's date.
  const monday = spanFrom(value, 'week');
  return (
    <View role="radiogroup" aria-label="Day" style={styles.week}>
      {['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'].map((name, i) => {
        const day = addDays(monday, i);
        // Dates are compared as strings, so `value` must be written the way addDays writes them,
        // or no day shows as chosen.
        const chosen = day === value;
        const ink = { color: chosen ? theme.onPrimary : theme.dim };
        return (
          <Pressable
            key={name}
            role="radio"
            aria-label={name}
            aria-checked={chosen}
            onPress={() => onChange(day)}
            style={[styles.day, { backgroundColor: chosen ? theme.p600 : theme.surf2 }]}
          >
            <Text style={[styles.small, ink]}>{name}</Text>
            <Text style={[styles.date, ink]}>{parseDay(day).getDate()}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The hour labels stand outside the horizontal ScrollView, so they stay in view while the columns
 * move. A column without a list of appointments is drawn empty.
 */
export function DiaryGrid({ columns }: { columns: Column[] }) {
  const theme = useTheme();
  const line = { borderColor: theme.line };
  return (
    <View style={styles.grid}>
      <View style={styles.hours}>
        {HOURS.map(hour => (
          <Text key={hour} style={[styles.small, styles.hour, { color: theme.faint }]}>
            {formatHours(hour).replace(':00', '')}
          </Text>
        ))}
      </View>
      <ScrollView horizontal tabIndex={0}>
        {columns.map(({ id, name, appointments = [] }) => (
          <View key={id} style={[styles.column, line]}>
            <Text numberOfLines={1} style={[styles.name, { color: theme.ink }]}>
              {name}
            </Text>
            <View style={styles.area}>
              {HOURS.map(hour => (
                <View key={hour} style={[styles.hour, styles.band, line]} />
              ))}
              {appointments.map((one, i) => (
                <Block key={one.id} appointment={one} before={appointments.slice(0, i)} />
              ))}
            </View>
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

/** Where a client didn't come, another may have the same time: the later one stands further right. */
function Block({ appointment, before }: { appointment: Appointment; before: Appointment[] }) {
  const { time_start, client_name, service_name, status } = appointment;
  const { fill, ink, text: standing } = statusPill(status);
  // An hour is about 36.9 high. Half an hour would be about 18.5 and is raised to 20, so that its
  // text still fits. endOf counts a missing or 0 duration as 30 minutes.
  const height = Math.max(20, (endOf(appointment) - time_start) * HOUR);
  // Both comparisons are strict, so one that ends at 11 and one that starts at 11 are not beside
  // each other, while 10 to 11 and 10:30 to 11:30 are.
  const isBeside = (other: Appointment) =>
    other.time_start < endOf(appointment) && endOf(other) > time_start;
  // Only those earlier in the list count, so the list's order decides who steps aside. The first
  // stands at 2, one that overlaps it at 42, one that overlaps both at 82. The right edge stays
  // put, so each step makes the block narrower.
  const under = before.filter(isBeside).length;
  // Two lines of 14 need 28 and a little air. 45 minutes come to about 27.7 and get one joined
  // line; a full hour gets two.
  const texts = height < 34 ? [`${client_name} · ${service_name}`] : [client_name, service_name];
  return (
    <View
      aria-label={`${formatHours(time_start)}, ${client_name}, ${service_name}, ${standing}`}
      style={[
        styles.block,
        { top: (time_start - OPENS) * HOUR, height, left: 2 + under * 40 },
        { backgroundColor: fill, borderColor: ink },
      ]}
    >
      {texts.map(text => (
        <Text key={text} numberOfLines={1} style={[styles.blockText, { color: ink }]}>
          {text}
        </Text>
      ))}
    </View>
  );
}

/**
 * The 36 above the hour labels equals the height of a column's name, which is what puts each label
 * level with its band. Change them together.
 */
const styles = StyleSheet.create({
  week: { flexDirection: 'row', gap: 6 },
  day: { flex: 1, alignItems: 'center', paddingVertical: 8, borderRadius: RADIUS.lg },
  date: { fontSize: FONT.lg, fontWeight: '800' },
  small: { fontSize: FONT.xs, fontWeight: '700' },
  grid: { flexDirection: 'row' },
  hours: { width: 44, paddingTop: 36 },
  hour: { height: HOUR },
  band: { borderTopWidth: 1 },
  column: { width: 140, borderLeftWidth: 1 },
  name: { height: 36, lineHeight: 36, paddingHorizontal: 6, fontSize: FONT.md, fontWeight: '800' },
  /** The last appointment may start when the last hour ends. */
  area: { height: HEIGHT + 2 * HOUR },
  block: {
    position: 'absolute',
    right: 2,
    paddingHorizontal: 5,
    justifyContent: 'center',
    overflow: 'hidden',
    borderLeftWidth: 3,
    borderRadius: RADIUS.sm,
  },
  blockText: { fontSize: FONT.xs, lineHeight: 14, fontWeight: '700' },
});
