import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Button, ErrorLine, FONT, money, plural, RADIUS, useTheme } from '../../../kit';
import type { Method } from '../calls';
import { countOf, totalOf } from './sale';
import type { Till } from './till';

export const METHODS: Record<Method, string> = {
  cash: 'Cash',
  mpesa: 'M-Pesa',
  credit: 'Credit',
  diamonds: 'Diamonds',
};

interface PayBarProps {
  till: Till;
  methods: readonly Method[];
  onPay: (method: Method) => void;
  onComplete: () => void;
  /** Opens the sale, to change it or to split the payment. */
  onOpen?: () => void;
}

/** The running total, and one tap that takes it. */
export function PayBar({ till, methods, onPay, onComplete, onOpen }: PayBarProps) {
  const theme = useTheme();
  const { sale, next, owed, problem, saving } = till;
  const empty = !sale.lines.length;
  const paid = sale.payments.length > 0;
  const begun = !empty || paid;
  const headline = !begun
    ? 'New sale'
    : paid && owed > 0
      ? `${money(owed)} still to pay.`
      : plural(countOf(sale), 'item');
  return (
    <View style={styles.bar}>
      <ErrorLine>
        {owed < 0 ? `They paid ${money(-owed)} too much. Take a payment back.` : problem}
      </ErrorLine>
      {next.lines.length ? (
        <Text style={{ color: theme.dim }}>
          {`The next sale waits: ${plural(countOf(next), 'item')}, ${money(totalOf(next))}`}
        </Text>
      ) : null}
      <Pressable
        role={onOpen && 'button'}
        disabled={!onOpen || !begun}
        onPress={onOpen}
        style={styles.ends}
      >
        <View>
          <Text style={[styles.count, { color: theme.ink }]}>{headline}</Text>
          {onOpen && begun ? (
            <Text style={[styles.more, { color: theme.p700 }]}>Change or split ›</Text>
          ) : null}
        </View>
        <Text style={[styles.total, { color: theme.ink }]}>{money(totalOf(sale))}</Text>
      </Pressable>
      {paid && owed <= 0 ? (
        <Button label="Complete sale" disabled={empty || owed < 0 || saving} onPress={onComplete} />
      ) : (
        <View style={styles.methods}>
          {methods.map(method => (
            <View key={method} style={styles.method}>
              <Button
                label={METHODS[method]}
                secondary={method === 'credit' || method === 'diamonds'}
                disabled={empty || saving}
                onPress={() => onPay(method)}
              />
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

/** What was just saved, and for a while the way to take it back. */
export function LastSale({ till }: { till: Till }) {
  const theme = useTheme();
  const { saved, saving, undo, undoing } = till;
  if (!saved && !saving) return null;
  return (
    <View style={[styles.last, { backgroundColor: theme.p50, borderColor: theme.p200 }]}>
      <Text role="status" style={[styles.count, { color: theme.p700 }]}>
        {saving ? 'Saving...' : `✓ ${saved}`}
      </Text>
      {undo && !saving ? (
        <Button small secondary label="Undo" busy={undoing} busyLabel="Undoing..." onPress={undo} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { gap: 10 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', gap: 12 },
  count: { fontSize: FONT.lg, fontWeight: '700' },
  more: { fontSize: FONT.sm, fontWeight: '700' },
  total: { fontSize: FONT['3xl'], fontWeight: '800', letterSpacing: -0.6 },
  methods: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  method: { flexGrow: 1, flexBasis: 96 },
  last: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    paddingVertical: 3,
    paddingLeft: 12,
    paddingRight: 3,
    borderWidth: 1,
    borderRadius: RADIUS.xl,
  },
});
