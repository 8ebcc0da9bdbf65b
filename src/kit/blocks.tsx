import { createContext, type ReactNode, useContext, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Button, Link } from './button';
import { cents, money } from './format';
import { Icon } from './icons';
import { Pressable } from './press';
import { FONT, RADIUS, shadow, tone, useTheme } from './theme';
import { Words } from './words';

/** The pieces that pages are made of. They only draw what they are given. */

/** `phone && { … }`: a part of a list that is not always there. */
type Sometimes<T> = T | undefined | null | false | '' | 0;

const there = <T,>(list: readonly Sometimes<T>[] = []) => list.filter(Boolean) as T[];

const InCard = createContext(false);

export function Card({ children, style }: { children: ReactNode; style?: ViewStyle }) {
  const theme = useTheme();
  const look = { backgroundColor: theme.surf, borderColor: theme.line };
  // Nobody needs a card in a card.
  if (useContext(InCard)) return <View style={style}>{children}</View>;
  return <View style={[styles.card, look, shadow(theme), style]}>{children}</View>;
}

/** A card around a small form. */
export const FormCard = ({ children }: { children: ReactNode }) => (
  <Card style={styles.formCard}>
    <InCard value>{children}</InCard>
  </Card>
);

export function SectionLabel({ children }: { children: ReactNode }) {
  const theme = useTheme();
  return (
    <Words role="heading" aria-level={2} style={[styles.sectionLabel, { color: theme.faint }]}>
      {children}
    </Words>
  );
}

/** Names the field or choice under it. */
export function Caption({ children }: { children: ReactNode }) {
  const theme = useTheme();
  return <Words style={[styles.sectionLabel, { color: theme.faint }]}>{children}</Words>;
}

export interface Stat {
  label: string;
  value: string | number;
  sub?: string;
  /** A colour word ("good", "warn", "bad") or a colour, for the value. */
  tone?: string;
  subTone?: string;
  onPress?: () => void;
}

interface StatGridProps {
  stats: readonly Sometimes<Stat>[];
  label?: string;
}

/** Figures side by side. */
export function StatGrid({ stats: given, label }: StatGridProps) {
  const theme = useTheme();
  const stats = there(given);
  if (!stats.length) return null;
  const long = stats.some(({ value }) => String(value).length > 9);
  return (
    <View>
      {label ? <SectionLabel>{label}</SectionLabel> : null}
      <View style={styles.statGrid}>
        {stats.map(({ label, value, sub, subTone, tone: ink, onPress }, i) => (
          <Pressable
            // biome-ignore lint/suspicious/noArrayIndexKey: two figures may have one name
            key={`${label}${i}`}
            disabled={!onPress}
            role={onPress && 'button'}
            onPress={onPress}
            style={[styles.stat, { backgroundColor: theme.surf, borderColor: theme.line }]}
          >
            <View style={styles.ends}>
              <Words style={[styles.statLabel, { color: theme.faint }]}>{label}</Words>
              {onPress && !saysSo(sub) ? <Opens /> : null}
            </View>
            <Words
              style={[
                styles.statValue,
                long && styles.statLong,
                { color: tone(theme, ink) ?? theme.ink },
              ]}
            >
              {value}
            </Words>
            {sub ? (
              <Words style={[styles.small, { color: tone(theme, subTone) ?? theme.dim }]}>
                {sub}
              </Words>
            ) : null}
          </Pressable>
        ))}
      </View>
    </View>
  );
}

export interface Line {
  /** Where two may have the same label. */
  key?: string | number;
  label: string;
  /** Without it, the line is left out. */
  value?: string | number;
  note?: string;
  tone?: string;
  strong?: boolean;
}

