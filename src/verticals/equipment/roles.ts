import type { Me } from '../../api/signInCalls';
import { maySee } from '../../kit/frame/screens';

/** Only the owner sees deposits, damage and what the yard earns. Crew send out and count back in. */
export const OWNERS = ['owner', 'manager'];

export const owns = (me?: Me) => maySee({ roles: OWNERS }, me);

/** Who runs the day takes payments, too. */
export const DESK = [...OWNERS, 'supervisor'];
