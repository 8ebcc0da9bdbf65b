import { choicesOf, join, Loaded, Page, Picker, useLoad } from '../../../kit';
import { FarmerPicker, farmerIn } from '../milk/farmerPicker';
import { dairyInputIssue, dairyProducts } from '../payout/calls';
import { pillOf } from '../payout/inputs';
import { AddForm } from './addForm';
import { listFarmers } from './calls';

/** Feed and medicine for a farmer, who pays for it with his milk. */
export function Inputs() {
  const products = useLoad(dairyProducts, undefined, { refused: 'Failed to load products' });
  const farmers = useLoad(listFarmers);
  return (
    <Page title="Farm inputs">
      <AddForm
        title="Issue to farmer on credit"
        about={bind => (
          <>
            <Loaded load={products}>
              {({ products: list = [] }) => (
                <Picker
                  label="Available inputs (tap to select)"
                  empty="No input products configured."
                  options={choicesOf(list, ({ category, unit_price, stock_qty }) =>
                    join(
                      pillOf(category)?.text,
                      unit_price && `KES ${unit_price}`,
                      `${stock_qty} in stock`,
                    ),
                  )}
                  {...bind('product_id')}
                />
              )}
            </Loaded>
            <FarmerPicker farmers={farmers} {...bind('farmer_id')} />
          </>
        )}
        fields={{ quantity: { label: 'Quantity', kind: 'quantity', hint: 'e.g. 2' } }}
        read={({ quantity }, { farmer_id, product_id }) =>
          farmer_id && product_id && quantity && { farmer_id, product_id, quantity }
        }
        call={dairyInputIssue}
        button={['Issue on credit', 'Farmer, product and quantity required', 'Issuing…']}
        refused="Failed to issue input"
        done={({ farmer_id }, { quantity, product_name }) => [
          'Issued',
          `${quantity} unit(s) of "${product_name}" issued to farmer ${farmerIn(farmers, farmer_id)?.name} on credit.`,
        ]}
        reload={products.reload}
      />
    </Page>
  );
}
