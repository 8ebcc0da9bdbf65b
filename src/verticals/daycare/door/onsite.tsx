/*
 * Shows the children and staff present in each room, marks the rooms that breach their staff
 * ratio, and writes a plain roll call. One load supplies the count, the room cards and the text
 * that rollCall puts together. The roll call opens in a sheet beside the list, and its button
 * appears only when the total is not zero.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import {
  Button,
  join,
  Note,
  RecordList,
  Rows,
  Sheet,
  StatGrid,
  today,
  useLoad,
  useTheme,
} from '../../../kit';
import { daycareOnsite, type OnSiteRoom } from './calls';

/** Who is in the house, room by room, and whether there are enough adults. */
export function OnsiteScreen() {
  const onSite = useLoad(daycareOnsite);
  // Only the flag is kept, not the text: rollCall runs again at each render while the sheet is
  // open, so newer data reaches the sheet too. The day comes from today(), turned round from
  // 2025-03-09 to 09/03/2025, while the time is the one in the answer.
  const [calling, setCalling] = useState(false);
  const theme = useTheme();
  // The defaults let the screen draw before the first answer, with a total of 0 and no rooms. They
  // are read here, outside the callbacks of the list, because the button and the sheet need them
  // as well. In the roll call a room without children is left out.
  const { total_on_site = 0, timestamp = '', rooms = [] } = onSite.data ?? {};
  return (
    <>
      <RecordList
        title="Who is on site"
        line={() => `as of ${timestamp}`}
        load={onSite}
        head={() => (
          <>
            <StatGrid stats={[{ label: 'children on site', value: total_on_site, tone: 'good' }]} />
            {total_on_site ? null : <Note>No children on site right now</Note>}
          </>
        )}
        rows={() => rooms}
        row={room => ({
          key: room.name,
          title: room.name,
          lines: [
            `${room.children_count}/${room.enrolled} children · ${room.staff_count} staff`,
            room.breach
              ? `Need ${room.shortfall} more staff for ${room.ratio_limit}:1 ratio`
              : undefined,
          ],
          pill: { text: room.ratio, ink: room.breach ? 'bad' : 'good' },
          tint: room.breach ? 'bad' : undefined,
        })}
        open={({ children = [], staff = [] }) => (
          <>
            {children.length ? (
              <Rows
                rows={children.map(({ id, name, check_in_time, dropped_off_by }) => ({
                  key: id,
                  title: name,
                  lines: [join(`in ${check_in_time}`, dropped_off_by)],
                }))}
              />
            ) : null}
            {staff.length ? (
              <Note>{`Staff: ${staff.map(({ name }) => name).join(', ')}`}</Note>
            ) : null}
          </>
        )}
        below={
          total_on_site ? <Button label="Print roll call" onPress={() => setCalling(true)} /> : null
        }
      />
      {calling ? (
        <Sheet title="Roll Call" onClose={() => setCalling(false)}>
          <Text selectable style={{ color: theme.ink, lineHeight: 24 }}>
            {rollCall(rooms, timestamp)}
          </Text>
        </Sheet>
      ) : null}
    </>
  );
}

/** Every child in the house with its parent's number, for when the house has to be left. */
const rollCall = (rooms: readonly OnSiteRoom[], timestamp: string) =>
  [
    `ROLL CALL — ${today().split('-').reverse().join('/')} ${timestamp}`,
    ...rooms
      .filter(room => room.children?.length)
      .map(room =>
        [
          `${room.name} (${room.children_count} children)`,
          ...room.children.map(
            child => `  ${child.name} — in ${child.check_in_time} — ${child.parent_phone}`,
          ),
        ].join('\n'),
      ),
  ].join('\n\n');
