import { tw } from '../../../kit';
import type { Mark } from './calls';

/** In the order in which a tap goes through them. */
export const MARKS: Record<Mark, { label: string; colour: string }> = {
  present: { label: 'Present', colour: tw.green600 },
  absent: { label: 'Absent', colour: tw.red600 },
  late: { label: 'Late', colour: tw.amber600 },
  half_day: { label: 'Half Day', colour: tw.blue600 },
};

const order = Object.keys(MARKS) as Mark[];
export const after = (mark: Mark) => order[(order.indexOf(mark) + 1) % order.length] ?? 'present';
