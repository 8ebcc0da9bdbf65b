/*
 * Draws an icon button that starts the refresh from `useRefresh` and tells, by its colour and by
 * `aria-busy`, that one is running.
 */
import { StyleSheet } from 'react-native';
import { Icon } from '../icons';
import { Pressable } from '../press';
import { useTheme } from '../theme';
import { useRefresh } from '../useLoad';

/** Browsers have no pull-to-refresh with a mouse. */
export function RefreshButton() {
  const theme = useTheme();
  const { refresh, refreshing } = useRefresh();
  return (
    <Pressable
      role="button"
      aria-label="Refresh"
      aria-busy={refreshing}
      onPress={refresh}
      style={styles.refresh}
    >
      <Icon name="refresh" size={18} color={refreshing ? theme.p600 : theme.faint} />
    </Pressable>
  );
}

/**
 * The box is larger than the 18-point icon, so there is more to hit than the drawing.
 */
const styles = StyleSheet.create({
  refresh: { width: 36, height: 44, alignItems: 'center', justifyContent: 'center' },
});
