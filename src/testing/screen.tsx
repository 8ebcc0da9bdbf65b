import {
  act,
  cleanupAsync,
  fireEvent,
  render,
  screen,
  within,
} from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { AppInner } from '../app/appInner';
import { BEGUN } from '../core/offline/leftOpen';
import { store } from '../core/offline/store';
import type { Params, ScreenTable } from '../kit';
import { closeDialogs, Dialogs } from '../kit/dialogs';
import { forgetPerson } from '../kit/forgetPerson';
import { AppFrame } from '../kit/frame/appFrame';
import type { Place } from '../kit/press';
import { connect, signIn, type TestLine } from './line';

/** Drives screens the way a person does: by what they read and press. */

const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 800 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

interface Opened {
  line: TestLine;
}

interface OpenOptions {
  params?: Params;
  /** Who is signed in: an id on the practice staff list. The owner is 1. */
  person?: number;
  /** The network of an earlier screen, to go on with its records. */
  line?: TestLine;
}

/** Opens one screen of a practice business, in the frame that it lives in. */
export async function openScreen(
  business: string,
  screens: ScreenTable,
  key: string,
  { params, person, line = connect() }: OpenOptions = {},
): Promise<Opened> {
  const me = signIn(line, business, person);
  await draw(
    line,
    <AppFrame
      screens={screens}
      start={key}
      startParams={params}
      me={me}
      name={me.business.name}
      onSignOut={() => {}}
    />,
  );
  return { line };
}

/** Starts the whole app, which is not new here, as on a phone that was just switched on. */
export async function startApp(line: TestLine) {
  store[BEGUN] = 'true';
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <AppInner />
    </SafeAreaProvider>,
  );
  await settle(line);
}

/** Draws a part of the app with all that stands around it, and waits until it has loaded. */
export async function draw(line: TestLine, element: ReactElement) {
  // What was open before would go on loading.
  await cleanupAsync();
  act(() => {
    closeDialogs();
    forgetPerson();
  });
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      {element}
      <Dialogs />
    </SafeAreaProvider>,
  );
  await settle(line);
}

/** Waits until no call is on its way and the screen shows what came. */
export async function settle(line: TestLine) {
  let quiet = 0;
  for (let turn = 0; turn < 500 && quiet < 3; turn++) {
    await act(() => new Promise(resolve => setImmediate(resolve)));
    quiet = line.open ? 0 : quiet + 1;
  }
}

/** Lets some time pass, for what happens only after a pause. */
export async function wait(line: TestLine, ms: number) {
  await act(() => new Promise(resolve => setTimeout(resolve, ms)));
  await settle(line);
}

/**
 * Presses the button, tab, choice or row with this name, and waits for what follows. Of several with
 * the same name it takes the last. A row among others of the same name is told by more of its texts:
 * "Ann Wairimu, KSh 1,050". Every press counts, unless it says where on the glass a finger made it.
 */
export async function press(line: TestLine, name: string | RegExp, place?: Place) {
  const found =
    screen.queryAllByLabelText(name).at(-1) ??
    // A button in a row is called "Remind, Ann Wairimu".
    screen
      .queryAllByLabelText(/, /)
      .findLast(({ props }) => String(props.accessibilityLabel).startsWith(`${name}, `)) ??
    screen.queryAllByText(name).at(-1) ??
    rowWith(name);
  fireEvent.press(found, place && { nativeEvent: place, currentTarget: found });
  await settle(line);
  const lost = screen.queryByText(/^Nothing is wired to/);
  if (lost) throw new Error(`${name} leads nowhere. ${lost.props.children}`);
}

function rowWith(name: string | RegExp) {
  const [title = '', ...more] = String(name).split(', ');
  const row = screen.queryAllByText(title).find(node => {
    const around = node.parent?.parent?.parent?.parent?.parent;
    return around && more.every(text => within(around).queryAllByText(text).length);
  });
  if (!row) throw new Error(`Nothing to press with the name ${name}`);
  return row;
}

/** Types into the field with this label. */
export async function type(line: TestLine, label: string, text: string) {
  const field = screen.getAllByLabelText(label).find(node => node.props.onChangeText);
  if (!field) throw new Error(`No field with the label "${label}"`);
  fireEvent.changeText(field, text);
  await settle(line);
}

/** Every text on the screen, for a test that wants to read it whole. */
export const shown = () =>
  screen.root
    ? screen
        .queryAllByText(/\S/)
        .flatMap(node => node.props.children)
        .join(' ')
    : '';
