import { type Call, call, listCall, makeCall, Refusal } from '../../api/call';

/** What all parts of the daycare know of its children. */

/** A child as a list names it. */
export interface Child {
  id: number;
  name: string;
}

export const RELATIONSHIPS = [
  'mother',
  'father',
  'guardian',
  'grandparent',
  'sibling',
  'nanny',
  'other',
];

/** Somebody who may bring the child and take it home. */
export interface AuthorisedPerson {
  name: string;
  relationship: string;
}

export type Attendance = 'not_arrived' | 'on_site' | 'collected';

export interface ExpectedChild {
  id: number;
  name: string;
  room: string;
  status: Attendance;
  check_in_time?: string;
  /** Set once the child has been checked in. */
  attendance_id?: number;
  authorised_persons?: AuthorisedPerson[];
}

interface RoomCount {
  name: string;
  on_site: number;
  total: number;
}

/** Everybody who is expected today, or those of one room, with the people at the door. */
export const daycareAttendanceToday = call<
  { room?: string },
  { children: ExpectedChild[]; rooms: RoomCount[] }
>('/daycare/attendance');

export interface PresentChild extends Child {
  class_name?: string;
  status: Attendance;
  consent_photo?: boolean;
  consent_medication?: boolean;
}

/** The same children, for those who look after them. */
export const daycareChildrenToday = call<void, { children: PresentChild[]; on_site: Child[] }>(
  '/daycare/attendance/today',
);

/** An enrolled child with its fees. */
export interface Account extends Child {
  parent_name?: string;
  parent_phone?: string;
  term?: string;
  fee_amount?: number;
  paid_amount?: number;
  /** Still owed; below 0 when more was paid. */
  balance?: number;
}

export const daycareChildren = call<void, { children: Account[] }>('/daycare/children', {
  only: { business: ['fee_amount', 'paid_amount', 'balance'] },
});

export interface Term {
  id: number;
  name: string;
}

export const daycareTerms = listCall<void, Term>('/daycare/terms', 'terms');

/** Somebody was faster, and nothing was recorded: an answer like any other, though the server says no. */
export const orAlready = <P, A>(ask: Call<P, A>, field: keyof A & string): Call<P, A> =>
  makeCall(ask, (params, signal) =>
    ask(params, signal).catch(error => {
      if (error instanceof Refusal && error.answer[field]) return error.answer as A;
      throw error;
    }),
  );
