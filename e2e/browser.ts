import { existsSync } from 'node:fs';
import { mkdir, mkdtemp, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, resolve } from 'node:path';
import packed from '@sparticuz/chromium';
import { type BrowserContext, chromium, type Page } from 'playwright-core';
import { serve } from '../backoffice/server';

/**
 * The browser that comes with the packages. It starts and draws several times as fast as an installed
 * one. Several test files may need it at once: each unpacks for itself, and the first one's is kept.
 */
async function unpackBrowser() {
  const home = resolve('node_modules/.cache/browser');
  if (!existsSync(home)) {
    await mkdir(dirname(home), { recursive: true });
    const own = await mkdtemp(`${home}-`);
    process.env.TMPDIR = own;
    await packed.executablePath();
    delete process.env.TMPDIR;
    const fonts = `<dir>${home}/fonts</dir><cachedir>${home}</cachedir>`;
    await writeFile(`${own}/fonts.conf`, `<fontconfig>${fonts}</fontconfig>`);
    await rename(own, home).catch(() => rm(own, { recursive: true }));
  }
  // Letters are as wide on every machine.
  process.env.FONTCONFIG_FILE = `${home}/fonts.conf`;
  return `${home}/chromium`;
}

/** BROWSER_PATH names another browser. Where the packed one does not run, it is the installed Chrome. */
export async function openBrowser() {
  const isPacked = process.platform === 'linux' && process.arch === 'x64';
  const executablePath = process.env.BROWSER_PATH ?? (isPacked ? await unpackBrowser() : undefined);
  return chromium.launch({
    executablePath,
    channel: executablePath ? undefined : 'chrome',
    // "Back" brings up old pages as they were left, as it does for everybody.
    ignoreDefaultArgs: ['--disable-back-forward-cache'],
    args: [
      '--disable-quic',
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
    ],
  });
}

export const PHONE = { width: 390, height: 740 };
export const DESKTOP = { width: 1280, height: 800 };

/** A test presses faster than any finger: to the app its presses come one after the other. */
const pressesCount = () =>
  Object.defineProperty(Event.prototype, 'timeStamp', { get: () => performance.now() * 100 });

/** The built web app with a practice back office of its own, in a real browser. */
export async function openApp() {
  const browser = await openBrowser();
  const server = await serve(0, 'dist');
  const { login, password } = server.office.login;

  const newPage = async (context: BrowserContext): Promise<Page> => {
    const page = await context.newPage();
    // Long enough for a machine that has much else to do.
    page.setDefaultTimeout(60_000);
    return page;
  };
  /** Opens the app by a link, in a browser of its own unless one is given. */
  const open = async (link: string, viewport = PHONE, context?: BrowserContext): Promise<Page> => {
    const own = context ?? (await browser.newContext({ viewport }));
    if (!context) await own.addInitScript(pressesCount);
    const page = await newPage(own);
    await page.addInitScript({ path: 'e2e/inPage.js' });
    await page.goto(`${server.url}/?${link}`);
    return page;
  };
  return {
    ...server,
    browser,
    newPage,
    open,
    /** Signs the owner of a practice business in by link. */
    enter: async (business: string, viewport = PHONE, context?: BrowserContext): Promise<Page> => {
      const link = `business=${business}&login=${login}&password=${password}&auto=1`;
      const page = await open(link, viewport, context);
      await page.getByRole('button', { name: 'Log out' }).first().waitFor();
      return page;
    },
    close: async () => {
      await browser.close();
      server.stop();
    },
  };
}
