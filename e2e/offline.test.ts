/*
 * Checks that entries made without a network, or without an answer, are kept on the device and
 * reach the server once. The tests cut the network in different ways: the whole context goes
 * offline, a route holds back or drops the answer, or navigator.onLine is overridden. They then
 * bring it back and compare what the page shows with what the server has counted or how often a
 * request went out. Pages of one context share their storage, which is how a second tab or a later
 * page finds what an earlier one left. The server is shared by the tests, so the washes use plates
 * of their own.
 */
import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { Page } from 'playwright-core';
import { openApp } from './browser';

let app: Awaited<ReturnType<typeof openApp>>;
before(async () => {
  app = await openApp();
});
after(() => app?.close());

/** Fills the counter's form. A page that is not in front draws too seldom for a click that waits for it. */
async function fill(page: Page, plate: string) {
  await page.getByLabel('Number plate').fill(plate);
  // A loose name also matches inside a longer one, whatever the case: "Paid" would fit "Unpaid"
  // too. That is why this one has to match exactly.
  for (const name of ['Exterior', 'Paid'])
    await page.getByRole('radio', { name, exact: name === 'Paid' }).click({ force: true });
}

/**
 * Matches the button only while it can be pressed. This matters where a click is sent by script,
 * since evaluate waits for a match but does not check whether the button is enabled.
 */
const recordButton = (page: Page) =>
  page.getByRole('button', { name: 'Record it', disabled: false });
/**
 * The plate goes into the pattern as it is, so it must hold no signs that mean something there.
 * waitFor also fails when two elements match, so a plate must not be shown as waiting twice.
 */
const waits = (page: Page, plate: string) =>
  page.getByText(new RegExp(`${plate} · .* waits on this phone`)).waitFor();

/** Records a wash that the server does not answer. */
async function record(page: Page, plate: string) {
  await fill(page, plate);
  await recordButton(page).click();
  await waits(page, plate);
}

/** Lets what waits go out now, without the half minute until it does so by itself. */
const sync = (page: Page) => page.evaluate(() => window.dispatchEvent(new Event('online')));

/** Checks that the server has counted each of them once. */
async function counted(page: Page, plates: string[]) {
  // The request carries the cookies of the page's context, so the server answers for the business
  // that is signed in there.
  const answer = await page.request.post(`${app.url}/api/v1/carwash/today`, { data: {} });
  const { washes } = (await answer.json()).result as { washes: { plate: string }[] };
  // Other washes of the day are left out, but doubles stay in: had KDH 1H arrived twice, the list
  // would be one longer than the expected one and the comparison would fail.
  const found = washes.map(wash => wash.plate).filter(plate => plates.includes(plate));
  assert.deepEqual(found.sort(), plates.sort());
}

test('five washes wait through a cut network and a closed page, and arrive once each', async () => {
  const page = await app.enter('carwash');
  const context = page.context();
  await page.getByRole('radio', { name: 'Amina Hassan' }).click();
  await context.setOffline(true);
  const plates = ['KDA 1A', 'KDA 2A', 'KDA 3A', 'KDA 4A', 'KDA 5A'];
  for (const plate of plates) await record(page, plate);
  await page.getByText('Waiting to sync · 5').waitFor();

  // Moving about without a network keeps the lists that the counter needs.
  await page.getByRole('tab', { name: 'Today' }).click();
  await page.getByText('Could not load').waitFor();
  await page.getByRole('tab', { name: 'Record' }).click();
  await page.getByRole('radio', { name: 'Exterior' }).waitFor();

  // Closed while still offline, so this page has no chance to send. The washes must come out of
  // the browser's storage, which the next page shares.
  await page.close();
  await context.setOffline(false);
  const next = await app.newPage(context);
  await next.goto(app.url);
  await next.getByText('All saved').waitFor();
  await counted(next, plates);
});

