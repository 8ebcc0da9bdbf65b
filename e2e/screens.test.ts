/*
 * Opens the app in many ways and walks through its screens at phone width and at 1280 px,
 * gathering what is wrong. There is a walk for each business of a single kind, for each branded
 * kind with a demo, and for the community. Walks run side by side in contexts of their own, and
 * inPage.js does the looking inside the page.
 */
import assert from 'node:assert/strict';
import { availableParallelism } from 'node:os';
import { after, before, test } from 'node:test';
import type { Page } from 'playwright-core';
import { COMMUNITY_CODE } from '../backoffice/community';
import { registry } from '../src/app/registry';
import { openApp, PHONE } from './browser';

let app: Awaited<ReturnType<typeof openApp>>;
before(async () => {
  app = await openApp();
});
after(() => app?.close());

/** What inPage.js adds to the page. */
declare const screenKeys: () => string[];
declare const visit: (key: string) => Promise<string[]>;

test('every screen fits a phone and a wide window', {
  concurrency: availableParallelism(),
}, async t => {
  const walk = (name: string, open: () => Promise<Page>) =>
    t.test(name, async () => {
      const page = await open();
      const flaws: string[] = [];
      let place = 'at first';
      // An error can come at any time, so it is noted under the place being visited at that
      // moment. That is why place is set before each visit.
      page.on('pageerror', ({ message }) => flaws.push(`${place}: ${message}`));
      // Asked again until the app has opened and there are keys to give. If the page shows trouble
      // instead, screenKeys throws and the walk ends.
      const keys = await (await page.waitForFunction(() => screenKeys())).jsonValue();
      for (const width of [PHONE.width, 1280]) {
        await page.setViewportSize({ width, height: 800 });
        for (const key of keys) {
          place = `${key}, ${width} px wide`;
          for (const flaw of await page.evaluate(key => visit(key), key))
            flaws.push(`${place}: ${flaw}`);
        }
      }
      assert.deepEqual(flaws, []);
      await page.context().close();
    });

  const kinds = app.office.businesses.filter(business => business.kinds.length === 1);
  const twins = registry.filter(kind => kind.branded && kind.demo);
  await Promise.all([
    ...kinds.map(({ slug, hint = '' }) =>
      walk(slug, async () => {
        const page = await app.enter(slug);
        // A hint with "then PIN 1234" gives four presses. Without a PIN in the hint, the loop has
        // nothing to go through.
        for (const digit of /then PIN (\d+)/.exec(hint)?.[1] ?? '')
          await page.getByRole('button', { name: digit, exact: true }).click();
        return page;
      }),
    ),
    ...twins.map(({ title, demo }) =>
      walk(`${title}, by its demo link`, () => app.open(`business=${demo?.[0]}&demo=1&auto=1`)),
    ),
    walk('the community', async () => {
      const page = await app.open('v1=1');
      await page.getByLabel('Enter your community code').fill(COMMUNITY_CODE);
      await page.keyboard.press('Enter');
      return page;
    }),
  ]);
});
