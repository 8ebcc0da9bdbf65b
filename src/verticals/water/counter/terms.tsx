/*
 * Covers two arrangements with customers: refills paid for ahead, and limits on what may be owed.
 * The prepaid screen lists packages and creates new ones from the loaded customers and products.
 * The limits screen groups customers by the over_limit mark that comes with each record, and does
 * not compare balance and limit itself. A changed limit is saved through the general customer
 * call, not one of its own.
 */
import {
  choicesOf,
  EntryForm,
  humanize,
  Loaded,
  may,
  money,
  RecordList,
  type ScreenProps,
  useLoad,
  wholeMoney,
} from '../../../kit';
import {
  waterCustomerSave,
  waterCustomers,
  waterLimits,
  waterPrepaid,
  waterPrepaidSave,
  waterProducts,
} from './calls';

/** Refills that customers have bought ahead. */
export function PrepaidScreen() {
  const packages = useLoad(waterPrepaid);
  // Customers and products serve the create form alone; the list of packages carries its own names
  // and does not wait for them.
  const customers = useLoad(waterCustomers);
  const products = useLoad(waterProducts);
  // A package with a price of 0 shows no "paid" line. Active is drawn as good and depleted as dim,
  // and a status outside these two falls through to 'bad', so a new status appears as a warning
  // until it is added here.
  return (
    <RecordList
      title="Prepaid packages"
      line="Discounted bulk refill bundles"
      add={{
        label: '+ Create',
        // One load is nested in the other so that the form is built with both lists at hand. The
        // customer, product and quantity must be given, while an empty price is sent as 0.
        form: close => (
          <Loaded load={customers}>
            {people => (
              <Loaded load={products}>
                {goods => (
                  <EntryForm
                    title="Create prepaid package"
                    fields={{
                      customer_id: {
                        label: 'Customer',
                        options: choicesOf(people),
                        need: true,
                        about: false,
                      },
                      product_id: {
                        label: 'Product',
                        options: choicesOf(goods),
                        need: true,
                      },
                      total_quantity: {
                        label: 'Total quantity (refills in package)',
                        kind: 'whole',
                        hint: '20',
                        note: 'Buy N refills at a discounted total price.',
                        need: true,
                      },
                      price_paid: {
                        label: 'Price paid (KSh, total discounted)',
                        kind: 'amount',
                        hint: '500',
                        ifEmpty: 0,
                      },
                    }}
                    call={waterPrepaidSave}
                    button="Create package"
                    busyLabel="Creating..."
                    onClose={close}
                  />
                )}
              </Loaded>
            )}
          </Loaded>
        ),
      }}
      load={packages}
      empty="No prepaid packages yet"
      row={pack => ({
        key: pack.id,
        title: pack.customer_name,
        lines: [
          `${pack.product_name} · ${pack.remaining} / ${pack.total_quantity} remaining`,
          pack.price_paid > 0 && `${wholeMoney(pack.price_paid)} paid`,
        ],
        pill: {
          text: humanize(pack.status),
          ink: { active: 'good', depleted: 'dim' }[pack.status] ?? 'bad',
        },
      })}
    />
  );
}

/** How much each account customer may owe, and who owes more. */
export function LimitsScreen({ me }: ScreenProps) {
  const limits = useLoad(waterLimits);
  // Kept outside the list because it is used twice, for the order of the rows and for the count in
  // the heading. It is empty until the limits arrive.
  const over = limits.data?.filter(one => one.over_limit) ?? [];
  // Those over the limit are moved to the front so that each section stays in one piece. If Ann
  // and Carol are over and Ben is not, Ann, Ben, Carol becomes Ann, Carol, Ben under "Over limit
  // (2)" and "Account customers". A limit of 0 and a missing one both read "No limit". Opening a
  // row gives a form only to those with the 'business' right, and the name goes along unchanged
  // because the save call requires it.
  return (
    <RecordList
      title="Credit limits"
      line="Set per-customer credit limit. 0 = no limit."
      load={limits}
      rows={list => [...over, ...list.filter(one => !one.over_limit)]}
      section={one => (one.over_limit ? `Over limit (${over.length})` : 'Account customers')}
      empty="No account customers found"
      row={({ id, name, account_balance, credit_limit, over_limit }) => ({
        key: id,
        title: name,
        lines: [`Balance: ${wholeMoney(account_balance)}`],
        right: credit_limit ? money(credit_limit) : 'No limit',
        pill: over_limit ? { text: 'Over limit', ink: 'bad' } : undefined,
      })}
      open={(customer, close) =>
        may('business', me) && (
          <EntryForm
            fields={{
              credit_limit: { label: 'Credit limit (KSh)', kind: 'amount', start: '0', ifEmpty: 0 },
            }}
            record={customer}
            call={waterCustomerSave}
            entry={typed => ({ customer_id: customer.id, name: customer.name, ...typed })}
            button="Save"
            onClose={close}
          />
        )
      }
    />
  );
}
