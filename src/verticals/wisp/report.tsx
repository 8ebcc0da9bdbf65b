import type { ReactNode } from 'react';
import {
  type Load,
  Loaded,
  Page,
  Rows,
  type Stat,
  StatGrid,
  useChoice,
  wholeMoney,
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

export const percent = (value?: number) => `${value ?? 0}%`;

/** A sum of money, for those who are told it. */
export const total = (label: string, amount?: number, tone?: string) =>
  amount !== undefined && { label, value: wholeMoney(amount), tone };

interface ReportProps<A> {
  title: string;
  line?: string;
  load: Load<A>;
  /** The period that was chosen. */
  above?: ReactNode;
  figures: (answer: Partial<A>) => (Stat | false)[];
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
