import { useEffect, useState } from 'react';
import {
  Button,
  formatDay,
  join,
  Link,
  money,
  Page,
  Plain,
  plural,
  useLoad,
  useSave,
} from '../../../kit';
import { laundryTakePayment, laundryTicketsToday, type TakenTicket } from './calls';
import { PaymentForm } from './payment';

const SHOWN_MS = 3000;

/** Says what was taken in, and makes room for the next customer by itself. */
export function Taken({ ticket, onNext }: { ticket: TakenTicket; onNext: () => void }) {
  const { id, ticket_number = '', total_items, total_amount, ready_date } = ticket;
  const [balance, setBalance] = useState(ticket.balance);
  const [paying, setPaying] = useState(false);
  // After a lost answer this is read again, and shows whether the money is booked.
  const day = useLoad(laundryTicketsToday, paying ? undefined : null);
  const read = day.data?.tickets?.find(one => one.id === id)?.balance ?? balance;
  const pay = useSave(laundryTakePayment, {
    refused: 'Could not record the payment',
    done: answer => {
      setBalance(answer.balance);
      setPaying(false);
    },
  });
  useEffect(() => {
    if (paying) return;
    const timer = setTimeout(onNext, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [paying, onNext]);

  if (paying)
    return (
      <Page title={`Ticket #${ticket_number}`} action={<Link label="Pay later" onPress={onNext} />}>
        <PaymentForm ticket={{ id, balance: Math.min(balance, read) }} pay={pay} />
      </Page>
    );
  return (
    <Plain
      title={`✓ Ticket #${ticket_number}`}
      text={join(
        plural(total_items, 'item'),
        money(total_amount),
        balance < total_amount && (balance > 0 ? `${money(balance)} to pay` : 'paid'),
        `ready ${formatDay(ready_date)}`,
      )}
    >
      {balance > 0 ? (
        <Button secondary label="Take payment" onPress={() => setPaying(true)} />
      ) : null}
      <Button label="Next customer" onPress={onNext} />
    </Plain>
  );
}
