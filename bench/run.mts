/*
 * Measures the built web app in four ways: the size of its scripts, its first and next start on a
 * slow phone, the opening of a long list, and how fast a key or a tick shows. An empty Expo app,
 * exported on the way, is the yardstick for size and start. The steps run from top to bottom and
 * share two servers and one browser. It needs a finished build in `dist` and has to be started
 * from the root of the repository, as its paths are relative.
 */
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Page } from 'playwright-core';
import { serve } from '../backoffice/server';
import { openBrowser, PHONE } from '../e2e/browser';

/** Prints how heavy and how fast the built web app is. It judges nothing. */

const SCRIPTS = '_expo/static/js/web';

/** The gzipped size of each script of a web build, by file name. */
const sizes = (folder: string) =>
  readdirSync(join(folder, SCRIPTS))
    .filter(file => file.endsWith('.js'))
    .map(file => ({ file, size: gzipSync(readFileSync(join(folder, SCRIPTS, file))).length }));

/** What the page itself asks for before anything shows. */
const firstScript = (folder: string) => {
  // A script belongs to the first page if `index.html` contains its file name. The sizes are of
  // the gzipped files, close to what travels.
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  return sizes(folder)
    .filter(({ file }) => page.includes(file))
    .reduce((sum, { size }) => sum + size, 0);
};

/**
 * Counts 1,024 bytes to the KB: 81,920 bytes print as 80.0 KB.
 */
const kb = (bytes: number) => `${(bytes / 1024).toFixed(1)} KB`;

/**
 * A new folder for each run, so no script of an earlier export is counted. Its path is absolute,
 * which matters because the export runs in another folder.
 */
const empty = mkdtempSync(join(tmpdir(), 'empty-'));
// Waits for the export to end, and throws if it fails. Its output is ignored, so run the command
// by hand to see why it failed.
execFileSync('npx', ['expo', 'export', '--platform', 'web', '--output-dir', empty], {
  cwd: 'bench/empty',
  env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
  stdio: 'ignore',
});
const ours = firstScript('dist');
const theirs = firstScript(empty);

/**
 * Looks among the scripts that `index.html` doesn't name. There may be none, hence the `?.` where
 * it is printed.
 */
const largest = sizes('dist')
  .filter(({ file }) => !readFileSync('dist/index.html', 'utf8').includes(file))
  .sort((a, b) => b.size - a.size)[0];

const server = await serve(0, 'dist');
const emptyServer = await serve(0, empty);
const browser = await openBrowser();
const { login, password } = server.office.login;
const linkTo = (business: string) =>
  `${server.url}/?business=${business}&login=${login}&password=${password}&auto=1`;

/** So much a browser gets through in a second where the network is poor: 400 kbit. */
const POOR = { offline: false, latency: 400, downloadThroughput: 50_000, uploadThroughput: 50_000 };

/** The first start at this address and the next one, on a cheap phone with a poor network. */
async function openTwice(address: string, isThere: () => boolean) {
  // A new context has no cache and no cookies, so the first start is a cold one. Both starts share
  // it, so the next one can use what the first left behind.
  const context = await browser.newContext({ viewport: PHONE });
  const page = await context.newPage();
  const phone = await context.newCDPSession(page);
  // Network events arrive only after this. The limits are set before the first `goto`, or part of
  // the loading would run at full speed.
  await phone.send('Network.enable');
  await phone.send('Network.emulateNetworkConditions', POOR);
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  let bytes = 0;
  // Counts the bytes as they came over the network, so a compressed script counts with its
  // compressed size.
  phone.on('Network.loadingFinished', ({ encodedDataLength }) => {
    bytes += encodedDataLength;
  });
  const open = async (url: string) => {
    // The listener above adds to the same variable, so it starts again at 0 for each opening.
    bytes = 0;
    const begun = performance.now();
    await page.goto(url);
    // `isThere` runs inside the page, so it can't use variables of this script. The `undefined`
    // fills the place of its argument.
    await page.waitForFunction(isThere, undefined, { timeout: 120_000 });
    return { seconds: (performance.now() - begun) / 1000, bytes };
  };
  const first = await open(address);
  // The bare address carries no login, so this start depends on the session kept in the context.
  const next = await open(new URL(address).origin);
  await context.close();
  return { first, next };
}

