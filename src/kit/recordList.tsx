import { type ReactNode, useMemo, useRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useBackStep } from './backStep';
import { FormCard, Note, Row, type RowItem, SectionLabel } from './blocks';
import { Button } from './button';
import { FormPlace, useOpenHere } from './drafts/place';
import { Field } from './fields';
import { useSearchText } from './frame/search';
import { Growing, useGrowing } from './growing';
import { useFieldInView } from './keyboard';
import { matches } from './matches';
import { markAmong } from './namesakes';
import { Opened, Scrolls } from './opened';
import { Footer, LoadFailure, PageHead, usePull, Waiting } from './page';
import { FONT, RADIUS, tone, useTheme } from './theme';
import type { Answer, Load } from './useLoad';

interface RecordListProps<A, Item> {
  title: string;
  /** Under the title, with a tone where it is good or bad news; it may tell how many rows the search has left. */
  line?: string | ((answer: Answer<A>, found: number) => string | [text: string, tone: string]);
  /** What can be done here, beside the title. */
  action?: ReactNode;
  load: Load<A>;
  /** The records in the answer. Left out where the answer is the list itself. */
  rows?: (answer: Answer<A>) => readonly Item[] | undefined;
  row: (item: Item, index: number) => RowItem;
  /** A title for the failure, where "Could not load" is not enough. */
  failed?: string;
  /** Said when there is nothing; a second line may tell what to do about it. */
  empty?: string | [string, string];
  /** "good" where it is good news. */
  emptyTone?: string;
  /**
   * A search field that finds rows by these texts. A long list has one in any case, for what its rows say;
   * `false` where the server searches, or where these are only a part of them.
   */
  search?: { hint: string; texts: (item: Item) => unknown[]; none?: string } | false;
  /** Always there above the rows: a period, a form. */
  above?: ReactNode;
  /** Above the rows once they are loaded: sums, alerts. */
  head?: (answer: Answer<A>) => ReactNode;
  below?: ReactNode;
  /** Stays in view under the list: the button that it is about. */
  footer?: ReactNode;
  /** Groups the rows, in the order of their first row. */
  section?: (item: Item) => string;
  /** Adds a record: a button beside the title, and the form that it opens above the rows. */
  add?: false | { label: string; form: (close: () => void) => ReactNode };
  /** Opens under its row at a tap, one at a time. A row for which it gives nothing takes no tap. */
  open?: (item: Item, close: () => void) => ReactNode;
  /**
   * Says on the row what a tap opens ("Restock"); without it the row itself is tapped. A row that has
   * an `onPress` of its own needs it.
   */
  openLabel?: string | ((item: Item) => string | undefined);
}

/** What a form in a list is given. */
export interface FormProps {
  onClose: () => void;
}

/** More rows than this, and nobody finds one by scrolling. */
const MANY = 30;

/** All that a row says. */
const textsOf = ({ title, lines = [], over, right, under, pill }: RowItem) => [
  title,
  ...lines,
  over,
  right,
  under,
  ...[pill].flat().map(look => (look ? look.text : '')),
];

/** The form for a new record is open, and so no row is. */
const ADDING = 'new record';

