import { execFileSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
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
  const page = readFileSync(join(folder, 'index.html'), 'utf8');
  return sizes(folder)
    .filter(({ file }) => page.includes(file))
    .reduce((sum, { size }) => sum + size, 0);
};

const kb = (bytes: number) => `${(bytes / 1024).toFixed(1)} KB`;

const empty = mkdtempSync(join(tmpdir(), 'empty-'));
execFileSync('npx', ['expo', 'export', '--platform', 'web', '--output-dir', empty], {
  cwd: 'bench/empty',
  env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
  stdio: 'ignore',
});
const ours = firstScript('dist');
const theirs = firstScript(empty);
rmSync(empty, { recursive: true });

const largest = sizes('dist')
  .filter(({ file }) => !readFileSync('dist/index.html', 'utf8').includes(file))
  .sort((a, b) => b.size - a.size)[0];

const server = await serve(0, 'dist');
const browser = await openBrowser();

/** Opens the farmers with so many on the list, and gives the milliseconds until the first one shows. */
async function openList(rows: number): Promise<number> {
  const farmers = Array.from({ length: rows }, (_, i) => ({ id: i + 1, name: `Farmer ${i + 1}` }));
  const dairy = server.office.businesses.find(business => business.slug === 'dairy');
  dairy?.answers.unshift({ path: '/dairy/farmers', run: () => ({ farmers }) });
  const page = await browser.newPage({ viewport: PHONE });
  const { login, password } = server.office.login;
  await page.goto(`${server.url}/?business=dairy&login=${login}&password=${password}&auto=1`);
  const tab = page.getByRole('tab', { name: 'Farmers' });
  await tab.waitFor();
  const took = await tab.evaluate(
    element =>
      new Promise<number>(resolve => {
        const start = performance.now();
        const observer = new MutationObserver(() => {
          if (!document.body.textContent.includes('Farmer 10')) return;
          observer.disconnect();
          requestAnimationFrame(() => resolve(performance.now() - start));
        });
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
  return times.sort((a, b) => a - b)[3] ?? 0;
}

await openList(50);
const short = await median(50);
const long = await median(5000);
await browser.close();
server.stop();

console.log(`
First JavaScript of the page   ${kb(ours)}, an empty app ${kb(theirs)}: ${(ours / theirs).toFixed(2)} times (target 1.25)
Largest file of a vertical     ${kb(largest?.size ?? 0)}, ${largest?.file} (target 80 KB)
Opening a list of 5,000 rows   ${long.toFixed(0)} ms, of 50 rows ${short.toFixed(0)} ms: ${(long / short).toFixed(2)} times (target 1.2)`);
