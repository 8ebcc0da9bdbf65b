import { useState } from 'react';
import {
  Choices,
  formatTime,
  RecordList,
  type RowItem,
  Rows,
  Tip,
  useLoad,
  useSave,
} from '../../kit';
import { type Channel, creditCustomers, creditRemind } from './calls';
import { owing } from './looks';

/** Asks for money, one customer at a time. The server writes the message. */
export function CreditRemindersScreen() {
  const customers = useLoad(creditCustomers);
  const [channel, setChannel] = useState<Channel>('sms');
  const [sent, setSent] = useState<RowItem[]>([]);
  const remind = useSave(creditRemind, {
    refused: 'Could not send reminder',
    done: ({ sent_at }, { customer_id, channel: by }) => {
      const { name = '' } = customers.data?.customers?.find(({ id }) => id === customer_id) ?? {};
      const right = sent_at || formatTime(new Date());
      setSent(before => [{ title: name, lines: [by.toUpperCase()], right }, ...before]);
    },
  });
  return (
    <RecordList
      title="Payment Reminders"
      line="Send payment reminders to customers with outstanding balances."
      above={
        <>
          <Choices
            label="Channel"
            value={channel}
            onChange={setChannel}
            options={[
              { value: 'sms', label: 'SMS' },
              { value: 'whatsapp', label: 'WhatsApp' },
            ]}
          />
          {sent[0] ? <Tip title={`Reminder sent to ${sent[0].title}`} /> : null}
        </>
      }
      load={customers}
      rows={answer => answer.customers?.filter(({ balance }) => balance > 0)}
      section={() => 'Customers with balance'}
      empty="No customers with outstanding balances."
      row={({ id, name, phone, balance }) => ({
        key: id,
        title: name,
        lines: [phone || 'No phone'],
        ...owing(balance),
        actions: [
          {
            label: 'Send reminder',
            busy: remind.sending(id),
            busyLabel: 'Sending...',
            onPress: () => remind.send({ customer_id: id, channel }, id),
          },
        ],
      })}
      below={sent.length ? <Rows label="Sent this session" rows={sent} /> : null}
    />
  );
}
