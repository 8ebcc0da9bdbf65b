import { choicesOf } from '../../kit';
import type { Student } from './calls';

/** Students to tick, for what concerns several at once. */
export const toTick = (students: readonly Student[] = []) =>
  choicesOf(students, ({ class_code, phone }) => `${class_code} . ${phone}`);
