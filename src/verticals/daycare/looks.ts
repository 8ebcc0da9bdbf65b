import { humanize, join, type PillLook, tw, useLoad } from '../../kit';
import {
  type Account,
  type AuthorisedPerson,
  type Child,
  daycareChildren,
  type ExpectedChild,
} from './calls';

/** How all screens of the daycare name a child, find it, and say where it is. */

/** How a child stands in a list at the door. */
export const rowOf = ({ id, name }: Child) => ({ key: id, lead: name.charAt(0), title: name });

/** Two children may have one name: at the door, the first of those who fetch it says which one this is. */
export const roomOf = ({ room, authorised_persons = [] }: ExpectedChild) =>
  join(room, authorised_persons[0]?.name);

/** Elsewhere the parent does. A list that lacks the parents is as useful as before. */
export function useParents() {
  const { data } = useLoad(daycareChildren);
  return ({ id }: Child) => data?.children?.find(child => child.id === id)?.parent_name;
}

const hint = 'Search a child or parent';

export const searchBy = (parentOf: ReturnType<typeof useParents>) => ({
  hint,
  texts: (child: Child) => [child.name, parentOf(child)],
});

export const accountSearch = {
  hint,
  texts: ({ name, parent_name, parent_phone }: Account) => [name, parent_name, parent_phone],
};

/** At the door a child is also found by the people who bring it. */
export function useDoorSearch() {
  const parentOf = useParents();
  return {
    hint,
    texts: (child: ExpectedChild) => [
      child.name,
      child.room,
      parentOf(child),
      ...(child.authorised_persons ?? []).map(person => person.name),
    ],
  };
}

export const relationOf = ({ relationship, name }: AuthorisedPerson) =>
  `${humanize(relationship)} — ${name}`;

export const EXPECTED: PillLook = { text: 'Expected' };
export const HERE: PillLook = { text: 'Here', ink: 'good' };
export const GONE: PillLook = { text: 'Gone', ink: tw.blue700 };
