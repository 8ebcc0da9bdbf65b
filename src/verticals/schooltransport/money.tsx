/*
 * Shows what is owed, what was paid and spent, and how well the routes collect and fill. Each
 * screen loads one answer and lays it out; totals and rates come ready-made in it, except the sums
 * for today, which are added up here from the rows the user may see. Only the expenses screen
 * saves anything. The lists of debtors and payments lead on to a child's detail, the list of
 * parents to a statement. Many parts of an answer may be missing, and the defaults in the
 * destructuring keep a screen drawing without them.
 */
import {
  EntryForm,
  join,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  sum,
  tw,
  useChoice,
  useLoad,
  visible,
  words,
} from '../../kit';
import {
  type Age,
  type ParentStatus,
  type RouteRate,
  transportArrears,
  transportArrearsReport,
  transportCollectionRate,
  transportCollectionReport,
  transportExpenseSave,
  transportExpenses,
  transportOwing,
  transportParents,
  transportPayments,
  transportProfit,
  transportStatement,
  transportUtilization,
} from './calls';
import { feeRow, paymentRow } from './looks';

/**
 * Shared by the debtors' list and the arrears report, so that both show the sum owed alike. The
 * callers put the number of children into `sub`.
 */
const Owed = ({ total, sub }: { total?: number; sub: string }) => (
  <StatGrid stats={[{ label: 'Owed', value: money(total), sub, tone: 'bad' }]} />
);

/**
 * The hook is called inside the props, which is still the same place on every render, so it must
 * not be made conditional. The sum and the count in the head are taken from the answer and are not
 * worked out from the rows.
 */
export const WhoOwesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Who Owes"
    load={useLoad(transportOwing)}
    head={({ total_owed, count = 0 }) => (
      <Owed total={total_owed} sub={`${count} children with outstanding fees`} />
    )}
    rows={answer => answer.children}
    search={{ hint: 'Search children or parents...', texts: ({ name, parent }) => [name, parent] }}
    row={({ child_id, name, amount, parent, route, days_overdue }) => ({
      key: child_id,
      title: name,
      lines: [join(parent, route, `${days_overdue} days overdue`)],
      right: money(amount),
      rightTone: 'bad',
      onPress: () => go('childDetail', { childId: child_id }),
    })}
  />
);

/** What parents paid; whoever sees the day and not the week reads what came in today. */
export function PaymentHistoryScreen({ go, me }: ScreenProps) {
  // Chooses between two readings of one answer. With the 'business' right the line is the total
  // from the answer. Without it, the line adds up the same visible payments that the rows show, so
  // the two agree: payments of 500 and 1500 make 2000 for today.
  const seesAll = may('business', me);
  return (
    <RecordList
      title="Payment History"
      load={useLoad(transportPayments)}
      line={({ total, payments }) =>
        seesAll
          ? `Total: ${money(total)}`
          : `Today: ${money(sum(visible(payments, me), one => one.amount))}`
      }
      rows={answer => visible(answer.payments, me)}
      empty={seesAll ? 'No payments recorded' : 'No payments today'}
      search={{
        hint: 'Search a child or reference',
        // Method and recorder are shown in the row but are not searched.
        texts: ({ child, reference }) => [child, reference],
      }}
      row={({ child_id, child, amount, date, method, reference, recorded_by }) => ({
        title: child,
        lines: [join(date, words(method), reference, recorded_by && `by ${recorded_by}`)],
        right: money(amount),
        rightTone: 'good',
        // One child can have several payments, so its id serves to open the detail and is not
        // given as the row's key.
        onPress: () => go('childDetail', { childId: child_id }),
      })}
    />
  );
}

/**
 * The order here is the order on the screen, for the figures and for the lists below them. Each
 * `age` must be the key under which the answer holds that bucket, in both `buckets` and
 * `children_per_bucket`. A tone is a named one or, as for 60+ days, a colour.
 */
const AGES: { age: Age; label: string; tone?: string }[] = [
  { age: 'current', label: 'Current' },
  { age: 'd30', label: '30+ days', tone: 'warn' },
  { age: 'd60', label: '60+ days', tone: tw.orange600 },
  { age: 'd90', label: '90+ days', tone: 'bad' },
];

/**
 * All the ages get a figure, even with nothing in them, but only those with children get a list.
 * If children are overdue in d30 alone, there are four figures and one list.
 */
