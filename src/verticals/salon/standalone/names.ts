type Answer = Record<string, unknown>;

/** The other names of a field, in their order: `{ price: 'retail_price' }`. */
type Names = Record<string, string>;

/** The server has several names for many things. Whichever it sends, the screens know it by one. */
function named(answer: unknown, names: Names): Answer {
  const given = Object.entries((answer ?? {}) as Answer).filter(([, value]) => value !== null);
  const record = Object.fromEntries(given);
  for (const [own, others] of Object.entries(names))
    record[own] ??= others
      .split(' ')
      .map(other => record[other])
      .find(value => value !== undefined);
  return record;
}

/** Reads a record with a list in it, which may also come alone. */
export const withList =
  <A>(list: string, rows: Names, names: Names = {}) =>
  (answer: unknown) => {
    const record = named(Array.isArray(answer) ? { [list]: answer } : answer, names);
    const items = record[list];
    const known = Array.isArray(items) ? items.map(item => named(item, rows)) : [];
    return { ...record, [list]: known } as A;
  };

/** Reads a list that may stand in a field of one of these names. */
export const listIn =
  <Row>(fields: string, rows: Names = {}) =>
  (answer: unknown) =>
    withList<{ list: Row[] }>('list', rows, { list: fields })(answer).list;

/** Reads a record without a list. */
export const recordOf =
  <A>(names: Names) =>
  (answer: unknown) =>
    named(answer, names) as A;
