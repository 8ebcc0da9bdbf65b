import { connect, signIn } from '../testing/line';
import { keepSession, logout, owesLogout, payLogout } from './device';

it('gives up on a log-out whose answer breaks off, so that the next person can sign in', async () => {
  signIn(connect(), 'carwash');
  const { fetch } = global;
  // A phone never settles such a text, even when the call is given up.
  global.fetch = async (...request) => {
    const answer = await fetch(...request);
    return { ...answer, text: () => new Promise(() => {}) };
  };
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  logout();
  const paid = payLogout();
  await jest.advanceTimersByTimeAsync(10_000);
  await paid;
  expect(await owesLogout()).toBe(true);
  keepSession('next');
  expect(await owesLogout()).toBe(false);
});
