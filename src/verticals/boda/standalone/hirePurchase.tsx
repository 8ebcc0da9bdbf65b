/*
 * Two read-only lists drawn from the same call, bodaStandaloneHp. The first takes all agreements
 * and marks each with a pill for its state; the second keeps the active ones and shows what is
 * paid and what remains. In both, progress_pct is shown as text and also passed on as the row's
 * share.
 */
import { join, money, type PillLook, RecordList, tw, useLoad } from '../../../kit';
import { badPill, goodPill, worstPill } from '../looks';
import { bodaStandaloneHp } from './calls';

/**
 * Active has no entry, because AgreementsScreen falls back to the Active pill for a state it
 * doesn't find here. A further state needs its own entry, or it reads as Active too.
 */
const STATE: Record<string, PillLook> = {
  completed: goodPill('Completed'),
  defaulted: badPill('Defaulted'),
  repossessed: { ...worstPill('Repossessed'), fill: tw.red50 },
};

/** Every bike that a rider buys, or has bought. */
export function AgreementsScreen() {
  const agreements = useLoad(bodaStandaloneHp);
  return (
    <RecordList
      title="Agreements"
      load={agreements}
      empty="No HP agreements"
      row={({ id, rider_name, bike_plate, progress_pct, ...deal }) => ({
        key: id,
        title: join(rider_name, bike_plate),
        lines: [
          `${money(deal.total_price)} · ${money(deal.daily_hp_amount)}/day · ${progress_pct}% done`,
        ],
        share: progress_pct,
        pill: STATE[deal.state] ?? goodPill('Active'),
      })}
    />
  );
}

/** How far the riders are who still pay. */
export function HirePurchaseScreen() {
  const agreements = useLoad(bodaStandaloneHp);
  // The answer is the list itself, so the filter works on it directly, and completed, defaulted
  // and repossessed agreements drop out.
  return (
    <RecordList
      title="Hire purchase"
      load={agreements}
      rows={list => list.filter(({ state }) => state === 'active')}
      empty="No active HP agreements"
      row={({ id, rider_name, bike_plate, start_date, total_paid, remaining, progress_pct }) => ({
        key: id,
        title: rider_name,
        lines: [
          `${bike_plate} · Started ${start_date}`,
          `Paid ${money(total_paid)} · Remaining ${money(remaining)}`,
        ],
        share: progress_pct,
        right: `${progress_pct}%`,
        rightTone: 'good',
      })}
    />
  );
}
