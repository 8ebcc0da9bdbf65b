import { StyleSheet, Text, View } from 'react-native';
import {
  FONT,
  formatDay,
  Loaded,
  matches,
  Page,
  Pressable,
  RADIUS,
  type ScreenProps,
  StatGrid,
  useLoad,
  useSearch,
} from '../../../kit';
import { FoundGuests } from '../bookings/guests';
import { bnbRooms, type Room } from '../calls';
import { roomLook } from '../looks';

/** Every room in the colour of its status. */
export function RoomBoardScreen({ go }: ScreenProps) {
  const board = useLoad(bnbRooms);
  const [wanted, search] = useSearch('Search a guest or room');
  return (
    <Page title="Room Board">
      <Loaded load={board}>
        {({ rooms = [], stats }) => {
          const found = rooms.filter(({ name, type, status, guest_name }) =>
            matches(wanted, name, type, status, guest_name),
          );
          return (
            <>
              {stats ? (
                <StatGrid
                  stats={[
                    { label: 'Total', value: stats.total },
                    { label: 'Free', value: stats.available, tone: roomLook('available').ink },
                    { label: 'Occupied', value: stats.occupied, tone: roomLook('occupied').ink },
                    { label: 'Cleaning', value: stats.cleaning, tone: roomLook('cleaning').ink },
                  ]}
                />
              ) : null}
              {rooms.length ? search : null}
              <View style={styles.board}>
                {found.map(room => (
                  <RoomCard
                    key={room.id}
                    room={room}
                    onPress={() => go('bnb-room-detail', { roomId: room.id })}
                  />
                ))}
              </View>
            </>
          );
        }}
      </Loaded>
      {wanted ? <FoundGuests wanted={wanted} go={go} /> : null}
    </Page>
  );
}

function RoomCard({ room, onPress }: { room: Room; onPress: () => void }) {
  const { fill, ink: color } = roomLook(room.status);
  return (
    <Pressable role="button" onPress={onPress} style={[styles.room, { backgroundColor: fill }]}>
      <Text style={[styles.name, { color }]}>{room.name}</Text>
      <Text style={{ color }}>{room.type}</Text>
      <Text style={[styles.status, { color }]}>{room.status?.toUpperCase()}</Text>
      {room.guest_name ? <Text style={{ color }}>{room.guest_name}</Text> : null}
      {room.checkout_date ? (
        <Text style={{ color }}>{`Out: ${formatDay(room.checkout_date)}`}</Text>
      ) : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  board: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  room: { flexGrow: 1, flexBasis: '40%', gap: 3, padding: 16, borderRadius: RADIUS.xl },
  name: { fontSize: FONT.lg, fontWeight: '800' },
  status: { fontSize: FONT.sm, fontWeight: '800', letterSpacing: 0.8 },
});
