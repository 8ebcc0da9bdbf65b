import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** Keeps something as it is while another thing stands in its place. */
export const Behind = ({ hidden, children }: { hidden: boolean; children: ReactNode }) => (
  <View aria-hidden={hidden} style={hidden ? styles.hidden : styles.fill}>
    {children}
  </View>
);

const styles = StyleSheet.create({ fill: { flex: 1 }, hidden: { display: 'none' } });
