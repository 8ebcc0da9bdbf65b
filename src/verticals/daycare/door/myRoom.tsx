/*
 * Shows a teacher one room's children with their arrival state, allergies and whether the daily
 * report has gone out. One load feeds both the heading and the rows, and the heading stays blank
 * when the answer names no room.
 */
import { type PillLook, RecordList, tw, useLoad } from '../../../kit';
import { HERE } from '../looks';
import { daycareMyRoom } from './calls';

/**
 * The row shows a status that has no entry here as Gone, so a new status word needs its own line.
 */
const STATUS: Record<string, PillLook> = {
  here: HERE,
  expected: { text: 'Expected', ink: tw.blue500 },
};

/** The teacher's own children today: who is here, and what must never reach them. */
export function MyRoomScreen() {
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
        underTone: daily_report_sent ? 'good' : 'warn',
        pill: [
          STATUS[status] ?? { text: 'Gone' },
          allergies.length > 0 && {
            text: `! ${allergies.join(', ')}`,
            ink: 'bad',
          },
        ],
      })}
    />
  );
}
