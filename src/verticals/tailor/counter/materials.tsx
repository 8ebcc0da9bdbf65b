/*
 * Records cloth on orders, and shows which cloth belongs to customers. AddMaterialScreen goes from
 * a chosen order to its detail, lists the material so far, and offers a form for one more line.
 * HeldScreen has no single list to ask for, so tailorHeld puts one together from the details of
 * the open orders. Both screens describe the state of the cloth through conditionPill.
 */
import { makeCall, Refusal } from '../../../api/call';
import {
  EntryForm,
  humanize,
  join,
  Loaded,
  Page,
  Picker,
  RecordList,
  Rows,
  StatGrid,
  useChosen,
  useLoad,
} from '../../../kit';
import {
  choicesIn,
  isOpen,
  type Material,
  stageLabel,
  tailorMaterials,
  tailorOrders,
  titleOf,
} from '../orders';
import { type Cloth, type OrderDetail, tailorOrderDetail, tailorOrderMaterial } from './calls';
import { CONDITION_CHOICES, CONDITIONS, clothChoices } from './cloth';

const conditionPill = (condition: Cloth['condition'] = 'good') => {
  // A condition that is not in the table still gets a pill, with its own name made readable and a
  // dim ink. A missing condition counts as 'good' through the default above.
  const { text = humanize(condition), ink = 'dim' } = CONDITIONS[condition] ?? {};
  return { text, ink };
};

/** Adds cloth to an order that is already in the workshop. */
export function AddMaterialScreen({ order_id }: { order_id?: number }) {
  const orders = useLoad(tailorOrders, {});
  const materials = useLoad(tailorMaterials);
  const [chosen, choose] = useChosen(order_id);
  // The id may be known before the orders are, so nothing below the picker shows until the order
  // itself has been found.
  const order = orders.data?.find(({ id }) => id === chosen);
  // The detail depends on that order: null is passed in place of arguments until there is one.
  const detail = useLoad(tailorOrderDetail, order ? { order_id: order.id } : null);
  return (
    <Page title="Add material">
      <Loaded load={orders}>
        {list => (
          <Picker
            label="Which order?"
            hint="Search by number or name"
            empty="No orders in progress"
            options={choicesIn(list.filter(isOpen))}
            value={chosen}
            onChange={choose}
          />
        )}
      </Loaded>
      {order ? (
        <>
          <Loaded load={detail}>
            {({ order: { materials: lines = [] } = {} }) => (
              <Rows
                label="Material so far"
                empty="No material yet"
                rows={lines.map(line => ({
                  title:
                    line.description ||
                    (line.is_customer_supplied ? 'Customer material' : 'From the shop'),
                  lines: [line.is_customer_supplied ? 'Customer’s own' : undefined],
                  right: String(line.quantity),
                  pill: [line.is_customer_supplied && conditionPill(line.condition)],
                }))}
              />
            )}
          </Loaded>
          <Loaded load={materials}>
            {list => <MaterialForm key={order.id} order_id={order.id} materials={list} />}
          </Loaded>
        </>
      ) : null}
    </Page>
  );
}

interface MaterialFormProps {
  order_id: number;
  materials: Material[];
}

/**
 * The caller gives this form the order's id as its key, so React builds a new one when another
 * order is picked, and component state from the first order is not carried to the second. The
 * `source` field decides which other fields apply, but is taken out of what is sent: customer
 * cloth is marked with is_customer_supplied, and shop cloth goes without that mark.
 */
function MaterialForm({ order_id, materials }: MaterialFormProps) {
  return (
    <EntryForm
      id={order_id}
      title="One more"
      fields={{
        source: {
          label: 'Whose cloth?',
          options: [
            { value: 'shop', label: 'From the shop' },
            { value: 'customer', label: 'The customer’s own' },
          ],
          start: 'shop',
        },
        material_id: {
          label: 'Material',
          options: clothChoices(materials),
          need: 'Choose the material',
          when: { source: 'shop' },
        },
        description: { label: 'Describe cloth', when: { source: 'customer' } },
        condition: {
          label: 'Condition',
          options: CONDITION_CHOICES,
          start: 'good',
          when: { source: 'customer' },
        },
        quantity: { label: 'Quantity', kind: 'quantity', need: 'How much?' },
      }}
      call={tailorOrderMaterial}
      entry={({ source, ...line }) => ({
        ...line,
        order_id,
        ...(source === 'customer' && { is_customer_supplied: true }),
      })}
      button="Add material"
      done={() => ['Material added']}
    />
  );
}

interface HeldCloth extends Cloth {
  /**
   * Made of the order's id and the line's place among that order's customer lines, as in "17 0"
   * and "17 1", so two lines of one order stay apart in the list.
   */
  key: string;
  /**
   * Partial because a refused order is replaced by an empty object, so code that reads from it
   * must allow for missing fields.
   */
  order: Partial<OrderDetail['order']>;
}

const noneIfRefused = (error: unknown): Pick<HeldCloth, 'order'> => {
  // The empty order has no materials, so it adds no rows further on.
  if (error instanceof Refusal) return { order: {} };
  // Anything other than a refusal, a lost connection for example, fails the whole load. Swallowing
  // it here would show a short list as if it were complete.
  throw error;
};

/** The customers' cloth in all open orders. An order that the server refuses hides nobody else's. */
const tailorHeld = makeCall<void, HeldCloth[]>('/tailor/held', async (_, signal) => {
  const open = (await tailorOrders({}, signal)).filter(isOpen);
  // Sends one detail request per open order, side by side. Promise.all keeps the order of its
  // input, so details[i] belongs to open[i]; the keys below rely on that, and filtering either
  // array in between would break it.
  const details = await Promise.all(
    open.map(({ id }) => tailorOrderDetail({ order_id: id }, signal).catch(noneIfRefused)),
  );
  // Copies the order onto each of its lines, because a row needs the customer and the stage as
  // well as the cloth.
  return details.flatMap(({ order }, i) =>
    (order?.materials ?? [])
      .filter(line => line.is_customer_supplied)
      .map((line, n) => ({ ...line, key: `${open[i]?.id} ${n}`, order })),
  );
});

/** Cloth that belongs to customers. */
export function HeldScreen() {
  // Customers are counted by distinct name: three pieces of cloth from two orders under one name
  // make 3 items and 1 customer.
  const held = useLoad(tailorHeld);
  return (
    <RecordList
      title="Customer material"
      line={list => (list.length ? `Customer material in your shop (${list.length})` : '')}
      load={held}
      empty={['No customer material held', 'Customer cloth appears here when recorded at intake']}
      search={{
        hint: 'Search by number or name',
        texts: ({ order, description }) => [order.order_number, order.customer_name, description],
      }}
      head={list =>
        list.length ? (
          <StatGrid
            stats={[
              { label: 'Items held', value: list.length },
              {
                label: 'Customers',
                value: new Set(list.map(({ order }) => order.customer_name)).size,
              },
            ]}
          />
        ) : null
      }
      row={one => ({
        key: one.key,
        title: titleOf(one.order),
        lines: [
          one.description || 'Customer material',
          join(`Qty: ${one.quantity}`, `Status: ${stageLabel(one.order.status)}`),
        ],
        pill: conditionPill(one.condition),
      })}
    />
  );
}
