/*
 * Checks who is signed in, and for how long, across reloads, several tabs, lost answers and
 * cookies that run out. The tests run once by touch and once by mouse, with a fresh context each
 * but against one server. They look from two sides: at what the page shows, and through whoHas at
 * whom the server still knows by a session cookie. Tabs that belong together are opened in the
 * same context, since they must share cookies and storage. Where the server's view matters, the
 * session is read before anything ends it.
 */
import assert from 'node:assert/strict';
import { after, before, describe, test } from 'node:test';
import type { BrowserContext, Locator, Page } from 'playwright-core';
import { sessionCall } from '../src/api/signInCalls';
import { DESKTOP, openApp } from './browser';

let app: Awaited<ReturnType<typeof openApp>>;
before(async () => {
  app = await openApp();
});
after(() => app?.close());

const WAYS = [
  { by: 'by touch', viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true },
  { by: 'by mouse', viewport: DESKTOP, hasTouch: false, isMobile: false },
];

// What is left after taking out the name is just what a new browser context takes as its options.
for (const { by, ...screen } of WAYS)
  describe(by, () => {
    // Some texts stand in more than one place on a page, so the first match is pressed. Without
    // it, two matches would be an error.
    const press = (found: Locator) =>
      screen.hasTouch ? found.first().tap() : found.first().click();
    const button = (page: Page, name: string) =>
      press(page.getByRole('button', { name, exact: true }));

    /** The owner, in a browser of their own. */
    const enter = async (business = 'carwash') =>
      app.enter(business, screen.viewport, await app.browser.newContext(screen));

    // Needs the page to be at the list of staff already, and comes back once the counter is open.
    const typePin = async (page: Page) => {
      await press(page.getByText('Amina Hassan'));
      for (const digit of '1234') await button(page, digit);
      await page.getByText('Record a wash').first().waitFor();
    };

    const recordWash = async (page: Page, plate: string) => {
      await page.getByLabel('Number plate', { exact: true }).fill(plate);
      await press(page.getByRole('radio', { name: 'Exterior' }));
      await press(page.getByRole('radio', { name: 'Paid', exact: true }));
      await press(page.getByRole('radio', { name: 'Amina Hassan' }));
      await button(page, 'Record it');
    };

    test('the business is renewed at each start, and outlives the session', async () => {
      const page = await enter();
      const ends = async (name: string) => (await cookie(page.context(), name)).expires;
      const business = await cookie(page.context(), 'pelivox_db');
      // Cookies count in seconds, hence the division. One minute is left, so the business would
      // end long before a longer session if the reload did not renew it.
      await page.context().addCookies([{ ...business, expires: Date.now() / 1000 + 60 }]);
      await page.reload();
      await page.getByText('Record a wash').first().waitFor();
      assert.ok((await ends('pelivox_db')) > (await ends('session_id')));
    });

    test('a session whose business has run out is over, and what waits goes to that business', async () => {
      const page = await enter();
      const context = page.context();
      // Both ways record with the same server, so each has its own plate. Otherwise the second
      // could find the wash of the first.
      const plate = screen.hasTouch ? 'KDA 10T' : 'KDA 10M';
      const session = await cookie(context, 'session_id');
      await context.setOffline(true);
      await recordWash(page, plate);
      await page.getByText('Waiting to sync · 1').waitFor();
      await button(page, 'Log out');
      await page.getByText('1 entry waits on this device').waitFor();
      await button(page, 'Stay');
      // The page goes before the network returns, so it cannot send the wash itself.
      await page.close();
      await context.setOffline(false);
      const business = await cookie(context, 'pelivox_db');
      // The cookie ends after 1 second and the pause takes 1.5, so it is gone when the next page
      // starts, while the session cookie is left as it was.
      await context.addCookies([{ ...business, expires: Date.now() / 1000 + 1 }]);
      await new Promise(resolve => setTimeout(resolve, 1500));

      const next = await app.newPage(context);
      await next.goto(app.url);
      await next.getByRole('textbox', { name: 'Business name' }).fill('carwash');
      await button(next, 'That’s my business');
      await next.getByText('Sign in to carwash').waitFor();
      // The old session must be over on the server too, not just out of sight in the browser.
      assert.equal(await whoHas(session.value), undefined);
      await next.reload();
      await press(next.getByText('Use a user name and password'));
      await next.getByLabel('User name').fill(app.office.login.login);
      await next.getByLabel('Password').fill(app.office.login.password);
      await button(next, 'Sign in');
      await next.getByText('All saved').waitFor();
      await press(next.getByText('Today', { exact: true }));
      await next.getByText(plate).waitFor();
    });

    test('a log-out without an answer is owed, and never ends the next session', async () => {
      const page = await enter();
      const context = page.context();
      const session = await cookie(context, 'session_id');
      // Scripts in the page cannot reach such a cookie. The app cannot end the session by deleting
      // it, and needs the server for that.
      assert.ok(session.httpOnly);
      // Stopped before it leaves the browser, so the server still knows the session, as the check
      // below shows.
      await context.route('**/auth/logout', route => route.abort());
      await button(page, 'Log out');
      await page.getByText('Sign in to Sparkle Car Wash').waitFor();
      await page.reload();
      await page.getByText('Sign in to Sparkle Car Wash').waitFor();
      assert.equal(await whoHas(session.value), 1, 'the server has not heard of it');

      await context.unroute('**/auth/logout');
      await page.reload();
      await button(page, 'Shared phone: sign in with a PIN');
      await typePin(page);
      // The log-out that was owed has gone out by now. The reload after it shows that it hit the
      // old session and not the one just opened by PIN.
      assert.equal(await whoHas(session.value), undefined);
      await page.reload();
      await page.getByText('Record a wash').first().waitFor();

      // After a sign-in by PIN, logging out leads back to the list of staff and not to the owner's
      // sign-in.
      await button(page, 'Log out');
      await page.getByText('Who are you at Sparkle Car Wash?').waitFor();
      await page.reload();
      await typePin(page);
    });

    test('whoever signs in after a demo has left it', async () => {
      const context = await app.browser.newContext(screen);
      const page = await app.open('business=carwash&demo=1&auto=1', screen.viewport, context);
      await press(page.getByText('Queue', { exact: true }));
      await button(page, 'Sign in');
      await page.getByRole('textbox', { name: 'Business name' }).fill('carwash');
      await button(page, 'That’s my business');
      await button(page, 'Shared phone: sign in with a PIN');
      await typePin(page);
      // A fresh start has to rely on what the browser kept. If the demo had left its mark there,
      // it would come back now.
      await page.reload();
      await page.getByText('Sparkle Car Wash').first().waitFor();
    });

    test('whoever hands over the till has left it in every tab', async () => {
      const page = await enter('dailytakings');
      const other = await app.newPage(page.context());
      await other.goto(app.url);
      for (const tab of [page, other]) {
        for (const digit of '1111') await button(tab, digit);
        await tab.getByText('Yesterday').first().waitFor();
      }
      await button(other, 'Switch');
      // Nothing was pressed in this tab: it has to learn from the other one that the till was
      // handed over.
      await page.getByText('Enter your PIN').waitFor();
    });

    test('whoever came in by PIN stays staff, whatever business another tab looks for', async () => {
      const context = await app.browser.newContext(screen);
      await context.route('**/api/v1/session', async route => {
        const body = await (await route.fetch()).json();
        // Without the role in the answer, the page must remember by itself that this person came
        // in by PIN.
        delete body.result?.role;
        await route.fulfill({ json: body });
      });
      const choose = async (page: Page) => {
        await page.getByRole('textbox', { name: 'Business name' }).fill('carwash');
        await button(page, 'That’s my business');
        await page.getByText('Sign in to carwash').waitFor();
      };
      const page = await app.newPage(context);
      const other = await app.newPage(context);
      for (const tab of [page, other]) await tab.goto(app.url);
      await choose(page);
      await button(page, 'Shared phone: sign in with a PIN');
      await typePin(page);
      // The other tab picks a business after the sign-in, when it could overwrite what the first
      // tab has stored. The reload then makes the first tab read it again.
      await choose(other);
      await page.reload();
      await page.getByText('Record a wash').first().waitFor();
      // The owner has a "Money" screen, as the last test here uses. Staff must not be shown it.
      assert.equal(await page.getByText('Money', { exact: true }).count(), 0);
    });

    test('"Log out" waits for what is being saved, and asks when that takes long', async () => {
      const page = await enter('credit');
      let answer = () => {};
      let isSaved = false;
      await page.route('**/credit/sale', async route => {
        // Holds the sale before it reaches the server, until the test calls answer. Up to then
        // answer is an empty function.
        await new Promise<void>(resolve => {
          answer = resolve;
        });
        await route.fulfill({ response: await route.fetch() });
        isSaved = true;
      });
      await press(page.getByText(screen.hasTouch ? 'Sale' : 'Record a sale', { exact: true }));
      await page.getByLabel('Customer name').fill('Jane Test');
      await page.getByLabel('Amount (KSh)').fill('1,500');
      await button(page, 'Record credit sale');
      await button(page, 'Log out');
      await page.getByText('Something is still on its way.').waitFor();
      await button(page, 'Stay');
      await button(page, 'Log out');
      // The second "Log out" has been pressed while the sale still hangs. Letting it go now must
      // finish the saving first and then the log-out.
      answer();
      await page.getByText('Sign in to Mzee Hardware').waitFor();
      // The flag is set after the answer was handed to the page, so the sign-in page may not
      // appear before that.
      assert.ok(isSaved);
    });

    test('whoever logs out has left every tab, and every page behind "back"', async () => {
      const page = await enter();
      const other = await app.newPage(page.context());
      await other.goto(app.url);
      await press(other.getByText('Money', { exact: true }));
      await other.getByText('Collected', { exact: true }).waitFor();
      await page.getByLabel('Number plate', { exact: true }).fill('KDA 20A');

      // A look at another page loses nothing.
      await page.goto(`${app.url}/elsewhere.txt`);
      // A page brought back as it was left does not load a second time, so waiting for the load
      // could take forever. It is enough that the address has changed.
      await page.goBack({ waitUntil: 'commit' });
      await page.getByLabel('Number plate', { exact: true }).click();
      // The packed browser never keeps a page that was left; one that BROWSER_PATH names does.
      if (process.env.BROWSER_PATH)
        assert.equal(
          await page.getByLabel('Number plate', { exact: true }).inputValue(),
          'KDA 20A',
        );

      // This tab is away while the other logs out, so the app in it cannot react until it is
      // brought back. It must then show the sign-in and not the plate typed before.
      await page.goto(`${app.url}/elsewhere.txt`);
      await button(other, 'Log out');
      await other.getByText('Sign in to Sparkle Car Wash').waitFor();
      await page.goBack({ waitUntil: 'commit' });
      await page.getByText('Sign in to Sparkle Car Wash').waitFor();
      assert.equal(await page.getByText('KDA 20A').count(), 0);
    });
  });

/**
 * Fails at once when the cookie is missing, so callers can use its value and its end without
 * checking.
 */
async function cookie(context: BrowserContext, name: string) {
  const found = (await context.cookies()).find(one => one.name === name);
  assert.ok(found, `the cookie ${name}`);
  return found;
}

/** The id of the person whom the server knows by this session. */
async function whoHas(session: string): Promise<number | undefined> {
  // Asked from the test itself and not from the browser, so routes and a cut network do not touch
  // it, and no other cookie goes along.
  const answer = await fetch(`${app.url}/api/v1${sessionCall.path}`, {
    method: 'POST',
    headers: { Cookie: `session_id=${session}` },
    body: '{}',
  });
  // An answer without a result gives undefined, which the tests take as a session that has ended.
  return (await answer.json()).result?.user_id;
}
