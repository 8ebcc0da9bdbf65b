/*
 * Reports on credit in three ways: what is outstanding, how long debtors have been silent and how
 * much has come in. Sums and rates arrive ready from the server; what is worked out here is mainly
 * the excess over a limit, the number of rows and the colours. Exposure and aging are lists,
 * whereas the collection rate is a page of tiles that depends on a chosen period.
 */
import {
  humanize,
  join,
  Loaded,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  tw,
  useChoice,
  useLoad,
  wholeMoney,
} from '../../kit';
import { AGES, creditAging, creditCollectionRate, creditExposure } from './calls';
import { daysQuiet, OWED, PAID, STATUS } from './looks';

/** How much is out on credit, and who took more than their limit. */
export function ExposureScreen() {
  // Both lists are taken out here because the head and the rows need them. A balance of 12000 with
  // a limit of 10000 reads "Over by" 2000. The head writes the "All customers (0)" heading itself,
  // since a section belongs to a row and an empty list has none. Whether a row is `over` is the
  // server's word; it is not compared again.
  const exposure = useLoad(creditExposure);
  const { by_customer = [], over_limit = [] } = exposure.data ?? {};
  return (
    <RecordList
      title="Exposure"
      line="Total credit outstanding across all customers"
      load={exposure}
      head={({ total }) => (
        <>
          <StatGrid
            stats={[
              total !== undefined && {
                label: 'Total exposure',
                value: wholeMoney(total),
                sub: `${by_customer.length} customers with balance`,
                tone: OWED,
              },
            ]}
          />
          {over_limit.length ? (
            <Rows
              label={`Over limit (${over_limit.length})`}
              rows={over_limit.map(({ id, name, balance, credit_limit = 0 }) => ({
                key: id,
                title: name,
                lines: [`Limit: ${wholeMoney(credit_limit)}`],
                right: wholeMoney(balance),
                rightTone: 'bad',
                tint: 'bad',
                under: `Over by ${wholeMoney(balance - credit_limit)}`,
                underTone: 'bad',
              }))}
            />
          ) : null}
          {by_customer.length ? null : <SectionLabel>All customers (0)</SectionLabel>}
        </>
      )}
      rows={() => by_customer}
      section={() => `All customers (${by_customer.length})`}
      empty="No customers with outstanding balance"
      row={({ id, name, balance, credit_limit = 0, over }) => ({
        key: id,
        title: name,
        lines: [credit_limit > 0 ? `Limit: ${wholeMoney(credit_limit)}` : undefined],
        right: wholeMoney(balance),
        rightTone: over ? 'bad' : OWED,
      })}
    />
  );
}

/** Who owes, by how long they have not paid. */
export function AgingScreen({ go }: ScreenProps) {
  // The groups are joined in the order of AGES, and that alone sets the order of the sections.
  // Each debtor is tagged with their age on the way, because after the joining the row is all that
  // the heading and the colour have to go by. A group missing from the answer counts as empty.
  const aging = useLoad(creditAging);
  return (
    <RecordList
      title="Aging"
      line="Sorted by silence, not by amount"
      load={aging}
      failed="Could not load aging data"
      rows={answer => AGES.flatMap(age => (answer[age] ?? []).map(debtor => ({ ...debtor, age })))}
      section={({ age }) => {
        // Count and amount come from the server's totals, not from the rows. A count of 3 and an
        // amount of 4500 give "3 customers" and the money text; an amount of 0 is not turned into
        // money.
        const { count = 0, amount } = aging.data?.totals?.[age] ?? {};
        return join(humanize(age), `${count} customers`, amount && wholeMoney(amount));
      }}
      row={({ id, name, days_silent, balance, age }) => ({
        key: id,
        title: name,
        lines: [daysQuiet(days_silent)],
        right: wholeMoney(balance),
        rightTone: STATUS[age],
        onPress: () => go('customer-ledger', { customerId: id }),
      })}
    />
  );
}

/**
 * Expects a percentage, not a fraction. The bounds are inclusive: 80 is PAID, 79 and 50 are amber,
 * 49 is red.
 */
const rateTone = (rate: number) => (rate >= 80 ? PAID : rate >= 50 ? tw.amber600 : tw.red600);

/** How much of what was owed has come in. */
export function CollectionRateScreen() {
  // The chosen period is an argument of the load, so switching the chips asks for other figures.
  // The keys `week` and `month` are what the server receives.
  const [period, chips] = useChoice('month', { week: 'This week', month: 'This month' });
  // A missing rate is shown as 0% and so in red. The field `billed` is what the page calls
  // outstanding at the start.
  const collection = useLoad(creditCollectionRate, { period });
  return (
    <Page title="Collection Rate">
      {chips}
      <Loaded load={collection}>
        {({ rate = 0, billed, collected }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Collection rate',
                  value: `${rate}%`,
                  sub: `of ${wholeMoney(billed)} outstanding has been collected`,
                  tone: rateTone(rate),
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Outstanding at start', value: wholeMoney(billed) },
                { label: 'Collected', value: wholeMoney(collected), tone: PAID },
              ]}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