test('30 washes that two tabs record in the same instants all arrive, once each', async () => {
  const page = await app.enter('carwash');
  const context = page.context();
  const other = await app.newPage(context);
  await other.goto(app.url);
  const tabs = [page, other];
  for (const tab of tabs) await tab.getByRole('radio', { name: 'Amina Hassan' }).click();
  await context.setOffline(true);
  const plates: string[] = [];
  for (let i = 0; i < 15; i++) {
    // The first round gives KDT 0A to one tab and KDT 0B to the other. Fifteen rounds make the 30
    // plates.
    const pair = [`KDT ${i}A`, `KDT ${i}B`];
    plates.push(...pair);
    await Promise.all(tabs.map((tab, at) => fill(tab, pair[at] ?? '')));
    // Both tabs get the same moment, 200 ms ahead, and each works out its own delay. A tab that
    // gets the message 50 ms later just waits 50 ms less, so the clicks fall together.
    const instant = Date.now() + 200;
    await Promise.all(
      tabs.map(tab =>
        recordButton(tab).evaluate(
          (button: HTMLElement, when) => setTimeout(() => button.click(), when - Date.now()),
          instant,
        ),
      ),
    );
    // Each tab must show its own wash as kept before the next round fills the form again.
    await Promise.all(tabs.map((tab, at) => waits(tab, pair[at] ?? '')));
  }
  // Each tab recorded 15, so a count of 30 in both shows that neither has written over the other's
  // entries.
  for (const tab of tabs) await tab.getByText('Waiting to sync · 30').waitFor();
  await context.setOffline(false);
  for (const tab of tabs) await tab.getByText('All saved').waitFor();
  await counted(page, plates);
});

test('a network that hangs frees the counter after three seconds, and late answers count once', async () => {
  const page = await app.enter('carwash');
  await page.getByRole('radio', { name: 'Amina Hassan' }).click();
  const late: (() => Promise<void>)[] = [];
  await page.route('**/carwash/record', async route => {
    // The server handles the wash at once. Only its answer is held back, as a function that hands
    // over this same response later without asking again.
    const response = await route.fetch();
    late.push(() => route.fulfill({ response }));
  });
  const begun = Date.now();
  await record(page, 'KDH 1H');
  await record(page, 'KDH 2H');
  // Two washes that are each let go after three seconds take about six, which leaves two for the
  // rest.
  assert.ok(Date.now() - begun < 8000);
  await sync(page);
  await page.getByText('All saved').waitFor();
  // The answers come in after the page has already said that everything is saved, and must not add
  // to the count.
  for (const answer of late) await answer();
  await counted(page, ['KDH 1H', 'KDH 2H']);
});

test('a sale without a network goes out by itself, and the day counts it', async () => {
  const page = await app.enter('merchant');
  const takings = page.getByText(/^KSh [\d,]+ today$/);
  // Keeps the digits alone: "KSh 12,340 today" becomes 12340. The sum expected below is then
  // 12,410, written with the same commas.
  const before = Number((await takings.innerText()).replace(/\D/g, ''));
  await page.getByText('Bread').click();
  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Cash' }).click();
  await page.getByText('KSh 70 — 1 item waits on this phone').waitFor();
  await page.getByRole('tab', { name: 'Today' }).click();
  await page.getByText('Waiting to sync · 1').waitFor();
  await page.context().setOffline(false);
  await page.getByText(`KSh ${(before + 70).toLocaleString('en-KE')} today`).waitFor();
  assert.equal(await page.getByText('Waiting to sync').count(), 0);
});

test('milk waits without a network, and does not go again by itself when its answer got lost', async () => {
  const page = await app.enter('dairy');
  let sent = 0;
  await page.route('**/dairy/collect', async route => {
    // Counted before the request is passed on. The server then gets the milk, but the page is told
    // that the request failed, so it cannot know whether it arrived.
    sent += 1;
    await route.fetch();
    await route.abort();
  });
  await page.getByRole('tab', { name: 'Record' }).click();
  await page.getByLabel('Search by name, number, or phone').fill('f003');
  await page.getByText('Mary Muthoni').click();
  await page.getByRole('textbox', { name: 'Litres' }).fill('12.5');
  await page.context().setOffline(true);
  await page.getByRole('button', { name: /^Record collection/ }).click();
  await page.getByText('Waiting to sync · 1').waitFor();
  // With the network cut, the entry must go straight to the waiting list without a try.
  assert.equal(sent, 0);
  await page.context().setOffline(false);
  await page.getByText('1 to look at · tap to fix').click();
  await page
    .getByText('It may have arrived. Look in the records, or ask, before it goes again.')
    .waitFor();
  // The same signal that sends waiting entries out must leave this one alone, as somebody has to
  // look first.
  await sync(page);
  assert.equal(sent, 1);
});

