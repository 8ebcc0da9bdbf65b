/*
 * Draws the client side of the retainer screens: the list, a form for a new client, and the
 * detail, terms and statement of a single one. A press on a list row passes its id on as clientId,
 * which the single-client screens hand to their calls as client_id. Loaded answers reach
 * RecordList or Loaded, whose callbacks turn them into rows, figures or a form. The detail screen
 * then sends the same clientId along to the follow-up screens behind its buttons. The fee helper
 * and CYCLES also feed the office forms, so a change to either shows there too.
 */
import {
  Button,
  ButtonRow,
  EntryForm,
  FormCard,
  FormPlace,
  formatDay,
  join,
  Lines,
  Loaded,
  money,
  Note,
  owedTone,
  Page,
  Pill,
  RecordList,
  type ScreenProps,
  StatGrid,
  useChoice,
  useLoad,
} from '../../kit';
import {
  retainerClient,
  retainerClientCreate,
  retainerClients,
  retainerStatement,
  retainerTerms,
} from './calls';
import { goodIf, invoiceRow, methodName, tenth, timeRow } from './looks';

interface ClientProps extends ScreenProps {
  /**
   * Required, unlike in the payment and invoice screens, because the loads here have nothing to
   * ask for without it. The name must match the key given to go, as in { clientId: id }.
   */
  clientId: number;
}

/** A stored 0 is an empty field. */
export const fee = <L extends string>(label: L, hint?: string) =>
  ({ label, hint, kind: 'whole', ifEmpty: 0, emptyIsUnset: true }) as const;

/**
 * A missing status becomes an empty string, so toUpperCase still works and the pill gets no text
 * and the bad tone. The match is exact and in lower case: 'current' gives CURRENT in the good
 * tone, while another word, or 'Current', gives the bad one.
 */
const standing = (status = '') => ({
  text: status.toUpperCase(),
  ink: goodIf(status === 'current'),
});

