import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Button, ErrorLine, FONT, money, RADIUS, useTheme } from '../../../kit';
import type { Method } from '../calls';
import { itemsOf, nameOf, totalOf } from './sale';
import type { Till } from './till';

export const METHODS: Record<Method, string> = {
  cash: 'Cash',
  mpesa: 'M-Pesa',
  credit: 'Credit',
  diamonds: 'Diamonds',
};

const QUICK: readonly Method[] = ['cash', 'mpesa', 'credit'];
const ALL: readonly Method[] = [...QUICK, 'diamonds'];

interface PayBarProps {
  till: Till;
  /** The whole sale shows, with what they pay now. */
  open: boolean;
  onPay: (method: Method) => void;
  onComplete: () => void;
  /** Opens the sale, to change it or to split the payment, and closes it. */
  onToggle?: () => void;
}

/** The running total, and one tap that takes it. */
export function PayBar({ till, open, onPay, onComplete, onToggle }: PayBarProps) {
  const theme = useTheme();
  const { sale, next, begun, owed, problem, saving } = till;
  const empty = !sale.lines.length;
  const paid = sale.payments.length > 0;
  const headline = !begun
    ? 'New sale'
    : paid && owed > 0
      ? `${money(owed)} still to pay.`
      : itemsOf(sale);
  return (
    <>
      <ErrorLine>
        {owed < 0 ? `They paid ${money(-owed)} too much. Take a payment back.` : problem}
      </ErrorLine>
      {next.lines.length ? (
        <Text style={{ color: theme.dim }}>{`The next sale waits: ${nameOf(next)}`}</Text>
      ) : null}
      <Pressable
        role={onToggle && 'button'}
        disabled={!onToggle || !begun}
        onPress={onToggle}
        style={styles.ends}
      >
        <View>
          <Text style={[styles.headline, { color: theme.ink }]}>{headline}</Text>
          {onToggle && begun ? (
            <Text style={[styles.more, { color: theme.p700 }]}>
              {open ? '‹ Back to the products' : 'Change or split ›'}
            </Text>
          ) : null}
        </View>
        <Text style={[styles.total, { color: theme.ink }]}>{money(totalOf(sale))}</Text>
      </Pressable>
      {paid && owed <= 0 ? (
        <Button label="Complete sale" disabled={empty || owed < 0 || saving} onPress={onComplete} />
      ) : (
        <View style={styles.methods}>
          {(open ? ALL : QUICK).map(method => (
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
    </>
  );
}

/** What was just saved, and for a while the way to take it back. */
export function LastSale({ till }: { till: Till }) {
  const theme = useTheme();
  const { saved, saving, undo, undoing } = till;
  if (!saved && !saving) return null;
  return (
    <View style={[styles.last, { backgroundColor: theme.p50, borderColor: theme.p200 }]}>
      <Text role="status" style={[styles.headline, { color: theme.p700 }]}>
        {saving ? 'Saving...' : `✓ ${saved}`}
      </Text>
      {undo && !saving ? (
        <Button small secondary label="Undo" busy={undoing} busyLabel="Undoing..." onPress={undo} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  ends: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', gap: 12 },
  headline: { fontSize: FONT.lg, fontWeight: '700' },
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
