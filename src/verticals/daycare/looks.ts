import { humanize, join, type PillLook, tw } from '../../kit';
import type { Account, AuthorisedPerson, Child, ExpectedChild } from './calls';

/** How all screens of the daycare name a child, find it, and say where it is. */

/** Some lists say "class_name", others "room". */
export const classOf = ({ class_name, room, parent_name }: Partial<Child & ExpectedChild>) =>
  join(class_name || room || 'Unassigned', parent_name);

const hint = 'Search a child or parent';

export const childSearch = { hint, texts: (child: Child) => [child.name, classOf(child)] };

export const accountSearch = {
  hint,
  texts: ({ name, parent_name, parent_phone }: Account) => [name, parent_name, parent_phone],
};

/** At the door a child is also found by the people who bring it. */
export const doorSearch = {
  hint,
  texts: ({ name, room, parent_name, authorised_persons = [] }: ExpectedChild) => [
    name,
    room,
    parent_name,
    ...authorised_persons.map(person => person.name),
  ],
};

export const relationOf = ({ relationship, name }: AuthorisedPerson) =>
  `${humanize(relationship)} — ${name}`;

export const EXPECTED: PillLook = { text: 'Expected' };
export const HERE: PillLook = { text: 'Here', ink: 'good' };
export const GONE: PillLook = { text: 'Gone', ink: tw.blue700 };
export const ABSENT: PillLook = { text: 'Absent', ink: 'warn' };
