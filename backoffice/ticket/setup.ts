/*
 * Answers the calls for event templates, the rules of the sale and the business profile. Contact
 * details and templates live inside setupAnswers, while rules and profile are objects passed in
 * and changed in place.
 */
import * as calls from '../../src/verticals/ticket/calls';
import { nextId, on, type Profile, refuse, sum } from '../practice';
import type { Records } from './records';

/** What new events begin with, the rules of the sale and the business itself. */
export function setupAnswers({ rules, staff }: Records, profile: Profile) {
  const contact = { business_phone: '0722 000 700', business_address: 'Moi Avenue, Nairobi' };
  const templates = [
    {
      id: 1,
      name: 'Comedy Night',
      default_venue: 'Alliance Hall, Nairobi',
      default_capacity: 80,
      types: [
        { name: 'Regular', price: 500 },
        { name: 'VIP', price: 1200 },
      ],
    },
  ];

  return [
    on(calls.ticketTemplates, () => ({ templates })),
    on(
      calls.ticketTemplateSave,
      ({ name, ticket_types }) => {
        if (!ticket_types.length) refuse('At least one type needed');
        // A template's capacity is the sum over its types, so 70 and 10 give 80.
        const default_capacity = sum(ticket_types, one => one.capacity);
        const entry = { name, default_venue: '', default_capacity, types: ticket_types };
        templates.push({ id: nextId(templates), ...entry });
        return {};
      },
      'name',
    ),
    on(calls.ticketRules, () => ({ config: { ...rules } })),
    on(calls.ticketRulesSave, entry => {
      // Sales and tickets read this same object, so new rules hold from the next call on. Rules
      // absent from the entry keep their value.
      Object.assign(rules, entry);
      return {};
    }),
    on(calls.ticketProfile, () => ({
      business_name: profile.business_name ?? '',
      ...contact,
      staff: staff.map(person => ({ ...person, has_pin: Boolean(person.has_pin) })),
    })),
    on(
      calls.ticketProfileSave,
      ({ business_name, ...rest }) => {
        profile.business_name = business_name;
        // The name goes to the shared profile and the remaining fields to the contact details
        // here.
        Object.assign(contact, rest);
        return {};
      },
      'business_name',
    ),
  ];
}
