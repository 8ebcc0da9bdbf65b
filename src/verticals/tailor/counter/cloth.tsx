/*
 * Edits the cloth of an order as a list of rows and works out what the shop's part of it costs.
 * The rows belong to the caller: `ClothRows` changes none itself but passes a new list to
 * `onChange`. Quantities stay text while they are typed; `clothCost` reads them for a running
 * total, and `readCloth` turns the rows into the lines to send.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  Button,
  ButtonRow,
  Card,
  Choices,
  cents,
  Field,
  join,
  type Load,
  Loaded,
  Picker,
  Row,
  readQuantity,
  SectionLabel,
  Sheet,
  sum,
  tw,
  wholeMoney,
} from '../../../kit';
import type { Material } from '../orders';
import type { ClothLine, Condition } from './calls';

/**
 * The order here is also the order of the choices, since `CONDITION_CHOICES` is made from the
 * keys.
 */
export const CONDITIONS: Record<Condition, { text: string; ink: string }> = {
  good: { text: 'Good', ink: tw.green600 },
  minor_wear: { text: 'Minor wear', ink: tw.amber500 },
  stained: { text: 'Stained', ink: tw.orange600 },
  torn: { text: 'Torn', ink: tw.red600 },
};

/**
 * `Object.keys` is typed as plain strings, so the cast brings back the `Condition` type that the
 * form needs.
 */
export const CONDITION_CHOICES = (Object.keys(CONDITIONS) as Condition[]).map(value => ({
  value,
  label: CONDITIONS[value].text,
}));

/** "Cotton · KSh 280/metre" */
const pricedName = ({ name = 'Shop cloth', cost, unit }: Partial<Material>) =>
  join(name, cost !== undefined && `${wholeMoney(cost)}/${unit || 'unit'}`);

export const clothChoices = (materials: readonly Material[]) =>
  materials.map(one => ({ value: one.id, label: pricedName(one) }));

/** A line of the form: the quantity as it was typed. */
export interface ClothRow extends Omit<ClothLine, 'quantity'> {
  /**
   * Tells the rows apart on the screen only; `readCloth` leaves it out of what is sent.
   */
  key: number;
  quantity: string;
}

/** The lines as they are sent; nothing while one lacks its quantity. */
export function readCloth(rows: readonly ClothRow[]): ClothLine[] | undefined {
  // A quantity that cannot be read becomes 0 or no number, and neither passes the check below.
  const lines = rows.map(({ key: _, quantity, ...line }) => ({
    ...line,
    quantity: Number(readQuantity(quantity, 0)),
  }));
  // One bad row holds back the whole list, so an order is not sent with a line missing. No rows at
  // all is fine and gives an empty list, which a caller must tell apart from undefined.
  return lines.every(({ quantity }) => quantity > 0) ? lines : undefined;
}

/**
 * The customer's own cloth has no `material_id`, finds no material and so costs 0. The same holds
 * for shop cloth while the catalogue is still loading.
 */
const costOf = (row: ClothRow, materials: readonly Material[] = []) => {
  const { cost = 0 } = materials.find(({ id }) => id === row.material_id) ?? {};
  // At 280 a metre, 2.5 metres cost 700. The `|| 0` turns an unreadable quantity into 0, so that
  // one half-typed row does not spoil the total.
  return cents(cost * (Number(readQuantity(row.quantity, 0)) || 0));
};

export const clothCost = (rows: readonly ClothRow[], materials?: readonly Material[]) =>
  cents(sum(rows, row => costOf(row, materials)));

interface ClothRowsProps {
  rows: ClothRow[];
  onChange: (rows: ClothRow[]) => void;
  materials: Load<Material[]>;
}

/** What an order is made of: cloth of the shop, and what the customer brought. */
export function ClothRows({ rows, onChange, materials }: ClothRowsProps) {
  const [picking, setPicking] = useState(false);
  const add = (line: Partial<ClothRow>) => {
    // One more than the highest key in use: after 1 and 3 comes 4, and the first row gets 1.
    // Counting the rows instead would give 3 again once the second was removed, and two cards
    // would share a key.
    const key = Math.max(0, ...rows.map(row => row.key)) + 1;
    onChange([...rows, { key, quantity: '', ...line }]);
  };
  return (
    <>
      {rows.length ? <SectionLabel>Cloth</SectionLabel> : null}
      {rows.map(row => {
        // Undefined for the customer's cloth and until the catalogue is there. The card then does
        // without a unit, and shop cloth is simply called 'Shop cloth'.
        const material = materials.data?.find(({ id }) => id === row.material_id);
        // Replaces just this row and keeps the other objects as they are. The row is found by
        // identity, so a caller must pass back the same objects it was given.
        const change = (more: Partial<ClothRow>) =>
          onChange(rows.map(one => (one === row ? { ...row, ...more } : one)));
        return (
          <Card key={row.key} style={styles.line}>
            <Row
              last
              item={{
                title: row.is_customer_supplied
                  ? 'Customer’s own cloth'
                  : pricedName(material ?? {}),
                right: row.is_customer_supplied
                  ? undefined
                  : wholeMoney(costOf(row, materials.data)),
                actions: [
                  {
                    label: 'Remove',
                    danger: true,
                    onPress: () => onChange(rows.filter(one => one !== row)),
                  },
                ],
              }}
            />
            {row.is_customer_supplied ? (
              <>
                <Field
                  label="Describe cloth"
                  value={row.description ?? ''}
                  onChange={description => change({ description })}
                />
                <Choices
                  label="Condition"
                  options={CONDITION_CHOICES}
                  value={row.condition}
                  onChange={condition => change({ condition })}
                />
              </>
            ) : null}
            <Field
              label="Quantity"
              kind="quantity"
              after={material?.unit}
              value={row.quantity}
              onChange={quantity => change({ quantity })}
            />
          </Card>
        );
      })}
      <ButtonRow>
        <Button small secondary label="+ Shop cloth" onPress={() => setPicking(true)} />
        <Button
          small
          secondary
          label="+ Customer’s own cloth"
          onPress={() => add({ is_customer_supplied: true, description: '', condition: 'good' })}
        />
      </ButtonRow>
      {picking ? (
        <Sheet title="Shop cloth" onClose={() => setPicking(false)}>
          <Loaded load={materials}>
            {list => (
              <Picker
                label="Which one?"
                empty="No cloth in the catalogue yet"
                value={undefined}
                onChange={material_id => {
                  setPicking(false);
                  // The new row starts with an empty quantity, so `readCloth` gives nothing until
                  // one is typed.
                  add({ material_id });
                }}
                options={clothChoices(list)}
              />
            )}
          </Loaded>
        </Sheet>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({ line: { padding: 12, gap: 10 } });
