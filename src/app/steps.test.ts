import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ScreenTable, VerticalApp } from '../kit';

const SOURCE = join(__dirname, '..');

const filesIn = (folder: string) =>
  readdirSync(join(SOURCE, folder), { recursive: true, encoding: 'utf8' })
    .filter(file => /\.tsx?$/.test(file) && !/\.test\./.test(file))
    .map(file => join(SOURCE, folder, file));

/** The keys of every screen table in a folder, also of those that an app puts together. */
const screensIn = (folder: string) =>
  filesIn(folder)
    .filter(file => /(app|creens)\.ts$/.test(file))
    .flatMap(file => Object.values(require(file) as Record<string, ScreenTable | VerticalApp>))
    .flatMap(part => Object.keys((part as VerticalApp).screens ?? part));

describe('a step to a screen leads somewhere', () => {
  const shared = screensIn('core');
  const kinds = readdirSync(join(SOURCE, 'verticals'));

  it.each(kinds)('in %s', kind => {
    const screens = [...shared, ...screensIn(`verticals/${kind}`)];
    const steps = filesIn(`verticals/${kind}`).flatMap(file =>
      [...readFileSync(file, 'utf8').matchAll(/\bgo(?:Instead)?\(\s*'([^']+)'/g)].map(
        ([, key]) => key,
      ),
    );
    expect(steps.filter(key => !screens.includes(String(key)))).toEqual([]);
  });
});
