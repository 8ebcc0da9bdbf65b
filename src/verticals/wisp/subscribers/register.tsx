import {
  Button,
  ButtonRow,
  choicesOf,
  EntryForm,
  Lines,
  Loaded,
  money,
  Page,
  Pill,
  type PillLook,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  titled,
  useLoad,
  useSearch,
} from '../../../kit';
import { wispNodes } from '../network/calls';
import { wispPackages, wispSubscriber, wispSubscriberCreate, wispSubscribers } from './calls';

const INKS: Record<string, string> = {
  suspended_payment: 'bad',
  suspended_maintenance: 'warn',
  terminated: 'dim',
};

const statusPill = (status = ''): PillLook => ({
  text: titled(status),
  ink: INKS[status] ?? 'good',
});

const monthly = (price?: number) => `${money(price)}/mo`;

/** Everybody, with what they owe. */
export function SubscriberListScreen({ go }: ScreenProps) {
  const [wanted, searchField] = useSearch('Search by name or phone...');
  const subscribers = useLoad(wispSubscribers, wanted ? { search: wanted } : {});
  return (
    <RecordList
      title="Subscribers"
      action={<Button small label="+ New Subscriber" onPress={() => go('new-subscriber')} />}
      search={false}
      above={searchField}
      load={subscribers}
      empty={
        wanted ? `Nobody found for "${wanted}"` : 'No subscribers yet. Add your first subscriber.'
      }
      head={all => (
        <StatGrid
          stats={[
            { label: 'Total', value: all.length },
            { label: 'Active', value: all.filter(one => one.service_status === 'active').length },
            { label: 'Owing', value: all.filter(one => one.balance_owed > 0).length },
          ]}
        />
      )}
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [one.phone, `${one.package_name} | ${monthly(one.package_price)}`],
        pill: statusPill(one.service_status),
        right: one.balance_owed > 0 ? `Owes ${money(one.balance_owed)}` : undefined,
        rightTone: 'bad',
        onPress: () => go('subscriber', { id: one.id }),
      })}
    />
  );
}

const CONNECTIONS = ['wireless', 'fibre', 'wifi'].map(value => ({ value, label: titled(value) }));

export function NewSubscriberScreen({ goInstead }: ScreenProps) {
  const nodes = useLoad(wispNodes);
  return (
    <Page title="New Subscriber">
      <Loaded load={useLoad(wispPackages)}>
        {packages => (
          <EntryForm
            fields={{
              name: { label: 'Name *', kind: 'name', hint: 'Full name', need: 'Enter the name' },
              phone: {
                label: 'Phone *',
                kind: 'phone',
                hint: '0712 345 678',
                need: 'Enter the phone number',
              },
              package_id: {
                label: 'Package *',
                options: choicesOf(
                  packages,
                  ({ monthly_price, active }) =>
                    monthly(monthly_price) + (active ? '' : ' · not sold now'),
                ),
                need: 'Choose a package',
              },
              node_id: {
                label: 'Node',
                options: [{ value: 0, label: 'None' }, ...choicesOf(nodes.data)],
                start: 0,
              },
              connection_type: {
                label: 'Connection Type',
                options: CONNECTIONS,
                start: 'wireless',
              },
              location: { label: 'Location', hint: 'e.g. Greenview Estate, Block C' },
              id_number: { label: 'ID Number', hint: 'Optional' },
              referral: { label: 'Referral', hint: 'Who referred them?' },
            }}
            call={wispSubscriberCreate}
            entry={({ node_id, location, id_number, referral, ...typed }) => ({
              ...typed,
              node_id: node_id || undefined,
              location: location || undefined,
              id_number: id_number || undefined,
              referral: referral || undefined,
            })}
            button="Save Subscriber"
            refused="Failed to create subscriber"
            done={({ id }, { name }) => {
              goInstead('subscriber', { id });
              return [`${name} is signed up`];
            }}
          />
        )}
      </Loaded>
    </Page>
  );
}

/** All about one subscriber. */
export function SubscriberDetailScreen({ id, go, link }: ScreenProps & { id: number }) {
  const subscriber = useLoad(wispSubscriber, { id }, { refused: 'Subscriber not found' });
  const { name = 'Subscriber', phone, service_status } = subscriber.data ?? {};
  return (
    <Page
      title={name}
      line={phone}
      action={service_status && <Pill {...statusPill(service_status)} />}
    >
      <Loaded load={subscriber}>
        {({ balance_owed = 0, payments = [], cpe = [], invoices = [], ...one }) => (
          <>
            <Lines
              lines={[
                { label: 'Package', value: `${one.package_name} (${monthly(one.package_price)})` },
                { label: 'Node', value: one.node_name || 'Not assigned' },
                { label: 'Connection', value: one.connection_type },
                { label: 'Account Ref', value: one.account_ref },
                { label: 'Connected', value: one.connection_date || 'N/A' },
                { label: 'Location', value: one.location || undefined },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Billed', value: money(one.total_billed) },
                { label: 'Paid', value: money(one.total_paid) },
                {
                  label: 'Balance',
                  value: money(balance_owed),
                  tone: balance_owed > 0 ? 'bad' : undefined,
                },
              ]}
            />
            <ButtonRow>
              <Button label="Record Payment" onPress={() => go('record-payment', { id })} />
              <Button secondary label="Change Package" onPress={link('package-change', { id })} />
            </ButtonRow>
            {payments.length ? (
              <Rows
                label="Recent Payments"
                rows={payments.map(payment => ({
                  key: payment.id,
                  title: `${money(payment.amount)} via ${payment.method}`,
                  lines: [payment.date + (payment.auto_matched ? ' (auto-matched)' : '')],
                  under: payment.reference,
                }))}
              />
            ) : null}
            {cpe.length ? (
              <Rows
                label="CPE Equipment"
                rows={cpe.map(({ id, type, serial_number, condition }) => ({
                  key: id,
                  title: `${type} - ${serial_number}`,
                  lines: [condition],
                }))}
              />
            ) : null}
            {invoices.length ? (
              <Rows
                label="Invoices"
                rows={invoices.map(({ id, total, period_start, period_end, status }) => ({
                  key: id,
                  title: money(total),
                  lines: [`${period_start} to ${period_end}`],
                  under: status,
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}
