/*
 * Lists the buyers with price, terms and debt, and opens the form that adds or changes one. The
 * same `form` function serves both: adding passes an empty record, opening a row passes the buyer.
 * Whether there is an `id` decides the title, the button and who sees the price, and a new buyer
 * is saved with the id 0.
 */
import { EntryForm, may, money, RecordList, type ScreenProps, useLoad, words } from '../../../kit';
import { litres } from '../looks';
import { type Buyer, dairyBuyerSave, dairyBuyers } from './calls';

/**
 * The values are what is saved and what the list is drawn from, through `words` for the terms, so
 * only the labels belong to the form alone.
 */
const TERMS = [
  { value: 'cash', label: 'Cash' },
  { value: '7_days', label: '7 Days' },
  { value: '14_days', label: '14 Days' },
  { value: '30_days', label: '30 Days' },
];
const DELIVERY = [
  { value: 'bulk', label: 'Bulk' },
  { value: 'cans', label: 'Cans' },
];

/** Who buys the milk, at what price, and what each one owes. */
export function BuyersScreen({ me }: ScreenProps) {
  const buyers = useLoad(dairyBuyers);
  // Somebody without the "business" right doesn't get the price field when editing. The typed
  // values then hold no price, and the default in `entry` puts in the buyer's own, so a price of
  // 65 is sent as 65 again. The 0 is reached only if the record has no price either.
  const form = (buyer: Partial<Buyer>, onClose: () => void) => (
    <EntryForm
      title={buyer.id ? 'Edit Buyer' : 'Add Buyer'}
      record={buyer}
      fields={{
        name: { label: 'Name *', kind: 'name', hint: 'Buyer name', need: 'Name is required' },
        price_per_litre: {
          label: 'Price per Litre (KSh) *',
          kind: 'amount',
          hint: 'e.g. 55',
          need: 'Price per litre is required',
          when: !buyer.id || may('business', me),
        },
        contact_phone: { label: 'Phone', kind: 'phone', hint: '+254...' },
        payment_terms: { label: 'Payment Terms', options: TERMS, start: 'cash' },
        delivery_type: { label: 'Delivery Type', options: DELIVERY, start: 'bulk' },
      }}
      call={dairyBuyerSave}
      entry={({ price_per_litre = buyer.price_per_litre ?? 0, ...typed }) => ({
        buyer_id: buyer.id ?? 0,
        price_per_litre,
        ...typed,
      })}
      button={buyer.id ? 'Update Buyer' : 'Add Buyer'}
      lacks="Required"
      onClose={onClose}
    />
  );
  // Missing parts are filtered out before joining, so a buyer without a phone reads "cash | cans"
  // with no loose bar at the end. Only a balance above 0 is marked with "warn".
  return (
    <RecordList
      title="Buyers"
      add={{ label: '+ Add', form: close => form({}, close) }}
      load={buyers}
      search={{ hint: 'Search a buyer', texts: one => [one.name, one.contact_phone] }}
      empty="No buyers yet. Add one to get started."
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [
          [words(one.payment_terms), one.delivery_type, one.contact_phone]
            .filter(Boolean)
            .join(' | '),
          `Delivered: ${litres(one.total_litres_delivered)}`,
        ],
        right: `KSh ${one.price_per_litre}/L`,
        under: `Owed: ${money(one.outstanding_balance)}`,
        underTone: (one.outstanding_balance ?? 0) > 0 ? 'warn' : undefined,
      })}
      open={form}
    />
  );
}
