/*
 * Draws three lists from the floor calls: equipment with its faults, products for sale, and the
 * quiet hours of the week. Each screen loads its list with useLoad and hands it to RecordList. The
 * first two also open an EntryForm, which adds the id of the chosen row to what is typed before it
 * is sent. Quiet hours are only read.
 */
import { useState } from 'react';
import {
  cents,
  EntryForm,
  type FormProps,
  formatNumber,
  humanize,
  money,
  Note,
  plural,
  RecordList,
  Sheet,
  StatGrid,
  useLoad,
} from '../../../kit';
import { COUNTER_METHODS } from '../looks';
import {
  gymEmptyRoom,
  gymEquipment,
  gymEquipmentFault,
  gymRetailProducts,
  gymRetailSell,
  type Product,
} from './calls';

/**
 * A status missing from this table still gets a pill: its own name made readable, without an ink.
 */
const STATES: Record<string, { text: string; ink: string }> = {
  operational: { text: 'OK', ink: 'good' },
  out_of_service: { text: 'Out of service', ink: 'bad' },
  maintenance: { text: 'Maintenance', ink: 'warn' },
};

/** The equipment, and what is wrong with it. */
export function EquipmentFaultsScreen() {
  const equipment = useLoad(gymEquipment);
  // The form opens from the row and takes the id and name from it, so the desk types only the
  // description. A row that is out of service gets no label for opening, as the fault is known
  // already. The heading counts only the status out_of_service; equipment in maintenance is not
  // part of that number.
  return (
    <RecordList
      title="Equipment faults"
      line={({ equipment: list = [] }) =>
        `${list.filter(({ status }) => status === 'out_of_service').length} out of service`
      }
      load={equipment}
      rows={answer => answer.equipment}
      empty="No equipment"
      row={({ id, name, location, status, last_serviced }) => ({
        key: id,
        title: name,
        lines: [
          location,
          last_serviced && `Last serviced: ${last_serviced}`,
          status === 'out_of_service' ? 'Taken out of service' : undefined,
        ],
        pill: STATES[status] ?? { text: humanize(status) },
      })}
      openLabel={({ status }) => (status === 'out_of_service' ? undefined : 'Report fault')}
      open={({ id, name }, close) => (
        <EntryForm
          title={`Report fault: ${name}`}
          fields={{
            description: {
              label: 'What is wrong?',
              kind: 'note',
              hint: 'Describe the fault...',
              need: 'Say what is wrong',
            },
          }}
          id={id}
          call={gymEquipmentFault}
          entry={typed => ({ equipment_id: id, ...typed })}
          button="Submit fault report"
          refused="Could not report the fault"
          done={() => [`Fault reported: ${name}`]}
          onClose={close}
        />
      )}
    />
  );
}

/**
 * With the default threshold of 5, a stock of 0 is bad, 1 to 5 warn, and 6 is good. Zero is
 * checked first, because it would pass the threshold check too and read as merely low. The row
 * derives its low stock line from this same result, so pill and text agree.
 */
function stockInk({ stock, low_stock_threshold = 5 }: Product) {
  if (stock <= 0) return 'bad';
  return stock <= low_stock_threshold ? 'warn' : 'good';
}

/**
 * Keeps the values that are sent and makes new labels out of them, so a method added to
 * COUNTER_METHODS turns up here as well.
 */
const METHODS = COUNTER_METHODS.map(({ value }) => ({ value, label: humanize(value) }));

/** What the desk sells beside memberships. */
export function ShopScreen() {
  const products = useLoad(gymRetailProducts);
  // Keeps the product as it was when Sell was pressed. The sheet reckons with that price: two at
  // 650 show a total of KES 1,300, and the message after the sale uses the same formula.
  const [selling, sell] = useState<Product>();
  // The sheet stands beside the list and not in a row, and exists only while a product is chosen;
  // closing it sets the product back to undefined. A product at 0 or below gets a disabled button,
  // so a sale can not begin from it.
  return (
    <>
      <RecordList
        title="Shop"
        line={({ products: list = [] }) => `${list.length} products`}
        load={products}
        rows={answer => answer.products}
        empty="No products"
        row={product => ({
          key: product.id,
          title: product.name,
          lines: [
            money(product.price, 'KES'),
            stockInk(product) === 'warn' ? 'Low stock warning' : undefined,
          ],
          pill: { text: `${product.stock} in stock`, ink: stockInk(product) },
          actions: [
            product.stock > 0
              ? { label: 'Sell', secondary: false, onPress: () => sell(product) }
              : { label: 'Out of stock', disabled: true, onPress: () => {} },
          ],
        })}
      />
      {selling ? <SaleSheet {...selling} onClose={() => sell(undefined)} /> : null}
    </>
  );
}

/** Another sale of the same product is another customer's, and begins at one for cash. */
const SaleSheet = ({ id, name, price, onClose }: Product & FormProps) => (
  <Sheet title={`Sell ${name}`} onClose={onClose}>
    <EntryForm
      fields={{
        quantity: { label: 'Quantity', kind: 'whole', start: 1, need: 'Enter the quantity' },
        payment_method: { label: 'Payment method', options: METHODS, start: 'cash' },
      }}
      id={id}
      call={gymRetailSell}
      entry={typed => ({ product_id: id, ...typed })}
      button="Confirm sale"
      refused="Could not sell"
      done={(_, { quantity }) => [
        `Sold ${quantity} × ${name}`,
        money(cents(price * quantity), 'KES'),
      ]}
      onClose={onClose}
    >
      {({ quantity }) =>
        quantity ? <Note>{`Total: ${money(cents(price * quantity), 'KES')}`}</Note> : null
      }
    </EntryForm>
  </Sheet>
);

/** The hours in which nobody comes, and what they cost. */
export function QuietHoursScreen() {
  // The whole answer feeds both the three figures at the top and the rows beneath them, so they
  // come from the same moment.
  const quiet = useLoad(gymEmptyRoom);
  // The hour is both key and title of a row. The slot's own quiet flag is renamed, because quiet
  // already names the load here, and only a slot with that flag gets a pill.
  return (
    <RecordList
      title="Quiet hours"
      load={quiet}
      head={answer => (
        <StatGrid
          label="This week"
          stats={[
            {
              label: 'Quiet hours',
              value: formatNumber(answer.quiet_hours_this_week),
              tone: 'warn',
            },
            { label: 'Cost', value: money(answer.quiet_cost_this_week), tone: 'warn' },
            { label: 'Per hour', value: money(answer.cost_per_hour) },
          ]}
        />
      )}
      rows={answer => answer.slots}
      section={() => 'By hour'}
      row={({ hour, checkins, quiet: isQuiet }) => ({
        key: hour,
        title: hour,
        lines: [plural(checkins, 'check-in')],
        pill: [isQuiet && { text: 'quiet', ink: 'warn' }],
      })}
      below={<Note>Nobody bills you for empty hours, and nobody notices.</Note>}
    />
  );
}
