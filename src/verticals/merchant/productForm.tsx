import {
  Field,
  FormButtons,
  type FormProps,
  isValid,
  readAmount,
  Sheet,
  said,
  useDraft,
  useSave,
} from '../../kit';
import { merchantAddProduct, merchantUpdateProduct, type Product } from './calls';

interface ProductFormProps extends FormProps {
  /** The one to put right; a new one when left out. */
  product?: Product;
  /** In a panel over the page. */
  inSheet?: boolean;
}

/** What something is called, what the shop pays for it and what it charges. */
export function ProductForm({ product, reload, onClose, inSheet }: ProductFormProps) {
  const { entry, bind } = useDraft({
    name: product?.name ?? '',
    buy: String(product?.buy_price || ''),
    sell: String(product?.sell_price ?? ''),
  });
  const name = entry.name.trim();
  const buy = readAmount(entry.buy, 0);
  const sell = readAmount(entry.sell, 0);
  const saved = (text: string) => {
    // At the till the new tile says it.
    if (!inSheet) said(text);
    onClose();
  };
  const add = useSave(merchantAddProduct, { reload, done: () => saved(`${name} added`) });
  const update = useSave(merchantUpdateProduct, { reload, done: () => saved('Saved') });
  const ready = name && isValid(sell) && sell > 0 && isValid(buy);

  const submit = () => {
    if (!ready) return;
    if (product) update.send({ id: product.id, name, sell_price: sell, buy_price: buy });
    else add.send({ name, sell_price: sell, buy_price: entry.buy.trim() ? buy : undefined });
  };
  const form = (
    <>
      <Field autoFocus={!product} label="What is it?" hint="Sugar (1kg)" {...bind('name')} />
      <Field label="What you pay (optional)" kind="amount" hint="0" {...bind('buy')} />
      <Field label="What you charge" kind="amount" hint="0" {...bind('sell')} />
      <FormButtons
        label="Save"
        disabled={!ready}
        busy={add.sending() || update.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
  return inSheet ? (
    <Sheet title="Add product" onClose={onClose}>
      {form}
    </Sheet>
  ) : (
    form
  );
}
