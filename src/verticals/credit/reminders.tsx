/*
 * Sends reminders to customers with a balance, each through the button in their row, and keeps a
 * list of those that went out. The channel is one choice for all rows, held in the draft and
 * spread into the request when a button is built. The list of sent reminders is component state,
 * so it is gone once the screen is unmounted.
 */
import { useState } from 'react';
import { Choices, formatTime, RecordList, Rows, said, useDraft, useLoad, useSave } from '../../kit';
import { type Channel, creditCustomers, creditRemind } from './calls';
import { owing } from './looks';

/** Asks for money, one customer at a time. The server writes the message. */
export function RemindersScreen() {
  const customers = useLoad(creditCustomers);
  const { entry, bind } = useDraft({ channel: 'sms' as Channel }, { stays: ['channel'] });
  const [sent, setSent] = useState<{ name: string; by: Channel; at: string }[]>([]);
  const remind = useSave(creditRemind, {
    refused: 'Could not send reminder',
    // Channel and customer are read from the request that was sent, not from the draft, since the
    // choice may have changed while it was under way. A customer who is no longer in the loaded
    // list gets an empty name.
    done: ({ sent_at }, { customer_id, channel: by }) => {
      const { name = '' } = customers.data?.customers?.find(one => one.id === customer_id) ?? {};
      said(`Reminder sent to ${name}`);
      // Builds on the previous list, so two reminders that finish close together both stay. The
      // newest comes first, and the device's time stands in when the server gives none.
      setSent(before => [{ name, by, at: sent_at || formatTime(new Date()) }, ...before]);
    },
  });
  return (
    <RecordList
      title="Payment Reminders"
      line="Send payment reminders to customers with outstanding balances."
      above={
        <Choices
          label="Channel"
          {...bind('channel')}
          options={[
            { value: 'sms', label: 'SMS' },
            { value: 'whatsapp', label: 'WhatsApp' },
          ]}
        />
      }
      load={customers}
      rows={answer => answer.customers?.filter(({ balance }) => balance > 0)}
      section={() => 'Customers with balance'}
      search={{
        hint: 'Search by name or phone...',
        texts: customer => [customer.name, customer.phone],
      }}
      empty="No customers with outstanding balances."
      row={({ id, name, phone, balance }) => ({
        key: id,
        title: name,
        lines: [phone || 'No phone'],
        ...owing(balance),
        actions: [
          {
            label: 'Send reminder',
            busyLabel: 'Sending...',
            secondary: false,
            ...remind.button({ customer_id: id, ...entry }, id),
          },
        ],
      })}
      below={
        sent.length ? (
          <Rows
            label="Sent this session"
            rows={sent.map(({ name, by, at }) => ({
              title: name,
              lines: [by.toUpperCase()],
              right: at,
            }))}
          />
        ) : null
      }
    />
  );
}
