import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import type { Page } from 'playwright-core';
import { openApp } from './browser';

let app: Awaited<ReturnType<typeof openApp>>;
before(async () => {
  app = await openApp();
});
after(() => app?.close());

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
