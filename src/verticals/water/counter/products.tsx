/*
 * Lists the station's products and opens one form for adding and editing them. The form sends
 * product_id 0 for a new product and the record's own id for an existing one, both through
 * waterProductSave. Whether the add button is offered depends on the "for" value of that same
 * call, so the screen and the call share one rule.
 */
import {
  colors,
  EntryForm,
  humanize,
  may,
  money,
  RecordList,
  type ScreenProps,
  tw,
  useLoad,
} from '../../../kit';
import { badge, named } from '../looks';
import { type Product, waterProductSave, waterProducts } from './calls';

/** What the station sells. */
export function ProductsScreen({ me }: ScreenProps) {
  const products = useLoad(waterProducts);
  // The place in lists starts as the text '10' because it is typed into a field, while ifEmpty
  // supplies the number 10 when the field is cleared.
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
  // Missing values are told apart from 0 and false: a price of 0 is still shown, and a product
  // counts as inactive only when active is exactly false. A record that came without that field
  // gets no "Inactive" badge.
  return (
    <RecordList
      title="Products"
      add={may(waterProductSave.for, me) && { label: '+ Add', form }}
      load={products}
      failed="Could not load products"
      empty={['No products yet', 'Tap + Add to add your first product']}
      row={({ id, name, price, product_type, is_delivery, active, description, sequence }) => ({
        key: id,
        title: name,
        lines: [description],
        right: price === undefined ? undefined : money(price),
        rightTone: 'good',
        under: sequence === undefined ? undefined : `Place ${sequence}`,
        pill: [
          badge(humanize(product_type), colors.primary),
          is_delivery && badge('Delivery', tw.sky500),
          active === false && badge('Inactive', tw.red500),
        ],
      })}
      open={(product, close) => form(close, product)}
    />
  );
}
