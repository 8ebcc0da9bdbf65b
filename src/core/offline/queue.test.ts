/*
 * Runs the outbox against a simulated server line and checks which entries leave the device, under
 * which reference, and what stays behind. Each test starts on a new line signed in as the car
 * wash, lets entries wait through `record`, flushes, then compares the returned counts with the
 * two lists and with what the line received. Washes travel together to the batch path, while
 * entries with another path go out one by one. The signed-in session and the store are shared
 * state, so the order of sign-in, recording and flushing matters within a test.
 */
import { session } from '../../api/client';
import { addDays, today } from '../../kit/format';
import { uuid } from '../../kit/reference';
import { connect, signIn, type TestLine } from '../../testing/line';
import {
  flushQueue,
  getLastSync,
  getQueue,
  getRejected,
  keep,
  MAY_BE_THERE,
  type Queued,
  requeueRejected,
  shouldNag,
  whyLook,
} from './queue';
import { store } from './store';
import { takeOver } from './takeOver';

let line: TestLine;
beforeEach(() => {
  line = connect();
  signIn(line, 'carwash');
});

let count = 0;
const wash = { plate: 'KDA 001A', service_id: 1, attendant_id: 3, payment_status: 'paid' };

/** Lets a wash of the signed-in business wait. */
function record(params: object = {}, more: object = {}) {
  // Entries are sorted by `queued_at`, so the growing count keeps several made in the same
  // millisecond in the order of recording.
  count += 1;
  keep({
    client_uuid: uuid(),
    queued_at: new Date(Date.now() + count).toISOString(),
    path: '/carwash/record',
    business: session.tenant ?? '',
    title: 'KDA 001A',
    params: { ...wash, ...params },
    field: 'client_uuid',
    ...more,
  });
}

/** Lets the server answer the next batch with these words, one for each entry. */
const answer = (statuses: (string | undefined)[]) =>
  line.business('carwash').answers.unshift({
    path: '/sync/batch',
    // An undefined status leaves its entry out of the results altogether, which is a different
    // case from an unfamiliar status such as 'later'.
    run: ({ entries }: { entries: { client_uuid: string }[] }) => ({
      results: entries.flatMap(({ client_uuid }, i) =>
        statuses[i] ? [{ client_uuid, status: statuses[i] }] : [],
      ),
    }),
  });

it('sorts what the server says of each entry', async () => {
  for (let i = 0; i < 5; i++) record();
  // Accepted and duplicate both mean that the server has it, so two are synced. 'later' and the
  // missing answer change nothing, so two remain. The rejection brings no reason, and `refuse`
  // fills in 'Unknown error'.
  answer(['accepted', 'duplicate', 'rejected', 'later', undefined]);
  expect(await flushQueue()).toEqual({ synced: 2, rejected: 1, remaining: 2 });
  expect(getRejected()).toMatchObject([{ params: wash, reason: 'Unknown error' }]);
  expect(getLastSync()).toMatch(/^\d{4}-.*Z$/);
});

it('keeps everything when the call fails, and nothing when it says no more than yes', async () => {
  record();
  // A batch call that throws ends the flush before a single entry is sorted, so the wash stays in
  // its place through all four troubles.
  for (const trouble of ['offline', 'page', 'error', 'refusal'] as const) {
    line.trouble = trouble;
    await flushQueue();
    expect([trouble, getQueue().length]).toEqual([trouble, 1]);
  }
  // An answer without a results list counts as accepted for the whole batch.
  line.trouble = 'empty';
  expect(await flushQueue()).toMatchObject({ synced: 1, remaining: 0 });
});

