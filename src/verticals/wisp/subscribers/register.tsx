import {
  Button,
  ButtonRow,
  choicesOf,
  EntryForm,
  Lines,
  Loaded,
  matches,
  may,
  money,
  Page,
  Pill,
  type PillLook,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  said,
  takeBack,
  titled,
  useLoad,
  useSave,
  useSearch,
} from '../../../kit';
import { wispPaymentBack } from '../billing/calls';
import { wispNodes } from '../network/calls';
import {
  type SubscriberRecord,
  wispPackages,
  wispResume,
  wispSubscriber,
  wispSubscriberCreate,
  wispSubscribers,
  wispTerminate,
} from './calls';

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
export function SubscriberList({ go }: ScreenProps) {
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

/** Signs somebody up; the installation follows. */
export function NewSubscriber({ goInstead }: ScreenProps) {
  const packages = useLoad(wispPackages);
  const nodes = useLoad(wispNodes);
  const known = useLoad(wispSubscribers, {});
  return (
    <Page title="New Subscriber">
      <Loaded load={packages}>
        {packages => (
          <Loaded load={nodes}>
            {nodes => (
              <EntryForm
                fields={{
                  name: {
                    label: 'Name *',
                    kind: 'name',
                    hint: 'Full name',
                    need: 'Enter the name',
                    suggest: known.data,
                  },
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
                    options: [{ value: 0, label: 'None' }, ...choicesOf(nodes)],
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
                question={({ name, phone }) => {
                  const twin = known.data?.find(one => matches(phone, one.phone));
                  return (
                    twin && [`Sign up ${name}?`, `${twin.name} has this number already.`, 'Sign up']
                  );
                }}
                done={({ id }, { name }) => {
                  goInstead('subscriber', { id });
                  return [`${name} is signed up`];
                }}
              />
            )}
          </Loaded>
        )}
      </Loaded>
    </Page>
  );
}

const LEAVING =
  'The service ends today. Days that are on no invoice yet get a last one, and what is owed stays.';

/** All about one subscriber, and what can be done for them. */
export function SubscriberDetail({ id, go, me }: ScreenProps & { id: number }) {
  const subscriber = useLoad(wispSubscriber, { id }, { refused: 'Subscriber not found' });
  const resume = useSave(wispResume);
  const terminate = useSave(wispTerminate);
  const back = useSave(wispPaymentBack, { done: () => said('The payment was taken back') });
  const { name = 'Subscriber', service_status, payments = [] } = subscriber.data ?? {};
  // What the server matched by itself is money that came. The newest of the others may be a slip.
  const typed = may('business', me) && payments.find(payment => !payment.auto_matched);
  return (
    <Page
      title={name}
      line={subscriber.data?.phone}
      action={service_status && <Pill {...statusPill(service_status)} />}
    >
      <Loaded load={subscriber}>
        {one => (
          <>
            <Lines
              lines={[
                { label: 'Package', value: `${one.package_name} (${monthly(one.package_price)})` },
                { label: 'Node', value: one.node_name || 'Not assigned' },
                { label: 'Connection', value: one.connection_type ?? '' },
                { label: 'Account Ref', value: one.account_ref ?? '' },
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
                  value: money(one.balance_owed),
                  tone: (one.balance_owed ?? 0) > 0 ? 'bad' : undefined,
                },
              ]}
            />
            <ButtonRow>
              <Button label="Record Payment" onPress={() => go('record-payment', { id })} />
              {may('day', me) ? (
                <Button
                  secondary
                  label="Change Package"
                  onPress={() => go('package-change', { id })}
                />
              ) : null}
              {service_status !== 'active' && may('day', me) ? (
                <Button secondary label="Resume service" {...resume.button({ id }, id)} />
              ) : null}
            </ButtonRow>
            {payments.length ? (
              <Rows
                label="Recent Payments"
                rows={payments.map(payment => ({
                  key: payment.id,
                  title: `${money(payment.amount)} via ${payment.method}`,
                  lines: [payment.date + (payment.auto_matched ? ' (auto-matched)' : '')],
                  under: payment.reference,
                  actions: [
                    payment === typed &&
                      takeBack(
                        back,
                        { payment_id: payment.id },
                        payment.id,
                        'payment',
                        `${money(payment.amount)} via ${payment.method} from ${name}`,
                      ),
                  ],
                }))}
              />
            ) : null}
            <Papers {...one} />
            {service_status !== 'terminated' && may('business', me) ? (
              <Button
                secondary
                danger
                label="Terminate service"
                {...terminate.button({ id }, id, [`Terminate ${name}?`, LEAVING, 'Terminate'])}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** What they have from here, and were billed. */
const Papers = ({ cpe = [], invoices = [] }: Partial<SubscriberRecord>) => (
  <>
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
);
