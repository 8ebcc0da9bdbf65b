/*
 * Draws the screens that issue containers, take them back and report damage or loss, all through
 * one shared form. Each screen hands MovementForm a call, its wording and the extra fields to
 * send. The form keeps what is entered in one draft and works out from it the checked count, the
 * deposit and the request. While no customer is chosen, CustomerPicker finds or adds one and hands
 * it up to that draft.
 */
import type { ReactNode } from 'react';
import type { Call } from '../../api/call';
import {
  Button,
  type Choice,
  Choices,
  cents,
  EntryForm,
  Field,
  FormCard,
  isValid,
  Link,
  Loaded,
  money,
  Note,
  Page,
  Picker,
  readWhole,
  said,
  Tip,
  tw,
  useDraft,
  useLoad,
  useOpenHere,
  useSave,
  useSearch,
} from '../../kit';
import {
  type Borrower,
  type ContainerType,
  type Customer,
  containerCustomer,
  containerCustomers,
  containerDamage,
  containerIssue,
  containerReturn,
  containerSaveCustomer,
  containerTypes,
  type Method,
  type Move,
} from './calls';

/** Lends containers to a customer against a deposit. */
export function IssueContainerScreen() {
  // The cast widens Kind to all of Method. A bare 'cash' would narrow it to that one word and
  // leave Mpesa and Credit outside the type.
  return (
    <MovementForm
      title="Issue Containers"
      call={containerIssue}
      start={'cash' as Method}
      more={payment_method => ({ payment_method })}
      button={() => ['Issue', 'Issuing...']}
      refused="Issue failed"
      most={99}
      canAdd
      customerRow={({ name, phone, containers_held }) => ({
        label: name,
        sub: `${phone} - Holding ${containers_held}`,
      })}
      typeChip={({ name, deposit_value }) => ({ label: name, sub: `KSh ${deposit_value}` })}
      money="Deposit"
      done={({ amount }, what, customer) => [
        'Issued',
        `${what} to ${customer} -- ${money(amount)} deposit`,
      ]}
      below={method => (
        <Choices
          label="Payment Method"
          options={[
            { value: 'cash', label: 'Cash' },
            { value: 'mpesa', label: 'Mpesa' },
            { value: 'credit', label: 'Credit' },
          ]}
          {...method}
        />
      )}
    />
  );
}

/** Takes containers back, and pays back what was paid for them. */
export function ReturnContainerScreen() {
  // Neither above nor below is given, so nothing here can change the kind: each return is sent
  // with 'cash' as its payment method.
  return (
    <MovementForm
      title="Return Containers"
      call={containerReturn}
      start="cash"
      more={payment_method => ({ payment_method })}
      button={() => ['Return', 'Returning...']}
      refused="Return failed"
      most={99}
      customerRow={({ name, phone, containers_held }) => ({
        label: `${name} (${containers_held} held)`,
        sub: phone,
      })}
      typeChip={({ name, deposit_value }) => ({ label: `${name} - KSh ${deposit_value}` })}
      money="Refund"
      done={({ amount }, what, customer) => [
        'Returned',
        `${what} from ${customer} -- ${money(amount)} refunded`,
      ]}
    />
  );
}

/** Writes down what came to harm while a customer had it. */
export function DamageScreen() {
  // Without most the count has no upper limit, and without money no deposit tip appears. The
  // chosen action names the button too, so 'lost' gives 'Report lost'.
  return (
    <MovementForm
      title="Report Damage / Loss"
      call={containerDamage}
      start={'damaged' as 'damaged' | 'lost'}
      more={(action, notes) => ({ action, notes })}
      button={action => [`Report ${action}`, 'Reporting...']}
      refused="Report failed"
      above={action => (
        <Choices
          label="What happened"
          options={[
            { value: 'damaged', label: 'Damaged', fill: tw.indigo600 },
            { value: 'lost', label: 'Lost', fill: 'bad' },
          ]}
          {...action}
        />
      )}
      search="Search customer"
      customerRow={({ name, phone }) => ({ label: name, sub: phone })}
      typeChip={({ name }) => ({ label: name })}
      done={(_, what, __, action) => ['Reported', `${what} marked as ${action}`]}
      below={(_, notes) => <Field label="Notes (optional)" kind="note" {...notes} />}
    />
  );
}

