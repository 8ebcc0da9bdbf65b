import { type ReactNode, useState } from 'react';
import {
  Modal,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  TextInput,
  type TextInputProps,
  View,
} from 'react-native';
import { useBackStep } from './backStep';
import { useHidden } from './behind';
import { Caption, Card, Row } from './blocks';
import { Button, Link } from './button';
import { Dialogs } from './dialogs';
import { addDays, today } from './format';
import { Icon } from './icons';
import { spacePresses } from './keyboard';
import { isValid, readAmount, readDay, readTime, readWhole } from './read';
import { FONT, RADIUS, RED, tone, useTheme } from './theme';
import { usePause } from './usePause';

/**
 * Fields hold text, never numbers: what was typed stays on the screen as it was typed, and the form
 * reads it with `readAmount` and its sisters when it is sent.
 */

interface Kind {
  input: Partial<TextInputProps>;
  read?: (text: string) => unknown;
  wrong?: string;
}

const plain = { autoCapitalize: 'none', autoCorrect: false } as const;
const KINDS = {
  text: { input: {} },
  name: { input: { autoCapitalize: 'words' } },
  capitals: { input: { autoCapitalize: 'characters' } },
  note: { input: { multiline: true } },
  search: { input: { ...plain, inputMode: 'search' } },
  login: { input: { ...plain, autoComplete: 'username' } },
  password: { input: { ...plain, secureTextEntry: true, autoComplete: 'current-password' } },
  /** A code that a browser must not offer to remember. */
  secret: { input: { ...plain, autoComplete: 'off' } },
  email: { input: { ...plain, inputMode: 'email', autoComplete: 'email' } },
  phone: { input: { inputMode: 'tel', autoComplete: 'tel' } },
  code: { input: { inputMode: 'numeric', autoComplete: 'one-time-code' } },
  pin: {
    input: { inputMode: 'numeric', secureTextEntry: true, maxLength: 4, autoComplete: 'off' },
  },
  amount: {
    input: { inputMode: 'decimal' },
    read: readAmount,
    wrong: 'Type an amount such as 1500',
  },
  whole: {
    input: { inputMode: 'numeric' },
    read: readWhole,
    wrong: 'Type a whole number such as 12',
  },
  time: { input: { ...plain }, read: readTime, wrong: 'Type a time such as 07:30' },
  day: { input: { ...plain }, read: readDay, wrong: 'Type a day such as 2027-01-31' },
} satisfies Record<string, Kind>;

interface FieldProps {
  label: string;
  value: string;
  onChange: (text: string) => void;
  kind?: keyof typeof KINDS;
  /** What the empty field shows. */
  hint?: string;
  /** Stands behind the field: a unit, a domain. */
  after?: string;
  /** A line under the field. */
  note?: string;
  big?: boolean;
  disabled?: boolean;
  maxLength?: number;
  /** Ready for typing when the form opens. */
  autoFocus?: boolean;
  onSubmit?: () => void;
}

export function Field(props: FieldProps) {
  const theme = useTheme();
  const [focused, setFocused] = useState(false);
  const { label, value, onChange, kind = 'text', hint, after, note } = props;
  const { big, disabled, onSubmit } = props;
  const { input, read, wrong }: Kind = KINDS[kind];
  const unreadable = !focused && read?.(value) === 'unreadable';
  return (
    <View>
      {kind === 'search' ? null : <Caption>{label}</Caption>}
      <View style={styles.fieldRow}>
        <TextInput
          aria-label={label}
          value={value}
          // What is sent is what the field shows.
          onChangeText={text => onChange(kind === 'capitals' ? text.toUpperCase() : text)}
          placeholder={
            hint ?? (kind === 'day' ? 'YYYY-MM-DD' : kind === 'search' ? label : undefined)
          }
          placeholderTextColor={theme.faint}
          editable={!disabled}
          onFocus={() => setFocused(true)}
          // A line that appears at once would move the button away from under the finger.
          onBlur={() => setTimeout(() => setFocused(false), 200)}
          onSubmitEditing={onSubmit}
          autoCorrect={false}
          maxLength={props.maxLength}
          autoFocus={props.autoFocus}
          {...input}
          style={[
            styles.input,
            { backgroundColor: theme.surf2, color: theme.ink, borderColor: theme.line },
            { outlineColor: theme.p500 },
            focused && { borderColor: theme.p500 },
            unreadable && { borderColor: RED.ink },
            input.multiline && styles.multiline,
            kind === 'capitals' && styles.capitals,
            big && styles.big,
          ]}
        />
        {after ? <Text style={[styles.after, { color: theme.dim }]}>{after}</Text> : null}
        {kind === 'day' && !disabled ? <DaySteps value={value} onChange={onChange} /> : null}
      </View>
      {unreadable ? (
        <Text role="alert" style={[styles.under, { color: tone(theme, 'bad') }]}>
          {wrong}
        </Text>
      ) : note ? (
        <Text style={[styles.under, { color: theme.dim }]}>{note}</Text>
      ) : null}
    </View>
  );
}

