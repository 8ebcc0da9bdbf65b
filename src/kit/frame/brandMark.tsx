/*
 * Draws a mark of four coloured squares, two by two, each with its outer corner rounder than the
 * others.
 */
import { StyleSheet, View } from 'react-native';
import { colors, shell } from '../tokens';

const SQUARES = [
  { backgroundColor: colors.primary, borderTopLeftRadius: 5 },
  { backgroundColor: shell.accentSoft, borderTopRightRadius: 5 },
  { backgroundColor: shell.accentSoft, borderBottomLeftRadius: 5 },
  { backgroundColor: colors.deep, borderBottomRightRadius: 5 },
];

export function BrandMark() {
  return (
    <View style={styles.mark}>
      {SQUARES.map((square, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: four fixed squares
        <View key={i} style={[styles.square, square]} />
      ))}
    </View>
  );
}

/**
 * Two squares and a gap take 11 + 3 + 11 = 25 of 26, so the third wraps.
 */
const styles = StyleSheet.create({
  mark: { width: 26, flexDirection: 'row', flexWrap: 'wrap', gap: 3 },
  square: { width: 11, height: 11, borderRadius: 2 },
});
