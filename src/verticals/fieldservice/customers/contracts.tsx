/*
 * Shows contracts as a list, as templates and one at a time, and the visits that are due. The list
 * and the templates ask the same call and draw the same row, but only the list adds a press that
 * opens the detail screen with the contract's id. The detail screen then loads that contract
 * afresh, with its visits and invoices, and does not reuse the row.
 */
import {
  Lines,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  titled,
  tw,
  useLoad,
  words,
} from '../../../kit';
import { type Contract, fieldContract, fieldContracts, fieldVisitsDue } from './calls';

/**
 * Gives the tone for a contract's state. A state that is not named here falls back to 'dim' in
 * contractRow, so a new one still shows, only without emphasis.
 */
const STANDING: Record<string, string> = { active: 'good', suspended: 'warn' };

/**
 * Holds what both lists have in common and leaves out any press, so that each screen decides for
 * itself whether a row leads somewhere.
 */
const contractRow = ({ id, name, customer_name, cycle, amount, state }: Contract) => ({
  key: id,
  title: name,
  lines: [`${customer_name} - ${words(cycle)}`],
  right: money(amount),
  rightTone: 'good',
  under: titled(state),
  underTone: STANDING[state] ?? 'dim',
});

/**
 * The count of active contracts is there for everybody, while the monthly revenue needs the
 * business right. Without it the second entry is false and not a figure.
 */
export const ContractsScreen = ({ go, me }: ScreenProps) => (
  <RecordList
    title="Contracts"
    load={useLoad(fieldContracts)}
    rows={answer => answer.contracts}
    empty="No contracts yet"
    head={({ active_count = 0, monthly_revenue }) => (
      <StatGrid
        stats={[
          { label: 'Active', value: active_count },
          may('business', me) && {
            label: 'Monthly',
            value: money(monthly_revenue),
            tone: 'good',
          },
        ]}
      />
    )}
    row={contract => ({
      ...contractRow(contract),
      onPress: () => go('ContractDetail', { contractId: contract.id }),
    })}
  />
);

/**
 * Reads all contracts the call returns and does not filter by state. The rows are for looking at
 * only, since no press is added.
 */
export const ContractTemplatesScreen = () => (
  <RecordList
    title="Contract Templates"
    line="Active contracts serve as templates for new ones"
    load={useLoad(fieldContracts)}
    rows={answer => answer.contracts}
    empty="No contracts yet."
    row={contractRow}
  />
);

/** What a contract promises, and what came of it. */
export function ContractDetailScreen({ contractId: id }: { contractId: number }) {
  // The title comes from this load as well, so it reads "Contract" until the name has arrived.
  const contract = useLoad(fieldContract, { id });
  // The three lists default to empty, so a contract without visits shows "Visits (0)" and does not
  // fail on the count. The services are joined into one note, as in "Cleaning, Repair".
  return (
    <Page title={contract.data?.name ?? 'Contract'}>
      <Loaded load={contract}>
        {({ service_names = [], visits = [], invoices = [], ...one }) => (
          <>
            <Lines
              lines={[
                { label: 'Customer', value: one.customer_name ?? '' },
                {
                  label: 'Amount',
                  value: `${money(one.amount)} / ${words(one.cycle)}`,
                  tone: 'good',
                },
                { label: 'Billing Day', value: one.billing_day ?? '' },
                { label: 'State', value: words(one.state) },
                { label: 'Services', value: '', note: service_names.join(', ') },
              ]}
            />
            <Rows
              label={`Visits (${visits.length})`}
              rows={visits.map(({ id, scheduled_date, state }) => ({
                key: id,
                title: scheduled_date,
                under: titled(state),
              }))}
            />
            <Rows
              label={`Invoices (${invoices.length})`}
              rows={invoices.map(({ id, amount, state }) => ({
                key: id,
                title: money(amount),
                under: titled(state),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/**
 * The line above the list counts the same visits that the rows show, and an answer without any
 * list counts as 0. The week itself is not worked out here: whatever the call returns is shown as
 * due.
 */
export const DueVisitsScreen = () => (
  <RecordList
    title="Due Visits"
    line={({ visits = [] }) => `${visits.length} visits due this week`}
    load={useLoad(fieldVisitsDue)}
    rows={answer => answer.visits}
    empty="No visits due this week"
    row={({ id, contract_name, customer_name, scheduled_date }) => ({
      key: id,
      title: contract_name,
      lines: [customer_name],
      right: scheduled_date,
      rightTone: tw.blue600,
    })}
  />
);
