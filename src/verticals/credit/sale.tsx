/*
 * Records goods taken on credit by a customer who is picked from suggestions or simply typed in.
 * Picking one fills in name and phone and marks the draft as picked; editing the name afterwards
 * takes both back. On submit the name is checked, then the amount, and only then may a question
 * about who is meant follow. The sale is sent with name and phone but without an id, so the phone
 * must belong to the name beside it.
 */
import {
  asksWho,
  Button,
  Field,
  isValid,
  join,
  LoadFailure,
  money,
  notice,
  Page,
  Rows,
  readAmount,
  said,
  searchIn,
  useDraft,
  useLoad,
  useSave,
  wholeMoney,
} from '../../kit';
import { creditCustomers, creditRecordSale } from './calls';
import { noAmount, owes } from './looks';

/** Who was `picked` needs no more suggestions. */
const EMPTY = { name: '', phone: '', amount: '', description: '', picked: false };

/** Writes down goods that somebody takes now and pays later. */
export function RecordSaleScreen() {
  const customers = useLoad(creditCustomers);
  const { entry, bind, form, edit } = useDraft(EMPTY);
  const save = useSave(creditRecordSale, {
    form,
    refused: 'Could not record sale',
    done: ({ entry: sale, balance }) => {
      said(
        `Recorded ${money(sale?.amount)} for ${sale?.customer_name || 'customer'}\nBalance now: ${wholeMoney(balance)}`,
      );
    },
  });

  const wanted = entry.name.trim();
  // Empty until the customers have loaded. There are then no suggestions, but a name can still be
  // typed and submitted.
  const known = customers.data?.customers ?? [];
  // Compares whole names without regard to case. The count widens the limit below: seven people
  // with the very same name raise it from 5 to 7, while two leave it at 5.
  const named = known.filter(({ name }) => name.toLowerCase() === wanted.toLowerCase());
  // All who have the very name: money goes to one of them.
  const suggestions =
    wanted.length < 2 || entry.picked
      ? []
      : searchIn(wanted, known, ({ name, phone }) => [name, phone]).slice(
          0,
          Math.max(5, named.length),
        );

  const amount = readAmount(entry.amount);
  const submit = async () => {
    // The number of somebody known is no name: they stand under it.
    const isNumber = suggestions.length > 0 && /^[\d\s+-]+$/.test(wanted);
    // Digits count as a number only while they bring up suggestions, so "0712" is refused if it
    // matches somebody and passes as a name if it matches nobody. A picked customer has no
    // suggestions and passes this test. asksWho comes last, so the question is put only for an
    // entry that is otherwise complete; a truthy answer stops the sending here.
    if (!wanted || isNumber) notice('Customer name is required');
    else if (!isValid(amount) || amount === 0) noAmount();
    else if (entry.picked || !(await asksWho(entry, known)))
      save.send({
        customer_name: wanted,
        customer_phone: entry.phone.trim(),
        amount,
        description: entry.description.trim(),
      });
  };

  return (
    <Page
      title="Record a credit sale"
      line="What did they take on credit?"
      footer={
        <Button
          label="Record credit sale"
          busy={save.sending()}
          busyLabel="Recording..."
          onPress={submit}
        />
      }
    >
      <Field
        autoFocus
        label="Customer name"
        kind="name"
        hint="e.g. Jane Achieng"
        value={entry.name}
        // The phone that came with a picked customer goes with them.
        onChange={typed => edit({ name: typed, ...(entry.picked && { phone: '', picked: false }) })}
      />
      <LoadFailure load={customers} title="Could not load the customers to suggest" />
      {suggestions.length ? (
        <Rows
          rows={suggestions.map(customer => ({
            key: customer.id,
            title: customer.name,
            lines: [join(customer.phone, owes(customer.balance))],
            // The phone is always overwritten, with '' if the customer has none, so that a number
            // typed earlier does not end up with the wrong person. Setting `picked` also empties
            // the suggestions.
            onPress: () =>
              edit({ name: customer.name, phone: customer.phone ?? '', picked: true }, customer.id),
          }))}
        />
      ) : null}
      <Field label="Phone (optional)" kind="phone" hint="07xx xxx xxx" {...bind('phone')} />
      <Field big label="Amount (KSh)" kind="amount" hint="0" {...bind('amount')} />
      <Field
        label="What they bought (optional)"
        hint="e.g. 2 bags cement, 1 tin paint"
        {...bind('description')}
      />
    </Page>
  );
}
