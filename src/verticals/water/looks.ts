import { colors, labelOf, type PillLook, titled, tw, wordChoices, words } from '../../kit';

/** White on its colour. */
export const badge = (text: string, fill: string = tw.gray400): PillLook => ({
  text,
  fill,
  ink: '#FFFFFF',
});

const FOR_OFFICE: Record<string, string> = {
  in_progress: tw.amber500,
  completed: tw.blue500,
  reconciled: colors.primary,
};
/** To its rider, a round is amber until it begins. */
export const FOR_RIDER: Record<string, string> = {
  issued: tw.amber500,
  in_progress: tw.sky500,
  completed: colors.primary,
  reconciled: colors.ink,
};

/** How far a round has come. */
export const roundBadge = (status = '', fills = FOR_OFFICE) => badge(titled(status), fills[status]);

const MARKS: Record<string, PillLook> = {
  pending: badge('○'),
  delivered: badge('✓', colors.primary),
  failed: badge('✗', tw.red500),
};

/** How a stop on a round went. */
export const stopMark = (status?: string) => MARKS[status || 'pending'] ?? badge('?');

/** Why a customer got no water. */
export const REASONS = [
  { value: 'gate_locked', label: 'Gate locked', fill: tw.red500 },
  { value: 'nobody_home', label: 'Nobody home', fill: tw.red500 },
  { value: 'not_needed', label: "Didn't need any", fill: tw.red500 },
  { value: 'other', label: 'Other', fill: tw.red500 },
];
export const reasonOf = (code?: string) => labelOf(REASONS, code) ?? (words(code) || '—');

export const METHODS = [
  { value: 'cash', label: 'Cash', fill: tw.green600 },
  { value: 'mpesa', label: 'M-Pesa', fill: tw.sky500 },
] as const;

export const ON_ACCOUNT = { value: 'account', label: 'On account', fill: colors.ink } as const;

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
