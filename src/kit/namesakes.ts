const PERSON =
  /^(name|(customer|client|member|farmer|tenant|guest|student|rider|staff|worker|employee|buyer)(_name)?)$/;

const read = (record: object = {}, key = '') => String(record[key as keyof typeof record] || '');

/** The phones and numbers in a record: whoever it is about is found by them. */
export const marksOf = (record: object = {}) =>
  Object.keys(record)
    .filter(key => /(^|_)(phone|number|account_ref)$/.test(key))
    .map(key => read(record, key));

let last: { all?: readonly unknown[]; key?: string; twice?: Set<unknown> } = {};

/** The names that several of these records have. Every row of a list asks, and there may be thousands. */
function namesTwice(all: readonly (object | undefined)[], key: string) {
  if (last.all === all && last.key === key && last.twice) return last.twice;
  const once = new Set<unknown>();
  const names = all.map(one => one?.[key as keyof typeof one]);
  const twice = new Set(names.filter(name => once.size === once.add(name).size));
  last = { all, key, twice };
  return twice;
}

/**
 * Two people of one name look the same, and one would pay for the other: the phone or number of this one,
 * where another of these records has the name that stands in the title.
 */
export function markAmong(record: object, all: readonly (object | undefined)[], title: string) {
  const key = Object.keys(record).find(
    key => PERSON.test(key) && read(record, key) && title?.includes(read(record, key)),
  );
  if (!key || !namesTwice(all, key).has(record[key as keyof typeof record])) return undefined;
  const who = key.replace(/_?name$/, '');
  const markOf = (one?: object) =>
    read(one, `${who}_phone`) || read(one, 'phone') || read(one, `${who}_number`);
  const mark = markOf(record);
  const isTwin = (one?: object) => read(one, key) === read(record, key) && markOf(one) !== mark;
  return all.some(isTwin) ? mark : undefined;
}
