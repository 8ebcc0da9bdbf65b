import { StyleSheet, Text } from 'react-native';
import { Icon, type IconName } from './icons';
import { Pressable } from './press';
import { FONT, RADIUS, useTheme } from './theme';

interface StepButtonProps {
  /** Said to a screen reader, since the button shows only a sign. */
  label: string;
  sign?: string;
  icon?: IconName;
  disabled?: boolean;
  onPress: () => void;
}

/** A small button for one more, one less, a day later: pressed again and again. */
export function StepButton({ label, sign, icon, disabled, onPress }: StepButtonProps) {
  const theme = useTheme();
  const ink = disabled ? theme.faint : theme.ink;
  return (
    <Pressable
      repeats
      role="button"
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.step,
        { borderColor: theme.line, backgroundColor: pressed ? theme.surf2 : theme.surf },
      ]}
    >
      {icon ? <Icon name={icon} size={19} color={ink} /> : null}
      {sign ? <Text style={[styles.sign, { color: ink }]}>{sign}</Text> : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  step: {
    width: 44,
    minHeight: 44,
    borderWidth: 1,
    borderRadius: RADIUS.xl,
    alignItems: 'center',
    justifyContent: 'center',
  },
  sign: { fontSize: FONT['2xl'], fontWeight: '600' },
});
