import {
  Choices,
  cents,
  Field,
  FormButtons,
  type FormProps,
  formatAmount,
  isValid,
  notice,
  RecordList,
  readWhole,
  SectionLabel,
  said,
  tw,
  useDraft,
  useLoad,
  useSave,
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
          ...(stock_qty < LOW
            ? { fill: tw.red100, ink: tw.red600 }
            : { fill: tw.emerald100, ink: tw.emerald800 }),
        },
      })}
      open={(product, close) => (
        <SellForm product={product} reload={products.reload} onClose={close} />
      )}
    />
  );
}

function SellForm({ product, reload, onClose }: FormProps & { product: Product }) {
  const { id, name, price = 0, stock_qty = 0 } = product;
  const { entry, bind } = useDraft({ quantity: '1', status: 'Paid' as 'Paid' | 'Unpaid' });
  const quantity = readWhole(entry.quantity);
  const save = useSave(salonRetailSell, {
    refused: 'Could not sell it',
    reload,
    done: (_, sent) => {
      said(`Sold ${sent.quantity}x ${name} — ${formatAmount(cents(price * sent.quantity))}`);
      onClose();
    },
  });
  const submit = () => {
    if (!isValid(quantity) || quantity < 1) notice('Invalid', 'Enter a valid quantity');
    else if (quantity > stock_qty)
      notice('Insufficient stock', `Only ${stock_qty} units available`);
    else save.send({ product_id: id, quantity, payment_status: entry.status }, id);
  };
  return (
    <>
      <SectionLabel>{`Sell: ${name}`}</SectionLabel>
      <Field
        label="Quantity"
        kind="whole"
        note={`${formatAmount(price)} per unit · ${stock_qty} in stock`}
        {...bind('quantity')}
      />
      <Choices label="Payment" options={['Paid', 'Unpaid']} {...bind('status')} />
      <FormButtons label="Sell" busy={save.sending(id)} onPress={submit} onCancel={onClose} />
    </>
  );
}