/** A page that is a list of records, of any length. */
export function RecordList<Item>(
  props: RecordListProps<Item[], Item> & { rows?: undefined },
): ReactNode;
export function RecordList<A, Item>(props: RecordListProps<A, Item>): ReactNode;
export function RecordList<A, Item>(props: RecordListProps<A, Item>) {
  const { title, line, action, load, rows, row, empty, above, head, below } = props;
  const { section, add, open, openLabel } = props;
  const theme = useTheme();
  const [query, setQuery] = useSearchText('list');
  const [openKey, setOpenKey] = useOpenHere();
  const { shown, onHead, onScroll } = useGrowing(query, openKey !== undefined);
  const pull = usePull(onScroll);
  const list = useRef<ScrollView>(null);
  useFieldInView(list);
  const adding = add && openKey === ADDING;
  useBackStep(openKey !== undefined, () => setOpenKey(undefined));

  const answer = load.data;
  const records = answer && (rows ? rows(answer) : answer);
  const items: readonly Item[] = Array.isArray(records) ? records : [];
  const byRow = { hint: 'Search', texts: (item: Item) => textsOf(row(item, 0)), none: undefined };
  const search = props.search ?? (items.length > MANY ? byRow : undefined);
  const wanted = query.trim();
  // A key draws the list more than once, and there may be thousands to look through.
  // biome-ignore lint/correctness/useExhaustiveDependencies: all else follows from the props
  const [found, ordered] = useMemo(() => {
    const found =
      search && wanted ? items.filter(item => matches(query, ...search.texts(item))) : items;
    return [found, section ? inSections(found, section) : found];
  }, [props, query]);

  const drawRow = (index: number) => {
    const item = ordered[index] as Item;
    const own = row(item, index);
    const key = own.key ?? index;
    // The phone of somebody who has a namesake in the list.
    const mark = markAmong(item as object, items as readonly object[], own.title);
    const isTold = !mark || textsOf(own).some(text => String(text).includes(mark));
    const toggle = () => setOpenKey(openKey === key ? undefined : key);
    const label = typeof openLabel === 'function' ? openLabel(item) : openLabel;
    const panel = open?.(item, () => setOpenKey(now => (now === key ? undefined : now)));
    const opens = panel && (openLabel === undefined || label);
    const opener =
      opens && label ? [{ label: openKey === key ? 'Close' : label, onPress: toggle }] : [];
    const look: RowItem = {
      ...own,
      lines: isTold ? own.lines : [...(own.lines ?? []), mark],
      actions: [...opener, ...(own.actions ?? [])],
      onPress: own.onPress ?? (opens && !label ? toggle : undefined),
    };
    const group = section?.(item);
    const previous = ordered[index - 1];
    const next = ordered[index + 1];
    const first = !previous || group !== section?.(previous);
    const last = !next || group !== section?.(next);
    return (
      <View key={key} style={first && index > 0 && styles.nextSection}>
        {first && group ? <SectionLabel>{group}</SectionLabel> : null}
        <View
          style={[
            styles.row,
            { backgroundColor: theme.surf, borderColor: theme.line },
            first && styles.first,
            last && styles.last,
          ]}
        >
          <Row item={look} last={last || openKey === key} />
          {opens && openKey === key ? (
            <Opened style={{ ...styles.open, borderColor: theme.lineSoft }}>
              <FormPlace inList name={key} called={look.title}>
                {panel}
              </FormPlace>
            </Opened>
          ) : null}
        </View>
      </View>
    );
  };

  const under = typeof line === 'function' ? answer && line(answer, found.length) : line;
  const [text, lineTone] = [under ?? []].flat();
  const emptyText = typeof empty === 'string' ? [empty] : empty;
  return (
    <Scrolls value={list}>
      <ScrollView
        {...pull}
        ref={list}
        style={{ backgroundColor: theme.bg }}
        contentContainerStyle={styles.page}
        keyboardShouldPersistTaps="handled"
      >
        <View onLayout={onHead} style={styles.head}>
          <PageHead
            title={title}
            line={text}
            lineTone={lineTone}
            action={
              <>
                {action}
                {add && !adding ? (
                  <Button
                    small
                    icon={add.label.startsWith('+') ? undefined : 'plus'}
                    label={add.label}
                    onPress={() => setOpenKey(ADDING)}
                  />
                ) : null}
              </>
            }
          />
          {adding ? (
            <Opened>
              <FormPlace inList name={ADDING}>
                <FormCard>{add.form(() => setOpenKey(undefined))}</FormCard>
              </FormPlace>
            </Opened>
          ) : null}
          {above}
          <LoadFailure load={load} title={props.failed} />
          {load.waiting ? <Waiting /> : null}
          {answer === undefined ? null : head?.(answer)}
          {search && items.length ? (
            <Field label={search.hint} kind="search" value={query} onChange={setQuery} />
          ) : null}
        </View>

        <Growing shown={shown} count={ordered.length} row={drawRow} />
        {ordered.length ? null : answer === undefined ? null : wanted ? (
          <Note>{(search || byRow).none ?? `No results for "${query}"`}</Note>
        ) : emptyText ? (
          <View style={[styles.empty, { borderColor: theme.line }]}>
            <Text style={[styles.emptyTitle, { color: tone(theme, props.emptyTone) ?? theme.ink }]}>
              {emptyText[0]}
            </Text>
            {emptyText[1] ? <Text style={{ color: theme.dim }}>{emptyText[1]}</Text> : null}
          </View>
        ) : null}
        {below ? <View style={styles.below}>{below}</View> : null}
      </ScrollView>
      <Footer>{props.footer}</Footer>
    </Scrolls>
  );
}

function inSections<Item>(items: readonly Item[], section: (item: Item) => string) {
  const groups = new Map<string, Item[]>();
  for (const item of items) {
    const name = section(item);
    const group = groups.get(name);
    if (group) group.push(item);
    else groups.set(name, [item]);
  }
  return [...groups.values()].flat();
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { width: '100%', maxWidth: 860, alignSelf: 'center', padding: 16 },
  head: { gap: 16, marginBottom: 16 },
  nextSection: { marginTop: 18 },
  row: { borderLeftWidth: 1, borderRightWidth: 1, overflow: 'hidden' },
  first: {
    borderTopWidth: 1,
    borderTopLeftRadius: RADIUS['2xl'],
    borderTopRightRadius: RADIUS['2xl'],
  },
  last: {
    borderBottomWidth: 1,
    borderBottomLeftRadius: RADIUS['2xl'],
    borderBottomRightRadius: RADIUS['2xl'],
  },
  open: { padding: 16, paddingTop: 4, gap: 14, borderBottomWidth: 1 },
  empty: {
    padding: 24,
    gap: 4,
    alignItems: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderRadius: RADIUS['2xl'],
  },
  emptyTitle: { fontSize: FONT.lg, fontWeight: '700', textAlign: 'center' },
  below: { marginTop: 18, gap: 18 },
});
