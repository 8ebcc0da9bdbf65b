import type { Me } from '../../api/signInCalls';

/** An attendant records. A supervisor also sees the day's money, a manager all of it. */
export const MANAGERS = ['owner', 'manager'];
export const SUPERVISORS = [...MANAGERS, 'supervisor'];

export const manages = (me?: Me) => MANAGERS.includes(me?.role ?? 'owner');
