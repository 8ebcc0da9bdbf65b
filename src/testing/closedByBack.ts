import { screen, within } from '@testing-library/react-native';
import type { TestLine } from './line';
import { piecesOf } from './pieces';
import { press } from './screen';

const fields = () =>
  piecesOf<{ label: string; kind?: string }>('Field').flatMap(({ props }) =>
    props.kind === 'search' ? [] : [props.label],
  );

const nameOf = ({ props }: { props: Record<string, unknown> }) => String(props.accessibilityLabel);

const heading = () => screen.queryAllByRole('heading')[0]?.props.children;

/** Opens another screen than this one from the menu. False where there is none. */
async function goElsewhere(line: TestLine, title: string) {
  await press(line, 'Menu');
  const menu = within(screen.getAllByLabelText('Menu').at(-1) as never);
  const other = menu
    .queryAllByRole('link')
    .map(nameOf)
    .find(name => name !== title);
  if (other) await press(line, other);
  return Boolean(other);
}

/**
 * Opens a form by its button, looks at another screen and comes back. Gives the fields that are gone, or
 * nothing where no button opens a form. A list takes care of its own.
 */
export async function closedByBack(line: TestLine, title = '') {
  const [list] = piecesOf<{ add?: { label: string } }>('RecordList');
  const before = fields();
  const here = heading();
  for (const name of screen.queryAllByRole('button').map(nameOf)) {
    if (name === list?.props.add?.label || !/^(\+|Add|New|Edit|Change)/.test(name)) continue;
    await press(line, name);
    const opened = fields().filter(label => !before.includes(label));
    if (!opened.length) continue;
    // The button led to another screen, or there is none to look at.
    if (heading() !== here || !(await goElsewhere(line, title))) return;
    await press(line, '← Back');
    return opened.filter(label => !fields().includes(label));
  }
  return undefined;
}
