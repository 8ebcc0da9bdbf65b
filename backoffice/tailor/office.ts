/*
 * Answers the office calls: business accounts, messages to customers, the audit list, job types,
 * machines and settings. Accounts and messages live inside this function and start anew each time
 * it is called, while the rest belongs to the shared records. Saving follows one pattern: with an
 * id the stored row is changed in place, without one a new row is added. Histories are copied
 * before they are reversed, because reverse would turn the stored list itself around.
 */
import {
  type Corporate,
  type Message,
  tailorAudit,
  tailorCorporateSave,
  tailorCorporates,
  tailorJobTypeSave,
  tailorJobTypes,
  tailorMachineStatus,
  tailorMachines,
  tailorMessageHistory,
  tailorMessageSend,
  tailorRepair,
  tailorSettingsSave,
} from '../../src/verticals/tailor/office/calls';
import { tailorSettings } from '../../src/verticals/tailor/orders';
import { at, byId, nextId, now, on, type Profile, table } from '../practice';
import type { Records } from './records';

/** Accounts, messages, machines and how the workshop is set up. */
export function office(records: Records, profile: Profile) {
  const { settings, jobTypes, machines, audit, jobOf, numberOf } = records;
  // Ids are written out here, unlike in the tables that openRecords numbers by position.
  const corporates = table<Corporate>()(`
    id | name           | contact_name   | contact_phone | typical_order             | bulk_discount_pct
     1 | Baraka Academy | Mrs. Wanjala   | 0722 000 415  | 20 uniform sets each term |                10
     2 | Lakeview Hotel | James Odhiambo | 0722 000 430  | Waiters’ waistcoats       |                 0
  `);
  const messages: Message[] = [
    {
      id: 1,
      order_number: 'T-101',
      customer_name: 'Hassan Omar',
      channel: 'sms',
      message_body: 'Hello Hassan Omar, your order T-101 is ready for collection.',
      sent_at: at(80, '10:05'),
      sent_by: 'Amina Hassan',
    },
  ];

  return [
    on(tailorCorporates, () => corporates),
    on(
      tailorCorporateSave,
      ({ corporate_id, ...entry }) => {
        // Only the fields in the entry are overwritten. The id was taken out of it beforehand, so
        // corporate_id does not end up as a field of the account.
        if (corporate_id) Object.assign(byId(corporates, corporate_id, 'account'), entry);
        else corporates.push({ ...entry, id: nextId(corporates) });
        return { name: entry.name };
      },
      'name',
    ),
    on(tailorMessageHistory, () => [...messages].reverse()),
    on(
      tailorMessageSend,
      ({ order_id, ...entry }, who) => {
        // Number and name are copied into the message, so the history keeps them as they were when
        // it was sent.
        const job = jobOf(order_id);
        messages.push({
          ...entry,
          id: nextId(messages),
          order_number: numberOf(job),
          customer_name: job.customer_name,
          sent_at: now(),
          sent_by: who.name,
        });
        return {};
      },
      'message_body',
    ),
    on(tailorAudit, () => [...audit].reverse()),

    on(tailorJobTypes, () => jobTypes),
    on(
      tailorJobTypeSave,
      ({ job_type_id, ...entry }) => {
        // Jobs already taken in hold their own prices and costs, so a changed default leaves them
        // alone.
        if (job_type_id) Object.assign(byId(jobTypes, job_type_id, 'job type'), entry);
        else jobTypes.push({ ...entry, id: nextId(jobTypes) });
        return {};
      },
      'name',
    ),
    on(tailorMachines, () => machines),
    on(tailorMachineStatus, ({ machine_id, status }) => {
      // The totals for repairs stay untouched here, just as recording a repair does not change the
      // status.
      byId(machines, machine_id, 'machine').status = status;
      return {};
    }),
    on(tailorRepair, ({ machine_id, cost, downtime_hours }) => {
      const machine = byId(machines, machine_id, 'machine');
      // Both figures are running sums: a repair of 500 with 2 hours lost takes the overlocker from
      // 3,200 and 12.5 to 3,700 and 14.5.
      machine.total_repair_cost += cost;
      machine.total_downtime_hours += downtime_hours;
      return {};
    }),

    on(tailorSettings, () => settings),
    on(tailorSettingsSave, entry => {
      // Changed in place, because the other groups hold the same object. New rates do not reprice
      // the jobs that were built on opening.
      Object.assign(settings, entry);
      // The profile has to follow, since openRecords reads the name and city from it the next
      // time. What is location here is city there.
      Object.assign(profile, { business_name: entry.business_name, city: entry.location });
      return {};
    }),
  ];
}
