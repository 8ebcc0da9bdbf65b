import { join } from './format';

/** Whose entry a late answer is about, while that is told. */
let late: string | undefined;
let isTold = false;

/** Nobody is led away, and what is typed for the next one stays. */
export const isKeptStill = () => late !== undefined;

/** Tells somebody who does something else by now. Gives whether a word was said. */
export function tellLate(whose: string, tell: () => unknown) {
  late = whose;
  isTold = false;
  try {
    tell();
  } finally {
    late = undefined;
  }
  return isTold;
}

/** What is said then names whose it was, where it doesn't by itself. A bare amount names nobody. */
export function named(title: string, text?: string): [title: string, text?: string] {
  isTold = true;
  const [who = ''] = late?.split(',') ?? [];
  const isNamed = !who || /^[a-z ]+[\d.,]+$/.test(who) || join(title, text).includes(who);
  return [title, isNamed ? text : join(late, text)];
}
