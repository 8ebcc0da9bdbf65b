/*
 * Saves a picture of the first screen and of the opened menu for each name on the command line.
 */
import { openApp, PHONE } from './e2e/browser';
const app = await openApp();
const kinds = process.argv.slice(2);
// Three workers split the names by index: of five, the first takes 0 and 3.
await Promise.all([0,1,2].map(async w => { for (const b of kinds.filter((_, i) => i % 3 === w)) {
  try {
  const page = await app.enter(b, { width: 390, height: 1100 });
  await page.waitForTimeout(1200);
  await page.screenshot({ path: `/tmp/s/${b}-home.png` });
  await page.getByRole('button', { name: /menu/i }).first().click();
  await page.waitForTimeout(900);
  await page.screenshot({ path: `/tmp/s/${b}-menu.png` });
  await page.context().close(); } catch (e) { console.log(b, String(e).slice(0, 200)); }
}}));
await app.close(); process.exit(0);
