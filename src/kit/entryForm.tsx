import { type ReactNode, useContext, useEffect } from 'react';
import type { Call } from '../api/call';
import { may } from '../api/rights';
import { Lines, SectionLabel } from './blocks';
import { Button, FormButtons } from './button';
import { type Choice, Choices, Picker, Toggle } from './choices';
import { ask, notice, type Question, said } from './dialogs';
import { Field, type FieldKind, type Known, readerOf } from './fields';
import { formatAmount, join } from './format';
import { KindHere } from './kindHere';
import { isKeptStill } from './still';
import { useDraft } from './useDraft';
import { readOpen } from './useLoad';
import { useSave } from './useSave';
import { Who } from './who';

type Value = string | number | boolean;

/** One field of a form: what it asks, and what is sent for it. */
export interface FieldSpec {
  label: string;
  /** Stands above it, where another part of the form begins. */
  heading?: string;
  kind?: FieldKind | 'toggle';
  /** One of these is chosen. Many are searched. */
  options?: readonly (string | Choice<string> | Choice<number>)[];
  /** What it begins with, in a new record or always. */
  start?: string | number | boolean;
  /** A stored 0 or empty text means that nothing was set: then it begins with `start`. */
  emptyIsUnset?: boolean;
  /** The number that counts unless another is set: a stored 0, or an empty field, stands for it. */
  usual?: number;
  /** Said when nothing was entered. `true`: the button waits for it, without a word. */
  need?: string | true;
  /** The number that an empty field stands for. */
  ifEmpty?: number;
  /** Whether 0 is a value. It is, except where a number is needed: nobody pays 0, but a drawer may hold 0. */
  zero?: boolean;
  /**
   * It says whom the entry is about, as a first field does that chooses a record: what was typed for one is never
   * there for another. False where that record is not whom: a sale begins with the product.
   */
  about?: boolean;
  /** Belongs to the day and not to the person, and stays for the next entry, in whichever row: how people pay in a queue. */
  stays?: boolean;
  /** Whether it is asked, and sent: always, or while fields above it hold one of these values: `{ method: 'mpesa' }`. */
  when?: boolean | Record<string, Value | readonly Value[]>;
  /** Who it may be, under the name that is typed. */
  suggest?: readonly Known[];
  hint?: string;
  maxLength?: number;
  /** A line under the field. */
  note?: string;
  /** All kinds of the business have it in common. Where there are several, a line says so. */
  shared?: boolean;
  /** So far the steps beside a count lead. */
  least?: number;
  most?: number;
  /** A unit behind the field. */
  after?: string;
  big?: boolean;
  /** Ready for typing when the form opens. */
  autoFocus?: boolean;
}

export type FieldSpecs = Record<string, FieldSpec>;

type Chosen<O> = O extends { value: infer V } ? V : O;
type Filled<F> = F extends { options: readonly (infer O)[] }
  ? Chosen<O>
  : F extends { kind: 'toggle' }
    ? boolean
    : F extends { kind: 'amount' | 'quantity' | 'whole' | 'count' }
      ? number
      : string;
type IsSure<F> = F extends { when: unknown }
  ? false
  : F extends { need: string | true } | { ifEmpty: number } | { usual: number } | { kind: 'toggle' }
    ? true
    : F extends { options: unknown }
      ? F extends { start: unknown }
        ? true
        : false
      : F extends { kind: 'amount' | 'quantity' | 'whole' | 'count' | 'day' | 'time' }
        ? false
        : true;

/** What a form with these fields holds: numbers as numbers, texts trimmed, what is missing as nothing. */
export type Typed<F extends FieldSpecs> = {
  -readonly [K in keyof F]: Filled<F[K]> | (IsSure<F[K]> extends true ? never : undefined);
};

/** The same while somebody types: what is needed may still be missing. */
type SoFar<F extends FieldSpecs> = Typed<{ [K in keyof F]: Omit<F[K], 'need'> }>;

