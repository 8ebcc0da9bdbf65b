/*
 * Checks how the app takes the back button, double presses and typing over an amount. The same
 * three tests run for each entry of WAYS, in a fresh context each time but on one server. The
 * narrow layout has tabs where the wide one has links, and some names differ as well, so hasTouch
 * decides both how to press and what to look for.
 */
import assert from 'node:assert/strict';
import { after, before, describe, test } from 'node:test';
import type { Page } from 'playwright-core';
import { openApp } from './browser';

let app: Awaited<ReturnType<typeof openApp>>;
before(async () => {
  app = await openApp();
});
after(() => app?.close());

const WAYS = [
  { way: 'by touch', viewport: { width: 390, height: 844 }, hasTouch: true },
  { way: 'by mouse', viewport: { width: 1280, height: 800 }, hasTouch: false },
];

/** Presses a place on the glass: what is there is not looked at. */
const pressAt = (page: Page, x: number, y: number, hasTouch: boolean) =>
  hasTouch ? page.touchscreen.tap(x, y) : page.mouse.click(x, y);

/**
 * The browser's own back button. Unlike `page.goBack()` it skips entries that no tap made, and unlike the
 * page's own tools this way of looking is no tap.
 */
async function backButton(page: Page) {
  const tools = await page.context().newCDPSession(page);
  const read = async (what: string) =>
    (await tools.send('Runtime.evaluate', { expression: what })).result.value;
  return {
    entries: () => read('history.length'),
    press: async () => {
      // Button "back" is the one on the side of a mouse. The place hardly matters, as nothing on
      // the page is meant to be hit.
      const button = { type: 'mouseReleased', x: 9, y: 9, button: 'back', clickCount: 1 } as const;
      await tools.send('Input.dispatchMouseEvent', button);
      // Nothing tells when the step back is done, or whether it leaves the app, so a fixed time
      // passes before the heading is read.
      await new Promise(resolve => setTimeout(resolve, 500));
      return read('document.querySelector("h1")?.innerText');
    },
  };
}

for (const { way, viewport, hasTouch } of WAYS)
  describe(way, () => {
    // As a context is handed in, openApp leaves out its script that stretches the time between
    // presses. The app sees them as quick as they are, which the double press below needs.
    const enter = async (business: string) =>
      app.enter(business, viewport, await app.browser.newContext({ viewport, hasTouch }));

    test('the back button leads one step back at each press, and out at the last', async () => {
      const page = await enter('carwash');
      const back = await backButton(page);
      const entries = await back.entries();
      for (const name of ['Today', 'Money', 'Owed']) {
        await page.getByRole(hasTouch ? 'tab' : 'link', { name, exact: true }).click();
        await page.getByRole('heading', { name: /Today|Money|Still owed/ }).waitFor();
      }
      assert.equal(await back.press(), 'Money');
      assert.equal(await back.press(), 'Today');
      // Three screens were opened, yet the history has grown by one. Going back does not shorten
      // it, so the length can still be read here.
      assert.equal(await back.entries(), entries + 1, 'no more than one entry is written');
      assert.equal(await back.press(), 'Record a wash');
      await back.press();
      // A new page starts at about:blank, so landing there means that the app has been left.
      assert.equal(page.url(), 'about:blank');
    });

    test('a double press settles one wash, and Enter one at each press', async () => {
      const page = await enter('carwash');
      await page.getByRole(hasTouch ? 'tab' : 'link', { name: 'Owed', exact: true }).click();
      const paid = page.getByRole('button', { name: /^Paid,/ });
      await paid.first().waitFor();
      const count = await paid.count();
      const owed = (left: number) => page.getByText(`across ${left} cars`).waitFor();
      const { x = 0, y = 0, width = 0 } = (await paid.first().boundingBox()) ?? {};
      await pressAt(page, x + width / 2, y + 20, hasTouch);
      await owed(count - 1);
      // The same spot again, where the next car's button may have moved up. The pause gives a
      // wrongly settled wash time to show: with 5 owing, it must still say 4.
      await pressAt(page, x + width / 2, y + 20, hasTouch);
      await page.waitForTimeout(300);
      await owed(count - 1);
      for (const left of [count - 2, count - 3]) {
        // Enter is meant each time. With 5 at the start, these two lead from 4 to 3 and on to 2.
        await paid.first().press('Enter');
        await owed(left);
      }
    });

    test('a typed amount takes the place of the one that stands there', async () => {
      const page = await enter('laundry');
      const rack = hasTouch ? 'Rack' : 'The rack';
      await page.getByRole(hasTouch ? 'tab' : 'link', { name: rack, exact: true }).click();
      await page.getByText('Unpaid').first().click();
      await page.getByRole('button', { name: 'Payment', exact: true }).click();
      const amount = page.getByLabel('Amount paid');
      await (hasTouch ? amount.tap() : amount.click({ delay: 80 }));
      // No hand is as quick as the keyboard below.
      await page.waitForFunction(() => String(getSelection()));
      await page.keyboard.type('200');
      assert.equal(await amount.inputValue(), '200');
    });
  });
