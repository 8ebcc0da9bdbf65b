/*
 * Lists who owes the shop and takes payments on a single debt. Tapping a row passes the debt's id
 * to `DebtScreen`, which loads the same list again and picks the debt out of it. `PayDebt` then
 * checks the amount against the balance, records it and goes back once nothing is left. Reminders
 * are offered to those who may do business tasks, and just for debts with a phone number.
 */
import {
  Button,
  cents,
  ErrorLine,
  Field,
  FormPlace,
  formatNumber,
  isValid,
  join,
  Loaded,
  may,
  money,
  Note,
  Page,
  RecordList,
  readAmount,
  type ScreenProps,
  StatGrid,
  said,
  textTo,
  useDraft,
  useLoad,
  useSave,
} from '../../kit';
import { type Debt, merchantDebts, merchantPayDebt } from './calls';
import { shopName } from './who';

/** Who owes the shop. */
export function DebtsScreen({ go, me }: ScreenProps) {
  const debts = useLoad(merchantDebts);
  return (
    <RecordList
      title="Debts"
      failed="Could not load who owes you"
      line="Tap a name to take a payment"
      load={debts}
      head={({ total_owed }) =>
        total_owed === undefined ? null : (
          <StatGrid stats={[{ label: 'Total owed', value: money(total_owed) }]} />
        )
      }
      rows={answer => answer.debts}
      search={{
        hint: 'Search by name or phone',
        texts: debt => [debt.customer_name, debt.customer_phone],
      }}
      empty="Nobody owes you anything."
      row={debt => ({
        key: debt.id,
        title: debt.customer_name,
        lines: [join(`${debt.days_outstanding} days`, debt.customer_phone)],
        right: money(debt.balance),
        rightTone: debt.days_outstanding > 30 ? 'warn' : undefined,
        onPress: () => go('debt-detail', { id: debt.id }),
        actions:
          may('business', me) && debt.customer_phone
            ? [{ label: 'Remind', onPress: () => remind(debt, shopName(me)) }]
            : [],
      })}
    />
  );
}

/**
 * The empty default satisfies the type; the list leaves out the action when there is no number.
 */
const remind = ({ customer_name, customer_phone = '', balance }: Debt, shop: string) =>
  textTo(
    customer_phone,
    `Hello ${customer_name}, this is a reminder from ${shop}. Your balance is ${money(balance)}. Thank you.`,
  );

/** Takes a payment on one debt. */
export function DebtScreen({ id, back }: ScreenProps & { id: number }) {
  const debts = useLoad(merchantDebts);
  // A debt that is not in the list gives undefined, hence a balance of 0 and the note "Settled."
  // That way the screen still reads sensibly if a debt drops off the list once it is paid.
  const debt = debts.data?.debts?.find(one => one.id === id);
  const balance = cents(debt?.balance ?? 0);
  return (
    <Page title={debt?.customer_name ?? 'Debt'}>
      <Loaded load={debts}>
        {() => (
          <>
            {debt ? (
              <StatGrid
                stats={[
                  { label: 'Original', value: money(debt.amount) },
                  { label: 'Balance', value: money(balance), tone: balance > 0 ? 'warn' : 'good' },
                  { label: 'Days', value: formatNumber(debt.days_outstanding) },
                ]}
              />
            ) : null}
            {balance > 0 ? (
              <FormPlace name="payment" called={debt?.customer_name}>
                <PayDebt id={id} balance={balance} back={back} />
              </FormPlace>
            ) : (
              <Note>Settled.</Note>
            )}
          </>
        )}
      </Loaded>
    </Page>
  );
}

function PayDebt({ id, balance, back }: { id: number; balance: number; back: () => void }) {
  // Starts with the full balance, so settling everything needs no typing.
  const { entry, bind, form } = useDraft({ amount: String(balance) });
  const save = useSave(merchantPayDebt, {
    form,
    done: (answer, { amount: paid }) => {
      // The balance in the answer wins, and `??` lets a 0 through as a real value. Without one it
      // is worked out here: 500 owed and 200 paid leaves 300. The screen closes at zero or below,
      // while a part payment keeps it open.
      const left = answer.balance ?? cents(balance - paid);
      said(`${money(paid)} recorded. ${money(left)} still owed.`);
      if (left <= 0) back();
    },
  });
  const amount = readAmount(entry.amount);
  // The order matters: the empty case and unreadable input must be ruled out before the amount is
  // compared as a number. With 500 owed, 0 asks for more than zero, 600 is refused as too much,
  // and 500 passes. Any message here also keeps the payment from being handed to the button.
  const wrong =
    amount === 'empty'
      ? 'Enter how much they paid.'
      : !isValid(amount) || amount === 0
        ? 'Enter an amount greater than zero.'
        : amount > balance
          ? `That is more than the ${money(balance)} still owed.`
          : undefined;
  return (
    <>
      <Field big label="Amount paid" kind="amount" hint="0" {...bind('amount')} />
      <ErrorLine>{wrong}</ErrorLine>
      <Button
        label="Record payment"
        busyLabel="Recording..."
        {...save.button(!wrong && isValid(amount) && { debt_id: id, amount }, id)}
      />
    </>
  );
}
