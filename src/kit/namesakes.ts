/** What a record says of its person beside the name: phone, then the number on the list. */
export function marksOf(record: object = {}) {
  const held = Object.entries(record).filter(([, value]) => value);
  return [/(^|_)phone$/, /^((farmer|member)_)?number$/].flatMap(kind =>
    held.filter(([key]) => kind.test(key)).map(([, value]) => String(value)),
  );
}

/**
 * Two people of one name look the same, and one would pay for the other: the phone or number of this one,
 * where another of these records has the name.
 */
export function markAmong(record: object, all: readonly (object | undefined)[], name: string) {
  const nameOf = (one: object = {}, key = '') => one[key as keyof typeof one];
  const key = Object.keys(record).find(key => nameOf(record, key) === name);
  const [mark] = marksOf(record);
  const isTwin = (one?: object) => nameOf(one, key) === name && marksOf(one)[0] !== mark;
  return key && all.some(isTwin) ? mark : undefined;
}
