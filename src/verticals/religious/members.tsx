/*
 * Shows the member register, one member's profile, and the form that adds or edits a member. The
 * register links to the profile by memberId, the profile opens the form with the same id, and the
 * form returns to the register when it closes. Whether that id is present decides between editing
 * and adding, from the title down to the id that is sent with the save.
 */
import { initialsOf } from '../../core/staff';
import {
  Button,
  ButtonRow,
  choicesOf,
  EntryForm,
  Field,
  FormCard,
  formatDay,
  humanize,
  join,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  Ticks,
  tickedOf,
  tw,
  useDraft,
  useLoad,
  useSearch,
} from '../../kit';
import {
  type MemberEntry,
  religiousGroups,
  religiousMember,
  religiousMemberSave,
  religiousMembers,
  STATUSES,
} from './calls';
import { giftRow, named } from './looks';

/**
 * Statuses without an entry here, such as "active", are shown as 'good' by the register.
 */
const INKS: Record<string, string> = { inactive: 'bad', visitor: tw.blue600 };
const DATE = { day: 'numeric', month: 'short', year: 'numeric' } as const;

/** 1,500 reads "KSh 1.5k". */
const shortMoney = (amount = 0) =>
  amount < 1000 ? `KSh ${amount}` : `KSh ${(amount / 1000).toFixed(amount % 1000 ? 1 : 0)}k`;

/**
 * The server does the searching, so the list's own search is switched off and the box from
 * useSearch stands above it. Amounts are shortened to fit the row: 950 stays "KSh 950", 2,000
 * becomes "KSh 2k". A member who comes without total_given gets no amount at all, which is
 * different from a total of 0.
 */
export function MembersScreen({ go, link }: ScreenProps) {
  const [wanted, search] = useSearch('Search by name or phone...');
  // An empty box sends undefined, not an empty search text.
  const members = useLoad(religiousMembers, { search: wanted || undefined });
  // The count in the title is the answer's total, which need not equal the number of rows, and is
  // left out until there is an answer.
  return (
    <RecordList
      title={members.data ? `Members (${members.data.total ?? 0})` : 'Members'}
      action={<Button small label="+ Add" onPress={() => go('add-member')} />}
      search={false}
      above={search}
      load={members}
      rows={({ members }) => members}
      row={({ id, name, phone, group_names, status, total_given }) => ({
        key: id,
        lead: initialsOf({ name }),
        title: name,
        lines: [phone || 'No phone', group_names],
        right: total_given === undefined ? undefined : shortMoney(total_given),
        pill: { text: humanize(status), ink: INKS[status] ?? 'good' },
        onPress: link('member-profile', { memberId: id }),
      })}
      empty={
        wanted ? `Nobody found for "${wanted}"` : 'No members yet. Tap + to add the first member.'
      }
    />
  );
}

type MemberProps = ScreenProps & { memberId: number };

export function MemberFormScreen({ memberId, goInstead }: ScreenProps & { memberId?: number }) {
  const close = () => goInstead('member-register');
  // Hooks must run on every render, so the load is called for a new member too, with null where
  // the id would be.
  const member = useLoad(religiousMember, memberId ? { id: memberId } : null);
  // MemberFields appears only after the stored member has loaded, because it takes its starting
  // values from that record. The id is set after the spread, so the id that was opened is the one
  // that gets saved.
  return (
    <Page title={memberId ? 'Edit Member' : 'Add Member'}>
      {memberId ? (
        <Loaded load={member}>
          {stored => <MemberFields member={{ ...stored, id: memberId }} onClose={close} />}
        </Loaded>
      ) : (
        <MemberFields onClose={close} />
      )}
    </Page>
  );
}

function MemberFields({ member, onClose }: { member?: Partial<MemberEntry>; onClose: () => void }) {
  const all = useLoad(religiousGroups);
  // Groups and notes are not among EntryForm's fields, so they live in this draft and are merged
  // into the entry when it is sent. The draft's form is handed to EntryForm, which ties the two
  // together.
  const { entry, bind, form } = useDraft(
    { group_ids: member?.group_ids ?? [], notes: member?.notes ?? '' },
    member?.id,
  );
  // The draft is spread after the typed fields, the notes are trimmed, and id stays undefined for
  // a new member. The groups have a Loaded of their own, so the other fields can be filled while
  // they are still on their way.
  return (
    <FormCard>
      <EntryForm
        fields={{
          first_name: { label: 'First name *', kind: 'name', need: 'First name is required' },
          last_name: { label: 'Last name *', kind: 'name', need: 'Last name is required' },
          phone: { label: 'Phone', kind: 'phone', hint: '07XX XXX XXX' },
          email: { label: 'Email', kind: 'email', hint: 'name@example.com' },
          status: { label: 'Status', options: named(STATUSES), start: 'active' },
        }}
        record={member}
        form={form}
        call={religiousMemberSave}
        entry={typed => ({ ...typed, ...entry, notes: entry.notes.trim(), id: member?.id })}
        button="Save"
        done={() => ['Success', member ? 'Member updated' : 'Member added']}
        onClose={onClose}
      >
        <Loaded load={all}>
          {({ groups = [] }) => {
            // Without any groups there is nothing to tick, and the whole block is left out, label
            // included.
            const options = choicesOf(groups);
            return options.length ? (
              <Ticks
                label="Groups"
                options={options}
                value={tickedOf(options, entry.group_ids)}
                onChange={bind('group_ids').onChange}
              />
            ) : null;
          }}
        </Loaded>
        <Field label="Notes" kind="note" hint="Optional notes" {...bind('notes')} />
      </EntryForm>
    </FormCard>
  );
}

export function MemberProfileScreen({ memberId, go }: MemberProps) {
  const member = useLoad(religiousMember, { id: memberId });
  // The counts are the lengths of the lists in the answer, 0 where a list is absent. Each gift is
  // titled by its fund, since the giver is the same throughout, and so giftRow gets no third
  // argument.
  return (
    <Page title={member.data?.name ?? 'Member'}>
      <Loaded load={member}>
        {({ phone, email, status, join_date, total_given, contributions = [], pledges }) => (
          <>
            <Rows
              rows={[
                {
                  title: join(phone || 'No phone', email),
                  lines: [
                    join(
                      `Status: ${status}`,
                      `Joined: ${join_date ? formatDay(join_date, DATE) : 'N/A'}`,
                    ),
                  ],
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Total given', value: money(total_given), tone: 'good' },
                { label: 'Contributions', value: contributions.length },
                { label: 'Pledges', value: pledges?.length ?? 0 },
              ]}
            />
            <ButtonRow>
              <Button
                label="Giving statement"
                onPress={() => go('giving-statement', { memberId })}
              />
              <Button secondary label="Edit" onPress={() => go('add-member', { memberId })} />
            </ButtonRow>
            <Rows
              label="Recent contributions"
              rows={contributions.map(gift => giftRow(gift.fund_name, gift))}
              empty="No contributions yet"
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
