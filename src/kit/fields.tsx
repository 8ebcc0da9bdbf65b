import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, type TextInputProps, View } from 'react-native';
import { isWeb } from '../api/settings';
import { Caption, Rows } from './blocks';
import { Calendar } from './calendar';
import { ask, notice } from './dialogs';
import { addDays, formatAmount, today } from './format';
import { useSearchText } from './frame/search';
import { digits, searchIn } from './matches';
import { atPress, pressed, typing } from './press';
import { isValid, readAmount, readDay, readQuantity, readTime, readWhole } from './read';
import { StepButton } from './stepButton';
import { FONT, RADIUS, useTheme } from './theme';
import { usePause } from './usePause';

/**
 * Fields hold text, never numbers: what was typed stays on the screen as it was typed, and the form
 * reads it with `readAmount` and its sisters when it is sent.
 */

interface Kind {
  input: Partial<TextInputProps>;
  /** What the field shows for what was typed. */
  write?: (text: string) => string;
  read?: (text: string) => unknown;
  wrong?: string;
}

const plain = { autoCapitalize: 'none', autoCorrect: false } as const;
const KINDS = {
  text: { input: {} },
  name: { input: { autoCapitalize: 'words' } },
  capitals: {
    input: { autoCapitalize: 'characters' },
    write: text => text.toUpperCase(),
  },
  /** A voucher or a payment code: only the keyboard writes capitals, and it goes out as it was typed. */
  reference: { input: { autoCapitalize: 'characters' } },
  note: { input: { multiline: true } },
  search: { input: { ...plain, inputMode: 'search' } },
  login: { input: { ...plain, autoComplete: 'username' } },
  password: { input: { ...plain, secureTextEntry: true, autoComplete: 'current-password' } },
  /** A code that a browser must not offer to remember. */
  secret: { input: { ...plain, autoComplete: 'off' } },
  email: { input: { ...plain, inputMode: 'email', autoComplete: 'email' } },
  phone: {
    input: { inputMode: 'tel', autoComplete: 'tel' },
    // Behind a country code that stands there already, people type the number as they know it.
    write: text => text.replace(/^\+254\s*(0|\+254)/, '+254'),
  },
  /** A number that is only written down: an ID, a paybill. */
  digits: { input: { inputMode: 'numeric' } },
  /** It came by SMS. */
  code: { input: { inputMode: 'numeric', autoComplete: 'one-time-code' } },
  pin: {
    input: { inputMode: 'numeric', secureTextEntry: true, maxLength: 4, autoComplete: 'off' },
  },
  /** Money. */
  amount: {
    input: { inputMode: 'decimal' },
    read: readAmount,
    wrong: 'Type an amount such as 1500 or 450.50',
  },
  /** What is weighed or measured. */
  quantity: {
    input: { inputMode: 'decimal' },
    read: readQuantity,
    wrong: 'Type a number such as 2.5',
  },
  whole: {
    input: { inputMode: 'numeric' },
    read: readWhole,
    wrong: 'Type a whole number such as 12',
  },
  /** Pieces: typed, or stepped to. */
  count: {
    input: { inputMode: 'numeric' },
    read: readWhole,
    wrong: 'Type a whole number such as 12',
  },
  time: { input: { ...plain }, read: readTime, wrong: 'Type a time such as 07:30' },
  day: { input: { ...plain }, read: readDay, wrong: 'Type a day such as 2027-01-31' },
} satisfies Record<string, Kind>;

export type FieldKind = keyof typeof KINDS;

/** How a field of this kind is read; a text is what it is. */
export const readerOf = (kind: FieldKind) => (KINDS[kind] as Kind).read;

export interface Known {
  name: string;
  phone?: string;
}

/**
 * Ties a name field to a form that also holds the number: `{...bindPerson(entry, edit, customers)}`. The
 * number of somebody known comes with a tap on them, and goes when another name is typed. Another one tapped
 * is another person: what else was typed is not about them.
 */
export const bindPerson = (
  { name: before, phone }: { name: string; phone: string },
  edit: (who: Known, known?: string) => void,
  suggest: readonly Known[] = [],
) => ({
  value: before,
  suggest,
  onPick: ({ name, phone = '' }: Known) => edit({ name, phone }, `${name} ${phone}`),
  onChange: (name: string) => {
    const isTheirs = suggest.some(one => one.name === before && one.phone === phone);
    // Said again, the number of somebody who is being saved would go to the next one, typed meanwhile.
    edit(isTheirs ? { name, phone: '' } : { name });
  },
});

/**
 * Asks who is meant by a known name, or first name, that was typed, and neither tapped nor given a number. True
 * when nothing may be sent yet. A first name may also be somebody new's.
 */
