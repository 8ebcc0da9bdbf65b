import { useState } from 'react';
import type { Me } from '../../../api/signInCalls';
import {
  Button,
  Choices,
  cents,
  Field,
  isValid,
  Lines,
  Loaded,
  may,
  money,
  Page,
  readAmount,
  readQuantity,
  type ScreenProps,
  Tip,
  useDraft,
  useLoad,
  wholeMoney,
} from '../../../kit';
import { tailorJobTypes } from '../office/calls';
import { tailorMaterials, tailorSettings } from '../orders';
import { type ClothRow, ClothRows, clothCost, readCloth } from './cloth';

const KEEP = { keep: true };

/** What was worked out for a garment, as it was typed. */
export interface Quoted {
  garment: string;
  cloth: ClothRow[];
  hours: string;
  price: string;
}

/**
 * What a garment costs to make and what it should bring: the fields to put on the page, and what they
 * come to. The price starts at the target margin. It may begin with what was quoted before.
 */
export function useQuote(me?: Me, before?: Quoted) {
  const seesCost = may('business', me);
  const [quoted, setQuoted] = useState(before);
  const settings = useLoad(tailorSettings, undefined, KEEP);
  const types = useLoad(tailorJobTypes, undefined, KEEP);
  const materials = useLoad(tailorMaterials, undefined, KEEP);

  const what = useDraft({
    garment: quoted?.garment ?? 'Dress',
    cloth: quoted?.cloth ?? [],
  });
  const { garment, cloth } = what.entry;
  const type = types.data?.find(({ name }) => name === garment);
  const usual = String(type?.default_labour_hours ?? '');
  const work = useDraft({ hours: quoted?.garment === garment ? quoted.hours : usual }, garment);
  const hours = readQuantity(work.entry.hours, 0);

  const { labour_rate = 0, overhead_rate = 0, target_margin = 0 } = settings.data ?? {};
  const labour_cost = isValid(hours) ? cents(hours * labour_rate) : 0;
  const overhead_cost = isValid(hours) ? cents(hours * overhead_rate) : 0;
  const materialCost = clothCost(cloth, materials.data);
  const cost = cents(labour_cost + overhead_cost + materialCost);
  // Nobody asks for KSh 6,384.62.
  const target = Math.ceil(cost / (1 - Math.min(target_margin, 90) / 100) / 10) * 10;
  const offer = useDraft({ price: quoted?.price ?? (target ? String(target) : '') });
  const price = readAmount(offer.entry.price);
  const margin = isValid(price) ? cents(price - cost) : 0;
  const materialLines = readCloth(cloth);

  const garmentField = (
    <Loaded load={types}>
      {list => (
        <Choices
          label="What is being made?"
          options={[...new Set(['Dress', ...list.map(({ name }) => name)])]}
          {...what.bind('garment')}
        />
      )}
    </Loaded>
  );
  const fields = (
    <>
      <ClothRows rows={cloth} onChange={what.bind('cloth').onChange} materials={materials} />
      <Field label="Hours of work" kind="quantity" {...work.bind('hours')} />
      {seesCost ? (
        <Loaded load={settings}>
          {() => (
            <Lines
              lines={[
                { label: 'Cloth', value: wholeMoney(materialCost) },
                { label: 'Labour', value: wholeMoney(labour_cost) },
                { label: 'Overhead', value: wholeMoney(overhead_cost) },
                { label: 'Cost', value: wholeMoney(cost), strong: true },
              ]}
            />
          )}
        </Loaded>
      ) : null}
      <Field
        big
        label="Price (KSh)"
        kind="amount"
        note={
          seesCost && isValid(price) && price > 0
            ? `Margin ${wholeMoney(margin)}, ${Math.round((margin / price) * 100)}%. The target is ${target_margin}%.`
            : undefined
        }
        {...offer.bind('price')}
      />
      {isValid(price) && margin < 0 ? (
        <Tip tone="bad" title={`Below cost by ${money(-margin)}`} />
      ) : null}
    </>
  );
  return {
    garmentField,
    fields,
    settings: settings.data,
    garment,
    price,
    isBelowCost: isValid(price) && margin < 0,
    /** What is still missing, in words. */
    missing:
      (!settings.data && 'The rates have not loaded yet') ||
      (!materialLines && 'How much cloth?') ||
      (!isValid(hours) && 'How many hours of work?') ||
      ((!isValid(price) || !price) && 'What is the price?'),
    costs: { labour_cost, overhead_cost, materials: materialLines ?? [] },
    quoted: { garment, cloth, hours: work.entry.hours, price: offer.entry.price },
    clear: () => {
      setQuoted(undefined);
      what.clear();
      work.clear();
      offer.clear();
    },
  };
}

/** Works a price out before anybody orders. */
export function QuoteScreen({ go, me }: ScreenProps) {
  const { garmentField, fields, quoted } = useQuote(me);
  return (
    <Page title="Quote" line="What it costs to make, and what to ask for it.">
      {garmentField}
      {fields}
      <Button secondary label="Take in an order" onPress={() => go('record', { quoted })} />
    </Page>
  );
}
