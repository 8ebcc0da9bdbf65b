/** Who may see a screen. Whoever has no menu of their own comes in as the owner does. */
export const OWNERS = { roles: ['owner'] };
export const BOOKS = { roles: ['owner', 'accountant'] };
export const PLANNERS = { roles: ['owner', 'supervisor'] };
export const CREWS = { roles: ['owner', 'supervisor', 'crew_leader'] };
