/*
 * Shows the customers as a searchable list and one customer in detail. The typed search text goes
 * to fieldCustomers as a parameter, so a new text asks for a new answer, and RecordList's own
 * search is switched off in its favour. A tap on a row hands only the id to CustomerDetail, which
 * loads that customer with fieldCustomer. From there a recent job opens its JobCard.
 */
import {
  callTo,
  Loaded,
  may,
  money,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useLoad,
  useSearch,
} from '../../../kit';
import { fieldCustomers } from '../calls';
import { fieldCustomer } from './calls';

/**
 * The debt line depends on total_owed: 250 gives a red "Owes" line under the job count, while 0
 * gives none.
 */
export function CustomersScreen({ go }: ScreenProps) {
  const [search, field] = useSearch('Search by name or phone...');
  return (
    <RecordList
      title="Customers"
      search={false}
      above={field}
      load={useLoad(fieldCustomers, { search })}
      rows={answer => answer.customers}
      empty="No customers found"
      row={({ id, name, phone, has_contract, total_jobs, total_owed }) => ({
        key: id,
        title: name,
        lines: [`${phone || 'No phone'}${has_contract ? ' - Contract' : ''}`],
        right: `${total_jobs} jobs`,
        rightTone: 'dim',
        under: total_owed > 0 ? `Owes ${money(total_owed)}` : undefined,
        underTone: 'bad',
        onPress: () => go('CustomerDetail', { customerId: id }),
      })}
    />
  );
}

/** One customer: where to find them, what they spent and what they owe. */
export function CustomerDetailScreen({
  go,
  me,
  customerId: id,
}: ScreenProps & { customerId: number }) {
  // The page title reads the loaded data itself because it stands outside Loaded, and says
  // "Customer" until a name is there. The label counts all jobs in the answer but ten at most are
  // listed, so 14 jobs give "Recent Jobs (14)" above ten rows.
  const customer = useLoad(fieldCustomer, { id });
  return (
    <Page title={customer.data?.name ?? 'Customer'}>
      <Loaded load={customer}>
        {({ phone, address, site_notes, total_jobs = 0, total_spent, total_owed, jobs = [] }) => (
          <>
            <Rows
              rows={[
                { over: 'Phone', title: phone || 'N/A', actions: callTo(phone) },
                { over: 'Address', title: address || 'N/A' },
                { over: 'Site Notes', title: site_notes || 'None' },
              ]}
            />
            <StatGrid
              stats={[
                { label: 'Jobs', value: total_jobs },
                may('business', me) && { label: 'Spent', value: money(total_spent), tone: 'good' },
                { label: 'Owed', value: money(total_owed), tone: 'bad' },
              ]}
            />
            <Rows
              label={`Recent Jobs (${jobs.length})`}
              rows={jobs.slice(0, 10).map(({ id, reference, service_name, actual_amount }) => ({
                key: id,
                title: `${reference} - ${service_name}`,
                right: money(actual_amount),
                rightTone: 'good',
                // Here id is the job's and hides the customer's id of the outer function.
                onPress: () => go('JobCard', { jobId: id }),
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
