/*
 * Lays out the products as a grid of tiles, with a search above it when there are many. A tap
 * passes the product up, and the sale that comes back down gives the tile its count. The grid is
 * cut into rows by the measured width, and Growing is given the number of rows and a function that
 * draws one. The search text is kept with the reference of the sale it was typed for, so it lapses
 * when the next sale starts.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import {
  Button,
  Field,
  FONT,
  Growing,
  type Load,
  LoadFailure,
  matches,
  Note,
  Pressable,
  RADIUS,
  SectionLabel,
  useGrowing,
  useTheme,
  Waiting,
} from '../../../kit';
import type { Product, Sale } from '../calls';

const TILE = 104;
/** More products than this, and the eye needs a search. */
const AT_A_GLANCE = 20;

interface TilesProps {
  products: Load<Product[]>;
  sale: Sale;
  onTap: (product: Product) => void;
  onNew: () => void;
  /** For a shop that has only just begun. */
  onSetUp?: () => void;
}

/** What the shop sells, to tap. */
export function Tiles({ products, sale, onTap, onNew, onSetUp }: TilesProps) {
  // Stays 0 until the first layout, which gives the minimum of three columns.
  const [width, setWidth] = useState(0);
  // Nothing has to reset this: once client_ref differs from the stored one, the query reads as
  // empty.
  const [search, setSearch] = useState({ of: '', text: '' });
  // The next customer wants something else.
  const query = search.of === sale.client_ref ? search.text : '';
  const { shown, onHead, onScroll } = useGrowing(query);
  const all = products.data ?? [];
  // Only the tiles use the filtered list. The search field and the note about having no products
  // go by all, so a search that finds nothing removes neither the field nor the "+ New product"
  // tile.
  const found = all.filter(product => matches(query, product.name));
  // The last one adds a product.
  const tiles = products.data ? [...found, undefined] : [];
  // A column needs 134 of width, and there are never fewer than three. A width of 360 has room for
  // two and still gets three; 800 gives five.
  const columns = Math.max(3, Math.floor(width / (TILE + 30)));
  // Seven products and the tile for a new one make eight, which at three columns is three rows,
  // the last with two tiles. Widths are a percentage of the row, so those two don't stretch to
  // fill it.
  return (
    <ScrollView
      onLayout={event => setWidth(event.nativeEvent.layout.width)}
      onScroll={onScroll}
      scrollEventThrottle={100}
      style={styles.fill}
      contentContainerStyle={styles.tiles}
      keyboardShouldPersistTaps="handled"
    >
      <View onLayout={onHead} style={styles.head}>
        <SectionLabel>Tap what they buy</SectionLabel>
        <LoadFailure load={products} />
        {products.waiting ? <Waiting /> : null}
        {all.length > AT_A_GLANCE ? (
          <Field
            label="Find a product"
            kind="search"
            value={query}
            onChange={text => setSearch({ of: sale.client_ref, text })}
          />
        ) : null}
        {products.data && !all.length ? (
          <>
            <Note>No products yet. Add one and it appears here.</Note>
            {onSetUp ? <Button secondary label="Set up your shop" onPress={onSetUp} /> : null}
          </>
        ) : null}
      </View>
      <Growing
        shown={shown}
        count={Math.ceil(tiles.length / columns)}
        row={line => (
          <View key={line} style={styles.line}>
            {tiles.slice(line * columns, (line + 1) * columns).map(product => (
              <View key={product?.id ?? 'new'} style={{ width: `${100 / columns}%` }}>
                {product ? (
                  <Tile
                    name={product.name}
                    line={`KSh ${product.sell_price}`}
                    taken={sale.lines.find(line => line.product_id === product.id)?.quantity}
                    onPress={() => onTap(product)}
                  />
                ) : (
                  <Tile name="+ New product" onPress={onNew} />
                )}
              </View>
            ))}
          </View>
        )}
      />
    </ScrollView>
  );
}

interface TileProps {
  name: string;
  /**
   * The price. Without it the tile is drawn as an action, with its name in the accent colour and
   * repeats turned off.
   */
  line?: string;
  /** How many of it are in the sale. */
  taken?: number;
  onPress: () => void;
}

function Tile({ name, line, taken, onPress }: TileProps) {
  const theme = useTheme();
  // Later styles win: a pressed tile takes the pressed background even when it is in the sale, but
  // keeps the stronger border that marks it as taken.
  return (
    <Pressable
      repeats={Boolean(line)}
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.tile,
        { backgroundColor: theme.surf, borderColor: theme.line },
        taken ? { backgroundColor: theme.p50, borderColor: theme.p500 } : null,
        pressed && { backgroundColor: theme.p100 },
      ]}
    >
      <Text numberOfLines={2} style={[styles.name, { color: line ? theme.ink : theme.p700 }]}>
        {name}
      </Text>
      <View style={styles.ends}>
        <Text style={{ color: theme.dim, fontSize: FONT.sm }}>{line}</Text>
        {taken ? <Text style={[styles.taken, { color: theme.p700 }]}>{`×${taken}`}</Text> : null}
      </View>
    </Pressable>
  );
}

/**
 * The padding of 4 in head matches the margin of 4 around a tile, so the heading and the tiles
 * both start 16 from the edge.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row' },
  fill: { flex: 1 },
  tiles: { padding: 12 },
  head: { paddingHorizontal: 4, paddingBottom: 4, gap: 10 },
  tile: {
    minHeight: 78,
    margin: 4,
    paddingVertical: 8,
    paddingHorizontal: 10,
    justifyContent: 'space-between',
    borderWidth: 1.5,
    borderRadius: RADIUS.xl,
  },
  name: { fontSize: FONT.md, fontWeight: '700', lineHeight: 18 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  taken: { fontSize: FONT.lg, fontWeight: '800' },
});
