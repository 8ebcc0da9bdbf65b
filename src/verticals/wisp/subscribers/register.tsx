/*
 * Draws the subscriber list, the form that adds a subscriber and the page about a single one. The
 * screens hand each other nothing but an id: a tapped row or a successful save leads to the detail
 * page, which loads its own record by that id. Status colours and monthly prices go through shared
 * helpers here, so the list and the detail page show them alike. Loading, field state and saving
 * are left to the kit's hooks, whose results are passed on to its components.
 */
import {
  Button,
  ButtonRow,
  choicesOf,
  FormButtons,
  Lines,
  Loaded,
  LoadFailure,
  money,
  Page,
  Pill,
  type PillLook,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  titled,
  useFields,
  useLoad,
  useSave,
  useSearch,
  words,
} from '../../../kit';
import { wispNodes } from '../network/calls';
import { wispPackages, wispSubscriber, wispSubscriberCreate, wispSubscribers } from './calls';

/**
 * Holds just the statuses that need a colour of their own. Any status not listed here is shown as
 * 'good' by statusPill, so a new status that means trouble must be added or it will look healthy.
 */
const INKS: Record<string, string> = {
  suspended_payment: 'bad',
  suspended_maintenance: 'warn',
  terminated: 'dim',
};

/**
 * The text comes from the status itself and the ink from the table above: 'terminated' gives
 * 'dim', while 'active' has no entry and falls back to 'good'.
 */
const statusPill = (status = ''): PillLook => ({
  text: titled(status),
  ink: INKS[status] ?? 'good',
});

/**
 * A price of 1500 reads "KSh 1,500/mo". The price may be undefined while a record lacks it, and is
 * then handed to money as it is.
 */
const monthly = (price?: number) => `${money(price)}/mo`;

/** Everybody, with what they owe. */
export function SubscriberListScreen({ go }: ScreenProps) {
  // The screen has its own search field, placed above the list, and turns the built-in one off
  // below; the term goes out with the request instead.
  const [wanted, searchField] = useSearch('Search by name or phone...');
  // Without a term the search key is left out altogether. With one, the loaded list is the answer
  // to that search, so the totals in the head describe the matches and not the whole register.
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
        // The id is enough, because the detail screen reads the record afresh and does not reuse
        // this row.
        onPress: () => go('subscriber', { id: one.id }),
      })}
    />
  );
}

/**
 * The raw word is what gets sent as connection_type; the titled form is for display.
 */
const CONNECTIONS = ['wireless', 'fibre', 'wifi'].map(value => ({ value, label: titled(value) }));

/**
 * Loads packages and nodes separately because they matter differently. A package is required, so
 * nothing can be saved until that list has arrived. A node is optional and "None" is always
 * offered, so a failed node list shows its error but does not block the form.
 */
export function NewSubscriberScreen({ goInstead }: ScreenProps) {
  const packages = useLoad(wispPackages);
  const nodes = useLoad(wispNodes);
  const { fields, typed, missing, form } = useFields({
    name: { label: 'Name *', kind: 'name', hint: 'Full name', need: true },
    phone: { label: 'Phone *', kind: 'phone', hint: '0712 345 678', need: true },
    package_id: {
      label: 'Package *',
      options: choicesOf(packages.data, one => monthly(one.monthly_price)),
      need: true,
    },
    node_id: {
      label: 'Node',
      options: [{ value: 0, label: 'None' }, ...choicesOf(nodes.data)],
      start: 0,
    },
    connection_type: { label: 'Connection Type', options: CONNECTIONS, start: 'wireless' },
    location: { label: 'Location', hint: 'e.g. Greenview Estate, Block C' },
    id_number: { label: 'ID Number', hint: 'Optional' },
    referral: { label: 'Referral', hint: 'Who referred them?' },
  });
  // Gets the form as well as the call, so the save is tied to these fields; its button props are
  // spread into FormButtons below.
  const save = useSave(wispSubscriberCreate, {
    form,
    refused: 'Failed to create subscriber',
    // The new id is known only from the answer, so the move to the detail page has to wait for
    // success.
    done: ({ id }) => goInstead('subscriber', { id }),
  });
  // Splits off the optional fields so that blanks can be sent as undefined, and node 0 ("None")
  // likewise. With just a name, a phone and package 1 filled in, the request holds those three
  // plus connection_type 'wireless', which stays among the needed ones because it starts with a
  // value.
  const { node_id, location, id_number, referral, ...needed } = typed;
  return (
    <Page title="New Subscriber">
      <LoadFailure load={packages} />
      <LoadFailure load={nodes} />
      {fields}
      <FormButtons
        label="Save Subscriber"
        onCancel={() => goInstead('subscribers')}
        {...save.button(
          !missing && {
            ...needed,
            node_id: node_id || undefined,
            location: location || undefined,
            id_number: id_number || undefined,
            referral: referral || undefined,
          },
        )}
      />
    </Page>
  );
}

/** All about one subscriber. */
export function SubscriberDetailScreen({ id, go }: ScreenProps & { id: number }) {
  // The id comes from the route and is also passed on to the package change screen.
  const subscriber = useLoad(wispSubscriber, { id }, { refused: 'Subscriber not found' });
  // The heading is drawn outside Loaded, so it must cope with having no data yet: the title falls
  // back to 'Subscriber', and no pill is drawn without a status, since statusPill would show a
  // missing one as 'good'.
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
              <Button label="Record Payment" onPress={() => go('record-payment')} />
              <Button label="Change Package" onPress={() => go('package-change', { id })} />
            </ButtonRow>
            {payments.length ? (
              <Rows
                label="Recent Payments"
                rows={payments.map(payment => ({
                  key: payment.id,
                  title: `${money(payment.amount)} via ${words(payment.method)}`,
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
                  title: `${words(type)} - ${serial_number}`,
                  lines: [words(condition)],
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
                  under: words(status),
                }))}
              />
            ) : null}
          </>
        )}
      </Loaded>
    </Page>
  );
}
