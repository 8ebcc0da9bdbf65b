/*
 * Shows one strip that sums up the outbox and, where there is something to do, acts as a button.
 * The status decides the text, the colours and the press together: entries to look at come before
 * waiting ones, then a save underway, then "All saved". Pressing leads to the screen that can mend
 * the first listed entry, or starts a flush when entries merely wait.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { formatTime, notice, Pressable, readOpen, type ScreenTable, useTheme } from '../../kit';
import { flushQueue } from './queue';
import { useSyncStatus } from './useSync';

interface SyncBannerProps {
  go: (key: string) => void;
  screens: ScreenTable;
}

/**
 * Says under the header what still waits. "All saved" stands only above forms that save through the
 * outbox: of others it knows nothing.
 */
export function SyncBanner({ go, screens }: SyncBannerProps) {
  const theme = useTheme();
  const { queueLength, saving, rejected, shouldNag, lastSync, forms } = useSyncStatus();
  const [sending, setSending] = useState(false);

  const send = async () => {
    setSending(true);
    const { synced, remaining } = await flushQueue();
    setSending(false);
    if (synced) readOpen();
    // This is counted after the flush, so entries without an answer are in it, while refused ones
    // are not.
    if (remaining)
      notice(
        'Still waiting',
        'Nothing is lost. It is sent by itself as soon as the server can be reached.',
      );
  };

  // The oldest entry decides where a press leads. If it names no screen, or one that isn't in the
  // table, the list of rejected entries opens instead.
  const { screen = '' } = rejected[0] ?? {};
  const fix = () => go(screens[screen] ? screen : 'rejected');
  /** The open form shows it by itself. */
  const isHere = Boolean(screen) && forms.includes(screen);

  // The list also holds entries that were never refused, such as those without an answer. One real
  // refusal is enough for the word "rejected".
  const isRefused = rejected.some(({ reason }) => reason);
  const pending = queueLength > 0 || rejected.length > 0;
  // When the open form is the one that can mend the entry, the strip only informs and can't be
  // pressed.
  const leads = pending && !isHere;
  if (!pending && !forms.length) return null;
  const waiting = sending ? 'Sending...' : `Waiting to sync · ${queueLength}`;
  const saved = `All saved${lastSync ? ` · as of ${formatTime(lastSync)}` : ''}`;
  // With one refused and four waiting it reads "1 rejected · tap to fix", and the four go
  // unmentioned until that one is dealt with.
  const text = rejected.length
    ? `${rejected.length} ${isRefused ? 'rejected' : 'to look at'}${leads ? ' · tap to fix' : ''}`
    : pending
      ? waiting
      : saving
        ? 'Saving...'
        : saved;
  const isSaved = !pending && !saving;
  const look = isSaved
    ? { backgroundColor: theme.goodBg, borderColor: theme.goodLine }
    : { backgroundColor: theme.surf2, borderColor: theme.line };
  return (
    <Pressable
      role={leads ? 'button' : 'status'}
      disabled={!leads || sending}
      onPress={rejected.length ? fix : send}
      style={[styles.strip, look]}
    >
      <View style={[styles.dot, { backgroundColor: isSaved ? theme.good : theme.faint }]} />
      <Text style={[styles.text, { color: isSaved ? theme.good : theme.dim }]}>
        {text}
        {shouldNag ? ' · queue is old!' : ''}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 20,
    paddingVertical: 8,
    borderBottomWidth: 1,
  },
  dot: { width: 8, height: 8, borderRadius: 4 },
  text: { fontSize: 12.5, fontWeight: '700' },
});
