import type { Person } from '../../src/core/staff';

/** The laundry's books: every figure on its screens follows from these tables. */
export const openRecords = (staff: Person[]) => ({ staff });

export type Records = ReturnType<typeof openRecords>;
