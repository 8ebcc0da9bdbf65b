/*
 * Lets the seller edit the sale in the till: the payment being entered, the customer, the payments
 * so far and the quantities. Edits to the sale go through the till's change, which also clears the
 * problem shown and starts a new sale when neither lines nor payments are left. The amount and
 * code are a separate draft, which joins the sale only when a method is tapped in the pay bar.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { bindPerson, Card, digits, Field, FONT, Link, money, Rows, useTheme } from '../../../kit';
import { StepButton } from '../../../kit/stepButton';
import type { Customer, SaleLine } from '../calls';
import { METHODS } from './payBar';
import { withOneLess, withOneMore } from './sale';
import { type Till, WHO } from './till';

/** All of the sale in the till. What mostly has to be typed stands first, above the keyboard. */
export function SaleDetails({ till, known = [] }: { till: Till; known?: Customer[] }) {
  const { sale, change, bind, problem } = till;
  const customer = { name: sale.customer_name ?? '', phone: sale.customer_phone ?? '' };
  // A call with a name alone keeps the phone that is already in the sale.
  const setCustomer = ({ name, phone = customer.phone }: { name: string; phone?: string }) => {
    const named = known.filter(one => one.name.toLowerCase() === name.toLowerCase());
    // "mary" is the Mary who came before, with her own number. Of two, the number tells which.
    const [same] = named.length > 1 ? named.filter(one => one.phone === phone) : named;
    // A number that nobody has yet was just given.
    const isNew = phone && !known.some(one => digits(one.phone) === digits(phone));
    // Typing "mary" with no phone, when one Mary is known, stores "Mary" and her number. If the
    // phone holds a number no customer has, the spelling "Mary" is taken but that number stays. If
    // it holds another customer's number, Mary's own replaces it. With two Marys and a phone that
    // matches neither, both values stay as typed.
    change(now => ({
      ...now,
      customer_name: same?.name ?? name,
      customer_phone: same && !isNew ? same.phone : phone,
    }));
  };
  return (
    <View style={styles.details}>
      <Pair>
        <Field label="Amount of this payment" kind="amount" {...bind('amount')} />
        <Field label="Payment code" hint="Optional" {...bind('code')} />
      </Pair>
      <Pair level="flex-start">
        <Field
          label="Customer"
          kind="name"
          hint="For credit"
          autoFocus={problem === WHO}
          {...bindPerson(customer, setCustomer, known)}
        />
        <Field
          label="Phone"
          kind="phone"
          hint="Optional"
          value={customer.phone}
          onChange={customer_phone => change(now => ({ ...now, customer_phone }))}
        />
      </Pair>
      {sale.payments.length ? (
        <Rows
          label="Paid so far"
          rows={sale.payments.map(payment => ({
            title: METHODS[payment.method],
            lines: [payment.reference],
            right: money(payment.amount),
            actions: [
              {
                label: 'Take back',
                // Compares the payment objects themselves, so of two equal cash payments only the
                // tapped one goes. That relies on edits to the sale keeping the same payment
                // objects and not copying them. What is owed rises by itself, as it is computed
                // from this list.
                onPress: () =>
                  change(now => ({
                    ...now,
                    payments: now.payments.filter(one => one !== payment),
                  })),
              },
            ],
          }))}
        />
      ) : null}
      {sale.lines.length ? (
        <Card>
          {sale.lines.map(line => (
            <Line key={line.product_id} line={line} change={change} />
          ))}
        </Card>
      ) : null}
      <Link label="Clear this sale" onPress={till.clear} />
    </View>
  );
}

/**
 * One product with its quantity. "Less" at 1 removes the line, and "more" stops at 999. Because
 * the product is already in the sale, withOneMore raises the quantity and leaves the line's
 * unit_price as it was.
 */
function Line({ line, change }: { line: SaleLine; change: Till['change'] }) {
  const theme = useTheme();
  const { product_id: id, name, quantity, unit_price } = line;
  return (
    <View style={[styles.line, { borderColor: theme.lineSoft }]}>
      <View style={styles.grow}>
        <Text style={[styles.name, { color: theme.ink }]}>{name}</Text>
        <Text style={{ color: theme.dim }}>{money(quantity * unit_price)}</Text>
      </View>
      <StepButton
        label={`One ${name} less`}
        sign="−"
        onPress={() => change(sale => withOneLess(sale, id))}
      />
      <Text style={[styles.quantity, { color: theme.ink }]}>{quantity}</Text>
      <StepButton
        label={`One ${name} more`}
        sign="+"
        onPress={() => change(sale => withOneMore(sale, { id, name, sell_price: unit_price }))}
      />
    </View>
  );
}

interface PairProps {
  /** Names are offered under one of them, while a label may wrap above another. */
  level?: 'flex-start' | 'flex-end';
  /**
   * A tuple, so that anything but two children fails to compile. A child that renders nothing
   * still leaves its half of the row empty.
   */
  children: [ReactNode, ReactNode];
}

const Pair = ({ level = 'flex-end', children }: PairProps) => (
  <View style={[styles.pair, { alignItems: level }]}>
    <View style={styles.grow}>{children[0]}</View>
    <View style={styles.grow}>{children[1]}</View>
  </View>
);

/**
 * The minWidth of quantity keeps the step buttons from shifting between narrow numbers.
 */
const styles = StyleSheet.create({
  details: { gap: 16 },
  pair: { flexDirection: 'row', gap: 10 },
  grow: { flex: 1 },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 8,
    paddingLeft: 14,
    paddingRight: 8,
    borderBottomWidth: 1,
  },
  name: { fontSize: FONT.md, fontWeight: '700' },
  quantity: { minWidth: 28, textAlign: 'center', fontSize: FONT.lg, fontWeight: '800' },
});
