/*
 * Shows what account customers owe and records money they pay. Both screens read the same
 * waterAccounts answer, one to list the debts and the other to choose who is paying. An opened
 * account passes its customer_id on to the payment or message target. The payment screen combines
 * two drafts, the chosen customer and the typed fields, into one entry that stays falsy until it
 * can be sent through waterPayment.
 */
import {
  Button,
  ButtonRow,
  choicesOf,
  colors,
  formatDay,
  join,
  Lines,
  Loaded,
  labelOf,
  money,
  Page,
  Picker,
  RecordList,
  type ScreenProps,
  StatGrid,
  said,
  tw,
  useDraft,
  useFields,
  useLoad,
  useSave,
} from '../../../kit';
import { badge, METHODS } from '../looks';
import { type Account, waterAccounts, waterPayment } from './calls';

/**
 * The oldest debt decides the badge, so the checks must run from 90 days down. With 500 in
 * aging_30 and 200 in aging_90plus the badge reads "90+ days"; in the reverse order the older debt
 * would be hidden. An account with nothing in these three buckets is "Current", even if
 * aging_current holds money.
 */
function ageBadge({ aging_30, aging_60, aging_90plus }: Account) {
  if (aging_90plus > 0) return badge('90+ days', tw.red500);
  if (aging_60 > 0) return badge('60+ days', tw.red500);
  return aging_30 > 0 ? badge('30+ days', tw.amber500) : badge('Current', colors.primary);
}

/** What account customers owe, and for how long. */
export function AccountsScreen({ go }: ScreenProps) {
  const accounts = useLoad(waterAccounts, undefined, { keep: true });
  // The total comes from total_owing in the answer and is not added up from the rows, so a search
  // does not change it.
  return (
    <RecordList
      title="Accounts"
      load={accounts}
      failed="Could not load accounts"
      head={answer => (
        <StatGrid
          stats={[
            { label: 'Accounts', value: answer.accounts?.length ?? 0 },
            { label: 'Total owing', value: money(answer.total_owing), tone: 'bad' },
          ]}
        />
      )}
      rows={answer => answer.accounts}
      empty={['No account customers', 'Add one in Customers — enable account toggle']}
      search={{ hint: 'Search name or phone...', texts: ({ name, phone }) => [name, phone] }}
      row={account => ({
        key: account.id,
        title: account.name,
        lines: [account.phone || '—'],
        right: money(account.account_balance),
        rightTone: account.account_balance > 0 ? 'bad' : undefined,
        pill: ageBadge(account),
      })}
      open={account => (
        <>
          <Lines
            lines={[
              { label: 'Total billed', value: money(account.total_billed) },
              { label: 'Total paid', value: money(account.total_paid) },
              { label: 'Last delivery', value: formatDay(account.last_delivery) },
              { label: 'Last payment', value: formatDay(account.last_payment) },
            ]}
          />
          <StatGrid
            label="Aging breakdown"
            stats={[
              { label: 'Current', value: money(account.aging_current), tone: 'good' },
              { label: '30 days', value: money(account.aging_30), tone: tw.amber700 },
              { label: '60 days', value: money(account.aging_60), tone: tw.red500 },
              { label: '90+ days', value: money(account.aging_90plus), tone: tw.red800 },
            ]}
          />
          <ButtonRow>
            <Button
              label="Record payment"
              onPress={() => go('water-payment', { customer_id: account.id })}
            />
            <Button
              secondary
              label="Send message"
              onPress={() => go('water-messages', { customer_id: account.id })}
            />
          </ButtonRow>
        </>
      )}
    />
  );
}

/** Takes money that a customer owes. */
export function PaymentScreen({ customer_id }: ScreenProps & { customer_id?: number }) {
  const accounts = useLoad(waterAccounts, undefined, { keep: true });
  // The customer is drafted apart from the amount fields, because those are shown only after an
  // account is found. Both drafts are handed to the save below.
  const { entry, bind, form: whose } = useDraft({ customer: customer_id }, { about: 'customer' });
  const { customer } = entry;
  // The chosen customer stays in the list even with nothing owing. With balances of 300, 0 and -50
  // and the second one chosen, the first two are offered; without the second test, a customer
  // passed in with a zero balance could not be found or paid for.
  const owing = accounts.data?.accounts?.filter(
    one => one.account_balance > 0 || one.id === customer,
  );
  // Undefined while the accounts load, when nobody is chosen, or when the id is not among them.
  // The amount fields are then hidden and no payment is built.
  const account = owing?.find(({ id }) => id === customer);
  const { fields, typed, isReadable, form } = useFields(
    {
      amount: { label: 'Amount (KSh)', kind: 'amount', hint: '0' },
      method: { label: 'Payment method', options: METHODS, start: 'cash' },
      reference: { label: 'Reference (optional)', hint: 'M-Pesa code or receipt #' },
    },
    {},
    customer,
  );
  // Falsy until an account is found, the fields can be read and the amount is neither missing nor
  // 0. For account 7 and 500 in cash it becomes customer_id 7, amount 500, method 'cash' and the
  // reference, which is not checked here. The amount is written again after the spread because the
  // check narrows typed.amount but not the type of the spread copy.
  const payment = account &&
    isReadable &&
    typed.amount && { ...typed, customer_id: account.id, amount: typed.amount };
  const save = useSave(waterPayment, {
    form: [whose, form],
    // Compares the customer who was paid for with the one the screen was opened for. Opened for 12
    // and paid for 12, the choice stays; opened for nobody, or paid for 15 instead, the picker is
    // emptied.
    done: ({ new_balance }, { amount, method, customer_id: id }) => {
      // The one that it was opened for is not the next.
      if (id !== customer_id) bind('customer').onChange(undefined);
      // The balance is compared with undefined and not tested for truth, so a debt paid down to 0
      // still reports its new balance.
      said(
        'Payment recorded',
        join(
          account?.name,
          money(amount),
          labelOf(METHODS, method),
          new_balance === undefined ? undefined : `New balance: ${money(new_balance)}`,
        ),
      );
    },
  });
  return (
    <Page
      title="Record payment"
      footer={
        <Button
          label={payment ? `Record payment · ${money(payment.amount)}` : 'Enter amount'}
          {...save.button(payment, customer)}
        />
      }
    >
      <Loaded load={accounts} failed="Could not load customers">
        {() => (
          <Picker
            label="Customer"
            options={choicesOf(owing, ({ account_balance }) => `Owing: ${money(account_balance)}`)}
            empty="No account customers with balances"
            {...bind('customer')}
          />
        )}
      </Loaded>
      {account ? fields : null}
    </Page>
  );
}
