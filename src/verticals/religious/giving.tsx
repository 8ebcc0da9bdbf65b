import {
  Button,
  choicesOf,
  EntryForm,
  type FormProps,
  formatDay,
  join,
  LoadFailure,
  money,
  notice,
  Page,
  plural,
  RecordList,
  StatGrid,
  said,
  useFields,
  useLoad,
  usePeriod,
  useSave,
} from '../../kit';
import {
  METHODS,
  PERIODS,
  type Receipt,
  religiousGift,
  religiousGifts,
  religiousMatch,
  religiousServices,
  religiousToday,
  religiousUnmatched,
} from './calls';
import { useMembersAndFunds } from './lists';
import { giftRow } from './looks';

/** One member's gift to one fund. */
export function RecordContributionScreen() {
  const services = useLoad(religiousServices);
  const { members, funds, defaultFund, whenThere } = useMembersAndFunds();
  const { fields, typed, missing, form } = useFields({
    member_id: {
      label: 'Member *',
      options: members,
      need: 'Select a member',
      hint: 'Search member...',
      // The next envelope is often of the same person.
      stays: true,
    },
    amount: {
      label: 'Amount (KSh) *',
      kind: 'amount',
      big: true,
      need: 'Enter a valid amount',
    },
    fund_id: {
      label: 'Fund *',
      options: funds,
      need: 'Select a fund',
      start: defaultFund,
      stays: true,
    },
    method: { label: 'Method', options: METHODS, start: 'cash', stays: true },
    service_id: {
      label: 'Service (optional)',
      options: [{ value: 0, label: 'None' }, ...choicesOf(services.data?.services)],
      start: 0,
      stays: true,
    },
    reference: { label: 'Reference (optional)', hint: 'M-Pesa code, envelope #...' },
  });
  const save = useSave(religiousGift, {
    form,
    // A gift changes nothing that the form chooses from, and the next giver is waiting.
    reload: async () => true,
    done: ({ member_name }, { amount }) => {
      said(`${money(amount)} recorded${member_name ? ` for ${member_name}` : ''}`);
    },
  });
  const { service_id, reference, ...gift } = typed;
  const submit = () =>
    missing
      ? notice(missing)
      : save.send({
          ...gift,
          service_id: service_id || undefined,
          reference: reference || undefined,
        });
  return (
    <Page
      title="Record contribution"
      footer={
        members.length && funds.length ? (
          <Button
            label="Record contribution"
            busyLabel="Recording..."
            busy={save.sending()}
            onPress={submit}
          />
        ) : undefined
      }
    >
      {/* A gift can do without its service. */}
      <LoadFailure load={services} />
      {whenThere(fields)}
    </Page>
  );
}

export const TodayScreen = () => (
  <RecordList
    title="Today's contributions"
    load={useLoad(religiousToday)}
    head={({ totals }) => (
      <StatGrid
        stats={[
          { label: 'Total', value: money(totals?.total), tone: 'good' },
          { label: 'Cash', value: money(totals?.cash) },
          { label: 'M-Pesa', value: money(totals?.mpesa) },
          { label: 'Count', value: totals?.count ?? 0 },
        ]}
      />
    )}
    rows={({ contributions }) => contributions}
    row={gift => giftRow(gift.member_name, gift, gift.fund_name)}
    empty="No contributions today"
  />
);

export function HistoryScreen() {
  const [period, periods] = usePeriod(...PERIODS);
  return (
    <RecordList
      title="Contribution history"
      above={periods}
      load={useLoad(religiousGifts, { period })}
      rows={({ contributions }) => contributions}
      row={gift => giftRow(gift.member_name, gift, gift.fund_name)}
      empty="No contributions in this period"
    />
  );
}

/** M-Pesa payments that came without a name. */
export function MpesaMatchingScreen() {
  const receipts = useLoad(religiousUnmatched);
  return (
    <RecordList
      title="M-Pesa reconciliation"
      line={({ unmatched = [] }) => plural(unmatched.length, 'unmatched transaction')}
      load={receipts}
      rows={({ unmatched }) => unmatched}
      row={({ id, amount, date, reference }) => ({
        key: id,
        title: money(amount),
        lines: [join(formatDay(date), `Ref: ${reference || 'None'}`)],
      })}
      openLabel="Match to member"
      open={(receipt, onClose) => <Match receipt={receipt} onClose={onClose} />}
      empty="All M-Pesa transactions are matched"
    />
  );
}

function Match({ receipt: { id, amount }, ...form }: FormProps & { receipt: Receipt }) {
  const { members, funds, defaultFund, whenThere } = useMembersAndFunds();
  return whenThere(
    <EntryForm
      {...form}
      id={id}
      fields={{
        member_id: {
          label: 'Member',
          options: members,
          need: 'Select a member',
          hint: 'Search member...',
        },
        fund_id: { label: 'Fund', options: funds, need: 'Select a fund', start: defaultFund },
      }}
      call={religiousMatch}
      entry={typed => ({ ...typed, contribution_id: id })}
      button="Match"
      done={({ member_name }) => [
        'Matched',
        member_name && `${money(amount)} matched to ${member_name}`,
      ]}
    />,
  );
}
