import type { Me } from '../../api/signInCalls';
import { maySee } from '../../kit/frame/screens';

/** Only the owner sees the containers and the money. */
export const OWNERS = ['owner', 'manager'];

/** Who sends the riders out and counts what they bring. A rider sees his own round. */
export const DESK = [...OWNERS, 'supervisor'];

export const isDesk = (me?: Me) => maySee({ roles: DESK }, me);
