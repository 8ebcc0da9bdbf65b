/*
 * Drives the container screens as a person at the counter would and then checks three things: the
 * text shown, the requests sent, and what the server calls answer afterwards. A test that opens a
 * screen without a `line` begins with the same customers and stock, while passing the `line` on
 * continues from the movements already made. After steps that move containers or money,
 * expectAgreement compares the totals of several calls. Most tests lean on the 20L Jerrycan, with
 * a deposit of KSh 250.
 */
import { screen } from '@testing-library/react-native';
import { hold } from '../../testing/line';
import { openScreen, press, settle, type, wait } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  containerBoard,
  containerCustomer,
  containerDashboard,
  containerDeposits,
  containerLiability,
  containerOut,
  containerProfit,
  containerReconciliation,
} from './calls';
import { screens } from './screens';

walk('container', screens);

const open = (key: string, options = {}) => openScreen('container', screens, key, options);

/**
 * Reads the customer afresh from the server call, so balances are checked apart from what a screen
 * shows.
 */
const customer = async (customer_id: number) => (await containerCustomer({ customer_id })).customer;

/** Every place that says how many are where, and how much deposit is held, says the same. */
async function expectAgreement() {
  const [{ board }, { board: owned, by_type }] = [
    await containerBoard(),
    await containerReconciliation(),
  ];
  const dashboard = await containerDashboard();
  const out = await containerOut();
  const liability = await containerLiability();
  expect(board).toEqual(owned);
  expect(board).toEqual(dashboard.board);
  // Nothing may vanish: a container that leaves one place has to be counted in another.
  expect(board?.total_owned).toBe(
    (board?.at_depot ?? 0) + (board?.out_customers ?? 0) + (board?.lost ?? 0),
  );
  expect(by_type.reduce((total, type) => total + type.out, 0)).toBe(board?.out_customers);
  // The count out is reached in three ways, by type, by customer and as a stated total, so a
  // movement booked in just one of them fails here.
  const held = out.customers.reduce((total, one) => total + one.containers_held, 0);
  expect([held, out.totals?.total_held]).toEqual([board?.out_customers, board?.out_customers]);
  expect(out.totals?.total_deposit).toBe(liability.total_liability);
  expect(dashboard.alerts?.total_deposit_liability).toBe(liability.total_liability);
}

// Grace starts with 3 containers and KSh 750. Two more at 250 make 5 and KSh 1,250, and returning
// all 5 brings both to 0.
it('lends against a deposit, and pays the same deposit back once', async () => {
  const { line } = await open('ct-issue');
  await expectAgreement();
  // Taken before the first movement, because the day may already have deposits; the end of the
  // test compares against it.
  const before = await containerDeposits();
  await press(line, 'Grace Achieng');
  await press(line, '20L Jerrycan, KSh 250');
  screen.getByText('Deposit: KSh 250');
  await type(line, 'Quantity', '2');
  screen.getByText('Deposit: KSh 500');
  await press(line, 'Mpesa');
  await press(line, 'Issue');
  // The whole list is compared, so a second request from the one press would fail too. The
  // reference differs from run to run, hence a pattern.
  expect(line.to('/container/issue')).toEqual([
    {
      customer_id: 3,
      type_id: 1,
      qty: 2,
      payment_method: 'mpesa',
      client_ref: expect.stringMatching(/^ct-\d+-\w+$/),
    },
  ]);
  screen.getByText('2 x 20L Jerrycan to Grace Achieng -- KSh 500 deposit');
  expect(await customer(3)).toMatchObject({ containers_held: 5, deposit_balance: 1250 });
  await expectAgreement();

  await open('ct-return', { line });
  await press(line, 'Grace Achieng (5 held)');
  await press(line, '20L Jerrycan - KSh 250');
  // One more than she holds. The refusal leaves the form filled in, so one step down gives 5
  // without choosing again.
  await type(line, 'Quantity', '6');
  await press(line, 'Return');
  screen.getByText('Grace Achieng holds 5 x 20L Jerrycan, not 6');
  await press(line, 'OK');
  await press(line, 'Quantity: one less');
  screen.getByText('Refund: KSh 1,250');
  // The answer to this first return is lost, though the return itself may have been booked. The
  // same press is then repeated, as a person would do on seeing an error.
  line.deaf = true;
  await press(line, 'Return');
  await press(line, 'OK');
  line.deaf = false;
  await press(line, 'Return');
  screen.getByText('5 x 20L Jerrycan from Grace Achieng -- KSh 1,250 refunded');
  expect(await customer(3)).toMatchObject({ containers_held: 0, deposit_balance: 0 });
  // One refund of 1250 against 500 taken in. Had the repeat been booked as well, the net would be
  // lower by another 1250.
  expect((await containerDeposits()).net).toBe(before.net + 500 - 1250);
  await expectAgreement();
});

