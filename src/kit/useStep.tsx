import { StyleSheet, Text, View } from 'react-native';
import { addDays, formatDay, type Span, spanFrom, today } from './format';
import { StepButton } from './stepButton';
import { FONT, useTheme } from './theme';
import { useDraft } from './useDraft';

const DATE = { day: 'numeric', month: 'short' } as const;

function nameOf(first: string, span: Span): string {
  if (span === 'month') return formatDay(first, { month: 'long', year: 'numeric' });
  if (span === 'day') return first === today() ? 'Today' : formatDay(first);
  return `${formatDay(first, DATE)} – ${formatDay(addDays(first, 6), DATE)}`;
}

/**
 * The step to an earlier or later day, week or month above a page: the first day of what is shown, and
 * the buttons to put on the page.
 *
 *     const [month, steps] = useStep('month');
 *
 * `last` is the day that it does not go beyond: nothing was sold tomorrow.
 */
export function useStep(span: Span, start = today(), last?: string) {
  // "Back" finds it as it was left.
  const { entry, edit } = useDraft({ first: spanFrom(start, span) }, { about: 'first' });
  const { first } = entry;
  const next = spanFrom(first, span, 1);
  const steps = (
    <Steps
      span={span}
      now={nameOf(first, span)}
      isLast={last !== undefined && next > last}
      onStep={by => edit({ first: spanFrom(first, span, by) })}
    />
  );
  return [first, steps] as const;
}

interface StepsProps {
  span: Span;
  /** What is shown now. */
  now: string;
  isLast?: boolean;
  onStep: (by: 1 | -1) => void;
}

/** The buttons alone, where the day or month belongs to what is typed. */
export function Steps({ span, now, isLast, onStep }: StepsProps) {
  const theme = useTheme();
  return (
    <View style={styles.steps}>
      <StepButton label={`Previous ${span}`} sign="‹" onPress={() => onStep(-1)} />
      <Text role="status" style={[styles.name, { color: theme.ink }]}>
        {now}
      </Text>
      <StepButton label={`Next ${span}`} sign="›" disabled={isLast} onPress={() => onStep(1)} />
    </View>
  );
}

const styles = StyleSheet.create({
  steps: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { minWidth: 150, textAlign: 'center', fontSize: FONT.lg, fontWeight: '700' },
});
