import { EntryForm, humanize, money, RecordList, tw, useLoad } from '../../../kit';
import { named } from '../looks';
import { type Product, waterProductSave, waterProducts } from './calls';

/** What the station sells. */
export function ProductsScreen() {
  const products = useLoad(waterProducts);
  const form = (onClose: () => void, product?: Product) => (
    <EntryForm
      title={product ? 'Edit product' : 'Add product'}
      fields={{
        name: { label: 'Name', need: 'Name is required', hint: 'e.g. 20L refill' },
        price: { label: 'Price (KSh)', kind: 'amount', need: 'Enter the price' },
        product_type: {
          label: 'Type',
          options: named('refill', 'bottled', 'other'),
          start: 'refill',
        },
        is_delivery: { label: 'For delivery', kind: 'toggle' },
        description: { label: 'Description (optional)' },
        sequence: { label: 'Place in lists', kind: 'whole', start: '10', ifEmpty: 10 },
        active: { label: 'Active', kind: 'toggle', start: true },
      }}
      record={product}
      call={waterProductSave}
      entry={typed => ({ product_id: product?.id ?? 0, ...typed })}
      button="Save product"
      onClose={onClose}
    />
  );
  return (
    <RecordList
      title="Products"
      add={{ label: '+ Add', form }}
      load={products}
      failed="Could not load products"
      empty={['No products yet', 'Tap + Add to add your first product']}
      row={({ id, name, price, product_type, is_delivery, active, description, sequence }) => ({
        key: id,
        title: name,
        lines: [description],
        right: money(price),
        rightTone: 'good',
        under: sequence === undefined ? undefined : `Place ${sequence}`,
        pill: [
          { text: humanize(product_type), ink: 'good' },
          is_delivery && { text: 'Delivery', ink: tw.blue700 },
          active === false && { text: 'Inactive', ink: 'bad' },
        ],
      })}
      open={(product, close) => form(close, product)}
    />
  );
}
