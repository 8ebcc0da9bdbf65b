/*
 * Lists a business's items and lets the merchant add, edit or archive them. Items and offers load
 * separately: the items fill the list, and the offers just add a line to a row, so a failed offer
 * load is reported above the list. One form serves both adding and editing, and whether it is
 * given an item decides which. That form also appears on a page of its own, which leads back to
 * the catalogue when it closes. The test for an active item is exported because the offer screen
 * picks its choices with it.
 */
import { useState } from 'react';
import {
  Button,
  ErrorLine,
  FormButtons,
  type FormProps,
  LoadFailure,
  money,
  Page,
  RecordList,
  type ScreenProps,
  SectionLabel,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import {
  communityItemArchive,
  communityItemCreate,
  communityItems,
  communityItemUpdate,
  communityOffers,
  type Item,
} from './calls';
import { ksh } from './format';

/**
 * A missing flag counts as active, and only an explicit false archives an item. An item that comes
 * without the field therefore still shows on the menu.
 */
export const isActive = (item: Item) => item.active !== false;

/** What the business sells on its listing. Every offer points at one of these. */
export function ItemsScreen() {
  const items = useLoad(communityItems);
  const offers = useLoad(communityOffers);
  const all = items.data?.items ?? [];
  const active = all.filter(isActive);
  // Active and archived items are split here so that the rows can be joined in that order, which
  // keeps each section's rows together. The two lengths also give the counts in the section
  // headings.
  const archived = all.filter(item => !isActive(item));
  // Gives undefined until the offers have arrived, so a row is simply drawn without its offer
  // line. If several live offers point at one item, the first in the list is shown.
  const liveOffer = (item: Item) =>
    offers.data?.offers?.find(offer => offer.item_id === item.id && offer.state === 'live');
  return (
    <RecordList
      title="Products"
      line="What you sell, and what it costs."
      add={{ label: 'Add an item', form: close => <ItemForm onClose={close} /> }}
      above={<LoadFailure load={offers} title="Could not load your offers" />}
      load={items}
      rows={() => [...active, ...archived]}
      section={item =>
        isActive(item) ? `On your menu (${active.length})` : `Archived (${archived.length})`
      }
      row={item => {
        const row = { key: item.id, title: item.name, right: money(item.price) };
        // An archived row stops here, without description or offer, but can still be opened in the
        // form.
        if (!isActive(item)) return { ...row, faint: true };
        const offer = liveOffer(item);
        return {
          ...row,
          lead: '🍽️',
          lines: [
            item.description,
            offer && `${ksh(offer.discount_amount_kes)} off · ${offer.diamond_cost} diamonds`,
          ],
        };
      }}
      open={(item, close) => <ItemForm item={item} onClose={close} />}
      empty={[
        'No items yet',
        'Add what you sell. An offer has to point at a specific item, so this comes first.',
      ]}
    />
  );
}

/** Where an offer has nothing to point at yet. */
export const NewItemScreen = ({ goInstead }: ScreenProps) => (
  <Page title="Products">
    <ItemForm onClose={() => goInstead('v1m-catalogue')} />
  </Page>
);

function ItemForm({ item, onClose }: FormProps & { item?: Item }) {
  const { fields, typed, missing, form } = useFields(
    {
      name: {
        label: 'Name',
        hint: 'Chicken and chips',
        need: 'Give the item a name members will recognise.',
      },
      price: {
        label: 'Normal price (KSh)',
        kind: 'amount',
        hint: '650',
        need: 'Enter the normal price, before any discount.',
      },
      description: {
        label: 'Description (optional)',
        kind: 'note',
        hint: 'Quarter chicken, chips and kachumbari.',
      },
    },
    item,
  );
  const [wrong, setWrong] = useState('');
  // Saving and archiving share these options, so either one closes the form when it succeeds and
  // puts its message in the same error line when it fails.
  const options = {
    form,
    done: onClose,
    failed: ({ message }: { message: string }) => setWrong(message),
  };
  const save = useSave(item ? communityItemUpdate : communityItemCreate, options);
  // While a save is being sent the button gets false in place of its parameters, so archiving does
  // not go out alongside the save.
  const archive = useSave(communityItemArchive, options);

  const submit = () => {
    // Shows the first problem with the fields, or clears the message left by an earlier failure
    // before trying again.
    setWrong(missing || '');
    // When adding, there is no item and item_id is undefined. When editing, it names the record to
    // change.
    if (!missing) save.send({ ...typed, item_id: item?.id });
  };

  return (
    <>
      <SectionLabel>{item ? 'Edit item' : 'Add an item'}</SectionLabel>
      {fields}
      <ErrorLine>{wrong}</ErrorLine>
      <FormButtons
        label={item ? 'Save changes' : 'Add item'}
        busy={save.sending() || archive.sending()}
        onPress={submit}
        onCancel={onClose}
      />
      {item && isActive(item) ? (
        <Button
          secondary
          danger
          label="Archive this item"
          {...archive.button(!save.sending() && { item_id: item.id }, item.id, [
            'Archive this item?',
            'It stops appearing on your menu. Past redemptions keep their record, so nothing is lost.',
            'Archive',
            'Keep it',
          ])}
        />
      ) : null}
    </>
  );
}
