/** Ways to pay, under the names that every kind of business gives them. */
const WAYS = {
  cash: 'Cash',
  mpesa: 'M-Pesa',
  card: 'Card',
  bank: 'Bank',
  cheque: 'Cheque',
  credit: 'Credit',
} as const;

/** The choices of a payment form: `waysToPay('cash', 'mpesa')`. */
export const waysToPay = <W extends keyof typeof WAYS>(...ways: W[]) =>
  ways.map(value => ({ value, label: WAYS[value] }));