/** Labelled values one under the other, in a card. */
export function Lines({ lines: given, label }: { lines: Sometimes<Line>[]; label?: string }) {
  const theme = useTheme();
  const lines = there(given).filter(({ value }) => value !== undefined);
  if (!lines.length) return null;
  return (
    <View>
      {label ? <SectionLabel>{label}</SectionLabel> : null}
      <Card>
        {lines.map((line, i) => {
          const weight = line.strong ? '800' : '600';
          return (
            <View
              key={line.key ?? `${line.label}${i}`}
              style={[styles.line, i > 0 && { borderTopWidth: 1, borderColor: theme.lineSoft }]}
            >
              <View style={styles.lineText}>
                <Words style={[styles.text, { color: theme.ink, fontWeight: weight }]}>
                  {line.label}
                </Words>
                {line.note ? (
                  <Words style={[styles.small, { color: theme.faint }]}>{line.note}</Words>
                ) : null}
              </View>
              <Words
                style={[
                  styles.value,
                  styles.lineValue,
                  { color: tone(theme, line.tone) ?? theme.ink, fontWeight: weight },
                ]}
              >
                {line.value}
              </Words>
            </View>
          );
        })}
      </Card>
    </View>
  );
}

export interface Bar {
  /** Where two may have the same label. */
  key?: string | number;
  label: string;
  value: string | number;
  /** How much of the track is filled, in percent. */
  share?: number;
  /** Or what it stands for: the largest of them fills its track. */
  amount?: number;
  tone?: string;
  note?: string;
  onPress?: () => void;
}

/** A thin bar, filled to so many percent. */
function Track({ share, tone: ink }: { share: number; tone?: string }) {
  const theme = useTheme();
  const width = `${Math.max(0, Math.min(100, share || 0))}%` as const;
  return (
    <View style={[styles.track, { backgroundColor: theme.track }]}>
      <View style={[styles.filled, { width, backgroundColor: tone(theme, ink) ?? theme.p600 }]} />
    </View>
  );
}

/** More bars than a month has days, and only the longest are a picture. */
const MOST_BARS = 31;
const LONGEST = 12;

export function Bars({ bars, label, empty }: { bars: Bar[]; label?: string; empty?: string }) {
  const theme = useTheme();
  const largest = Math.max(1, ...bars.map(bar => Math.abs(bar.amount ?? 0)));
  const shareOf = (bar: Bar) => bar.share ?? (Math.abs(bar.amount ?? 0) / largest) * 100;
  const [longest, more] = useMore(
    [...bars].sort((a, b) => shareOf(b) - shareOf(a)),
    bars.length > MOST_BARS ? LONGEST : MOST_BARS,
  );
  if (!bars.length) return empty ? <Note>{empty}</Note> : null;
  return (
    <View>
      {label ? <SectionLabel>{label}</SectionLabel> : null}
      <Card style={styles.bars}>
        {bars
          .filter(bar => longest.includes(bar))
          .map((bar, i) => (
            <Pressable
              key={bar.key ?? `${bar.label}${i}`}
              disabled={!bar.onPress}
              role={bar.onPress && 'button'}
              onPress={bar.onPress}
              style={styles.bar}
            >
              <View style={styles.ends}>
                <Words style={[styles.text, styles.barLabel, { color: theme.ink }]}>
                  {bar.label}
                </Words>
                <Words style={[styles.text, styles.heavy, styles.last, { color: theme.ink }]}>
                  {bar.value}
                </Words>
                {bar.onPress ? <Opens /> : null}
              </View>
              <Track share={shareOf(bar)} tone={bar.tone} />
              {bar.note ? (
                <Words style={[styles.small, { color: theme.faint }]}>{bar.note}</Words>
              ) : null}
            </Pressable>
          ))}
        {more ? <Link {...more} /> : null}
      </Card>
    </View>
  );
}

/** What needs the owner's eye. */
export function Alerts({
  alerts,
  label = 'Needs a decision',
}: {
  alerts: string[];
  label?: string;
}) {
  const theme = useTheme();
  if (!alerts.length) return null;
  const look = { backgroundColor: theme.warnBg, borderColor: theme.warnLine };
  return (
    <View role="alert" style={[styles.box, look]}>
      <SectionLabel>{label}</SectionLabel>
      {alerts.map(alert => (
        <Words key={alert} style={[styles.text, { color: theme.warnInk }]}>
          {alert}
        </Words>
      ))}
    </View>
  );
}

