import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Note, Row, type RowItem, SectionLabel } from './blocks';
import { Choices } from './fields';
import { WIDE } from './frame/wide';
import { RADIUS, useTheme } from './theme';

export interface Column<Item> {
  title: string;
  items: readonly Item[];
}

interface BoardProps<Item> {
  columns: readonly Column<Item>[];
  row: (item: Item) => RowItem;
  /** Said in a column without cards. */
  empty?: string;
}

/** Work by stage: columns side by side, or one at a time on a phone. */
export function Board<Item>({ columns, row, empty = 'Nothing here' }: BoardProps<Item>) {
  const theme = useTheme();
  const wide = useWindowDimensions().width >= WIDE;
  const [picked, setPicked] = useState<string>();
  const filled = columns.find(column => column.items.length) ?? columns[0];
  const shown = columns.find(column => column.title === picked) ?? filled;

  const cards = (column: Column<Item>) =>
    column.items.length ? (
      column.items.map((item, i) => {
        const look = row(item);
        return (
          <View
            key={look.key ?? i}
            style={[styles.card, { backgroundColor: theme.surf, borderColor: theme.line }]}
          >
            <Row last item={look} />
          </View>
        );
      })
    ) : (
      <Note>{empty}</Note>
    );

  if (wide)
    return (
      <ScrollView horizontal contentContainerStyle={styles.columns}>
        {columns.map(column => (
          <View key={column.title} style={styles.column}>
            <SectionLabel>{`${column.title} · ${column.items.length}`}</SectionLabel>
            {cards(column)}
          </View>
        ))}
      </ScrollView>
    );
  return (
    <View style={styles.cards}>
      <Choices
        quiet
        label="Stage"
        value={shown?.title}
        onChange={setPicked}
        options={columns.map(({ title, items }) => ({
          value: title,
          label: `${title} · ${items.length}`,
        }))}
      />
      {shown ? cards(shown) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { gap: 14, paddingBottom: 8 },
  column: { width: 270, gap: 10 },
  cards: { gap: 10 },
  card: { borderWidth: 1, borderRadius: RADIUS.xl, overflow: 'hidden' },
});