export function ArrearsAgingScreen() {
  const arrears = useLoad(transportArrears);
  return (
    <Page title="Arrears Aging">
      <Loaded load={arrears}>
        {({ buckets, children_per_bucket: children }) => (
          <>
            <StatGrid
              stats={AGES.map(({ age, label, tone }) => ({
                label,
                value: money(buckets?.[age]),
                tone,
              }))}
            />
            {AGES.filter(({ age }) => children?.[age]?.length).map(({ age, label }) => (
              <Rows
                key={age}
                label={label}
                rows={(children?.[age] ?? []).map(({ child, amount, parent, days }) => ({
                  title: `${child} — ${money(amount)}`,
                  lines: [join(parent, `${days} days overdue`)],
                }))}
              />
            ))}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Takes the share as `rate`, already in percent: 85 is shown as 85%, with nothing multiplied or
 * rounded here.
 */
const RoutesCollected = ({ routes }: { routes: RouteRate[] }) => (
  <Rows
    label="By Route"
    rows={routes.map(({ route, rate, billed, collected }) => ({
      title: `${route} — ${rate}%`,
      lines: [join(`Billed: ${money(billed)}`, `Collected: ${money(collected)}`)],
    }))}
  />
);

/**
 * The routes come with `rate_pct` here, while RoutesCollected reads `rate`, so each one is renamed
 * on the way: a rate_pct of 85 becomes a rate of 85, and the other fields pass through. A missing
 * overall rate reads as 0%.
 */
export function CollectionRateScreen() {
  const collection = useLoad(transportCollectionRate);
  return (
    <Page title="Collection Rate">
      <Loaded load={collection}>
        {({ rate_pct = 0, billed, collected, by_route = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Collection Rate', value: `${rate_pct}%`, tone: 'primary' },
                { label: 'Billed', value: money(billed) },
                { label: 'Collected', value: money(collected), tone: 'good' },
              ]}
            />
            <RoutesCollected
              routes={by_route.map(({ rate_pct: rate, ...one }) => ({ rate, ...one }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Here the routes already carry `rate` and go to RoutesCollected as they are. `by_method` is an
 * object from method to amount, so cash: 3000 and bank: 5000 make two rows, one for each key.
 */
export function CollectionReportScreen() {
  const report = useLoad(transportCollectionReport);
  return (
    <Page title="Fee Collection Report">
      <Loaded load={report}>
        {({ billed, collected, rate = 0, by_method = {}, by_route = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Billed', value: money(billed) },
                { label: 'Collected', value: money(collected), tone: 'good' },
                { label: 'Rate', value: `${rate}%` },
              ]}
            />
            <Rows
              label="By Method"
              rows={Object.entries(by_method).map(([method, amount]) => ({
                title: `${words(method)} — ${money(amount)}`,
              }))}
            />
            <RoutesCollected routes={by_route} />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Both lists keep the order of the answer; nothing is sorted here, so the worst come first only if
 * they were sent that way.
 */
export function ArrearsReportScreen() {
  const report = useLoad(transportArrearsReport);
  return (
    <Page title="Arrears Report">
      <Loaded load={report}>
        {({ total, count = 0, by_route = [], worst_offenders = [] }) => (
          <>
            <Owed total={total} sub={`${count} children with arrears`} />
            <Rows
              label="By Route"
              rows={by_route.map(({ route, amount }) => ({ title: route, lines: [money(amount)] }))}
            />
            <Rows
              label="Worst Offenders"
              rows={worst_offenders.map(({ child, amount, parent, route }) => ({
                title: `${child} — ${money(amount)}`,
                lines: [join(parent, route)],
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** A parent is known by the phone number that the children were enrolled with. */
export function ParentsScreen({ go }: ScreenProps) {
  // The empty string is the key of "All" and the choice to start with. The status goes out with
  // the request, so the chips change what is loaded, while the search only narrows the rows that
  // came back.
  const [status, chips] = useChoice<ParentStatus>(
    '',
    { '': 'All', owing: 'Owing', paid: 'Paid' },
    'Parents',
  );
  // The row key joins phone and name because a phone alone need not be unique: two parents
  // enrolled with the bare country code are told apart by their names. An amount stands on the
  // right only when something is owed.
  return (
    <RecordList
      title="Parents"
      above={chips}
      load={useLoad(transportParents, { status })}
      rows={answer => answer.parents}
      search={{
        hint: 'Search parents or children...',
        // The children are names here, spread in so that a parent is also found by a child's name.
        // Without the default, a parent with no such list would make the spread throw.
        texts: ({ parent_name, phone, children = [] }) => [parent_name, phone, ...children],
      }}
      row={({ phone, parent_name, total_owed, total_paid, children = [] }) => ({
        key: `${phone} ${parent_name}`,
        title: parent_name,
        lines: [
          join(phone, `${children.length} child(ren): ${children.join(', ')}`),
          `Paid: ${money(total_paid)}`,
        ],
        right: total_owed > 0 ? money(total_owed) : undefined,
        rightTone: 'bad',
        onPress: () => go('parentStatement', { phone }),
      })}
    />
  );
}

/**
 * Is handed the phone number alone; the parent's name comes with the answer, and the title is
 * "Statement" until then. Fees and payments share one list under each child. They use the common
 * row looks but replace the title, so the spread must come before `title`: the other way round,
 * "Term 1: ..." would turn back into "Term 1 - ...".
 */
export function ParentStatementScreen({ phone }: ScreenProps & { phone: string }) {
  const statement = useLoad(transportStatement, { parent_phone: phone });
  return (
    <Page title={statement.data?.parent ?? 'Statement'} line={statement.data?.phone}>
      <Loaded load={statement}>
        {({ total_billed, total_paid, total_balance = 0, children = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Billed', value: money(total_billed) },
                { label: 'Paid', value: money(total_paid) },
                {
                  label: 'Balance',
                  value: money(total_balance),
                  tone: total_balance > 0 ? 'bad' : undefined,
                },
              ]}
            />
            {children.map(({ name, route, fees = [], payments = [] }) => (
              <Rows
                key={name}
                label={`${name} (${route || 'No route'})`}
                rows={[
                  ...fees.map(fee => ({
                    ...feeRow(fee),
                    title: `${fee.term}: ${money(fee.amount)}`,
                  })),
                  ...payments.map(paid => ({
                    ...paymentRow(paid),
                    title: `${money(paid.amount)} (${words(paid.method)})`,
                    tint: 'good' as const,
                  })),
                ]}
              />
            ))}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Profit and margin are shown as the answer gives them and are not worked out from the revenue and
 * expenses beside them. Owner drawings are a figure of their own. The colour of the profit follows
 * its sign, and the routes show revenue only, not a profit each.
 */
export function ProfitAndLossScreen() {
  const profits = useLoad(transportProfit);
  return (
    <Page title="Profit & Loss">
      <Loaded load={profits}>
        {({ revenue, expenses, profit, margin = 0, owner_drawings, by_route = [] }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Revenue', value: money(revenue), tone: 'good' },
                { label: 'Expenses', value: money(expenses), tone: 'bad' },
                { label: `Profit (${margin}%)`, value: money(profit), tone: signTone(profit) },
                { label: 'Owner Drawings', value: money(owner_drawings) },
              ]}
            />
            <Rows
              label="By Route"
              rows={by_route.map(({ route, revenue }) => ({
                title: route,
                lines: [`Revenue: ${money(revenue)}`],
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The share of seats filled comes from the answer and is not derived from the seat counts. From 80
 * up it is marked good, so 80 is good and 79 is a warning. Lost revenue is left out only when
 * undefined; a loss of 0 is still written.
 */
export const RouteUtilizationScreen = () => (
  <RecordList
    title="Route Utilization"
    load={useLoad(transportUtilization)}
    rows={answer => answer.routes}
    empty="No routes"
    row={({ route, fill_pct, assigned, capacity, empty_seats, lost_revenue }) => ({
      title: route,
      lines: [
        join(
          `${assigned}/${capacity} seats`,
          `${empty_seats} empty`,
          lost_revenue !== undefined && `Lost: ${money(lost_revenue)}/yr`,
        ),
      ],
      right: `${fill_pct}%`,
      rightTone: fill_pct >= 80 ? 'good' : 'warn',
    })}
  />
);

/**
 * The form starts on 'other', so that entry has to stay in the list.
 */
const CATEGORIES = ['fuel', 'maintenance', 'salary', 'insurance', 'other'];

/**
 * Follows the payment history: the total from the answer for the 'business' right, otherwise
 * today's sum of the visible rows. Owner drawings count in that sum like other expenses; the row
 * only marks them with a word and a tint.
 */
export function ExpensesScreen({ me }: ScreenProps) {
  const expenses = useLoad(transportExpenses);
  return (
    <RecordList
      title="Expenses"
      add={{
        label: '+ Add',
        // An amount that is missing from the typed values is sent as an explicit null, not as 0,
        // so an expense without a figure does not pass for one that cost nothing.
        form: close => (
          <EntryForm
            fields={{
              name: { label: 'Description' },
              amount: { label: 'Amount', kind: 'whole' },
              category: { label: 'Category', options: CATEGORIES, start: 'other', stays: true },
              is_owner_drawing: { label: 'Owner Drawing', kind: 'toggle', stays: true },
            }}
            call={transportExpenseSave}
            entry={({ amount = null, ...typed }) => ({ ...typed, amount })}
            button="Save"
            onClose={close}
          />
        ),
      }}
      load={expenses}
      line={({ total, expenses }) =>
        may('business', me)
          ? `Total: ${money(total)}`
          : `Today: ${money(sum(visible(expenses, me), one => one.amount))}`
      }
      rows={answer => visible(answer.expenses, me)}
      row={({ name, amount, date, category, is_owner_drawing }) => ({
        title: name,
        lines: [join(date, category, is_owner_drawing && 'DRAWING')],
        right: money(amount),
        rightTone: 'bad',
        tint: is_owner_drawing ? 'warn' : undefined,
      })}
    />
  );
}
