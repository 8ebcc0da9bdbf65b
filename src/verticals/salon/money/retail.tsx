import {
  cents,
  EntryForm,
  type FormProps,
  formatAmount,
  RecordList,
  useLoad,
  waysToPay,
} from '../../../kit';
import { type Product, salonProducts, salonRetailSell } from './calls';

/** Fewer than this, and it is time to order. */
const LOW = 3;

/** Sells what clients take home. */
export function SalonRetailScreen() {
  const products = useLoad(salonProducts);
  return (
    <RecordList
      title="Retail sales"
      line="Sell products and track stock"
      load={products}
      section={() => 'Products'}
      empty="No products available"
      row={({ id, name, price, stock_qty = 0 }) => ({
        key: id,
        title: name,
        lines: [formatAmount(price)],
        pill: {
          text: `${stock_qty} left`,
          ink: stock_qty < LOW ? 'bad' : 'good',
        },
      })}
      open={(product, close) => <SellForm product={product} onClose={close} />}
    />
  );
}

function SellForm({ product, ...form }: FormProps & { product: Product }) {
  const { id, name, price = 0, stock_qty = 0 } = product;
  return (
    <EntryForm
      {...form}
      id={id}
      title={`Sell: ${name}`}
      fields={{
        quantity: {
          label: 'Quantity',
          kind: 'count',
          start: 1,
          need: 'Enter a valid quantity',
          note: `${formatAmount(price)} per unit · ${stock_qty} in stock`,
        },
        payment_status: { label: 'Payment', options: ['Paid', 'Unpaid'], start: 'Paid' },
        payment_method: {
          label: 'Paid by',
          options: waysToPay('cash', 'mpesa', 'card'),
          start: 'cash',
          when: { payment_status: 'Paid' },
        },
      }}
      call={salonRetailSell}
      entry={typed =>
        typed.quantity > stock_qty
          ? `Only ${stock_qty} units available`
          : { product_id: id, ...typed }
      }
      button="Sell"
      refused="Could not sell it"
      done={(_, { quantity }) => [
        `Sold ${quantity}x ${name} — ${formatAmount(cents(price * quantity))}`,
      ]}
    />
  );
}
