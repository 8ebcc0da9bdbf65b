import { useState } from 'react';
import { Choices } from '../../kit';
import type { Period } from './calls';

const PERIODS: { value: Period; label: string }[] = [
  { value: 'day', label: 'Day' },
  { value: 'week', label: 'Week' },
  { value: 'month', label: 'Month' },
  { value: 'quarter', label: 'Quarter' },
  { value: 'year', label: 'Year' },
];

/** The period of a report, and the choice that stands above it. */
export function usePeriod() {
  const [period, setPeriod] = useState<Period>('month');
  const choice = (
    <Choices quiet label="Period" options={PERIODS} value={period} onChange={setPeriod} />
  );
  return [period, choice] as const;
}
