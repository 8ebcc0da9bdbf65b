/*
 * Shows the total of the sale and the buttons that take payment for it. Amounts come from the till
 * and are recomputed from the sale's lines and payments, so nothing is stored here. A tap on a
 * method goes up through onPay to the till, which checks the amount and saves the sale once it is
 * settled. "Complete sale" replaces the methods when the payments already cover the total.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button, ErrorLine, FONT, money, Pressable, useTheme } from '../../../kit';
import type { Method } from '../calls';
import { itemsOf, totalOf } from './sale';
import type { Till } from './till';

/**
 * Record over Method makes the compiler ask for a label when a method is added. The list of
 * payments in the opened sale uses these labels too.
 */
export const METHODS: Record<Method, string> = {
  cash: 'Cash',
  mpesa: 'M-Pesa',
  credit: 'Credit',
  diamonds: 'Diamonds',
};

/**
 * Diamonds are left out here because the till refuses them without a code, and the field for it is
 * in the opened sale.
 */
const QUICK: readonly Method[] = ['cash', 'mpesa', 'credit'];
const ALL: readonly Method[] = [...QUICK, 'diamonds'];

interface PayBarProps {
  till: Till;
  /** The whole sale shows, with what they pay now. */
  open: boolean;
  onPay: (method: Method) => void;
  /**
   * Needed when no further payment is due but the sale is still in the till: of 300, 200 is paid,
   * then a line of 100 is removed, and 0 is owed.
   */
  onComplete: () => void;
  /** Opens the sale, to change it or to split the payment, and closes it. */
  onToggle?: () => void;
}

/** The running total, and one tap that takes it. */
export function PayBar({ till, open, onPay, onComplete, onToggle }: PayBarProps) {
  const theme = useTheme();
  const { sale, begun, owed, problem } = till;
  // Not the opposite of begun: a sale whose lines were all removed after a payment is empty and
  // still begun. Less than 0 is owed then, so the payment has to be taken back first.
  const empty = !sale.lines.length;
  const paid = sale.payments.length > 0;
  // With 200 paid of 500 this says that 300 is still to pay. Before the first payment, and once
  // nothing is owed, it counts the items.
  const headline = !begun
    ? 'New sale'
    : paid && owed > 0
      ? `${money(owed)} still to pay.`
      : itemsOf(sale);
  const customer = sale.customer_name?.trim();
  return (
    <>
      <ErrorLine>
        {owed < 0 ? `They paid ${money(-owed)} too much. Take a payment back.` : problem}
      </ErrorLine>
      <Pressable
        role={onToggle && 'button'}
        disabled={!onToggle || !begun}
        onPress={onToggle}
        style={styles.ends}
      >
        <View style={styles.sale}>
          <Text style={[styles.headline, { color: theme.ink }]}>{headline}</Text>
          {customer && !open ? <Text style={{ color: theme.ink }}>{`For ${customer}`}</Text> : null}
          {onToggle && begun ? (
            <Text style={[styles.more, { color: theme.p700 }]}>
              {open ? '‹ Back to the products' : 'Change or split ›'}
            </Text>
          ) : null}
        </View>
        <Text style={[styles.total, { color: theme.ink }]}>{money(totalOf(sale))}</Text>
      </Pressable>
      {paid && owed <= 0 ? (
        <Button label="Complete sale" disabled={empty || owed < 0} onPress={onComplete} />
      ) : (
        <View style={styles.methods}>
          {(open ? ALL : QUICK).map(method => (
            <View key={method} style={styles.method}>
              <Button
                label={METHODS[method]}
                secondary={method === 'credit' || method === 'diamonds'}
                disabled={empty}
                onPress={() => onPay(method)}
              />
            </View>
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  ends: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', gap: 12 },
  sale: { flexShrink: 1 },
  headline: { fontSize: FONT.lg, fontWeight: '700' },
  more: { fontSize: FONT.sm, fontWeight: '700' },
  total: { fontSize: FONT['3xl'], fontWeight: '800', letterSpacing: -0.6 },
  methods: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  method: { flexGrow: 1, flexBasis: 96 },
});
