/*
 * Shows four reports on money, each for a period the user picks. usePeriod gives the value that
 * goes into the request and the control that is drawn above the result, so a new choice changes
 * what useLoad asks for. The control stays outside the loaded part and can be used whatever the
 * answer holds. Totals, profits and rates are printed as they arrive, and no screen recalculates
 * them from their parts.
 */
import {
  Bars,
  formatAmount,
  Lines,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  tw,
  useLoad,
  usePeriod,
} from '../../../kit';
import { drivingCollection, drivingProfit, drivingRevenue, drivingVehicleCosts } from './calls';

/** What the school keeps of its fees. */
export function PnlScreen() {
  const [period, choice] = usePeriod();
  // The note appears only if sales and net profit are both undefined, so a period with 0 in sales
  // still gets its lines. Commission and expenses have their minus sign written into the text,
  // which expects them as positive sums: 30,000 becomes "- KSh 30,000". The indented categories
  // are parts of Expenses and not further deductions.
  const profit = useLoad(drivingProfit, { period });
  return (
    <Page
      title="Profit & Loss"
      line="Your money in plain language. Sales minus instructor commission minus fuel minus expenses equals what you keep."
    >
      {choice}
      <Loaded load={profit}>
        {({ sales, commission, gross_profit, expenses, net_profit, expense_breakdown = [] }) =>
          sales === undefined && net_profit === undefined ? (
            <Note>Not enough data yet.</Note>
          ) : (
            <Lines
              lines={[
                { label: 'Sales (fees collected)', value: money(sales), tone: 'good' },
                { label: 'Instructor commission', value: `- ${money(commission)}` },
                { label: 'Gross profit', value: money(gross_profit), strong: true },
                { label: 'Expenses', value: `- ${money(expenses)}` },
                ...expense_breakdown.map(({ category, amount }) => ({
                  label: `   ${category}`,
                  value: money(amount),
                  tone: 'faint',
                })),
                {
                  label: 'Net profit',
                  value: money(net_profit),
                  tone: signTone(net_profit),
                  strong: true,
                },
              ]}
            />
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * 80 itself is good and 79 is amber. A missing rate counts as 0 and so is amber too.
 */
const rateTone = (rate = 0) => (rate >= 80 ? 'good' : tw.amber500);

/** How much of what fell due came in. */
export function CollectionRateScreen() {
  const [period, choice] = usePeriod();
  // The rate falls back to 0 when only billed or collected is known, and the page then shows 0% in
  // amber. The class rows go through the same rateTone, so one threshold governs both. Collected
  // carries the currency and billed does not, as in "KSh 40,000 of 50,000".
  const collection = useLoad(drivingCollection, { period });
  return (
    <Page title="Collection Rate">
      {choice}
      <Loaded load={collection}>
        {({ billed, collected, rate = 0, by_class = [] }) =>
          billed === undefined && collected === undefined ? (
            <Note>No collection data.</Note>
          ) : (
            <>
              <StatGrid
                stats={[
                  { label: 'Billed', value: money(billed) },
                  { label: 'Collected', value: money(collected) },
                  { label: 'Rate', value: `${rate}%`, tone: rateTone(rate) },
                ]}
              />
              <Rows
                label="By Class"
                rows={by_class.map(one => ({
                  title: one.class,
                  lines: [`${money(one.collected)} of ${formatAmount(one.billed)}`],
                  right: `${one.rate}%`,
                  rightTone: rateTone(one.rate),
                }))}
              />
            </>
          )
        }
      </Loaded>
    </Page>
  );
}

/** What the students of each instructor paid. */
export function RevenuePerInstructorScreen({ go }: ScreenProps) {
  const [period, choice] = usePeriod();
  // Each bar gets its revenue twice, as formatted text to read and as a bare number in amount.
  // Keep both on the same field, or the bar and its label will disagree.
  const revenue = useLoad(drivingRevenue, { period });
  return (
    <Page title="Revenue per Instructor">
      {choice}
      <Loaded load={revenue}>
        {list => (
          <Bars
            empty="No revenue data."
            bars={list.map(one => ({
              label: one.instructor_name,
              value: money(one.revenue),
              amount: one.revenue,
              note: `${one.payments} payments`,
              // Only the instructor is passed on, so the period chosen here does not travel to the
              // log.
              onPress: () => go('InstructorLessonLog', { instructor_id: one.instructor_id }),
            }))}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** What each vehicle costs. */
export function VehicleCostsScreen() {
  const [period, choice] = usePeriod();
  // Both the total in the line and the total of each vehicle are taken from the answer. The fuel
  // and maintenance lines explain a vehicle's total but are not added up here. This screen hands
  // the period control to RecordList through above, as it has no Page of its own.
  const costs = useLoad(drivingVehicleCosts, { period });
  return (
    <RecordList
      title="Vehicle Costs"
      line={({ total }) => `Total: ${money(total)}`}
      above={choice}
      load={costs}
      rows={({ vehicles }) => vehicles}
      empty="No cost data."
      row={vehicle => ({
        key: vehicle.vehicle_id,
        title: `${vehicle.plate} — ${vehicle.make_model}`,
        lines: [
          `Fuel: ${money(vehicle.fuel_cost)}`,
          `Maintenance: ${money(vehicle.maintenance_cost)}`,
        ],
        right: money(vehicle.total_cost),
        under: 'Total',
      })}
    />
  );
}
