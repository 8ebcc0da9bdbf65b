import { useChoice } from '../../kit';

/** The period of a report, and the choice that stands above it. */
export const usePeriod = () =>
  useChoice('month', {
    day: 'Day',
    week: 'Week',
    month: 'Month',
    quarter: 'Quarter',
    year: 'Year',
  });
