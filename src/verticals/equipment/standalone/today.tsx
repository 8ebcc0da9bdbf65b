/*
 * Shows the current day in three read-only screens: the yard's figures, how much of each item is
 * free, and a crew member's loads. Each loads its data with one call and only shapes it for
 * display, so nothing here changes a record.
 */
import { formatDay, Lines, Loaded, money, Page, RecordList, today, useLoad } from '../../../kit';
import { equipmentItems } from '../hire/calls';
import { unitsApart } from '../looks';
import { equipmentStandaloneDashboard, equipmentStandaloneLoads } from './calls';

/** The yard's day at a glance. */
export function DashboardScreen() {
  // Counts that are missing show as 0. The line for unsettled deposits differs: it appears only if
  // a number came back, and then even for 0.
  const dashboard = useLoad(equipmentStandaloneDashboard);
  return (
    <Page title="Today">
      <Loaded load={dashboard}>
        {now => (
          <Lines
            lines={[
              { label: 'Out right now', value: now.out ?? 0 },
              { label: 'Returning today', value: now.returning_today ?? 0, tone: 'primary' },
              {
                label: 'Overdue',
                value: now.overdue ?? 0,
                tone: now.overdue ? 'warn' : undefined,
              },
              { label: 'Deposits held', value: money(now.deposits_held) },
              { label: 'Revenue MTD', value: money(now.revenue_mtd), tone: 'primary' },
              ...(typeof now.unsettled === 'number'
                ? [{ label: 'Unsettled deposits', value: now.unsettled, tone: 'warn' }]
                : []),
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** How many of each item are free, and which are nearly gone. */
export function CheckADateScreen() {
  const items = useLoad(equipmentItems, {});
  return (
    <RecordList
      title="Check"
      load={items}
      empty="No items in the yard"
      row={({ id, name, daily_rate, quantity_available: free, quantity_total: all }) => {
        // The free part in whole percent, 30 of 200 being 15. An item with a total of 0 gets 0
        // instead of a division by zero.
        const share = all > 0 ? Math.round((free / all) * 100) : 0;
        // Low means above 0 and below 20 percent: 30 of 200 is low, 40 of 200 is not. An item with
        // none free is left to the 'FULLY BOOKED' pill.
        const isLow = share > 0 && share < 20;
        return {
          key: id,
          title: name,
          lines: [`${money(daily_rate)}/day · ${free} of ${all}`],
          right: free ? String(free) : undefined,
          rightTone: isLow ? 'warn' : 'good',
          tint: isLow || !free ? 'warn' : undefined,
          pill: free ? undefined : { text: 'FULLY BOOKED', ink: 'warn' },
        };
      }}
    />
  );
}

/** What a crew member takes out today, and what is to be fetched. */
export function MyLoadsScreen() {
  // Loads of both kinds come in one list, told apart by `goesOut`. Dispatches are kept only if
  // they leave today; collections all stay, whatever day they were due, so an overdue one is not
  // lost from view.
  const loads = useLoad(equipmentStandaloneLoads);
  return (
    <RecordList
      title="My loads today"
      load={loads}
      rows={list => list.filter(load => !load.goesOut || load.out_date === today())}
      section={load => (load.goesOut ? 'Dispatches' : 'Collections (due back)')}
      empty="No jobs today"
      row={load => ({
        key: load.id,
        title: load.customer_name,
        lines: [unitsApart(load) + (load.goesOut ? '' : ` · due ${formatDay(load.return_date)}`)],
      })}
    />
  );
}