const NAMELESS = 'Name and phone required';

type Words = Pick<Choice<number>, 'label' | 'sub'>;

/**
 * One draft field with its setter, ready to spread into an input. A screen can so draw its own
 * inputs while MovementForm keeps the draft.
 */
interface Bound<T> {
  value: T;
  onChange: (value: T) => void;
}

/**
 * The type parameters tie a screen together: call must accept Move plus whatever more returns, and
 * done receives that same call's answer.
 */
interface MovementProps<Kind extends string, More, A> {
  title: string;
  call: Call<Move & More, A>;
  /** How it is paid, or what happened. It stays as chosen for the next customer. */
  start: Kind;
  /** What is sent beside the containers. */
  more: (kind: Kind, notes: string) => More;
  button: (kind: Kind) => [label: string, busyLabel: string];
  refused: string;
  /**
   * Left out, there is no upper limit.
   */
  most?: number;
  /** The customer may be a new one. */
  canAdd?: boolean;
  /** What the customer's search says. */
  search?: string;
  customerRow: (customer: Customer) => Words;
  typeChip: (type: ContainerType) => Words;
  /** What the deposit is called here, where it moves, too. */
  money?: 'Deposit' | 'Refund';
  done: (answer: A, what: string, customer: string, kind: Kind) => [title: string, text: string];
  above?: (kind: Bound<Kind>) => ReactNode;
  below?: (kind: Bound<Kind>, notes: Bound<string>) => ReactNode;
}

/** Customer, type, how many: all that moves containers asks for these. */
function MovementForm<Kind extends string, More, A>(props: MovementProps<Kind, More, A>) {
  const { title, call, start, refused, most = Number.POSITIVE_INFINITY, done } = props;
  const types = useLoad(containerTypes);
  // An id or type_id of 0 means nothing is chosen yet. The quantity stays as typed text and is
  // read into a number below. The draft is about the customer's id, and kind is listed under stays
  // so that it outlives a change of customer.
  const { entry, edit, bind, form } = useDraft(
    {
      id: 0,
      customer: undefined as Borrower | undefined,
      type_id: 0,
      quantity: '1',
      kind: start,
      notes: '',
    },
    { about: 'id', stays: ['kind'] },
  );
  const { type_id, kind, notes } = entry;
  const [label, busyLabel] = props.button(kind);
  const count = readWhole(entry.quantity, 1);
  // An unusable count becomes 0, which later checks take as not ready. With most at 99, '12' gives
  // 12 but '120' gives 0, so nothing can be sent and the field notes the limit.
  const qty = isValid(count) && count <= most ? count : 0;
  // What the customer holds may have changed since it was listed.
  const fresh = useLoad(containerCustomer, entry.id ? { customer_id: entry.id } : null).data
    ?.customer;
  // The fresh record is laid over the picked one, so its values win. Until it arrives, spreading
  // undefined adds nothing and the listed values show.
  const customer = entry.customer && { ...entry.customer, ...fresh };
  const type = types.data?.find(({ id }) => id === type_id);
  // A deposit value of 250 and a count of 3 put 750 through cents. This feeds the tip alone; the
  // message after saving uses the amount in the answer.
  const deposit = type && qty ? cents(type.deposit_value * qty) : 0;
  // Worked out for refunds only, once the fresh balance is in. A refund of 750 against 600 held is
  // short. It alters the tip, while the send button does not look at it.
  const isShort = props.money === 'Refund' && fresh && fresh.deposit_balance < deposit;

  const save = useSave(call, {
    form,
    refused,
    done: answer => {
      said(...done(answer, `${qty} x ${type?.name}`, customer?.name ?? '', kind));
    },
  });
  // The request is a chain of && checks: a missing customer or type, or a count of 0, leaves a
  // falsy value in its place. A chosen customer is drawn as a picker with one row, and tapping it
  // sets id to 0 to start the search again.
  return (
    <Page
      title={title}
      footer={
        <Button
          label={label}
          busyLabel={busyLabel}
          {...save.button(
            customer &&
              type &&
              qty && { customer_id: entry.id, type_id, qty, ...props.more(kind, notes) },
          )}
        />
      }
    >
      {props.above?.(bind('kind'))}
      {customer ? (
        <Picker
          label="Customer"
          options={[
            {
              value: customer.id,
              label: `${customer.name} (${customer.phone})`,
              sub: `Holding ${customer.containers_held ?? 0} containers`,
            },
          ]}
          value={customer.id}
          onChange={() => edit({ id: 0 })}
        />
      ) : (
        <CustomerPicker
          search={props.search}
          row={props.customerRow}
          onChange={customer => edit({ id: customer.id, customer })}
          canAdd={props.canAdd}
        />
      )}
      <Loaded load={types}>
        {list =>
          list.length ? (
            <Choices
              label="Container Type"
              options={list.map(one => ({ value: one.id, ...props.typeChip(one) }))}
              {...bind('type_id')}
            />
          ) : (
            <Note>No container types yet. The owner adds them under Container types.</Note>
          )
        }
      </Loaded>
      <Field
        label="Quantity"
        kind="count"
        least={1}
        most={most}
        usual={1}
        note={isValid(count) && count > most ? `At most ${most} at a time` : ''}
        {...bind('quantity')}
      />
      {props.money && type && qty ? (
        <Tip
          title={`${props.money}: ${money(deposit)}`}
          {...(isShort && {
            tone: 'warn',
            body: `Only ${money(fresh.deposit_balance)} is held for ${fresh.name}`,
          })}
        />
      ) : null}
      {props.below?.(bind('kind'), bind('notes'))}
    </Page>
  );
}

