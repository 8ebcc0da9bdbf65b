/*
 * Takes down one sale: amount, method, category and note. Two loads shape the form, the profile
 * for the card option and the categories for their choice. The button either says what is missing
 * or sends the sale, and a success brings a message without leaving the screen.
 */
import {
  Button,
  choicesOf,
  LoadFailure,
  money,
  notice,
  Page,
  said,
  useFields,
  useLoad,
  useSave,
} from '../../kit';
import { dailyCategories, dailyProfile, dailySale, METHODS } from './calls';

/** Records one sale and stays open for the next. */
export function RecordScreen() {
  const categories = useLoad(dailyCategories, { action: 'list' });
  // Until this has loaded, `allow_card` is undefined and card is not among the methods, while the
  // others can already be used.
  const profile = useLoad(dailyProfile, { action: 'get' });
  // Empty while the list is still loading. The category field is shown then with "None" alone, and
  // goes away once the answer has come without an active category.
  const active = categories.data?.categories?.filter(category => category.active) ?? [];
  const { fields, typed, missing, form } = useFields({
    amount: {
      label: 'Amount (KSh)',
      kind: 'whole',
      hint: '0',
      big: true,
      autoFocus: true,
      need: 'Enter a valid amount',
      about: false,
    },
    method: {
      label: 'Payment method',
      options: METHODS.filter(({ value }) => value !== 'card' || profile.data?.allow_card),
      start: 'cash',
      // "Card" can be chosen and not offered any more, or not yet.
      need: 'How was it paid?',
      stays: true,
    },
    category: {
      label: 'Category',
      options: [{ value: 0, label: 'None' }, ...choicesOf(active)],
      start: 0,
      when: !categories.data || active.length > 0,
    },
    note: { label: 'Note (optional)', hint: 'e.g. 2kg beef', maxLength: 200 },
  });
  const save = useSave(dailySale, {
    form,
    refused: 'Failed to record sale',
    done: (_, { amount }) => {
      said('Sale recorded!', money(amount));
    },
  });
  // The choice "None" has the value 0, and an unused note is empty text. `||` turns both into
  // undefined, so a plain cash sale of 300 carries only its amount and method, and no category 0.
  const { category, note, ...sale } = typed;
  const record = () =>
    missing
      ? notice(missing)
      : save.send({ ...sale, category_id: category || undefined, note: note || undefined });

  // One failure is shown at a time, that of the profile before that of the categories.
  return (
    <Page
      title="Record a sale"
      footer={<Button label="Record Sale" busy={save.sending()} onPress={record} />}
    >
      <LoadFailure load={profile.failure ? profile : categories} />
      {fields}
    </Page>
  );
}
