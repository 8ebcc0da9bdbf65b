/*
 * Draws three salon screens: goods for sale, supplies used up in the work, and gift vouchers. Each
 * one loads its records with `useLoad` and hands them to a `RecordList`, which turns them into
 * rows through the `row` function. The retail and back-bar lists open a form for the chosen
 * product and send its id along with what was typed. The voucher forms stand above their list
 * instead, since a sale starts from no row and redeeming starts from a typed code.
 */
import {
  Alerts,
  cents,
  EntryForm,
  FormCard,
  type FormProps,
  join,
  Lines,
  RecordList,
  SectionLabel,
  useLoad,
} from '../../../kit';
import { salonVouchers } from '../money/calls';
import {
  type BackBarProduct,
  type Product,
  salonStandaloneBackbar,
  salonStandaloneProducts,
  salonStandaloneRestock,
  salonStandaloneSell,
  salonStandaloneVoucherRedeem,
  salonStandaloneVoucherSell,
} from './calls';
import { methodsOf } from './desk';
import { kes } from './looks';

/**
 * The sell form starts on `cash`, so that key has to stay among these.
 */
const METHODS = methodsOf('cash', 'mpesa', 'card');

/** What clients take home. */
export function RetailScreen() {
  // A product without a stock figure gets no stock line, while 0 is still said as "0 in stock",
  // because only `undefined` is tested for.
  const products = useLoad(salonStandaloneProducts);
  return (
    <RecordList
      title="Retail"
      load={products}
      section={() => 'Products'}
      empty="No retail products"
      row={({ id, name, stock, price }) => ({
        key: id,
        title: name,
        lines: [stock === undefined ? undefined : `${stock} in stock`],
        right: kes(price),
      })}
      open={(product, close) => <SellForm product={product} onClose={close} />}
    />
  );
}

/**
 * An emptied quantity counts as 1, so the total has a number to work with. It is price times
 * quantity: 3 pieces at KES 250 come to KES 750. Without a price the multiplication is skipped, as
 * it would give NaN.
 */
const SellForm = ({ product, ...form }: FormProps & { product: Product }) => (
  <EntryForm
    {...form}
    id={product.id}
    title={`Sell: ${product.name}`}
    fields={{
      quantity: { label: 'Quantity', kind: 'count', start: 1, ifEmpty: 1, zero: false },
      payment_method: { label: 'Payment method', options: METHODS, start: 'cash', stays: true },
    }}
    call={salonStandaloneSell}
    entry={typed => ({ product_id: product.id, ...typed })}
    refused="Failed to sell"
    button="Sell"
    busyLabel="Processing…"
    done={() => ['Sale recorded']}
  >
    {({ quantity }) => (
      <Lines
        lines={[
          {
            label: 'Total',
            value: kes(product.price && cents(product.price * quantity)),
            strong: true,
          },
        ]}
      />
    )}
  </EntryForm>
);

/**
 * A missing stock reads as 0. The trim takes off the space that stays when there is no unit: 5
 * without a unit gives "5".
 */
const stockOf = ({ stock = 0, unit = '' }: BackBarProduct) => `${stock} ${unit}`.trim();
/**
 * The threshold itself counts as low, and is 2 where the product has none: 2 left is low, 3 is
 * not.
 */
const isLow = ({ stock = 0, low_stock_threshold = 2 }: BackBarProduct) =>
  stock <= low_stock_threshold;

/** What the salon uses up in its own work. */
export function BackBarScreen() {
  // The tone is tested from worst to best, since a product with nothing left is low as well. With
  // the default threshold 0 is bad, 1 and 2 warn, and 3 is good.
  const products = useLoad(salonStandaloneBackbar);
  return (
    <RecordList
      title="Back-bar stock"
      load={products}
      head={list => (
        <>
          <Alerts
            label="Low stock"
            alerts={list.filter(isLow).map(product => `${product.name} — ${stockOf(product)}`)}
          />
          <SectionLabel>{`Backbar products (${list.length})`}</SectionLabel>
        </>
      )}
      empty="No backbar products"
      row={product => ({
        key: product.id,
        title: product.name,
        lines: [product.brand],
        right: stockOf(product),
        rightTone: (product.stock ?? 0) <= 0 ? 'bad' : isLow(product) ? 'warn' : 'good',
      })}
      openLabel="Restock"
      open={(product, close) => <RestockForm product={product} onClose={close} />}
    />
  );
}

/**
 * The product is taken out of the props so that `form` holds just what goes on to `EntryForm`.
 * With `||` an empty unit is labelled "units", as a missing one is.
 */
const RestockForm = ({
  product: { id, unit },
  ...form
}: FormProps & { product: BackBarProduct }) => (
  <EntryForm
    {...form}
    id={id}
    fields={{
      quantity: {
        label: `Qty (${unit || 'units'})`,
        kind: 'quantity',
        need: true,
      },
    }}
    call={salonStandaloneRestock}
    entry={typed => ({ product_id: id, ...typed })}
    button="Add"
    refused="Failed"
    done={() => ['Restocked']}
  />
);

/** Gift vouchers: sold, and taken as payment. */
export function VouchersScreen() {
  const vouchers = useLoad(salonVouchers);
  return (
    <RecordList
      title="Gift vouchers"
      above={
        <>
          <FormCard>
            <SellVoucher />
          </FormCard>
          <FormCard>
            <Redeem />
          </FormCard>
        </>
      }
      load={vouchers}
      section={() => 'Active vouchers'}
      empty="No active vouchers"
      row={({ id, code, purchaser, type, remaining }) => ({
        key: id,
        title: code,
        lines: [join(purchaser, type)],
        right: kes(remaining),
      })}
    />
  );
}

/**
 * `need` holds the words for a field that was left empty. The phone has none, so it may stay
 * empty.
 */
const SellVoucher = () => (
  <EntryForm
    title="Sell a voucher"
    fields={{
      amount: { label: 'Amount (KES)', kind: 'amount', need: 'Enter the amount' },
      buyer_name: { label: 'Buyer name', kind: 'name', need: 'Enter the name of the buyer' },
      buyer_phone: { label: 'Buyer phone (optional)', kind: 'phone' },
    }}
    call={salonStandaloneVoucherSell}
    button="Sell voucher"
    refused="Failed to sell"
    done={() => ['Voucher sold']}
  />
);

/**
 * No amount is asked for: the call gets the code and the optional name.
 */
const Redeem = () => (
  <EntryForm
    title="Redeem a voucher"
    fields={{
      code: { label: 'Voucher code', need: 'Enter the voucher code' },
      redeemer_name: { label: 'Redeemed by (optional)', kind: 'name' },
    }}
    call={salonStandaloneVoucherRedeem}
    refused="Redemption failed"
    button="Redeem"
    done={() => ['Voucher redeemed']}
  />
);
