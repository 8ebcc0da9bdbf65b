/** Whoever has no menu of their own. */
const OFFICE = ['owner', 'manager', 'attendant', 'staff'];

export const OWNERS = { roles: OFFICE };
export const BOOKS = { roles: [...OFFICE, 'accountant'] };
export const PLANNERS = { roles: [...OFFICE, 'supervisor'] };
export const CREWS = { roles: [...OFFICE, 'supervisor', 'crew_leader'] };
