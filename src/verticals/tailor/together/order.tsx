/*
 * Takes a short order from three separate drafts: the job, the price and the ticked materials.
 * They are put together into one entry for `tailorShortOrder`, while the costs and the margin
 * below the form are worked out anew as somebody types. Only the ids and the typed amounts are
 * sent, not the total or the margin.
 */
import {
  Button,
  cents,
  choicesOf,
  formatAmount,
  Lines,
  Loaded,
  Page,
  type ScreenProps,
  said,
  signTone,
  sum,
  Ticks,
  tickedOf,
  useDraft,
  useFields,
  useLoad,
  useSave,
  wholeAmount,
} from '../../../kit';
import { tailorMaterials } from '../orders';
import { tailorShortOrder } from './calls';

/** Takes an order in, in short: customer, materials, price. */
export function ShortOrderScreen({ back }: ScreenProps) {
  const materials = useLoad(tailorMaterials);
  const job = useFields({
    customer_name: {
      label: 'Customer name',
      kind: 'name',
      hint: 'Full name',
      need: 'Whose order is it?',
    },
    customer_phone: { label: 'Phone', kind: 'phone', hint: '0700 000 000' },
    description: {
      label: 'Description',
      kind: 'note',
      hint: 'e.g. 2-piece suit, navy blue',
      need: 'What is being made?',
    },
  });
  const price = useFields({
    labour_cost: { label: 'Labour cost', kind: 'amount', hint: 'e.g. 2000' },
    quoted_price: { label: 'Quoted price', kind: 'amount', hint: 'e.g. 5000' },
    collection_date: { label: 'Collection date', kind: 'day' },
  });
  const chosen = useDraft({ materials: [] as number[] });
  // A material without a cost gets no amount beside its name, instead of a misleading 0.
  const options = choicesOf(materials.data, ({ cost }) =>
    cost === undefined ? undefined : formatAmount(cost),
  );
  const { materials: ticked } = chosen.entry;
  // Until the materials have loaded there are no options to hold the ticks against, so the ticks
  // stand as they are.
  const material_ids = materials.data ? tickedOf(options, ticked) : ticked;
  // An amount left empty counts as 0, so that the sums below stay numbers.
  const { labour_cost = 0, quoted_price = 0 } = price.typed;
  const cloth = sum(materials.data, one => (material_ids.includes(one.id) ? one.cost : 0));
  const total = cents(cloth + labour_cost);
  // Below zero when the price does not cover the cost: 1,500 against 1,850.50 gives -350.50.
  const margin = cents(quoted_price - total);

  // All three drafts belong to the one save.
  const save = useSave(tailorShortOrder, {
    form: [job.form, price.form, chosen.form],
    done: () => {
      said(`Order created for ${job.typed.customer_name}`);
      back();
    },
  });
  // False while something needed is missing or an amount cannot be read. The last three fields
  // must follow the spreads to replace what was typed: an empty phone and a price of 0 are left
  // out, so 0 means that no price was agreed.
  const order = !job.missing &&
    price.isReadable && {
      ...job.typed,
      ...price.typed,
      customer_phone: job.typed.customer_phone || undefined,
      quoted_price: quoted_price || undefined,
      material_ids,
    };
  return (
    <Page
      title="New order"
      line="Customer, description, materials, price."
      footer={<Button label="Create order" {...save.button(order)} />}
    >
      {job.fields}
      <Loaded load={materials}>
        {() =>
          options.length ? (
            <Ticks label="Materials" options={options} {...chosen.bind('materials')} />
          ) : null
        }
      </Loaded>
      {price.fields}
      {materials.data && price.isReadable && (total > 0 || quoted_price > 0) ? (
        <Lines
          lines={[
            { label: 'Materials', value: wholeAmount(cloth) },
            { label: 'Labour', value: wholeAmount(labour_cost) },
            { label: 'Total cost', value: wholeAmount(total), strong: true },
            quoted_price > 0 && {
              label: 'Margin',
              value: wholeAmount(margin),
              tone: signTone(margin),
              strong: true,
            },
          ]}
        />
      ) : null}
    </Page>
  );
}
