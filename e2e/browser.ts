import { existsSync, mkdirSync, mkdtempSync, renameSync, rmSync } from 'node:fs';
import { delimiter, join, resolve } from 'node:path';
import packed from '@sparticuz/chromium';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { serve } from '../backoffice/server';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const PLACES = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

/** BROWSER_PATH, the Chromium or Chrome that is installed, or else the one that comes with the packages. */
function findBrowser() {
  const folders = String(process.env.PATH).split(delimiter);
  const places = folders.flatMap(folder => NAMES.map(name => join(folder, name)));
  const found = [process.env.BROWSER_PATH, ...places, ...PLACES].find(
    place => place && existsSync(place),
  );
  return found ?? unpackBrowser();
}

/** Several test files may come here at once: each unpacks for itself, and the first one's work is kept. */
async function unpackBrowser() {
  if (process.platform !== 'linux')
    throw new Error('The browser tests need Chrome or Chromium. Install one, or set BROWSER_PATH.');
  const home = resolve('node_modules/.cache/browser');
  if (!existsSync(home)) {
    mkdirSync(resolve(home, '..'), { recursive: true });
    const own = mkdtempSync(`${home}-`);
    process.env.TMPDIR = own;
    await packed.executablePath();
    delete process.env.TMPDIR;
    if (existsSync(home)) rmSync(own, { recursive: true });
    else renameSync(own, home);
  }
  return join(home, 'chromium');
}

export const openBrowser = async (): Promise<Browser> =>
  chromium.launch({
    executablePath: await findBrowser(),
    // "Back" brings up old pages as they were left, as it does for everybody.
    ignoreDefaultArgs: ['--disable-back-forward-cache'],
    args: [
      '--disable-quic',
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
    ],
  });

export const PHONE = { width: 360, height: 740 };
export const DESKTOP = { width: 1280, height: 800 };

/** The built web app with a practice back office of its own, in a real browser. */
export async function openApp() {
  const browser = await openBrowser();
  const server = await serve(0, 'dist');
  const { login, password } = server.office.login;

  const newPage = async (context: BrowserContext): Promise<Page> => {
    const page = await context.newPage();
    page.setDefaultTimeout(10_000);
    return page;
  };
  return {
    ...server,
    browser,
    newPage,
    /** Signs the owner of a practice business in by link, in a browser of its own unless one is given. */
    enter: async (business: string, viewport = PHONE, context?: BrowserContext): Promise<Page> => {
      const page = await newPage(context ?? (await browser.newContext({ viewport })));
      const address = `business=${business}&login=${login}&password=${password}&auto=1`;
      await page.goto(`${server.url}/?${address}`);
      await page.getByRole('button', { name: 'Log out' }).first().waitFor();
      return page;
    },
    close: async () => {
      await browser.close();
      server.stop();
    },
  };
}
