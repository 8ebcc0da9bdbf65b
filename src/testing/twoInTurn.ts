import { act } from '@testing-library/react-native';
import type { Choice } from '../kit';
import { visits } from '../kit/drafts/visits';
import type { TestLine } from './line';
import { piecesOf } from './pieces';
import { press, settle } from './screen';

interface Asked {
  label: string;
  kind?: string;
  disabled?: boolean;
  value: unknown;
  options: Choice<unknown>[];
  add?: { label: string };
  onChange: (value?: unknown, name?: string) => void;
}

const recordsIn = ({ options }: Asked) =>
  options.filter(({ value, off }) => typeof value === 'number' && value && !off);

/** What the page asks, from the top: fields to type into, and choices of a record. */
const asked = () =>
  piecesOf<Asked>('Field', 'Picker', 'Choices').filter(({ name, props }) =>
    name === 'Field'
      ? props.kind !== 'search' && !props.disabled
      : name === 'Picker' || recordsIn(props).length > 1,
  );

/** Types what can't be read into whatever stands there. */
export async function typeNonsense(line: TestLine) {
  for (const { name, props } of asked()) if (name === 'Field') act(() => props.onChange('2k'));
  await settle(line);
}

/**
 * Serves two in turn: fills the form that stands there for one record, and chooses another. Gives the
 * fields that still hold what was typed for the first, unless the screen keeps it on purpose. A form that
 * begins with the name of somebody or something new is about that, whatever is chosen further down.
 */
export async function leftFromFirst(line: TestLine) {
  const [list] = piecesOf<Asked>('RecordList');
  if (list?.props.add) await press(line, list.props.add.label);
  const visit = visits.findLast(({ isOffered }) => !isOffered);
  const all = asked();
  const isNew = all[0]?.name === 'Field' && /name|plate/i.test(all[0].props.label);
  if (!visit || isNew || all.every(({ name }) => name === 'Field')) return [];

  const answer = async (how: (name: string, props: Asked, nth: number) => void) => {
    // Each answer may change what is asked next.
    for (let nth = 0; ; nth++) {
      const one = asked()[nth];
      if (!one) break;
      act(() => how(one.name, one.props, nth));
    }
    await settle(line);
  };
  const choose = async (which: number) => {
    await answer((name, { value, onChange }) => name === 'Picker' && value && onChange(undefined));
    await answer((name, props) => {
      const record = name === 'Field' ? undefined : recordsIn(props)[which];
      if (record) props.onChange(record.value, record.label);
    });
  };
  await choose(0);
  // A report is asked for, and nothing is sent.
  if (!visit.canSend) return [];
  const typed = new Set<unknown>();
  await answer((name, { onChange }, nth) => {
    if (name !== 'Field') return;
    const text = String(7001 + nth);
    typed.add(text);
    onChange(text);
  });
  await choose(1);
  const kept = JSON.stringify(
    [...visit.drafts.values()].map(({ about, stays, typed, subject, isSaid }) => [
      about,
      stays,
      isSaid && !subject && typed,
    ]),
  );
  return asked().flatMap(({ name, props: { label, value } }) =>
    name === 'Field' && typed.has(value) && !kept.includes(String(value)) ? [label] : [],
  );
}
