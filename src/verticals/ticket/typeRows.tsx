/*
 * Draws an editable list of rows and later turns the typed text into ticket types that can be
 * sent. FieldRows keeps no rows itself: the caller owns the array, and every edit, removal or
 * addition hands a new one to onChange. TypeRows sets it up for the three fields of a ticket type.
 * Numbers stay text until readTypes reads the rows, which gives back either the types or a
 * message.
 */
import { StyleSheet, View } from 'react-native';
import {
  Button,
  Card,
  Field,
  Icon,
  isValid,
  Pressable,
  readAmount,
  readWhole,
  SectionLabel,
  useTheme,
} from '../../kit';

/** A ticket type as it is typed. */
interface TypeRow {
  name: string;
  price: string;
  capacity: string;
}

export const FIRST_TYPE: TypeRow = { name: 'Regular', price: '500', capacity: '100' };

interface RowsProps<T> {
  value: T[];
  onChange: (rows: T[]) => void;
}

/** The ticket types of an event, as many as it has. */
export const TypeRows = ({ value, onChange, label }: RowsProps<TypeRow> & { label: string }) => (
  <FieldRows
    label={label}
    add="+ Add Type"
    fresh={{ name: '', price: '0', capacity: '0' }}
    value={value}
    onChange={onChange}
    fields={[
      { name: 'name', label: 'Type name', kind: 'name' },
      { name: 'price', label: 'Price', kind: 'amount' },
      { name: 'capacity', label: 'Cap', kind: 'whole' },
    ]}
  />
);

interface FieldRowsProps<T> extends RowsProps<T> {
  label: string;
  add: string;
  /** What a row begins with. */
  fresh: T;
  /** The first one gets a line of its own. */
  fields: { name: keyof T & string; label: string; kind: 'name' | 'amount' | 'whole' }[];
}

/** Any number of rows of fields. */
export function FieldRows<T extends { [K in keyof T]: string }>(props: FieldRowsProps<T>) {
  const theme = useTheme();
  const { label, add, fresh, value, onChange, fields } = props;
  // The first field shares its line with the remove button; the others share the line below. An
  // empty list of fields leaves first undefined, so it is tested before use.
  const [first, ...rest] = fields;
  return (
    <View style={styles.rows}>
      <SectionLabel>{label}</SectionLabel>
      {value.map((row, i) => {
        // Copies row i and keeps the other objects. Writing into the row itself would also change
        // fresh, as the same object is added for each new row.
        const draw = ({ name, label, kind }: (typeof fields)[number]) => (
          <View key={name} style={styles.field}>
            <Field
              label={label}
              kind={kind}
              value={row[name]}
              onChange={text =>
                onChange(value.map((one, j) => (j === i ? { ...one, [name]: text } : one)))
              }
            />
          </View>
        );
        // Screen readers hear the first field's text, as in "Remove Regular", or the position
        // counted from 1, so a blank second row is "Remove row 2".
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: the fields hold nothing of their own
          <Card key={i} style={styles.card}>
            <View style={styles.line}>
              {first ? draw(first) : null}
              <Pressable
                role="button"
                aria-label={`Remove ${(first && row[first.name]) || `row ${i + 1}`}`}
                onPress={() => onChange(value.filter((_, j) => j !== i))}
                style={styles.remove}
              >
                <Icon name="close" size={20} color={theme.bad} />
              </Pressable>
            </View>
            {rest.length ? <View style={styles.line}>{rest.map(draw)}</View> : null}
          </Card>
        );
      })}
      <Button small secondary label={add} onPress={() => onChange([...value, fresh])} />
    </View>
  );
}

/** The types to be sent, without rows that have no name; or what is wrong with them. */
export function readTypes(rows: TypeRow[], none: string) {
  const named = rows.filter(({ name }) => name.trim());
  // A row with an unusable number yields [], which flatMap drops, so types ends up shorter than
  // named. Two named rows with one bad price give lengths 1 and 2, and so the message instead of a
  // partial list.
  const types = named.flatMap(row => {
    const [price, capacity] = [readAmount(row.price, 0), readWhole(row.capacity, 0)];
    return isValid(price) && isValid(capacity) ? { name: row.name.trim(), price, capacity } : [];
  });
  // Has to come before the comparison: without named rows both lengths are 0 and would match.
  if (!named.length) return none;
  return types.length === named.length ? types : 'Check the prices and capacities';
}

const styles = StyleSheet.create({
  rows: { gap: 10 },
  card: { padding: 12, gap: 10 },
  line: { flexDirection: 'row', gap: 10 },
  field: { flex: 1 },
  remove: { width: 44, height: 50, marginTop: 22, alignItems: 'center', justifyContent: 'center' },
});
