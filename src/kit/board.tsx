/*
 * Shows titled columns of rows in one of two layouts picked by window width. A search first drops
 * the columns without rows, and if none are left a single note takes the place of the board. What
 * remains is drawn side by side on a wide window, or one under the other with headings that fold.
 * Both layouts share the same heading text and the same card.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Note, type RowItem, Rows, SectionLabel } from './blocks';
import { WIDE } from './frame/wide';
import { Icon } from './icons';
import { nothingFor } from './matches';
import { Pressable } from './press';
import { useTheme } from './theme';

export interface Column {
  title: string;
  rows: RowItem[];
  /** Stands for the number of rows. */
  count?: string;
}

/**
 * A column "Ready" with three rows reads "Ready · 3"; with `count` set to "3 of 9" it reads "Ready
 * · 3 of 9".
 */
const named = ({ title, rows, count }: Column) => `${title} · ${count ?? rows.length}`;

interface BoardProps {
  columns: readonly Column[];
  empty: string;
  /** What the rows were searched for: a column without it would push it out of sight. */
  wanted?: string;
}

/** Work by stage or by day: columns side by side, as many as fit, or sections that fold on a phone. */
export function Board({ wanted, empty, ...props }: BoardProps) {
  const theme = useTheme();
  const wide = useWindowDimensions().width >= WIDE;
  // Holds the titles that are closed, so every section starts open, and so does a column that
  // turns up later. Titles are also the React keys, so no two columns of a board may share one.
  // The wide layout ignores this list but does not clear it: sections folded before the window
  // widened are folded again when it narrows.
  const [folded, setFolded] = useState<readonly string[]>([]);

  // An empty `wanted` counts as no search, and then columns without rows stay and show `empty`.
  const columns = wanted ? props.columns.filter(({ rows }) => rows.length) : props.columns;
  if (!columns.length && wanted) return <Note>{nothingFor(wanted)}</Note>;

  const cards = ({ rows }: Column) => (rows.length ? <Rows rows={rows} /> : <Note>{empty}</Note>);
  if (wide)
    return (
      <View style={styles.columns}>
        {columns.map(column => (
          <View key={column.title} style={styles.column}>
            <SectionLabel>{named(column)}</SectionLabel>
            {cards(column)}
          </View>
        ))}
      </View>
    );
  return columns.map(column => {
    const { title } = column;
    const open = !folded.includes(title);
    return (
      <View key={title}>
        <Pressable
          role="button"
          aria-expanded={open}
          onPress={() => setFolded(open ? [...folded, title] : folded.filter(one => one !== title))}
          style={styles.head}
        >
          <SectionLabel>{named(column)}</SectionLabel>
          <View style={open && styles.turned}>
            <Icon name="caret" size={14} color={theme.faint} />
          </View>
        </Pressable>
        {open ? cards(column) : null}
      </View>
    );
  });
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', flexWrap: 'wrap', gap: 14 },
  column: { width: 260, flexGrow: 1 },
  head: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'flex-start' },
  turned: { transform: [{ rotate: '180deg' }] },
});
