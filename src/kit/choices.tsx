import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Caption, Card, Note, Pill, type PillLook, Row, useMore } from './blocks';
import { Link } from './button';
import { Field } from './fields';
import { humanize, join, type Span } from './format';
import { Icon } from './icons';
import { nothingFor, searchIn } from './matches';
import { markAmong, marksOf } from './namesakes';
import { Pressable } from './press';
import { FONT, RADIUS, tone, useTheme } from './theme';
import { useDraft } from './useDraft';
import { readOpen, useAllRead } from './useLoad';
import { Words } from './words';
import { isSaving } from './writes';

export interface Choice<T> {
  value: T;
  label: string;
  /** A second line: a price, a phone number. */
  sub?: string;
  initials?: string;
  /** Fills the chosen one with this colour. */
  fill?: string;
  /** In a `Picker`: how things stand with it. */
  pill?: PillLook;
  /** The record that it is: found by phone or number, and told by them from another of the same name. */
  of?: object;
  /** Shown, so that nobody looks for it in vain, and not to be chosen. */
  off?: boolean;
  /** Stands back behind the others, and can be chosen all the same. */
  pale?: boolean;
}

export interface ChoicesProps<T> {
  /** Said above the choices, and to a screen reader. */
  label: string;
  /** Leaves the label to the screen reader alone. */
  quiet?: boolean;
  options: readonly (Choice<T> | (T & string))[];
  value: T | undefined;
  onChange: (value: T, name: string) => void;
  /**
   * A tap on the chosen one counts, too: it takes the choice back, or loads the report afresh. Elsewhere it would undo what was typed since, and
   * counts only while a save is on its way: it is for the next entry.
   */
  optional?: boolean;
}

/** On the first day of a business. */
const NOTHING = 'None yet.';

/** Chips of which one is chosen: a period, a payment method, a service. Many of them are searched. */
export function Choices<T extends string | number>(props: ChoicesProps<T>) {
  const Ask = props.options.length > MOST_CHIPS ? SearchedChips : Chips;
  return <Ask {...props} />;
}

const choiceOf = <T,>(option: Choice<T> | (T & string)): Choice<T> =>
  typeof option === 'object' ? option : { value: option, label: option };

