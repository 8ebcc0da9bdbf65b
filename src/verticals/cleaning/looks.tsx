import { StyleSheet, Text, View } from 'react-native';
import { FONT, StepButton, useStep, useTheme } from '../../kit';

/** A status in capitals, in the colours of its list. */
export const chip = (status = '', inks: Record<string, string> = {}, other?: string) =>
  status && { text: status.toUpperCase(), ink: inks[status] ?? other };

export const visitChip = (status?: string) => chip(status, { done: 'good', missed: 'bad' });

/** Green from here, amber from there, and red below. */
export const mood = (rate = 0, good = 90, warn = 70) =>
  rate >= good ? 'good' : rate >= warn ? 'warn' : 'bad';

/** The month that begins on this day, as the server is told it. */
export function monthOf(first: string) {
  const [year = 0, month = 0] = first.split('-').map(Number);
  return { month, year };
}

/** The month above a page, and the steps to others. */
export function useMonth() {
  const [first, steps] = useStep('month');
  return [monthOf(first), steps] as const;
}

interface StepsProps {
  span: 'week' | 'month';
  /** What it is called. */
  now: string;
  onStep: (by: number) => void;
}

/** Steps to another week or month, where the page holds which one it is. */
export function Steps({ span, now, onStep }: StepsProps) {
  const theme = useTheme();
  return (
    <View style={styles.steps}>
      <StepButton label={`Previous ${span}`} sign="‹" onPress={() => onStep(-1)} />
      <Text role="status" style={[styles.now, { color: theme.ink }]}>
        {now}
      </Text>
      <StepButton label={`Next ${span}`} sign="›" onPress={() => onStep(1)} />
    </View>
  );
}

const styles = StyleSheet.create({
  steps: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  now: { minWidth: 150, textAlign: 'center', fontSize: FONT.lg, fontWeight: '700' },
});