function readSpec(field: FieldSpec, held: unknown, start: unknown, stored?: unknown): unknown {
  const { kind = 'text', options, need, ifEmpty, zero = !need } = field;
  if (kind === 'toggle') return held;
  if (options) {
    if (held === '') return undefined;
    const listed = options.map(one => (typeof one === 'object' ? one.value : one));
    // Who was chosen may have left the list since, and nobody sees them chosen any more. One that offers
    // "None" at most has not come yet.
    return listed.includes(held as string) || held === start || !listed.some(Boolean)
      ? held
      : undefined;
  }
  const read = readerOf(kind);
  // Whoever types no PIN keeps the one they have, or chooses it later.
  if (!read) return String(held).trim() || (kind === 'pin' ? undefined : '');
  const isMoment = kind === 'day' || kind === 'time';
  // Nobody has touched it, and the server may write it in a way of its own.
  if (isMoment && held && held === start) return held;
  // Left out, the stored one would stay.
  if (isMoment && stored && !held) return '';
  const value = read(String(held));
  if (value === 'empty' || (value === 0 && !zero)) return ifEmpty;
  return value === 'unreadable' ? Number.NaN : value;
}

/** Whether it chooses a record, also while the list of them is still empty. */
const choosesRecord = ({ options }: FieldSpec) =>
  options?.every(one => typeof one === 'object' && typeof one.value === 'number');

const isAsked = ({ when = true }: FieldSpec, holds: Record<string, unknown>) =>
  typeof when === 'boolean'
    ? when
    : Object.entries(when).every(([other, one]) => [one].flat().includes(holds[other] as Value));

const idOf = (record?: { id?: number | string }) => record?.id;

interface AskedProps {
  spec: FieldSpec;
  value: unknown;
  onChange: (value: unknown, name?: string) => void;
  onPick?: (who: Known) => void;
}

/** Asks for one field, in the way that fits what it asks. */
function Asked(asked: AskedProps) {
  const { spec, value, onChange, onPick } = asked;
  const isOneOfSeveral = useContext(KindHere) !== undefined;
  const { label, kind = 'text', options, shared, heading, ...rest } = spec;
  if (heading)
    return (
      <>
        <SectionLabel>{heading}</SectionLabel>
        <Asked {...asked} spec={{ ...spec, heading: undefined }} />
      </>
    );
  const note = shared && isOneOfSeveral ? join(rest.note, 'Counts in all your apps') : rest.note;
  if (kind === 'toggle')
    return <Toggle label={label} sub={note} value={Boolean(value)} onChange={onChange} />;
  if (!options)
    return <Field {...rest} {...{ label, kind, note, onChange, onPick }} value={String(value)} />;
  const choices = options.map(one => (typeof one === 'string' ? { value: one, label: one } : one));
  // A hint says what to search for.
  const Ask = choices.length > (rest.hint ? 8 : 16) ? Picker : Choices;
  return (
    <Ask<string | number>
      label={label}
      hint={rest.hint}
      options={choices as Choice<string | number>[]}
      value={value === '' ? undefined : (value as string | number | undefined)}
      onChange={onChange}
    />
  );
}

/**
 * The fields of a form that is described by a list: `fields` to put on the page, `typed` with their
 * values, `missing` with what still has to be said about them, and `isReadable`.
 */
