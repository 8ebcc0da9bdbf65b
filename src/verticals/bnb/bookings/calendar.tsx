/*
 * Draws a month as a grid with a row for each room and a cell for each day, coloured by status.
 * The month chosen with the step buttons goes into the load, so a step asks for that month's
 * rooms. Cells and legend take their colours from the same table, which keeps the two in
 * agreement.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { FONT, Loaded, Page, RADIUS, shell, tw, useLoad, useStep, useTheme } from '../../../kit';
import { bnbCalendar } from './calls';

/**
 * Booked and occupied share a colour. The status arrives as a plain string, so a day cell falls
 * back to shell.lockFill for one that is not listed here.
 */
const FILLS: Record<string, string> = {
  available: tw.green100,
  booked: tw.blue100,
  occupied: tw.blue100,
  reserved: shell.warnFill,
};

/**
 * The values must be keys of FILLS, or the swatch has no colour. Occupied has no entry, as it
 * looks the same as booked.
 */
const LEGEND = { Available: 'available', Booked: 'booked', Reserved: 'reserved' };

/** A month of rooms and days: who has which room when. */
export function CalendarScreen() {
  const theme = useTheme();
  const [first, steps] = useStep('month');
  // The call wants no day: "2027-01-01" becomes "2027-01".
  const calendar = useLoad(bnbCalendar, { month: first.slice(0, 7) });
  return (
    <Page title="Calendar">
      {steps}
      <Loaded load={calendar}>
        {rooms => (
          <ScrollView horizontal tabIndex={0} showsHorizontalScrollIndicator>
            <View style={styles.grid}>
              {rooms.map(room => (
                <View key={room.id} style={styles.row}>
                  <Text numberOfLines={1} style={[styles.name, { color: theme.ink }]}>
                    {room.name}
                  </Text>
                  {room.days?.map(({ date, status, guest }) => (
                    <View
                      key={date}
                      style={[styles.day, { backgroundColor: FILLS[status] ?? shell.lockFill }]}
                    >
                      <Text style={styles.number}>{date.split('-')[2]}</Text>
                      {guest ? (
                        <Text numberOfLines={1} style={styles.guest}>
                          {guest.split(' ')[0]}
                        </Text>
                      ) : null}
                    </View>
                  ))}
                </View>
              ))}
            </View>
          </ScrollView>
        )}
      </Loaded>
      <View style={styles.legend}>
        {Object.entries(LEGEND).map(([label, status]) => (
          <View key={status} style={styles.entry}>
            <View style={[styles.swatch, { backgroundColor: FILLS[status] }]} />
            <Text style={{ color: theme.dim }}>{label}</Text>
          </View>
        ))}
      </View>
    </Page>
  );
}

/**
 * Name and day cells are both 44 high, so a row lines up. With 31 days it is 72 + 31 × (4 + 46) =
 * 1,622 wide, which is why the grid scrolls sideways.
 */
const styles = StyleSheet.create({
  grid: { gap: 4, paddingBottom: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { width: 72, height: 44, lineHeight: 44, fontSize: FONT.sm, fontWeight: '700' },
  day: { width: 46, height: 44, padding: 4, borderRadius: RADIUS.md },
  number: { fontSize: FONT.xs, fontWeight: '700', color: tw.gray700 },
  guest: { fontSize: FONT.xs, color: tw.gray700 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { width: 18, height: 18, borderRadius: RADIUS.md },
});
