import { useState } from 'react';
import {
  Alerts,
  Button,
  Choices,
  cents,
  Field,
  FormButtons,
  FormCard,
  type FormProps,
  isValid,
  join,
  Lines,
  RecordList,
  readAmount,
  readQuantity,
  readWhole,
  SectionLabel,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { salonVouchers } from '../money/calls';
import {
  type BackBarProduct,
  listBackBar,
  listProducts,
  type Product,
  redeemVoucher,
  restock,
  sellProduct,
  sellVoucher,
} from './calls';
import { methodsOf } from './desk';
import { kes } from './looks';

const METHODS = methodsOf('cash', 'mpesa', 'card');

/** What clients take home. */
export function Retail() {
  const products = useLoad(listProducts);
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
      open={(product, close) => (
        <SellForm product={product} reload={products.reload} onClose={close} />
      )}
    />
  );
}

function SellForm({ product, reload, onClose }: FormProps & { product: Product }) {
  const { entry, bind } = useDraft({ quantity: '1', method: METHODS[0]?.value ?? 'cash' });
  const save = useSave(sellProduct, {
    refused: 'Failed to sell',
    reload,
    done: () => {
      said('Sale recorded');
      onClose();
    },
  });
  const typed = readWhole(entry.quantity, 1);
  const quantity = isValid(typed) && (typed || 1);
  return (
    <>
      <SectionLabel>{`Sell: ${product.name}`}</SectionLabel>
      <Field label="Quantity" kind="whole" {...bind('quantity')} />
      <Choices label="Payment method" options={METHODS} {...bind('method')} />
      <Lines
        lines={[
          {
            label: 'Total',
            value: (quantity && kes(cents((product.price ?? 0) * quantity))) || '—',
            strong: true,
          },
        ]}
      />
      <Button
        label="Sell"
        busyLabel="Processing…"
        {...save.button(
          quantity && { product_id: product.id, quantity, payment_method: entry.method },
          product.id,
        )}
      />
    </>
  );
}

const stockOf = ({ stock = 0, unit = '' }: BackBarProduct) => `${stock} ${unit}`.trim();
const isLow = ({ stock = 0, low_stock_threshold = 2 }: BackBarProduct) =>
  stock <= low_stock_threshold;

/** What the salon uses up in its own work. */
export function BackBar() {
  const products = useLoad(listBackBar);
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
      open={(product, close) => (
        <RestockForm product={product} reload={products.reload} onClose={close} />
      )}
    />
  );
}

function RestockForm({ product, reload, onClose }: FormProps & { product: BackBarProduct }) {
  const { entry, bind } = useDraft({ quantity: '' });
  const save = useSave(restock, {
    refused: 'Failed',
    reload,
    done: () => {
      said('Restocked');
      onClose();
    },
  });
  const quantity = readQuantity(entry.quantity);
  return (
    <>
      <Field label={`Qty (${product.unit || 'units'})`} kind="quantity" {...bind('quantity')} />
      <FormButtons
        label="Add"
        onCancel={onClose}
        {...save.button(isValid(quantity) && { product_id: product.id, quantity }, product.id)}
      />
    </>
  );
}

/** Gift vouchers: sold, and taken as payment. */
export function Vouchers() {
  const vouchers = useLoad(salonVouchers);
  return (
    <RecordList
      title="Gift vouchers"
      above={
        <>
          <SellVoucher reload={vouchers.reload} />
          <Redeem reload={vouchers.reload} />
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

type ReloadProps = Pick<FormProps, 'reload'>;

function SellVoucher({ reload }: ReloadProps) {
  const { entry, bind, clear } = useDraft({ amount: '', name: '', phone: '' });
  const save = useSave(sellVoucher, {
    refused: 'Failed to sell',
    reload,
    done: ({ code }, { amount }) => {
      said('Voucher sold', join(code, kes(amount)));
      clear();
    },
  });
  const amount = readAmount(entry.amount);
  const buyer_name = entry.name.trim();
  return (
    <FormCard>
      <SectionLabel>Sell a voucher</SectionLabel>
      <Field label="Amount (KES)" kind="amount" {...bind('amount')} />
      <Field label="Buyer name" kind="name" {...bind('name')} />
      <Field label="Buyer phone (optional)" kind="phone" {...bind('phone')} />
      <Button
        label="Sell voucher"
        {...save.button(
          buyer_name && isValid(amount) && { amount, buyer_name, buyer_phone: entry.phone.trim() },
        )}
      />
    </FormCard>
  );
}

function Redeem({ reload }: ReloadProps) {
  const { entry, bind, clear } = useDraft({ voucher: '', name: '', bill: '' });
  const [paid, setPaid] = useState<{
    applied?: number;
    remaining?: number;
    customer_pays?: number;
  }>();
  const save = useSave(redeemVoucher, {
    refused: 'Redemption failed',
    reload,
    done: answer => {
      said('Voucher redeemed');
      setPaid(answer);
      clear();
    },
  });
  const code = entry.voucher.trim();
  const bill = readAmount(entry.bill);
  return (
    <FormCard>
      <SectionLabel>Redeem a voucher</SectionLabel>
      <Field label="Voucher code" kind="capitals" {...bind('voucher')} />
      <Field label="Bill (KES)" kind="amount" {...bind('bill')} />
      <Field label="Redeemed by (optional)" kind="name" {...bind('name')} />
      <Button
        label="Redeem"
        {...save.button(
          code && isValid(bill) && { code, redeemer_name: entry.name.trim(), bill_amount: bill },
        )}
      />
      {paid ? (
        <Lines
          lines={[
            { label: 'Paid by voucher', value: kes(paid.applied) ?? '—' },
            { label: 'Left on the voucher', value: kes(paid.remaining) ?? '—' },
            { label: 'Client pays', value: kes(paid.customer_pays) ?? '—', strong: true },
          ]}
        />
      ) : null}
    </FormCard>
  );
}
