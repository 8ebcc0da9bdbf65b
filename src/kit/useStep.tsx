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
  const theme = useTheme();
  // "Back" finds it as it was left.
  const { entry, edit } = useDraft({ first: spanFrom(start, span) }, { about: 'first' });
  const { first } = entry;
  const show = (day: string) => edit({ first: day });
  const next = spanFrom(first, span, 1);
  const steps = (
    <View style={styles.steps}>
      <StepButton
        label={`Previous ${span}`}
        sign="‹"
        onPress={() => show(spanFrom(first, span, -1))}
      />
      <Text role="status" style={[styles.name, { color: theme.ink }]}>
        {nameOf(first, span)}
      </Text>
      <StepButton
        label={`Next ${span}`}
        sign="›"
        disabled={last !== undefined && next > last}
        onPress={() => show(next)}
      />
    </View>
  );
  return [first, steps] as const;
}

const styles = StyleSheet.create({
  steps: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { minWidth: 150, textAlign: 'center', fontSize: FONT.lg, fontWeight: '700' },
});
