import {
  Button,
  ButtonRow,
  EntryForm,
  FormCard,
  formatDay,
  Lines,
  Loaded,
  may,
  money,
  Note,
  owedTone,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  useChoice,
  useLoad,
} from '../../kit';
import {
  METHODS,
  retainerClient,
  retainerClientCreate,
  retainerClients,
  retainerStatement,
  retainerTerms,
} from './calls';
import { goodIf, invoiceRow, paymentRow, tenth, timeRow } from './looks';

interface ClientProps extends ScreenProps {
  clientId: number;
}

const FEES = {
  retainer_amount: { label: 'Monthly Retainer (KSh)', kind: 'whole', hint: '50000', ifEmpty: 0 },
  hours_included: { label: 'Hours Included', kind: 'whole', hint: '20', ifEmpty: 0 },
} as const;

/** Who has a retainer, and how far it is used up. */
export const ClientsScreen = ({ go, link }: ScreenProps) => (
  <RecordList
    title="Clients"
    load={useLoad(retainerClients)}
    rows={answer => answer.clients}
    empty="No clients found"
    search={{ hint: 'Search clients...', texts: ({ name }) => [name], none: 'No clients found' }}
    action={<Button small label="+ Add" onPress={link('rt-new-client')} />}
    row={({ id, name, status = '', retainer_amount, ...month }) => {
      const { hours_included = 0, hours_this_month = 0 } = month;
      const isOver = hours_this_month > hours_included;
      return {
        key: id,
        title: name,
        pill: { text: status.toUpperCase(), ink: goodIf(status === 'current') },
        lines: [
          `${money(retainer_amount)}/mo | ${hours_included} hrs included`,
          `${tenth(hours_this_month)} hrs this month`,
        ],
        right: isOver ? 'OVER' : 'OK',
        rightTone: goodIf(!isOver),
        onPress: () => go('rt-client-detail', { clientId: id }),
      };
    }}
  />
);

export const NewClientScreen = ({ back }: ScreenProps) => (
  <Page title="New Client">
    <FormCard>
      <EntryForm
        fields={{
          name: {
            label: 'Client Name *',
            kind: 'name',
            hint: 'e.g. Acacia Traders Ltd',
            need: 'Client name is required',
          },
          contact_person: { label: 'Contact Person', kind: 'name', hint: 'Primary contact' },
          phone: { label: 'Phone', kind: 'phone', hint: '07...' },
          email: { label: 'Email', kind: 'email', hint: 'info@example.com' },
          ...FEES,
          overage_rate: { label: 'Overage Rate (KSh/hr)', kind: 'whole', usual: 3000 },
        }}
        call={retainerClientCreate}
        button="Create Client"
        done={(_, { name }) => ['Client created', name]}
        onClose={back}
      />
    </FormCard>
  </Page>
);

const ACTIONS = [
  { label: 'Log Time', key: 'rt-log-time' },
  { label: 'Record Payment', key: 'rt-record-payment' },
  { label: 'Generate Invoice', key: 'rt-generate-invoice' },
  { label: 'Statement', key: 'rt-client-statement' },
  { label: 'Edit Terms', key: 'rt-edit-terms' },
];

