import type { Me } from '../../api/signInCalls';
import { maySee } from '../../kit/frame/screens';

/** Who sees fees and arrears. The others look after the children. */
export const OWNERS = ['owner', 'manager'];

export const owns = (me?: Me) => maySee({ roles: OWNERS }, me);
