import type { Me } from '../../api/signInCalls';
import { maySee } from '../../kit/frame/screens';

/** Who sees the money and the shelf; the others take in and hand out. */
export const OWNERS = ['owner', 'manager'];

export const owns = (me?: Me) => maySee({ roles: OWNERS }, me);