// Daniel holds 2 containers with no deposit behind them. The refund is worked out from the type's
// price as KSh 250, but what is paid is limited to his balance of 0.
it('pays nothing back for containers on credit', async () => {
  const { line } = await open('ct-return');
  await type(line, 'Search by name or phone', 'musyoka');
  await wait(line, 450);
  await press(line, 'Daniel Musyoka (2 held)');
  await press(line, '20L Jerrycan - KSh 250');
  screen.getByText('Refund: KSh 250');
  screen.getByText('Only KSh 0 is held for Daniel Musyoka');
  await press(line, 'Return');
  screen.getByText('1 x 20L Jerrycan from Daniel Musyoka -- KSh 0 refunded');
});

// The counterpart to the repeated request above: two equal returns that were both meant have to
// count as two. Grace goes from 3 held to 2, and then to 1.
it('takes the same back twice on one day without a question', async () => {
  const { line } = await open('ct-return');
  for (const left of [2, 1]) {
    await press(line, `Grace Achieng (${left + 1} held)`);
    await press(line, '20L Jerrycan - KSh 250');
    await press(line, 'Return');
    screen.getByText('1 x 20L Jerrycan from Grace Achieng -- KSh 250 refunded');
    expect(await customer(3)).toMatchObject({ containers_held: left });
  }
});

// The first answer arrives while the form is already filled in for another customer. If it cleared
// the form, the second request would be missing or carry the wrong values.
it('leaves alone what is entered for the next one when an answer comes late', async () => {
  const { line } = await open('ct-issue');
  const fill = async (name: string) => {
    await press(line, name);
    await press(line, '20L Jerrycan, KSh 250');
    await type(line, 'Quantity', '2');
    await press(line, 'Mpesa');
  };
  await fill('Kibanda Hotel');
  // Keeps back the answer to the next press until `answer()` is called.
  const answer = hold(line);
  await press(line, 'Issue');
  // Ends the holding for later requests; the one already held still waits.
  line.held = undefined;
  await press(line, 'Change');
  await fill('Grace Achieng');
  answer();
  await settle(line);
  await press(line, 'Issue');
  const entry = { type_id: 1, qty: 2, payment_method: 'mpesa' };
  expect(line.to('/container/issue')).toMatchObject([
    { customer_id: 2, ...entry },
    { customer_id: 3, ...entry },
  ]);
});

// 0, 100 and 2.5 send no request at all, while 20 goes through and comes to 20 x 250 = KSh 5,000.
it('issues what was typed, within what can be meant', async () => {
  const { line } = await open('ct-issue');
  await press(line, 'Grace Achieng');
  await press(line, '20L Jerrycan, KSh 250');
  for (const slip of ['0', '100', '2.5']) {
    await type(line, 'Quantity', slip);
    await press(line, 'Issue');
  }
  expect(line.to('/container/issue')).toEqual([]);
  await type(line, 'Quantity', '20');
  await press(line, 'Issue');
  screen.getByText('20 x 20L Jerrycan to Grace Achieng -- KSh 5,000 deposit');
});

// The customer's balance drops by the deposit of 250, which becomes income, and the replacement at
// 350 is a cost, so the profit falls by 100 in all.
it('keeps the deposit of what is lost, and loses what a new one costs above it', async () => {
  const { line } = await open('ct-damage');
  const { net = 0 } = await containerProfit();
  await press(line, 'Lost');
  await press(line, 'Kibanda Hotel');
  await press(line, '20L Jerrycan');
  await type(line, 'Notes (optional)', 'Fell off a lorry');
  const before = await customer(2);
  await press(line, 'Report lost');
  screen.getByText('1 x 20L Jerrycan marked as lost');
  expect(line.to('/container/damage')).toMatchObject([
    { customer_id: 2, type_id: 1, qty: 1, action: 'lost', notes: 'Fell off a lorry' },
  ]);
  expect((await customer(2))?.deposit_balance).toBe((before?.deposit_balance ?? 0) - 250);
  expect((await containerProfit()).net).toBe(net + 250 - 350);
  await expectAgreement();

  // "Lost" is not pressed again and no note is typed: the second report has to keep the kind of
  // damage but not the first one's note.
  await press(line, 'Kibanda Hotel');
  await press(line, '20L Jerrycan');
  await press(line, 'Report lost');
  expect(line.to('/container/damage')[1]).toMatchObject({ action: 'lost', notes: '' });
});

