import { act, screen } from '@testing-library/react-native';
import { Button, Field, Link, RecordList, type ScreenTable } from '../kit';
import type { TestLine } from './line';
import { press, settle } from './screen';

const labelsOf = (...types: unknown[]): string[] =>
  screen.UNSAFE_root.findAll(
    ({ type, props }: typeof screen.UNSAFE_root) => types.includes(type) && props.kind !== 'search',
  ).map(({ props }: typeof screen.UNSAFE_root) => props.label);

/**
 * Opens a form by its button, looks at another screen and comes back. Gives the fields that are gone, or
 * nothing where no button opens a form. A list takes care of its own.
 */
export async function closedByBack(line: TestLine, screens: ScreenTable, key: string) {
  const own = screen.UNSAFE_queryAllByType(RecordList)[0]?.props.add?.label;
  const before = labelsOf(Field);
  for (const name of labelsOf(Button, Link)) {
    if (name === own || !/^(\+|Add|New|Edit|Change)/.test(name)) continue;
    await press(line, name);
    const opened = labelsOf(Field).filter(label => !before.includes(label));
    const [here] = screen.UNSAFE_queryAllByType(screens[key]?.screen as never);
    if (here && !opened.length) continue;
    act(() => here?.props.go(Object.keys(screens).find(one => one !== key && !screens[one]?.ids)));
    await settle(line);
    await press(line, '← Back');
    if (here) return opened.filter(label => !labelsOf(Field).includes(label));
  }
  return undefined;
}
