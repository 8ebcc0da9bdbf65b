/*
 * Tries four things that lean on the browser itself: its calendar, its clipboard, its cache and a
 * request whose answer gets lost. One app is started before the first test and closed after the
 * last, and the tests share its server. Each signs in to a different business through enter, which
 * opens a fresh browser context, so cookies, permissions and stored data do not pass from one test
 * to the next.
 */
import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { openApp } from './browser';

let app: Awaited<ReturnType<typeof openApp>>;
before(async () => {
  app = await openApp();
});
// When openApp fails, app is still undefined here. The question mark then keeps a second error
// from covering the first.
after(() => app?.close());

test("a day is picked from the browser's own calendar", async () => {
  const page = await app.enter('equipment');
  await page.getByRole('tab', { name: 'Book out' }).click();
  const day = page.getByLabel('Return date');
  await day.fill('31/1/2027');
  await page.getByRole('button', { name: 'Calendar' }).last().click();
  await page.waitForTimeout(300);
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  // The typed 31/1/2027 is read day first. One step to the right crosses the end of the month, and
  // the field gives its value as year, month, day.
  assert.equal(await day.inputValue(), '2027-02-01');
});

test('where the browser sends no messages, the reminder is copied, and no tab is left behind', async () => {
  const page = await app.enter('merchant');
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.getByRole('tab', { name: 'Debts' }).click();
  await page.getByRole('button', { name: 'Remind' }).first().click();
  await page.getByText('Copied, ready to paste').waitFor();
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  assert.match(copied, /^Hello .+, this is a reminder from Mama Njeri Shop/);
  assert.equal(page.context().pages().length, 1);
});

test('what the first start has fetched of the app is not fetched again', async () => {
  const page = await app.enter('dairy');
  await page.reload();
  await page.getByRole('button', { name: 'Log out' }).first().waitFor();
  const fetched = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(entry => (entry as PerformanceResourceTiming).transferSize > 0)
      .map(({ name }) => new URL(name).pathname),
  );
  // Shows that the filter does let through what came over the network. Without this, an empty list
  // of scripts would prove nothing.
  assert.ok(fetched.includes('/api/v1/session'));
  assert.deepEqual(
    fetched.filter(path => path.endsWith('.js')),
    [],
  );
});

test('a payment without an answer is asked about before it goes again, also after a reload', async () => {
  const page = await app.enter('cleaning');
  await page.getByRole('tab', { name: 'Pay' }).click();
  await page.getByRole('button', { name: /^Riverside Court/ }).click();
  await page.getByLabel('Amount (KSh) *').fill('450');
  await page.route('**/cleaning/payment', async route => {
    // The server gets the payment and answers, but the page sees a failed request. The route
    // belongs to the page, so it outlasts the reload below.
    await route.fetch();
    await route.abort();
  });
  const pay = page.getByRole('button', { name: 'Record Payment' }).last();
  await pay.click();
  await page.getByText(/^No connection/).waitFor();
  await page.reload();
  await page.getByRole('tab', { name: 'Pay' }).click();
  await page.getByText('Go on with it').click();
  await pay.click();
  await page.getByText(/may have arrived/).waitFor();
});
