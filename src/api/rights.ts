/** Fields of an answer, by what they are for. */
export type Only<Field> = Partial<Record<Purpose, readonly Field[]>>;

/**
 * What a screen, a button or a call is for. The words on the Staff screens say who has which part in the
 * work; nothing else decides who sees what.
 */
export type Purpose =
  /** What everybody needs who has a role at all, also an accountant and a driver. */
  | 'all'
  /** Recording as it happens, and what one has recorded oneself. No totals of money. */
  | 'work'
  /** Settling what is unpaid, closing the day, the figures of today. */
  | 'day'
  /** Takings by week and month, prices, settings, what people are paid, corrections. */
  | 'business'
  /** The people, and what only the owner decides. */
  | 'owner'
  /** Invoices, payments and who owes, for an accountant. */
  | 'books'
  /** A driver's own route. */
  | 'route';

interface Someone {
  role?: string;
}

const OFFICE: readonly Purpose[] = ['work', 'day', 'books', 'business'];

/** Whoever is not named here works: an attendant, a rider, a crew leader. */
const PARTS: Record<string, readonly Purpose[]> = {
  none: [],
  supervisor: ['work', 'day'],
  manager: OFFICE,
  owner: [...OFFICE, 'owner'],

  accountant: ['books'],
  driver: ['route'],
  /** Of a congregation: also whoever set it up. */
  leader: [...OFFICE, 'owner'],
  treasurer: OFFICE,
  admin: OFFICE,
};

/**
 * True for somebody whose role has this part in the work. Nobody in particular, and somebody without a role,
 * is the owner.
 */
export function may(purpose: Purpose = 'all', me?: Someone): boolean {
  const parts = PARTS[me?.role || 'owner'] ?? ['work'];
  return purpose === 'all' ? parts.length > 0 : parts.includes(purpose);
}

/** An answer without the fields that are not for this person, whatever the server sends. */
export function without<A>(answer: A, only: Only<string> = {}, me?: Someone): A {
  const hidden = Object.entries(only).flatMap(([purpose, fields]) =>
    may(purpose as Purpose, me) ? [] : fields,
  );
  if (!answer || !hidden.length) return answer;
  return JSON.parse(
    JSON.stringify(answer, (field, value) => (hidden.includes(field) ? undefined : value)),
  );
}
