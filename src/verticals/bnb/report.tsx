import type { ReactNode } from 'react';
import type { Call } from '../../api/call';
import { RecordList, type RowItem, useChoice, useLoad } from '../../kit';
import type { Answer } from '../../kit/useLoad';
import type { Period } from './calls';

interface ReportProps<A, Item> {
  title: string;
  call: Call<{ period: Period }, A>;
  /** The figures above the rows. */
  head?: (answer: Answer<A>) => ReactNode;
  rows: (answer: Answer<A>) => readonly Item[] | undefined;
  row: (item: Item) => RowItem;
  empty?: string | [string, string] | ((period: Period) => string);
}

/** What happened in a week or a month. */
export function Report<A, Item>({ call, empty, ...list }: ReportProps<A, Item>) {
  const [period, chips] = useChoice('month', { week: 'week', month: 'month' });
  const load = useLoad(call, { period });
  return (
    <RecordList
      {...list}
      above={chips}
      load={load}
      empty={typeof empty === 'function' ? empty(period) : empty}
    />
  );
}
