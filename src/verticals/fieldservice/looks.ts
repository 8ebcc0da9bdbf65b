import {
  dial,
  humanize,
  money,
  type PillLook,
  type RowItem,
  type ScreenProps,
  tw,
} from '../../kit';
import type { Job, Member } from './calls';

const STATES: Record<string, string> = {
  new: tw.blue600,
  dispatched: tw.violet600,
  in_progress: tw.amber600,
  done: tw.emerald800,
  invoiced: '#0D9488',
  paid: tw.green600,
  voided: tw.red600,
};

const badge = (text: string, ink: string = tw.gray500): PillLook => ({
  text,
  ink,
});

export const stateBadge = (state = '') =>
  badge(state.replace('_', ' ').toUpperCase(), STATES[state]);
export const urgentBadge = badge('URGENT', tw.red600);

const ROLES: Record<string, PillLook> = {
  owner: badge('Owner', tw.violet600),
  manager: badge('Dispatcher', tw.blue600),
  attendant: badge('Technician', tw.green600),
};

/** A person wherever people are listed. */
export const memberRow = ({ id, name, phone, role = '' }: Member): RowItem => ({
  key: id,
  title: name,
  lines: [phone || 'No phone'],
  pill: ROLES[role] ?? badge(role),
});

/** A job wherever jobs are listed: a tap opens its card. */
export const jobRow = (go: ScreenProps['go'], job: Job): RowItem => ({
  key: job.id,
  over: job.reference,
  title: job.customer_name,
  lines: [job.service_name],
  right: money(job.actual_amount),
  rightTone: 'good',
  onPress: () => go('JobCard', { jobId: job.id }),
});

export const jobSearch = {
  hint: 'Search a job',
  texts: (job: Job) => [job.reference, job.customer_name, job.service_name, job.technician_name],
};

const STANDING: Record<string, string> = { active: 'good', suspended: 'warn' };

/** How a contract stands, under its amount. */
export const standing = (state: string) => ({
  under: humanize(state),
  underTone: STANDING[state] ?? 'dim',
});

export const callTo = (phone?: string) =>
  phone ? [{ label: `Call ${phone}`, onPress: () => dial(phone) }] : [];

export const signed = (amount = 0) => (amount < 0 ? 'bad' : 'good');