/** One client: the terms, the month, and all that was done, paid and billed. */
export function ClientDetailScreen({ clientId, go, link, me }: ClientProps) {
  const load = useLoad(retainerClient, { client_id: clientId });
  const [tab, tabs] = useChoice(
    'time',
    { time: 'Time', payments: 'Payments', invoices: 'Invoices' },
    'Show',
  );
  return (
    <RecordList
      title={load.data?.client?.name ?? 'Client'}
      load={load}
      rows={({ time_entries = [], payments = [], invoices = [] }) =>
        ({
          time: time_entries.map(entry => timeRow(entry, entry.user)),
          payments: payments.map(one =>
            paymentRow(one, formatDay(one.date), METHODS[one.method] ?? one.method),
          ),
          invoices: invoices.map(one => invoiceRow(one)),
        })[tab]
      }
      empty={load.data?.client ? 'Nothing yet' : 'Client not found'}
      head={({ client, profitability: month }) =>
        client ? (
          <>
            <Lines
              lines={[
                {
                  label: 'Status',
                  value: client.status,
                  tone: goodIf(client.status === 'current'),
                },
                { label: 'Contact', value: client.contact_person || '—' },
                { label: 'Phone', value: client.phone || '—' },
                { label: 'Email', value: client.email || '—' },
                { label: 'Retainer', value: `${money(client.retainer_amount)}/mo` },
                { label: 'Hours Included', value: `${client.hours_included} hrs` },
                { label: 'Overage Rate', value: `${money(client.overage_rate)}/hr` },
              ]}
            />
            <StatGrid
              label="This Month"
              stats={[
                { label: 'Hours Logged', value: tenth(month?.hours_this_month) },
                { label: 'Included', value: month?.hours_included ?? 0 },
                {
                  label: 'Overage',
                  value: tenth(month?.overage_hours),
                  tone: (month?.overage_hours ?? 0) > 0 ? 'bad' : undefined,
                },
                may('business', me) && {
                  label: 'Eff. Rate',
                  value: money(month?.effective_rate),
                },
              ]}
            />
            <ButtonRow>
              {ACTIONS.filter(({ key }) => link(key)).map(({ label, key }, i) => (
                <Button
                  key={key}
                  secondary={i > 0}
                  label={label}
                  onPress={() => go(key, { clientId })}
                />
              ))}
            </ButtonRow>
            {tabs}
          </>
        ) : null
      }
      row={item => item}
    />
  );
}

export const CYCLES = [
  { value: 'monthly', label: 'Monthly' },
  { value: 'quarterly', label: 'Quarterly' },
] as const;

export const EditTermsScreen = ({ clientId, back }: ClientProps) => {
  const load = useLoad(retainerClient, { client_id: clientId });
  return (
    <Page title="Edit Retainer Terms" line={load.data?.client?.name}>
      <Loaded load={load}>
        {({ client }) =>
          client ? (
            <FormCard>
              <EntryForm
                record={client}
                fields={{
                  ...FEES,
                  overage_rate: { label: 'Overage Rate (KSh/hr)', kind: 'whole', ifEmpty: 0 },
                  billing_cycle: { label: 'Billing Cycle', options: CYCLES, start: 'monthly' },
                  cycle_start_day: { label: 'Cycle Start Day (1-28)', kind: 'whole', usual: 1 },
                  grace_days: { label: 'Grace Days', kind: 'whole', usual: 7 },
                }}
                call={retainerTerms}
                entry={typed => ({ ...typed, client_id: clientId })}
                button="Save Terms"
                done={() => ['Saved', 'Retainer terms updated']}
                onClose={back}
              />
            </FormCard>
          ) : (
            <Note>Client not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
};

export const StatementScreen = ({ clientId }: ClientProps) => {
  const load = useLoad(retainerStatement, { client_id: clientId });
  return (
    <Page title="Statement" line={load.data?.client?.name}>
      <Loaded load={load}>
        {({ total_owed = 0, periods = [] }) => (
          <>
            <StatGrid
              stats={[
                {
                  label: 'Total Outstanding',
                  value: money(total_owed),
                  tone: owedTone(total_owed),
                },
              ]}
            />
            {periods.map(({ month, billed, paid, overage = 0, balance = 0 }) => (
              <Lines
                key={month}
                label={month}
                lines={[
                  { label: 'Billed', value: money(billed) },
                  { label: 'Paid', value: money(paid), tone: 'good' },
                  ...(overage > 0 ? [{ label: 'Overage', value: money(overage) }] : []),
                  {
                    label: 'Balance',
                    value: money(balance),
                    strong: true,
                    tone: owedTone(balance),
                  },
                ]}
              />
            ))}
          </>
        )}
      </Loaded>
    </Page>
  );
};
