const PERSON =
  /^(name|(customer|client|member|farmer|tenant|guest|student|rider|staff|worker|employee|buyer)(_name)?)$/;

const read = (record: object = {}, key = '') => String(record[key as keyof typeof record] || '');

/** The phones and numbers in a record: whoever it is about is found by them. */
export const marksOf = (record: object = {}) =>
  Object.keys(record)
    .filter(key => /(^|_)(phone|number|account_ref)$/.test(key))
    .map(key => read(record, key));

/**
 * Two people of one name look the same, and one would pay for the other: the phone or number of this one,
 * where another of these records has the name that stands in the title.
 */
export function markAmong(record: object, all: readonly (object | undefined)[], title: string) {
  const key = Object.keys(record).find(
    key => PERSON.test(key) && read(record, key) && title?.includes(read(record, key)),
  );
  if (!key) return undefined;
  const who = key.replace(/_?name$/, '');
  const markOf = (one?: object) =>
    read(one, `${who}_phone`) || read(one, 'phone') || read(one, `${who}_number`);
  const mark = markOf(record);
  // Every row looks through the whole list for its namesakes.
  const nameOf = (one?: object) => one?.[key as keyof typeof one];
  const isTwin = (one?: object) => nameOf(one) === nameOf(record) && markOf(one) !== mark;
  return all.some(isTwin) ? mark : undefined;
}
