import { FormButtons, type FormProps, Sheet, said, useFields, useSave } from '../../kit';
import { merchantAddProduct, merchantUpdateProduct, type Product } from './calls';

interface ProductFormProps extends FormProps {
  /** The one to put right; a new one when left out. */
  product?: Product;
  /** In a panel over the page. */
  inSheet?: boolean;
}

/** What something is called, what the shop pays for it and what it charges. */
export function ProductForm({ product, onClose, inSheet }: ProductFormProps) {
  const { fields, typed, isReadable, form } = useFields(
    {
      name: { label: 'What is it?', hint: 'Sugar (1kg)', autoFocus: !product },
      buy_price: { label: 'What you pay (optional)', kind: 'amount', hint: '0' },
      sell_price: { label: 'What you charge', kind: 'amount', hint: '0', ifEmpty: 0 },
    },
    product && { ...product, buy_price: product.buy_price || undefined },
  );
  const saved = (text: string) => {
    // At the till the new tile says it.
    if (!inSheet) said(text);
    onClose();
  };
  const add = useSave(merchantAddProduct, { form, done: (_, { name }) => saved(`${name} added`) });
  const update = useSave(merchantUpdateProduct, { form, done: () => saved('Saved') });
  const entry = isReadable && typed.name && typed.sell_price > 0 && typed;
  const button = product
    ? update.button(entry && { ...entry, id: product.id, buy_price: entry.buy_price ?? 0 })
    : add.button(entry);
  const page = (
    <>
      {fields}
      <FormButtons label="Save" {...button} onCancel={onClose} />
    </>
  );
  return inSheet ? (
    <Sheet title="Add product" onClose={onClose}>
      {page}
    </Sheet>
  ) : (
    page
  );
}
