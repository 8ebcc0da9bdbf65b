import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { Browser, Page } from 'playwright-core';
import { serve } from '../backoffice/server';
import { openBrowser, PHONE } from './browser';

/** Washes recorded where there is no network reach the server once, whatever happens in between. */

let browser: Browser;
let server: Awaited<ReturnType<typeof serve>>;

before(async () => {
  server = await serve(0, 'dist');
  browser = await openBrowser();
});
after(async () => {
  await browser?.close();
  server?.stop();
});

async function record(page: Page, plate: string) {
  await page.getByLabel('Number plate').fill(plate);
  await page.getByRole('radio', { name: 'Exterior' }).click();
  await page.getByRole('radio', { name: 'Paid', exact: true }).click();
  await page.getByRole('button', { name: 'Record it' }).click();
  await page.getByText(`${plate} waits on this phone`).waitFor();
}

test('five washes wait through a cut network and a closed page, and arrive once each', async () => {
  const context = await browser.newContext({ viewport: PHONE });
  let page = await context.newPage();
  page.setDefaultTimeout(10_000);
  const { login, password } = server.office.login;
  await page.goto(`${server.url}/?business=carwash&login=${login}&password=${password}&auto=1`);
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

  await page.close();
  await context.setOffline(false);
  page = await context.newPage();
  page.setDefaultTimeout(10_000);
  await page.goto(server.url);
  await page.getByText('All saved').waitFor();
  await page.getByRole('tab', { name: 'Today' }).click();
  for (const plate of plates) {
    await page.getByText(plate).waitFor();
    assert.equal(await page.getByText(plate).count(), 1);
  }
});
