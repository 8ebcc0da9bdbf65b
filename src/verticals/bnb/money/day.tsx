import { useState } from 'react';
import {
  Button,
  Field,
  isValid,
  join,
  Lines,
  Loaded,
  may,
  notice,
  Page,
  RecordList,
  Rows,
  readAmount,
  type ScreenProps,
  StatGrid,
  signTone,
  toNumber,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { bnbCloseDay, bnbOwed, bnbTakings, type Closed } from './calls';

/** What came in today, and through whom. */
export function DailyTakingsScreen() {
  const takings = useLoad(bnbTakings);
  return (
    <Page title="Daily Takings">
      <Loaded load={takings}>
        {({ total, cash, mpesa, ota, owed, by_staff = [] }) => (
          <>
            <StatGrid stats={[{ label: 'Total collected', value: wholeMoney(total) }]} />
            <StatGrid
              stats={[
                { label: 'Cash', value: wholeMoney(cash) },
                { label: 'M-Pesa', value: wholeMoney(mpesa) },
                { label: 'OTA', value: wholeMoney(ota) },
                { label: 'Owed', value: wholeMoney(owed), tone: 'bad' },
              ]}
            />
            {by_staff.length ? (
              <Rows
                label="By Staff"
                rows={by_staff.map(({ name, total, count }) => ({
                  title: name,
                  right: `${wholeMoney(total)} (${count})`,
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** The guests who still owe. */
export function SettleOwedScreen({ me }: ScreenProps) {
  const owed = useLoad(bnbOwed);
  return (
    <RecordList
      title="Unpaid Guests"
      load={owed}
      head={({ total }) =>
        may('day', me) ? (
          <StatGrid
            stats={[{ label: 'Total outstanding', value: wholeMoney(total), tone: 'bad' }]}
          />
        ) : null
      }
      rows={({ items }) => items}
      empty="No outstanding balances"
      emptyTone="good"
      row={item => ({
        title: item.guest,
        lines: [
          `Room: ${item.room}`,
          toNumber(item.days_overdue) > 0 ? `${item.days_overdue} days overdue` : undefined,
        ],
        right: wholeMoney(item.amount_due),
        rightTone: 'bad',
      })}
    />
  );
}

/** The answer to a repeat may hold no figures, and a missing variance is not KSh 0. */
const figure = (label: string, amount?: number) => ({
  label,
  value: amount === undefined ? undefined : wholeMoney(amount),
});

const resultOf = ({ expected, counted, variance }: Partial<Closed>) => [
  figure('Expected cash', expected),
  figure('Counted cash', counted),
  { ...figure('Variance', variance), tone: signTone(variance), strong: true },
];

/** Compares the cash that somebody counted with what should be there. */
export function CloseDayScreen() {
  const [closed, setClosed] = useState<Partial<Closed>>();
  const { entry, bind, form } = useDraft({ cash: '', notes: '' });
  const cash = readAmount(entry.cash);
  const save = useSave(bnbCloseDay, {
    form,
    refused: 'Failed to close day',
    done: answer => {
      setClosed(answer);
    },
    // A closed day can't be opened again to read it.
    missed: answer =>
      notice(
        'Day Closed',
        join(...resultOf(answer).map(({ label, value }) => value && `${label} ${value}`)),
      ),
  });
  const count = isValid(cash) && { counted_cash: cash, notes: entry.notes };
  if (closed)
    return (
      <Page title="Day Closed">
        <Lines lines={resultOf(closed)} />
      </Page>
    );
  return (
    <Page
      title="Close the Day"
      footer={
        <Button
          label="Close Day"
          busyLabel="Closing..."
          {...save.button(count || (cash === 'empty' && 'Count the cash and type what is there'))}
        />
      }
    >
      <Field
        big
        label="Counted Cash (KSh)"
        kind="amount"
        hint="Enter counted cash"
        {...bind('cash')}
      />
      <Field label="Notes" kind="note" hint="Optional notes" {...bind('notes')} />
    </Page>
  );
}
