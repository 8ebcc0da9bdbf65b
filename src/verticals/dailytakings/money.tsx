/*
 * Two screens that only read: one breaks the day's takings down by method, person and category,
 * the other lists the cash that staff still hold. Each takes a single answer from `useLoad` and
 * hands its parts to kit components. The takings screen leads on through `go` to the till count,
 * the unsettled list and one person's sales, so the keys it uses have to match those in
 * screens.ts. Wording and tone of a variance come from looks.ts.
 */
import {
  Button,
  ButtonRow,
  Loaded,
  money,
  Page,
  plural,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
} from '../../kit';
import { dailyMoney, dailyUnsettled } from './calls';
import { varianceText, varianceTone } from './looks';

/** The day's takings by method, person and category. */
export function MoneyScreen({ go }: ScreenProps) {
  // The defaults below cover an answer that leaves out card or a list: an empty list gives no
  // rows, and the card tile drops out because `card > 0 &&` yields false. Without a last count its
  // whole grid is left out. A variance of -150 reads as the amount 150 with "short", in the tone
  // "bad".
  const takings = useLoad(dailyMoney);
  return (
    <Page
      title="Daily Takings"
      footer={
        <ButtonRow>
          <Button label="Count the till" onPress={() => go('count')} />
          <Button secondary label="View unsettled" onPress={() => go('unsettled')} />
        </ButtonRow>
      }
    >
      <Loaded load={takings} failed="Unable to load data">
        {({ card = 0, last_count, by_person = [], by_category = [], ...day }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Total today', value: money(day.total), tone: 'good' },
                { label: 'Cash', value: money(day.cash) },
                { label: 'M-Pesa', value: money(day.mpesa) },
                card > 0 && { label: 'Card', value: money(card) },
              ]}
            />
            {last_count ? (
              <StatGrid
                stats={[
                  {
                    label: 'Last till count',
                    value: varianceText(last_count.variance),
                    sub: `Counted: ${money(last_count.counted)} / Expected: ${money(last_count.expected)}`,
                    tone: varianceTone(last_count.variance),
                  },
                ]}
              />
            ) : null}
            <Rows
              label="By person"
              rows={by_person.map(person => ({
                key: person.staff_id,
                title: person.name,
                right: `${money(person.total)} ›`,
                // The name `staffFilter` has to stay: screens.ts lists it as optional for "today",
                // and TodayScreen reads it under that name.
                onPress: () => go('today', { staffFilter: person.staff_id }),
              }))}
            />
            <Rows
              label="By category"
              rows={by_category.map(({ id, name, total }) => ({
                key: id || name,
                title: name,
                right: money(total),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** Cash that no till count has settled yet, by the person who took it. */
export function UnsettledScreen() {
  // Whether somebody was ever counted is read from the date, not from the number of days, so a
  // count with 0 days behind it doesn't turn into "Never counted".
  const cash = useLoad(dailyUnsettled);
  return (
    <RecordList
      title="Unsettled Staff Amounts"
      line="Cash held by staff since their last till count"
      load={cash}
      head={({ total_unsettled }) => (
        <StatGrid
          stats={[{ label: 'Total unsettled', value: money(total_unsettled), tone: 'warn' }]}
        />
      )}
      rows={answer => answer.unsettled}
      empty="All staff cash is settled"
      emptyTone="good"
      row={person => ({
        key: person.staff_id,
        title: person.name,
        lines: [
          person.last_count_date
            ? `Last count: ${plural(person.days_since_count, 'day')} ago`
            : 'Never counted',
        ],
        right: money(person.expected_cash),
        rightTone: 'warn',
      })}
    />
  );
}
