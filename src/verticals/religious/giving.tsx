/*
 * Takes in gifts, lists them, and gives nameless M-Pesa payments to a member. The three lists hand
 * a load to RecordList, which gets its rows, heading figures and empty text from small functions
 * over the answer. The gift form and the matcher both draw their choices from useMembersAndFunds
 * and render through its whenThere, so neither can be filled before members and funds have
 * arrived. What they send goes through useSave, whose done callback shows the message.
 */
import { useState } from 'react';
import {
  Button,
  choicesOf,
  type FormProps,
  formatDay,
  humanize,
  LoadFailure,
  money,
  notice,
  Page,
  Picker,
  plural,
  RecordList,
  StatGrid,
  said,
  tw,
  useFields,
  useLoad,
  usePeriod,
  useSave,
} from '../../kit';
import {
  METHODS,
  type Method,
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
import { giftRow, named } from './looks';

/** One member's gift to one fund. */
export function RecordContributionScreen() {
  // Loaded apart from members and funds because the service is optional: the form does not wait
  // for it, and "None" heads the choices whatever this load brings.
  const services = useLoad(religiousServices);
  const { members, funds, defaultFund, whenThere } = useMembersAndFunds();
  // typed carries the values and missing the message of a field that still needs one. Fields
  // marked stays keep their value after a gift is recorded, while amount and reference do not, so
  // the next gift cannot go out with the previous sum by mistake.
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
      hint: '0',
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
    method: { label: 'Method', options: named(METHODS), start: 'cash', stays: true },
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
    // The name comes from the server's answer and the amount from the entry that was sent, so the
    // message holds even if the form has been emptied by then. 1250.5 for Faith Moraa reads "KSh
    // 1,250.50 recorded for Faith Moraa".
    done: ({ member_name }, { amount }) => {
      said('Success', `${money(amount)} recorded${member_name ? ` for ${member_name}` : ''}`);
    },
  });
  // The two optional fields are taken out of typed so that their empty values can be turned into
  // undefined below: "None" has the value 0, which must not go out as a service id, and an
  // untouched reference is left out too.
  const { service_id, reference, ...gift } = typed;
  // A missing field ends in a notice and nothing is sent.
  const submit = () =>
    missing
      ? notice(missing)
      : save.send({
          ...gift,
          service_id: service_id || undefined,
          reference: reference || undefined,
        });
  // The button needs at least one member and one fund, the same condition under which whenThere
  // shows the fields rather than a note. LoadFailure stands outside whenThere, so failing services
  // are reported while the rest of the form stays usable.
  return (
    <Page
      title="Record Contribution"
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

/**
 * Partial, because a method without an entry simply gets no tone of its own in the list.
 */
const METHOD_INKS: Partial<Record<Method, string>> = {
  cash: 'good',
  mpesa: tw.blue600,
  bank_transfer: 'warn',
};

/**
 * The totals come with the answer and are not added up from the rows. useLoad may be called inside
 * the props because it runs on every render, in the same order.
 */
export const TodayScreen = () => (
  <RecordList
    title="Today's Contributions"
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
    row={({ id, member_name, fund_name, amount, method }) => ({
      key: id,
      title: member_name,
      lines: [fund_name],
      right: money(amount),
      rightTone: 'good',
      under: humanize(method),
      underTone: METHOD_INKS[method],
    })}
    empty="No contributions today"
  />
);

export function HistoryScreen() {
  // The chosen period is a parameter of the load below, so picking another one asks for other
  // gifts. Voided gifts remain in that list and are told apart by their pill.
  const [period, periods] = usePeriod(...PERIODS);
  return (
    <RecordList
      title="Contribution History"
      above={periods}
      load={useLoad(religiousGifts, { period })}
      rows={({ contributions }) => contributions}
      row={gift => ({
        ...giftRow(gift.member_name, gift, gift.fund_name),
        pill: { text: gift.state, ink: gift.state === 'voided' ? 'bad' : 'good' },
      })}
      empty="No contributions in this period"
    />
  );
}

/** M-Pesa payments that came without a name. */
export function MpesaMatchingScreen() {
  const receipts = useLoad(religiousUnmatched);
  return (
    <RecordList
      title="M-Pesa Reconciliation"
      line={({ unmatched = [] }) => plural(unmatched.length, 'unmatched transaction')}
      load={receipts}
      rows={({ unmatched }) => unmatched}
      row={({ id, amount, date, reference }) => ({
        key: id,
        title: money(amount),
        lines: [`Ref: ${reference || 'None'}`],
        right: formatDay(date),
      })}
      openLabel="Match to member"
      open={(receipt, onClose) => <Match receipt={receipt} onClose={onClose} />}
      empty="All M-Pesa transactions are matched"
      emptyTone="good"
    />
  );
}

/** One tap on the giver, and the payment is theirs. */
function Match({ receipt: { id }, onClose }: FormProps & { receipt: Receipt }) {
  // With no fund marked as default the first one is taken. funds has to stand before defaultFund
  // in this pattern, since the fallback reads it and destructuring runs from left to right.
  const { members, funds, defaultFund = funds[0]?.value, whenThere } = useMembersAndFunds();
  const [chosen, choose] = useState<number>();
  const match = useSave(religiousMatch, {
    done: ({ member_name }) => {
      said('Matched', member_name && `Matched to ${member_name}`);
      onClose();
    },
  });
  // The picker shows the chosen member just while this payment is being sent. Once sending ends
  // without success it is empty again, and a member can be picked anew.
  return whenThere(
    <Picker
      label="Match to member"
      hint="Search member..."
      most={5}
      options={members}
      value={match.sending(id) ? chosen : undefined}
      onChange={member_id => {
        // There is no separate confirm button, so an emptied choice or a missing fund has to stop
        // here, before anything is sent.
        if (!member_id || !defaultFund) return;
        choose(member_id);
        // The payment's id goes out as contribution_id and also as the key of this sending, the
        // one that match.sending(id) asks about above.
        match.send({ contribution_id: id, member_id, fund_id: defaultFund }, id);
      }}
    />,
  );
}