/** Most days that people enter are near: one tap gives today, the next ones step from there. */
function DaySteps({ value, onChange }: Pick<FieldProps, 'value' | 'onChange'>) {
  const theme = useTheme();
  const day = readDay(value);
  const step = (days: number) => onChange(isValid(day) ? addDays(day, days) : today());
  return [-1, 1].map(days => (
    <Pressable
      key={days}
      role="button"
      aria-label={days < 0 ? 'A day earlier' : 'A day later'}
      onPress={() => step(days)}
      style={[styles.step, { borderColor: theme.line }]}
    >
      <Text style={[styles.stepText, { color: theme.ink }]}>{days < 0 ? '−' : '+'}</Text>
    </Pressable>
  ));
}

export interface Choice<T> {
  value: T;
  label: string;
  /** A second line: a price, a phone number. */
  sub?: string;
  initials?: string;
  /** Fills the chosen one with this colour. */
  fill?: string;
}

interface ChoicesProps<T> {
  /** Said above the choices, and to a screen reader. */
  label: string;
  /** Leaves the label to the screen reader alone. */
  quiet?: boolean;
  options: readonly (Choice<T> | (T & string))[];
  value: T | undefined;
  onChange: (value: T) => void;
}

/** Chips of which one is chosen: a period, a payment method, a service. */
export function Choices<T extends string | number>(props: ChoicesProps<T>) {
  const theme = useTheme();
  const { label, quiet, options, value, onChange } = props;
  return (
    <View role="radiogroup" aria-label={label}>
      {quiet ? null : <Caption>{label}</Caption>}
      <View style={styles.choices}>
        {options.map(option => {
          const choice: Choice<T> =
            typeof option === 'object' ? option : { value: option, label: option };
          const chosen = choice.value === value;
          const filled = chosen && choice.fill;
          const ink = filled ? '#FFFFFF' : chosen ? theme.p700 : theme.dim;
          return (
            <Pressable
              key={choice.value}
              role="radio"
              aria-label={[choice.label, choice.sub].filter(Boolean).join(', ')}
              aria-checked={chosen}
              onPress={() => onChange(choice.value)}
              {...spacePresses(() => onChange(choice.value))}
              style={[
                styles.choice,
                {
                  backgroundColor: filled || (chosen ? theme.p50 : theme.surf),
                  borderColor: filled || (chosen ? theme.p500 : theme.line),
                },
              ]}
            >
              {choice.initials ? (
                <Text
                  aria-hidden
                  style={[styles.initials, { backgroundColor: theme.surf2, color: ink }]}
                >
                  {choice.initials}
                </Text>
              ) : null}
              <View style={styles.shrink}>
                <Text style={[styles.choiceLabel, { color: chosen ? ink : theme.ink }]}>
                  {choice.label}
                </Text>
                {choice.sub ? (
                  <Text style={[styles.choiceSub, { color: ink }]}>{choice.sub}</Text>
                ) : null}
              </View>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The choice above a report: what is chosen, and the chips to put on the page.
 *
 *     const [period, chips] = useChoice('month', { week: 'Week', month: 'Month' });
 */
export function useChoice<T extends string>(
  start: NoInfer<T>,
  labels: Record<T, string>,
  label = 'Period',
) {
  const [chosen, choose] = useState<T>(start);
  const options = (Object.keys(labels) as T[]).map(value => ({ value, label: labels[value] }));
  const chips = <Choices quiet label={label} options={options} value={chosen} onChange={choose} />;
  return [chosen, chips] as const;
}

/**
 * A search that the server answers: what is looked for once the person pauses, and the field to put on
 * the page. `const [wanted, searchField] = useSearch('Search by name...');`
 */
export function useSearch(hint: string) {
  const [text, setText] = useState('');
  const field = <Field label={hint} kind="search" value={text} onChange={setText} />;
  return [usePause(text.trim()), field] as const;
}

interface ToggleProps {
  label: string;
  value: boolean;
  onChange: (on: boolean) => void;
}

/** Yes or no. */
export function Toggle({ label, value, onChange }: ToggleProps) {
  const theme = useTheme();
  return (
    <Pressable
      role="checkbox"
      aria-label={label}
      aria-checked={value}
      onPress={() => onChange(!value)}
      {...spacePresses(() => onChange(!value))}
      style={[
        styles.toggle,
        {
          backgroundColor: value ? theme.p50 : theme.surf,
          borderColor: value ? theme.p500 : theme.line,
        },
      ]}
    >
      <Text style={[styles.choiceLabel, { color: value ? theme.p700 : theme.ink }]}>{label}</Text>
      <Text
        style={[styles.tick, { color: theme.p600, borderColor: value ? theme.p500 : theme.line }]}
      >
        {value ? '✓' : ''}
      </Text>
    </Pressable>
  );
}

interface PickerProps<T> {
  label: string;
  options: readonly Choice<T>[];
  value: T | undefined;
  onChange: (value: T | undefined) => void;
  hint?: string;
  empty?: string;
  /** How many are offered before a person has to type. */
  most?: number;
}

/** Picks one of many by typing a part of a name or number. */
export function Picker<T extends string | number>(props: PickerProps<T>) {
  const { label, options, value, onChange, hint = 'Search', empty, most = 8 } = props;
  const [query, setQuery] = useState('');
  const chosen = options.find(option => option.value === value);
  if (chosen)
    return (
      <View>
        <Caption>{label}</Caption>
        <Card style={styles.chosen}>
          <View style={styles.grow}>
            <Row last item={{ title: chosen.label, lines: [chosen.sub] }} />
          </View>
          <Link label="Change" onPress={() => onChange(undefined)} />
        </Card>
      </View>
    );
  const wanted = query.trim().toLowerCase();
  const found = options.filter(option =>
    `${option.label} ${option.sub ?? ''}`.toLowerCase().includes(wanted),
  );
  const shown = found.slice(0, most);
  return (
    <View style={styles.picker}>
      <Caption>{label}</Caption>
      {options.length > most ? (
        <Field label={hint} kind="search" value={query} onChange={setQuery} />
      ) : null}
      <Card>
        {shown.map((option, i) => (
          <Row
            key={option.value}
            last={i === shown.length - 1}
            item={{
              title: option.label,
              lines: [option.sub],
              onPress: () => {
                setQuery('');
                onChange(option.value);
              },
            }}
          />
        ))}
        {shown.length ? null : (
          <Row
            last
            item={{ title: wanted ? `Nothing found for “${query}”` : (empty ?? 'None yet') }}
          />
        )}
      </Card>
      {found.length > most ? (
        <Text style={styles.more}>{`${found.length - most} more: type to find them`}</Text>
      ) : null}
    </View>
  );
}

/** How far something has come: the stages of an order, the steps of a set-up. */
export function StepBar({ steps, at }: { steps: readonly string[]; at: number }) {
  const theme = useTheme();
  return (
    <View style={styles.steps} aria-label={`Step ${at + 1} of ${steps.length}: ${steps[at] ?? ''}`}>
      {steps.map((step, i) => (
        <View key={step} style={styles.stage}>
          <View
            style={[styles.stageBar, { backgroundColor: i <= at ? theme.p600 : theme.track }]}
          />
          <Text
            numberOfLines={1}
            style={[
              styles.stageText,
              { color: i === at ? theme.p700 : theme.faint, fontWeight: i === at ? '800' : '500' },
            ]}
          >
            {step}
          </Text>
        </View>
      ))}
    </View>
  );
}

/** A panel over the page. Mount it only while it shows. What a form holds must live outside of it. */
export function Sheet(props: { title: string; onClose: () => void; children: ReactNode }) {
  const theme = useTheme();
  const { title, onClose, children } = props;
  const hidden = useHidden();
  useBackStep(true, onClose);
  return (
    <Modal transparent visible={!hidden} animationType="fade" onRequestClose={onClose}>
      <View style={styles.sheetGround}>
        <View
          role="dialog"
          aria-label={title}
          style={[styles.sheet, { backgroundColor: theme.surf }]}
        >
          <View style={styles.sheetHead}>
            <Text role="heading" style={[styles.sheetTitle, { color: theme.ink }]}>
              {title}
            </Text>
            <Pressable role="button" aria-label="Close" onPress={onClose} hitSlop={12}>
              <Icon name="close" size={22} color={theme.dim} />
            </Pressable>
          </View>
          <ScrollView
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={styles.sheetContent}
          >
            {children}
          </ScrollView>
        </View>
      </View>
      <Dialogs />
    </Modal>
  );
}

/** Buttons beside each other, under a form. */
export function ButtonRow({ children }: { children: ReactNode }) {
  return <View style={styles.buttonRow}>{children}</View>;
}

/** The two ends of every small form: "Cancel" and the button that saves. */
export function FormButtons(props: {
  label: string;
  onSave: () => void;
  onCancel: () => void;
  disabled?: boolean;
  busy?: boolean;
}) {
  const { label, onSave, onCancel, disabled, busy } = props;
  return (
    <ButtonRow>
      <Button label="Cancel" secondary disabled={busy} onPress={onCancel} />
      <Button label={label} disabled={disabled} busy={busy} onPress={onSave} />
    </ButtonRow>
  );
}

const styles = StyleSheet.create({
  fieldRow: { flexDirection: 'row', gap: 8 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 50,
    borderWidth: 1,
    borderRadius: RADIUS.xl,
    paddingHorizontal: 15,
    paddingVertical: 12,
    fontSize: 16,
  },
  after: { alignSelf: 'center', fontSize: FONT.md },
  multiline: { minHeight: 96, textAlignVertical: 'top' },
  capitals: { textTransform: 'uppercase' },
  big: { fontSize: FONT['2xl'], fontWeight: '700', letterSpacing: 0.5 },
  under: { fontSize: FONT.sm, marginTop: 5 },
  step: {
    width: 46,
    borderWidth: 1,
    borderRadius: RADIUS.xl,
    alignItems: 'center',
    justifyContent: 'center',
  },
  stepText: { fontSize: FONT['2xl'], fontWeight: '600' },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  choice: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    borderWidth: 1.5,
    borderRadius: RADIUS.xl,
    paddingVertical: 9,
    paddingHorizontal: 14,
  },
  shrink: { flexShrink: 1 },
  grow: { flex: 1 },
  choiceLabel: { fontSize: FONT.md, fontWeight: '700' },
  choiceSub: { fontSize: FONT.sm, marginTop: 2 },
  initials: {
    minWidth: 28,
    height: 28,
    lineHeight: 28,
    borderRadius: 14,
    overflow: 'hidden',
    textAlign: 'center',
    fontSize: 11,
    fontWeight: '800',
  },
  toggle: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    minHeight: 50,
    borderWidth: 1.5,
    borderRadius: RADIUS.xl,
    paddingHorizontal: 15,
  },
  tick: {
    width: 26,
    height: 26,
    lineHeight: 23,
    borderWidth: 1.5,
    borderRadius: RADIUS.md,
    textAlign: 'center',
    fontSize: FONT.lg,
    fontWeight: '800',
  },
  picker: { gap: 8 },
  chosen: { flexDirection: 'row', alignItems: 'center', paddingRight: 16 },
  more: { fontSize: FONT.sm },
  steps: { flexDirection: 'row', gap: 4 },
  stage: { flex: 1, gap: 5 },
  stageBar: { height: 5, borderRadius: 3 },
  stageText: { fontSize: FONT.xs },
  sheetGround: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0,0,0,0.4)' },
  sheet: {
    maxHeight: '88%',
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    borderTopLeftRadius: RADIUS['3xl'],
    borderTopRightRadius: RADIUS['3xl'],
  },
  sheetHead: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    padding: 20,
    paddingBottom: 4,
  },
  sheetTitle: { fontSize: FONT['2xl'], fontWeight: '800' },
  sheetContent: { padding: 20, gap: 16 },
  buttonRow: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
});
