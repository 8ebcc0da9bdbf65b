import { useState } from 'react';
import { View } from 'react-native';
import type { Purpose } from '../api/rights';
import {
  Alerts,
  type Bar,
  Bars,
  type Line,
  Lines,
  Note,
  type RowItem,
  Rows,
  type Stat,
  StatGrid,
  Tip,
} from './blocks';
import { Choices } from './choices';
import type { ScreenTable } from './frame/screens';
import { Page } from './page';
import { SPACE } from './theme';

/**
 * Sample screens: a page drawn from a fixed record, where an app shows what a report will look like.
 * The records name the same thing in many ways; `demoRow` and its sisters find the title, the amount and
 * the state among the names.
 */

export type DataRow = Record<string, unknown>;

/** Which block draws which list of the record: [kind, field, caption]. */
export type Spec = readonly [kind: string, field: string, label?: string][];

export interface Sample {
  title: string;
  menu: string;
  line?: string;
  data: DataRow;
  spec: Spec;
  /** Fields of the record that stand as notes under the blocks. */
  notes?: readonly string[];
  /** Left out: it shows those who run the business what a report will look like. */
  for?: Purpose;
}

/** What the apps' sample records do not agree on. */
interface Dialect {
  /** No leading column, no `until`, and `who` always joins the service. */
  short?: boolean;
  /** `who` and `client` are never the title. */
  namelessPeople?: boolean;
  /** Alerts and chips are drawn as rows. */
  rowsOnly?: boolean;
  /** Leaves out the notes in fields that end in "Note", and `asOf`. */
  hidesNoteFields?: boolean;
  /** Leaves out the fields named in `notes`. */
  hidesNamedNotes?: boolean;
}

const DIALECTS = {
  standard: {},
  boda: { hidesNamedNotes: true },
  tailoring: { hidesNamedNotes: true },
  landlord: { hidesNoteFields: true, hidesNamedNotes: true },
  bakery: { rowsOnly: true, hidesNoteFields: true, hidesNamedNotes: true },
  salon: { short: true, rowsOnly: true, hidesNoteFields: true, hidesNamedNotes: true },
  laundry: {
    short: true,
    namelessPeople: true,
    rowsOnly: true,
    hidesNoteFields: true,
    hidesNamedNotes: true,
  },
} satisfies Record<string, Dialect>;

export type DialectName = keyof typeof DIALECTS;

const words = (text: string) => text.split(' ');
const TITLE_KEYS = words('name who client plate k what label t tk day');
const META_KEYS = words(
  'meta svc detail how use ex sub last note where role area formula can unit',
);
const AMOUNT_KEYS = words('amount amt spend price pay owed cash actual left v pcs hrs out visits');
const STATE_KEYS = words('state tag act action gap');

/** The first field that holds something, as text; 0 holds something. */
export function pick(row: DataRow, keys: readonly string[]): string | undefined {
  const key = keys.find(name => row[name] !== undefined && row[name] !== null && row[name] !== '');
  return key && String(row[key]);
}

/** The first field that is neither missing, empty, 0 nor false. */
const firstSet = (row: DataRow, names: string) => {
  const key = words(names).find(name => row[name]);
  return key && String(row[key]);
};

const titleOf = (row: DataRow, dialect: Dialect) =>
  pick(
    row,
    dialect.namelessPeople
      ? TITLE_KEYS.filter(key => key !== 'who' && key !== 'client')
      : TITLE_KEYS,
  ) ?? '';

export function demoRow(row: DataRow, dialect: Dialect = {}): RowItem {
  const title = titleOf(row, dialect);
  const { svc, who, t } = row;
  const joined = svc && who && (dialect.short || String(who) !== title);
  const line = [
    joined ? `${svc} · ${who}` : pick(row, META_KEYS),
    row.when,
    dialect.short ? undefined : pick(row, ['until']),
    row.initials && row.rate,
  ];
  const state = pick(row, dialect.short ? STATE_KEYS : [...STATE_KEYS, 'now']);
  const alarm = row.low || row.bad ? 'warn' : row.strong ? 'good' : undefined;
  return {
    title,
    lines: [line.filter(Boolean).join(' · ')],
    lead: !dialect.short && t && String(t) !== title ? String(t) : undefined,
    right: pick(row, AMOUNT_KEYS),
    rightTone: firstSet(row, 'gapInk amountInk') ?? alarm ?? firstSet(row, 'ink'),
    pill: state
      ? {
          text: state,
          fill: firstSet(row, 'bg tint dotBg roleBg avBg'),
          line: firstSet(row, 'border dotBorder roleBorder avBorder'),
          ink: firstSet(row, 'ink dotInk roleInk avInk'),
        }
      : undefined,
    onPress: row.onPress as RowItem['onPress'],
  };
}

export const demoStat = (row: DataRow, dialect: Dialect = {}): Stat => ({
  label: titleOf(row, dialect),
  value: pick(row, AMOUNT_KEYS) ?? '',
  sub: pick(row, META_KEYS),
  tone: firstSet(row, 'ink'),
});

