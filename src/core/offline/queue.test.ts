import { session } from '../../api/client';
import { connect, signIn, type TestLine } from '../../testing/line';
import {
  enqueue,
  flushQueue,
  getLastSync,
  getQueue,
  getRejected,
  requeueRejected,
  sendKept,
  shouldNag,
} from './queue';

jest.mock('../../api/settings', () => ({
  ...jest.requireActual('../../api/settings'),
  isWeb: true,
}));

const wash = { plate: 'KDA 001A', service_id: 1, attendant_id: 3, payment_status: 'paid' };
let line: TestLine;
let store: Map<string, string>;
let room = Number.POSITIVE_INFINITY;

beforeEach(() => {
  store = new Map();
  room = Number.POSITIVE_INFINITY;
  global.localStorage = {
    getItem: (key: string) => store.get(key) ?? null,
    setItem: (key: string, value: string) => {
      if (value.length > room) throw new Error('QuotaExceededError');
      store.set(key, value);
    },
    removeItem: (key: string) => store.delete(key),
  } as unknown as Storage;
  line = connect();
  signIn(line, 'carwash');
});

/** Lets the server answer the next batch with these words, one for each entry. */
const answer = (statuses: (string | undefined)[], more: object = {}) =>
  line.office.businesses
    .find(business => business.slug === 'carwash')
    ?.answers.unshift({
      path: '/sync/batch',
      run: ({ entries }: { entries: { client_uuid: string }[] }) => ({
        results: entries.flatMap(({ client_uuid }, i) =>
          statuses[i] ? [{ client_uuid, status: statuses[i], ...more }] : [],
        ),
      }),
    });

it('keeps the reference that an entry was sent with, and counts it once', async () => {
  enqueue({ ...wash, client_uuid: 'ours' });
  await flushQueue();
  enqueue({ ...wash, client_uuid: 'ours' });
  expect(await flushQueue()).toEqual({ synced: 1, rejected: 0, remaining: 0 });
  expect(getLastSync()).toMatch(/^\d{4}-.*Z$/);
});

it('sorts what the server says of each entry', async () => {
  for (let i = 0; i < 5; i++) enqueue(wash);
  answer(['accepted', 'duplicate', 'rejected', 'later', undefined]);
  expect(await flushQueue()).toEqual({ synced: 2, rejected: 1, remaining: 2 });
  expect(getRejected()).toMatchObject([{ ...wash, reason: 'Unknown error' }]);
});

it('keeps everything when the call fails or answers something else', async () => {
  enqueue(wash);
  for (const trouble of ['offline', 'page', 'error', 'refusal', 'empty'] as const) {
    line.trouble = trouble;
    await flushQueue();
    expect([trouble, getQueue().length]).toEqual([trouble, 1]);
  }
});

it('never brings a wash to another business', async () => {
  enqueue(wash);
  signIn(line, 'mall');
  expect(getQueue()).toEqual([]);
  await flushQueue();
  signIn(line, 'carwash');
  expect(getQueue()).toHaveLength(1);
  await flushQueue();
  const [sent, ...others] = line.to('/sync/batch');
  expect(others).toEqual([]);
  expect(JSON.stringify(sent)).not.toContain('carwash');
});

it('sends a refused wash again as the work of somebody else', async () => {
  enqueue({ ...wash, attendant_id: 99 });
  await flushQueue();
  const [refused] = getRejected();
  expect(refused?.reason).toBe('No such attendant');
  requeueRejected(refused?.client_uuid ?? '', 4);
  expect(getRejected()).toEqual([]);
  expect(getQueue()).toMatchObject([{ ...wash, attendant_id: 4, business: session.tenant }]);
  expect(await flushQueue()).toMatchObject({ synced: 1 });
});

it('says so when the device has no room, and loses nothing', () => {
  enqueue(wash);
  room = 10;
  expect(() => enqueue(wash)).toThrow('no room left');
  expect(getQueue()).toHaveLength(1);
});

it('keeps an entry while it is being sent, and sends it also when there is no room', async () => {
  const entry = { ...wash, client_uuid: 'ours' };
  const send = async () => getQueue().length;
  expect(await sendKept(entry, send)).toBe(1);
  expect(getQueue()).toEqual([]);
  room = 10;
  expect(await sendKept(entry, send)).toBe(0);
});

it('lists a refused entry once, however many batches brought it', async () => {
  enqueue({ ...wash, attendant_id: 99 });
  await Promise.all([flushQueue(), flushQueue()]);
  expect(getRejected()).toHaveLength(1);
});

it('warns from the 48th hour on', () => {
  enqueue(wash);
  const [entry] = getQueue();
  const aged = (hours: number) =>
    [{ ...entry, queued_at: new Date(Date.now() - hours * 3_600_000).toISOString() }] as never;
  expect([shouldNag(aged(47.9)), shouldNag(aged(48)), shouldNag([])]).toEqual([false, true, false]);
});

it('takes one more entry at once when 5,000 wait', () => {
  const many = Array.from({ length: 5000 }, (_, i) => ({
    ...wash,
    client_uuid: `00000000-0000-4000-8000-${String(i).padStart(12, '0')}`,
    queued_at: new Date().toISOString(),
  }));
  store.set('pelivox_offline_queue', JSON.stringify(many));
  const start = performance.now();
  enqueue(wash);
  expect(performance.now() - start).toBeLessThan(50);
  expect(getQueue()).toHaveLength(5001);
});
