import {
  dayOf,
  formatDay,
  formatTime,
  join,
  md,
  money,
  type PillLook,
  type RowItem,
  shell,
  titled,
  today,
} from '../../kit';
import type { Parcel, State } from './calls';

export const COD = md.orange900;
/** So many in a hundred deliveries on time are good. */
export const onTimeTone = (percent: number) => (percent >= 80 ? 'good' : COD);

const INKS: Record<State, string> = {
  received: md.blue800,
  dispatched: md.orange900,
  in_transit: md.yellow900,
  delivered: 'good',
  failed: 'bad',
  returned: md.pink900,
  void: 'dim',
};
export const stateLook = (state: State): PillLook => ({
  text: titled(state),
  ink: INKS[state] ?? shell.textStrong,
});

export const codLine = (amount?: number) => (amount ? `COD: ${money(amount)}` : undefined);

/** The server's moments are in UTC, though they don't say so. */
const momentOf = (time: string) =>
  new Date(/(Z|[+-]\d\d:?\d\d)$/.test(time) ? time : `${time.replace(' ', 'T')}Z`);

/** The time of day, and before it the day, unless that is today. */
export function takenIn(time = '') {
  const moment = momentOf(time);
  if (Number.isNaN(moment.getTime())) return time;
  const day = dayOf(moment);
  return join(day !== today() && formatDay(day), formatTime(moment));
}

export function elapsed(time?: string) {
  const minutes = Math.floor((Date.now() - momentOf(time ?? '').getTime()) / 60_000);
  if (Number.isNaN(minutes)) return '';
  if (minutes < 1) return 'just now';
  if (minutes < 60) return `${minutes} min ago`;
  const hours = Math.floor(minutes / 60);
  return hours < 24 ? `${hours}h ago` : `${Math.floor(hours / 24)}d ago`;
}

/** A parcel in a list, with its last line. */
export const parcelRow = (parcel: Parcel, ...line: unknown[]): RowItem => ({
  key: parcel.id,
  title: parcel.tracking_number,
  lines: [parcel.receiver_name, join(...line)],
  under: codLine(parcel.cod_amount),
  underTone: COD,
  pill: stateLook(parcel.state),
});

export const parcelSearch = {
  hint: 'Search a parcel or tracking number',
  texts: ({ tracking_number, receiver_name, description }: Parcel) => [
    tracking_number,
    receiver_name,
    description,
  ],
};
