import {
  cents,
  formatAmount,
  money,
  type PillLook,
  type RowItem,
  type ScreenProps,
} from '../../kit';
import { METHODS, type Status, type Trip } from './calls';

/** The parts of a line, each behind a bar. */
export const bar = (...parts: unknown[]) => parts.join(' | ');

/** "park_fee" as "Park Fee". */
export const titled = (word: string) =>
  word.replace('_', ' ').replace(/(^|\s)\S/g, letter => letter.toUpperCase());

export const methodName = (method: string) =>
  METHODS.find(({ value }) => value === method)?.label ?? titled(method);

const COLOURS: Record<Status, string> = {
  inquiry: '#94a3b8',
  confirmed: '#3b82f6',
  departed: '#f59e0b',
  in_progress: '#f97316',
  returned: '#10b981',
  closed: '#6b7280',
  cancelled: '#ef4444',
};

export const badge = (text: string, fill: string): PillLook => ({ text, ink: '#FFFFFF', fill });
export const statusBadge = (status: Status) =>
  badge(titled(status), COLOURS[status] ?? COLOURS.inquiry);

/** What a trip was quoted at, in the currency of the quote. */
export const quote = ({ currency, quoted }: Pick<Trip, 'currency' | 'quoted'>) =>
  `${currency} ${formatAmount(cents(quoted))}`;

/** What is owed is in shillings, and says so beside a quote in dollars. */
export const due = ({ currency, balance }: Trip) =>
  balance > 0 ? `Due: ${currency === 'KSh' ? formatAmount(balance) : money(balance)}` : undefined;

export const driverOf = (trip?: Pick<Trip, 'driver'>) => trip?.driver || 'No driver';
export const vehicleOf = (trip?: Pick<Trip, 'vehicle'>) => trip?.vehicle || 'No vehicle';

/** A row about a trip leads to it. */
export const tripRow = (
  go: ScreenProps['go'],
  { id, name }: Pick<Trip, 'id' | 'name'>,
  more: Partial<RowItem> = {},
): RowItem => ({
  key: id,
  title: name,
  onPress: () => go('TripDetail', { tripId: id }),
  ...more,
});

export const signTone = (amount = 0) => (amount < 0 ? 'bad' : 'good');

/** Money that came in; a refund went out again. */
export const paymentAmount = (type: string, amount = 0) =>
  type === 'refund'
    ? { right: money(-amount), rightTone: 'bad' }
    : { right: money(amount), rightTone: 'good' };
