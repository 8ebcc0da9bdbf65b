import type { Student } from './calls';

/** Students to tick, for what concerns several at once. */
export const toTick = (students: readonly Student[] = []) =>
  students.map(({ id, name, class_code, phone }) => ({
    value: id,
    label: name,
    sub: `${class_code} . ${phone}`,
  }));
