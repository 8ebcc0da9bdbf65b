/*
 * Checks navigation by reading source text instead of running screens. For each folder of
 * verticals it gathers the screen tables, finds the `go` and `goInstead` calls with a literal key,
 * and lists those whose screen or params the tables don't know.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ScreenTable, VerticalApp } from '../kit';

const SOURCE = join(__dirname, '..');

const filesIn = (folder: string) =>
  readdirSync(join(SOURCE, folder), { recursive: true, encoding: 'utf8' })
    .filter(file => /\.tsx?$/.test(file) && !/\.test\./.test(file))
    .map(file => join(SOURCE, folder, file));

/** Every screen in the tables of a folder, also of those that an app puts together. */
const screensIn = (folder: string): ScreenTable =>
  Object.assign(
    {},
    ...filesIn(folder)
      .filter(file => /(app|creens)\.ts$/.test(file))
      .flatMap(file => Object.values(require(file) as Record<string, ScreenTable | VerticalApp>))
      .flatMap(part => [(part as VerticalApp).screens ?? part, (part as VerticalApp).together]),
  );

/** `go('buyer', { id, name: buyer.name })` */
const STEP = /\bgo(?:Instead)?\(\s*'([^']+)'(?:,\s*\{([^}]*)\})?/g;

describe('a step leads to a screen, with params that it knows', () => {
  const shared = screensIn('core');

  it.each(readdirSync(join(SOURCE, 'verticals')))('in %s', kind => {
    // The kind's own screens come last, so they win over shared ones with the same key.
    const screens = { ...shared, ...screensIn(`verticals/${kind}`) };
    const lost = filesIn(`verticals/${kind}`)
      .flatMap(file => [...readFileSync(file, 'utf8').matchAll(STEP)])
      .filter(([, key = '', params = '']) => {
        const { ids = [], optional = [] } = screens[key] ?? {};
        // Takes the names before the colons: ` id, name: buyer.name ` gives `id` and `name`. A
        // step without params gives an empty list.
        const given = [...params.matchAll(/(\w+)\s*(?::[^,]*)?(?:,|$)/g)].map(([, name]) => name);
        return !screens[key] || given.some(name => name && ![...ids, ...optional].includes(name));
      });
    // Compares the matched text of the calls, so a failure prints the steps themselves.
    expect(lost.map(([step]) => step)).toEqual([]);
  });
});
