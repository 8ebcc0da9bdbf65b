const SECRET = /(^|_)(pin|password|secret)$|(Pin|Password)$/;
/** It is the number that people pay tax under. */
export const isSecret = (field: string) => SECRET.test(field) && field !== 'kra_pin';

/** The same for an entry that is written as JSON. */
export const holdsSecret = (entry: string) =>
  [...entry.matchAll(/"(\w+)":/g)].some(([, field = '']) => isSecret(field));