/** The frame stands, and nothing in it still loads. */
const isOpen = () =>
  document.body.textContent.includes('Log out') && !document.querySelector('[role=progressbar]');

/** Opens the farmers with so many on the list, and gives the milliseconds until the first one shows. */
async function openList(rows: number): Promise<number> {
  const farmers = Array.from({ length: rows }, (_, i) => ({ id: i + 1, name: `Farmer ${i + 1}` }));
  const dairy = server.office.businesses.find(business => business.slug === 'dairy');
  // Goes to the front, ahead of the business's own answer and of those that earlier rounds put in.
  dairy?.answers.unshift({ path: '/dairy/farmers', run: () => ({ farmers }) });
  const page = await browser.newPage({ viewport: PHONE });
  await page.goto(linkTo('dairy'));
  const tab = page.getByRole('tab', { name: 'Farmers' });
  await tab.waitFor();
  // The clock runs inside the page, so the way between this script and the browser is not in the
  // figure.
  const took = await tab.evaluate(
    element =>
      new Promise<number>(resolve => {
        const start = performance.now();
        // Set up before the click, so that no change is missed.
        const observer = new MutationObserver(() => {
          // Waits for the tenth name, which a list of 50 has as well as one of 5,000.
          if (!document.body.textContent.includes('Farmer 10')) return;
          observer.disconnect();
          requestAnimationFrame(() => resolve(performance.now() - start));
        });
        // Rows are added deep inside the page, so direct children of the body would not be enough.
        observer.observe(document.body, { childList: true, subtree: true });
        (element as HTMLElement).click();
      }),
  );
  await page.close();
  return took;
}

async function median(rows: number): Promise<number> {
  const times: number[] = [];
  for (let i = 0; i < 7; i++) times.push(await openList(rows));
  // The fourth of seven sorted times is the middle one, so a single slow round doesn't move the
  // result. The rounds run one after another so as not to slow each other down.
  return times.sort((a, b) => a - b)[3] ?? 0;
}

// The first visitor of a server also waits until it has packed the files.
await openTwice(linkTo('mall'), isOpen);
const one = await openTwice(linkTo('dairy'), isOpen);
const twelve = await openTwice(linkTo('mall'), isOpen);
const isEmptyOpen = () => document.body.textContent.includes('Empty');
// This server has its own first visitor, so one visit is thrown away here too.
await openTwice(emptyServer.url, isEmptyOpen);
const none = await openTwice(emptyServer.url, isEmptyOpen);

// Not counted: it takes the cost of the first opening off the rounds below.
await openList(50);
const short = await median(50);
const long = await median(5000);

const SEARCH = 'input[inputmode=search]';
const TICK = '[role=checkbox]';

/** Types into the first of these, or taps it, and gives the milliseconds until that shows. */
const act = (page: Page, on: string) =>
  page
    .locator(on)
    .first()
    .evaluate(element => {
      const start = performance.now();
      if (element instanceof HTMLInputElement) {
        // React notes values set on the element itself and would then ignore the event. The setter
        // of the prototype goes round that, so the input event counts as typing.
        const { set } = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value') ?? {};
        set?.call(element, '1');
        element.dispatchEvent(new Event('input', { bubbles: true }));
      } else (element as HTMLElement).click();
      // The frame callback runs before the browser paints and the timeout after it, so the time
      // includes drawing the result.
      return new Promise<number>(resolve =>
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start))),
      );
    });

