import { cleanupAsync } from '@testing-library/react-native';
import type { Call } from '../api/call';
import { may } from '../api/rights';
import { rolesFor } from '../core/roles';
import type { Person } from '../core/staff';
import type { ScreenTable } from '../kit';
import { menuOf } from '../kit/frame/menu';
import { maySee, type ScreenEntry } from '../kit/frame/screens';
import { connect, signIn, type TestLine } from '../testing/line';
import { piecesOf } from '../testing/pieces';
import { draw, openScreen, shown } from '../testing/screen';
import { firstIds } from '../testing/walk';
import { KindFrame } from './kindFrame';
import { Kinds } from './kinds';
import { onlyKind, registry, type Vertical } from './registry';

/** The writes that the screen has buttons and forms for. */
const mockOffered = new Set<Pick<Call<never, unknown>, 'path' | 'for'>>();
jest.mock('../kit/useSave', () => {
  const kit = jest.requireActual('../kit/useSave');
  const useSave = (call: Call<never, unknown>, options: object) => {
    const save = kit.useSave(call, options);
    const button = (...given: unknown[]) => {
      mockOffered.add(call);
      return save.button(...given);
    };
    // A form asks so for its own button.
    const sending = (row?: unknown) => {
      if (row === undefined) mockOffered.add(call);
      return save.sending(row);
    };
    return { ...save, button, sending };
  };
  return { ...kit, useSave };
});

jest.mock('../kit/blocks', () =>
  require('../testing/pieces').marked(
    jest.requireActual('../kit/blocks'),
    'StatGrid',
    'Lines',
    'Bars',
  ),
);

/** How many sums stand on the screen as "KSh 0" because nobody told the number. */
let mockBlank = 0;
jest.mock('../kit/format', () => {
  const kit = jest.requireActual('../kit/format');
  const watched =
    (write: (...given: unknown[]) => string) =>
    (...given: unknown[]) => {
      if (given[0] === undefined) mockBlank++;
      return write(...given);
    };
  return { ...kit, money: watched(kit.money), wholeMoney: watched(kit.wholeMoney) };
});

/**
 * Signs in with each role of each kind of business, and holds what there is to see against what the Staff
 * screens say of that role.
 */

const BUSINESS =
  /profit|p&l|revenue|margin|payroll|payout|commission|crew pay|salar|void|write.?off|refund|correct an|\btax|audit/i;
const TOTALS = /takings|^money|close the/i;

/** What the menu of a role never has. A role that is not here is an attendant's in its kind. */
const CLOSED: Record<string, RegExp[]> = {
  owner: [],
  leader: [],
  treasurer: [],
  admin: [],
  manager: [/^staff$|^export$/i],
  accountant: [/settings|profile|payroll|salar/i],
  supervisor: [BUSINESS],
};

const MONEY = /KSh|KES|\d,\d{3}/;
const LONG = /week|month|year|quarter|mrr/i;

/** The figures on the screen that add money up. */
const sums = () =>
  piecesOf<Record<string, object[]>>('StatGrid', 'Lines', 'Bars')
    .flatMap(({ props: { label, stats, lines, bars } }) =>
      (stats ?? lines ?? bars ?? []).map(figure => JSON.stringify([label, figure])),
    )
    .filter(text => MONEY.test(text));

/** The screens of a kind as a business opens it. */
async function tableOf({ load }: Vertical): Promise<ScreenTable> {
  const { app } = await load();
  return { ...app.screens, ...app.together };
}

const kinds = registry.map(vertical => ({
  kind: vertical.module.replace('pelivox_', ''),
  vertical,
}));

describe.each(kinds)('$kind', ({ kind, vertical }) => {
  const name = kind.replaceAll('_', '');
  let line: TestLine;
  let table: ScreenTable;
  beforeAll(async () => {
    line = connect();
    table = await tableOf(vertical);
  });
  afterEach(cleanupAsync);

  /** Gives somebody on the staff list this role. */
  const personWith = (role: string) => {
    const business = line.business(name);
    // Some kinds give their people roles when they open.
    if (business.answers && role !== 'owner')
      Object.assign(business.staff[2] as Person, { role, roles: undefined });
    return role === 'owner' ? 1 : 3;
  };
  // With the owner's calls, the practice business also says who else works in what.
  const roles = [
    'owner',
    ...rolesFor({ slug: kind, name })
      .map(({ value }) => value)
      .slice(1),
  ];

  it.each(roles)('shows a person with the role %s what is theirs', async role => {
    const me = signIn(line, name, personWith(role));
    const menu = menuOf(table, me).flatMap(({ items }) => items);
    const closed = CLOSED[role] ?? [BUSINESS, TOTALS];
    expect(menu).not.toEqual([]);
    expect(menu.filter(({ label }) => closed.some(words => words.test(label)))).toEqual([]);

    const frame = { me, onSignOut: () => {} };
    const own = onlyKind(me.modules);
    await draw(line, own ? <KindFrame vertical={own} {...frame} /> : <Kinds {...frame} />);
    expect(shown()).not.toMatch(/Could not|This screen is not yours|Nothing is open to you|← Back/);
    const seesDay = may('day', me) || may('books', me);
    const secret = sums().filter(text => !seesDay || LONG.test(text));
    expect(may('business', me) ? [] : secret).toEqual([]);
  });

  it('answers what a screen asks, and only those who have that screen', async () => {
    const entries = Object.entries(table);
    expect(entries.flatMap(([key, entry]) => (entry.for ? [] : key))).toEqual([]);
    const seenBy = (role: string) => entries.filter(([, entry]) => maySee(entry, { role }));
    const leastFirst = [...roles].sort((a, b) => seenBy(a).length - seenBy(b).length);
    const asked = new Map<string, ScreenEntry[]>();
    const failed: string[] = [];
    for (const [key, entry] of entries) {
      const role = leastFirst.find(one => maySee(entry, { role: one })) ?? 'owner';
      const params = firstIds(entry);
      line.sent = [];
      // The screen before must be gone, or what it offers counts here.
      await cleanupAsync();
      mockOffered.clear();
      mockBlank = 0;
      await openScreen(name, table, key, { params, line, person: personWith(role) });
      // Of a record with the id 1, others may be the only ones who see it.
      if (!entry.ids && /Could not load/.test(shown())) failed.push(`${key} fails for the ${role}`);
      if (mockBlank) failed.push(`${key} shows the ${role} KSh 0 for what is not told`);
      for (const write of mockOffered)
        if (!may(write.for, { role })) failed.push(`${key} offers the ${role} ${write.path}`);
      for (const { path } of line.sent) asked.set(path, [...(asked.get(path) ?? []), entry]);
    }
    const open = line.business(name).answers.flatMap(answer => {
      const by = asked.get(answer.path);
      // What every business answers, whatever its kind, belongs to none.
      if (!by || !answer.kind) return [];
      const theirs = (role: string) => by.some(entry => maySee(entry, { role }));
      return roles
        .filter(role => may(answer.for, { role }) && !theirs(role))
        .map(role => `${answer.path} answers the ${role}`);
    });
    expect([...failed, ...open]).toEqual([]);
  });
});
