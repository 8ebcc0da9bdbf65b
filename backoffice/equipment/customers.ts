/*
 * Answers the calls about customers, quotes, trade accounts, delivery zones and the yard's
 * profile. Customers are not stored: they are put together from the hires on each request, and the
 * credit an account has used is worked out from hires in the same way. Quotes, accounts and zones
 * live in lists inside this function, so they last as long as the handlers it returns. Profile
 * changes go to the shared profile and staff records.
 */
import * as calls from '../../src/verticals/equipment/customers/calls';
import { byId, day, digits, isSame, nextId, on, refuse, sum, table, totalOf } from '../practice';
import { daysLate, type Hire, type Records } from './records';

/** Who hires, what they are offered and how the yard deals with them. */
export function customers(records: Records) {
  const { staff, profile, hires, itemOf, owingOf, priceOf } = records;

  // credit_used is left out of the stored type because the listing adds it up afresh from what is
  // owed on hires under the account's name. An account's name must therefore match the name on its
  // hires.
  const accounts = table<Required<Omit<calls.Account, 'credit_used'>>>()(`
    id | name           | contact_name    | contact_phone | credit_limit | payment_terms_days
    1  | Uzuri Events   | Halima Yusuf    | 0700 200 305  | 60000        | 30
    2  | Baraka Gardens | Samuel Njoroge  | 0700 200 307  | 50000        | 14
  `);
  const zones = [
    { id: 1, name: 'Thika Road', base_fee: 1500, km_range: '0-10 km', active: true },
    { id: 2, name: 'Nairobi CBD', base_fee: 3000, km_range: '10-25 km', active: true },
    { id: 3, name: 'Machakos', base_fee: 9000, km_range: '60-80 km', active: false },
  ];

  // Prices a quote from its lines and drops the lines, so only the two totals stay. The price
  // depends on the event date; the deposit is the item's deposit times the quantity, whatever the
  // number of days.
  const offer = ({ lines, ...quote }: calls.QuoteEntry) => ({
    ...quote,
    total_amount: totalOf(lines, line => priceOf(line, quote.event_date)),
    deposit_amount: totalOf(lines, line => itemOf(line).deposit * line.quantity),
  });
  // The sample quotes run from newest to oldest, so ids count down: 3, 2, 1. A number of days
  // below 0 puts the event ahead, as -9 does. The status is widened to string so that a later
  // 'draft' fits the list.
  const quotes = (
    [
      ['sent', 'Ann Wairimu', '0700 200 311', -9, 'Wedding', 2, 2],
      ['accepted', 'Neema Church', '0700 200 302', -3, 'Harambee', 1, 100],
      ['declined', 'Daniel Muli', '0700 200 312', 6, 'Birthday', 4, 1],
    ] as const
  ).map(([status, customer_name, phone, ago, event_type, item_id, quantity], i) => ({
    id: 3 - i,
    status: status as string,
    ...offer({
      customer_name,
      phone,
      event_date: day(ago),
      event_type,
      lines: [{ item_id, quantity, days: 1 }],
    }),
  }));

  /** The hires of each customer: a name with its number, as two people may have one name. */
  const byCustomer = () => {
    // A Map keeps the order in which keys were first added, so customers come out in the order of
    // their first hire in the list.
    const found = new Map<string, Hire[]>();
    for (const hire of hires) {
      // Lower case and digits() let one customer match across different ways of writing the name
      // and number. One name with two numbers makes two customers.
      const key = `${hire.customer_name.toLowerCase()} ${digits(hire.phone)}`;
      found.set(key, [...(found.get(key) ?? []), hire]);
    }
    return [...found.values()];
  };

  return [
    on(calls.equipmentCustomers, () =>
      byCustomer().map((theirs, i) => {
        // Sorted as a copy, because the name and phone below are read from the first hire in
        // stored order. The newest hire gives the last booking date.
        const newest = [...theirs].sort((a, b) => b.out_date.localeCompare(a.out_date));
        const total_spend = totalOf(theirs, hire => hire.price);
        // The id is only the place in this answer, counted from 1, and not a key to a stored
        // record.
        return {
          id: i + 1,
          name: theirs[0]?.customer_name ?? '',
          phone: theirs[0]?.phone,
          total_bookings: theirs.length,
          total_spend,
          last_booking_date: newest[0]?.out_date,
          bookings: newest.map(hire => ({
            item: itemOf(hire).name,
            quantity: hire.quantity,
            out_date: hire.out_date,
            return_date: hire.return_date,
            amount: hire.price,
          })),
          hire_count: theirs.length,
          lifetime_spend: total_spend,
          total_shortfall: sum(theirs, hire => hire.short),
          late_returns: theirs.filter(hire => hire.returned && daysLate(hire)).length,
        };
      }),
    ),
    on(calls.equipmentMessage, () => ({ success: true }), 'customer_phone', 'body'),

    on(calls.equipmentQuotes, () => quotes),
    on(
      calls.equipmentQuote,
      entry => {
        // Without lines both totals would be 0, so an empty quote is stopped before it joins the
        // list.
        if (!entry.lines.length) refuse('Add at least one line item');
        quotes.unshift({ id: nextId(quotes), status: 'draft', ...offer(entry) });
        return { success: true };
      },
      'customer_name',
      'phone',
      'event_date',
    ),

    on(calls.equipmentAccounts, () =>
      accounts.map(account => ({
        ...account,
        credit_used: totalOf(hires, hire =>
          isSame(hire.customer_name, account.name) ? owingOf(hire) : 0,
        ),
      })),
    ),
    on(
      calls.equipmentAccountSave,
      entry => {
        // Fields are picked one by one, so anything else in the entry is not stored. A missing
        // credit limit becomes 0, and missing terms become 30 days.
        const { contact_name = '', contact_phone = '', credit_limit = 0 } = entry;
        const { name, payment_terms_days = 30 } = entry;
        // Accounts are tied to hires by name, so two with one name would each count the same
        // debts.
        if (accounts.some(account => isSame(account.name, name)))
          refuse(`${name} has an account already`);
        const account = { name, contact_name, contact_phone, credit_limit, payment_terms_days };
        accounts.push({ id: nextId(accounts), ...account });
        return { success: true };
      },
      'name',
    ),

    on(calls.equipmentZones, () => zones),
    on(
      calls.equipmentZoneSave,
      ({ zone_id, name = '', base_fee = 0, km_range = '', active = true }: calls.ZoneEntry) => {
        // An edit writes all four fields. A field the caller leaves out takes its default, so an
        // edit without base_fee sets the fee to 0: send the whole zone.
        const zone = { name, base_fee, km_range, active };
        // A missing zone_id, or 0, means a new zone; otherwise the stored one is changed in place.
        if (zone_id) Object.assign(byId(zones, zone_id, 'zone'), zone);
        else zones.push({ id: nextId(zones), ...zone });
        return { success: true };
      },
      'name',
    ),

    on(calls.equipmentProfile, () => ({ ...profile, owner_name: staff[0]?.name })),
    on(
      calls.equipmentProfileSave,
      ({ owner_name, ...entry }) => {
        // The owner's name is kept out of the profile, because it lives on the first staff record
        // and is read from there.
        Object.assign(profile, entry);
        // An empty name leaves the present one standing.
        if (staff[0] && owner_name) staff[0].name = owner_name;
        return { success: true };
      },
      'business_name',
    ),
  ];
}