describe('what is no wash, and counts again when it is repeated', () => {
  const path = '/carwash/note';
  beforeEach(() => {
    line.business('carwash').answers.push({ path, run: () => null });
    // The undefined `field` overrides the one that `record` sets. Such an entry gets no reference
    // added to its params, and `deliver` marks it unsure while it is out.
    record({}, { path, field: undefined });
  });

  it('goes out as its form would send it, once there is a network', async () => {
    line.trouble = 'offline';
    // One remaining also proves that the entry isn't left marked unsure: `getQueue` leaves out
    // whatever needs a look.
    expect(await flushQueue()).toMatchObject({ remaining: 1 });
    line.trouble = undefined;
    expect(await flushQueue()).toMatchObject({ synced: 1 });
    expect(line.to(path)).toEqual([wash]);
  });

  it('waits for somebody to look when no answer comes, and goes again when they say so', async () => {
    // The line receives the call but gives no answer, so the unsure mark written before sending
    // stays. The next flush therefore counts zero everywhere, and the entry is on the other list.
    line.deaf = true;
    await flushQueue();
    line.deaf = false;
    expect(await flushQueue()).toEqual({ synced: 0, rejected: 0, remaining: 0 });
    const [entry] = getRejected();
    expect(entry && whyLook(entry)).toBe(MAY_BE_THERE);
    // Requeueing clears the unsure mark and sets `isMeant`, so `whyLook` lets it through. It goes
    // out a second time, hence two calls on the line.
    requeueRejected(entry as Queued);
    expect(await flushQueue()).toMatchObject({ synced: 1 });
    expect(line.to(path)).toHaveLength(2);
  });

  it('waits for somebody to look where it would count for another person, or another day', async () => {
    await flushQueue();
    line.sent = [];
    const queued_at = new Date(Date.now() - 86_400_000).toISOString();
    const day = today();
    // Of these four, two go out: the first was recorded by the signed-in user, and the last
    // carries yesterday's date in its params, so sending it late doesn't change its day. The other
    // two would count for the wrong person or day.
    record({}, { path, field: undefined, by: { id: 1 } });
    record({}, { path, field: undefined, by: { id: 3, name: 'Amina' } });
    record({}, { path, field: undefined, queued_at });
    record({ date: addDays(day, -1) }, { path, field: undefined, queued_at });
    await flushQueue();
    expect(line.to(path)).toHaveLength(2);
    // The list runs by `queued_at`, so yesterday's entry stands before Amina's although it was
    // recorded after hers.
    expect(getRejected().map(whyLook)).toEqual([
      'It was recorded on Fri 1 Jan. Sent now, it counts for today.',
      'Amina recorded it. Sent now, it counts as yours.',
    ]);
    // Once user 3 is signed in, Amina's entry is her own and needs no look. Yesterday's still
    // does, until requeueing marks it as meant.
    signIn(line, 'carwash', 3);
    expect(await flushQueue()).toMatchObject({ synced: 1 });
    for (const entry of getRejected()) requeueRejected(entry);
    expect(await flushQueue()).toMatchObject({ synced: 1, remaining: 0 });
  });

  it('waits on when the server itself has failed', async () => {
    // A failing server did answer, so the call isn't lost: `deliver` writes the entry back without
    // the unsure mark, and it stays in the queue.
    line.trouble = 'error';
    expect(await flushQueue()).toMatchObject({ remaining: 1 });
  });
});

it('sends many in batches, and goes on where the network broke off', async () => {
  for (let i = 0; i < 60; i++) record();
  // The first batch of 25 goes out unanswered and ends that flush. The next one starts again with
  // the same 25, then sends 25 and 10, so the line sees four batches for 60 entries.
  line.deaf = true;
  expect(await flushQueue()).toEqual({ synced: 0, rejected: 0, remaining: 60 });
  line.deaf = false;
  expect(await flushQueue()).toEqual({ synced: 60, rejected: 0, remaining: 0 });
  const sizes = line.to('/sync/batch').map(({ entries }) => (entries as object[]).length);
  expect(sizes).toEqual([25, 25, 25, 10]);
});

it('never brings a wash to another business', async () => {
  record();
  // The business is part of each entry's place in the store, so another sign-in neither lists nor
  // sends it, and it is found again on return.
  signIn(line, 'mall');
  expect(getQueue()).toEqual([]);
  await flushQueue();
  expect(line.to('/sync/batch')).toEqual([]);
  signIn(line, 'carwash');
  expect(await flushQueue()).toMatchObject({ synced: 1 });
});

it('says when it happened', async () => {
  // A wash is exempt from the question about another day, because its `queued_at` travels with it
  // in the batch.
  const yesterday = new Date(Date.now() - 86_400_000).toISOString();
  record({ plate: 'KDY 1Y' }, { queued_at: yesterday });
  expect(await flushQueue()).toMatchObject({ synced: 1 });
  expect(line.to('/sync/batch')[0]?.entries).toMatchObject([
    { ...wash, plate: 'KDY 1Y', queued_at: yesterday },
  ]);
});

