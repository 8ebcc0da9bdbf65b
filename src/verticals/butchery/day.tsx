import { useState } from 'react';
import {
  ask,
  cents,
  EntryForm,
  join,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  type RowItem,
  StatGrid,
  said,
  Tip,
  today,
  useLoad,
  useSave,
  useStep,
} from '../../kit';
import {
  butcheryCloseDay,
  butcheryDay,
  butcherySaleBack,
  butcheryToday,
  butcheryVariance,
  type DayTotals,
  type SaleLine,
} from './calls';
import { kilos, signed } from './words';

export const saleRow = (sale: SaleLine): RowItem => ({
  key: sale.id,
  title: sale.cut,
  lines: [join(`${sale.weight_kg}kg`, sale.payment_status, sale.butcher)],
  right: money(sale.amount),
});

/** How a day's money came in. */
const Money = ({ cash, mpesa, credit, debts_paid = 0 }: Partial<DayTotals>) => (
  <>
    <StatGrid
      stats={[
        { label: 'Cash', value: money(cash) },
        { label: 'M-Pesa', value: money(mpesa) },
        { label: 'Credit', value: money(credit) },
      ]}
    />
    {debts_paid > 0 ? (
      <Note>{`Cash and M-Pesa include ${money(debts_paid)} that customers paid of what they owed.`}</Note>
    ) : null}
  </>
);

/** What was sold today. */
export function Today() {
  const sales = useLoad(butcheryToday);
  const back = useSave(butcherySaleBack, { reload: sales.reload });
  const takeBack = async ({ id, weight_kg, cut, amount }: SaleLine) => {
    const what = `${weight_kg}kg ${cut} · ${money(amount)}`;
    if (!(await ask('Take this sale back?', what, 'Take back'))) return;
    if (await back.send({ id }, id)) said('Taken back', what);
  };
  return (
    <RecordList
      title="Today's Sales"
      load={sales}
      rows={answer => answer.sales}
      empty="No sales recorded today."
      head={({ total_revenue, total_kg, sale_count = 0, ...rest }) => (
        <>
          <StatGrid
            stats={[
              { label: 'Revenue', value: money(total_revenue), tone: 'good' },
              { label: 'Weight', value: kilos(total_kg) },
              { label: 'Sales', value: sale_count },
            ]}
          />
          <Money {...rest} />
        </>
      )}
      row={sale => ({
        ...saleRow(sale),
        actions: [
          { label: 'Take back', busy: back.sending(sale.id), onPress: () => takeBack(sale) },
        ],
      })}
    />
  );
}

/** What came in on any day. */
export function DailyTakings() {
  const [day, steps] = useStep('day', today(), today());
  const takings = useLoad(butcheryDay, { day });
  return (
    <Page title="Daily Takings">
      {steps}
      <Loaded load={takings}>
        {({ total_revenue, total_kg, ...rest }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Revenue', value: money(total_revenue), tone: 'good' },
                { label: 'Weight Sold', value: kilos(total_kg) },
              ]}
            />
            <Money {...rest} />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What was counted against what the day's sales should have brought in. */
export function DayClose() {
  const sales = useLoad(butcheryToday);
  const [variance, setVariance] = useState<number>();
  const { cash = NaN, mpesa = NaN } = sales.data ?? {};
  return (
    <Page title="Close Day">
      <Loaded load={sales}>
        {({ cash, mpesa }) => (
          <StatGrid
            stats={[
              { label: 'Expected Cash', value: money(cash) },
              { label: 'Expected M-Pesa', value: money(mpesa) },
            ]}
          />
        )}
      </Loaded>

      <EntryForm
        fields={{
          cash_counted: {
            label: 'Cash counted',
            kind: 'amount',
            need: 'Count the cash first',
            big: true,
            zero: true,
          },
          mpesa_confirmed: {
            label: 'M-Pesa confirmed',
            kind: 'amount',
            need: 'How much M-Pesa came in?',
            zero: true,
          },
          notes: { label: 'Notes (optional)', kind: 'note' },
        }}
        call={butcheryCloseDay}
        entry={count => {
          setVariance(undefined);
          return count;
        }}
        button="Close Day"
        busyLabel="Closing..."
        done={answer => {
          setVariance(answer.variance);
          return ['Day closed'];
        }}
        reload={sales.reload}
      >
        {({ cash_counted, mpesa_confirmed }) => {
          // No number until both are counted.
          const off = cents(cash_counted + mpesa_confirmed - cash - mpesa);
          if (off) {
            const [tone, word] =
              off < 0 ? (['bad', 'Short'] as const) : (['warn', 'Over'] as const);
            return <Tip tone={tone} title={`${word} by ${money(Math.abs(off))}`} />;
          }
          return off === 0 || variance === undefined ? null : (
            <Tip tone={signed(variance)} title={`Variance: ${money(variance)}`} />
          );
        }}
      </EntryForm>
    </Page>
  );
}

/** How far the drawer was off, day by day. */
export const Variance = () => (
  <RecordList
    title="Variance History"
    load={useLoad(butcheryVariance)}
    rows={answer => answer.days}
    empty="No day closed yet."
    head={({ variance }) => (
      <StatGrid
        stats={[{ label: '7-Day Variance', value: money(variance), tone: signed(variance) }]}
      />
    )}
    row={({ date, expected, variance }) => ({
      key: date,
      title: date,
      lines: [`Exp: ${money(expected)}`],
      right: money(variance),
      rightTone: signed(variance),
    })}
  />
);
