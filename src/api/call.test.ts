/*
 * Checks how `call` and `listCall` rename answer fields and follow a replaced session, with each
 * test setting the server's answer first. The bare import of `./device` registers the handler that
 * stores a renewed session; without it the last test fails.
 */
import { connect, signIn } from '../testing/line';
import { call, listCall } from './call';
import './device';

interface Wash {
  plate: string;
  cost?: number;
}
/**
 * Order counts: a record with both `reg` and `car` takes its plate from `reg`.
 */
const names = { plate: ['reg', 'car'], washes: ['[]', 'jobs'], business: [''] };

it.each([
  [{ washes: [{ plate: 'KDA' }] }, 'KDA'],
  [{ jobs: [{ car: 'KDB' }] }, 'KDB'],
  [[{ reg: 'KDC', car: 'no' }], 'KDC'],
])('reads %j, by whichever of its names the server calls it', async (answer, plate) => {
  const line = connect();
  line.office.answer = () => ({ status: 200, body: { result: answer } });
  const washes = call<void, { washes: Wash[]; business: object }>('/test/washes', { names });
  expect((await washes()).washes).toMatchObject([{ plate }]);
  const list = listCall<void, Wash>('/test/washes', 'washes', { names: { plate: ['reg', 'car'] } });
  // `listCall` looks for `washes` or a bare list, so under `jobs` it would find nothing.
  if (!('jobs' in answer)) expect(await list()).toMatchObject([{ plate }]);
});

it('reads a record whose fields stand at the top as one of its own', async () => {
  const line = connect();
  const config = call<void, { business: { name: string } }>('/config', {
    names: { business: [''] },
  });
  // The second answer already has a `business`, so it must not be wrapped again.
  for (const result of [{ name: 'Nyota' }, { business: { name: 'Nyota' } }]) {
    line.office.answer = () => ({ status: 200, body: { result } });
    expect((await config()).business.name).toBe('Nyota');
  }
});

it('goes on under the session that the server gives in place of the one before', async () => {
  const line = connect();
  signIn(line, 'carwash');
  const cookies: (string | undefined)[] = [];
  line.office.answer = ({ sessionId }) => {
    cookies.push(sessionId);
    return { status: 200, body: { result: {} }, sessionId: 'renewed' };
  };
  await call('/test/washes')(undefined);
  await call('/test/washes')(undefined);
  // Only the second call can carry the session that the first answer brought.
  expect(cookies.at(-1)).toBe('renewed');
});
