import type { Me } from '../../api/signInCalls';

/** Who sees the money and the shelf; the others take in and hand out. */
export const OWNERS = ['owner', 'manager'];

export const owns = (me?: Me) => OWNERS.includes(me?.role ?? 'owner');
