/*
 * These screens follow a loan from application through approval and repayment to its history.
 * Lists are fetched by status: approval reads 'pending', while the active list and the repayment
 * screen both read 'active', and overdue loans have a call of their own. The application screen
 * and the rules page pass the group's rules through rulesOf, so both state the same terms when a
 * rule is unset. The summed balances above the active and overdue lists depend on may('day', me),
 * while the number of loans is shown regardless.
 */
import {
  EntryForm,
  FormCard,
  humanize,
  join,
  Lines,
  Loaded,
  may,
  money,
  Note,
  Overpaid,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  said,
  sum,
  useLoad,
  useSave,
  words,
} from '../../kit';
import {
  chamaLoanApply,
  chamaLoanApprove,
  chamaLoanDetail,
  chamaLoanRepay,
  chamaLoanRules,
  chamaLoans,
  chamaLoansOverdue,
  type LoanTerms,
} from './calls';
import { openTone } from './looks';

/** A rule that the group never set is missing or null, and the usual one counts. */
const rulesOf = (rules: Partial<LoanTerms> = {}): LoanTerms => ({
  interest_rate: rules.interest_rate ?? 10,
  max_multiple: rules.max_multiple ?? 3,
  max_term_months: rules.max_term_months ?? 6,
  guarantors_required: rules.guarantors_required ?? 2,
  contribution_amount: rules.contribution_amount ?? 0,
});

/** A member asks for a loan. */
export function LoanApplyScreen() {
  // The rules are here for the member to read, and the form takes nothing from them. It stands
  // outside Loaded, so it can be filled in while the rules are still on their way.
  const load = useLoad(chamaLoanRules);
  return (
    <Page title="Apply for a loan">
      <Loaded load={load}>
        {answer => {
          // Gaps are filled one rule at a time. A group that has set only an interest rate of 12
          // sees 12% beside the usual 3x, 6 months and 2 guarantors. A rule set to 0 stays 0,
          // because ?? replaces only null and undefined.
          const rules = rulesOf(answer.rules);
          return (
            <Lines
              label="Loan rules"
              lines={[
                { label: 'Interest rate', value: `${rules.interest_rate}%` },
                { label: 'Max loan', value: `${rules.max_multiple}x your contributions` },
                { label: 'Max term', value: `${rules.max_term_months} months` },
                { label: 'Guarantors needed', value: rules.guarantors_required },
              ]}
            />
          );
        }}
      </Loaded>
      <FormCard>
        <EntryForm
          fields={{
            amount: {
              label: 'Loan amount (KSh)',
              kind: 'amount',
              need: true,
              big: true,
            },
            purpose: { label: 'Purpose (optional)' },
          }}
          call={chamaLoanApply}
          button="Submit application"
          busyLabel="Submitting..."
          done={(_, { amount }) => ['Application submitted', money(amount)]}
        />
      </FormCard>
    </Page>
  );
}

/** Applications that wait for an officer. */
export function LoanApproveScreen() {
  // The load is kept in a variable because it is used twice: the list draws it, and the message
  // after an approval looks the loan up in it.
  const loans = useLoad(chamaLoans, { status: 'pending' });
  // One save serves all the rows, and each row passes its own id to the button as well as in the
  // entry. In the action below, disabled has to come after the spread so that it replaces whatever
  // the button set. It asks sending() without an id, so the rows share one answer and are held
  // together while an approval is being sent.
  const approve = useSave(chamaLoanApprove, {
    done: (_, { loan_id }) => {
      // The entry that was sent holds nothing but loan_id, so the member and the amount for the
      // message have to come from the loaded list.
      const loan = loans.data?.find(({ id }) => id === loan_id);
      // The lookup can find nothing, for instance when the list no longer holds the loan. The
      // message then has only its title, where reading loan.amount directly would throw.
      said('Loan approved', loan && `${money(loan.amount)} to ${loan.member}`);
    },
  });
  return (
    <RecordList
      title="Approve loans"
      load={loans}
      row={({ id, member, amount, purpose, term_months, interest_rate }) => ({
        key: id,
        title: `${member} — ${money(amount)}`,
        lines: [
          `${purpose || 'No purpose stated'} · ${term_months ?? 0} months · ${interest_rate ?? 0}%`,
        ],
        actions: [
          {
            label: 'Approve',
            secondary: false,
            busyLabel: 'Approving...',
            ...approve.button({ loan_id: id }, id),
            disabled: approve.sending(),
          },
        ],
      })}
      empty="No pending loan applications."
    />
  );
}

