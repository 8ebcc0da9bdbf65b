/*
 * Creates an offer or edits an existing one, using the same form for both. The screen loads the
 * items first and passes on the active ones. When editing it also waits for the offers and looks
 * up the one it was opened with. The form keeps what is typed as text, reads it into numbers on
 * each render, and derives from these the suggested cost, the preview and whether saving is
 * possible. Pausing and resuming use the same update call as saving, but send just the new state.
 */
import { useState } from 'react';
import {
  Button,
  Choices,
  choicesOf,
  ErrorLine,
  Field,
  type FormProps,
  isValid,
  Link,
  Loaded,
  money,
  Note,
  Page,
  Rows,
  readAmount,
  readWhole,
  type ScreenProps,
  Tip,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import {
  communityItems,
  communityOfferCreate,
  communityOffers,
  communityOfferUpdate,
  type Item,
  type Offer,
} from './calls';
import { diamondsForLocal, diamondWorth, fmtDiamondWorth } from './format';
import { isActive } from './items';

/** Creates an offer, or changes the one whose id it is opened with. */
export function OfferScreen({ id, go, goInstead }: ScreenProps & { id?: number }) {
  // Compared with undefined instead of tested for truth, so an id of 0 would still mean editing.
  const isNew = id === undefined;
  const items = useLoad(communityItems);
  // A new offer has no stored record to find, so it passes null here and its branch below never
  // waits for this load.
  const offers = useLoad(communityOffers, isNew ? null : undefined);
  const offer = offers.data?.offers?.find(one => one.id === id);
  const form = (active: Item[]) => (
    <OfferForm items={active} offer={offer} onClose={() => goInstead('v1m-offers')} />
  );
  return (
    <Page title={isNew ? 'Create an offer' : 'Edit offer'}>
      <Loaded load={items}>
        {({ items: all = [] }) => {
          const active = all.filter(isActive);
          // Editing is settled before the check for active items. An offer whose item has been
          // archived can therefore still be opened, even when the business has no active item
          // left.
          if (!isNew)
            return (
              <Loaded load={offers}>
                {() => (offer ? form(active) : <Note>That offer no longer exists.</Note>)}
              </Loaded>
            );
          // A new offer needs an item to point at, so with no active items the form gives way to a
          // button that leads to adding one.
          return active.length ? (
            form(active)
          ) : (
            <>
              <Tip
                title="Add an item first"
                body="An offer has to point at something you actually sell, so a member — and anyone posting about you — can name the exact product and price."
              />
              <Button label="Add an item" onPress={() => go('v1m-item')} />
            </>
          );
        }}
      </Loaded>
    </Page>
  );
}

interface OfferFormProps extends FormProps {
  items: Item[];
  offer?: Offer;
}

function OfferForm({ items, offer, onClose }: OfferFormProps) {
  // An existing offer fills the draft with its own terms, and a new one starts on the first active
  // item with both amounts blank. The 0 is reached only when there is neither an offer nor an
  // item. Amounts are held as text, so a half-typed figure can stay in its field.
  const { entry, bind, edit, form } = useDraft(
    {
      item: offer?.item_id ?? items[0]?.id ?? 0,
      discount: String(offer?.discount_amount_kes ?? ''),
      diamonds: String(offer?.diamond_cost ?? ''),
    },
    { about: false },
  );
  const [wrong, setWrong] = useState('');
  const options = {
    form,
    done: onClose,
    failed: ({ message }: { message: string }) => setWrong(message),
  };
  const create = useSave(communityOfferCreate, options);
  const update = useSave(communityOfferUpdate, options);
  const busy = create.sending() || update.sending();
  // False for every state other than live, not just paused, so an expired offer also gets the
  // button that makes it live again.
  const isLive = offer?.state === 'live';

  // Undefined when the offer points at an archived item, because the list holds active ones only.
  // The preview then leaves out its member row but can still warn about the numbers.
  const item = items.find(one => one.id === entry.item);
  const discount = readAmount(entry.discount, 0);
  const diamonds = readWhole(entry.diamonds, 0);
  // Both figures must be valid before the preview shows or the offer can be saved.
  const read = isValid(discount) && isValid(diamonds);
  // Worked out from the discount alone. An unreadable discount gives 0, which hides the link and
  // makes the diamonds hint fall back to 50.
  const suggested = isValid(discount) ? diamondsForLocal(discount) : 0;

  const save = () => {
    // Repeats the condition that disables the button, and also narrows both values to numbers for
    // the lines below.
    if (!read) return;
    setWrong('');
    const terms = { item_id: entry.item, discount_amount_kes: discount, diamond_cost: diamonds };
    // An update sends the full terms with the offer's id but no state, so saving does not itself
    // ask to pause or resume the offer.
    if (offer) update.send({ offer_id: offer.id, ...terms });
    else create.send(terms);
  };

  return (
    <>
      <Choices
        label="Which item?"
        options={choicesOf(items, ({ price }) => money(price))}
        {...bind('item')}
      />
      <Field
        label="How much off? (KSh)"
        kind="amount"
        hint="65"
        note="A flat shilling amount, not a percentage — this is the figure a member sees and a creator post quotes."
        {...bind('discount')}
      />
      <Field
        label="How many diamonds does it cost?"
        kind="whole"
        hint={String(suggested || 50)}
        {...bind('diamonds')}
      />
      {suggested ? (
        <Link
          label={`Use ${suggested} diamonds — that is about KSh ${discount} at today's rate`}
          onPress={() => edit({ diamonds: String(suggested) })}
        />
      ) : null}
      {read && discount ? (
        <Preview item={item} discount={discount} diamonds={diamonds} suggested={suggested} />
      ) : null}
      <ErrorLine>{wrong}</ErrorLine>
      <Button
        label={offer ? 'Save offer' : 'Make it live'}
        busyLabel="Saving…"
        disabled={!read}
        busy={busy}
        onPress={save}
      />
      {offer ? (
        <Button
          secondary
          label={isLive ? 'Pause this offer' : 'Make it live again'}
          {...update.button(
            !busy && { offer_id: offer.id, state: isLive ? 'paused' : 'live' },
            offer.id,
            isLive && [
              'Pause this offer?',
              'Members stop seeing it. If it is your only live offer, your business also stops being listed.',
              'Pause it',
              'Keep it live',
            ],
          )}
        />
      ) : null}
    </>
  );
}

/** Diamonds this far off the worth of the discount are usually a typing slip. */
const [CHEAP, DEAR] = [0.6, 1.6];

interface PreviewProps {
  /** None while the offer is on an item that is no longer sold. */
  item?: Item;
  /**
   * Never 0 here, because the form renders the preview only for a discount that is not zero. The
   * ratio divides by it.
   */
  discount: number;
  /**
   * May be 0, in which case the member row shows the suggested cost instead.
   */
  diamonds: number;
  suggested: number;
}

function Preview({ item, discount, diamonds, suggested }: PreviewProps) {
  // The worth of the diamonds over the discount. With KSh 100 off, diamonds worth 59 give 0.59 and
  // those worth 161 give 1.61, and both bring up the warning, while exactly 60 or 160 does not. A
  // cost of 0 counts as a ratio of 1, so no warning appears for it.
  const ratio = diamonds ? diamondWorth(diamonds) / discount : 1;
  return (
    <>
      {ratio < CHEAP || ratio > DEAR ? (
        <Tip
          tone="warn"
          title="Check these two numbers"
          body={`${diamonds} diamonds are worth about ${fmtDiamondWorth(diamonds)}, but the discount is KSh ${discount}. That is ${ratio > 1 ? 'more expensive' : 'cheaper'} than the rate by a wide margin. It is usually a typo — you can save it anyway.`}
        />
      ) : null}
      {item ? (
        <Rows
          label="What the member sees"
          rows={[
            {
              title: item.name,
              lines: [`${money(item.price)} → ${money(item.price - discount)}`],
              right: `KSh ${discount} off`,
              rightTone: 'good',
              under: `for ${diamonds || suggested} diamonds`,
            },
          ]}
        />
      ) : null}
    </>
  );
}
