/*
 * Answers the calls about material prices and about templates, whose cost follows from them. A new
 * pack price is logged and then stored on the shared material, so the next reading of a template
 * uses it. Jobs already made keep the unit price copied when they were added.
 */
import {
  jobMaterialPrice,
  jobMaterials,
  jobPriceImpact,
  jobTemplates,
} from '../../src/verticals/jobcosting/calls';
import { estimate } from '../../src/verticals/jobcosting/sums';
import { byId, day, on, percent, refuse } from '../practice';
import { type Records, unitPrice } from './records';

/** What materials cost, and what that makes of the jobs. */
export function prices(records: Records) {
  const { materials, changes, templates } = records;

  // Finds the templates that contain a material, to show what a price change touches.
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
      // The same price again is not logged, so the list of changes holds real changes only.
      if (pack_price !== material.pack_price)
        changes.push({
          material_id: material.id,
          date: day(),
          old_price: material.pack_price,
          new_price: pack_price,
        });
      // Must come after the log entry above, which reads the old price from this field.
      material.pack_price = pack_price;
      return { affected_templates: usersOf(material.id) };
    }),
    on(jobPriceImpact, () => ({
      changes: changes.toReversed().map(({ material_id, ...change }) => ({
        ...change,
        material: byId(materials, material_id).name,
        pct_change: percent(change.new_price - change.old_price, change.old_price),
        affected_templates: usersOf(material_id),
      })),
    })),
    on(jobTemplates, () => ({
      templates: templates.map(({ needs, ...template }) => {
        // The line calls the amount `quantity`, while `estimate` expects `qty`, hence the second
        // mapping below.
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
