import {
  Button,
  choicesOf,
  EntryForm,
  type FormProps,
  humanize,
  Lines,
  Loaded,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  tw,
  useLoad,
  useSave,
} from '../../../kit';
import { fieldCustomers, fieldServices } from '../calls';
import {
  type Contract,
  CYCLES,
  fieldContract,
  fieldContractSave,
  fieldContractState,
  fieldContracts,
  fieldVisitJob,
  fieldVisitsDue,
} from './calls';

const STANDING: Record<string, string> = { active: 'good', suspended: 'warn' };

const contractRow = ({ id, name, customer_name, cycle, amount, state }: Contract) => ({
  key: id,
  title: name,
  lines: [`${customer_name} - ${cycle}`],
  right: money(amount),
  rightTone: 'good',
  under: humanize(state),
  underTone: STANDING[state] ?? 'dim',
});

export function ContractsScreen({ go }: ScreenProps) {
  const contracts = useLoad(fieldContracts);
  return (
    <RecordList
      title="Contracts"
      add={{
        label: 'New contract',
        form: close => <ContractForm onClose={close} />,
      }}
      load={contracts}
      rows={answer => answer.contracts}
      empty="No contracts yet"
      head={({ active_count = 0, monthly_revenue }) => (
        <StatGrid
          stats={[
            { label: 'Active', value: active_count },
            { label: 'Monthly', value: money(monthly_revenue), tone: 'good' },
          ]}
        />
      )}
      row={contract => ({
        ...contractRow(contract),
        onPress: () => go('ContractDetail', { contractId: contract.id }),
      })}
    />
  );
}

function ContractForm(form: FormProps) {
  const customers = useLoad(fieldCustomers, {});
  const services = useLoad(fieldServices);
  return (
    <Loaded load={customers}>
      {({ customers }) => (
        <Loaded load={services}>
          {({ services }) => (
            <EntryForm
              {...form}
              title="New contract"
              fields={{
                name: { label: 'Name', hint: 'e.g. Hotel pumps', need: 'What is it called?' },
                customer_id: {
                  label: 'Customer',
                  options: choicesOf(customers),
                  need: 'Who is it with?',
                  about: true,
                },
                service_id: {
                  label: 'Service',
                  options: choicesOf(services),
                  need: 'Select a service',
                },
                amount: {
                  label: 'Amount for each visit (KSh)',
                  kind: 'amount',
                  need: 'Enter the amount',
                },
                cycle: { label: 'Visits', options: CYCLES, start: 'monthly' },
                first_visit: {
                  label: 'First visit',
                  kind: 'day',
                  need: 'When is the first visit?',
                },
              }}
              call={fieldContractSave}
              button="Save contract"
            />
          )}
        </Loaded>
      )}
    </Loaded>
  );
}

export const ContractTemplatesScreen = () => (
  <RecordList
    title="Contract Templates"
    line="Active contracts serve as templates for new ones"
    load={useLoad(fieldContracts)}
    rows={answer => answer.contracts}
    empty="No contracts yet. Create one from the Contracts screen."
    row={contractRow}
  />
);

/** What a contract promises, and what came of it. */
export function ContractDetailScreen({ contractId: id }: { contractId: number }) {
  const contract = useLoad(fieldContract, { id });
  const change = useSave(fieldContractState);
  return (
    <Page title={contract.data?.name ?? 'Contract'}>
      <Loaded load={contract}>
        {({ service_names = [], visits = [], invoices = [], ...one }) => (
          <>
            <Lines
              lines={[
                { label: 'Customer', value: one.customer_name ?? '' },
                { label: 'Amount', value: `${money(one.amount)} / ${one.cycle}`, tone: 'good' },
                { label: 'Billing Day', value: one.billing_day ?? '' },
                { label: 'State', value: one.state ?? '' },
                { label: 'Services', value: '', note: service_names.join(', ') },
              ]}
            />
            <Button
              secondary
              label={one.state === 'active' ? 'Suspend' : 'Resume'}
              {...change.button({ id, state: one.state === 'active' ? 'suspended' : 'active' }, id)}
            />
            <Rows
              label={`Visits (${visits.length})`}
              rows={visits.map(({ id, scheduled_date, state }) => ({
                key: id,
                title: scheduled_date,
                under: humanize(state),
              }))}
            />
            <Rows
              label={`Invoices (${invoices.length})`}
              rows={invoices.map(({ id, amount, state }) => ({
                key: id,
                title: money(amount),
                under: humanize(state),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}

/** The visits of this week: each is made into one job. */
export function DueVisitsScreen({ go }: ScreenProps) {
  const visits = useLoad(fieldVisitsDue);
  const make = useSave(fieldVisitJob, {
    done: ({ job_id }) => go('JobCard', { jobId: job_id }),
  });
  return (
    <RecordList
      title="Due Visits"
      line={({ visits = [] }) => `${visits.length} visits due this week`}
      load={visits}
      rows={answer => answer.visits}
      empty="No visits due this week"
      row={({ id, contract_name, customer_name, scheduled_date }) => ({
        key: id,
        title: contract_name,
        lines: [customer_name],
        right: scheduled_date,
        rightTone: tw.blue600,
        actions: [{ label: 'Make job', ...make.button({ id }, id) }],
      })}
    />
  );
}
