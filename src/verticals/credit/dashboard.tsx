/*
 * Sums up the credit book on one page and sends the reader on to the details. A single load feeds
 * both the tiles and the alerts, and go leads from them to a report or to one customer's ledger.
 * The quick actions stand outside Loaded, so recording a sale or a payment does not depend on the
 * figures having arrived.
 */
import { View } from 'react-native';
import {
  Button,
  ButtonRow,
  Loaded,
  Page,
  Rows,
  type ScreenProps,
  SectionLabel,
  StatGrid,
  useLoad,
  wholeMoney,
} from '../../kit';
import { creditDashboard } from './calls';
import { daysQuiet, OWED, PAID } from './looks';

/** How much is out on credit, what came back, and whom to ask for money. */
export function DashboardScreen({ go }: ScreenProps) {
  // Missing counts and alerts become 0 and an empty list, so that no tile reads "undefined
  // customers" and `alerts.length` can be read. The remaining fields are gathered in `sums` and
  // reach wholeMoney without a default. Of the alerts only the first five are shown, in the order
  // received: with eight, the server's order decides which three drop out.
  const dashboard = useLoad(creditDashboard);
  return (
    <Page title="Dashboard">
      <Loaded load={dashboard} failed="Connect to see your numbers">
        {({ behind_count = 0, lapsed_count = 0, alerts = [], ...sums }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Total exposure',
                  value: wholeMoney(sums.exposure),
                  tone: OWED,
                  onPress: () => go('exposure'),
                },
                {
                  label: 'Collected this month',
                  value: wholeMoney(sums.collected),
                  sub: `${sums.collection_rate ?? 0}% collection rate`,
                  tone: PAID,
                  onPress: () => go('collection-rate'),
                },
                {
                  label: 'Behind',
                  value: `${behind_count} customers`,
                  sub: wholeMoney(sums.behind_amount),
                  // No filter goes along. Aging opens with all its groups, just as it does from
                  // the lapsed tile.
                  onPress: () => go('aging'),
                },
                {
                  label: 'Lapsed',
                  value: `${lapsed_count} customers`,
                  sub: wholeMoney(sums.lapsed_amount),
                  tone: lapsed_count > 0 ? 'bad' : undefined,
                  onPress: () => go('aging'),
                },
              ]}
            />
            {alerts.length ? (
              <Rows
                label="Needs attention"
                rows={alerts.slice(0, 5).map(alert => ({
                  key: alert.customer_id,
                  title: alert.name,
                  lines: [daysQuiet(alert.days_silent)],
                  right: wholeMoney(alert.balance),
                  rightTone: OWED,
                  tint: alert.severity === 'lapsed' ? 'bad' : 'warn',
                  // An alert carries the customer's id as customer_id, and the ledger route wants
                  // it as customerId.
                  onPress: () => go('customer-ledger', { customerId: alert.customer_id }),
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
      <View>
        <SectionLabel>Quick actions</SectionLabel>
        <ButtonRow>
          <Button label="Record sale" onPress={() => go('record-sale')} />
          <Button secondary label="Record payment" onPress={() => go('record-payment')} />
          <Button secondary label="Customers" onPress={() => go('customers')} />
        </ButtonRow>
      </View>
    </Page>
  );
}
