import { may } from '../api/rights';
import { checkSession, type Me, modulesOf } from '../api/signIn';
import { appKey, getConfig, getStaff, isMe, roleIn } from '../core/staff';
import { isLost } from '../kit/failure';
import { kindsOf } from './registry';

/** Who is signed in. In a business of several kinds they may have another role in each. */
export interface Worker extends Me {
  /** By module. */
  roles?: Record<string, string>;
}

/** The session tells of one role and of all that the business runs; the staff list says what is whose. */
export async function checkWorker(signal?: AbortSignal): Promise<Worker | undefined> {
  const me = await checkSession(signal);
  const modules = modulesOf(me);
  if (!me || may('owner', me) || kindsOf(modules).length < 2) return me;
  const roles = await rolesOf(me, signal).catch(error => {
    if (isLost(error)) throw error;
  });
  if (!roles) return me;
  const hasAny = Object.values(roles).some(role => role !== 'none');
  return {
    ...me,
    role: hasAny ? me.role : 'none',
    modules: modules.filter(module => roles[module] !== 'none'),
    roles,
  };
}

async function rolesOf(me: Me, signal?: AbortSignal) {
  const [staff, { apps = [] }] = await Promise.all([
    getStaff(undefined, signal),
    getConfig(undefined, signal),
  ]);
  const [person, namesake] = staff.filter(one => isMe(one, me));
  if (!person?.roles || namesake) return undefined;
  return Object.fromEntries(
    apps.map(app => [`pelivox_${app.slug}`, roleIn(person, appKey(app))] as const),
  );
}

/** The same person as one kind of business knows them. */
export const workerIn = (module: string, me?: Worker): Me | undefined =>
  me && { ...me, role: me.roles?.[module] ?? me.role };