export async function asksWho({ name, phone }: Required<Known>, known: readonly Known[] = []) {
  const typed = name.trim();
  // Some type the number where the name belongs.
  const isTheirs = (phone = '') => Boolean(digits(typed)) && digits(phone) === digits(typed);
  const same = known.filter(
    one =>
      `${one.name} `.toLowerCase().startsWith(`${typed} `.toLowerCase()) || isTheirs(one.phone),
  );
  if (phone.trim() || !same.length) return false;
  const title = `Who is ${typed}?`;
  const namesakes = same.filter(one => one.name.toLowerCase() === typed.toLowerCase());
  if (namesakes.length) {
    // Somebody known without a number is known by the name alone.
    const isOpen = namesakes.every(one => one.phone);
    if (isOpen) notice(title, 'Tap them under the name, or type the number of somebody new.');
    return isOpen;
  }
  return !(await ask(title, 'Tap them under the name, if they are there.', 'Somebody new', 'Back'));
}

interface FieldProps {
  label: string;
  value: string;
  onChange: (text: string) => void;
  kind?: FieldKind;
  /** What the empty field shows. */
  hint?: string;
  /** Stands behind the field: a unit, a domain. */
  after?: string;
  /** A line under the field. */
  note?: string;
  /** Whose it is, where several on the page have one name: said, and not shown. */
  whose?: string;
  /** The number that stands there again once it is left empty, or at 0. */
  usual?: number;
  /** So far the steps beside a count lead. */
  least?: number;
  most?: number;
  /** Who it may be: those whose name or number begins to fit stand under the field. */
  suggest?: readonly Known[];
  onPick?: (who: Known) => void;
  big?: boolean;
  disabled?: boolean;
  maxLength?: number;
  /** Ready for typing when the form opens. */
  autoFocus?: boolean;
  onSubmit?: () => void;
}

/** What stands there is replaced: "200" over an amount of 400 is 200, not 400200. A country code stays. */
const isReplaced = (kind: FieldKind, value: string) =>
  kind === 'search' || (kind === 'phone' && value.length > 4) || Boolean(readerOf(kind));

export function Field(props: FieldProps) {
  const theme = useTheme();
  const [focused, setFocused] = useState(false);
  const { label, value, onChange, kind = 'text', hint, after, note } = props;
  const { big, disabled, onSubmit } = props;
  const { input, read, write, wrong }: Kind = KINDS[kind];
  /** Just as it was typed. A phone's keyboard writes its word twice if the letters change under it. */
  const [typed, setTyped] = useState('');
  const isTyping = kind === 'capitals' && focused && write?.(typed) === value;
  const own = useRef<TextInput>(null);
  /** It will take the focus by itself, which is no press. */
  const comesFocused = useRef(props.autoFocus);
  // On a phone a search would keep the focus while one is at work on what it found, and the next one would
  // be typed behind it.
  useEffect(() => {
    if (kind !== 'search' || !focused) return;
    return atPress.listen(() => own.current?.blur());
  }, [kind, focused]);
  const unreadable = !focused && read?.(value) === 'unreadable';
  return (
    <View>
      {kind === 'search' ? null : (
        <View style={styles.captions}>
          <Caption>{label}</Caption>
          {kind === 'amount' || kind === 'whole' ? (
            <Text style={[styles.grouped, { color: theme.dim }]}>{grouped(value)}</Text>
          ) : null}
        </View>
      )}
      <View style={styles.fieldRow}>
        <TextInput
          ref={own}
          aria-label={props.whose ? `${label}, ${props.whose}` : label}
          value={isTyping ? typed : value}
          onChangeText={text => {
            typing();
            setTyped(text);
            // What is sent is what the field shows.
            onChange(write?.(text) ?? text);
          }}
          placeholder={
            hint ?? (kind === 'day' ? 'YYYY-MM-DD' : kind === 'search' ? label : undefined)
          }
          placeholderTextColor={theme.faint}
          editable={!disabled}
          selectTextOnFocus={!isWeb && isReplaced(kind, value)}
          onFocus={({ currentTarget }) => {
            if (!comesFocused.current) pressed();
            comesFocused.current = false;
            setFocused(true);
            if (!isReplaced(kind, value)) return;
            // In a browser, a tap puts the cursor into the text after this.
            const box = currentTarget as unknown as Partial<HTMLInputElement>;
            const select = () => box.value === value && box.select?.();
            select();
            box.addEventListener?.('click', select, { once: true });
          }}
          onBlur={() => {
            // A line that appears at once would move the button away from under the finger.
            setTimeout(() => setFocused(false), 200);
            const left = read?.(value);
            if (props.usual && (left === 'empty' || left === 0)) onChange(String(props.usual));
          }}
          onSubmitEditing={onSubmit}
          autoCorrect={false}
          maxLength={props.maxLength}
          autoFocus={props.autoFocus}
          // A long text is seen while one works on it.
          numberOfLines={input.multiline ? linesOf(value) : undefined}
          {...input}
          style={[
            styles.input,
            { backgroundColor: theme.surf2, color: theme.ink, borderColor: theme.line },
            { outlineColor: theme.p500 },
            focused && { borderColor: theme.p500 },
            unreadable && { borderColor: theme.bad },
            input.multiline && styles.multiline,
            isWeb && kind === 'capitals' && value !== '' && styles.capitals,
            big && styles.big,
          ]}
        />
        {after ? <Text style={[styles.after, { color: theme.dim }]}>{after}</Text> : null}
        {kind === 'day' && !disabled ? <DaySteps value={value} onChange={onChange} /> : null}
        {kind === 'count' && !disabled ? <CountSteps {...props} /> : null}
      </View>
      {unreadable ? (
        <Text role="alert" style={[styles.under, { color: theme.bad }]}>
          {wrong}
        </Text>
      ) : note ? (
        <Text style={[styles.under, { color: theme.dim }]}>{note}</Text>
      ) : null}
      {props.suggest ? <Suggestions {...props} known={props.suggest} /> : null}
    </View>
  );
}

