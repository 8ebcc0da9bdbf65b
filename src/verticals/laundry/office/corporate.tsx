/*
 * Lists the accounts with their debt and opens a breakdown of it by age. `isLate` alone decides
 * the bad colour, for the row as for the oldest figure in the breakdown, so the two cannot
 * disagree.
 */
import { join, money, plural, RecordList, StatGrid, sum, useLoad } from '../../../kit';
import { type CorporateAccount, laundryCorporateAccounts } from './calls';

/**
 * A missing `aging` or `days_90_plus` counts as 0. An account owing 500 at 60 days and nothing
 * older is not late. It asks only for `aging`, since the opened panel has nothing else at hand.
 */
const isLate = ({ aging }: Pick<CorporateAccount, 'aging'>) => (aging?.days_90_plus ?? 0) > 0;

/** The businesses that pay by account, and how old their debts are. */
export function CorporateScreen() {
  const accounts = useLoad(laundryCorporateAccounts);
  return (
    <RecordList
      title="Corporate accounts"
      line={list => {
        const total = sum(list, account => account.outstanding_balance);
        return join(plural(list.length, 'account'), `${money(total)} outstanding`);
      }}
      load={accounts}
      empty={['No corporate accounts', 'Corporate accounts will appear here']}
      row={account => ({
        key: account.id,
        title: account.name,
        lines: [join(account.contact_person, account.credit_terms)],
        right: money(account.outstanding_balance),
        rightTone: isLate(account) ? 'bad' : 'good',
        tint: isLate(account) ? 'bad' : undefined,
      })}
      open={({ aging }) =>
        aging && (
          <StatGrid
            label="Aging"
            stats={[
              { label: 'Current', value: money(aging.current) },
              { label: '30 days', value: money(aging.days_30) },
              { label: '60 days', value: money(aging.days_60) },
              {
                label: '90+ days',
                value: money(aging.days_90_plus),
                tone: isLate({ aging }) ? 'bad' : undefined,
              },
            ]}
          />
        )
      }
    />
  );
}
