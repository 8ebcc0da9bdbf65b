import { useOutbox } from '../../../core/offline/useOutbox';
import {
  Button,
  cents,
  Field,
  isValid,
  Loaded,
  money,
  Page,
  Picker,
  readQuantity,
  StatGrid,
  said,
  useDraft,
  useLoad,
} from '../../../kit';
import { litres } from '../words';
import { type Buyer, dairyBuyers, dairyDeliver } from './calls';

const TERMS: Record<string, string> = {
  '7_days': '7-day',
  '14_days': '14-day',
  '30_days': '30-day',
};

const termsOf = ({ price_per_litre, payment_terms }: Buyer) =>
  `KSh ${price_per_litre}/L · ${TERMS[payment_terms] ?? 'Cash'} terms`;

/** Hands milk over to a buyer, which makes an invoice. */
export function DairyDeliverScreen() {
  const buyers = useLoad(dairyBuyers, undefined, { keep: true });
  const { entry, bind, clear, edit } = useDraft({
    buyer_id: undefined as number | undefined,
    litres: '',
    vehicle_reg: '',
    driver_name: '',
  });
  const { buyer_id, vehicle_reg, driver_name } = entry;
  const find = (id?: number) => buyers.data?.buyers?.find(one => one.id === id);
  const buyer = find(buyer_id);
  const amount = readQuantity(entry.litres, 0);
  const delivered = isValid(amount) ? amount : 0;
  const invoice = cents(delivered * (buyer?.price_per_litre ?? 0));

  const save = useOutbox(dairyDeliver, {
    refused: 'Could not record',
    title: milk => `${litres(milk.litres)} to ${find(milk.buyer_id)?.name}`,
    done: (answer, milk) => {
      clear();
      said(
        answer
          ? `${answer.buyer_name} · ${answer.litres}L · Invoice ${money(answer.invoice_amount)}`
          : `${litres(milk.litres)} to ${find(milk.buyer_id)?.name} waits on this phone until it can be sent`,
      );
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
            disabled={!delivered}
            busy={save.sending()}
            onPress={() =>
              save.send({
                buyer_id: buyer.id,
                litres: delivered,
                vehicle_reg,
                driver_name,
                notes: '',
              })
            }
          />
        ) : null
      }
    >
      <Loaded load={buyers}>
        {({ buyers: list = [] }) => (
          <Picker
            label="Buyer"
            hint="Search a buyer"
            empty="No buyers registered. Add a buyer first"
            value={buyer_id}
            onChange={id => edit({ buyer_id: id, litres: '' })}
            options={list.map(one => ({
              value: one.id,
              label: one.name,
              sub: `${termsOf(one)} · ${one.delivery_type === 'cans' ? 'Cans' : 'Bulk'}`,
            }))}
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
