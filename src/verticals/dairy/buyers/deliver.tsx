/*
 * Records a load of milk going to a buyer. The picked id is looked up in the loaded list, and the
 * record found supplies the price, the terms and the id that is sent. The typed litres are read
 * into a number, and that number times the price gives the invoice on the button and in the
 * figures. The message after saving names the amount from the answer instead. Until a buyer is
 * found, neither the other fields nor the button are drawn.
 */
import {
  Button,
  cents,
  choicesOf,
  Field,
  isValid,
  join,
  Loaded,
  money,
  Page,
  Picker,
  readQuantity,
  StatGrid,
  said,
  useDraft,
  useLoad,
  useSave,
} from '../../../kit';
import { type Buyer, dairyBuyers, dairyDeliver } from './calls';

/**
 * Keyed by a buyer's payment_terms. A code without an entry reads as "Cash" in termsOf, so new
 * credit terms need a line here.
 */
const TERMS: Record<string, string> = {
  '7_days': '7-day',
  '14_days': '14-day',
  '30_days': '30-day',
};

/**
 * A price of 52 with '14_days' gives "KSh 52/L · 14-day terms".
 */
const termsOf = ({ price_per_litre, payment_terms }: Buyer) =>
  `KSh ${price_per_litre}/L · ${TERMS[payment_terms] ?? 'Cash'} terms`;

/** Hands milk over to a buyer, which makes an invoice. */
export function DeliverScreen() {
  const buyers = useLoad(dairyBuyers);
  const { entry, bind, form } = useDraft(
    {
      buyer_id: undefined as number | undefined,
      litres: '',
      vehicle_reg: '',
      driver_name: '',
    },
    // The load stays, also where its buyer is put right.
    { about: false },
  );
  const { buyer_id, vehicle_reg, driver_name } = entry;
  // Undefined while the list is loading, while nothing is picked, and when the list has no such
  // id.
  const buyer = buyers.data?.find(one => one.id === buyer_id);
  const amount = readQuantity(entry.litres, 0);
  // 0 stands for litres that cannot be used. Being falsy, it hides the figures, turns the label
  // into "Enter litres first" and leaves save.button without an entry.
  const delivered = isValid(amount) ? amount : 0;
  // 120 litres at 52 come to 6240. This is for show: the entry that is sent holds the litres but
  // no amount.
  const invoice = cents(delivered * (buyer?.price_per_litre ?? 0));

  const save = useSave(dairyDeliver, {
    form,
    refused: 'Could not record',
    done: ({ buyer_name, litres, invoice_amount: due }) => {
      // The test is against undefined, so an invoice of 0 is still named, while an answer without
      // an amount hands join a false in place of a text.
      said(join(buyer_name, `${litres}L`, due !== undefined && `Invoice ${money(due)}`));
    },
  });

  return (
    <Page
      title="Deliver to buyer"
      line="Select buyer, enter litres delivered."
      footer={
        buyer ? (
          <Button
            label={delivered ? `Record Delivery · ${money(invoice)}` : 'Enter litres first'}
            {...save.button(
              delivered && {
                buyer_id: buyer.id,
                litres: delivered,
                vehicle_reg,
                driver_name,
                notes: '',
              },
            )}
          />
        ) : null
      }
    >
      <Loaded load={buyers}>
        {list => (
          <Picker
            label="Buyer"
            hint="Search a buyer"
            empty="No buyers registered. Add a buyer first"
            {...bind('buyer_id')}
            options={choicesOf(
              list,
              one => `${termsOf(one)} · ${one.delivery_type === 'cans' ? 'Cans' : 'Bulk'}`,
            )}
          />
        )}
      </Loaded>
      {buyer ? (
        <>
          <Field
            big
            autoFocus
            label="Litres delivered"
            kind="quantity"
            hint="Litres"
            {...bind('litres')}
          />
          {delivered ? (
            <StatGrid
              stats={[
                {
                  label: 'Invoice',
                  value: money(invoice),
                  sub: `${delivered}L x KSh ${buyer.price_per_litre}/L`,
                },
              ]}
            />
          ) : null}
          <Field
            label="Vehicle registration (optional)"
            kind="capitals"
            hint="e.g. KDA 123A"
            {...bind('vehicle_reg')}
          />
          <Field
            label="Driver name (optional)"
            kind="name"
            hint="Driver name"
            {...bind('driver_name')}
          />
        </>
      ) : null}
    </Page>
  );
}
