/*
 * Takes in carcasses and reports on their sale. The receiving screen needs the animals first, for
 * the choices in its form; the weight and cost typed there give a running total, and the button
 * saves the same values. The two reports load a list, hand it to RecordList and share percent for
 * the yield of a row.
 */
import {
  Button,
  cents,
  choicesOf,
  Loaded,
  money,
  Page,
  RecordList,
  StatGrid,
  said,
  Tip,
  useFields,
  useLoad,
  useSave,
  words,
} from '../../kit';
import { butcheryAnimals, butcheryCarcasses, butcheryCarcassReceive, butcheryYield } from './calls';

/** A carcass as it comes in. */
export function ReceiveCarcassScreen() {
  const animals = useLoad(butcheryAnimals);
  const { fields, typed, missing, isReadable, form } = useFields({
    animal_type_id: {
      label: 'Animal Type',
      options: choicesOf(animals.data?.animals),
      about: false,
      stays: true,
    },
    weight_kg: { label: 'Weight (kg)', kind: 'quantity', need: 'What does it weigh?' },
    cost_per_kg: { label: 'Cost per kg', kind: 'amount', need: 'What does a kilo cost?' },
    source: { label: 'Source / Supplier' },
  });
  // The animal is taken out so that the button can test for it on its own; it goes back in with
  // what is sent.
  const { animal_type_id, ...rest } = typed;
  const isWeighed = isReadable && !missing;
  // Until the form is readable and complete this is 0, and 0 hides the tip in the footer. 120.5 kg
  // at 400 a kilo comes to 48200.
  const total = isWeighed ? cents(rest.weight_kg * rest.cost_per_kg) : 0;
  const save = useSave(butcheryCarcassReceive, {
    form,
    refused: 'Failed',
    done: ({ total_cost }, sent) => {
      // The server's figure goes first. The fallback covers a missing or zero one and works from
      // what was sent, not from the fields, which may have changed since.
      const cost = total_cost || cents(sent.weight_kg * sent.cost_per_kg);
      said(`Carcass received: ${money(cost)}`);
    },
  });
  return (
    <Page
      title="Receive Carcass"
      footer={
        <>
          {total ? <Tip title={`Total Cost: ${money(total)}`} /> : null}
          <Button
            label="Receive Carcass"
            busyLabel="Recording..."
            {...save.button(isWeighed && animal_type_id && { animal_type_id, ...rest })}
          />
        </>
      }
    >
      <Loaded load={animals}>{() => fields}</Loaded>
    </Page>
  );
}

/** What has been sold of each carcass, and what is left. */
export const CarcassStatusScreen = () => (
  <RecordList
    title="Carcass Status"
    load={useLoad(butcheryCarcasses)}
    rows={answer => answer.carcasses}
    empty="No carcasses recorded yet."
    row={({ id, status = '', total_cost, ...carcass }) => ({
      key: id,
      title: carcass.animal_type,
      lines: [
        `Weight: ${carcass.weight_kg}kg · Cost: ${money(total_cost)}`,
        `Sold: ${carcass.sold_kg}kg · Left: ${carcass.remaining_kg}kg`,
        `Yield: ${percent(carcass.yield_pct)}`,
      ],
      pill: { text: words(status).toUpperCase(), ink: status === 'active' ? 'good' : undefined },
    })}
  />
);

/**
 * Takes a percentage, not a fraction: 62.34 gives 62.3%, and no value leaves a bare % sign. The
 * screen above can use it before this line because it is called at rendering, after the module has
 * run.
 */
const percent = (value?: number) => `${value?.toFixed(1) ?? ''}%`;

/** How much of each carcass was sold. */
export const CarcassYieldScreen = () => (
  <RecordList
    title="Carcass Yield Report"
    load={useLoad(butcheryYield)}
    rows={answer => answer.carcasses}
    head={({ avg_yield = 0 }) => (
      <StatGrid stats={[{ label: 'Average Yield', value: `${avg_yield}%` }]} />
    )}
    row={({ id, animal, weight_kg, sold_kg, waste_kg, yield_pct }) => ({
      key: id,
      title: animal,
      lines: [
        `Weight: ${weight_kg}kg · Sold: ${sold_kg}kg · Waste: ${waste_kg}kg`,
        `Yield: ${percent(yield_pct)}`,
      ],
    })}
  />
);
