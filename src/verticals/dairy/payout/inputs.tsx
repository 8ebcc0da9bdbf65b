/*
 * Hands goods to farmers on credit and keeps their stock. Issuing goes step by step: a farmer must
 * be chosen before products and credit appear, and a product before the quantity and the button
 * do. Total and new credit are previews worked out here, while the message after issuing uses the
 * figures in the answer. The stock screen lists what is left and restocks a product from its row.
 */
import {
  Button,
  cents,
  choicesOf,
  EntryForm,
  Field,
  isValid,
  join,
  Lines,
  Loaded,
  may,
  money,
  Page,
  Picker,
  type PillLook,
  RecordList,
  readWhole,
  type ScreenProps,
  StatGrid,
  said,
  tw,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../../kit';
import { dairyFarmers } from '../milk/calls';
import { FarmerPicker, farmerIn } from '../milk/farmerPicker';
import {
  dairyFarmerCredit,
  dairyInputIssue,
  dairyProducts,
  dairyRestock,
  dairyStock,
} from './calls';

/**
 * Looks for the known categories. 'ai_service' has no ink of its own.
 */
const CATEGORIES: Record<string, PillLook> = {
  feed: { text: 'Feed', ink: tw.amber700 },
  minerals: { text: 'Minerals', ink: tw.blue700 },
  drugs: { text: 'Drugs', ink: tw.red700 },
  ai_service: { text: 'AI Service' },
};
/**
 * No category gives no pill. An unknown one borrows the look of feed but keeps its own word:
 * 'seeds' becomes the text 'seeds' in amber.
 */
export const pillOf = (category = '') =>
  category ? (CATEGORIES[category] ?? { ...CATEGORIES.feed, text: category }) : undefined;

/** Feed and medicine that a farmer pays with his milk. */
export function InputsScreen() {
  const farmers = useLoad(dairyFarmers);
  const products = useLoad(dairyProducts);
  const { entry, bind, form } = useDraft(
    {
      farmer_id: undefined as number | undefined,
      product_id: undefined as number | undefined,
      quantity: '1',
    },
    { about: 'farmer_id' },
  );
  const { farmer_id, product_id } = entry;
  // Credit belongs to one farmer, so null stands in for the request until one is chosen.
  const credit = useLoad(dairyFarmerCredit, farmer_id ? { farmer_id } : null);
  const save = useSave(dairyInputIssue, {
    form,
    refused: 'Could not issue',
    // The farmer is looked up by the id that was sent, not by the one in the draft, which may have
    // changed before the answer came.
    done: (answer, issue) => {
      said(
        join(
          `${answer.product_name} x${answer.quantity} issued to ${farmerIn(farmers, issue.farmer_id)?.name}`,
          money(answer.total_amount),
          `Credit balance: ${money(answer.farmer_credit_balance)}`,
        ),
      );
    },
  });

  const all = products.data ?? [];
  // Undefined until a product is chosen, and also when the chosen id isn't in the loaded list; the
  // button and quantity field then stay away.
  const product = all.find(({ id }) => id === product_id);
  const quantity = readWhole(entry.quantity, 0);
  // An unreadable quantity counts as 0, like an empty one. The total is then 0, the preview is
  // left out, and the button gets 0 in place of an entry to send.
  const count = isValid(quantity) ? quantity : 0;
  // A quantity of 3 at 1,250 makes 3,750. With 500 already owed, "Credit after" shows 4,250.
  const total = cents(count * (product?.unit_price ?? 0));

  // Products out of stock stay listed but are marked `off`. "Credit after" waits for the farmer's
  // credit to load, so that the new total isn't shown as if nothing had been owed.
  return (
    <Page
      title="Issue input on credit"
      line="Select a farmer to issue an input to."
      footer={
        farmer_id && product ? (
          <Button
            label={`Issue on Credit · ${money(total)}`}
            busyLabel="Issuing..."
            {...save.button(count && { farmer_id, product_id: product.id, quantity: count })}
          />
        ) : null
      }
    >
      <FarmerPicker farmers={farmers} {...bind('farmer_id')} />
      {farmer_id ? (
        <>
          <Loaded load={credit}>
            {({ credit_balance }) => (
              <StatGrid stats={[{ label: 'Outstanding credit', value: money(credit_balance) }]} />
            )}
          </Loaded>
          <Loaded load={products}>
            {() => (
              <Picker
                label="Select product"
                empty="No products available"
                {...bind('product_id')}
                options={choicesOf(all, ({ category, unit_price, stock_qty }) =>
                  join(
                    money(unit_price),
                    stock_qty > 0 ? `${stock_qty} in stock` : 'Out of stock',
                    pillOf(category)?.text,
                  ),
                ).map(one => ({ ...one, off: one.of.stock_qty <= 0 }))}
              />
            )}
          </Loaded>
        </>
      ) : null}
      {farmer_id && product ? (
        <>
          <Field label="Quantity" kind="whole" hint="1" {...bind('quantity')} />
          {count ? (
            <Lines
              lines={[
                { label: 'Total', value: money(total), strong: true },
                ...(credit.data
                  ? [
                      {
                        label: 'Credit after',
                        value: money((credit.data.credit_balance ?? 0) + total),
                        tone: 'warn',
                      },
                    ]
                  : []),
              ]}
            />
          ) : null}
        </>
      ) : null}
    </Page>
  );
}

/**
 * Units at or below which stock is shown as bad: 5 is marked, 6 is not.
 */
const LOW = 5;

/** What is left of the inputs, and what farmers still owe for them. */
export function StockScreen({ me }: ScreenProps) {
  const stock = useLoad(dairyStock);
  // The totals are drawn only for those with the 'day' right, the same one that `dairyStock` sets
  // for these two fields. A row opens the restock form, which asks for the quantity alone and
  // takes the product's id from the row.
  return (
    <RecordList
      title="Input Stock"
      load={stock}
      head={answer =>
        may('day', me) ? (
          <StatGrid
            stats={[
              { label: 'Stock Value', value: wholeMoney(answer.total_stock_value) },
              {
                label: 'Outstanding Credit',
                value: wholeMoney(answer.total_outstanding_credit),
                tone: 'warn',
              },
            ]}
          />
        ) : null
      }
      rows={answer => answer.products}
      empty="No input products configured"
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [
          join(pillOf(one.category)?.text, `${wholeMoney(one.unit_price)}/unit`),
          `Issued: ${one.total_issued} units`,
          `Outstanding: ${wholeMoney(one.outstanding)}`,
        ],
        right: `${one.stock_qty} units`,
        rightTone: one.stock_qty <= LOW ? 'bad' : undefined,
        under: `Value: ${wholeMoney(one.stock_value)}`,
      })}
      openLabel="+ Restock"
      open={(product, close) => (
        <EntryForm
          id={product.id}
          fields={{ quantity: { label: 'Qty', kind: 'whole', need: 'Enter a valid quantity' } }}
          call={dairyRestock}
          entry={typed => ({ product_id: product.id, ...typed })}
          button="Add"
          done={({ name, new_stock_qty }) => [`Restocked ${name}: ${new_stock_qty} units`]}
          onClose={close}
        />
      )}
    />
  );
}
