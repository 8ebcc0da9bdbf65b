/*
 * Works out what a garment costs and what to ask for it. useQuote holds the state: cloth and hours
 * go through costsOf, the result suggests a price, and the price gives the margin. QuoteFields
 * draws the inputs for a quote that its caller made, so the new order page and QuoteScreen share
 * the fields while each has the figures at hand. QuoteScreen adds the breakdown and saves no
 * order.
 */
import type { ReactNode } from 'react';
import {
  Choices,
  cents,
  Field,
  isValid,
  Lines,
  Loaded,
  money,
  Page,
  readAmount,
  readQuantity,
  Tip,
  useDraft,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { tailorJobTypes } from '../office/calls';
import {
  type Settings,
  tailorMaterials,
  tailorSettings,
  USUAL_MARGIN,
  USUAL_RATE,
} from '../orders';
import { type ClothRow, ClothRows, clothCost, readCloth } from './cloth';

const KEEP = { keep: true };

/** What the hours cost, what it all comes to, and what to ask for it at the target margin. */
export function costsOf(cloth: number, hours: number, rates: Partial<Settings> = {}) {
  // `??` replaces a missing rate, not a rate of 0, so a shop can set its labour at nothing.
  const labour_cost = cents(hours * (rates.labour_rate ?? USUAL_RATE));
  const overhead_cost = cents(hours * (rates.overhead_rate ?? 0));
  const cost = cents(cloth + labour_cost + overhead_cost);
  // The margin is a share of the price, not of the cost. Cloth at 2,650 and 5 hours at 250 labour
  // and 50 overhead cost 4,150; at 35% that is 4,150 / 0.65 = 6,384.62, which goes up to 6,390.
  // The cap of 90 keeps the divisor above zero: a target of 100 would divide by 0.
  const target = cents(cost / (1 - Math.min(rates.target_margin ?? USUAL_MARGIN, 90) / 100));
  // Nobody asks for KSh 6,384.62.
  return { cloth, labour_cost, overhead_cost, cost, target: Math.ceil(target / 10) * 10 };
}

/**
 * A garment while its price is worked out. The hours begin with what it usually takes, and the price with the
 * target.
 */
export function useQuote() {
  const settings = useLoad(tailorSettings, undefined, KEEP);
  const types = useLoad(tailorJobTypes, undefined, KEEP);
  const materials = useLoad(tailorMaterials, undefined, KEEP);

  const made = useDraft({
    garment: 'Dress',
    cloth: [] as ClothRow[],
    // Another garment takes other hours.
    hours: {} as Record<string, string>,
  });
  const { garment, cloth } = made.entry;
  const usual = types.data?.find(({ name }) => name === garment)?.default_labour_hours;
  // Shows the hours typed for this garment, or else its usual ones, or nothing. An emptied field
  // is '' and stays empty, because `??` does not fall back for it.
  const work = {
    value: made.entry.hours[garment] ?? String(usual ?? ''),
    // Spreads the other garments' hours back in, so switching from one to another and back finds
    // what was typed.
    onChange: (text: string) => made.edit({ hours: { ...made.entry.hours, [garment]: text } }),
  };
  const hours = readQuantity(work.value);
  // Hours that cannot be read count as 0, so the costs remain numbers while somebody is typing.
  // `missing` still asks for the hours.
  const costs = costsOf(clothCost(cloth, materials.data), Number(hours) || 0, settings.data);
  // Stays blank until the rates have loaded, although costsOf could already work with its usual
  // ones: the suggested price should come from the shop's own rates.
  const offer = useDraft({ price: settings.data && costs.target ? String(costs.target) : '' });
  const price = readAmount(offer.entry.price);
  const lines = readCloth(cloth);
  // The margin is 0 until the rates are there and the price is readable, so no loss is reported on
  // fallback rates. Unreadable cloth gives empty `lines`, and callers must therefore check
  // `missing` before they use them.
  return {
    settings,
    types,
    materials,
    made,
    work,
    offer,
    costs,
    price,
    margin: settings.data && isValid(price) ? cents(price - costs.cost) : 0,
    lines: lines ?? [],
    /** What is still missing, in words. */
    missing:
      (!settings.data && 'The rates have not loaded yet') ||
      (!materials.data && cloth.some(row => row.material_id) && 'The cloth has not loaded yet') ||
      (!lines && 'How much cloth?') ||
      (!isValid(hours) && 'How many hours of work?') ||
      (!isValid(price) && 'What is the price?'),
    forms: [made.form, offer.form],
  };
}

interface QuoteFieldsProps {
  /**
   * Handed in and not made here, because the caller needs the same state for its totals or its
   * save.
   */
  quote: ReturnType<typeof useQuote>;
  /** What else is said of the garment. */
  children?: ReactNode;
}

/** Asks what is made, of what, in how many hours and for how much. */
export function QuoteFields({ quote, children }: QuoteFieldsProps) {
  // 'Dress' is offered even if the shop's list lacks it, since a quote starts with it; the Set
  // removes the double. The note needs a price above 0, as it divides by it: 6,390 against a cost
  // of 4,150 gives a margin of 2,240, or 35%.
  const { settings, types, materials, made, work, offer, costs, price, margin } = quote;
  return (
    <>
      <Loaded load={types}>
        {list => (
          <Choices
            label="What is being made?"
            options={[...new Set(['Dress', ...list.map(({ name }) => name)])]}
            {...made.bind('garment')}
          />
        )}
      </Loaded>
      {children}
      <ClothRows
        rows={made.entry.cloth}
        onChange={made.bind('cloth').onChange}
        materials={materials}
      />
      <Field label="Hours of work" kind="quantity" {...work} />
      <Loaded load={settings} />
      <Field
        big
        label="Price (KSh)"
        kind="amount"
        note={
          settings.data && isValid(price) && price > 0
            ? `It costs ${wholeMoney(costs.cost)}. Margin ${wholeMoney(margin)}, ${Math.round((margin / price) * 100)}%. The target is ${settings.data.target_margin ?? USUAL_MARGIN}%.`
            : undefined
        }
        {...offer.bind('price')}
      />
      {margin < 0 ? <Tip tone="bad" title={`Below cost by ${money(-margin)}`} /> : null}
    </>
  );
}

/** Works a price out before anybody orders. */
export function QuoteScreen() {
  const quote = useQuote();
  // These are shown after the settings load, so the breakdown does not appear with the usual rates
  // first.
  const { cloth, labour_cost, overhead_cost, cost } = quote.costs;
  return (
    <Page title="Quote" line="What it costs to make, and what to ask for it.">
      <QuoteFields quote={quote} />
      {quote.settings.data ? (
        <Lines
          lines={[
            { label: 'Cloth', value: wholeMoney(cloth) },
            { label: 'Labour', value: wholeMoney(labour_cost) },
            { label: 'Overhead', value: wholeMoney(overhead_cost) },
            { label: 'Cost', value: wholeMoney(cost), strong: true },
          ]}
        />
      ) : null}
    </Page>
  );
}
