/** Who may see a screen. Whoever has no menu of their own comes in as a manager. */
export const OWNERS = { roles: ['owner', 'manager'] };
export const BOOKS = { roles: [...OWNERS.roles, 'accountant'] };
export const PLANNERS = { roles: [...OWNERS.roles, 'supervisor'] };
export const CREWS = { roles: [...PLANNERS.roles, 'crew_leader'] };
