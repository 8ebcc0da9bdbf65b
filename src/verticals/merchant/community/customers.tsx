/*
 * Puts the week's totals above a list of single redemptions. The two come from separate calls: the
 * figures from communityWeek, the rows from communityRedemptions, and neither is computed from the
 * other. The list therefore need not add up to the week's count. Missing counts of new or
 * returning customers are shown as 0.
 */
import { join, Loaded, Note, plural, RecordList, StatGrid, Tip, tw, useLoad } from '../../../kit';
import { communityRedemptions, communityWeek } from './calls';
import { ksh, shortDay } from './format';

/** Who the offers brought in, and whether they came back. */
export function CustomersScreen() {
  // Has its own Loaded block inside the list's head, so a failure here shows its message there and
  // leaves the rows to their own load.
  const week = useLoad(communityWeek);
  // Handed whole to RecordList, which draws its rows from this answer. Each row is keyed by the
  // redemption, not by the member, so someone who came twice stands there twice.
  const redemptions = useLoad(communityRedemptions);
  return (
    <RecordList
      title="Customer activity"
      above={
        <Loaded load={week} failed="Could not load this week">
          {answer => (
            <>
              <Tip
                title={`This week: ${plural(answer.redemption_count, 'redemption')}`}
                body={`${ksh(answer.shillings_given)} of discounts given — all refunded to your wallet.`}
              />
              <StatGrid
                stats={[
                  {
                    label: 'New customers',
                    value: answer.new_customers ?? 0,
                    tone: tw.violet600,
                  },
                  { label: 'Came back', value: answer.returning_customers ?? 0, tone: 'good' },
                ]}
              />
              <Note>
                A discount-acquired customer who returns is the whole point. If this column stays at
                zero, the discount was a promotion rather than loyalty.
              </Note>
            </>
          )}
        </Loaded>
      }
      load={redemptions}
      rows={answer => answer.redemptions}
      section={() => 'Who came in'}
      row={one => ({
        key: one.id,
        over: one.is_first_visit ? 'First visit' : undefined,
        title: one.member_name,
        lines: [join(one.item_name, shortDay(one.date))],
        right: ksh(one.shillings_saved),
        rightTone: 'good',
      })}
      empty={['No customers yet', 'They arrive once your offer is live and members can find you.']}
      below={
        <Note>
          V1 counts redemptions, what you gave, and whether people came back. It builds no customer
          database.
        </Note>
      }
    />
  );
}
