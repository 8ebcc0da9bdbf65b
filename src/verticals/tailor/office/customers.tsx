/*
 * Three pieces of the customer side: a search through past orders, a list of corporate accounts,
 * and the form that adds or edits such an account. The history loads the orders once and filters
 * them in memory, so typing changes only which rows and totals are shown. In the accounts list one
 * helper opens the same form for a new and for an existing account; whether an account is handed
 * over decides the title, the id that is sent and the closing message.
 */
import {
  EntryForm,
  type FormProps,
  join,
  matches,
  may,
  RecordList,
  type ScreenProps,
  StatGrid,
  sum,
  useLoad,
  useSearch,
  wholeMoney,
} from '../../../kit';
import { type Order, owedOn, promisedDay, stageLabel, tailorOrders } from '../orders';
import { type Corporate, tailorCorporateSave, tailorCorporates } from './calls';

/** Finds what somebody had made before. */
export function HistoryScreen({ me }: ScreenProps) {
  // The empty filter names no status, so collected orders come along with open ones, which a
  // history needs.
  const orders = useLoad(tailorOrders, {});
  const [wanted, searchField] = useSearch('Search by phone or name');
  // With nothing typed this gives no rows rather than all of them, so the screen opens on the hint
  // to enter a phone number or a name. The rows and the figures above them both go through here
  // and therefore cover the same jobs.
  const found = (list: readonly Order[]) =>
    wanted ? list.filter(order => matches(wanted, order.customer_phone, order.customer_name)) : [];
  // A job reads "paid" when it has a price and nothing is left to pay: 3,000 quoted, 1,000 deposit
  // and 2,000 balance leave 0, even if the stored status still says "deposit". The price is tested
  // first because an order without one also owes 0, and that one keeps its stored status.
  return (
    <RecordList
      title="Job history"
      search={false}
      above={searchField}
      load={orders}
      rows={found}
      head={list => {
        // An empty result has no first job, so the figures vanish instead of showing zeros. Two
        // matches at 1,500 and 2,000 give 2 jobs and 3,500 spent; the sum is left out for those
        // whom `may('day', me)` turns down.
        const jobs = found(list);
        return jobs[0] ? (
          <StatGrid
            stats={[
              { label: 'Customer', value: jobs[0].customer_name },
              { label: 'Total jobs', value: jobs.length },
              may('day', me) && {
                label: 'Total spent',
                value: wholeMoney(sum(jobs, ({ quoted_price }) => quoted_price)),
              },
            ]}
          />
        ) : null;
      }}
      empty={
        wanted
          ? `No jobs found for "${wanted}"`
          : 'Enter a phone number or name to find job history'
      }
      row={order => ({
        key: order.id,
        title: order.order_number,
        lines: [
          join(order.customer_name, order.customer_phone),
          order.description,
          join(
            order.quoted_price > 0 && wholeMoney(order.quoted_price),
            // The status is still that of the day on which it was taken in.
            order.quoted_price > 0 && owedOn(order) <= 0 ? 'paid' : order.payment_status,
            promisedDay(order) && `Due ${promisedDay(order)}`,
          ),
        ],
        right: stageLabel(order.status),
      })}
    />
  );
}

/** Companies and schools that order in bulk. */
export function AccountsScreen() {
  const accounts = useLoad(tailorCorporates);
  // `close` comes first because the add button calls this without an account, while opening a row
  // passes one.
  const form = (close: () => void, account?: Corporate) => (
    <AccountForm account={account} onClose={close} />
  );
  return (
    <RecordList
      title="Corporate accounts"
      add={{ label: '+ Add account', form }}
      load={accounts}
      empty="No corporate accounts yet"
      search={{
        hint: 'Search by name or phone',
        texts: account => [account.name, account.contact_name, account.contact_phone],
      }}
      row={account => ({
        key: account.id,
        title: account.name,
        lines: [
          account.typical_order,
          account.contact_name && join(account.contact_name, account.contact_phone),
        ],
        right: account.bulk_discount_pct > 0 ? `${account.bulk_discount_pct}% discount` : undefined,
        rightTone: 'good',
      })}
      open={(account, close) => form(close, account)}
    />
  );
}

/**
 * A new account goes out with `corporate_id` 0, an existing one with its own id. A discount left
 * empty counts as 0, and the list shows a discount only when it is above 0.
 */
function AccountForm({ account, ...form }: FormProps & { account?: Corporate }) {
  return (
    <EntryForm
      {...form}
      title={account ? 'Edit account' : 'New corporate account'}
      record={account}
      fields={{
        name: { label: 'Company / school name', need: true },
        contact_name: { label: 'Contact person', kind: 'name' },
        contact_phone: { label: 'Phone', kind: 'phone' },
        typical_order: { label: 'Typical order', hint: 'e.g. 40 uniform sets' },
        bulk_discount_pct: {
          label: 'Bulk discount',
          kind: 'quantity',
          after: '%',
          ifEmpty: 0,
          emptyIsUnset: true,
        },
      }}
      call={tailorCorporateSave}
      entry={typed => ({ ...typed, corporate_id: account?.id ?? 0 })}
      button="Save account"
      done={({ name }) => [`${name} ${account ? 'updated' : 'saved'}`]}
    />
  );
}
