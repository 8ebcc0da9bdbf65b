import {
  Button,
  cents,
  choicesOf,
  join,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  said,
  Tip,
  useFields,
  useLoad,
  useSave,
} from '../../kit';
import {
  butcheryAnimals,
  butcheryCarcasses,
  butcheryCarcassFinish,
  butcheryCarcassReceive,
  butcheryCuts,
  butcheryYield,
  type Carcass,
} from './calls';

/** A carcass as it comes in. */
export function ReceiveCarcass() {
  const animals = useLoad(butcheryAnimals);
  const cuts = useLoad(butcheryCuts);
  const { fields, typed, missing, isReadable, clear } = useFields({
    animal_type_id: {
      label: 'Animal Type',
      options: choicesOf((animals.data?.animals ?? []).filter(({ active }) => active !== false)),
      about: false,
      stays: true,
    },
    weight_kg: { label: 'Weight (kg)', kind: 'quantity', need: 'What does it weigh?' },
    cost_per_kg: { label: 'Cost per kg', kind: 'amount', need: 'What does a kilo cost?' },
    source: { label: 'Source / Supplier' },
  });
  const { animal_type_id, ...rest } = typed;
  const isWeighed = isReadable && !missing;
  const total = isWeighed ? cents(rest.weight_kg * rest.cost_per_kg) : 0;
  const prices = (cuts.data?.cuts ?? [])
    .filter(cut => cut.active && cut.animal_type_id === animal_type_id)
    .map(cut => cut.price_per_kg);
  const dearest = Math.max(0, ...prices);
  // 4700 for 470: once it is received, it stands in the profit.
  const isTooDear = dearest > 0 && rest.cost_per_kg > dearest;
  const save = useSave(butcheryCarcassReceive, {
    refused: 'Failed',
    done: ({ total_cost }, sent) => {
      clear();
      const cost = total_cost || cents(sent.weight_kg * sent.cost_per_kg);
      said(`Carcass received: ${money(cost)}`);
    },
  });
  return (
    <Page
      title="Receive Carcass"
      footer={
        <>
          {total ? (
            <Tip
              tone={isTooDear ? 'warn' : undefined}
              title={`Total Cost: ${money(total)}`}
              body={
                isTooDear ? `No cut of it sells for more than ${money(dearest)} a kilo` : undefined
              }
            />
          ) : null}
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
export function CarcassStatus({ me }: ScreenProps) {
  const carcasses = useLoad(butcheryCarcasses);
  const finish = useSave(butcheryCarcassFinish, {
    done: ({ waste_kg }) => said('Carcass finished', `${waste_kg}kg of waste`),
  });
  const finishing = ({ id, animal_type, remaining_kg }: Carcass) => ({
    label: 'Finish',
    ...finish.button({ id }, id, [
      `Finish this ${animal_type} carcass?`,
      `${remaining_kg}kg is left. It counts as waste: bones, trimmings and what spoilt.`,
      'Finish',
    ]),
  });
  return (
    <RecordList
      title="Carcass Status"
      load={carcasses}
      rows={answer => answer.carcasses}
      empty="No carcasses recorded yet."
      row={carcass => {
        const { id, status = '', weight_kg, sold_kg, remaining_kg, waste_kg, yield_pct } = carcass;
        const isActive = status === 'active';
        return {
          key: id,
          title: carcass.animal_type,
          lines: [
            join(
              `Weight: ${weight_kg}kg`,
              carcass.total_cost !== undefined && `Cost: ${money(carcass.total_cost)}`,
            ),
            `Sold: ${sold_kg}kg · ${isActive ? `Left: ${remaining_kg}` : `Waste: ${waste_kg}`}kg`,
            `Yield: ${percent(yield_pct)}`,
          ],
          pill: { text: status.toUpperCase(), ink: isActive ? 'good' : undefined },
          actions: isActive && may('day', me) ? [finishing(carcass)] : [],
        };
      }}
    />
  );
}

const percent = (value?: number) => `${value?.toFixed(1) ?? ''}%`;

/** How much of each finished carcass was sold. */
export const CarcassYield = () => (
  <RecordList
    title="Carcass Yield Report"
    load={useLoad(butcheryYield)}
    rows={answer => answer.carcasses}
    empty="No carcass finished yet."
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
