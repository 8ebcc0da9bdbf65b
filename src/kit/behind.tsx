import { createContext, type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';

const Hidden = createContext(false);

/** True behind something else: a panel, which lies over the whole window, must step aside by itself. */
export const useHidden = () => useContext(Hidden);

/** Keeps something as it is while another thing stands in its place. */
export function Behind({ hidden, children }: { hidden: boolean; children: ReactNode }) {
  const outer = useHidden();
  return (
    <Hidden.Provider value={hidden || outer}>
      <View aria-hidden={hidden} style={hidden ? styles.hidden : styles.fill}>
        {children}
      </View>
    </Hidden.Provider>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, hidden: { display: 'none' } });
