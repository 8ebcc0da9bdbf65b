import {
  cents,
  formatAmount,
  labelOf,
  type PillLook,
  type RowItem,
  type ScreenProps,
  titled,
  tw,
} from '../../kit';
import { METHODS, type Status, type Trip } from './calls';

/** The parts of a line that are there, with bars between them. */
export const bar = (...parts: unknown[]) => parts.filter(Boolean).join(' | ');

/** "jane mwende" as "Jane Mwende". */
export const capitalized = (words: string) =>
  words.replace(/(^|\s)\S/g, letter => letter.toUpperCase());

export const methodName = (method: string) => labelOf(METHODS, method) ?? titled(method);

const COLOURS: Record<Status, string> = {
  inquiry: tw.slate400,
  confirmed: tw.blue500,
  departed: tw.amber500,
  in_progress: tw.orange500,
  returned: '#10b981',
  closed: tw.gray500,
  cancelled: tw.red500,
};

export const badge = (text: string, fill: string): PillLook => ({ text, ink: '#FFFFFF', fill });
export const statusBadge = (status: Status) =>
  badge(titled(status), COLOURS[status] ?? COLOURS.inquiry);

/** What a trip was quoted at, in the currency of the quote. */
export const quote = ({ currency, quoted }: Pick<Trip, 'currency' | 'quoted'>) =>
  `${currency} ${formatAmount(cents(quoted))}`;

export const datesOf = (trip: Partial<Trip>) =>
  [trip.departure, trip.return].filter(Boolean).join(' - ');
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
