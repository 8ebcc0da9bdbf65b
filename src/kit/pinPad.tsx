/*
 * Collects four digits, from taps or in a browser also from the keyboard, and hands them over as
 * one string. Both ways end in the same function, which works on the digits held in state; the
 * dots are drawn from that state too. Judging the PIN is left to the caller, who answers through
 * the props.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { isWeb } from '../api/settings';
import { ErrorLine } from './blocks';
import { Icon } from './icons';
import { Pressable } from './press';
import { FONT, RADIUS, useTheme } from './theme';
import { Words } from './words';

/**
 * In the order of the grid, three to a row: a width of 264 holds 3 keys of 80 and 2 gaps of 12.
 * The keyboard is checked against this list as well.
 */
const KEYS = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '', '0', 'Delete'];
const LENGTH = 4;

interface PinPadProps {
  /** What it asks for. */
  asks: string;
  /** What was wrong with the last try. */
  problem?: string;
  /** Called as soon as the last digit is in; the pad is empty again after it. */
  onPin: (pin: string) => void;
  /**
   * Dims and disables the keys, and stops listening to the keyboard.
   */
  busy?: boolean;
}

/** Digits to tap on a shared phone. What is typed never shows. */
export function PinPad({ asks, problem, onPin, busy }: PinPadProps) {
  const theme = useTheme();
  const [pin, setPin] = useState('');
  const press = (key: string) => {
    // With "123" typed, 4 makes "1234": the state is emptied and the caller gets all four, so the
    // state holds three digits at most. Delete on an empty pad changes nothing.
    const next = key === 'Delete' ? pin.slice(0, -1) : pin + key;
    setPin(next.length === LENGTH ? '' : next);
    if (next.length === LENGTH) onPin(next);
  };
  // An effect event sees the digits of the latest render, so the listener need not be added again
  // after each key.
  const typed = useEffectEvent(({ key }: KeyboardEvent) => {
    const digit = key === 'Backspace' ? 'Delete' : key;
    if (digit && KEYS.includes(digit)) press(digit);
  });
  useEffect(() => {
    if (!isWeb || busy) return;
    window.addEventListener('keydown', typed);
    return () => window.removeEventListener('keydown', typed);
  }, [busy]);
  // A problem takes the place of the question only until the first digit of the next try.
  return (
    <View style={styles.pad}>
      <View style={styles.question}>
        {problem && !pin ? (
          <ErrorLine>{problem}</ErrorLine>
        ) : (
          <Words style={[styles.asks, { color: theme.dim }]}>{asks}</Words>
        )}
      </View>
      <View style={styles.dots} aria-label={`${pin.length} of ${LENGTH} digits`}>
        {Array.from({ length: LENGTH }, (_, i) => (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: the dots have no other name
            key={i}
            style={[styles.dot, { backgroundColor: i < pin.length ? theme.p600 : theme.track }]}
          />
        ))}
      </View>
      <View style={styles.keys}>
        {KEYS.map(key =>
          key ? (
            <Pressable
              key={key}
              repeats
              role="button"
              aria-label={key}
              disabled={busy}
              onPress={() => press(key)}
              style={({ pressed }) => [
                styles.key,
                { backgroundColor: pressed ? theme.p100 : theme.surf2, opacity: busy ? 0.5 : 1 },
              ]}
            >
              {key === 'Delete' ? (
                <Icon name="erase" size={24} color={theme.ink} />
              ) : (
                <Text style={[styles.keyText, { color: theme.ink }]}>{key}</Text>
              )}
            </Pressable>
          ) : (
            <View key="gap" style={styles.key} />
          ),
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pad: { alignItems: 'center', gap: 18 },
  /** Room for two lines: the keys must not move under the finger. */
  question: { alignSelf: 'stretch', minHeight: 76, justifyContent: 'flex-end' },
  asks: { fontSize: FONT.lg, textAlign: 'center' },
  dots: { flexDirection: 'row', gap: 12 },
  dot: { width: 14, height: 14, borderRadius: 7 },
  keys: { width: 264, flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  key: {
    width: 80,
    height: 56,
    borderRadius: RADIUS.xl,
    alignItems: 'center',
    justifyContent: 'center',
  },
  keyText: { fontSize: FONT['2xl'], fontWeight: '700' },
});
