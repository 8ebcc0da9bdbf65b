/*
 * Puts 2,000 made-up farmers into the practice dairy and scrolls down to the last and up again,
 * counting the drawn rows at both ends.
 */
import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { openApp } from './browser';

let app: Awaited<ReturnType<typeof openApp>>;
before(async () => {
  app = await openApp();
});
after(() => app?.close());

test('2,000 farmers are scrolled through to the last one and back, and only those in reach are drawn', async () => {
  const farmers = Array.from({ length: 2000 }, (_, i) => ({ id: i + 1, name: `Farmer ${i + 1}` }));
  const dairy = app.office.businesses.find(({ slug }) => slug === 'dairy');
  // The answer goes in at the front of the list, and before the page opens.
  dairy?.answers.unshift({ path: '/dairy/farmers', run: () => ({ farmers }) });
  const page = await app.enter('dairy');
  await page.getByRole('tab', { name: 'Farmers' }).click();
  const rows = page.getByText(/^Farmer \d+$/);
  await rows.first().waitFor();
  await page.mouse.move(200, 400);
  /** Scrolls until this one is drawn, and gives how many are. */
  const scrollTo = async (name: string, by: number) => {
    const wanted = page.getByText(name, { exact: true });
    // 300 turns of 3,000 px make 900,000 px at most, or 450 px for each farmer. If that is not
    // enough, the waitFor below fails.
    for (let turn = 0; turn < 300 && !(await wanted.isVisible()); turn++) {
      await page.mouse.wheel(0, by);
      await page.waitForTimeout(30);
    }
    await wanted.waitFor();
    return rows.count();
  };
  const drawn = [await scrollTo('Farmer 2000', 3000), await scrollTo('Farmer 1', -3000)];
  assert.ok(Math.max(...drawn) < 200, `${drawn} rows are drawn`);
});