/** Who has a retainer, and how far it is used up. */
export const ClientsScreen = ({ go, link }: ScreenProps) => (
  <RecordList
    title="Clients"
    load={useLoad(retainerClients)}
    rows={answer => answer.clients}
    empty="No clients found"
    search={{ hint: 'Search clients...', texts: ({ name }) => [name], none: 'No clients found' }}
    action={<Button small label="+ Add" onPress={link('rt-new-client')} />}
    row={({ id, name, status, retainer_amount, ...month }) => {
      // The defaults keep "undefined" out of the row text and let the comparison below work on
      // numbers when a client has no hours yet.
      const { hours_included = 0, hours_this_month = 0 } = month;
      // Using up exactly the included hours is not over: 20 of 20 is OK. The raw figure is
      // compared, not the rounded one on screen, so 20.04 of 20 reads "20.0 hrs" and is still
      // OVER.
      const isOver = hours_this_month > hours_included;
      return {
        key: id,
        title: name,
        pill: standing(status),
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

/**
 * The keys under fields are the names of the values the create call works with, so renaming one
 * changes the request and not just the form. The two fee fields count as 0 when left empty,
 * whereas the overage rate has a usual value of 3000 instead. Closing leads to the client list
 * through goInstead.
 */
export const NewClientScreen = ({ goInstead }: ScreenProps) => (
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
          retainer_amount: fee('Monthly Retainer (KSh)', '50000'),
          hours_included: fee('Hours Included', '20'),
          overage_rate: { label: 'Overage Rate (KSh/hr)', kind: 'whole', usual: 3000 },
        }}
        call={retainerClientCreate}
        button="Create Client"
        onClose={() => goInstead('rt-clients')}
      />
    </FormCard>
  </Page>
);

/**
 * Keys are screen names, and each of those screens is opened with the clientId. Order matters: the
 * first action left after the link filter becomes the main button and the rest are secondary. If
 * 'rt-log-time' has no link, Record Payment moves up to index 0 and takes the main look.
 */
const ACTIONS = [
  { label: 'Log Time', key: 'rt-log-time' },
  { label: 'Record Payment', key: 'rt-record-payment' },
  { label: 'Generate Invoice', key: 'rt-generate-invoice' },
  { label: 'Statement', key: 'rt-client-statement' },
  { label: 'Edit Terms', key: 'rt-edit-terms' },
];

/** One client: the terms, the month, and all that was done, paid and billed. */
export function ClientDetailScreen({ clientId, go, link }: ClientProps) {
  const load = useLoad(retainerClient, { client_id: clientId });
  // Until an answer arrives there is no data, so client is undefined: the title falls back to
  // "Client", and the pill and the head are left out. An answer without a client takes the same
  // path.
  const { client } = load.data ?? {};
  // The hook gives the chosen key and the control that changes it. The control is placed at the
  // end of the head, and the key picks one of the three row lists below, so the keys here and
  // there must be the same.
  const [tab, tabs] = useChoice(
    'time',
    { time: 'Time', payments: 'Payments', invoices: 'Invoices' },
    'Show',
  );
  // The rows callback already builds finished row items, since entries, payments and invoices have
  // different shapes; that is why row passes its item through unchanged. Missing lists default to
  // empty ones, so map is never called on undefined. The month's figures come from profitability,
  // which may be absent, hence the optional access; its overage turns bad above 0, so exactly 0
  // keeps the plain look.
  return (
    <RecordList
      title={client?.name ?? 'Client'}
      action={client && <Pill {...standing(client.status)} />}
      load={load}
      rows={({ time_entries = [], payments = [], invoices = [] }) =>
        ({
          time: time_entries.map(entry => timeRow(entry, entry.category, entry.user)),
          payments: payments.map(one => ({
            key: one.id,
            title: money(one.amount),
            lines: [join(formatDay(one.date), one.reference || 'No ref', one.period)],
            right: methodName(one.method),
          })),
          invoices: invoices.map(one => invoiceRow(one)),
        })[tab]
      }
      empty={client ? undefined : 'Client not found'}
      head={({ profitability: month }) =>
        client ? (
          <>
            <Lines
              lines={[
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
                { label: 'Eff. Rate', value: money(month?.effective_rate) },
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

/**
 * Being const keeps the values as the literal types 'monthly' and 'quarterly' rather than plain
 * strings. A form that sets a start value must name one of these.
 */
export const CYCLES = [
  { value: 'monthly', label: 'Monthly' },
  { value: 'quarterly', label: 'Quarterly' },
] as const;

/**
 * Fills the form from the stored client, so it is built inside Loaded, once there is a record to
 * start from. The form has no field for the client itself, and entry therefore adds client_id to
 * what was typed before the call is made. The overage rate is a fee field here: emptying it means
 * 0, not the usual 3000 of the new client form.
 */
export const EditTermsScreen = ({ clientId, back }: ClientProps) => {
  // Kept in a variable because it is read twice: by the page line, where the name may still be
  // missing, and by Loaded.
  const load = useLoad(retainerClient, { client_id: clientId });
  return (
    <Page title="Edit Retainer Terms" line={load.data?.client?.name}>
      <Loaded load={load}>
        {({ client }) =>
          client ? (
            <FormCard>
              <FormPlace name={clientId} called={client.name}>
                <EntryForm
                  record={client}
                  fields={{
                    retainer_amount: fee('Monthly Retainer (KSh)'),
                    hours_included: fee('Hours Included'),
                    overage_rate: fee('Overage Rate (KSh/hr)'),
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
              </FormPlace>
            </FormCard>
          ) : (
            <Note>Client not found</Note>
          )
        }
      </Loaded>
    </Page>
  );
};

/**
 * Shows the total owed first and then one block per period. Month serves as the React key, so two
 * periods with the same month would clash. The overage line is spread in only when there is
 * something to show: an overage of 0 gives Billed, Paid and Balance, and one of 4500 adds a fourth
 * line before the balance.
 */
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
