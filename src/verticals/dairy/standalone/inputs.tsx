/*
 * Issues a farm product to a farmer on credit. Products and farmers are loaded side by side, and
 * the form is built inside both Loaded wrappers, so its choices are made from the two answers.
 * What is picked goes out through dairyInputIssue as ids and a quantity, and the closing message
 * turns those ids back into names from the same two lists.
 */
import { choicesOf, EntryForm, join, Loaded, Page, useLoad } from '../../../kit';
import { dairyFarmers } from '../milk/calls';
import { farmerField, farmerIn } from '../milk/farmerPicker';
import { dairyInputIssue, dairyProducts } from '../payout/calls';
import { pillOf } from '../payout/inputs';

const NEED = 'Farmer, product and quantity required';

/** Feed and medicine for a farmer, who pays for it with his milk. */
export function InputsScreen() {
  // An empty product list changes what the product field asks for: "No input products configured."
  // in place of NEED.
  const load = useLoad(dairyProducts, undefined, { refused: 'Failed to load products' });
  const farmers = useLoad(dairyFarmers);
  return (
    <Page title="Farm inputs">
      <Loaded load={farmers}>
        {list => (
          <Loaded load={load}>
            {products => (
              <EntryForm
                title="Issue to farmer on credit"
                fields={{
                  product_id: {
                    label: 'Available inputs (tap to select)',
                    options: choicesOf(products, ({ unit, category, price, stock }) =>
                      join(
                        unit,
                        pillOf(category)?.text,
                        price && `KES ${price}`,
                        stock !== undefined && `${stock} in stock`,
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
                done={(_, { farmer_id, product_id, quantity }) => {
                  // Only the product's id is sent, so name and unit are looked up again here. The
                  // empty object keeps the destructuring from throwing when no product has that
                  // id, and a product without a unit is counted in "unit(s)".
                  const { name, unit = 'unit(s)' } =
                    products.find(({ id }) => id === product_id) ?? {};
                  return [
                    'Issued',
                    `${quantity} ${unit} of "${name}" issued to farmer ${farmerIn(farmers, farmer_id)?.name} on credit.`,
                  ];
                }}
              />
            )}
          </Loaded>
        )}
      </Loaded>
    </Page>
  );
}
