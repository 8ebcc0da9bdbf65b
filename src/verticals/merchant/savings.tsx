import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  join,
  money,
  Note,
  plural,
  RecordList,
  readAmount,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import {
  type Member,
  merchantAddMember,
  merchantContribute,
  merchantCreateGroup,
  merchantSavings,
  type SavingsGroup,
} from './calls';

/** The savings groups whose book the shop keeps. */
export function SavingsScreen({ go }: ScreenProps) {
  const groups = useLoad(merchantSavings);
  return (
    <RecordList
      title="Savings groups"
      add={{
        label: 'Create group',
        form: close => <GroupForm reload={groups.reload} onClose={close} />,
      }}
      load={groups}
      empty="No savings groups yet."
      row={group => ({
        key: group.id,
        title: group.name,
        lines: [`${group.member_count} members · KSh ${group.amount} ${group.frequency}`],
        onPress: () => go('savings-detail', { id: group.id }),
      })}
    />
  );
}

function GroupForm({ reload, onClose }: FormProps) {
  const { entry, bind } = useDraft({
    name: '',
    amount: '',
    frequency: 'weekly' as SavingsGroup['frequency'],
  });
  const save = useSave(merchantCreateGroup, { reload, done: onClose });
  const name = entry.name.trim();
  const amount = readAmount(entry.amount, 0);
  const ready = name && isValid(amount) && amount > 0;
  return (
    <>
      <SectionLabel>New savings group</SectionLabel>
      <Field label="Group name" hint="Soko Traders" {...bind('name')} />
      <Field label="Contribution amount" kind="amount" hint="0" {...bind('amount')} />
      <Choices
        label="Frequency"
        options={[
          { value: 'weekly', label: 'Weekly' },
          { value: 'daily', label: 'Daily' },
        ]}
        {...bind('frequency')}
      />
      <FormButtons
        label="Create"
        disabled={!ready}
        busy={save.sending()}
        onPress={() => ready && save.send({ name, amount, frequency: entry.frequency })}
        onCancel={onClose}
      />
    </>
  );
}

/** One group: who has paid in this round, and who takes the pot. */
export function SavingsGroupScreen({ id }: ScreenProps & { id: number }) {
  const groups = useLoad(merchantSavings);
  const group = groups.data?.find(one => one.id === id);
  const { amount = 0, members = [] } = group ?? {};
  const contribute = useSave(merchantContribute, {
    refused: 'That did not save.',
    reload: groups.reload,
    done: ({ cycle_complete, cycle, current_cycle }, { unpay }) =>
      said(
        cycle_complete
          ? `Everyone has paid round ${cycle}. Round ${current_cycle} is open.`
          : unpay
            ? 'Marked unpaid.'
            : 'Marked paid.',
      ),
  });
  const mark = ({ id: member_id, paid_this_cycle }: Member) => ({
    label: paid_this_cycle ? 'Mark unpaid' : 'Mark paid',
    disabled: contribute.sending(),
    onPress: () =>
      contribute.send(
        { group_id: id, member_id, amount, unpay: paid_this_cycle ? true : undefined },
        member_id,
      ),
  });
  return (
    <RecordList
      title={group?.name ?? 'Savings group'}
      add={{
        label: 'Add member',
        form: close => <MemberForm groupId={id} reload={groups.reload} onClose={close} />,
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
      empty="No members yet"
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
        pill: member.paid_this_cycle
          ? { text: 'Paid ✓', ink: 'good', fill: 'goodBg', line: 'goodLine' }
          : undefined,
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

function MemberForm({ groupId, reload, onClose }: FormProps & { groupId: number }) {
  const { entry, bind } = useDraft({ name: '', phone: '' });
  const save = useSave(merchantAddMember, {
    refused: 'Could not add that member.',
    reload,
    done: onClose,
  });
  const [name, phone] = [entry.name.trim(), entry.phone.trim()];
  return (
    <>
      <SectionLabel>Add member</SectionLabel>
      <Field label="Member name" kind="name" hint="Grace Wambui" {...bind('name')} />
      <Field label="Phone number" kind="phone" hint="0722 000 000" {...bind('phone')} />
      <FormButtons
        label="Add"
        disabled={!phone}
        busy={save.sending()}
        onPress={() => save.send({ group_id: groupId, name, phone })}
        onCancel={onClose}
      />
    </>
  );
}
