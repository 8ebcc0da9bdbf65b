import { act, screen } from '@testing-library/react-native';
import { type Choice, Choices, Field, Picker, RecordList } from '../kit';
import { FormPlace } from '../kit/drafts/place';
import type { Visit } from '../kit/drafts/visits';
import type { TestLine } from './line';
import { press, settle } from './screen';

type Node = typeof screen.UNSAFE_root;

const recordsIn = ({ options }: Node['props']) =>
  (options as Choice<unknown>[]).filter(
    ({ value, off }) => typeof value === 'number' && value && !off,
  );

/** What the page asks, from the top: fields to type into, and choices of a record. */
const asked = () =>
  screen.UNSAFE_root.findAll(
    ({ type, props }: Node) =>
      (type === Field && props.kind !== 'search' && !props.disabled) ||
      type === Picker ||
      (type === Choices && recordsIn(props).length > 1),
  );

/**
 * Serves two in turn: fills the form that stands there for one record, and chooses another. Gives the
 * fields that still hold what was typed for the first, unless the screen keeps it on purpose. A form that
 * begins with a typed name is about that one, whatever is chosen further down.
 */
export async function leftFromFirst(line: TestLine) {
  const [list] = screen.UNSAFE_queryAllByType(RecordList);
  if (list?.props.add) await press(line, list.props.add.label);
  const visit: Visit | undefined = screen.UNSAFE_queryAllByType(FormPlace)[0]?.props.visit;
  const [first] = asked();
  if (!visit || !first || first.type === Field) return [];

  const answer = async (how: (asked: Node, nth: number) => void) => {
    // Each answer may change what is asked next.
    for (let nth = 0; ; nth++) {
      const one = asked()[nth];
      if (!one) break;
      act(() => how(one, nth));
    }
    await settle(line);
  };
  const choose = async (which: number) => {
    await answer(({ type, props }) => type === Picker && props.value && props.onChange(undefined));
    await answer(({ type, props }) => {
      const record = type === Field ? undefined : recordsIn(props)[which];
      if (record) props.onChange(record.value, record.label);
    });
  };
  await choose(0);
  // A report is asked for, and nothing is sent.
  if (!visit.canSend) return [];
  const typed = new Set<string>();
  await answer(({ type, props }, nth) => {
    if (type !== Field) return;
    const text = String(7001 + nth);
    typed.add(text);
    props.onChange(text);
  });
  await choose(1);
  const kept = JSON.stringify(
    [...visit.drafts.values()].map(({ shared, own, subject, isSaid }) => [
      shared,
      isSaid && !subject && own,
    ]),
  );
  return asked().flatMap(({ type, props: { label, value } }: Node): string[] =>
    type === Field && typed.has(value) && !kept.includes(value) ? [label] : [],
  );
}
