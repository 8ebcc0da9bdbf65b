import {
  ask,
  Button,
  RecordList,
  SectionLabel,
  Tip,
  useLoad,
  useSave,
  useTimedNote,
} from '../../kit';
import { merchantProducts, merchantUpdateProduct, type Product } from './calls';
import { ProductForm } from './productForm';

/** What the shop sells. Each product is a tile on the Sell screen. */
export function ProductsScreen() {
  const products = useLoad(merchantProducts);
  const [note, showNote] = useTimedNote(2000);
  const remove = useSave(merchantUpdateProduct, { reload: products.reload });

  const askToRemove = async ({ id, name }: Product) => {
    if (!(await ask(`Remove ${name}?`, 'Past sales keep it.', 'Remove', 'Keep'))) return;
    if (await remove.send({ id, active: false })) showNote(`${name} removed`);
  };
  const form = (close: () => void, product?: Product) => (
    <>
      <SectionLabel>{product ? 'Edit product' : 'Add product'}</SectionLabel>
      <ProductForm product={product} reload={products.reload} onClose={close} onSaved={showNote} />
    </>
  );
  return (
    <RecordList
      title="Products"
      add={{ label: 'Add product', form }}
      above={note ? <Tip title={note} /> : null}
      load={products}
      empty="No products yet. Add one and it appears on the Sell screen."
      row={product => ({
        key: product.id,
        title: product.name,
        lines: [
          `Buy: ${product.buy_price ? `KSh ${product.buy_price}` : 'No cost set'} · Sell: KSh ${product.sell_price} · Sales: ${product.sale_count ?? 0}`,
        ],
      })}
      open={(product, close) => (
        <>
          {form(close, product)}
          <Button
            small
            secondary
            danger
            label="Remove"
            busy={remove.sending()}
            busyLabel="Removing..."
            onPress={() => askToRemove(product)}
          />
        </>
      )}
    />
  );
}
