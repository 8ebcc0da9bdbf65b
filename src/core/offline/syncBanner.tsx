import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { brand, colors, formatTime, notice, Pressable, readOpen, shell } from '../../kit';
import { flushQueue } from './queue';
import { useSyncStatus } from './useSync';

/** Says under the header whether everything is saved. */
export function SyncBanner({ go }: { go: (key: string) => void }) {
  const { queueLength, rejected, shouldNag, lastSync } = useSyncStatus();
  const [sending, setSending] = useState(false);

  const send = async () => {
    setSending(true);
    const { synced, remaining } = await flushQueue();
    setSending(false);
    if (synced) readOpen();
    if (remaining)
      notice(
        'Still waiting',
        'Nothing is lost. It is sent by itself as soon as the server can be reached.',
      );
  };

  const pending = queueLength > 0 || rejected.length > 0;
  const waiting = sending ? 'Sending...' : `Waiting to sync · ${queueLength}`;
  const saved = `All saved${lastSync ? ` · as of ${formatTime(lastSync)}` : ''}`;
  const text = rejected.length
    ? `${rejected.length} rejected · tap to fix`
    : pending
      ? waiting
      : saved;
  return (
    <Pressable
      role={pending ? 'button' : 'status'}
      disabled={!pending || sending}
      onPress={() => (rejected.length ? go('rejected') : send())}
      style={[styles.strip, pending && styles.pending]}
    >
      <View style={[styles.dot, pending && styles.pendingDot]} />
      <Text style={[styles.text, pending && styles.pendingText]}>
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
    backgroundColor: brand.washGreen,
    borderColor: shell.accentPale,
  },
  pending: { backgroundColor: shell.groundAlt2, borderColor: shell.borderMuted },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.primary },
  pendingDot: { backgroundColor: shell.textFaint },
  text: { fontSize: 12.5, fontWeight: '700', color: colors.deep },
  pendingText: { color: shell.textBody },
});
