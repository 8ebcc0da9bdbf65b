/*
 * Shows one attendant's day: the cars and takings on top, the washes below, and a note on the two
 * times. The staff id fetches the day, and a press on a wash passes its id on to the screen that
 * corrects it.
 */
import {
  formatAmount,
  formatTime,
  join,
  Note,
  RecordList,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { carwashAttendant } from './calls';

/**
 * The name has to come from the screen that opens this one, because the day's answer carries none.
 * It also lets the title stand before the answer arrives.
 */
interface AttendantProps extends ScreenProps {
  staffId: number;
  staffName: string;
}

/** What one attendant washed and took today. */
export function AttendantDetailScreen({ staffId, staffName, link }: AttendantProps) {
  // The counts may be null in the answer, so a missing number of cars is shown as 0. A wash
  // without a payment status is marked as not paid.
  const day = useLoad(carwashAttendant, { staff_id: staffId });
  return (
    <RecordList
      title={staffName}
      line={({ as_of }) => (as_of ? `As of ${as_of}` : 'Today')}
      load={day}
      head={({ cars, collected }) => (
        <StatGrid
          stats={[
            { label: 'Cars today', value: cars ?? 0 },
            { label: 'Collected', value: formatAmount(collected) },
          ]}
        />
      )}
      rows={answer => answer.washes}
      row={wash => ({
        key: wash.id,
        title: wash.plate,
        lines: [
          join(
            wash.service,
            `recorded ${formatTime(wash.recorded_at)}`,
            wash.payment_status !== 'paid' && 'not paid',
          ),
        ],
        right: formatAmount(wash.amount),
        onPress: link('correct-wash', { washId: wash.id }),
      })}
      empty="No washes recorded today"
      below={
        <Note>
          Both times are kept: when the phone recorded it, and when the server received it. That gap
          is what settles an argument about a Friday.
        </Note>
      }
    />
  );
}
