/*
 * Three read-only screens show how full the property is and how its money stands. Each makes one
 * call through `useLoad` and shapes the answer into tiles, bars or rows; nothing is saved from
 * here. Missing figures are mostly replaced by 0 or an empty list while the answer is unpacked, so
 * the markup below can count and slice without checking. Tones come from fixed thresholds kept
 * beside the screens that use them.
 */
import {
  Alerts,
  Bars,
  formatAmount,
  join,
  Loaded,
  Page,
  RecordList,
  Rows,
  StatGrid,
  useLoad,
  words,
} from '../../kit';
import { landlordDashboard, landlordOccupancy, landlordVacancy } from './calls';

/**
 * Caps recent payments and top arrears alike. Of eight payments the first five are shown, in the
 * order in which they were answered, so the order has to be right before it gets here.
 */
const SHOWN = 5;

/** The owner's first look in the morning. */
export function DashboardScreen() {
  // The heading is drawn outside `Loaded`, before there is any data, hence the optional access and
  // the fixed text to fall back on. Inside, `all` gathers the fields that have no default of their
  // own. Occupancy is "good" from 90 and "warn" below that; this tile has no "bad", unlike the
  // occupancy screen.
  const dashboard = useLoad(landlordDashboard);
  return (
    <Page title="Dashboard" line={dashboard.data?.date || 'Your property overview'}>
      <Loaded load={dashboard}>
        {({ occupancy_rate = 0, actions = [], recent_payments = [], top_arrears = [], ...all }) => (
          <>
            <StatGrid
              stats={[
                { label: 'Collected', value: formatAmount(all.collected), tone: 'good' },
                { label: 'Outstanding', value: formatAmount(all.outstanding), tone: 'bad' },
                {
                  label: 'Occupancy',
                  value: `${occupancy_rate}%`,
                  tone: occupancy_rate >= 90 ? 'good' : 'warn',
                },
                { label: 'Vacant', value: all.vacant_units ?? 0, tone: 'warn' },
              ]}
            />
            <Alerts
              label="Needs attention"
              alerts={actions.map(({ title, description }) => join(words(title), description))}
            />
            {recent_payments.length ? (
              <Rows
                label="Recent payments"
                rows={recent_payments.slice(0, SHOWN).map(payment => ({
                  title: payment.tenant_name,
                  lines: [join(payment.unit, payment.date)],
                  right: formatAmount(payment.amount),
                  rightTone: 'good',
                }))}
              />
            ) : null}
            {top_arrears.length ? (
              <Rows
                label="Top arrears"
                rows={top_arrears.slice(0, SHOWN).map(debtor => ({
                  title: debtor.name,
                  lines: [join(debtor.unit, `${debtor.months_owed ?? 0} months`)],
                  right: formatAmount(debtor.arrears),
                  rightTone: 'bad',
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The higher limit must be tested first: 90 is "good", 89 and 70 are "warn", 69 is "bad". The
 * overall rate and the bar of each property share this scale, so their colours can be compared.
 */
const rateTone = (rate: number) => (rate >= 90 ? 'good' : rate >= 70 ? 'warn' : 'bad');

/** How much of the place is let. */
export function OccupancyScreen() {
  // A property's own rate is renamed to `rate` so that it does not hide the overall
  // `occupancy_rate`. A property without a rate counts as 0%, which draws an empty share in the
  // "bad" tone.
  const occupancy = useLoad(landlordOccupancy);
  return (
    <Page title="Occupancy">
      <Loaded load={occupancy}>
        {({ occupancy_rate = 0, occupied = 0, vacant = 0, total = 0, by_property = [] }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Overall occupancy rate',
                  value: `${occupancy_rate}%`,
                  tone: rateTone(occupancy_rate),
                },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Occupied', value: occupied, tone: 'good' },
                { label: 'Vacant', value: vacant, tone: 'warn' },
                { label: 'Total', value: total },
              ]}
            />
            <Bars
              label="By property"
              bars={by_property.map(({ id, name, occupancy_rate: rate = 0, ...units }) => ({
                key: id,
                label: name,
                value: `${rate}%`,
                share: rate,
                tone: rateTone(rate),
                note: `Occupied ${units.occupied ?? 0} · Vacant ${units.vacant ?? 0} · Total ${units.total ?? 0}`,
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Both limits are exclusive: 31 days is "bad", 30 and 15 are "warn", 14 is "dim". An unknown
 * number of days counts as 0 and so stays "dim", while the row prints a dash for it.
 */
const emptyTone = (days = 0) => (days > 30 ? 'bad' : days > 14 ? 'warn' : 'dim');

/** What stands empty, since when, and what that costs. */
export function VacantScreen() {
  // One answer feeds both parts: `rows` picks the units out of it, and `head` counts the same
  // units and adds the lost rent. That tile is tested against undefined rather than for truth, so
  // a loss of 0 still gets its tile and only a missing figure leaves it out.
  const vacancy = useLoad(landlordVacancy);
  return (
    <RecordList
      title="Vacant Units"
      load={vacancy}
      rows={answer => answer.vacant_units}
      empty="All units occupied"
      emptyTone="good"
      head={({ vacant_units = [], rent_lost }) => (
        <StatGrid
          stats={[
            { label: 'Vacant', value: vacant_units.length, tone: 'warn' },
            rent_lost !== undefined && {
              label: 'Rent lost / mo',
              value: formatAmount(rent_lost),
              tone: 'bad',
            },
          ]}
        />
      )}
      row={({ id, number, unit_type, rent, vacant_since, days_vacant }) => ({
        key: id,
        title: number,
        lines: [unit_type, `Empty since: ${vacant_since || '-'}`],
        right: formatAmount(rent),
        under: `Days empty: ${days_vacant ?? '-'}`,
        underTone: emptyTone(days_vacant),
        pill: { text: 'Vacant', ink: 'warn' },
      })}
    />
  );
}
