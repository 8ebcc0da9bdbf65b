import { initialsOf, type Person } from '../../core/staff';
import { choicesOf, colors, type PillLook, type Question, shell, tw, words } from '../../kit';

/** Minutes as people say them: "1h 30m". */
export function formatMinutes(duration?: number) {
  const [hours, minutes] = [Math.floor((duration || 30) / 60), (duration || 30) % 60];
  return [hours && `${hours}h`, minutes && `${minutes}m`].filter(Boolean).join(' ');
}

/** Stands for a person at the start of a row. */
export const initialOf = (name = '') => name.charAt(0).toUpperCase() || '?';

/** Asked before somebody is clocked out. The button stands where "In" was: two presses would end the day. */
export const clockOut = (name: string, since?: string): Question => [
  `Clock out ${name}?`,
  since ? `In since ${since}.` : '',
  'Clock Out',
];

export const peopleChoices = (people: readonly Person[]) =>
  choicesOf(people).map(one => ({ ...one, initials: initialsOf(one.of) }));

const BOOKED = { fill: tw.blue100, ink: tw.blue800 };
const STATUS: Record<string, typeof BOOKED> = {
  confirmed: { fill: tw.green100, ink: colors.deep },
  arrived: { fill: shell.warnFill, ink: shell.warnInk },
  in_chair: { fill: tw.violet100, ink: tw.violet800 },
  done: { fill: shell.groundAlt2, ink: tw.gray500 },
  no_show: { fill: tw.red50, ink: tw.red600 },
};

export const statusPill = (status = ''): PillLook & typeof BOOKED => ({
  text: words(status),
  ...(STATUS[status] ?? BOOKED),
});
