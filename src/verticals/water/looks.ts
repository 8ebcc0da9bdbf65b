import { colors, humanize, type PillLook, tw, wordChoices } from '../../kit';

const ROUND: Record<string, PillLook> = {
  issued: { text: 'Issued' },
  in_progress: { text: 'In Progress', ink: 'warn' },
  completed: { text: 'Completed', ink: tw.blue700 },
  reconciled: { text: 'Reconciled', ink: 'good' },
};

/** How far a round has come. */
export const roundPill = (status = ''): PillLook => ROUND[status] ?? { text: humanize(status) };

/** How a stop on a round went. */
export const markOf = (status?: string) =>
  status === 'delivered' ? '✓' : status === 'failed' ? '✗' : '○';

/** Why a customer got no water. */
export const REASONS = [
  { value: 'gate_locked', label: 'Gate locked' },
  { value: 'nobody_home', label: 'Nobody home' },
  { value: 'not_needed', label: "Didn't need any" },
  { value: 'other', label: 'Other' },
];
export const reasonOf = (code = '') =>
  REASONS.find(({ value }) => value === code)?.label ?? (code || '—');

export const METHODS = [
  { value: 'cash', label: 'Cash', fill: tw.green600 },
  { value: 'mpesa', label: 'M-Pesa', fill: tw.sky500 },
] as const;

export const PAYMENTS = [
  ...METHODS,
  { value: 'account', label: 'On account', fill: colors.ink },
] as const;

export const methodOf = (method?: string) =>
  METHODS.find(({ value }) => value === method)?.label ?? 'On account';

/** Choices that are called what they are: "water_bill" is "Water bill". */
export const named = <V extends string>(...values: V[]) => wordChoices(values);

export const DAYS = named(
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
  'saturday',
  'sunday',
);
