/*
 * Gives the browser the same `Calendar` with the same props. A press on the button asks the hidden
 * date field to show its picker, and the field's change event sends the new value to `onPick`.
 * Without a day the field gets an empty string, which keeps it a controlled input.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CalendarProps } from './calendar';
import { StepButton } from './stepButton';
import { useTheme } from './theme';

/** Opens the browser's own calendar, which belongs to a date field: an unseen one under the button. */
export function Calendar({ day = '', onPick }: CalendarProps) {
  const theme = useTheme();
  const field = useRef<HTMLInputElement>(null);
  const open = () => {
    // `showPicker` throws where the browser lacks it or refuses it; focus then at least takes the
    // keyboard to the field.
    try {
      field.current?.showPicker();
    } catch {
      field.current?.focus();
    }
  };
  return (
    <View style={styles.button}>
      <input
        ref={field}
        type="date"
        aria-label="Calendar"
        aria-hidden
        tabIndex={-1}
        value={day}
        onChange={event => onPick(event.target.value)}
        style={{ ...UNSEEN, colorScheme: theme.mode }}
      />
      <StepButton icon="calendar" label="Calendar" onPress={open} />
    </View>
  );
}

/**
 * Transparent rather than `display: none`, because a field that is not rendered can neither take
 * focus nor give the picker a place to open at.
 */
const UNSEEN = { position: 'absolute', inset: 0, width: '100%', opacity: 0, border: 0 } as const;

const styles = StyleSheet.create({ button: { flexDirection: 'row' } });