/** 200000 for 20000 is seen once 200,000 stands above it. What was typed stays as it is. */
function grouped(text: string) {
  const amount = readAmount(text);
  return isValid(amount) && amount >= 10_000 ? `= ${formatAmount(amount)}` : undefined;
}

const linesOf = (text: string) =>
  Math.min(20, Math.max(4, text.split('\n').length, Math.ceil(text.length / 45)));

/** In the browser, where the button at the foot of the page would hide them. */
const reveal = (under: View | null) =>
  (under?.parentElement as Partial<Element> | null)?.scrollIntoView?.({ block: 'nearest' });

/** One person under two names owes twice. */
function Suggestions(props: FieldProps & { known: readonly Known[] }) {
  const { known, value, onChange, onPick } = props;
  const [picked, setPicked] = useState<string>();
  // Typed once more after another name, it may be somebody else.
  if (picked !== undefined && picked !== value) setPicked(undefined);
  const name = value.trim().toLowerCase();
  const named = known.filter(one => one.name.toLowerCase() === name).length;
  // Who types the name of somebody known may still mean somebody else, with another number.
  if (name.length < 2 || (named && (!onPick || picked === value))) return null;
  const pick = (who: Known) => {
    setPicked(who.name);
    if (onPick) onPick(who);
    else onChange(who.name);
  };
  const found = searchIn(value, known, one => [one.name, one.phone]).slice(0, Math.max(3, named));
  return found.length ? (
    <View ref={reveal} style={styles.suggestions}>
      <Rows
        label="Is it one of these?"
        rows={found.map(one => ({
          title: one.name,
          lines: [one.phone],
          onPress: () => pick(one),
        }))}
      />
    </View>
  ) : null;
}

function CountSteps({ label, value, onChange, least = 0, most }: FieldProps) {
  const count = readWhole(value, 0);
  const step = (by: number) => isValid(count) && onChange(String(Math.max(least, count + by)));
  return (
    <>
      <StepButton
        label={`${label}: one less`}
        sign="−"
        disabled={isValid(count) && count <= least}
        onPress={() => step(-1)}
      />
      <StepButton
        label={`${label}: one more`}
        sign="+"
        disabled={most !== undefined && isValid(count) && count >= most}
        onPress={() => step(1)}
      />
    </>
  );
}

/** Most days that people enter are near: one tap gives today, the next ones step from there. */
function DaySteps({ value, onChange }: Pick<FieldProps, 'value' | 'onChange'>) {
  const day = readDay(value);
  const step = (days: number) => onChange(isValid(day) ? addDays(day, days) : today());
  return (
    <>
      <StepButton label="A day earlier" sign="−" onPress={() => step(-1)} />
      <StepButton label="A day later" sign="+" onPress={() => step(1)} />
      <Calendar day={isValid(day) ? day : undefined} onPick={onChange} />
    </>
  );
}

/**
 * A search that the server answers: what is looked for once the person pauses, and the field to put on
 * the page. `const [wanted, searchField] = useSearch('Search by name...');`
 */
export function useSearch(hint: string) {
  const [text, setText] = useSearchText('server');
  const field = <Field label={hint} kind="search" value={text} onChange={setText} />;
  return [usePause(text.trim()), field] as const;
}

const styles = StyleSheet.create({
  captions: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  grouped: { fontSize: FONT.sm, fontWeight: '700' },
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
  suggestions: { marginTop: 10 },
  under: { fontSize: FONT.sm, marginTop: 5 },
});
