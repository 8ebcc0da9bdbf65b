/*
 * Walks through the app in a real browser, against one back office that `before` opens and the
 * tests share. What one test records is still there for the next, so a test should look for its
 * own entries. The tests cover recording, signing in and out, expired sessions, several tabs, and
 * businesses of several kinds. Waiting for a text is itself a check: it fails if the text doesn't
 * show in time.
 */
import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { COMMUNITY_CODE } from '../backoffice/community';
import { DESKTOP, openApp, PHONE } from './browser';

let app: Awaited<ReturnType<typeof openApp>>;
before(async () => {
  app = await openApp();
});
// `app` is still undefined if opening it failed, hence the `?.`.
after(() => app?.close());

test('a wash is recorded and stands under Today', async () => {
  const page = await app.enter('carwash');
  assert.equal(new URL(page.url()).search, '', 'the password has left the address');
  await page.getByLabel('Number plate').fill('KDE 555T');
  await page.getByRole('radio', { name: 'Full wash' }).click();
  // Without `exact`, a name matches by any part of it and in any case, so "Paid" would also find
  // "Unpaid".
  await page.getByRole('radio', { name: 'Paid', exact: true }).click();
  await page.getByRole('radio', { name: 'Amina Hassan' }).click();
  await page.getByRole('button', { name: 'Record it' }).click();
  await page.getByText('KDE 555T').waitFor();
  // Throws away what the page held in memory, so the wash has to come back from where it was
  // saved.
  await page.reload();
  await page.getByRole('tab', { name: 'Today' }).click();
  await page.getByText('KDE 555T').waitFor();
  await page.goBack();
  await page.getByText('Record a wash').waitFor();
  await page.getByRole('button', { name: 'Log out' }).click();
  await page.getByText('Sign in to Sparkle Car Wash').waitFor();
  // A second look after a reload: the session itself must have ended, not just the screen changed.
  await page.reload();
  await page.getByText('Sign in to Sparkle Car Wash').waitFor();
});

test('a business of several kinds opens by its link, on a phone and on a wide window', async () => {
  const open = async (slug: string, viewport: typeof PHONE) => {
    const page = await app.enter(slug, viewport);
    page.on('pageerror', error => assert.fail(`${slug}: ${error.message}`));
    assert.equal(await page.getByText('Something went wrong').count(), 0, slug);
    assert.equal(await page.getByText("isn't available").count(), 0, slug);
    await page.context().close();
  };
  // The two window sizes run side by side, the businesses one after another, so no more than two
  // of these pages are open at a time.
  for (const { slug, kinds } of app.office.businesses)
    if (kinds.length > 1) await Promise.all([open(slug, PHONE), open(slug, DESKTOP)]);
});

test('a PIN lets somebody in, and "Log out" ends at the sign-in, not before the app', async () => {
  const page = await app.enter('carwash');
  // Puts another screen into the history, so that logging out happens away from the first one.
  await page.getByRole('tab', { name: 'Today' }).click();
  await page.getByRole('button', { name: 'Menu' }).click();
  await page.getByRole('dialog').getByText('Log out').click();
  await page.getByText('Shared phone: sign in with a PIN').click();
  await page.getByText('Amina Hassan').click();
  // Taps the digits one by one. `exact` keeps "1" from matching another button with a 1 in its
  // name.
  for (const digit of '1234') await page.getByRole('button', { name: digit, exact: true }).click();
  await page.getByText('Record a wash').waitFor();
  // Leaves time for a late step back in the history, which would show as another origin below.
  await page.waitForTimeout(300);
  assert.equal(new URL(page.url()).origin, app.url);
});

test('what was typed outlives an expired session, and another tab its neighbour', async () => {
  const page = await app.enter('credit');
  const context = page.context();
  await page.getByRole('tab', { name: 'Sale' }).click();
  await page.getByLabel('Customer name').fill('Jane Test');
  await page.getByLabel('Amount (KSh)').fill('1,500');
  // Stands in for an expired session: the cookie is gone while the page and its filled form stay.
  await context.clearCookies({ name: 'session_id' });
  await page.getByRole('button', { name: 'Record credit sale' }).click();
  await page.getByText('Your session has expired').waitFor();
  await page.goBack();
  await page.getByRole('textbox', { name: 'Business name' }).fill('credit');
  await page.goBack();
  await page.getByText('That’s my business').click();
  await page.getByText('Use a user name and password').click();
  await page.getByLabel('User name').fill(app.office.login.login);
  await page.getByLabel('Password').fill(app.office.login.password);
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
  // Nothing is typed again before this, so the name and the amount must have outlived the sign-in.
  await page.getByRole('button', { name: 'Record credit sale' }).click();
  await page.getByText(/Recorded KSh 1,500/).waitFor();

  // The same context means shared cookies, so this tab changes the session under the first one.
  // The first must notice it, and the second must still show the laundry after a reload.
  const other = await app.enter('laundry', PHONE, context);
  await page.getByRole('tab', { name: 'Payment' }).click();
  await page.getByText('Another business was opened').waitFor();
  await other.reload();
  await other.getByRole('tab', { name: 'Rack' }).waitFor();
});

test('the community code outlives a reload, and not its tab', async () => {
  // One context for both tabs: cookies and local storage would carry over to the second, session
  // storage would not.
  const context = await app.browser.newContext({ viewport: PHONE });
  const open = async () => {
    const page = await app.newPage(context);
    await page.goto(`${app.url}/?v1=1`);
    return page;
  };
  const page = await open();
  await page.getByLabel('Enter your community code').fill(COMMUNITY_CODE);
  await page.getByRole('button', { name: 'Connect', exact: true }).click();
  // The digit after the bracket makes this wait until the number of discounts is there, not just
  // the heading.
  await page.getByText(/^Discounts to give \(\d/).waitFor();
  await page.reload();
  await page.getByText(/^Discounts to give \(\d/).waitFor();
  await page.close();
  // Opened after the first tab was closed, in the same context, and it has to ask for the code
  // again.
  await (await open()).getByLabel('Enter your community code').waitFor();
});
