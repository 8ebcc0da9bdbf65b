import type { ReactNode } from 'react';
import { Choices, Field, isValid, readDay, useDraft } from '../../../kit';
import { lastCycle, type Span, thisCycle, thisMonth } from '../periods';

const PERIODS = {
  this_cycle: { label: 'This cycle', span: thisCycle },
  last_cycle: { label: 'Last cycle', span: lastCycle },
  month: { label: 'This month', span: thisMonth },
  custom: { label: 'Custom', span: undefined },
};

type Period = keyof typeof PERIODS;

/**
 * The half month to pay or to account for: the choice to put on the page, and its days once both can be
 * read. "Custom" starts with the days that were chosen before.
 */
export function useSpan(offered: readonly Period[]): [Span | undefined, ReactNode] {
  const { entry, bind, edit } = useDraft(
    { period: 'this_cycle' as Period, date_from: '', date_to: '' },
    // Looked up and not sent: nothing is left unfinished with them.
    { stays: ['period', 'date_from', 'date_to'] },
  );
  const days = PERIODS[entry.period].span?.() ?? entry;
  const [date_from, date_to] = [readDay(days.date_from), readDay(days.date_to)];
  const span = isValid(date_from) && isValid(date_to) ? { date_from, date_to } : undefined;
  return [
    span,
    <>
      <Choices
        label="Period"
        options={offered.map(value => ({ value, label: PERIODS[value].label }))}
        value={entry.period}
        onChange={period => edit({ ...days, period })}
      />
      {entry.period === 'custom' ? (
        <>
          <Field label="From" kind="day" {...bind('date_from')} />
          <Field label="To" kind="day" {...bind('date_to')} />
        </>
      ) : null}
    </>,
  ];
}
