/*
 * Turns the lines of a form into text fields and back into numbers, and draws the fields to edit
 * them. `typeLine` makes the typed form of a line, `LineFields` edits it through its parent's
 * `onChange`, and `readLines` gives numbers again when the form is saved. The parent owns the
 * lines throughout; the only state kept here is whether the item sheet is open. `Fill` hands
 * loaded lines to such a parent once.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import {
  Button,
  cents,
  choicesOf,
  Field,
  FONT,
  FormCard,
  Icon,
  isValid,
  Loaded,
  money,
  Picker,
  Pressable,
  readAmount,
  readQuantity,
  Sheet,
  useLoad,
  useTheme,
} from '../../kit';
import { type Line, quoteItems } from './calls';
import { bare } from './looks';
import { subtotal } from './sums';

/** A line as it stands in its fields. */
export interface TypedLine extends Pick<Line, 'item_id' | 'description' | 'unit'> {
  /**
   * The three numbers are kept as text so that a half-typed value can stand in its field. They
   * become numbers only in `readLine`.
   */
  quantity: string;
  unit_price: string;
  cost_price: string;
}

/**
 * The fallbacks use `||`, so an empty description takes the item's name and an empty unit becomes
 * "pc", just as missing ones do.
 */
export const typeLine = (line: Line & { item_name?: string }): TypedLine => ({
  item_id: line.item_id,
  description: line.description || line.item_name || '',
  unit: line.unit || 'pc',
  quantity: String(line.quantity),
  unit_price: String(line.unit_price),
  cost_price: String(cents(line.cost_price ?? 0)),
});

/** Nothing is quoted 0 times. */
export function readLine(line: TypedLine): Line | undefined {
  // A 0 that was read is falsy, so the last part turns it into 1.
  const quantity = readQuantity(line.quantity, 1) || 1;
  const unit_price = readAmount(line.unit_price, 0);
  const cost_price = readAmount(line.cost_price, 0);
  // One field that can't be read drops the whole line. In the result the three numbers must come
  // after the spread, or the texts of the same names would win.
  return isValid(quantity) && isValid(unit_price) && isValid(cost_price)
    ? { ...line, quantity, unit_price, cost_price }
    : undefined;
}

/** All lines, or nothing while one of them can't be read. */
export function readLines(lines: readonly TypedLine[]): Line[] | undefined {
  // A line that can't be read adds nothing to the array, so the lengths tell whether one failed:
  // three lines with one bad price give 2 against 3, hence undefined. No lines at all gives an
  // empty array, which counts as read.
  const read = lines.flatMap(line => readLine(line) ?? []);
  return read.length === lines.length ? read : undefined;
}

interface FillProps {
  /**
   * Only the value at mounting is used. Later changes to this prop are ignored, so they can't
   * overwrite what has been typed since; mount it when the lines are there.
   */
  lines: TypedLine[];
  onFill: (lines: TypedLine[]) => void;
}

/** Puts lines that have just come into the form. They are its own from then on, also without a network. */
export function Fill({ lines, onFill }: FillProps) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: they come once
  useEffect(() => onFill(lines), []);
  return null;
}

interface LineFieldsProps {
  lines: readonly TypedLine[];
  /**
   * Gets the whole new array on each change, never a single line.
   */
  onChange: (lines: TypedLine[]) => void;
  /** Which prices can be typed: all, or those that the items leave open. A template has those of its items. */
  prices?: 'all' | 'open';
}

/** Any number of lines, picked from the items. */
export function LineFields({ lines, onChange, prices }: LineFieldsProps) {
  const theme = useTheme();
  const items = useLoad(quoteItems);
  const [isPicking, setPicking] = useState(false);
  // Empty until the items have come. Lines already in the form are drawn all the same, since they
  // carry their own description, unit and prices.
  const all = items.data?.items ?? [];
  const pick = (id?: number) => {
    // An id that matches no item changes nothing and leaves the sheet open.
    const item = all.find(one => one.id === id);
    if (!item) return;
    const { name: description, unit = 'pc', sell_price: unit_price, cost_price } = item;
    // Adds a line even if the item is already in the list; quantities are not merged. Name, unit
    // and prices are copied from the item into the new line.
    onChange([
      ...lines,
      typeLine({ item_id: item.id, description, quantity: 1, unit, unit_price, cost_price }),
    ]);
    setPicking(false);
  };
  return (
    <>
      {lines.map((line, i) => {
        const read = readLine(line);
        // True only for an item in the loaded list whose sell price is 0 or missing. With `prices`
        // at 'open' the price field therefore appears after the items have loaded, and without
        // `prices` it never does.
        const isOpen = all.some(({ id, sell_price }) => id === line.item_id && !sell_price);
        const bind = (field: 'quantity' | 'unit_price' | 'cost_price') => ({
          value: line[field],
          // Finds the line by its place, not by `item_id`, because the same item may stand in two
          // lines. The other lines are passed on as they are.
          onChange: (text: string) =>
            onChange(lines.map((one, at) => (at === i ? { ...one, [field]: text } : one))),
        });
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: a line is what stands at its place
          <FormCard key={i}>
            <View style={styles.ends}>
              <Text style={[styles.name, { color: theme.ink }]}>{line.description}</Text>
              <Text style={[styles.sum, { color: read ? theme.ink : theme.bad }]}>
                {read ? money(subtotal(read)) : 'Check this'}
              </Text>
              <Pressable
                role="button"
                aria-label={`Remove ${line.description}`}
                hitSlop={12}
                onPress={() => onChange(lines.filter((_, at) => at !== i))}
              >
                <Icon name="close" size={22} color={theme.bad} />
              </Pressable>
            </View>
            <View style={styles.fields}>
              <View style={styles.field}>
                <Field
                  label={`Qty (${line.unit})`}
                  kind="quantity"
                  usual={1}
                  {...bind('quantity')}
                />
              </View>
              {prices === 'all' || (prices && isOpen) ? (
                <>
                  <View style={styles.price}>
                    <Field label="Price each" kind="amount" {...bind('unit_price')} />
                  </View>
                  {prices === 'all' ? (
                    <View style={styles.price}>
                      <Field label="Cost each" kind="amount" {...bind('cost_price')} />
                    </View>
                  ) : null}
                </>
              ) : null}
            </View>
          </FormCard>
        );
      })}
      <Button secondary label="+ Add Item" onPress={() => setPicking(true)} />
      {isPicking ? (
        <Sheet title="Select Item" onClose={() => setPicking(false)}>
          <Loaded load={items}>
            {() => (
              <Picker
                label="Items"
                hint="Search an item"
                empty="No items yet"
                most={20}
                options={choicesOf(all, ({ sell_price }) => bare(sell_price))}
                value={undefined}
                onChange={pick}
              />
            )}
          </Loaded>
        </Sheet>
      ) : null}
    </>
  );
}

/**
 * With both prices shown, one row needs 90 + 170 + 170 and two gaps of 10, so 450 in all; on a
 * narrower card the fields wrap.
 */
const styles = StyleSheet.create({
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  name: { flex: 1, fontSize: FONT.lg, fontWeight: '700' },
  sum: { fontSize: FONT.lg, fontWeight: '800' },
  fields: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  field: { flex: 1, minWidth: 90 },
  /** Room for "136500 = 136,500". */
  price: { flex: 2, minWidth: 170 },
});
