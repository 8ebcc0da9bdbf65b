/*
 * Turns movements and holders into the texts, colours and rows that the container screens share,
 * so that a state looks alike wherever it is listed. Lateness has two steps: with the default
 * start, 30 days are unmarked, 31 to 60 warn, and 61 or more are bad.
 */
import { money, type PillLook, type RowItem, tw } from '../../kit';
import type { Entry, Holder, Movement } from './calls';

export const ISSUED = tw.green600;
export const RETURNED = tw.blue600;
export const OUT = tw.amber600;
export const LOST = tw.red600;

/**
 * Keyed by the action as the server words it. Another word finds no ink, and actionPill then shows
 * its text without one.
 */
const INKS: Record<string, string> = {
  issued: 'good',
  returned: tw.blue700,
  damaged: 'warn',
  lost: 'bad',
};

export const actionPill = (action = ''): PillLook => ({
  text: action.toUpperCase(),
  ink: INKS[action],
});

/** What moved: "3 x 20L Jerrycan - KSh 750". */
export const moved = ({
  quantity,
  type_name,
  deposit_amount = 0,
}: Movement & { deposit_amount?: number }) =>
  `${quantity} x ${type_name}${deposit_amount > 0 ? ` - ${money(deposit_amount)}` : ''}`;

export const entryRow = (entry: Entry): RowItem => ({
  key: entry.id,
  title: entry.customer_name,
  lines: [`${entry.quantity} x ${entry.type_name}`],
  pill: actionPill(entry.action),
});

/**
 * The keys match the counts in the server's summaries, so a screen can look up each figure by its
 * `key`.
 */
export const COUNTS = [
  { key: 'issued', label: 'Issued', tone: ISSUED },
  { key: 'returned', label: 'Returned', tone: RETURNED },
  { key: 'damaged', label: 'Damaged', tone: OUT },
  { key: 'lost', label: 'Lost', tone: LOST },
] as const;

/** Whose deposit is held. */
export const holderRow = ({ id, name, containers_held, deposit_balance }: Holder): RowItem => ({
  key: id,
  title: name,
  lines: [`${containers_held} containers held`],
  right: money(deposit_balance),
  rightTone: OUT,
});

/** Marks who has had containers for too long. */
export const lateTint = (days: number, from = 30): RowItem['tint'] =>
  days > 60 ? 'bad' : days > from ? 'warn' : undefined;
