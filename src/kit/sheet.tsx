import type { ReactNode } from 'react';
import { Modal, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useBackStep } from './backStep';
import { useHidden } from './behind';
import { Dialogs } from './dialogs';
import { Icon } from './icons';
import { Pressable } from './press';
import { FONT, RADIUS, useTheme } from './theme';

/** A panel over the page. Mount it only while it shows. What a form holds must live outside of it. */
export function Sheet(props: { title: string; onClose: () => void; children: ReactNode }) {
  const theme = useTheme();
  const { title, onClose, children } = props;
  const hidden = useHidden();
  useBackStep(true, onClose);
  return (
    <Modal transparent visible={!hidden} animationType="fade" onRequestClose={onClose}>
      <View style={styles.sheetGround}>
        <View
          role="dialog"
          aria-label={title}
          style={[styles.sheet, { backgroundColor: theme.surf }]}
        >
          <View style={styles.sheetHead}>
            <Text role="heading" style={[styles.sheetTitle, { color: theme.ink }]}>
              {title}
            </Text>
            <Pressable role="button" aria-label="Close" onPress={onClose} hitSlop={12}>
              <Icon name="close" size={22} color={theme.dim} />
            </Pressable>
          </View>
          <ScrollView
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={styles.sheetContent}
          >
            {children}
          </ScrollView>
        </View>
      </View>
      <Dialogs />
    </Modal>
  );
}

const styles = StyleSheet.create({
  sheetGround: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0,0,0,0.4)' },
  sheet: {
    maxHeight: '88%',
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    borderTopLeftRadius: RADIUS['3xl'],
    borderTopRightRadius: RADIUS['3xl'],
  },
  sheetHead: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    padding: 20,
    paddingBottom: 4,
  },
  sheetTitle: { flexShrink: 1, fontSize: FONT['2xl'], fontWeight: '800' },
  sheetContent: { padding: 20, gap: 16 },
});
