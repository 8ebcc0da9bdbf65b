/*
 * Keeps the book of savings groups: a list with a form for new groups, and a screen for one group
 * where members are marked paid or unpaid. Both screens load the same list of groups, and the
 * second picks its group by id. The server decides when a round is complete; its answer to a mark
 * says which round has ended and which is open.
 */
import {
  FormButtons,
  type FormProps,
  join,
  money,
  Note,
  plural,
  RecordList,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  said,
  useFields,
  useLoad,
  useSave,
} from '../../kit';
import {
  type Member,
  merchantAddMember,
  merchantContribute,
  merchantCreateGroup,
  merchantSavings,
} from './calls';

/** The savings groups whose book the shop keeps. */
export function SavingsScreen({ go }: ScreenProps) {
  const groups = useLoad(merchantSavings);
  return (
    <RecordList
      title="Savings groups"
      failed="Could not load your savings groups"
      add={{
        label: 'Create group',
        form: close => <GroupForm onClose={close} />,
      }}
      load={groups}
      empty="No savings groups yet."
      row={group => ({
        key: group.id,
        title: group.name,
        lines: [`${group.member_count} members · KSh ${group.amount} ${group.frequency}`],
        // Only the id goes along; the group's screen loads the rest itself.
        onPress: () => go('savings-detail', { id: group.id }),
      })}
    />
  );
}

function GroupForm({ onClose }: FormProps) {
  const { fields, typed, isReadable, form } = useFields({
    name: { label: 'Group name', hint: 'Soko Traders' },
    amount: { label: 'Contribution amount', kind: 'amount', hint: '0', ifEmpty: 0 },
    frequency: {
      label: 'Frequency',
      options: [
        { value: 'weekly', label: 'Weekly' },
        { value: 'daily', label: 'Daily' },
      ],
      start: 'weekly',
      stays: true,
    },
  });
  const save = useSave(merchantCreateGroup, { form, done: onClose });
  // An empty amount reads as 0 and so fails the same check as a typed 0. Without a group the
  // button has nothing to send.
  const group = isReadable && typed.name && typed.amount > 0 && typed;
  return (
    <>
      <SectionLabel>New savings group</SectionLabel>
      {fields}
      <FormButtons label="Create" {...save.button(group)} onCancel={onClose} />
    </>
  );
}

/** One group: who has paid in this round, and who takes the pot. */
export function SavingsGroupScreen({ id }: ScreenProps & { id: number }) {
  const groups = useLoad(merchantSavings);
  const group = groups.data?.find(one => one.id === id);
  // The defaults let the page be drawn before the list has loaded, or when no group has this id.
  const { amount = 0, members = [] } = group ?? {};
  const contribute = useSave(merchantContribute, {
    refused: 'That did not save.',
    // The second argument is the request that was sent, which tells marking from unmarking. A
    // completed round comes first: with `cycle` 3 and `current_cycle` 4 it says "Everyone has paid
    // round 3. Round 4 is open."
    done: ({ cycle_complete, cycle, current_cycle }, { unpay }) =>
      said(
        cycle_complete
          ? `Everyone has paid round ${cycle}. Round ${current_cycle} is open.`
          : unpay
            ? 'Marked unpaid.'
            : 'Marked paid.',
      ),
  });
  // One button for both directions: for a member who has paid it sends `unpay: true`, and
  // otherwise `unpay` is undefined, which JSON leaves out. While a mark is being sent, the buttons
  // of the other members have nothing to send either.
  const mark = ({ id: member_id, paid_this_cycle }: Member) => ({
    label: paid_this_cycle ? 'Paid ✓' : 'Mark paid',
    secondary: !paid_this_cycle,
    // The last to pay opens the next round, and the others would be marked there.
    ...contribute.button(
      !contribute.sending() && {
        group_id: id,
        member_id,
        amount,
        unpay: paid_this_cycle ? true : undefined,
      },
      member_id,
    ),
  });
  // The rows come from the chosen group, not from the loaded answer, which holds the other groups
  // too. A member without a name is listed by phone number, and a group whose round is 0 or
  // missing shows as round 1.
  return (
    <RecordList
      title={group?.name ?? 'Savings group'}
      failed="Could not load this group"
      add={{
        label: 'Add member',
        form: close => <MemberForm groupId={id} onClose={close} />,
      }}
      load={groups}
      head={() =>
        group ? (
          <StatGrid
            stats={[
              { label: 'Contribution', value: `KSh ${amount}`, sub: group.frequency, tone: 'good' },
              {
                label: `Round ${group.current_cycle || 1}`,
                value: `${group.paid_count ?? 0} of ${members.length} paid`,
              },
              { label: 'Collected', value: money(group.collected_this_cycle), tone: 'good' },
            ]}
          />
        ) : null
      }
      rows={() => members}
      row={member => ({
        key: member.id,
        title: `#${member.position} ${member.name || member.phone}${
          member.id === group?.payout_member_id ? '  ·  takes this round' : ''
        }`,
        lines: [
          join(
            member.phone,
            member.cycles_paid?.length && `paid ${plural(member.cycles_paid.length, 'round')}`,
          ),
        ],
        actions: [mark(member)],
      })}
      below={
        <Note>
          Pelivox records this chama. It does not hold the money — the cash stays with whoever your
          group already trusts to keep it.
        </Note>
      }
    />
  );
}

function MemberForm({ groupId, onClose }: FormProps & { groupId: number }) {
  const { fields, typed, form } = useFields({
    name: { label: 'Member name', kind: 'name', hint: 'Grace Wambui' },
    phone: { label: 'Phone number', kind: 'phone', hint: '0722 000 000' },
  });
  const save = useSave(merchantAddMember, {
    form,
    refused: 'Could not add that member.',
    done: onClose,
  });
  // The phone number is required and the name is not, which is why the rows above can fall back on
  // the number.
  const member = typed.phone && { group_id: groupId, ...typed };
  return (
    <>
      <SectionLabel>Add member</SectionLabel>
      {fields}
      <FormButtons label="Add" {...save.button(member)} onCancel={onClose} />
    </>
  );
}