/**
 * Keeps no choice of its own. A tapped row and a newly created customer both go through choose,
 * and the parent then shows the chosen customer instead.
 */
function CustomerPicker(props: {
  search?: string;
  row: (customer: Customer) => Words;
  onChange: (customer: Borrower) => void;
  canAdd?: boolean;
}) {
  const { row, onChange, canAdd } = props;
  const [open, setOpen] = useOpenHere();
  const [wanted, searchField] = useSearch(props.search ?? 'Search by name or phone');
  // One digit anywhere counts as a phone number. It decides which field of the new-customer form
  // is filled in: '0712' goes to the phone, 'Jane' to the name.
  const isNumber = /\d/.test(wanted);
  const choose = (customer: Borrower) => {
    setOpen(undefined);
    onChange(customer);
  };
  // One character is not searched for: 'J' asks for the same list as an empty box, and 'Ja' is the
  // first real search. The limit of 10 matches the picker's most.
  const found = useLoad(containerCustomers, {
    limit: 10,
    search: wanted.length > 1 ? wanted : undefined,
  });
  return (
    <>
      {searchField}
      <Loaded load={found}>
        {list => (
          <Picker
            label="Customer"
            most={10}
            options={list.map(one => ({ value: one.id, ...row(one) }))}
            value={undefined}
            onChange={id => {
              const customer = list.find(one => one.id === id);
              if (customer) choose(customer);
            }}
            empty="No customers found"
          />
        )}
      </Loaded>
      {!canAdd ? null : open ? (
        <FormCard>
          <EntryForm
            title="New Customer"
            fields={{
              // Who was looked for in vain is typed once.
              name: {
                label: 'Customer name',
                kind: 'name',
                start: isNumber ? '' : wanted,
                need: NAMELESS,
              },
              phone: {
                label: 'Phone',
                kind: 'phone',
                start: isNumber ? wanted : '',
                hint: '+254...',
                need: NAMELESS,
              },
            }}
            call={containerSaveCustomer}
            button="Create Customer"
            done={customer => {
              choose(customer);
              return [`${customer.name} added`];
            }}
            onClose={() => setOpen(undefined)}
          />
        </FormCard>
      ) : (
        <Link label="+ New Customer" onPress={() => setOpen('customer')} />
      )}
    </>
  );
}
