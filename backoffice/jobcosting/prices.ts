import {
  jobMaterialPrice,
  jobMaterials,
  jobPriceImpact,
  jobTemplates,
} from '../../src/verticals/jobcosting/calls';
import { estimate } from '../../src/verticals/jobcosting/sums';
import { byId, cents, day, on, percent, refuse } from '../practice';
import { MOVES, type Records, unitPrice } from './records';

/** What materials cost, and what that makes of the jobs. */
export function prices(records: Records) {
  const { materials, changes, templates, jobs } = records;

  const usersOf = (material_id: number) =>
    templates
      .filter(({ needs }) => needs.some(one => one.material_id === material_id))
      .map(({ name }) => ({ name }));

  return [
    on(jobMaterials, () => ({
      materials: materials.map(one => ({ ...one, unit_price: unitPrice(one) })),
    })),
    on(jobMaterialPrice, ({ id, pack_price }) => {
      const material = byId(materials, id, 'material');
      if (!(pack_price > 0)) refuse('Enter a valid price');
      if (pack_price !== material.pack_price)
        changes.push({
          material_id: material.id,
          date: day(),
          old_price: material.pack_price,
          new_price: pack_price,
        });
      material.pack_price = pack_price;
      return { affected_templates: usersOf(material.id) };
    }),
    on(jobPriceImpact, () => ({
      changes: changes.toReversed().map(({ material_id, date, old_price, new_price }) => {
        const material = byId(materials, material_id);
        const [before, price] = [old_price, new_price].map(pack_price =>
          unitPrice({ ...material, pack_price }),
        ) as [number, number];
        return {
          material: material.name,
          pct_change: percent(new_price - old_price, old_price),
          old_price,
          new_price,
          date,
          affected_templates: usersOf(material_id),
          affected_jobs: jobs
            .filter(one => MOVES.includes(one.state) && one.created <= date)
            .flatMap(({ name, materials: lines }) =>
              lines
                .filter(line => line.material_id === material_id && line.price < price)
                // An earlier rise has a line of its own.
                .map(line => ({
                  name,
                  extra: cents(line.est_qty * (price - Math.max(before, line.price))),
                })),
            ),
        };
      }),
    })),
    on(jobTemplates, () => ({
      templates: templates.map(({ needs, ...template }) => {
        const lines = needs.map(({ material_id, qty }, i) => {
          const material = byId(materials, material_id);
          return {
            id: i + 1,
            material_id,
            material_name: material.name,
            quantity: qty,
            unit: material.unit,
            unit_price: unitPrice(material),
          };
        });
        return {
          ...template,
          computed_cost: estimate(
            lines.map(one => ({ ...one, qty: one.quantity })),
            template.estimated_hours,
          ),
          materials: lines,
        };
      }),
    })),
  ];
}
