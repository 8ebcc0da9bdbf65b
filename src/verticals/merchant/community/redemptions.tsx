/*
 * Shows the counter which discounts are still to be given and lets staff mark them as given. The
 * list of redemptions drives the tabs, the rows and the wording of the empty state, while the
 * week's figures come from a load of their own and sit above the list. Marking a row sends its id,
 * and the honoured flag on the record then decides whether the row shows a button or a pill.
 */
import {
  Button,
  Loaded,
  Note,
  RecordList,
  type ScreenProps,
  StatGrid,
  Tip,
  useChoice,
  useLoad,
  useSave,
} from '../../../kit';
import { communityHonour, communityRedemptions, communityWeek } from './calls';
import { fmtDiamondWorth, ksh, moment } from './format';

/** Which discounts the counter owes to members who have paid their diamonds. */
export function RedemptionsScreen({ go }: ScreenProps) {
  const redemptions = useLoad(communityRedemptions);
  // Kept apart from the redemptions so that a failure here shows its own message and does not take
  // the list with it.
  const week = useLoad(communityWeek);
  const honour = useSave(communityHonour);
  // Empty until the load answers, so both tab counts start at 0.
  const all = redemptions.data?.redemptions ?? [];
  // A record without the honoured flag counts as still to be given, so a missing value leaves the
  // discount on the list instead of hiding it.
  const todo = all.filter(one => !one.honoured);
  // Gives the chosen key along with the tabs to draw. With four redemptions, one of them not yet
  // given, the labels read "To give (1)" and "All (4)".
  const [tab, tabs] = useChoice(
    'todo',
    { todo: `To give (${todo.length})`, all: `All (${all.length})` },
    'Which redemptions',
  );
  // The empty text depends on the full list, not on the chosen tab. If there are redemptions but
  // no rows, the tab must be the one to give and everything in it is done. With no redemptions at
  // all, the text explains how members redeem.
  return (
    <RecordList
      title="Redemptions"
      above={
        <>
          <Loaded load={week} failed="Could not load this week">
            {answer => (
              <StatGrid
                label="This week"
                stats={[
                  { label: 'Redemptions', value: answer.redemption_count ?? 0 },
                  { label: 'Discounts given', value: ksh(answer.shillings_given) },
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
      head={() => tabs}
      rows={() => (tab === 'todo' ? todo : all)}
      row={one => ({
        key: one.id,
        over: one.is_first_visit ? 'First visit' : undefined,
        title: one.member_name,
        lines: [
          one.item_name,
          moment(one.date),
          `${one.diamonds_spent} diamonds spent · ${fmtDiamondWorth(one.diamonds_spent)}`,
        ],
        right: `Give ${ksh(one.shillings_saved)} off`,
        rightTone: 'good',
        pill: one.honoured ? { text: '✓ Given', ink: 'good' } : undefined,
        actions: [
          !one.honoured && {
            label: 'I gave this discount',
            busyLabel: 'Saving…',
            ...honour.button({ redemption_id: one.id }, one.id),
          },
        ],
      })}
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
