import { cleanupAsync, fireEvent, screen } from '@testing-library/react-native';
import { openForms } from '../core/offline/queue';
import type { ScreenTable } from '../kit';
import { fetchNeeds } from '../kit/frame/needs';
import { closedByBack } from './closedByBack';
import { misfits } from './layout';
import { connect, type TestLine, type Trouble } from './line';
import { openScreen, settle, shown } from './screen';
import { leftFromFirst, typeNonsense } from './twoInTurn';

const FAILURES: Trouble[] = ['offline', 'page', 'error', 'refusal'];

/** What stands in place of a screen that fell over; a server may say it as part of a sentence. */
const CRASHED = /Something went wrong(?!\.)/;

/** Practice records begin at id 1. */
export const firstIds = ({ ids = [] }: Pick<ScreenTable[string], 'ids'>) =>
  Object.fromEntries(ids.map(id => [id, id.endsWith('ids') ? [1] : 1]));

/**
 * Opens every screen of a table, in the practice business with this name: with a server that works, and
 * with one that fails in every way it can, for all loads at once and for one at a time. No screen may
 * crash, and one that loads something must say that it could not, and recover. What was typed is there
 * again after "Back", and never for the next person.
 * Give other `params` only where the first record is not enough.
 */
export function walk(
  business: string,
  screens: ScreenTable,
  params: Record<string, Record<string, unknown>> = {},
) {
  // Looking changes nothing, so all screens share their records.
  let line: TestLine;
  beforeAll(() => {
    line = connect();
  });

  describe.each(Object.keys(screens))('%s', key => {
    const entry = screens[key];
    const ids = firstIds(entry ?? {});
    afterEach(cleanupAsync);

    const open = async (trouble?: Trouble, path?: string) => {
      await cleanupAsync();
      Object.assign(line, { sent: [], trouble, troubled: path });
      await openScreen(business, screens, key, { params: { ...ids, ...params[key] }, line });
      expect(shown()).not.toMatch(CRASHED);
    };
    const failed = () => screen.queryAllByText('Retry').length > 0;
    const retry = async () => {
      for (const button of screen.queryAllByText('Retry')) fireEvent.press(button);
      await settle(line);
    };
    const recover = async () => {
      const { trouble, troubled } = line;
      line.trouble = undefined;
      for (let tries = 0; tries < 9 && failed(); tries++) await retry();
      expect({ trouble, troubled, failed: failed() }).toEqual({ trouble, troubled, failed: false });
      expect(shown()).not.toMatch(CRASHED);
    };
    const texts = () => screen.queryAllByText(/\S/).map(({ props }) => String(props.children));

    it('opens, and is reached and left', async () => {
      expect(entry?.menu || entry?.parent).toBeTruthy();
      if (entry?.parent) expect(Object.keys(screens)).toContain(entry.parent);
      await open();
      expect(screen.queryAllByRole('heading').length).toBeGreaterThan(0);
      expect(shown()).not.toContain('Retry');
      expect(misfits()).toEqual([]);
      if (entry && openForms().length && line.sent.length) {
        // What may wait for a network is recorded from lists that were fetched before.
        expect(entry.screen.needs).toBeDefined();
        const asked = line.sent.splice(0).map(({ path }) => path);
        await fetchNeeds({ [key]: entry });
        expect(line.sent.filter(({ path }) => asked.includes(path))).toEqual([]);
      }
      const closed = await closedByBack(line, entry?.title);
      if (closed) {
        expect({ closedByBack: closed }).toEqual({ closedByBack: [] });
        await open();
      }
      expect({ leftFromFirst: await leftFromFirst(line) }).toEqual({ leftFromFirst: [] });
      await typeNonsense(line);
      expect(shown()).not.toMatch(CRASHED);
      expect(shown()).not.toContain('NaN');
    });

    it('says when it could not load, and recovers', async () => {
      await open('offline');
      if (!line.sent.length) return;
      for (const trouble of FAILURES) {
        line.trouble = trouble;
        await retry();
        expect({ trouble, failed: failed() }).toEqual({ trouble, failed: true });
      }
      await recover();
      const good = texts();
      const paths = new Set(line.sent.map(({ path }) => path));
      if (paths.size > 1)
        for (const path of paths) {
          await open('error', path);
          // What is missing may be out of view, but nothing else may stand in its place.
          const claims = failed() ? [] : texts().filter(text => !good.includes(text));
          expect({ path, claims }).toEqual({ path, claims: [] });
          await recover();
        }
      await open('empty');
    });
  });
}