interface TipProps {
  title?: string;
  body?: string;
  /** Good news and advice are green, a warning is amber, danger is red. */
  tone?: 'good' | 'warn' | 'bad';
}

/** A card that says one thing. Without a title there is nothing to say. */
export function Tip({ title, body, tone: mood = 'good' }: TipProps) {
  const theme = useTheme();
  if (!title) return null;
  const [fill, line, ink, bodyInk] = {
    good: [theme.goodBg, theme.goodLine, theme.good, theme.dim],
    warn: [theme.warnBg, theme.warnLine, theme.warnInk, theme.warnInk],
    bad: [theme.badBg, theme.badLine, theme.bad, theme.bad],
  }[mood];
  return (
    <View
      role={mood === 'good' ? undefined : 'alert'}
      style={[styles.box, { backgroundColor: fill, borderColor: line }]}
    >
      <Words style={[styles.tipTitle, { color: ink }]}>{title}</Words>
      {body ? <Words style={[styles.text, { color: bodyInk }]}>{body}</Words> : null}
    </View>
  );
}

/** Shows a slip of the finger before a payment is sent. */
export function Overpaid({ amount = 0, owed = 0 }: { amount?: number; owed?: number }) {
  const over = cents(amount - Math.max(0, owed));
  return over > 0 ? <Tip tone="warn" title={`${money(over)} more than is owed`} /> : null;
}

/** A quiet explaining line. */
export function Note({ children }: { children: ReactNode }) {
  const theme = useTheme();
  return (
    <View style={[styles.box, { backgroundColor: theme.surf2, borderColor: theme.line }]}>
      <Words style={[styles.text, { color: theme.dim }]}>{children}</Words>
    </View>
  );
}

/** Says in the page what went wrong with what was just tried. */
export function ErrorLine({ children }: { children?: string }) {
  const theme = useTheme();
  if (!children) return null;
  const look = { backgroundColor: theme.badBg, borderColor: theme.badLine };
  return (
    <View role="alert" style={[styles.box, look]}>
      <Words style={[styles.text, { color: theme.bad }]}>{children}</Words>
    </View>
  );
}

/** A status. */
export interface PillLook {
  text: string;
  /** `good`, `warn` or `bad`; a colour for what is none of them. */
  ink?: string;
  /** What it stands on, where that is more than a tint of the ink. */
  fill?: string;
}

export function Pill({ text, ink = 'dim', fill }: PillLook) {
  const theme = useTheme();
  const moods: Record<string, [string, string]> = {
    good: [theme.good, theme.goodBg],
    warn: [theme.warnInk, theme.warnBg],
    bad: [theme.bad, theme.badBg],
  };
  const tint = ink.startsWith('#') ? `${ink}20` : theme.surf2;
  const [color, backgroundColor] = moods[ink] ?? [tone(theme, ink), tint];
  return (
    <View style={[styles.pill, { backgroundColor: fill ?? backgroundColor }]}>
      <Words style={[styles.pillText, { color }]}>{text}</Words>
    </View>
  );
}

/** Some texts end with such a sign themselves. */
const saysSo = (text = '') => /[›>⌄]$/.test(text);

/** The sign of what a tap opens: nothing else tells such a row from one that only says something. */
function Opens() {
  const theme = useTheme();
  return (
    <View aria-hidden style={styles.opens}>
      <Icon name="caret" size={16} weight={2.4} color={theme.faint} />
    </View>
  );
}