function Chips<T extends string | number>(props: ChoicesProps<T>) {
  const theme = useTheme();
  const { label, quiet, value, onChange, optional } = props;
  const allRead = useAllRead();
  const options = props.options.map(choiceOf);
  return (
    <View role="radiogroup" aria-label={label}>
      {quiet ? null : <Caption>{label}</Caption>}
      {options.length || quiet || optional || !allRead ? null : <Note>{NOTHING}</Note>}
      <View style={styles.choices}>
        {toldApart(options, options).map(choice => {
          const chosen = choice.value === value;
          const filled = chosen && tone(theme, choice.fill);
          const ink = filled ? '#FFFFFF' : chosen ? theme.p700 : theme.dim;
          return (
            <Pressable
              key={choice.value}
              role="radio"
              aria-label={[choice.label, choice.sub].filter(Boolean).join(', ')}
              aria-checked={chosen}
              disabled={choice.off}
              onPress={() =>
                (!chosen || optional || isSaving()) && onChange(choice.value, choice.label)
              }
              style={[
                styles.choice,
                choice.off && styles.off,
                {
                  backgroundColor:
                    filled || (chosen ? theme.p50 : choice.pale ? theme.surf2 : theme.surf),
                  borderColor: filled || (chosen ? theme.p500 : theme.line),
                },
              ]}
            >
              <Initials ink={ink}>{choice.initials}</Initials>
              <View style={styles.shrink}>
                <Words
                  style={[styles.choiceLabel, { color: chosen || choice.pale ? ink : theme.ink }]}
                >
                  {choice.label}
                </Words>
                {choice.sub ? (
                  <Words style={[styles.choiceSub, { color: ink }]}>{choice.sub}</Words>
                ) : null}
              </View>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/** A day's half hours are still read as chips. */
const MOST_CHIPS = 30;
/** More than this, and a person looks for a name rather than for a row. */
const AT_A_GLANCE = 12;

const find = <T,>(query: string, options: readonly Choice<T>[]) =>
  searchIn(query, options, ({ label, sub, of }) => [label, sub, ...marksOf(of)]);

/** People, and all else that has an id and a name, to choose from. */
export const choicesOf = <T extends { id: number; name?: string }>(
  list: readonly T[] = [],
  sub?: (one: T) => string | undefined,
) => list.map(of => ({ value: of.id, label: of.name ?? '', sub: sub?.(of), of }));

/** Some of these options, no two of which look the same. */
function toldApart<T>(some: readonly Choice<T>[], options: readonly Choice<T>[]) {
  const records = options.map(({ of }) => of);
  return some.map(option => {
    const { label, sub, of } = option;
    const mark = of && markAmong(of, records, label);
    return mark && !sub?.includes(mark) ? { ...option, sub: join(sub, mark) } : option;
  });
}

/** What was searched for, by label, stands first from then on. */
const sought = new Map<string, unknown[]>();
export const forgetSought = () => sought.clear();

function SearchedChips<T extends string | number>(props: ChoicesProps<T>) {
  const { label, value, onChange } = props;
  const [query, setQuery] = useState('');
  const [first, setFirst] = useState(sought.get(label) ?? []);
  const isFirst = ({ value }: Choice<T>) => first.includes(value);
  const options = props.options.map(choiceOf);
  const ordered = [...options.filter(isFirst), ...options.filter(one => !isFirst(one))];
  const found = find(query, ordered);
  const shown = found.slice(0, AT_A_GLANCE);
  const chosen = options.filter(one => one.value === value && !shown.includes(one));
  const choose = (one: T, name: string) => {
    if (query) {
      const next = [one, ...first].slice(0, AT_A_GLANCE);
      sought.set(label, next);
      setFirst(next);
    }
    setQuery('');
    onChange(one, name);
  };
  return (
    <View style={styles.many}>
      {props.quiet ? null : <Caption>{label}</Caption>}
      <Field label={`Search: ${label}`} kind="search" value={query} onChange={setQuery} />
      <Chips
        {...props}
        quiet
        options={toldApart([...chosen, ...shown], options)}
        onChange={choose}
      />
      <Others of={found} shown={shown} />
      {found.length ? null : <Note>{nothingFor(query)}</Note>}
    </View>
  );
}

function Others({ of, shown }: Record<'of' | 'shown', readonly unknown[]>) {
  const theme = useTheme();
  const left = of.length - shown.length;
  return left ? (
    <Words style={[styles.more, { color: theme.dim }]}>{`${left} more: type to find them`}</Words>
  ) : null;
}

/** The letters in a circle that stand for a person or a thing. */
function Initials({ ink, children }: { ink: string; children?: string }) {
  const theme = useTheme();
  if (!children) return null;
  return (
    <Words aria-hidden style={[styles.initials, { backgroundColor: theme.surf2, color: ink }]}>
      {children}
    </Words>
  );
}

/** What the chosen one is called: "mpesa" is "M-Pesa". */
export const labelOf = <T,>(choices: readonly Choice<T>[], value?: T) =>
  choices.find(one => one.value === value)?.label;

/** The server's words to choose from: "late_fee" reads "Late fee". */
export const wordChoices = <T extends string>(words: readonly T[]) =>
  words.map(value => ({ value, label: humanize(value) }));

/**
 * The choice above a report: what is chosen, and the chips to put on the page. "Back" finds it as it was.
 *
 *     const [period, chips] = useChoice('month', { week: 'Week', month: 'Month' });
 */
export function useChoice<T extends string>(
  start: NoInfer<T>,
  labels: Record<T, string>,
  label = 'Period',
) {
  const { entry, bind } = useDraft({ [label]: start as T }, { stays: [label] });
  const chosen = entry[label] as T;
  const options = (Object.keys(labels) as T[]).map(value => ({ value, label: labels[value] }));
  const { onChange } = bind(label);
  const choose = (value: T) => (value === chosen ? readOpen() : onChange(value));
  const chips = <Choices quiet optional {...{ label, options }} value={chosen} onChange={choose} />;
  return [chosen, chips] as const;
}

const SPANS = { day: 'Day', week: 'Week', month: 'Month', quarter: 'Quarter', year: 'Year' };

/** The usual periods of a report, from the month on: any of the five, or those that are named. */
export function usePeriod<S extends Span = Span>(...spans: S[]) {
  const shown = spans.length ? spans : (Object.keys(SPANS) as S[]);
  const labels = Object.fromEntries(shown.map(span => [span, SPANS[span]])) as Record<S, string>;
  return useChoice('month' as Span as S, labels);
}

interface ToggleProps {
  label: string;
  sub?: string;
  initials?: string;
  pill?: PillLook;
  value: boolean;
  onChange: (on: boolean) => void;
}

/** Yes or no. */
export function Toggle({ label, sub, initials, pill, value, onChange }: ToggleProps) {
  const theme = useTheme();
  const ink = value ? theme.p700 : theme.ink;
  return (
    <Pressable
      role="checkbox"
      aria-label={[label, sub].filter(Boolean).join(', ')}
      aria-checked={value}
      onPress={() => onChange(!value)}
      style={[
        styles.toggle,
        {
          backgroundColor: value ? theme.p50 : theme.surf,
          borderColor: value ? theme.p500 : theme.line,
        },
      ]}
    >
      <Initials ink={ink}>{initials}</Initials>
      <View style={styles.grow}>
        <Words style={[styles.choiceLabel, { color: ink }]}>{label}</Words>
        {sub ? <Words style={[styles.choiceSub, { color: theme.dim }]}>{sub}</Words> : null}
      </View>
      {pill ? <Pill {...pill} /> : null}
      <View style={[styles.tick, { borderColor: value ? theme.p500 : theme.line }]}>
        {value ? <Icon name="tick" size={18} weight={3} color={theme.p600} /> : null}
      </View>
    </Pressable>
  );
}

/** The ticked ones that are still on offer: nobody else is counted or sent. */
export const tickedOf = <T,>(options: readonly Choice<T>[], ticked: readonly T[]) =>
  ticked.filter(one => options.some(({ value }) => value === one));

interface TicksProps<T> {
  /** Said above the list, such as how many are ticked. */
  label: string;
  options: readonly Choice<T>[];
  /** What is ticked, in the order of ticking. */
  value: readonly T[];
  onChange: (ticked: T[]) => void;
  /** Offers to tick them all at once. */
  all?: boolean;
}

/** Ticks several of many: who came, who gets the message. What is ticked stays so while one searches. */
export function Ticks<T extends string | number>(props: TicksProps<T>) {
  const { label, options, value, onChange, all } = props;
  const [query, setQuery] = useState('');
  const found = find(query, options);
  const [shown, more] = useMore(found);
  const isFull = found.every(option => value.includes(option.value));
  const without = value.filter(one => !found.some(option => option.value === one));
  return (
    <View role="group" aria-label={label} style={styles.many}>
      <View style={styles.ends}>
        <Caption>{label}</Caption>
        {all ? (
          <Link
            label={isFull ? 'Deselect all' : 'Select all'}
            onPress={() =>
              onChange(isFull ? without : [...without, ...found.map(option => option.value)])
            }
          />
        ) : null}
      </View>
      {options.length > AT_A_GLANCE ? (
        <Field label="Search" kind="search" value={query} onChange={setQuery} />
      ) : null}
      {toldApart(shown, options).map(({ value: one, label: name, sub, initials, pill }) => (
        <Toggle
          key={one}
          label={name}
          sub={sub}
          initials={initials}
          pill={pill}
          value={value.includes(one)}
          onChange={on => onChange(on ? [...value, one] : value.filter(other => other !== one))}
        />
      ))}
      {more ? <Link {...more} /> : null}
    </View>
  );
}

interface PickerProps<T> {
  label: string;
  options: readonly Choice<T>[];
  value: T | undefined;
  onChange: (value: T | undefined, name?: string) => void;
  hint?: string;
  empty?: string;
  /** How many are offered before a person has to type. */
  most?: number;
}

/** Picks one of many by typing a part of a name or number. */
export function Picker<T extends string | number>(props: PickerProps<T>) {
  const { label, options, value, onChange, hint = 'Search', empty, most = 8 } = props;
  const [query, setQuery] = useState('');
  const allRead = useAllRead();
  const [chosen] = toldApart(
    options.filter(option => option.value === value),
    options,
  );
  if (chosen)
    return (
      <View>
        <Caption>{label}</Caption>
        <Card style={styles.chosen}>
          <View style={styles.grow}>
            <Row last item={{ title: chosen.label, lines: [chosen.sub], pill: chosen.pill }} />
          </View>
          <View>
            <Link label="Change" onPress={() => onChange(undefined)} />
          </View>
        </Card>
      </View>
    );
  const found = find(query, options);
  const shown = toldApart(found.slice(0, most), options);
  return (
    <View style={styles.many}>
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
              pill: option.pill,
              faint: option.off,
              onPress: option.off
                ? undefined
                : () => {
                    setQuery('');
                    onChange(option.value, option.label);
                  },
            }}
          />
        ))}
        {shown.length ? null : (
          <Row
            last
            item={{
              title: query.trim() ? nothingFor(query) : allRead ? (empty ?? NOTHING) : '…',
            }}
          />
        )}
      </Card>
      <Others of={found} shown={shown} />
    </View>
  );
}

const styles = StyleSheet.create({
  off: { opacity: 0.5 },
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
    gap: 10,
    minHeight: 50,
    paddingVertical: 6,
    borderWidth: 1.5,
    borderRadius: RADIUS.xl,
    paddingHorizontal: 15,
  },
  tick: {
    flexShrink: 0,
    width: 26,
    height: 26,
    borderWidth: 1.5,
    borderRadius: RADIUS.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
  many: { gap: 8 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  chosen: { flexDirection: 'row', alignItems: 'center', paddingRight: 16 },
  more: { fontSize: FONT.sm },
});
