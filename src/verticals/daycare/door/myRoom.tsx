import { colors, type PillLook, RecordList, tw, useLoad } from '../../../kit';
import { daycareMyRoom } from './calls';

const GONE = { text: 'Gone', fill: tw.gray400, ink: '#FFFFFF' };
const STATUS: Record<string, PillLook> = {
  here: { text: 'Here', fill: colors.primary, ink: '#FFFFFF' },
  expected: { text: 'Expected', fill: tw.blue500, ink: '#FFFFFF' },
  absent: { text: 'Absent', ink: 'warn' },
};

/** The teacher's own children today: who is here, and what must never reach them. */
export function DaycareMyRoomScreen() {
  const room = useLoad(daycareMyRoom);
  return (
    <RecordList
      title="My Room"
      line={({ room: mine, children = [] }) =>
        mine ? `${mine.name} · ${children.length} children today` : ''
      }
      load={room}
      rows={({ children }) => children}
      empty="No children assigned to your room"
      row={({ name, allergies = [], status, daily_report_sent }) => ({
        title: name,
        under: daily_report_sent ? 'Report sent' : 'Report pending',
        underTone: daily_report_sent ? colors.primary : tw.amber500,
        pill: [
          STATUS[status] ?? GONE,
          allergies.length > 0 && {
            text: `! ${allergies.join(', ')}`,
            ink: 'bad',
          },
        ],
      })}
    />
  );
}
