/*
 * Lists the products with their price and stock, and opens a sheet to sell one of them. Pressing a
 * row stores only the product's id; the product itself is looked up in the loaded list and handed
 * to the sheet. The sheet checks the quantity against the stock, sends the sale, and closes itself
 * when it is done.
 */
import {
  cents,
  FormButtons,
  type FormProps,
  formatAmount,
  join,
  RecordList,
  Sheet,
  said,
  useFields,
  useLoad,
  useOpenHere,
  useSave,
} from '../../../kit';
import { type Product, salonProducts, salonRetailSell } from './calls';

/** Fewer than this, and it is time to order. */
const LOW = 3;

/** Sells what clients take home. */
export function RetailScreen() {
  const products = useLoad(salonProducts);
  const [chosen, choose] = useOpenHere();
  // Looking the product up on each render gives the sheet the price and stock of the present list,
  // not of the moment it was pressed. If the id is no longer in the list, there is no product and
  // no sheet.
  const product = products.data?.find(({ id }) => id === chosen);
  return (
    <>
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
          onPress: () => choose(id),
        })}
      />
      {product ? <SellSheet product={product} onClose={() => choose(undefined)} /> : null}
    </>
  );
}

/** The next sale of a product is another client's: it begins at one, and paid. */
function SellSheet({ product, onClose }: FormProps & { product: Product }) {
  // An undefined stock means there is no count to hold the sale against: the sheet then shows no
  // stock note and sets no upper limit. That differs from 0, which refuses every quantity from one
  // up.
  const { id, name, price = 0, stock_qty: left } = product;
  const { fields, typed, missing, form } = useFields(
    {
      quantity: {
        label: 'Quantity',
        kind: 'count',
        start: 1,
        need: 'Enter a valid quantity',
        note: join(`${formatAmount(price)} per unit`, left !== undefined && `${left} in stock`),
      },
      payment_status: { label: 'Payment', options: ['Paid', 'Unpaid'], start: 'Paid' },
    },
    {},
    id,
  );
  const save = useSave(salonRetailSell, {
    form,
    done: (_, { quantity }) => {
      said(`Sold ${quantity}x ${name} — ${formatAmount(cents(price * quantity))}`);
      onClose();
    },
  });
  // Missing input is dealt with first, so the stock is compared only with a quantity that was
  // really given. A pair of title and message stands for a refusal, an object for the sale to
  // send. With 5 left, a quantity of 5 goes through and 6 is refused.
  const sale = missing
    ? (['Invalid', missing] as const)
    : left !== undefined && typed.quantity > left
      ? (['Insufficient stock', `Only ${left} units available`] as const)
      : { product_id: id, ...typed };
  return (
    <Sheet title={`Sell: ${name}`} onClose={onClose}>
      {fields}
      <FormButtons
        label="Sell"
        busyLabel="Selling..."
        {...save.button(sale, id)}
        onCancel={onClose}
      />
    </Sheet>
  );
}
