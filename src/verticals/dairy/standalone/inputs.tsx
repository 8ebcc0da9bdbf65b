import { choicesOf, EntryForm, join, Loaded, Page, useLoad } from '../../../kit';
import { farmerField, farmerIn } from '../milk/farmerPicker';
import { dairyInputIssue, dairyProducts } from '../payout/calls';
import { pillOf } from '../payout/inputs';
import { listFarmers } from './calls';

const NEED = 'Farmer, product and quantity required';

/** Feed and medicine for a farmer, who pays for it with his milk. */
export function Inputs() {
  const load = useLoad(dairyProducts, undefined, { refused: 'Failed to load products' });
  const farmers = useLoad(listFarmers);
  return (
    <Page title="Farm inputs">
      <Loaded load={farmers}>
        {({ farmers: list }) => (
          <Loaded load={load}>
            {({ products = [] }) => (
              <EntryForm
                title="Issue to farmer on credit"
                fields={{
                  product_id: {
                    label: 'Available inputs (tap to select)',
                    options: choicesOf(products, ({ category, unit_price, stock_qty }) =>
                      join(
                        pillOf(category)?.text,
                        unit_price && `KES ${unit_price}`,
                        `${stock_qty} in stock`,
                      ),
                    ),
                    need: products.length ? NEED : 'No input products configured.',
                    about: false,
                  },
                  farmer_id: { ...farmerField(list, NEED), about: true },
                  quantity: {
                    label: 'Quantity',
                    kind: 'quantity',
                    hint: 'e.g. 2',
                    need: NEED,
                  },
                }}
                call={dairyInputIssue}
                button="Issue on credit"
                tells
                busyLabel="Issuing…"
                refused="Failed to issue input"
                done={({ quantity, product_name }, { farmer_id }) => [
                  'Issued',
                  `${quantity} unit(s) of "${product_name}" issued to farmer ${farmerIn(farmers, farmer_id)?.name} on credit.`,
                ]}
              />
            )}
          </Loaded>
        )}
      </Loaded>
    </Page>
  );
}