// Settling pays out the deposit and leaves the container with the customer. Hassan therefore
// leaves the list of those owed money, yet still has 1 container to return, now for nothing.
it('settles what is held and no more, and the container then brings nothing', async () => {
  const { line } = await open('ct-settle');
  await press(line, /^Hassan Ali/);
  screen.getByText('To Hassan Ali, 0700 400 207');
  await type(line, 'Amount to settle', '2,500');
  await press(line, 'Settle');
  screen.getByText('Only KSh 250 is held for Hassan Ali');
  await press(line, 'OK');
  await type(line, 'Amount to settle', '250');
  await press(line, 'Settle');
  screen.getByText('KSh 250 settled for Hassan Ali. New balance: KSh 0');
  expect(screen.queryByText('Hassan Ali')).toBeNull();
  await open('ct-return', { line });
  await press(line, 'Hassan Ali (1 held)');
  await press(line, '20L Jerrycan - KSh 250');
  screen.getByText('Only KSh 0 is held for Hassan Ali');
  await expectAgreement();
});

// Grace's 750 less 350.50 leaves 399.50, still enough for a full refund of 250, which leaves
// 149.50. The refund is not scaled down because a part was settled before.
it('pays back what the counter was told, also after a part was settled', async () => {
  const { line } = await open('ct-settle');
  await press(line, /^Grace Achieng/);
  await type(line, 'Amount to settle', '350.50');
  await press(line, 'Settle');
  await open('ct-return', { line });
  await press(line, 'Grace Achieng (3 held)');
  await press(line, '20L Jerrycan - KSh 250');
  screen.getByText('Refund: KSh 250');
  await press(line, 'Return');
  screen.getByText('1 x 20L Jerrycan from Grace Achieng -- KSh 250 refunded');
  expect(await customer(3)).toMatchObject({ containers_held: 2, deposit_balance: 149.5 });
  await expectAgreement();
});

// The name differs from the existing type just in its capitals, so the comparison has to ignore
// case.
it('adds no second type of one name, which nobody could tell apart at the counter', async () => {
  const { line } = await open('ct-types');
  await press(line, '+ Add Type');
  await type(line, 'Name *', '20l jerrycan');
  await press(line, 'Save');
  screen.getByText('There is a 20l jerrycan already');
});

// Person 3 sees neither figure, person 2 the money alone, and person 1 both.
it.each([
  [3, false, false],
  [2, true, false],
  [1, true, true],
])(
  'tells person %d of the money (%s) and of what is out (%s) as far as it is theirs',
  async (person, money, out) => {
    await open('ct', { person });
    screen.getByText('At Depot');
    // Anchored at both ends, so that a longer text containing "Out" does not count as the figure.
    expect([/^Net Deposits$/, /^Out$/].map(text => Boolean(screen.queryByText(text)))).toEqual([
      money,
      out,
    ]);
    expect(Boolean(screen.queryByText(/liability/))).toBe(out);
  },
);

it('sends only what was changed in the profile, and a rule of 0 as 0', async () => {
  const { line } = await open('ct-profile');
  await type(line, 'City / Location', 'Kibera, Nairobi');
  await type(line, 'Owner Phone', '0711 222 333');
  await press(line, 'Save Profile');
  // The two edited fields and nothing else: an untouched name sent along could overwrite a newer
  // one.
  expect(line.to('/container/settings')).toEqual([
    { save: true, city: 'Kibera, Nairobi', owner_phone: '0711 222 333' },
  ]);
  screen.getByDisplayValue('0711 222 333');
  await open('ct-rules', { line });
  await type(line, 'Day rollover hour (24h)', '0');
  await type(line, 'Aging threshold (days)', '');
  await press(line, 'Save Rules');
  // Next to last, since another request to the same path follows the save. The rules are sent as a
  // full set, unlike the profile. The blank threshold goes out as 30, while the typed 0 stays 0
  // and is not taken for an empty field.
  expect(line.to('/container/settings').at(-2)).toEqual({
    save: true,
    allow_credit_issue: true,
    max_containers_per_customer: 30,
    aging_threshold_days: 30,
    day_rollover_hour: 0,
  });
});
