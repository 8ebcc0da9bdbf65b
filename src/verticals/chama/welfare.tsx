/*
 * Covers the welfare fund of a group: officers approve claims, members submit them, and a third
 * screen sums up the fund. All three screens load the same welfare answer, in which the balance
 * and the total paid out may be missing, so each figure is checked before use. The approval screen
 * also loads the group's settings, because the role in them decides who gets a button.
 */
import {
  Button,
  ErrorLine,
  FormCard,
  join,
  Loaded,
  money,
  Note,
  Page,
  RecordList,
  type RowItem,
  StatGrid,
  said,
  useFields,
  useLoad,
  useSave,
} from '../../kit';
import {
  CATEGORIES,
  type Claim,
  chamaSettings,
  chamaWelfare,
  chamaWelfareApprove,
  chamaWelfareSubmit,
} from './calls';
import { claimPill } from './looks';

const titleOf = ({ member, category }: Claim) => `${member} — ${category || 'General'}`;
/**
 * Serves claims that need no approval marks: the past ones, and the recent ones on the fund
 * screen.
 */
const claimRow = (claim: Claim): RowItem => ({
  title: titleOf(claim),
  lines: [join(claim.date, claim.reason)],
  right: money(claim.amount),
  pill: claimPill(claim.status),
});

/**
 * An approval that is missing or false gives the dash without ink: `mark('Chair', true)` reads
 * "Chair ✓" in good ink, `mark('Chair')` reads "Chair –".
 */
const mark = (officer: string, approved?: boolean) => ({
  text: `${officer} ${approved ? '✓' : '–'}`,
  ink: approved ? 'good' : undefined,
});

/** Claims that wait for the chair and the treasurer, and what became of the others. */
export function WelfareClaimsScreen() {
  // Whose approval it may be.
  const settings = useLoad(chamaSettings);
  // Without settings there is no role, and so no approve button. The claims have a load of their
  // own and are listed all the same, with the failure above them.
  const { role } = settings.data ?? {};
  const approve = useSave(chamaWelfareApprove, {
    done: () => said('Your approval is recorded'),
  });
  // Each row carries its section along, which `row` takes off again before drawing. An officer
  // gets the button only while their own mark is missing: once the chair has approved, the chair
  // sees none and the treasurer still does. `disabled` stands after the spread button props so
  // that it has the last word.
  return (
    <RecordList
      title="Welfare claims"
      above={settings.failure ? <Loaded load={settings} /> : undefined}
      load={useLoad(chamaWelfare)}
      head={({ fund_balance, total_disbursed }) => (
        <StatGrid
          stats={[
            fund_balance !== undefined && {
              label: 'Fund balance',
              value: money(fund_balance),
              tone: 'good',
            },
            total_disbursed !== undefined && {
              label: 'Total disbursed',
              value: money(total_disbursed),
            },
          ]}
        />
      )}
      rows={({ pending_claims = [], past_claims = [] }) => [
        ...pending_claims.map(({ id, chair_approved, treasurer_approved, ...claim }) => ({
          section: 'Pending claims',
          key: `pending ${id}`,
          title: titleOf(claim),
          lines: [claim.reason],
          right: money(claim.amount),
          rightTone: 'good',
          pill: [mark('Chair', chair_approved), mark('Treasurer', treasurer_approved)],
          actions: [
            ((role === 'chair' && !chair_approved) ||
              (role === 'treasurer' && !treasurer_approved)) && {
              label: 'Approve',
              secondary: false,
              busyLabel: 'Approving...',
              ...approve.button({ claim_id: id }, id),
              disabled: approve.sending(),
            },
          ],
        })),
        ...past_claims.map(claim => ({ section: 'Past claims', ...claimRow(claim) })),
      ]}
      section={({ section }) => section}
      row={({ section, ...row }) => row}
      empty="No welfare claims yet."
    />
  );
}

/** A member asks the welfare fund for help. */
export function SubmitWelfareClaimScreen() {
  const welfare = useLoad(chamaWelfare);
  // Not everybody sees what the fund holds. For them the server keeps to it.
  const fund = welfare.data?.fund_balance;
  // `zero: false` on the amount goes with the test for `ready`, where an amount of 0 also blocks
  // the button.
  const { fields, typed, isReadable, form } = useFields({
    category: { label: 'Category', options: CATEGORIES },
    amount: { label: 'Amount (KSh)', kind: 'amount', hint: 'e.g. 5000', zero: false },
    reason: { label: 'Reason', kind: 'note', hint: 'Describe the reason for this claim' },
  });
  const submit = useSave(chamaWelfareSubmit, {
    form,
    refused: 'Failed to submit',
    // The amount is read from what was sent, so the message is right whatever the fields hold by
    // then.
    done: (_, sent) => {
      said('Claim submitted', money(sent.amount));
    },
  });
  const { category, amount = 0, reason } = typed;
  // With 3,000 in the fund, 3,000 passes and 3,001 is too much. Where the fund is unknown, or not
  // loaded yet, nothing is held back here.
  const isTooMuch = isReadable && fund !== undefined && amount > fund;
  // Holds the last text tested when all is well, otherwise something falsy, which then goes to the
  // button in place of an entry.
  const ready = isReadable && !isTooMuch && category && amount && reason;
  return (
    <Page title="Submit a claim">
      <Loaded load={welfare}>
        {() => fund !== undefined && <Note>{`Fund: ${money(fund)}`}</Note>}
      </Loaded>
      <FormCard>
        {fields}
        <ErrorLine>
          {isTooMuch ? `Amount exceeds fund balance (${money(fund)})` : undefined}
        </ErrorLine>
        <Button
          label={`Submit claim for ${money(isReadable ? amount : 0)}`}
          busyLabel="Submitting..."
          {...submit.button(ready && { category, amount, reason })}
        />
      </FormCard>
    </Page>
  );
}

/** What the fund holds, and whom it helped last. */
export function WelfareFundScreen() {
  const welfare = useLoad(chamaWelfare);
  // A balance counts even when welfare is switched off, so money left in the fund stays visible.
  // Switched on with a balance of 0 also shows the figures.
  const isOff = !welfare.data?.welfare_enabled && !welfare.data?.fund_balance;
  // Pending claims come first in the ten that are shown: with 4 pending and 9 past ones, 6 past
  // ones remain. A claim that carries no status gets the pill of a pending one.
  return (
    <RecordList
      title="Welfare fund"
      load={welfare}
      head={answer =>
        isOff ? null : (
          <StatGrid
            stats={[
              { label: 'Fund balance', value: money(answer.fund_balance), tone: 'good' },
              { label: 'Monthly contribution', value: money(answer.welfare_contribution) },
              answer.total_disbursed !== undefined && {
                label: 'Total disbursed',
                value: money(answer.total_disbursed),
              },
            ]}
          />
        )
      }
      rows={({ pending_claims = [], past_claims = [] }) =>
        isOff ? [] : [...pending_claims, ...past_claims].slice(0, 10)
      }
      section={() => 'Recent claims'}
      row={claim => claimRow({ ...claim, status: claim.status || 'pending' })}
      empty={isOff ? 'Welfare fund not enabled.' : 'No claims yet.'}
    />
  );
}
