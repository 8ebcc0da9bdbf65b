/*
 * Turns a call that takes a period into a whole screen: chips choose week, month or quarter, and
 * the answer is printed as indented JSON.
 */
import type { Call } from '../../api/call';
import { Loaded, Note, Page, useChoice, useLoad } from '../../kit';
import type { ReportPeriod } from './calls';

interface ReportProps {
  title: string;
  call: Call<{ period: ReportPeriod }, object>;
}

function Report({ title, call }: ReportProps) {
  const [period, chips] = useChoice<ReportPeriod>('month', {
    week: 'week',
    month: 'month',
    quarter: 'quarter',
  });
  return (
    <Page title={title}>
      {chips}
      <Loaded load={useLoad(call, { period })}>
        {answer => <Note>{JSON.stringify(answer, null, 2)}</Note>}
      </Loaded>
    </Page>
  );
}

/** A screen that prints what the server answers for a period, whatever it holds. */
export const report = (title: string, call: ReportProps['call']) => ({
  title,
  // Rendered as a component, not called as a function, because `Report` uses hooks.
  screen: () => <Report title={title} call={call} />,
});