export function useFields<const F extends FieldSpecs>(
  specs: F,
  record: object = {},
  of = idOf(record),
) {
  const stored = record as Record<string, unknown>;
  const all = Object.entries<FieldSpec>(specs).map(([name, { usual, ...spec }]) => ({
    name,
    usual,
    ...(usual !== undefined && { start: usual, ifEmpty: usual, emptyIsUnset: true, zero: false }),
    ...spec,
  }));
  const start = Object.fromEntries(
    all.map(({ name, kind, options, start = kind === 'toggle' ? false : '', emptyIsUnset }) => {
      const value = (emptyIsUnset ? stored[name] || undefined : stored[name]) ?? start;
      if (options || kind === 'toggle') return [name, value];
      // Some servers store an empty text as false.
      return [name, value === false ? '' : String(value)];
    }),
  );
  const isNew = of === undefined;
  const [first] = all;
  const about = all.find(one => one.about ?? (one === first && isNew && choosesRecord(one)));
  const { entry, bind, edit, clear, form } = useDraft<Record<string, unknown>>(start, {
    of,
    about: about?.name ?? (first?.about === false ? false : undefined),
    // A stored record keeps what it says.
    stays: all
      .filter(({ name, stays }) => stays && (isNew || stored[name] === undefined))
      .map(({ name }) => name),
  });
  const typed: Record<string, unknown> = {};
  const asked = all.filter(field => {
    const { name } = field;
    if (!isAsked(field, typed)) return false;
    typed[name] = readSpec(field, entry[name], start[name], stored[name]);
    return true;
  });
  const isOdd = ({ name }: { name: string }) => Number.isNaN(typed[name]);
  const wrong = asked.find(
    field => isOdd(field) || (field.need && (typed[field.name] ?? '') === ''),
  );
  return {
    fields: asked.map(field => (
      <Asked
        key={field.name}
        spec={field}
        {...bind(field.name)}
        onPick={
          field === first && isNew && field.suggest
            ? ({ name, phone }) => edit({ [field.name]: name }, `${name} ${phone}`)
            : undefined
        }
      />
    )),
    typed: typed as Typed<F>,
    missing: wrong && (typeof wrong.need === 'string' ? wrong.need : `Check "${wrong.label}"`),
    isWaiting: wrong?.need === true && !isOdd(wrong),
    isReadable: !asked.some(isOdd),
    isChanged: asked.some(({ name }) => entry[name] !== start[name]),
    /** Holds the proposed money as it is sent: after a lost answer the record may propose another amount. */
    hold: () => {
      const money = asked.filter(({ kind }) => kind === 'amount' || kind === 'whole');
      edit(Object.fromEntries(money.map(({ name }) => [name, entry[name]])));
    },
    clear,
    form,
  };
}

type Words = [title: string, text?: string, tone?: 'warn'];

interface EntryFormProps<F extends FieldSpecs, P, A> {
  title?: string;
  fields: F;
  /** The stored record that the form changes; a new one has none. */
  record?: object;
  /** The record that the entry is about, where that is another one: whose payment it is. */
  id?: number | string;
  call: Call<P, A>;
  /** What else is sent, and asked under the fields. */
  form?: string;
  /** Asked before it is sent. */
  question?: (entry: P) => Question | undefined;
  button: string;
  /** The button itself says what is needed, and can't be pressed before. */
  tells?: boolean;
  /** The button waits until something differs from what is stored. */
  ifChanged?: boolean;
  /** The title over what is needed, where a press says it: "Missing fields". */
  lacks?: string;
  busyLabel?: string;
  /** After it something is gone. */
  danger?: boolean;
  refused?: string;
  /** Said once it is done, where the screen does not show it. */
  done?: (answer: A, entry: P) => Words;
  /** Closes the form. One that always stands on its page has none, and is empty again. */
  onClose?: () => void;
  /** Under the fields: what else it asks, or what follows from what was typed, such as a sum. */
  children?: ReactNode | ((typed: SoFar<F>) => ReactNode);
}

/** What is sent, or what it still lacks. */
interface Made<F extends FieldSpecs, P> {
  entry: (typed: Typed<F>) => P | string;
}

/** The fields that the call can't go without: a compiler that asks for their `need` says where one was forgotten. */
type Lacking<F extends FieldSpecs, P> = {
  [K in keyof F & keyof P as undefined extends Exclude<Typed<F>[K], P[K]>
    ? F[K] extends { when: unknown }
      ? never
      : K
    : never]: { need: string | true };
};

