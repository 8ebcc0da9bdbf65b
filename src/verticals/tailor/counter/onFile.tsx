import { join, Link, Loaded, Note, type ScreenProps, useLoad, usePause } from '../../../kit';
import { MEASURES, type Measurement, type Measures, tailorMeasurements } from './calls';

export const measureKeys = Object.keys(MEASURES) as (keyof Measures)[];

/** "Chest: 96cm · Waist: 78cm", of what was taken. */
export const measuresText = (measures: Measures) =>
  join(...measureKeys.map(key => measures[key] && `${MEASURES[key]}: ${measures[key]}cm`));

const same = (a: string, b: string) => a.trim().toLowerCase() === b.trim().toLowerCase();

/** A family shares a number: only what was taken of this person is theirs. */
export const takenOf = (name: string, list: readonly Measurement[]) =>
  list.filter(({ customer_name }) => same(customer_name, name));

interface OnFileProps extends Pick<ScreenProps, 'go'> {
  name: string;
  phone: string;
}

/** Under the customer of an order: the measurements to cut by. */
export function OnFile({ name, phone, go }: OnFileProps) {
  const settled = usePause(phone);
  const isWhole = settled === phone && phone.replace(/\D/g, '').length >= 9;
  const history = useLoad(tailorMeasurements, isWhole && name ? { phone } : null);
  if (!isWhole || !name) return null;
  return (
    <Loaded load={history}>
      {list => {
        const [newest] = takenOf(name, list);
        return (
          <>
            <Note>
              {newest
                ? `${newest.customer_name}, ${newest.measurement_date}: ${measuresText(newest)}`
                : `No measurements of ${name} yet`}
            </Note>
            <Link label="Take measurements" onPress={() => go('measure', { phone, name })} />
          </>
        );
      }}
    </Loaded>
  );
}
