/*
 * Shows who should pay and who is behind: the roll goes unit by unit, the arrears tenant by
 * tenant. Each screen makes one call and lets `RecordList` draw both the rows and the totals above
 * them. The rows look the same for everybody who can open the screen, but the money totals depend
 * on `may` and `me`.
 */
import {
  dial,
  formatAmount,
  join,
  may,
  type PillLook,
  RecordList,
  type ScreenProps,
  StatGrid,
  sum,
  useLoad,
} from '../../kit';
import { landlordArrears, landlordSummary } from './calls';
import { tenantSearch, unitSearch } from './looks';

/** How this month's rent stands, unit by unit. */
export function RentrollScreen({ me }: ScreenProps) {
  const summary = useLoad(landlordSummary);
  // Without this right the three money tiles become false and only the occupancy is left, if the
  // answer has one.
  const seesTotals = may('business', me);
  return (
    <RecordList
      title="Rent Roll"
      load={summary}
      rows={answer => answer.units}
      empty="No rent roll data"
      section={() => 'By unit'}
      search={unitSearch}
      head={({ billed, collected, outstanding, occupancy_rate: rate }) => (
        <StatGrid
          stats={[
            seesTotals && { label: 'Billed', value: formatAmount(billed), tone: 'primary' },
            seesTotals && { label: 'Collected', value: formatAmount(collected), tone: 'good' },
            seesTotals && { label: 'Outstanding', value: formatAmount(outstanding), tone: 'bad' },
            rate !== undefined && { label: 'Occupancy', value: `${rate}%` },
          ]}
        />
      )}
      row={({ id, unit, tenant_name, billed, collected = 0, outstanding = 0 }) => ({
        key: id,
        title: unit,
        lines: [tenant_name || 'Vacant'],
        right: formatAmount(billed),
        pill: [
          collected > 0 && figure('Paid', collected, 'good'),
          outstanding > 0 && figure('Owed', outstanding, 'bad'),
        ],
      })}
    />
  );
}

/**
 * Builds the pills of the roll: "Paid" and "Owed" can stand side by side when a unit is partly
 * paid, and an amount of 0 gets none. It is defined below its use, which works because rows are
 * drawn only after the module has been evaluated.
 */
const figure = (what: string, amount: number, ink: string): PillLook => ({
  text: `${what} ${formatAmount(amount)}`,
  ink,
});

/**
 * The limit is inclusive: 3 months owed is "bad", 2 is "warn". An unknown number counts as 0, so
 * it is "warn" beside a dash.
 */
const LONG = 3;

/** Who owes rent, and how to reach them. */
export function ArrearsScreen({ me }: ScreenProps) {
  const arrears = useLoad(landlordArrears);
  return (
    <RecordList
      title="Arrears"
      load={arrears}
      empty="No arrears — all tenants current"
      emptyTone="good"
      search={tenantSearch}
      head={list => {
        // Somebody without this right gets 0, the same as when nothing is owed, so one test below
        // hides the tile in both cases.
        const total = may('day', me) ? sum(list, debtor => debtor.arrears) : 0;
        return total > 0 ? (
          <StatGrid
            stats={[{ label: 'Total outstanding', value: formatAmount(total), tone: 'bad' }]}
          />
        ) : null;
      }}
      row={({ id, name, unit, arrears, months_owed, last_payment, phone }) => ({
        key: id,
        title: name,
        lines: [join(unit, `Last paid: ${last_payment || '-'}`)],
        right: formatAmount(arrears),
        rightTone: 'bad',
        under: `Months owed: ${months_owed ?? '-'}`,
        underTone: (months_owed ?? 0) >= LONG ? 'bad' : 'warn',
        actions: [phone && { label: `Call ${phone}`, onPress: () => dial(phone) }],
      })}
    />
  );
}
