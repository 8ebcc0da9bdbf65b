import { screen } from '@testing-library/react-native';
import type { ScreenTable } from '../kit';
import { connect, type Trouble } from './line';
import { openScreen, press, settle, shown } from './screen';

const FAILURES: Trouble[] = ['offline', 'page', 'error', 'refusal'];

/** What stands in place of a screen that fell over; a server may say it as part of a sentence. */
const CRASHED = /Something went wrong(?!\.)/;

/**
 * Opens every screen of a table, in the practice business with this name: with a server that works, and
 * with one that fails in every way it can. No screen may crash, and one that loads something must say
 * that it could not, and recover.
 * Practice records begin at id 1; give other `params` only where that is not enough.
 */
export function walk(
  business: string,
  screens: ScreenTable,
  params: Record<string, Record<string, unknown>> = {},
) {
  describe.each(Object.keys(screens))('%s', key => {
    const entry = screens[key];
    const ids = Object.fromEntries((entry?.ids ?? []).map(id => [id, 1]));
    const options = { params: { ...ids, ...params[key] } };

    const open = async (trouble?: Trouble) => {
      const line = connect();
      line.trouble = trouble;
      await openScreen(business, screens, key, { ...options, line });
      expect(shown()).not.toMatch(CRASHED);
      return line;
    };

    it('opens, and is reached and left', async () => {
      expect(entry?.menu || entry?.parent).toBeTruthy();
      if (entry?.parent) expect(Object.keys(screens)).toContain(entry.parent);
      await open();
      expect(screen.queryAllByRole('heading').length).toBeGreaterThan(0);
      expect(shown()).not.toContain('Retry');
    });

    it('says when it could not load, and recovers', async () => {
      if (!(await open()).sent.length) return;
      for (const trouble of FAILURES) {
        const line = await open(trouble);
        expect([trouble, screen.queryAllByText('Retry').length]).not.toEqual([trouble, 0]);
        line.trouble = undefined;
        for (let tries = 0; tries < 9 && screen.queryAllByText('Retry').length; tries++)
          await press(line, 'Retry');
        await settle(line);
        expect([trouble, screen.queryAllByText('Retry').length]).toEqual([trouble, 0]);
        expect(shown()).not.toMatch(CRASHED);
      }
      await open('empty');
    });
  });
}
