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
  useDraft,
  useLoad,
  useOpenHere,
  useSave,
  useSearch,
} from '../../kit';
import {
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
  refundOf,
} from './calls';
import { PAID_BY } from './looks';

/** Lends containers to a customer against a deposit. */
export function IssueContainerScreen() {
  return (
    <MovementForm
      title="Issue Containers"
      call={containerIssue}
      more={{ payment_method: 'cash' as Method }}
      button={() => ['Issue', 'Issuing...']}
      refused="Issue failed"
      most={99}
      goesOut
      customerRow={({ name, phone, containers_held }) => ({
        label: name,
        sub: `${phone} - Holding ${containers_held}`,
      })}
      typeChip={({ name, deposit_value }) => ({ label: name, sub: `KSh ${deposit_value}` })}
      preview={({ deposit_value = 0 }, qty) => `Deposit: ${money(cents(deposit_value * qty))}`}
      done={({ amount }, what, customer) => [
        'Issued',
        `${what} to ${customer} -- ${money(amount)} deposit`,
      ]}
      below={({ payment_method }, edit) => (
        <Choices
          label="Payment Method"
          options={[...PAID_BY, { value: 'credit', label: 'Credit' }]}
          value={payment_method}
          onChange={payment_method => edit({ payment_method })}
        />
      )}
    />
  );
}

/** Takes containers back, and pays back what was paid for them. */
export function ReturnContainerScreen() {
  return (
    <MovementForm
      title="Return Containers"
      call={containerReturn}
      more={{ payment_method: 'cash' }}
      button={() => ['Return', 'Returning...']}
      refused="Return failed"
      most={99}
      customerRow={({ name, phone, containers_held }) => ({
        label: `${name} (${containers_held} held)`,
        sub: phone,
      })}
      typeChip={({ name, deposit_value }) => ({ label: `${name} - KSh ${deposit_value}` })}
      preview={({ id, deposit_value = 0 }, qty, { holdings }) => {
        const holding = holdings?.find(one => one.type_id === id);
        const refund = holdings ? holding && refundOf(holding, qty) : deposit_value * qty;
        return `Refund: ${money(cents(refund ?? 0))}`;
      }}
      done={({ amount }, what, customer) => [
        'Returned',
        `${what} from ${customer} -- ${money(amount)} refunded`,
      ]}
    />
  );
}

/** Writes down what came to harm while a customer had it. */
export function DamageScreen() {
  return (
    <MovementForm
      title="Report Damage / Loss"
      call={containerDamage}
      more={{ action: 'damaged' as 'damaged' | 'lost', notes: '' }}
      button={({ action }) => [`Report ${action}`, 'Reporting...']}
      refused="Report failed"
      above={(more, edit) => (
        <Choices
          label="What happened"
          options={[
            { value: 'damaged', label: 'Damaged' },
            { value: 'lost', label: 'Lost' },
          ]}
          value={more.action}
          onChange={action => edit({ ...more, action })}
        />
      )}
      customerRow={({ name, phone }) => ({ label: name, sub: phone })}
      typeChip={({ name }) => ({ label: name })}
      done={(_, what, __, { action }) => ['Reported', `${what} marked as ${action}`]}
      below={(more, edit) => (
        <Field
          label="Notes (optional)"
          kind="note"
          value={more.notes}
          onChange={notes => edit({ ...more, notes })}
        />
      )}
    />
  );
}

const NAMELESS = 'Name and phone required';

type Words = Pick<Choice<number>, 'label' | 'sub'>;
type Asks<More> = (more: More, edit: (more: More) => void) => ReactNode;

interface MovementProps<More, A> {
  title: string;
  call: Call<Move & More, A>;
  /** What is sent beside the containers, as it begins. */
  more: More;
  button: (more: More) => [label: string, busyLabel: string];
  refused: string;
  most?: number;
  /** To a customer, who may be a new one; all else is taken from what a customer holds. */
  goesOut?: boolean;
  customerRow: (customer: Customer) => Words;
  typeChip: (type: ContainerType) => Words;
  preview?: (type: ContainerType, qty: number, customer: Partial<Customer>) => string;
  done: (answer: A, what: string, customer: string, more: More) => [title: string, text: string];
  above?: Asks<More>;
  below?: Asks<More>;
}

/** Customer, type, how many: all that moves containers asks for these. */
function MovementForm<More extends object, A>(props: MovementProps<More, A>) {
  const { title, call, refused, most = Number.POSITIVE_INFINITY, done } = props;
  const types = useLoad(containerTypes);
  const { entry, edit, bind, clear } = useDraft(
    { id: 0, customer: undefined as Customer | undefined, type_id: 0, qty: '1', more: props.more },
    { about: 'id' },
  );
  const { type_id, more } = entry;
  const [label, busyLabel] = props.button(more);
  const count = readWhole(entry.qty, 1);
  const qty = isValid(count) && count <= most ? count : 0;
  // What the customer holds may have changed since it was listed.
  const fresh = useLoad(containerCustomer, entry.id ? { customer_id: entry.id } : null);
  const customer = entry.customer && { ...entry.customer, ...fresh.data?.customer };
  const type = types.data?.find(({ id }) => id === type_id);
  const held = customer?.holdings?.find(one => one.type_id === type_id)?.quantity ?? 0;

  const save = useSave(call, {
    refused,
    done: answer => {
      said(...done(answer, `${qty} x ${type?.name}`, customer?.name ?? '', more));
      clear();
    },
  });
  return (
    <Page
      title={title}
      footer={
        <Button
          {...{ label, busyLabel }}
          {...save.button(
            customer && type && qty && { customer_id: customer.id, type_id, qty, ...more },
          )}
        />
      }
    >
      {props.above?.(more, bind('more').onChange)}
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
          row={props.customerRow}
          onChange={customer => edit({ id: customer.id, customer })}
          canAdd={props.goesOut}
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
        note={isValid(count) && !qty ? (count ? `At most ${most} at a time` : 'At least 1') : ''}
        {...bind('qty')}
      />
      {type && qty ? <Tip title={props.preview?.(type, qty, customer ?? {})} /> : null}
      {!props.goesOut && type && customer?.holdings && held < qty ? (
        <Tip tone="warn" title={`${customer.name} holds ${held} x ${type.name}`} />
      ) : null}
      {props.below?.(more, bind('more').onChange)}
    </Page>
  );
}

function CustomerPicker(props: {
  row: (customer: Customer) => Words;
  onChange: (customer: Customer) => void;
  canAdd?: boolean;
}) {
  const { row, onChange, canAdd } = props;
  const [open, setOpen] = useOpenHere();
  const [wanted, searchField] = useSearch('Search by name or phone');
  const isNumber = /\d/.test(wanted);
  const choose = (customer: Customer) => {
    setOpen(undefined);
    onChange(customer);
  };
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
