/*
 * Lists the day's washes with a search by plate. `washRow` builds the part of a row that doesn't
 * depend on payment, and `TodayScreen` adds the payment line beneath. Just the exact status `paid`
 * reads as "Paid".
 */
import {
  brand,
  formatAmount,
  formatNumber,
  formatTime,
  RecordList,
  type RowItem,
  useLoad,
} from '../../kit';
import { carwashToday, type Wash } from './calls';

/** The day's washes. */
export function TodayScreen() {
  const day = useLoad(carwashToday);
  return (
    <RecordList
      title="Today"
      line={({ count }) => `${formatNumber(count)} cars`}
      load={day}
      rows={({ washes }) => washes}
      search={{ hint: 'Search a number plate', texts: wash => [wash.plate] }}
      row={wash => ({
        ...washRow(wash),
        under: wash.payment_status === 'paid' ? 'Paid' : 'Not paid',
        underTone: wash.payment_status === 'paid' ? '#0f766e' : brand.tan,
      })}
      empty="No washes recorded yet today"
    />
  );
}

/**
 * Exported so that other lists can show a wash alike; a caller spreads it and adds its own fields
 * afterwards.
 */
export const washRow = (wash: Wash): RowItem => ({
  key: wash.id,
  title: wash.plate,
  lines: [`${wash.service} · ${wash.attendant} · ${formatTime(wash.recorded_at)}`],
  right: formatAmount(wash.amount),
});