it('counts a refused entry once, in however many tabs it is put right', async () => {
  record({ attendant_id: 99 });
  await flushQueue();
  const [refused] = getRejected();
  if (!refused) throw new Error('Nothing was refused');
  expect(refused.reason).toBe('No such attendant');
  // The same refused object is requeued twice, as two tabs holding it would do. Both use the
  // reference that `refusedAs` gave it, so the second and third batch carry the same one,
  // different from the first.
  for (const attendant_id of [4, 3]) {
    requeueRejected(refused, { attendant_id });
    expect(getRejected()).toEqual([]);
    expect(await flushQueue()).toMatchObject({ synced: 1 });
  }
  const [first, second, third] = line
    .to('/sync/batch')
    .map(({ entries }) => (entries as { client_uuid: string }[])[0]?.client_uuid);
  expect(second).not.toBe(first);
  expect(third).toBe(second);
});

it('lets a refused list go again with the moment that its reference ends with', async () => {
  signIn(line, 'labour', 2);
  const date = today();
  // The final 9 is the edge case: `refusedAs` turns it into 0 without a carry, so the reference
  // keeps its length and still ends with a moment in digits.
  const sync_ref = `2-${date}-${String(Date.now()).slice(0, -1)}9`;
  const list = { site_id: 2, date, shift: 'full', entries: [{ worker_id: 99, status: 'late' }] };
  record(list, { client_uuid: sync_ref, path: '/labour/attendance/mark', field: 'sync_ref' });
  await flushQueue();
  requeueRejected(getRejected()[0] as Queued, { entries: [] });
  expect(await flushQueue()).toMatchObject({ synced: 1 });
});

it('takes over what an older version left, each under its business', async () => {
  const at = '2027-01-31T09:15:00.000Z';
  const old = { ...wash, queued_at: at, business: 'carwash' };
  const sale = {
    client_ref: 'sale-1801386900000-9f3a',
    lines: [{ product_id: 4, name: 'Bread', quantity: 2, unit_price: 70 }],
    payments: [{ method: 'cash', amount: 140 }],
  };
  // The entry without a business falls to the signed-in one, so a1 and a2 both wait for the car
  // wash.
  store.pelivox_offline_queue = JSON.stringify([
    { ...old, client_uuid: 'a1' },
    { ...old, client_uuid: 'a2', business: undefined },
  ]);
  store.pelivox_rejected = JSON.stringify([{ ...old, client_uuid: 'a3', reason: 'No such staff' }]);
  // The first sale gets its time from the 13 digits in its reference and its title from 2 × 70.
  // The second has no business and is left out.
  store.pelivox_unsaved_sales = JSON.stringify([
    { sale, business: 'merchant' },
    { sale: { ...sale, client_ref: 'sale-1801386900000-0001' } },
  ]);
  takeOver();
  expect(Object.keys(store).filter(key => !key.startsWith('pelivox_waits'))).toEqual([]);
  expect(getRejected()).toMatchObject([{ params: wash, reason: 'No such staff' }]);
  expect(await flushQueue()).toMatchObject({ synced: 2, remaining: 0 });
  signIn(line, 'merchant');
  // This sale was never refused. It is listed because it was recorded on another day and its
  // params don't name that day, so it needs requeueing before it goes.
  const [waits] = getRejected();
  expect(waits).toMatchObject({ title: 'KSh 140', queued_at: at });
  if (waits) requeueRejected(waits);
  expect(await flushQueue()).toMatchObject({ synced: 1 });
  expect(line.to('/merchant/sale')).toEqual([sale]);
});

it('warns from the 48th hour on', () => {
  // Only `queued_at` is read from an entry, so nothing else is filled in. The limit is inclusive:
  // 47.9 hours is too early, 48 is enough, and an empty queue doesn't warn.
  const aged = (hours: number) =>
    [{ queued_at: new Date(Date.now() - hours * 3_600_000).toISOString() }] as never;
  expect([shouldNag(aged(47.9)), shouldNag(aged(48)), shouldNag([])]).toEqual([false, true, false]);
});
