import {
  cents,
  EntryForm,
  type FormProps,
  formatAmount,
  join,
  RecordList,
  useLoad,
} from '../../../kit';
import { type Product, salonProducts, salonRetailSell } from './calls';

/** Fewer than this, and it is time to order. */
const LOW = 3;

/** Sells what clients take home. */
export function RetailScreen() {
  const products = useLoad(salonProducts);
  return (
    <RecordList
      title="Retail sales"
      line="Sell products and track stock"
      load={products}
      section={() => 'Products'}
      empty="No products available"
      row={({ id, name, price, stock_qty: left }) => ({
        key: id,
        title: name,
        lines: [formatAmount(price)],
        pill:
          left === undefined
            ? undefined
            : { text: `${left} left`, ink: left < LOW ? 'bad' : 'good' },
      })}
      open={(product, close) => <SellForm product={product} onClose={close} />}
    />
  );
}

function SellForm({ product, ...form }: FormProps & { product: Product }) {
  const { id, name, price = 0, stock_qty: left } = product;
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
          note: join(`${formatAmount(price)} per unit`, left !== undefined && `${left} in stock`),
        },
        payment_status: { label: 'Payment', options: ['Paid', 'Unpaid'], start: 'Paid' },
      }}
      call={salonRetailSell}
      entry={typed =>
        left !== undefined && typed.quantity > left
          ? `Only ${left} units available`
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
