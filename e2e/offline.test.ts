import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { Page } from 'playwright-core';
import { openApp } from './browser';

let app: Awaited<ReturnType<typeof openApp>>;
before(async () => {
  app = await openApp();
});
after(() => app?.close());

/** Records a wash where there is no network. */
async function record(page: Page, plate: string) {
  await page.getByLabel('Number plate').fill(plate);
  await page.getByRole('radio', { name: 'Exterior' }).click();
  await page.getByRole('radio', { name: 'Paid', exact: true }).click();
  await page.getByRole('button', { name: 'Record it' }).click();
  await page.getByText(`${plate} waits on this phone`).waitFor();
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

  await page.close();
  await context.setOffline(false);
  const next = await app.newPage(context);
  await next.goto(app.url);
  await next.getByText('All saved').waitFor();
  await next.getByRole('tab', { name: 'Today' }).click();
  for (const plate of plates) {
    await next.getByText(plate).waitFor();
    assert.equal(await next.getByText(plate).count(), 1);
  }
});

test('a page that closes in the middle of saving loses no wash', async () => {
  const page = await app.enter('carwash');
  const context = page.context();
  await page.route('**/carwash/record', () => {});
  await page.getByRole('radio', { name: 'Amina Hassan' }).click();
  await page.getByLabel('Number plate').fill('KDC 9C');
  await page.getByRole('radio', { name: 'Exterior' }).click();
  await page.getByRole('radio', { name: 'Paid', exact: true }).click();
  await page.getByRole('button', { name: 'Record it' }).click();
  await page.getByText('Saving...').waitFor();
  await page.close();
  const next = await app.newPage(context);
  await next.goto(app.url);
  await next.getByText('All saved').waitFor();
  await next.getByRole('tab', { name: 'Today' }).click();
  await next.getByText('KDC 9C').waitFor();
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

  await page.getByRole('radio', { name: 'Kevin Mutua' }).click();
  await context.setOffline(true);
  await record(page, 'KDB 1B');
  await page.close();
  const staff = businesses.find(({ slug }) => slug === 'carwash')?.staff ?? [];
  staff.splice(3, 1);
  await context.setOffline(false);

  const other = await signIn('mall');
  await other.getByText('All saved').waitFor();
  await other.close();

  const back = await signIn('carwash');
  await back.getByText('1 rejected · tap to fix').click();
  await back.getByText('No such attendant').waitFor();
  await back.getByRole('radio', { name: 'Amina Hassan' }).click();
  await back.getByRole('button', { name: 'Send it again' }).click();
  await back.getByRole('button', { name: 'OK' }).click();
  await back.getByText('← Back to Today').click();
  await back.getByText('Waiting to sync · 1').click();
  await back.getByText('KDB 1B').waitFor();
});
