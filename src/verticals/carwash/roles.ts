import type { Me } from '../../api/signInCalls';
import { maySee } from '../../kit/frame/screens';

/** An attendant records. A supervisor also sees the day's money, a manager all of it. */
export const MANAGERS = ['owner', 'manager'];
export const SUPERVISORS = [...MANAGERS, 'supervisor'];

export const manages = (me?: Me) => maySee({ roles: MANAGERS }, me);
