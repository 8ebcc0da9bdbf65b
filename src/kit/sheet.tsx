/*
 * Draws a panel that rises from the bottom edge over a dimmed page. It holds no open state: the
 * close button, the overlay and the back step are all given the same `onClose`, and the parent
 * takes the sheet away. The head stays in place while the children scroll beneath it.
 */
import { type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBackStep } from './backStep';
import { Dialogs } from './dialogs';
import { FormPlace } from './drafts/place';
import { Icon } from './icons';
import { useFieldInView } from './keyboard';
import { Overlay } from './overlay';
import { Pressable } from './press';
import { FONT, RADIUS, useTheme } from './theme';

/** A panel over the page. Mount it only while it shows. What a form holds must live outside of it. */
export function Sheet(props: { title: string; onClose: () => void; children: ReactNode }) {
  const theme = useTheme();
  const { title, onClose, children } = props;
  // The bottom inset goes into the scrolled content and not under the panel, so its colour reaches
  // the screen edge while the last field can scroll clear: an inset of 34 gives 54.
  const { bottom, left, right } = useSafeAreaInsets();
  const scroll = useRef<ScrollView>(null);
  useFieldInView(scroll);
  // Fixed at true, since for this component being mounted is being open.
  useBackStep(true, onClose);
  return (
    <Overlay
      onClose={onClose}
      style={[styles.sheetGround, { paddingLeft: left, paddingRight: right }]}
    >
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
          ref={scroll}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.sheetContent, { paddingBottom: 20 + bottom }]}
        >
          <FormPlace name="sheet">{children}</FormPlace>
        </ScrollView>
      </View>
      <Dialogs />
    </Overlay>
  );
}

/**
 * At most 88% high, so a strip of the page stays in sight. `flexShrink` lets a long title wrap and
 * not push the close button out.
 */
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
