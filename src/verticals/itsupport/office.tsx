/*
 * Shows the office side of the IT support work: revenue, SLA figures, profit and loss, the service
 * catalogue and some plain name lists. Apart from the business profile, which is a fixed note, the
 * screens start their request with useLoad and hand it to RecordList or Loaded, whose callbacks
 * pick and format the fields of the answer. The figures and percentages are shown as the server
 * sent them. itServicesManage has two uses: with an empty object it reads the catalogue, and with
 * the action 'create' it adds a service.
 */
import {
  EntryForm,
  Lines,
  type Load,
  Loaded,
  may,
  Note,
  Page,
  RecordList,
  type ScreenProps,
  StatGrid,
  signTone,
  tw,
  useLoad,
  wholeMoney,
} from '../../kit';
import {
  itContracts,
  itInvoices,
  itPayments,
  itPnl,
  itRevenueClient,
  itRevenueService,
  itServicesManage,
  itSla,
  itSlaTemplates,
  itTechnicians,
  type Named,
} from './calls';
import { dash } from './looks';

/** What each client brought in. */
export const RevenueByClientScreen = () => (
  <RecordList
    title="Revenue by Client"
    line={({ total }) => (total ? `${wholeMoney(total)} total` : '')}
    load={useLoad(itRevenueClient)}
    rows={({ clients }) => clients}
    empty="No revenue data"
    search={{ hint: 'Search a client...', texts: ({ name }) => [name] }}
    row={({ name, revenue, tickets, pct }) => ({
      title: name,
      lines: [dash(`${tickets} tickets`, `${pct}%`)],
      right: wholeMoney(revenue),
    })}
  />
);

/** What each service brought in. */
export const RevenueByServiceScreen = () => (
  <RecordList
    title="Revenue by Service"
    load={useLoad(itRevenueService)}
    rows={({ services }) => services}
    empty="No data"
    row={({ name, revenue, count, pct }) => ({
      title: name,
      lines: [dash(`${count} jobs`, `${pct}%`)],
      right: wholeMoney(revenue),
    })}
  />
);

/** How often the promised times were kept. */
export const SlaComplianceScreen = () => (
  <Page title="SLA Compliance">
    <Loaded load={useLoad(itSla)}>
      {({ total = 0, response_pct, resolution_pct }) => (
        <StatGrid
          stats={[
            { label: 'Resolved', value: total },
            { label: 'Response Met', value: `${response_pct}%`, tone: 'good' },
            { label: 'Resolution Met', value: `${resolution_pct}%`, tone: tw.blue700 },
          ]}
        />
      )}
    </Loaded>
  </Page>
);

/**
 * Net is the server's own figure and is not worked out from the rows above it. It falls back to 0
 * when absent, so that signTone has a number to judge. Parts cost is put in brackets as a cost,
 * and its sign is left as it came.
 */
export const PnlScreen = () => (
  <Page title="Profit & Loss">
    <Loaded load={useLoad(itPnl)}>
      {({ revenue, contract_revenue, walkin_revenue, parts_cost, net = 0 }) => (
        <Lines
          lines={[
            { label: 'Revenue', value: wholeMoney(revenue), strong: true },
            { label: 'Contract revenue', value: wholeMoney(contract_revenue), tone: 'dim' },
            { label: 'Walk-in revenue', value: wholeMoney(walkin_revenue), tone: 'dim' },
            {
              label: 'Parts cost',
              value: `(${wholeMoney(parts_cost)})`,
              tone: 'bad',
              strong: true,
            },
            { label: 'Net', value: wholeMoney(net), tone: signTone(net), strong: true },
          ]}
        />
      )}
    </Loaded>
  </Page>
);

/** What the desk does, and for how much. */
export const ServiceCatalogueScreen = ({ me }: ScreenProps) => (
  <RecordList
    title="Service Catalogue"
    load={useLoad(itServicesManage, {})}
    rows={({ services }) => services}
    search={{ hint: 'Search a service...', texts: ({ name }) => [name] }}
    add={
      may('business', me) && {
        label: '+ Add',
        // The button and this form exist only for someone who may act at the 'business' level.
        // Typing "Screen repair" and 1500 sends { action: 'create', name: 'Screen repair',
        // default_price: 1500 }. The typed values are spread after the action, so a field that was
        // itself called action would replace it.
        form: onClose => (
          <EntryForm
            onClose={onClose}
            fields={{
              name: { label: 'Service name', need: true },
              default_price: { label: 'Price (KSh)', kind: 'amount', ifEmpty: 0 },
            }}
            call={itServicesManage}
            entry={typed => ({ action: 'create', ...typed })}
            button="Add Service"
            busyLabel="Adding..."
            refused="Could not add service"
            done={() => ['Service Added']}
          />
        ),
      }
    }
    row={({ id, name, default_price, category, estimated_hours }) => ({
      key: id,
      title: name,
      lines: [dash(category, `${estimated_hours}h est`)],
      right: wholeMoney(default_price),
    })}
  />
);

/** A list of names. */
const NameList = ({ title, load }: { title: string; load: Load<Named[]> }) => (
  <RecordList
    title={title}
    load={load}
    empty="No data"
    search={{ hint: 'Search...', texts: ({ name, client_name }) => [name, client_name] }}
    row={({ name, client_name }) => ({ title: name || client_name || 'Item' })}
  />
);

/**
 * An invoice without a name is listed under its client_name, and under 'Item' when it has neither.
 */
export const AllInvoicesScreen = () => <NameList title="All Invoices" load={useLoad(itInvoices)} />;
export const PaymentsScreen = () => (
  <NameList title="Payments Received" load={useLoad(itPayments)} />
);
/**
 * The answer is already an array, so NameList needs no rows callback to pick the list out of it.
 */
export const SlaTemplatesScreen = () => (
  <NameList title="SLA Templates" load={useLoad(itSlaTemplates)} />
);
/**
 * The request is started here and not inside NameList, so the name lists share their row and
 * search rules while each keeps its own call.
 */
export const ContractTemplatesScreen = () => (
  <NameList title="Contract Templates" load={useLoad(itContracts)} />
);

/**
 * TechniciansScreen uses the same call, so a change to the shape of its answer touches both
 * screens.
 */
export const StaffRolesScreen = () => (
  <NameList title="Staff & Roles" load={useLoad(itTechnicians)} />
);

export const BusinessProfileScreen = () => (
  <Page title="Business Profile">
    <Note>
      The name, location, logo and receipt header of the business are not set on this screen. They
      belong to your Pelivox account.
    </Note>
  </Page>
);