export interface RowItem {
  key?: string | number;
  title: string;
  /** Under the title. */
  lines?: Sometimes<string>[];
  /** A small line above the title: a number, a date. */
  over?: string;
  /** A short column before the title: a time, initials. */
  lead?: string;
  /** A thin bar under the lines: how much is used, taken or paid, in percent. */
  share?: number;
  shareTone?: string;
  /** Over and done: voided, removed. */
  struck?: boolean;
  /** Not to be had now. */
  faint?: boolean;
  /** It needs somebody: overdue, running low. Or it is done. */
  tint?: 'bad' | 'warn' | 'good';
  right?: string;
  rightTone?: string;
  /** Under the figure at the right. */
  under?: string;
  underTone?: string;
  pill?: Sometimes<PillLook> | Sometimes<PillLook>[];
  onPress?: () => void;
  /** What can be done with this row. */
  actions?: Sometimes<RowAction>[];
}

export interface RowAction {
  label: string;
  onPress: () => void;
  busy?: boolean;
  busyLabel?: string;
  disabled?: boolean;
  danger?: boolean;
  /** It is unless this says otherwise. */
  secondary?: boolean;
}

export function Row({ item, last }: { item: RowItem; last?: boolean }) {
  const theme = useTheme();
  const { title, over, lead, share, right, under, onPress } = item;
  const [pills, actions] = [there([item.pill].flat()), there(item.actions)];
  return (
    <View
      style={[
        !last && { borderBottomWidth: 1, borderColor: theme.lineSoft },
        item.tint && { backgroundColor: theme[`${item.tint}Bg`] },
      ]}
    >
      <Pressable
        disabled={!onPress}
        role={onPress && 'button'}
        whose={title}
        onPress={onPress}
        style={({ pressed }) => [
          styles.row,
          item.faint && styles.faint,
          pressed && { backgroundColor: theme.surf2 },
        ]}
      >
        {lead ? <Words style={[styles.lead, { color: theme.faint }]}>{lead}</Words> : null}
        <View style={styles.rowText}>
          {over ? <Words style={[styles.small, { color: theme.faint }]}>{over}</Words> : null}
          <Words style={[styles.rowTitle, { color: theme.ink }, item.struck && styles.struck]}>
            {title}
          </Words>
          {there(item.lines).map(line => (
            <Words key={line} style={[styles.small, { color: theme.dim }]}>
              {line}
            </Words>
          ))}
          {share === undefined ? null : (
            <View style={styles.rowTrack}>
              <Track share={share} tone={item.shareTone} />
            </View>
          )}
        </View>
        {right || under || pills.length ? (
          <View style={styles.right}>
            {right ? (
              <Words
                style={[
                  styles.value,
                  { color: tone(theme, item.rightTone) ?? theme.ink },
                  item.struck && styles.struck,
                ]}
              >
                {right}
              </Words>
            ) : null}
            {under ? (
              <Words style={[styles.small, { color: tone(theme, item.underTone) ?? theme.dim }]}>
                {under}
              </Words>
            ) : null}
            {pills.map(look => (
              <Pill key={look.text} {...look} fill={look.fill ?? (item.tint && theme.surf)} />
            ))}
          </View>
        ) : null}
        {onPress && !saysSo(right) ? <Opens /> : null}
      </Pressable>
      {actions.length ? (
        <View style={styles.actions}>
          {actions.map((action, i) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two people of one name are two buttons
            <Button key={`${action.label}${i}`} small secondary whose={title} {...action} />
          ))}
        </View>
      ) : null}
    </View>
  );
}

/** What stands below a list in a page must not be out of reach. */
const ROWS_AT_FIRST = 50;
const MORE = 100;

/** The first of many, and the button that shows more of them. */
export function useMore<T>(all: readonly T[], first = ROWS_AT_FIRST) {
  const [times, setTimes] = useState(0);
  const count = first + times * MORE;
  const label =
    count + MORE < all.length ? `Show ${MORE} more of ${all.length}` : `Show all ${all.length}`;
  const more = count < all.length && { label, onPress: () => setTimes(times + 1) };
  return [all.slice(0, count), more] as const;
}

interface RowsProps {
  rows: readonly Sometimes<RowItem>[];
  label?: string;
  empty?: string;
}

