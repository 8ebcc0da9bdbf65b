import { useState } from 'react';
import {
  Button,
  Field,
  isRead,
  Lines,
  Loaded,
  Page,
  readAmount,
  Tip,
  useChoice,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { closeShift, readDrawer, readVariance } from './calls';

/** What was counted over or under what should be there. */
const gap = (label: string, amount: number) => ({
  label,
  value: `${amount < 0 ? '' : '+'}${wholeMoney(amount)}`,
  tone: amount < 0 ? 'bad' : 'good',
  strong: true,
});

/** Counts the drawer at the end of a shift against what should be in it. */
export function Shift() {
  const drawer = useLoad(readDrawer);
  const [entry, bind, clear] = useDraft({ counted: '', float: '' });
  const [closed, setClosed] = useState<{ counted: number; float: number; gap: number }>();
  const expected = drawer.data?.expected_cash ?? 0;
  const counted = readAmount(entry.counted);
  const float = readAmount(entry.float, 0);
  const ready = drawer.data && isRead(counted) && isRead(float);
  const save = useSave(closeShift, {
    refused: 'Could not close shift',
    done: (_, sent) => {
      setClosed({
        counted: sent.counted_cash,
        float: sent.float_amount,
        gap: sent.counted_cash - expected,
      });
      clear();
    },
  });
  return (
    <Page
      title="Close shift"
      line="Count the drawer against what the app expects"
      footer={
        closed ? null : (
          <Button
            label="Close shift"
            busyLabel="Closing..."
            busy={save.sending()}
            disabled={!ready}
            onPress={() => ready && save.send({ counted_cash: counted, float_amount: float })}
          />
        )
      }
    >
      {closed ? <Tip title="Shift closed successfully" /> : null}
      <Loaded load={drawer}>
        {cash => (
          <Lines
            lines={[
              { label: 'Cash received', value: wholeMoney(cash.cash_received) },
              { label: 'Opening float', value: wholeMoney(cash.opening_float) },
              { label: 'Expected in drawer', value: wholeMoney(expected), strong: true },
              { label: 'Tickets settled', value: cash.tickets_settled ?? 0 },
            ]}
          />
        )}
      </Loaded>
      {closed ? (
        <Lines
          lines={[
            { label: 'Counted cash in drawer', value: wholeMoney(closed.counted) },
            { label: 'Float left in drawer', value: wholeMoney(closed.float) },
            gap('Variance', closed.gap),
          ]}
        />
      ) : (
        <>
          <Field label="Counted cash in drawer" kind="amount" big hint="0" {...bind('counted')} />
          {drawer.data && isRead(counted) ? (
            <Lines lines={[gap('Variance', counted - expected)]} />
          ) : null}
          <Field label="Float to leave in drawer" kind="amount" hint="0" {...bind('float')} />
        </>
      )}
    </Page>
  );
}

/** In percent: above this, too much work comes back. */
const HIGH_REWASH = 5;

/** How the drawers were counted, how fast the work went and how much of it came back. */
export function Variance() {
  const [days, chips] = useChoice('7', { 7: '7d', 14: '14d', 30: '30d' });
  const report = useLoad(readVariance, { days: Number(days) });
  return (
    <Page title="Variance report">
      {chips}
      <Loaded load={report}>
        {({ expected_cash = 0, counted_cash = 0, rewash_rate = 0, damage_count = 0, ...work }) => (
          <>
            <Lines
              lines={[
                { label: 'Cash expected', value: wholeMoney(expected_cash) },
                { label: 'Cash counted', value: wholeMoney(counted_cash) },
                gap('Cash variance', counted_cash - expected_cash),
              ]}
            />
            <Lines
              label="Turnaround"
              lines={[
                { label: 'Avg turnaround (hrs)', value: work.avg_turnaround_hrs || '—' },
                { label: 'On-time delivery rate', value: `${work.on_time_rate ?? 0}%` },
                { label: 'Overdue tickets', value: work.overdue_count ?? 0 },
              ]}
            />
            <Lines
              label="Quality"
              lines={[
                {
                  label: 'Rewash rate',
                  value: `${rewash_rate}%`,
                  tone: rewash_rate > HIGH_REWASH ? 'bad' : 'good',
                },
                { label: 'Rewash tickets', value: work.rewash_count ?? 0 },
                {
                  label: 'Damage claims',
                  value: damage_count,
                  tone: damage_count > 0 ? 'bad' : undefined,
                },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
