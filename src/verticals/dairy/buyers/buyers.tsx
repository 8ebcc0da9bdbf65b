import {
  Choices,
  Field,
  FormButtons,
  type FormProps,
  isValid,
  money,
  notice,
  RecordList,
  readAmount,
  SectionLabel,
  tw,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { litres } from '../words';
import { type Buyer, dairyBuyerSave, dairyBuyers } from './calls';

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
export function DairyBuyersScreen() {
  const buyers = useLoad(dairyBuyers);
  const form = (buyer: Partial<Buyer>, onClose: () => void) => (
    <BuyerForm buyer={buyer} reload={buyers.reload} onClose={onClose} />
  );
  return (
    <RecordList
      title="Buyers"
      add={{ label: '+ Add', form: close => form({}, close) }}
      load={buyers}
      rows={answer => answer.buyers}
      search={{ hint: 'Search a buyer', texts: one => [one.name, one.contact_phone] }}
      empty="No buyers yet. Add one to get started."
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [
          [one.payment_terms, one.delivery_type, one.contact_phone].filter(Boolean).join(' | '),
          `Delivered: ${litres(one.total_litres_delivered)}`,
        ],
        right: `KSh ${one.price_per_litre}/L`,
        under: `Owed: ${money(one.outstanding_balance)}`,
        underTone: (one.outstanding_balance ?? 0) > 0 ? tw.amber600 : undefined,
      })}
      open={form}
    />
  );
}

function BuyerForm({ buyer, reload, onClose }: FormProps & { buyer: Partial<Buyer> }) {
  const { entry, bind } = useDraft({
    name: buyer.name ?? '',
    price: String(buyer.price_per_litre ?? ''),
    contact_phone: buyer.contact_phone ?? '',
    payment_terms: buyer.payment_terms ?? 'cash',
    delivery_type: buyer.delivery_type ?? 'bulk',
  });
  const save = useSave(dairyBuyerSave, { reload, done: onClose });
  const submit = () => {
    const { price, ...rest } = entry;
    const price_per_litre = readAmount(price);
    const name = rest.name.trim();
    if (!name) notice('Required', 'Name is required');
    else if (!isValid(price_per_litre) || !price_per_litre)
      notice('Required', 'Price per litre is required');
    else
      save.send(
        {
          ...rest,
          buyer_id: buyer.id ?? 0,
          name,
          price_per_litre,
          contact_phone: rest.contact_phone.trim(),
        },
        buyer.id,
      );
  };
  return (
    <>
      <SectionLabel>{buyer.id ? 'Edit Buyer' : 'Add Buyer'}</SectionLabel>
      <Field label="Name *" kind="name" hint="Buyer name" {...bind('name')} />
      <Field label="Price per Litre (KSh) *" kind="amount" hint="e.g. 55" {...bind('price')} />
      <Field label="Phone" kind="phone" hint="+254..." {...bind('contact_phone')} />
      <Choices label="Payment Terms" options={TERMS} {...bind('payment_terms')} />
      <Choices label="Delivery Type" options={DELIVERY} {...bind('delivery_type')} />
      <FormButtons
        label={buyer.id ? 'Update Buyer' : 'Add Buyer'}
        busy={save.sending()}
        onPress={submit}
        onCancel={onClose}
      />
    </>
  );
}
