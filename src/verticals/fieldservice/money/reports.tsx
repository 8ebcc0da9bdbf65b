/*
 * Shows the dashboard and the revenue and profit reports. The dashboard gathers alerts, today's
 * figures and contracts, and passes screen names to `go` when a figure or button is pressed. The
 * revenue screens share one call: RevenueScreen shows its three breakdowns together, while Ranked
 * shows a single one as a numbered list. Nothing is sorted or totalled here, so order and sums are
 * those of the answer.
 */
import {
  Button,
  ButtonRow,
  Lines,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  signTone,
  Tip,
  useLoad,
} from '../../../kit';
import { fieldDashboard, fieldProfit, fieldRevenue, type Share } from './calls';

/** How the day stands; every figure leads to what is behind it. */
export function DashboardScreen({ go, me }: ScreenProps) {
  // `today` and `contracts` are read with `?.`, so an answer lacking either still draws the page,
  // with its counts at 0. Collected and owed take the 'day' permission; for others `may` puts
  // false in the list of stats in place of the figure.
  const dashboard = useLoad(fieldDashboard);
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard}>
        {({ alerts = [], today, contracts }) => (
          <>
            {alerts.map(({ message }) => (
              <Tip key={message} tone="bad" title={message} />
            ))}
            <StatGrid
              label="Today"
              stats={[
                { label: 'Jobs', value: today?.jobs ?? 0, onPress: () => go('Today') },
                may('day', me) && {
                  label: 'Collected',
                  value: money(today?.collected),
                  tone: 'good',
                  // MoneyScreen's call belongs to 'day' as well, so whoever sees this figure has
                  // the permission for what lies behind it.
                  onPress: () => go('Money'),
                },
                may('day', me) && {
                  label: 'Owed',
                  value: money(today?.owed),
                  tone: 'bad',
                  onPress: () => go('Owed'),
                },
              ]}
            />
            <StatGrid
              label="Contracts"
              stats={[
                { label: 'Active', value: contracts?.active ?? 0, onPress: () => go('Contracts') },
                {
                  label: 'Due This Week',
                  value: contracts?.due ?? 0,
                  onPress: () => go('DueVisits'),
                },
              ]}
            />
          </>
        )}
      </Loaded>
      <ButtonRow>
        <Button label="+ Record Job" onPress={() => go('RecordJob')} />
        <Button secondary label="Job Board" onPress={() => go('Board')} />
      </ButtonRow>
    </Page>
  );
}

/**
 * The default covers a breakdown missing from the answer, including the customers, where `?.slice`
 * passes undefined on. Rows get no key because a share has only a name and an amount.
 */
const shareRows = (shares: Share[] = []) =>
  shares.map(({ name, amount }) => ({ title: name, right: money(amount) }));

/**
 * Services and technicians are listed in full, customers only as far as the first ten. These are
 * the ten largest only if the answer comes sorted by amount.
 */
export function RevenueScreen() {
  const report = useLoad(fieldRevenue);
  return (
    <Page title="Revenue">
      <Loaded load={report}>
        {({ revenue, by_service, by_tech, by_customer }) => (
          <>
            <StatGrid stats={[{ label: 'Total Revenue', value: money(revenue), tone: 'good' }]} />
            <Rows label="By Service" rows={shareRows(by_service)} />
            <Rows label="By Technician" rows={shareRows(by_tech)} />
            <Rows label="By Customer" rows={shareRows(by_customer?.slice(0, 10))} />
          </>
        )}
      </Loaded>
    </Page>
  );
}

export function ProfitScreen() {
  const report = useLoad(fieldProfit);
  // Puts the minus in the text, so costs must arrive as positive amounts. It is for display only:
  // gross and net come ready from the answer and aren't derived from these lines.
  const less = (amount?: number) => ({ value: `- ${money(amount)}`, tone: 'bad' });
  return (
    <Page title="Profit & Loss">
      <Loaded load={report}>
        {({ sales, parts_cost, gross, commission, net, margin_pct = 0 }) => (
          <Lines
            lines={[
              { label: 'Sales', value: money(sales) },
              { label: 'Parts Cost', ...less(parts_cost) },
              { label: 'Gross Profit', value: money(gross), strong: true },
              { label: 'Commission', ...less(commission) },
              { label: 'Net Profit', value: money(net), tone: signTone(net), strong: true },
              { label: 'Margin', value: `${margin_pct}%` },
            ]}
          />
        )}
      </Loaded>
    </Page>
  );
}

/**
 * `of` picks which breakdown of the revenue answer becomes the rows. The place is the row's
 * position plus one, so the first row is #1 whatever its amount, and the ranking relies on the
 * order of the answer.
 */
const Ranked = ({ title, of }: { title: string; of: 'by_tech' | 'by_service' }) => (
  <RecordList
    title={title}
    load={useLoad(fieldRevenue)}
    rows={answer => answer[of]}
    empty="No data"
    row={({ name, amount }, i) => ({ title: name, lines: [`#${i + 1}`], right: money(amount) })}
  />
);

export const ByTechnicianScreen = () => <Ranked title="Revenue by Technician" of="by_tech" />;
export const ByServiceTypeScreen = () => <Ranked title="Revenue by Service Type" of="by_service" />;
