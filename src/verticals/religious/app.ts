/*
 * Describes the congregation app to the kit: its screens, tabs, theme and first screen by role,
 * with the staff role taking over where there is one.
 */
import { makeTheme, tw, type VerticalApp } from '../../kit';
import { screens } from './screens';

const STARTS: Record<string, string> = {
  counter: 'my-batches',
  treasurer: 'today',
  admin: 'member-register',
};

export const app: VerticalApp = {
  screens,
  staff: { title: 'Who signs in', menu: 'Set-up' },
  // Without a person, or with a role not in STARTS such as leader, this gives the dashboard.
  start: ({ role = '' } = {}) => STARTS[role] ?? 'dashboard',
  cta: { label: 'Record contribution', target: 'record-contribution' },
  theme: mode => makeTheme(mode, tw.violet600),
  tabs: [
    { key: 'dashboard', label: 'Home' },
    { key: 'record-contribution', label: 'Record' },
    { key: 'today', label: 'Today' },
    { key: 'member-register', label: 'Members' },
  ],
  // A role on the staff list counts before the one of the sign-in.
  Gate: ({ me, children }) => children(me?.staff?.role ? { ...me, role: me.staff.role } : me),
};
