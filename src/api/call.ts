import { rpc } from './client';
import type { Only, Purpose } from './rights';

/** The server said no. `message` is its own text and may be empty; `answer` is all it said. */
export class Refusal extends Error {
  constructor(readonly answer: Record<string, unknown>) {
    // Where there are both, `error` may be a code.
    super([answer.message, answer.error].find(text => text && typeof text === 'string') as string);
  }
}

/** One operation of the server: what it takes and what it answers, written down once. */
export interface Call<P, A> extends Described {
  (params: P, signal?: AbortSignal): Promise<A>;
}

interface Described {
  path: string;
  /** The field that lets the server recognise a repeat, and what the reference begins with. */
  reference?: string;
  prefix?: string;
  once?: boolean;
  for?: Purpose;
  only?: Only<string>;
}

/** The names of all fields of an answer, also of those inside its records and lists. */
type FieldOf<A> = A extends readonly (infer Item)[]
  ? FieldOf<Item>
  : A extends object
    ? { [K in keyof A & string]: K | FieldOf<A[K]> }[keyof A & string]
    : never;

type Names<Field extends string> = Partial<Record<Field, readonly string[]>>;

interface CallOptions<P, A> {
  /** What it is for, where not everybody may ask: who may not gets nothing, and their page has a hole. */
  for?: Purpose;
  /** Fields that the others never see, whatever the server sends: `{ business: ['month_total'] }`. */
  only?: Only<FieldOf<A>>;
  /** The field, among the params, that marks a repeat. `useSave` fills it. */
  reference?: keyof P & string;
  prefix?: string;
  /**
   * For a write of which there can be just one: the next stage of a job, the end of today's shift. After a
   * lost answer the record tells whether it arrived, so nobody has to be asked before it goes again.
   */
  once?: boolean;
  /**
   * Other names under which a server may send a field: `{ plate: ['reg', 'number_plate'] }`. It has the first
   * wherever a record has one of the others. `'[]'` stands for an answer that is the bare list, and `''` for one
   * that is the bare record.
   */
  names?: Names<FieldOf<A>>;
  /** For an answer that is not simply a record or a list. It may be nothing at all. */
  read?: (answer: unknown) => A;
  /** Knows the refusal that only means "there is none", which answers an empty record. */
  none?: (refusal: Record<string, unknown>) => boolean;
}

/**
 * Describes an operation: `call<{ id: number }, Farmer>('/dairy/farmer')`.
 * A `:name` in the path is filled from the params. A refusal is thrown.
 */
export function call<P = void, A = object>(path: string, options: CallOptions<P, A> = {}) {
  const { read = recordIn<A>, none, names, ...described } = options;
  const run = async (params: P, signal?: AbortSignal) => {
    const rest = { ...params } as Record<string, unknown>;
    const filled = path.replace(/:(\w+)/g, (_, name) => {
      const value = rest[name];
      delete rest[name];
      return encodeURIComponent(String(value));
    });
    const answer = await rpc(filled, rest, signal);
    if (isRefusal(answer)) {
      if (none?.(answer)) return {} as A;
      throw new Refusal(answer);
    }
    return read(names ? underOne(names, answer) : answer);
  };
  return Object.assign(run, { path, ...described }) as Call<P, A>;
}

/** Gives each field the name that the app knows it by. */
function underOne(names: Names<string>, answer: unknown): unknown {
  const all = Object.entries<readonly string[] | undefined>(names);
  const inside = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(inside);
    if (!value || typeof value !== 'object') return value;
    const record = Object.fromEntries(
      Object.entries(value).map(([name, of]) => [name, inside(of)]),
    );
    for (const [name, others = []] of all) {
      const isIn = (one: string) => (record[one] ?? '') !== '';
      const other = others.find(isIn);
      if (other && !isIn(name)) record[name] = record[other];
    }
    return record;
  };
  const bare = Array.isArray(answer) ? '[]' : '';
  const [field] = all.find(([, others]) => others?.includes(bare)) ?? [];
  const known = inside(answer);
  return field && !Object(known)[field]
    ? { ...(bare ? {} : Object(known)), [field]: known }
    : known;
}

/** A call that is not just one request: it stands for another call, or has a name of its own. */
export const makeCall = <P, A>(
  like: Call<P, A> | Described | string,
  run: (params: P, signal?: AbortSignal) => Promise<A>,
): Call<P, A> => {
  const described: Described = typeof like === 'string' ? { path: like } : { ...like };
  return Object.assign(run, described);
};

/** What is no refusal is a yes, also where it holds nothing. */
const recordIn = <A>(answer: unknown) => (answer && typeof answer === 'object' ? answer : {}) as A;

/** An operation that answers a list, bare or in a field of a record. */
export const listCall = <P, Item>(
  path: string,
  field = 'items',
  options: Pick<CallOptions<P, Item[]>, 'for' | 'only'> & { names?: Names<string> } = {},
) =>
  call<P, Item[]>(path, {
    ...options,
    read: answer => {
      const list = Array.isArray(answer)
        ? answer
        : recordIn<Record<string, unknown>>(answer)[field];
      return Array.isArray(list) ? list : [];
    },
  });

function isRefusal(answer: unknown): answer is Record<string, unknown> {
  if (!answer || typeof answer !== 'object') return false;
  const { success, error } = answer as Record<string, unknown>;
  return success === false || Boolean(error);
}