/** A short list inside a page. A list that can grow long is a `RecordList`. */
export function Rows({ rows: given, label, empty }: RowsProps) {
  const rows = there(given);
  const [shown, more] = useMore(rows);
  return (
    <View>
      {label ? <SectionLabel>{label}</SectionLabel> : null}
      {rows.length ? (
        <Card>
          {shown.map((row, i) => (
            <Row key={row.key ?? `${row.title}${i}`} item={row} last={i === rows.length - 1} />
          ))}
          {more ? <Row item={{ title: more.label, onPress: more.onPress }} last /> : null}
        </Card>
      ) : empty ? (
        <Note>{empty}</Note>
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
          <Words
            numberOfLines={2}
            style={[
              styles.stageText,
              { color: i === at ? theme.p700 : theme.faint, fontWeight: i === at ? '800' : '500' },
            ]}
          >
            {step}
          </Words>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  /** At the end of its line, whatever follows. */
  last: { marginLeft: 'auto' },
  card: { borderWidth: 1, borderRadius: RADIUS['2xl'], overflow: 'hidden' },
  formCard: { padding: 16, gap: 14 },
  sectionLabel: {
    flexShrink: 1,
    fontSize: FONT.xs,
    fontWeight: '800',
    letterSpacing: 1.1,
    textTransform: 'uppercase',
    marginBottom: 9,
  },
  statGrid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  stat: {
    flexGrow: 1,
    flexBasis: 140,
    borderWidth: 1,
    borderRadius: RADIUS.xl,
    padding: 16,
  },
  statLabel: {
    flexShrink: 1,
    fontSize: FONT.xs,
    fontWeight: '800',
    letterSpacing: 1,
    textTransform: 'uppercase',
  },
  statValue: { fontSize: 25, fontWeight: '800', letterSpacing: -0.6, marginTop: 6 },
  statLong: { fontSize: 19 },
  small: { fontSize: FONT.sm, lineHeight: 18, marginTop: 2 },
  text: { fontSize: FONT.md, lineHeight: 21 },
  barLabel: { flexShrink: 1, fontWeight: '700' },
  heavy: { fontWeight: '800' },
  value: { fontSize: FONT.lg, fontWeight: '800', textAlign: 'right' },
  line: {
    flexDirection: 'row',
    alignItems: 'baseline',
    gap: 12,
    paddingVertical: 14,
    paddingHorizontal: 18,
  },
  // No word of a label breaks because of a long value.
  lineText: { flex: 1, minWidth: '38%' },
  lineValue: { flexShrink: 1, minWidth: 0 },
  bars: { padding: 19, gap: 17 },
  bar: { gap: 5 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  track: { height: 9, borderRadius: RADIUS.full, overflow: 'hidden' },
  filled: { height: '100%', borderRadius: RADIUS.full },
  box: { borderWidth: 1, borderRadius: RADIUS.xl, padding: 16, gap: 8 },
  tipTitle: { fontSize: FONT.lg, fontWeight: '800' },
  pill: { borderRadius: 14, paddingVertical: 5, paddingHorizontal: 12 },
  pillText: { fontSize: FONT.sm, fontWeight: '700' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 13,
    paddingHorizontal: 16,
  },
  opens: { marginHorizontal: -10, transform: [{ rotate: '-90deg' }] },
  faint: { opacity: 0.5 },
  lead: { width: 52, fontSize: FONT.md, fontWeight: '800' },
  rowText: { flex: 1 },
  rowTrack: { marginTop: 8 },
  rowTitle: { fontSize: FONT.lg, fontWeight: '700' },
  struck: { textDecorationLine: 'line-through', opacity: 0.6 },
  right: { alignItems: 'flex-end', gap: 4, maxWidth: '50%' },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    paddingHorizontal: 16,
    paddingBottom: 13,
  },
  steps: { flexDirection: 'row', gap: 4 },
  stage: { flex: 1, gap: 5 },
  stageBar: { height: 5, borderRadius: 3 },
  stageText: { fontSize: FONT.xs },
});
