import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { Browser, Page } from 'playwright-core';
import { serve } from '../backoffice/server';
import { DESKTOP, openBrowser, PHONE } from './browser';

/** The built web app in a real browser, against the practice back office. */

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

/** Opens a practice business by its sign-in link, in a browser of its own. */
async function enter(business: string, viewport = PHONE): Promise<Page> {
  const context = await browser.newContext({ viewport });
  const page = await context.newPage();
  page.setDefaultTimeout(10_000);
  page.on('pageerror', error => assert.fail(`${business}: ${error.message}`));
  const { login, password } = server.office.login;
  await page.goto(`${server.url}/?business=${business}&login=${login}&password=${password}&auto=1`);
  await page
    .getByRole('button', { name: 'Log out' })
    .or(page.getByText('Sign out'))
    .first()
    .waitFor();
  return page;
}

test('a wash is recorded and stands under Today', async () => {
  const page = await enter('carwash');
  assert.equal(new URL(page.url()).search, '', 'the password has left the address');
  await page.getByLabel('Number plate').fill('KDE 555T');
  await page.getByRole('radio', { name: 'Full wash' }).click();
  await page.getByRole('radio', { name: 'Paid', exact: true }).click();
  await page.getByRole('radio', { name: 'Amina Hassan' }).click();
  await page.getByRole('button', { name: 'Record it' }).click();
  await page.getByText('KDE 555T').waitFor();
  await page.reload();
  await page.getByRole('tab', { name: 'Today' }).click();
  await page.getByText('KDE 555T').waitFor();
  await page.goBack();
  await page.getByText('Record a wash').waitFor();
  await page.getByRole('button', { name: 'Log out' }).click();
  await page.getByText('Which business is this phone for?').waitFor();
  await page.reload();
  await page.getByText('Which business is this phone for?').waitFor();
});

test('every practice business opens by its link, on a phone and on a wide window', async () => {
  for (const { slug } of server.office.businesses)
    for (const viewport of [PHONE, DESKTOP]) {
      const page = await enter(slug, viewport);
      assert.equal(await page.getByText('Something went wrong').count(), 0);
      await page.context().close();
    }
});