export const demoBar = (row: DataRow, dialect: Dialect = {}): Bar => ({
  label: titleOf(row, dialect),
  value: pick(row, words('v pct amount amt')) ?? '',
  share: Number.parseFloat(firstSet(row, 'w') ?? '0'),
  tone: firstSet(row, 'fill'),
  note: pick(row, words('meta note pieces n unit')),
});

export const demoLine = (row: DataRow, dialect: Dialect = {}): Line => ({
  label: titleOf(row, dialect),
  value: pick(row, AMOUNT_KEYS) ?? '',
  strong: Boolean(row.strong) || row.weight === '800',
  tone: firstSet(row, 'ink'),
  note: pick(row, words('note ex meta detail')),
});

interface BlocksProps {
  data: DataRow;
  spec: Spec;
  notes?: readonly string[];
  dialect?: DialectName;
}

/** Draws a sample record, block by block, and its notes after them. */
export function Blocks({ data, spec, notes = [], dialect: name = 'standard' }: BlocksProps) {
  const dialect: Dialect = DIALECTS[name];
  const noteFields = dialect.hidesNoteFields
    ? []
    : [
        ...Object.keys(data)
          .filter(field => field.endsWith('Note') && typeof data[field] === 'string')
          .map(field => data[field]),
        data.asOf,
      ];
  const named = dialect.hidesNamedNotes
    ? []
    : notes.filter(field => !field.endsWith('Note')).map(field => data[field]);
  const texts = (list: unknown[]) =>
    list.filter(Boolean).map(text => <Note key={String(text)}>{String(text)}</Note>);
  return (
    <View style={{ gap: SPACE[5] }}>
      {spec.map(([kind, field, label]) => {
        const list = data[field];
        return Array.isArray(list) && list.length ? (
          <Block key={field} kind={kind} list={list} label={label} dialect={dialect} />
        ) : null;
      })}
      {texts(noteFields)}
      {texts((data.notes as unknown[] | undefined) ?? [])}
      {data.tipTitle ? (
        <Tip title={String(data.tipTitle)} body={String(data.tipBody ?? '')} />
      ) : null}
      {texts(named)}
    </View>
  );
}

interface BlockProps {
  kind: string;
  /** An alert may be a mere text. */
  list: (DataRow | string)[];
  label?: string;
  dialect: Dialect;
}

function Block({ kind, list, label, dialect }: BlockProps) {
  const rows = list.map(row => (typeof row === 'string' ? { t: row } : row));
  const map = <T,>(mapping: (row: DataRow, dialect: Dialect) => T) =>
    rows.map(row => mapping(row, dialect));
  if (kind === 'stats') return <StatGrid label={label} stats={map(demoStat)} />;
  if (kind === 'bars') return <Bars label={label} bars={map(demoBar)} />;
  if (kind === 'lines') return <Lines label={label} lines={map(demoLine)} />;
  if (kind === 'alerts' && !dialect.rowsOnly)
    return <Alerts label={label || undefined} alerts={rows.map(({ t }) => String(t))} />;
  if (kind === 'chips' && !dialect.rowsOnly)
    return <Segments label={label} options={rows.map(row => String(row.label || row.k))} />;
  return <Rows label={label} rows={map(demoRow)} />;
}

/** Chips that only show what a choice will look like. */
function Segments({ label, options }: { label?: string; options: string[] }) {
  const [chosen, setChosen] = useState(options[0]);
  return (
    <Choices
      quiet={!label}
      label={label || 'Choices'}
      options={options}
      value={chosen}
      onChange={setChosen}
    />
  );
}

/**
 * A sample page in few words. Each block says how it is drawn and its caption; its lines hold a name, a
 * value, a note, and last a state or, for a bar, how full it is in percent. Alerts are lines as they are.
 *
 *     due: samplePage('Tickets', 'Due', 'Promised for today', {
 *       'rows Today': ['Ann Wairimu | 4 pm | #1178 · 5 shirts | Ready'],
 *     }),
 */
export function samplePage(
  menu: string,
  title: string,
  line: string,
  blocks: Record<string, string[]>,
): Sample {
  const entry = (text: string) => {
    const [k, v, meta, last] = text.split('|').map(part => part.trim());
    return { k, t: k, v, meta, state: last, w: last };
  };
  return {
    menu,
    title,
    line,
    data: Object.fromEntries(
      Object.entries(blocks).map(([name, lines]) => [name, lines.map(entry)]),
    ),
    spec: Object.keys(blocks).map(name => {
      const [kind = '', ...caption] = name.split(' ');
      return [kind, name, caption.join(' ')];
    }),
  };
}

/** A screen table of sample screens, each of which says that it is one. */
export function sampleScreens(
  samples: Record<string, Sample>,
  dialect: DialectName = 'standard',
): ScreenTable {
  return Object.fromEntries(
    Object.entries(samples).map(([key, { title, menu, line, data, spec, notes, ...whose }]) => [
      key,
      {
        title,
        menu,
        for: whose.for ?? 'business',
        screen: () => (
          <Page title={title} line={line}>
            <Note>Sample data: these are not your figures.</Note>
            <Blocks data={data} spec={spec} notes={notes} dialect={dialect} />
          </Page>
        ),
      },
    ]),
  );
}
