/*
 * Lists the shop's offers and adds new ones. Reading and adding go through the same call,
 * `merchantOffers`: with an empty request it loads the list, and with `offers` it sends the one
 * new offer from the form. The form turns its typed texts into numbers on each render and gives
 * the button an offer only when they pass.
 */
import {
  ErrorLine,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  Note,
  RecordList,
  readAmount,
  readWhole,
  SectionLabel,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { merchantOffers, type Offer } from './calls';

/** What members of the community get at this shop. */
export function OffersScreen() {
  const offers = useLoad(merchantOffers, {});
  return (
    <RecordList
      title="Offers"
      failed="Could not load your offers"
      add={{
        label: 'Add offer',
        form: close => <OfferForm onClose={close} />,
      }}
      above={
        <Note>
          Offers appear on your Lusiva map listing. Lusiva members can pay partly with diamonds.
        </Note>
      }
      load={offers}
      rows={answer => answer.offers}
      empty="No offers yet."
      row={offer => ({ title: offer.title, lines: [priceOf(offer)] })}
    />
  );
}

/**
 * A price or part that is missing or 0 is left out. With 300, 250 and 20 it reads "Normal: KSh 300
 * · Lusiva: KSh 250 + 20 diamonds".
 */
const priceOf = ({ normal_price, lusiva_price, diamond_part }: Offer) =>
  `Normal: KSh ${normal_price}${lusiva_price ? ` · Lusiva: KSh ${lusiva_price}` : ''}${diamond_part ? ` + ${diamond_part} diamonds` : ''}`;

function OfferForm({ onClose }: FormProps) {
  const { entry, bind, form } = useDraft({ title: '', normal: '', lusiva: '', diamonds: '' });
  const title = entry.title.trim();
  const normal = readAmount(entry.normal, 0);
  const lusiva = readAmount(entry.lusiva, undefined);
  const diamonds = readWhole(entry.diamonds, undefined);
  const save = useSave(merchantOffers, { form, done: onClose });
  // The first problem found is the one shown. The order matters: `normal` must be known to be a
  // number before the Lusiva price is compared with it. An equal price passes, and an empty one
  // counts as 0.
  const wrong = !title
    ? 'Say what you are offering.'
    : !isValid(normal) || normal === 0
      ? 'Enter the normal price.'
      : lusiva === 'unreadable'
        ? 'The Lusiva price must be a number.'
        : (lusiva ?? 0) > normal
          ? 'The Lusiva price cannot be more than the normal price.'
          : undefined;
  // The checks are repeated because `wrong` is only a text and tells TypeScript nothing about the
  // types. Unreadable diamonds are stopped here too.
  const offer = !wrong &&
    isValid(normal) &&
    isValid(lusiva) &&
    isValid(diamonds) && {
      title,
      normal_price: normal,
      lusiva_price: lusiva,
      diamond_part: diamonds,
    };
  return (
    <>
      <SectionLabel>Add offer</SectionLabel>
      <Field label="What are you offering?" hint="Wash & fold, 3kg" {...bind('title')} />
      <Field label="Normal price (KSh)" kind="amount" hint="0" {...bind('normal')} />
      <Field label="Lusiva price (KSh, optional)" kind="amount" hint="0" {...bind('lusiva')} />
      <Field label="Diamond part (optional)" kind="whole" hint="0" {...bind('diamonds')} />
      <ErrorLine>{wrong}</ErrorLine>
      <FormButtons label="Add" {...save.button(offer && { offers: [offer] })} onCancel={onClose} />
    </>
  );
}