test('milk goes out of one tab only, when all hear of the network in the same instant', async () => {
  const page = await app.enter('dairy');
  const other = await app.newPage(page.context());
  await other.goto(app.url);
  await other.getByText('Milk collected').waitFor();
  let sent = 0;
  // Listens on the context, so requests from both tabs are added up.
  page.context().on('request', request => {
    if (request.url().endsWith('/dairy/collect')) sent += 1;
  });
  // Overrides the value in one tab at a time, so the network itself stays up. It has to be
  // configurable, because the second call defines it again.
  const say = (tab: Page, online: boolean) =>
    tab.evaluate(
      `Object.defineProperty(navigator, 'onLine', { value: ${online}, configurable: true })`,
    );
  for (const tab of [page, other]) await say(tab, false);
  // The other tab was opened later and is in front. Clicks wait for a page that draws.
  await page.bringToFront();
  await page.getByRole('tab', { name: 'Record' }).click();
  await page.getByText('Mary Muthoni').click();
  await page.getByRole('textbox', { name: 'Litres' }).fill('12.5');
  await page.getByRole('button', { name: /^Record collection/ }).click();
  await other.getByText('Waiting to sync · 1').waitFor();
  for (const tab of [page, other]) await say(tab, true);
  const at = Date.now() + 500;
  // Both pages spin until the same millisecond and then raise the event, so neither gets a head
  // start. The half second must be enough for both scripts to have begun.
  const hear = `while (Date.now() < ${at}); dispatchEvent(new Event('online'))`;
  await Promise.all([page.evaluate(hear), other.evaluate(hear)]);
  await page.getByText('All saved').waitFor();
  await other.getByText('Waiting to sync').waitFor({ state: 'detached' });
  assert.equal(sent, 1);
});

test('a page that closes in the middle of saving loses no wash', async () => {
  const page = await app.enter('carwash');
  const context = page.context();
  // The handler does nothing, so the request hangs and the button stays at "Saving...". It holds
  // for this page only: the next page reaches the server.
  await page.route('**/carwash/record', () => {});
  await page.getByRole('radio', { name: 'Amina Hassan' }).click();
  await page.getByLabel('Number plate').fill('KDC 9C');
  await page.getByRole('radio', { name: 'Exterior' }).click();
  await page.getByRole('radio', { name: 'Paid', exact: true }).click();
  await page.getByRole('button', { name: 'Record it' }).click();
  await page.getByRole('button', { name: 'Saving...' }).waitFor();
  await page.close();
  const next = await app.newPage(context);
  await next.goto(app.url);
  await next.getByText('All saved').waitFor();
  await counted(next, ['KDC 9C']);
});

test('a refused wash is put right, and never reaches another business', async () => {
  const page = await app.enter('carwash');
  const context = page.context();
  const { businesses, login } = app.office;
  const signIn = async (business: string) => {
    const next = await app.newPage(context);
    const who = `login=${login.login}&password=${login.password}`;
    await next.goto(`${app.url}/?business=${business}&${who}&auto=1`);
    return next;
  };

  // He is picked while the page still lists him. He is taken off the server's list below, so the
  // wash is refused once it gets there.
  await page.getByRole('radio', { name: 'Kevin Mutua' }).click();
  await context.setOffline(true);
  // Gone before it is recorded: now and then a browser that says it is offline still gets a request out.
  const staff = businesses.find(({ slug }) => slug === 'carwash')?.staff ?? [];
  // Changes the list that the running server holds, so he stays gone for whatever follows in this
  // file.
  staff.splice(3, 1);
  await record(page, 'KDB 1B');
  await page.close();
  await context.setOffline(false);

  const other = await signIn('mall');
  await other.getByRole('button', { name: 'Log out' }).waitFor();
  // Looked at only after "Log out" has appeared. Before that, a page still loading would show no
  // such text either.
  assert.equal(await other.getByText(/All saved|Waiting to sync/).count(), 0);
  await other.close();

  const back = await signIn('carwash');
  await back.getByText('1 rejected · tap to fix').click();
  await back.getByText('No such attendant').waitFor();
  await back.getByRole('radio', { name: 'Amina Hassan' }).click();
  await back.getByRole('button', { name: 'Send it again' }).click();
  await back.getByRole('button', { name: 'OK' }).click();
  await back.getByRole('tab', { name: 'Today' }).click();
  await sync(back);
  await back.getByText('KDB 1B').waitFor();
});