/** What is lent and not yet repaid. */
export const ActiveLoansScreen = ({ go, me }: ScreenProps) => (
  <RecordList
    title="Active loans"
    load={useLoad(chamaLoans, { status: 'active' })}
    head={loans => {
      // The total is added up from the loaded rows, so it covers just the loans in this list.
      // Balances of 5,000 and 12,000 give 17,000 in the warn tone, and a total of 0 gets the good
      // tone from openTone. When may('day', me) refuses, a falsy entry takes the place of this
      // stat in the array.
      const total = sum(loans, ({ balance }) => balance);
      return (
        <StatGrid
          stats={[
            { label: 'Active loans', value: loans.length, tone: 'good' },
            may('day', me) && {
              label: 'Total outstanding',
              value: money(total),
              tone: openTone(total),
            },
          ]}
        />
      );
    }}
    row={({ id, member, amount, balance, term_months = 0, interest_rate = 0, status }) => ({
      key: id,
      title: member,
      lines: [`${money(amount)} borrowed · ${term_months} months · ${interest_rate}%`],
      right: money(balance),
      rightTone: 'warn',
      pill:
        status === 'overdue' ? { text: 'Overdue', ink: 'warn' } : { text: 'Active', ink: 'good' },
      // The name loanId is shared by three places that must agree: this call, the prop of
      // LoanDetailScreen and the ids entry in the screen table.
      onPress: () => go('loan-detail', { loanId: id }),
    })}
    empty="No active loans."
  />
);

/** Takes a repayment: the loan is tapped, the amount typed. */
export function LoanRepayScreen() {
  // The same 'active' loans are read as on the active list. A row shows the balance in its line
  // and the borrowed amount on the right, which are easily mixed up when changing it. Opening a
  // row builds a form for that one loan: the form asks only for the amount, and entry adds the
  // loan_id before sending. Overpaid is given the typed amount together with the balance from the
  // row, so the two can be compared before anything is sent.
  const loans = useLoad(chamaLoans, { status: 'active' });
  return (
    <RecordList
      title="Loan repayment"
      load={loans}
      search={{ hint: 'Search a member', texts: ({ member }) => [member] }}
      section={() => 'Active loans'}
      row={({ id, member, amount, balance, due_date, status }) => ({
        key: id,
        title: member,
        lines: [`Balance ${money(balance)} · due ${due_date || 'TBD'}`],
        right: money(amount),
        pill: status ? { text: words(status), ink: 'good' } : undefined,
      })}
      open={({ id, member, balance }) => (
        <EntryForm
          title="Record repayment"
          id={id}
          fields={{
            amount: {
              label: 'Repayment amount (KSh)',
              kind: 'amount',
              need: true,
              big: true,
            },
          }}
          call={chamaLoanRepay}
          entry={({ amount }) => ({ loan_id: id, amount })}
          button="Record repayment"
          busyLabel="Recording..."
          done={(_, { amount }) => ['Repayment recorded', `${money(amount)} from ${member}`]}
        >
          {({ amount }) => <Overpaid amount={amount} owed={balance} />}
        </EntryForm>
      )}
      empty="No active loans."
    />
  );
}

/**
 * One loan is loaded by its id, and the fields the answer leaves out get defaults: the status
 * counts as 'active', and repayments and guarantors as empty lists. The two empty lists are
 * treated differently. The repayment history stays on the page with a sentence saying there is
 * none, while the guarantors section disappears. The balance goes through openTone, so a loan paid
 * down to 0 turns from the warn to the good tone.
 */
