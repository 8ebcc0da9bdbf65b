/*
 * Closes a shift by comparing counted cash with the expected cash, and reports on variance over a
 * number of days. Both screens get their difference from `gap`, so sign and tone mean the same in
 * each. In `ShiftScreen` the expected figures are loaded first, the typed amounts are checked
 * against them, and a successful close stores a snapshot that replaces the form. `VarianceScreen`
 * only reads: a change of days changes the parameter of its load.
 */
import { useState } from 'react';
import {
  Button,
  cents,
  Field,
  isValid,
  Lines,
  Loaded,
  Page,
  readAmount,
  signTone,
  Tip,
  useChoice,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import {
  type Drawer,
  laundryStandaloneShiftClose,
  laundryStandaloneShiftExpected,
  laundryStandaloneVariance,
  type ShiftClose,
} from './calls';

/** What was counted over or under what should be there. */
const gap = (label: string, counted = 0, expected = 0) => {
  // The difference goes through `cents` before anything else looks at it, so the sign, the text
  // and the tone are all taken from the same amount.
  const amount = cents(counted - expected);
  // Only the plus is added here; a negative amount brings its own minus. Counting 4,800 against
  // 5,000 gives -200, 5,100 gives +100, and an exact count is shown with a plus as well.
  return {
    label,
    value: `${amount < 0 ? '' : '+'}${wholeMoney(amount)}`,
    tone: signTone(amount),
    strong: true,
  };
};

/**
 * Takes a partial drawer because it serves both the loaded figures and the snapshot kept after
 * closing, where a figure may be missing.
 */
const DrawerLines = ({ cash }: { cash: Partial<Drawer> }) => (
  <Lines
    lines={[
      { label: 'Cash received', value: wholeMoney(cash.cash_received) },
      { label: 'Opening float', value: wholeMoney(cash.opening_float) },
      { label: 'Expected in drawer', value: wholeMoney(cash.expected_cash), strong: true },
      { label: 'Tickets settled', value: cash.tickets_settled ?? 0 },
    ]}
  />
);

/** Counts the drawer at the end of a shift against what should be in it. */
export function ShiftScreen() {
  const drawer = useLoad(laundryStandaloneShiftExpected);
  const { entry, bind, form } = useDraft({ counted: '', float: '' });
  /** The drawer as it was closed: the next shift's figures are others. */
  const [closed, setClosed] = useState<Partial<Drawer> & ShiftClose>();
  // The count gets no fallback, while the float below is given 0: a float may be left out, but the
  // count has to be typed.
  const counted = readAmount(entry.counted);
  const float = readAmount(entry.float, 0);
  // Stays falsy until the expected figures have arrived and both amounts are valid, so a shift
  // cannot be closed against a drawer that has not loaded. Once built it is an object and
  // therefore truthy, even when an amount in it is 0.
  const count = drawer.data &&
    isValid(counted) &&
    isValid(float) && { counted_cash: counted, float_amount: float };
  const save = useSave(laundryStandaloneShiftClose, {
    refused: 'Could not close shift',
    form,
    // Joins the expected figures with the payload that was sent; the server's reply is not used.
    // `sent` is spread last, so its values win if both have a key. The amounts come from `sent`
    // and not from the draft, so the summary does not depend on what the form holds afterwards.
    done: (_, sent) => setClosed({ ...drawer.data, ...sent }),
  });
  const head = {
    title: 'Close shift',
    line: 'Count the drawer against what the app expects',
  };
  // This return must stay below all the hooks, since React needs them to run in the same order on
  // every render. Nothing sets `closed` back, so the summary stays until the screen is mounted
  // anew.
  if (closed)
    return (
      <Page {...head}>
        <Tip title="Shift closed successfully" />
        <DrawerLines cash={closed} />
        <Lines
          lines={[
            { label: 'Counted cash in drawer', value: wholeMoney(closed.counted_cash) },
            { label: 'Float left in drawer', value: wholeMoney(closed.float_amount) },
            gap('Variance', closed.counted_cash, closed.expected_cash),
          ]}
        />
      </Page>
    );
  // The variance appears as soon as the count is valid, before anything is sent, and uses the same
  // `gap` as the summary after closing.
  return (
    <Page
      {...head}
      footer={<Button label="Close shift" busyLabel="Closing..." {...save.button(count)} />}
    >
      <Loaded load={drawer}>{cash => <DrawerLines cash={cash} />}</Loaded>
      <Field label="Counted cash in drawer" kind="amount" big hint="0" {...bind('counted')} />
      {drawer.data && isValid(counted) ? (
        <Lines lines={[gap('Variance', counted, drawer.data.expected_cash)]} />
      ) : null}
      <Field label="Float to leave in drawer" kind="amount" hint="0" {...bind('float')} />
    </Page>
  );
}

/** In percent: above this, too much work comes back. */
const HIGH_REWASH = 5;

/** How the drawers were counted, how fast the work went and how much of it came back. */
export function VarianceScreen() {
  // The choice is kept as a string, as object keys are, and turned into a number for the load:
  // '14' is sent as 14.
  const [days, chips] = useChoice('7', { 7: '7d', 14: '14d', 30: '30d' });
  const report = useLoad(laundryStandaloneVariance, { days: Number(days) });
  return (
    <Page title="Variance report">
      {chips}
      <Loaded load={report}>
        {({ expected_cash, counted_cash, ...work }) => (
          <>
            <Lines
              lines={[
                { label: 'Cash expected', value: wholeMoney(expected_cash) },
                { label: 'Cash counted', value: wholeMoney(counted_cash) },
                gap('Cash variance', counted_cash, expected_cash),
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
                  value: `${work.rewash_rate ?? 0}%`,
                  tone: (work.rewash_rate ?? 0) > HIGH_REWASH ? 'bad' : 'good',
                },
                { label: 'Rewash tickets', value: work.rewash_count ?? 0 },
                {
                  label: 'Damage claims',
                  value: work.damage_count ?? 0,
                  tone: work.damage_count ? 'bad' : undefined,
                },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
