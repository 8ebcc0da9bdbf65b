/*
 * Shows the equipment units in four lists, and the deposits held for them in a fifth. The four
 * share UnitList, which loads every unit through wispUnits and narrows the rows on the screen with
 * `keeps`; without one, all units stay. The callers supply what stands at the right and the second
 * line of a row. Deposits come from a request of their own, with totals taken from the answer.
 */
import {
  join,
  RecordList,
  type RowItem,
  type ScreenProps,
  StatGrid,
  useLoad,
  wholeMoney,
  words,
} from '../../../kit';
import { total } from '../report';
import { type Unit, wispDeposits, wispUnits } from './calls';

interface UnitListProps {
  title: string;
  keeps?: (unit: Unit) => boolean;
  /** What stands at the right, and under the row. */
  right: (unit: Unit) => Pick<RowItem, 'right' | 'rightTone'>;
  /**
   * The 0 is in the type because `cost` returns purchase_cost itself when that is 0.
   */
  foot: (unit: Unit) => string | undefined | 0;
  empty: string;
}

/** The units of one sort. */
const UnitList = ({ title, keeps = () => true, right, foot, empty }: UnitListProps) => (
  <RecordList
    title={title}
    load={useLoad(wispUnits)}
    rows={units => units.filter(keeps)}
    empty={empty}
    row={unit => ({
      key: unit.id,
      title: unit.model,
      lines: [join(unit.serial_number, words(unit.type)), foot(unit)],
      ...right(unit),
    })}
  />
);

/**
 * A purchase_cost of 4500 gives "cost 4500"; 0 or a missing cost is handed back as it is, without
 * the word.
 */
const cost = ({ purchase_cost }: Unit) => purchase_cost && `cost ${purchase_cost}`;

export const InventoryScreen = () => (
  <UnitList
    title="CPE inventory"
    right={({ condition }) => ({ right: words(condition) })}
    foot={({ subscriber_name }) => subscriber_name && `with ${subscriber_name}`}
    empty="No equipment recorded yet."
  />
);

/**
 * Tests whether the unit has a subscriber_id. StockScreen uses the exact opposite test, so a unit
 * falls into one of the two lists and not both.
 */
export const DeployedScreen = () => (
  <UnitList
    title="Deployed CPE"
    keeps={({ subscriber_id }) => Boolean(subscriber_id)}
    right={({ subscriber_name }) => ({ right: subscriber_name })}
    foot={({ deployed_date }) => deployed_date && `deployed ${deployed_date}`}
    empty="No equipment is deployed with subscribers."
  />
);

export const StockScreen = () => (
  <UnitList
    title="Available stock"
    keeps={({ subscriber_id }) => !subscriber_id}
    right={({ condition }) => ({ right: words(condition), rightTone: 'good' })}
    foot={cost}
    empty="No equipment in stock."
  />
);

/**
 * Goes by condition alone, whoever has the unit. The two strings must match the raw condition
 * values, not the wording that `words` makes of them.
 */
export const FaultyScreen = () => (
  <UnitList
    title="Faulty and written off"
    keeps={({ condition }) => ['faulty', 'written_off'].includes(condition)}
    right={({ condition }) => ({ right: words(condition), rightTone: 'bad' })}
    foot={cost}
    empty="No faulty or written-off equipment."
  />
);

/** What subscribers left for their equipment. */
export const DepositsScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="CPE deposits"
    load={useLoad(wispDeposits)}
    rows={answer => answer.deposits}
    empty="No deposits recorded."
    head={({ total_held, total_deducted, total_refunded }) => (
      <StatGrid
        stats={[
          total('Held', total_held, 'good'),
          total('Deducted', total_deducted, 'warn'),
          total('Refunded', total_refunded),
        ]}
      />
    )}
    row={one => ({
      key: one.id,
      title: one.subscriber,
      lines: [join(one.received_date, words(one.status)), one.deduction_reason],
      right: wholeMoney(one.amount),
      // The row is keyed by the deposit's id, but the subscriber has to be opened by
      // subscriber_id.
      onPress: () => go('subscriber', { id: one.subscriber_id }),
    })}
  />
);
