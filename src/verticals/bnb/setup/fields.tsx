import {
  type Choice,
  Choices,
  Field,
  isValid,
  readAmount,
  readDay,
  readTime,
  readWhole,
  useDraft,
} from '../../../kit';

/** One field of a record that the owner keeps. */
export interface Spec<R> {
  name: keyof R & string;
  label: string;
  hint?: string;
  kind?: 'name' | 'phone' | 'day' | 'time' | 'amount' | 'whole';
  /** What a new record begins with. */
  start?: string;
  /** Sent for an empty number, and for a 0 where nothing can be 0. */
  ifNone?: number;
  options?: Choice<string>[];
}

const read = <R,>({ kind, ifNone = 0 }: Spec<R>, text: string) => {
  if (kind === 'day' || kind === 'time')
    return text.trim() && (kind === 'day' ? readDay : readTime)(text);
  if (kind !== 'amount' && kind !== 'whole') return text.trim();
  const number = (kind === 'whole' ? readWhole : readAmount)(text, ifNone);
  return isValid(number) ? number || ifNone : number;
};

/** The fields of a record, and what they hold: nothing while one of them can't be read. */
export function useRecord<R extends { id?: number }>(
  specs: readonly Spec<R>[],
  record?: Partial<R>,
) {
  const start = Object.fromEntries(
    specs.map(({ name, start = '' }) => [name, String(record?.[name] ?? start)]),
  );
  const { entry, bind } = useDraft(start, record?.id);
  const values = specs.map(spec => [spec.name, read(spec, entry[spec.name] ?? '')] as const);
  const isReadable = values.every(([, value]) => isValid(value));
  const fields = specs.map(({ name, label, hint, kind, options }) => {
    const bound = { value: entry[name] ?? '', onChange: bind(name).onChange };
    return options ? (
      <Choices key={name} label={label} options={options} {...bound} />
    ) : (
      <Field key={name} label={label} hint={hint} kind={kind} {...bound} />
    );
  });
  return { fields, values: isReadable ? (Object.fromEntries(values) as Omit<R, 'id'>) : undefined };
}