/** Opens a screen with so many people in it, on a phone six times slower than this machine, and acts there. */
async function actAmong(count: number, screen: string, on: string) {
  const people = Array.from({ length: count }, (_, i) => ({ id: i + 1, name: `Person ${i + 1}` }));
  // `dairy-farmers` and `dairy-collect` open the dairy, and `message` the gym. Both answers are
  // put in below, whichever of the two it is.
  const slug = screen.startsWith('dairy') ? 'dairy' : 'gym';
  const answers = server.office.businesses.find(business => business.slug === slug)?.answers;
  answers?.unshift({ path: '/dairy/farmers', run: () => ({ farmers: people }) });
  answers?.unshift({ path: '/gym/member/list', run: () => ({ members: people }) });
  const page = await browser.newPage({ viewport: PHONE });
  // Has to be added before `goto`, as it runs when a page starts to load. The calls below are
  // strings because they name functions of the page, not of this script.
  await page.addInitScript({ path: 'e2e/inPage.js' });
  const { login, password } = server.office.login;
  await page.goto(`${server.url}/?business=${slug}&login=${login}&password=${password}&auto=1`);
  await page.waitForFunction('screenKeys()');
  await page.evaluate(`visit('${screen}')`);
  const phone = await page.context().newCDPSession(page);
  // Slowed down only now, so that the app opens at full speed and just the scrolling and the
  // action are slow.
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  // The wheel scrolls what lies under the mouse.
  await page.mouse.move(200, 400);
  // To the end, where there is one.
  for (let turn = 0; screen === 'dairy-farmers' && turn < count / 20; turn++) {
    // One turn for every 20 people: 2,000 people take 100 turns, 40 take two. The pause after each
    // lets the list add its next rows.
    await page.mouse.wheel(0, 2000);
    await page.waitForTimeout(50);
  }
  // Lets the work of scrolling settle, or it would count towards the action.
  await page.waitForTimeout(500);
  const took = await act(page, on);
  await page.close();
  return took;
}

const acts = [
  ['A key at the end of a list ', 2000, 'dairy-farmers', SEARCH],
  ['A key in a picker          ', 400, 'dairy-collect', SEARCH],
  ['A tick among people        ', 400, 'message', TICK],
] as const;
const lines: string[] = [];
for (const [name, count, screen, on] of acts) {
  const took: [number[], number[]] = [[], []];
  // Short and long take turns, so a machine that slows down meanwhile affects both alike.
  for (let i = 0; i < 5; i++) {
    took[0].push(await actAmong(40, screen, on));
    took[1].push(await actAmong(count, screen, on));
  }
  // The third of five sorted times is the middle one.
  const [few = 0, many = 0] = took.map(list => list.sort((a, b) => a - b)[2]);
  lines.push(`${name}    ${many.toFixed(0)} ms with ${count}, ${few.toFixed(0)} ms with 40`);
}
await browser.close();
server.stop();
emptyServer.stop();
// Comes after the server that reads from this folder has stopped.
rmSync(empty, { recursive: true });

const start = ({ seconds, bytes }: typeof one.first) => `${seconds.toFixed(1)} s and ${kb(bytes)}`;
const times = (a: number, b: number) => `${(a / b).toFixed(2)} times`;

console.log(`
First JavaScript of the page   ${kb(ours)}, an empty app ${kb(theirs)}: ${times(ours, theirs)} (target 1.3)
Largest file of a vertical     ${kb(largest?.size ?? 0)}, ${largest?.file} (target 80 KB)
Opening a list of 5,000 rows   ${long.toFixed(0)} ms, of 50 rows ${short.toFixed(0)} ms: ${times(long, short)} (target 1.2)

On a cheap phone with a poor network:
First start, one kind          ${start(one.first)}, an empty app ${start(none.first)}: ${times(one.first.seconds, none.first.seconds)} (target 2.2)
Every start after that         ${start(one.next)}: ${times(one.next.seconds, one.first.seconds)} (target 0.33)
First start, twelve kinds      ${start(twelve.first)}: ${times(twelve.first.seconds, one.first.seconds)} one kind's (target 1.3)

On a phone six times slower (target 300 ms):
${lines.join('\n')}`);
