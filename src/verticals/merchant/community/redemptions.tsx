import { useState } from 'react';
import {
  Button,
  Choices,
  Loaded,
  Note,
  RecordList,
  type ScreenProps,
  StatGrid,
  Tip,
  useLoad,
  useSave,
} from '../../../kit';
import { communityHonour, communityRedemptions, communityWeek, type Redemption } from './calls';
import { fmtDiamondWorth, moment } from './format';

/** Which discounts the counter owes to members who have paid their diamonds. */
export function RedemptionsScreen({ go }: ScreenProps) {
  const redemptions = useLoad(communityRedemptions);
  const week = useLoad(communityWeek);
  const [tab, setTab] = useState<'todo' | 'all'>('todo');
  const honour = useSave(communityHonour, { reload: redemptions.reload });
  const all = redemptions.data?.redemptions ?? [];
  const todo = all.filter(one => !one.honoured);

  const row = (one: Redemption) => ({
    key: one.id,
    over: one.is_first_visit ? 'First visit' : undefined,
    title: one.member_name,
    lines: [
      one.item_name,
      moment(one.date),
      `${one.diamonds_spent} diamonds spent · ${fmtDiamondWorth(one.diamonds_spent)}`,
      one.honoured ? '✓ Given' : undefined,
    ],
    right: `Give KSh ${one.shillings_saved} off`,
    rightTone: 'good',
    actions: one.honoured
      ? []
      : [
          {
            label: 'I gave this discount',
            busyLabel: 'Saving…',
            busy: honour.sending(one.id),
            onPress: () => honour.send({ redemption_id: one.id }, one.id),
          },
        ],
  });

  return (
    <RecordList
      title="Redemptions"
      above={
        <>
          <Loaded load={week}>
            {answer => (
              <StatGrid
                stats={[
                  { label: 'Redemptions', value: answer.redemption_count ?? 0, sub: 'This week' },
                  { label: 'Discounts given', value: `KSh ${answer.shillings_given ?? 0}` },
                  {
                    label: 'New / returning',
                    value: `${answer.new_customers ?? 0}/${answer.returning_customers ?? 0}`,
                  },
                ]}
              />
            )}
          </Loaded>
          <Tip
            title="You do not confirm anything"
            body="The member scans your counter QR and confirms on their own phone — their diamonds are already deducted. This list tells you what discount to give. Never act on what a member shows you on their screen; act on this."
          />
          <Button secondary label="Show my counter QR" onPress={() => go('community-qr')} />
        </>
      }
      load={redemptions}
      rows={() => (tab === 'todo' ? todo : all)}
      head={() => (
        <Choices
          quiet
          label="Which redemptions"
          value={tab}
          onChange={setTab}
          options={[
            { value: 'todo', label: `To give (${todo.length})` },
            { value: 'all', label: `All (${all.length})` },
          ]}
        />
      )}
      row={row}
      empty={
        all.length
          ? 'Nothing waiting. Every redemption has been given.'
          : [
              'No redemptions yet',
              'Members redeem by scanning the QR code on your counter. Print it and put it where they pay.',
            ]
      }
      below={
        <Note>
          Marking one as given is your own record — it does not change anything for the member. If
          you believe a redemption was not genuine, the member can report it from their history and
          an admin will review it.
        </Note>
      }
    />
  );
}
