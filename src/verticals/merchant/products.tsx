/*
 * Lists the shop's products with their prices and sales, and lets those who run the business add,
 * edit and remove them. Adding and editing share one form, while removing is an update of the
 * product. Others get the same list and search without the means to change it.
 */
import {
  join,
  may,
  RecordList,
  type ScreenProps,
  SectionLabel,
  said,
  useLoad,
  useSave,
} from '../../kit';
import { merchantProducts, merchantUpdateProduct, type Product } from './calls';
import { ProductForm } from './productForm';

/** What the shop sells. Each product is a tile on the Sell screen; only who runs the shop changes it here. */
export function ProductsScreen({ me }: ScreenProps) {
  const products = useLoad(merchantProducts);
  // The request carries only the id, so the name for the message is looked up in the loaded list.
  const remove = useSave(merchantUpdateProduct, {
    done: (_, { id }) => said(`${products.data?.find(one => one.id === id)?.name} removed`),
  });
  const form = (close: () => void, product?: Product) => (
    <>
      <SectionLabel>{product ? 'Edit product' : 'Add product'}</SectionLabel>
      <ProductForm product={product} onClose={close} />
    </>
  );
  // Removing only sets `active` to false. The texts are the question to confirm, its explanation
  // and the two answers.
  const removeButton = ({ id, name }: Product) => ({
    label: 'Remove',
    danger: true,
    ...remove.button({ id, active: false }, id, [
      `Remove ${name}?`,
      'Past sales keep it.',
      'Remove',
      'Keep',
    ]),
  });
  const toChange = {
    empty: 'No products yet. Add one and it appears on the Sell screen.',
    add: { label: 'Add product', form },
    // The list hands over the product first, while `form` takes it second because adding has none.
    open: (product: Product, close: () => void) => form(close, product),
    openLabel: 'Edit',
  };
  const runs = may('business', me);
  return (
    <RecordList
      title="Products"
      {...(runs ? toChange : { empty: 'No products yet. Ask the owner to add one.' })}
      load={products}
      search={{ hint: 'Find a product', texts: product => [product.name] }}
      row={product => ({
        key: product.id,
        title: product.name,
        lines: [
          join(
            `Buy: ${product.buy_price ? `KSh ${product.buy_price}` : 'No cost set'}`,
            `Sell: KSh ${product.sell_price}`,
            `Sales: ${product.sale_count}`,
          ),
        ],
        actions: [runs && removeButton(product)],
      })}
    />
  );
}
