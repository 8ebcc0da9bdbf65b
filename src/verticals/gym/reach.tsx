import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  Field,
  join,
  Loaded,
  Pill,
  type PillLook,
  type RowAction,
  Rows,
  useLoad,
  usePause,
  useSave,
  Waiting,
} from '../../kit';
import { gymMemberSearch, gymRemind } from './calls';

/** "Send reminder" on a member's row; once sent, it stays so while the screen is open. */
export function useReminders(channel?: 'sms') {
  const [reminded, setReminded] = useState<number[]>([]);
  const save = useSave(gymRemind, {
    refused: 'Could not send the reminder',
    done: (_, { member_id }) => setReminded(ids => [...ids, member_id]),
  });
  return ({ id }: { id: number }): RowAction =>
    reminded.includes(id)
      ? { label: channel ? 'Sent' : 'Reminded ✓', disabled: true, onPress: () => {} }
      : {
          label: 'Send reminder',
          busyLabel: 'Sending...',
          ...save.button({ member_id: id, channel }, id),
        };
}

interface MemberSearchProps {
  /** Whoever was picked is being saved: the next one waits. */
  busy: boolean;
  onPick: (id: number) => void;
}

/** Finds a member and hands them over at a tap. */
export function MemberSearch({ busy, onPick }: MemberSearchProps) {
  const [text, setText] = useState('');
  const wanted = usePause(text.trim());
  const found = useLoad(gymMemberSearch, wanted.length > 1 && !busy ? { query: wanted } : null);
  return (
    <>
      <Field autoFocus kind="search" label="Search member..." value={text} onChange={setText} />
      {busy ? <Waiting label="Saving..." /> : null}
      <Loaded load={found}>
        {({ members = [] }) => (
          <Rows
            empty={`Nobody found for "${wanted}"`}
            rows={members.map(member => ({
              key: member.id,
              title: member.name,
              lines: [join(member.member_number, member.phone)],
              onPress: () => onPick(member.id),
            }))}
          />
        )}
      </Loaded>
    </>
  );
}

/** What the colours above it mean. */
export const Legend = ({ of }: { of: PillLook[] }) => (
  <View style={styles.legend}>
    {of.map(look => (
      <Pill key={look.text} {...look} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  legend: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
