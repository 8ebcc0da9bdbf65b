/*
 * Plays a shift with a bad connection from sign-in to restart: three washes are recorded, the app
 * is closed, and a second copy of it starts against the same `line`. That object is the server for
 * both runs, so it shows whether entries arrive twice.
 */
import { screen } from '@testing-library/react-native';
import { getQueue } from '../core/offline/queue';
import { connect } from '../testing/line';
import { press, startApp, type } from '../testing/screen';

// Closes the app that runs at the end.
afterEach(() => require('@testing-library/react-native').cleanup());

it('sends what waited when Android closed the app, each entry once', async () => {
  const line = connect();
  await startApp(line);
  await press(line, "I don't know my business name");
  await type(line, 'User name', 'owner');
  await type(line, 'Password', 'practice');
  await press(line, 'Sign in');
  await press(line, 'Sparkle Car Wash');
  for (const plate of ['KDA 1A', 'KDB 2B', 'KDC 3C']) {
    // The server has the last one, and only its answer got lost.
    line.trouble = plate === 'KDC 3C' ? undefined : 'offline';
    line.deaf = true;
    await type(line, 'Number plate', plate);
    await press(line, 'Exterior');
    await press(line, 'Paid');
    await press(line, 'Kevin Mutua');
    await press(line, 'Record it');
  }
  // The third wash counts too: without an answer the app cannot know that it arrived.
  expect(getQueue()).toHaveLength(3);
  screen.unmount();
  line.deaf = false;

  // Nothing stays in memory.
  jest.resetModules();
  // Loaded again inside a running test, the testing library would register its own afterEach,
  // which Jest refuses there.
  process.env.RNTL_SKIP_AUTO_CLEANUP = 'true';
  const again: typeof import('../testing/screen') = require('../testing/screen');
  await again.startApp(line);
  await again.press(line, 'Today');
  const text = again.shown();
  // Splitting at a plate gives one part more than it occurs: 2 means once, 1 would mean lost and 3
  // sent twice.
  for (const plate of ['KDA 1A', 'KDB 2B', 'KDC 3C']) expect(text.split(plate)).toHaveLength(2);
  expect(text).not.toContain('Waiting to sync');
});