/** `entry` may be left out where what was typed is what is sent. */
type Entry<F extends FieldSpecs, P> =
  Typed<F> extends P
    ? Partial<Made<F, P>>
    : keyof Lacking<F, P> extends never
      ? Made<F, P>
      : Made<F, P> | { entry?: undefined; fields: Lacking<F, P> };

/** A form that is a list of fields and a button. Who may not send it reads what is stored. */
export function EntryForm<const F extends FieldSpecs, P, A>(
  props: EntryFormProps<F, P, A> & Entry<F, P>,
) {
  const { fields, record, call } = props;
  if (may(call.for, useContext(Who))) return <OpenForm {...(props as unknown as OpenFormProps)} />;
  return record ? <Lines lines={linesOf(fields, record)} /> : null;
}

function linesOf(fields: FieldSpecs, record: object) {
  const holds: Record<string, unknown> = {};
  return Object.entries(fields).map(([name, spec]) => {
    if (!isAsked(spec, holds)) return undefined;
    const { label, note, kind, options = [], after, start = '', usual = start } = spec;
    const { emptyIsUnset = usual !== start } = spec;
    const stored = record[name as keyof typeof record];
    const value = (emptyIsUnset ? stored || undefined : stored) ?? usual;
    holds[name] = value;
    const chosen = options.find(one => typeof one === 'object' && one.value === value);
    const number = kind === 'amount' && value !== '' ? formatAmount(Number(value)) : value;
    const text = typeof chosen === 'object' ? chosen.label : String(number);
    return {
      label: label.replace(/ \*$/, ''),
      note,
      value: kind === 'toggle' ? (value ? 'Yes' : 'No') : [text, text && after].join(' ').trim(),
    };
  });
}

type OpenFormProps = EntryFormProps<FieldSpecs, object, unknown> &
  Partial<Made<FieldSpecs, object>>;

function OpenForm(props: OpenFormProps) {
  const { title, record, id = idOf(record), call, entry, question, refused, done } = props;
  const { button: label, busyLabel, onClose, children } = props;
  const { fields, typed, missing, isWaiting, isReadable, isChanged, hold, clear, form } = useFields(
    props.fields,
    record,
    id,
  );
  // Another person may have changed it since the list was read, and what nobody touches here goes back as it stands.
  const isStored = idOf(record) !== undefined;
  useEffect(() => {
    if (isStored) readOpen();
  }, [isStored]);
  // What the record says just so has arrived, also where no answer came.
  const isStoredSo = Boolean(record) && !isChanged;
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is new at each drawing
  useEffect(() => {
    if (isStoredSo) clear();
  }, [isStoredSo]);
  const forms = [form, props.form ?? []].flat();
  const save = useSave(call, {
    form: forms,
    untilRead: Boolean(record) && !onClose,
    refused,
    done: (answer, sent) => {
      if (done) said(...done(answer, sent));
      if (!isKeptStill()) onClose?.();
    },
  });
  const submit = async () => {
    const ready = missing ?? (entry ? entry(typed) : typed);
    if (typeof ready === 'string') return props.lacks ? notice(props.lacks, ready) : notice(ready);
    const asked = question?.(ready);
    if (asked && !(await ask(...asked))) return;
    if (!record) hold();
    // A stored record may have no id.
    save.send(ready, id ?? (record && 'record'));
  };
  const told = props.tells && missing;
  const button = {
    label: isWaiting ? label : told || label,
    disabled: isWaiting || Boolean(told) || (props.ifChanged && !isChanged),
    busyLabel,
    danger: props.danger,
    busy: save.sending(id ?? (record && 'record')),
    onPress: submit,
  };
  return (
    <>
      {title ? <SectionLabel>{title}</SectionLabel> : null}
      {fields}
      {typeof children !== 'function' ? children : isReadable ? children(typed) : null}
      {onClose ? (
        <FormButtons {...button} forms={forms} onCancel={onClose} />
      ) : (
        <Button {...button} />
      )}
    </>
  );
}
