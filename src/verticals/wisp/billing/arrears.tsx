/*
 * Shows who owes, who has promised, who has paid and who has paid too much. Each screen loads one
 * call and hands the answer to a `RecordList` or a `Report`, and a pressed row leads on to the
 * subscriber. Nothing is written here. Some sums are shown only to those for whom `may` allows
 * them; the receipts go furthest, as both the rows and the totals depend on who is looking.
 */
import {
  formatNumber,
  join,
  may,
  money,
  RecordList,
  type ScreenProps,
  StatGrid,
  sum,
  useLoad,
  visible,
  wholeMoney,
  words,
} from '../../../kit';
import { percent, Report, total, useReportPeriod } from '../report';
import {
  wispAging,
  wispArrears,
  wispCollectionRate,
  wispCredits,
  wispPromises,
  wispReceipts,
} from './calls';

/** Who owes, worst first. */
export const ArrearsScreen = ({ go, me }: ScreenProps) => (
  <RecordList
    title="Arrears (worst first)"
    load={useLoad(wispArrears)}
    empty="Nobody owes you anything this month."
    emptyTone="good"
    head={all => (
      <StatGrid
        stats={[
          may('day', me) && {
            label: 'Total Owed',
            value: money(sum(all, one => one.amount_owed)),
            tone: 'bad',
          },
          { label: 'Subscribers', value: all.length },
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.name,
      lines: [
        `${one.phone} | ${one.package_name}`,
        one.last_payment && `Last paid: ${one.last_payment}`,
      ],
      right: money(one.amount_owed),
      rightTone: 'bad',
      // A debtor's `id` is the subscriber's own, so it serves both as the key of the row and to
      // open the subscriber.
      onPress: () => go('subscriber', { id: one.id }),
    })}
  />
);

/**
 * The buckets and their total come from the server and are not added up here. `counts` falls back
 * to an empty object, because `Object.entries` throws on undefined.
 */
export const ArrearsAgingScreen = () => (
  <Report
    title="Arrears aging"
    load={useLoad(wispAging)}
    figures={owed => [
      total('Current', owed.current),
      total('1 month', owed.m1, 'warn'),
      total('2 months', owed.m2, 'warn'),
      total('3+ months', owed.m3plus, 'bad'),
      total('Total owed', owed.total, 'bad'),
    ]}
    parts={({ counts = {} }) => ({ 'Subscribers in each bucket': Object.entries(counts) })}
  />
);

/**
 * The rate is taken as the server gives it. Nothing is divided here, so a month with nothing
 * billed needs no case of its own.
 */
export const CollectionRateScreen = () => (
  <Report
    title="Collection rate"
    load={useLoad(wispCollectionRate)}
    figures={({ billed, collected, rate }) => [
      { label: 'Billed', value: wholeMoney(billed) },
      { label: 'Collected', value: wholeMoney(collected), tone: 'good' },
      { label: 'Rate', value: percent(rate) },
    ]}
  />
);

export const PaymentPromisesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Promises to pay"
    load={useLoad(wispPromises)}
    rows={answer => answer.promises}
    empty="No promises to pay have been recorded."
    head={answer => (
      <StatGrid
        stats={[
          { label: 'Open', value: formatNumber(answer.open_count) },
          { label: 'Overdue', value: formatNumber(answer.overdue_count), tone: 'bad' },
          total('Promised', answer.promised_total),
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.subscriber,
      lines: [
        join(one.phone, one.promised_date),
        one.days_overdue && `days overdue ${one.days_overdue}`,
      ],
      right: wholeMoney(one.amount),
      // Here `id` is that of the promise, and one subscriber may have several, so the subscriber
      // is opened by `subscriber_id`.
      onPress: () => go('subscriber', { id: one.subscriber_id }),
    })}
  />
);

export function ReceiptsScreen({ go, me }: ScreenProps) {
  // Called for everybody, also for those who get no chips to choose with, because React needs the
  // same hooks in the same order on each render.
  const [period, chips] = useReportPeriod();
  const seesAll = may('business', me);
  return (
    <RecordList
      title="Receipts"
      line={seesAll ? undefined : 'Today'}
      above={seesAll ? chips : undefined}
      load={useLoad(wispReceipts, { period })}
      rows={answer => visible(answer.receipts, me)}
      empty="No payments in this period."
      head={answer => {
        // The same filter as for the rows, so that the figures on top match the list below.
        const seen = visible(answer.receipts, me);
        // Whoever sees everything gets the server's figures; for others they are made from the
        // visible receipts, so two of 1,500 and 500 give 2,000 and a count of 2. `total` is
        // renamed because the helper of that name is called just below.
        const { total: received, count } = seesAll
          ? answer
          : { total: sum(seen, one => one.amount), count: seen.length };
        return (
          <StatGrid
            stats={[
              may('day', me) && total('Received', received, 'good'),
              { label: 'Receipts', value: formatNumber(count) },
            ]}
          />
        );
      }}
      row={one => ({
        key: one.id,
        title: one.subscriber,
        lines: [join(one.date, words(one.method), one.reference)],
        right: wholeMoney(one.amount),
        rightTone: 'good',
        // `one.id` is the receipt's and would open the wrong subscriber.
        onPress: () => go('subscriber', { id: one.subscriber_id }),
      })}
    />
  );
}

/** Who has paid more than they were billed. */
export const CreditsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Credits and overpayments"
    load={useLoad(wispCredits)}
    rows={answer => answer.credits}
    empty="Nobody is in credit."
    head={answer => (
      <StatGrid
        stats={[
          { label: 'In credit', value: formatNumber(answer.count) },
          total('Total credit', answer.total_credit, 'good'),
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.name,
      lines: [join(one.phone, `paid ${one.total_paid}`)],
      right: wholeMoney(one.credit),
      rightTone: 'good',
      onPress: () => go('subscriber', { id: one.id }),
    })}
  />
);
