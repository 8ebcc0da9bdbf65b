/*
 * Reports on profit, on use and on deposits, each screen from one call whose figures are printed
 * as they come. The profit pages show totals and what makes them up, per trip or per type of cost.
 * The two utilisation pages turn percentages into bars through the shared helper used, so their
 * wording and colour limit stay alike. The deposit page groups sums by age before listing them: an
 * age key such as '0_7' loses its first underscore and reads '0-7 Days'.
 */
import {
  Bars,
  Lines,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  signTone,
  titled,
  useLoad,
  words,
} from '../../kit';
import {
  toursDepositAging,
  toursDriverUse,
  toursMonthlyProfit,
  toursTripProfit,
  toursVehicleUse,
} from './calls';
import { bar, capitalized } from './looks';

/** What each trip left over. */
export const TripPnLScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Trip P&L"
    load={useLoad(toursTripProfit)}
    head={({ totals }) =>
      totals ? (
        <Lines
          lines={[
            { label: 'Revenue', value: money(totals.revenue) },
            { label: 'Costs', value: money(totals.costs) },
            { label: 'Margin', value: money(totals.margin), tone: signTone(totals.margin) },
          ]}
        />
      ) : null
    }
    rows={answer => answer.trips}
    row={({ id, name, client, service, status, margin_pct, margin }) => ({
      key: id,
      title: name,
      lines: [bar(client, service, words(status))],
      right: `${margin_pct}%`,
      under: money(margin),
      // Opens the costing of the trip and not its general page, since the row is about its margin.
      onPress: () => go('TripCosting', { tripId: id }),
    })}
  />
);

/**
 * Costs by type arrive as a map from raw type to sum. The raw type serves as row key and titled
 * makes the title, so a new type shows up without a change here. Without the map the section has
 * no rows, and a missing trip count reads 0.
 */
export function MonthlyPnLScreen() {
  const month = useLoad(toursMonthlyProfit);
  return (
    <Page title="Monthly P&L">
      <Loaded load={month}>
        {({ revenue, total_costs, gross, net, trip_count = 0, costs_by_type = {} }) => (
          <>
            <Lines
              lines={[
                { label: 'Revenue', value: money(revenue) },
                { label: 'Total Costs', value: money(total_costs) },
                { label: 'Gross Profit', value: money(gross), tone: 'good' },
                { label: 'Net', value: money(net), strong: true },
                { label: 'Trips', value: trip_count },
              ]}
            />
            <Rows
              label="Costs by Type"
              rows={Object.entries(costs_by_type).map(([type, amount]) => ({
                key: type,
                title: titled(type),
                right: money(amount),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** A bar that is green for what is out more than half of its days. */
const used = (percent: number) => ({
  value: `${percent}% utilisation`,
  share: percent,
  tone: percent > 50 ? 'good' : 'warn',
});

/**
 * Spreading used fills value, share and tone of a bar. A vehicle at 62 gets '62% utilisation', a
 * share of 62 and the tone 'good'; one at exactly 50 is still 'warn', because the limit itself
 * does not count as more than half. The revenue part of the note is left out when the answer has
 * none, and bar then sets no divider for it.
 */
export function VehicleUtilisationScreen() {
  // Defaults to an empty list inside Loaded, so an answer without vehicles draws no bars instead
  // of failing on map.
  const report = useLoad(toursVehicleUse);
  return (
    <Page title="Vehicle Utilisation">
      <Loaded load={report}>
        {({ vehicles = [] }) => (
          <Bars
            bars={vehicles.map(one => ({
              key: one.id,
              label: `${one.name} (${one.registration})`,
              ...used(one.utilisation_pct),
              note: bar(
                `${one.trip_count} trips`,
                `${one.days_used}d used / ${one.days_idle}d idle`,
                one.revenue !== undefined && `Revenue: ${money(one.revenue)}`,
              ),
            }))}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * Works like the vehicle report and shares its limit through used, but its bars can be pressed and
 * its notes hold no money. The sums are on the statement, which checks who is looking.
 */
export function DriverUtilisationScreen({ go }: ScreenProps) {
  // The same answer feeds the driver list and the staff list, which show other fields of it.
  const report = useLoad(toursDriverUse);
  return (
    <Page title="Driver-Guide Utilisation">
      <Loaded load={report}>
        {({ drivers = [] }) => (
          <Bars
            bars={drivers.map(one => ({
              key: one.id,
              label: one.name,
              ...used(one.utilisation_pct),
              note: bar(
                `${one.trips} trips`,
                `${one.days_on_trip}d on trip / ${one.days_idle}d idle`,
              ),
              // The statement expects the parameter under the name driverId, as the screen table
              // also lists it.
              onPress: () => go('DriverStatement', { driverId: one.id }),
            }))}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** How long money has been held for trips that are still to come. */
export const DepositAgingScreen = ({ go }: ScreenProps) => (
  <RecordList
    title="Deposit Aging"
    load={useLoad(toursDepositAging)}
    head={({ total, by_age }) => (
      <>
        <StatGrid
          stats={[total !== undefined && { label: 'Total Deposits Held', value: money(total) }]}
        />
        {by_age ? (
          <Rows
            label="By Age"
            rows={Object.entries(by_age).map(([age, amount]) => ({
              key: age,
              title: capitalized(`${age.replace('_', '-')} days`),
              right: money(amount),
            }))}
          />
        ) : null}
        <SectionLabel>Deposits</SectionLabel>
      </>
    )}
    rows={answer => answer.deposits}
    row={({ trip_id, trip, client, departure, age_days, deposit }) => ({
      key: trip_id,
      title: trip,
      lines: [bar(client, departure, `${age_days}d old`)],
      right: money(deposit),
      // Deposits are keyed by trip, so the list counts on one row per trip_id, and the same id
      // opens the trip.
      onPress: () => go('TripDetail', { tripId: trip_id }),
    })}
  />
);
