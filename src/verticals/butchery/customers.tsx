/*
 * Keeps the credit customers: what they owe, who they are, and what they bought and paid. The list
 * of debts is filled out with details from the customer list, matched by id, and a debt opens a
 * form that records a payment. The customer list opens the same form for new and known customers,
 * and passes an id on to the statement screen. That screen can also start without an id and wait
 * until a customer is chosen.
 */
import {
  Choices,
  cents,
  EntryForm,
  join,
  Link,
  Loaded,
  may,
  money,
  Overpaid,
  owedTone,
  Page,
  RecordList,
  Rows,
  type ScreenProps,
  StatGrid,
  useChosen,
  useLoad,
  waysToPay,
  words,
} from '../../kit';
import {
  butcheryCustomerSave,
  butcheryCustomerStatement,
  butcheryCustomers,
  butcheryOwed,
  butcherySettle,
  CUSTOMER_TYPES,
  type Customer,
} from './calls';
import { customerChoices } from './looks';

/** Who owes what, and what they pay of it. */
export function OwedScreen({ me }: ScreenProps) {
  // The settle form starts at the whole debt: for someone who owes 1250 it offers 1250, and a
  // smaller sum can be typed for a part payment. Overpaid is given both the typed amount and the
  // debt, to compare them.
  const owed = useLoad(butcheryOwed);
  // Both the total and the settle form hang on this. The right is read from the call, so if it
  // changes there, the screen follows. The total in butcheryOwed is tied to a right of its own
  // under only, so the two have to be kept in step.
  const maySettle = may(butcherySettle.for, me);
  // They tell two of one name apart: no call takes a payment back.
  const known = useLoad(butcheryCustomers).data?.customers;
  // The empty object lets the debts be listed while the customers are still loading or when one is
  // not found. In the rows the debtor is spread after it, so the id and name from the debt answer
  // win.
  const whoIs = (id: number): Partial<Customer> => known?.find(one => one.id === id) ?? {};
  return (
    <RecordList
      title="Credit & Arrears"
      load={owed}
      rows={answer => answer.customers?.map(one => ({ ...whoIs(one.id), ...one }))}
      search={{
        hint: 'Search by name or phone',
        // The phone and business name come from the customer list, so they are undefined until
        // that is in, and until then just the name can match.
        texts: one => [one.name, one.business_name, one.phone],
      }}
      head={({ total, count }) => (
        <StatGrid
          stats={[
            maySettle && {
              label: 'Total Owed',
              value: money(total),
              sub: `${count ?? 0} customers`,
              tone: owedTone(total),
            },
          ]}
        />
      )}
      row={one => ({
        key: one.id,
        title: one.name,
        lines: [one.business_name, `Last: ${one.last_purchase || 'N/A'}`],
        right: money(one.owed),
        rightTone: 'bad',
      })}
      open={(one, close) =>
        maySettle && (
          <EntryForm
            title={`Settle — ${one.name}`}
            id={one.id}
            fields={{
              amount: {
                label: 'Amount',
                kind: 'amount',
                start: cents(one.owed),
                need: 'Enter the amount',
              },
              payment_method: {
                label: 'Payment',
                options: waysToPay('cash', 'mpesa'),
                start: 'cash',
              },
            }}
            call={butcherySettle}
            entry={typed => ({ customer_id: one.id, ...typed })}
            button="Settle"
            busyLabel="Settling..."
            done={(_, { amount }) => [`${money(amount)} from ${one.name} recorded`]}
            onClose={close}
          >
            {({ amount }) => <Overpaid amount={amount} owed={one.owed} />}
          </EntryForm>
        )
      }
    />
  );
}

/** Who may buy on credit. */
export function CustomersScreen({ go }: ScreenProps) {
  const customers = useLoad(butcheryCustomers);
  // Adding passes no customer, so the id is undefined and the entry counts as new. Editing sends
  // the known id along with the typed fields, since the form itself has no field for it.
  const form = (close: () => void, customer?: Customer) => (
    <EntryForm
      title={customer ? 'Edit Customer' : 'New Customer'}
      record={customer}
      fields={{
        name: { label: 'Name', kind: 'name', need: 'What is the customer called?' },
        phone: { label: 'Phone', kind: 'phone' },
        business_name: { label: 'Business name', kind: 'name' },
        customer_type: { label: 'Type', options: CUSTOMER_TYPES, start: 'walk_in' },
      }}
      call={butcheryCustomerSave}
      entry={typed => ({ id: customer?.id, ...typed })}
      button="Save"
      onClose={close}
    />
  );
  return (
    <RecordList
      title="Credit Customers"
      add={{ label: 'Add Customer', form }}
      load={customers}
      rows={answer => answer.customers}
      empty="No customers yet."
      search={{
        hint: 'Search by name or phone',
        // These texts come with the customer itself, so unlike on the debts screen no second list
        // has to be in before a phone number can match.
        texts: one => [one.name, one.business_name, one.phone],
      }}
      row={({ id, name, business_name, customer_type, phone, balance }) => ({
        key: id,
        title: name,
        lines: [join(business_name || words(customer_type), phone || 'No phone')],
        right: money(balance),
        rightTone: owedTone(balance),
      })}
      open={(customer, close) => (
        <>
          <Link
            label="Customer Statement"
            onPress={() => go('customer-statement', { id: customer.id })}
          />
          {form(close, customer)}
        </>
      )}
    />
  );
}

/** What one customer bought on credit and has paid. */
export function CustomerStatementScreen({ id: first }: { id?: number }) {
  const customers = useLoad(butcheryCustomers);
  // Opened from a customer, the screen starts on the id that was passed on. Opened without one, it
  // starts with none, and the choice below sets it.
  const [id, choose] = useChosen(first);
  // Without an id there is nothing to ask for, so null is passed in place of a request. The list
  // of customers above loads on its own, so one can be picked before any statement exists.
  const statement = useLoad(butcheryCustomerStatement, id ? { id } : null);
  return (
    <Page title="Customer Statement">
      <Loaded load={customers}>
        {({ customers: list }) => (
          <Choices label="Customer" options={customerChoices(list)} value={id} onChange={choose} />
        )}
      </Loaded>
      <Loaded load={statement}>
        {({ customer, purchases = [], payments = [] }) => (
          <>
            <StatGrid
              label={customer?.name}
              stats={[
                {
                  label: 'Balance',
                  value: money(customer?.balance),
                  tone: owedTone(customer?.balance),
                },
              ]}
            />
            <Rows
              label="Purchases"
              rows={purchases.map(({ cut, weight_kg, amount }) => ({
                title: `${cut} · ${weight_kg}kg`,
                right: money(amount),
                rightTone: 'bad',
              }))}
            />
            <Rows
              label="Payments"
              rows={payments.map(({ method, reference, amount }) => ({
                title: `${words(method)} · ${reference || 'N/A'}`,
                right: money(amount),
                rightTone: 'good',
              }))}
            />
          </>
        )}
      </Loaded>
    </Page>
  );
}
