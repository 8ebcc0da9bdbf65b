import type { ReactNode } from 'react';
import {
  daysBetween,
  type Load,
  Loaded,
  may,
  Page,
  Rows,
  type ScreenProps,
  type Stat,
  StatGrid,
  today,
  useChoice,
} from '../../kit';
import type { Period } from './billing/calls';

const PERIODS: Record<Period, string> = {
  month: 'This month',
  quarter: 'Quarter',
  year: 'Year',
  all: 'All time',
};

/** The period of a report, and the chips above it. */
export const useReportPeriod = () => useChoice('month', PERIODS);

/** The rows that a person may see: only today's for whoever sees the day and not the week. */
export const visible = <T extends { date: string }>(rows: T[] = [], me?: ScreenProps['me']) =>
  may('business', me) ? rows : rows.filter(one => daysBetween(one.date, today()) === 0);

export const percent = (value?: number) => `${value ?? 0}%`;

interface ReportProps<A> {
  title: string;
  line?: string;
  load: Load<A>;
  /** The period that was chosen. */
  above?: ReactNode;
  figures: (answer: Partial<A>) => Stat[];
  /** What the figures are made of: a heading, and what each part of it comes to. */
  parts?: (answer: Partial<A>) => Record<string, [name: string, value: string | number][]>;
}

/** Figures, and what they are made of. */
export const Report = <A extends object>(props: ReportProps<A>) => (
  <Page title={props.title} line={props.line}>
    {props.above}
    <Loaded load={props.load}>
      {loaded => {
        const answer = loaded as Partial<A>;
        return (
          <>
            <StatGrid stats={props.figures(answer)} />
            {Object.entries(props.parts?.(answer) ?? {}).map(([heading, parts]) => (
              <Rows
                key={heading}
                label={heading}
                rows={parts.map(([title, value]) => ({ title, right: String(value) }))}
                empty="Nothing to show yet."
              />
            ))}
          </>
        );
      }}
    </Loaded>
  </Page>
);
