/*
 * Makes pledges and shows how well they are kept. The form waits for members and funds through
 * whenThere and goes on to the active pledges when it closes. Both lists show sums that come with
 * the answer: the first covers the active pledges, including those on track, the second those that
 * are behind. Nothing is calculated here beyond choosing a text or a tone.
 */
import {
  Button,
  EntryForm,
  FormCard,
  formatDay,
  join,
  money,
  owedTone,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  titled,
  today,
  useLoad,
  words,
} from '../../kit';
import { FREQUENCIES, religiousBehind, religiousPledge, religiousPledges } from './calls';
import { useMembersAndFunds } from './lists';
import { named } from './looks';

export function CreatePledgeScreen({ goInstead }: ScreenProps) {
  // The default fund is deliberately not taken over here: unlike in the gift form, the fund has no
  // start value and must be picked.
  const { members, funds, whenThere } = useMembersAndFunds();
  // The required fields share one message, so the notice does not tell which of them is empty.
  // Frequency needs none because it starts as monthly. Fund labels pass through titled for
  // display, while the value that gets sent stays the fund's id.
  return (
    <Page title="Create Pledge">
      {whenThere(
        <FormCard>
          <EntryForm
            fields={{
              member_id: {
                label: 'Member *',
                options: members,
                hint: 'Search...',
                need: 'All fields required',
              },
              fund_id: {
                label: 'Fund *',
                options: funds.map(fund => ({ ...fund, label: titled(fund.label) })),
                need: 'All fields required',
                stays: true,
              },
              amount: {
                label: 'Amount (KSh) *',
                kind: 'amount',
                hint: '0',
                need: 'All fields required',
                zero: true,
              },
              frequency: {
                label: 'Frequency',
                options: named(FREQUENCIES),
                start: 'monthly',
                stays: true,
              },
              start_date: {
                label: 'Start date',
                kind: 'day',
                start: today(),
                need: 'All fields required',
                stays: true,
              },
            }}
            call={religiousPledge}
            button="Create pledge"
            busyLabel="Creating..."
            done={() => ['Success', 'Pledge created']}
            onClose={() => goInstead('active-pledges')}
          />
        </FormCard>,
      )}
    </Page>
  );
}

/**
 * Anything above 0 outstanding counts as behind: 500 reads "KSh 500 behind", while 0 reads "On
 * track". The amount in the line below the name is the one that goes with the frequency, not what
 * is owed. Without a summary the heading figures are dropped and the list still shows.
 */
export const ActivePledgesScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Active Pledges"
    action={<Button small label="Create pledge" onPress={() => go('create-pledge')} />}
    load={useLoad(religiousPledges)}
    head={({ summary }) =>
      summary ? (
        <StatGrid
          stats={[
            { label: 'Pledged', value: money(summary.total_pledged) },
            { label: 'Collected', value: money(summary.total_collected) },
            { label: 'Outstanding', value: money(summary.outstanding) },
          ]}
        />
      ) : null
    }
    rows={({ pledges }) => pledges}
    row={({ id, member_name, fund_name, frequency, amount, outstanding, total_collected }) => ({
      key: id,
      title: member_name,
      lines: [join(fund_name, words(frequency), money(amount))],
      right: outstanding > 0 ? `${money(outstanding)} behind` : 'On track',
      rightTone: owedTone(outstanding),
      under: `${money(total_collected)} collected`,
    })}
    empty="No active pledges"
  />
);

/**
 * The heading is hidden only when the total is undefined, so a total of 0 is still shown. The same
 * goes for days_behind: 0 gives "0d since last", and undefined gives no line. A pledge without a
 * last contribution date reads "Last: Never".
 */
export const OutstandingPledgesScreen = () => (
  <RecordList
    title="Outstanding Pledges"
    load={useLoad(religiousBehind)}
    head={({ total_outstanding }) =>
      total_outstanding === undefined ? null : (
        <StatGrid
          stats={[{ label: 'Total outstanding', value: money(total_outstanding), tone: 'bad' }]}
        />
      )
    }
    rows={({ pledges }) => pledges}
    row={({ id, member_name, fund_name, outstanding, last_contribution_date, days_behind }) => ({
      key: id,
      title: member_name,
      lines: [
        join(
          fund_name,
          `Last: ${last_contribution_date ? formatDay(last_contribution_date) : 'Never'}`,
        ),
      ],
      right: money(outstanding),
      rightTone: 'bad',
      under: days_behind === undefined ? undefined : `${days_behind}d since last`,
    })}
    empty="All pledges are on track"
    emptyTone="good"
  />
);