export const LoanDetailScreen = ({ loanId }: ScreenProps & { loanId: number }) => (
  <Page title="Loan">
    <Loaded load={useLoad(chamaLoanDetail, { loan_id: loanId })}>
      {({ status = 'active', repayments = [], guarantors = [], ...loan }) => (
        <>
          <StatGrid
            stats={[
              { label: 'Borrowed', value: money(loan.amount), tone: 'good' },
              { label: 'Balance', value: money(loan.balance), tone: openTone(loan.balance) },
            ]}
          />
          <Lines
            label="Loan details"
            lines={[
              { label: 'Member', value: loan.member || '-' },
              { label: 'Interest rate', value: `${loan.interest_rate ?? 0}%` },
              { label: 'Term', value: `${loan.term_months ?? 0} months` },
              { label: 'Disbursed', value: loan.disbursed_date || '-' },
              {
                label: 'Status',
                value: humanize(status),
                tone: status === 'overdue' ? 'warn' : 'good',
              },
              { label: 'Purpose', value: loan.purpose || '-' },
            ]}
          />
          <Rows
            label="Repayment history"
            rows={repayments.map(({ date, payment_method, amount }) => ({
              title: date || '-',
              lines: [words(payment_method)],
              right: money(amount),
            }))}
            empty="No repayments recorded yet."
          />
          {guarantors.length ? (
            <Rows
              label="Guarantors"
              rows={guarantors.map(({ name, phone, guarantee_amount }) => ({
                title: name,
                lines: [phone],
                right: money(guarantee_amount),
              }))}
            />
          ) : null}
        </>
      )}
    </Loaded>
  </Page>
);

/**
 * Lateness comes ready-made as days_overdue and is not worked out from the due date. It appears
 * twice in a row: a loan 12 days late reads '12 days overdue' in the line, followed by the due
 * date if there is one, and '12d late' in the pill. Rows have no press action, so this list is for
 * reading only. With no loans the count is 0 and takes the good tone.
 */
export const OverdueLoansScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Overdue loans"
    load={useLoad(chamaLoansOverdue)}
    head={loans => (
      <StatGrid
        stats={[
          { label: 'Overdue loans', value: loans.length, tone: openTone(loans.length) },
          may('day', me) && {
            label: 'Total overdue',
            value: money(sum(loans, ({ balance }) => balance)),
            tone: 'warn',
          },
        ]}
      />
    )}
    section={() => 'Overdue'}
    row={({ member, balance, days_overdue = 0, due_date }) => ({
      title: member,
      lines: [join(`${days_overdue} days overdue`, due_date && `due ${due_date}`)],
      right: money(balance),
      rightTone: 'warn',
      pill: { text: `${days_overdue}d late`, ink: 'warn' },
    })}
    empty="No overdue loans. All repaying on time."
  />
);

/**
 * The wording here is longer than on the application screen, but the call behind it is the same,
 * and the monthly contribution is shown as well.
 */
export const LoanRulesScreen = () => (
  <Page title="Loan rules">
    <Loaded load={useLoad(chamaLoanRules)}>
      {answer => {
        // Reading answer.rules directly would leave blanks for unset rules and let this page
        // differ from the application screen. The contribution is the one rule whose fallback is
        // 0, so an unset contribution shows as a zero amount and not as a usual figure.
        const rules = rulesOf(answer.rules);
        return (
          <>
            <Lines
              label="How loans work in this group"
              lines={[
                { label: 'Interest rate', value: `${rules.interest_rate}% on the principal` },
                {
                  label: 'Maximum loan',
                  value: `${rules.max_multiple} times your total contributions`,
                },
                { label: 'Maximum term', value: `${rules.max_term_months} months` },
                {
                  label: 'Guarantors required',
                  value: `${rules.guarantors_required} members must guarantee`,
                },
                { label: 'Monthly contribution', value: money(rules.contribution_amount) },
              ]}
            />
            <Note>These rules are set by the Chair and apply to all new loan applications.</Note>
          </>
        );
      }}
    </Loaded>
  </Page>
);
