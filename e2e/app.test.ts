import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { DESKTOP, openApp, PHONE } from './browser';

let app: Awaited<ReturnType<typeof openApp>>;
before(async () => {
  app = await openApp();
});
after(() => app?.close());

test('a wash is recorded and stands under Today', async () => {
  const page = await app.enter('carwash');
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
  const open = async (slug: string, viewport: typeof PHONE) => {
    const page = await app.enter(slug, viewport);
    page.on('pageerror', error => assert.fail(`${slug}: ${error.message}`));
    assert.equal(await page.getByText('Something went wrong').count(), 0, slug);
    assert.equal(await page.getByText("isn't available").count(), 0, slug);
    await page.context().close();
  };
  for (const { slug } of app.office.businesses)
    await Promise.all([open(slug, PHONE), open(slug, DESKTOP)]);
});
