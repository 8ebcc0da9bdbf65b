import type { Me } from '../../api/signInCalls';
import { maySee } from '../../kit/frame/screens';

/** Only the owner sees the variance. */
export const OWNERS = ['owner', 'manager'];

/** Who runs the day sees the money of all. A stylist sees her own and nobody else's. */
export const DESK = [...OWNERS, 'supervisor'];

export const runsTheDay = (me?: Me) => maySee({ roles: DESK }, me);
