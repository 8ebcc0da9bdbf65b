/*
 * Drives the community screens through a test line and checks three things: what was sent, what
 * the screen says, and what the directory holds afterwards. Each test starts as the merchant
 * business with a working code; tests about the code or the demo then clear or replace it. Lost or
 * odd answers are made by wrapping global.fetch around the real send, or by setting line.deaf for
 * a while. The table at the end needs no screen and pins the rounding of the money helpers.
 */
import { screen } from '@testing-library/react-native';
import { restoreSystemBrightnessAsync, setBrightnessAsync } from 'expo-brightness';
import { COMMUNITY_CODE } from '../../../../backoffice/community';
import { session } from '../../../api/client';
import { connect, NO_NETWORK } from '../../../testing/line';
import { openScreen, press, type } from '../../../testing/screen';
import { walk } from '../../../testing/walk';
import { app } from './app';
import { communityItemArchive, communityItems, communityOffers, communityWallet } from './calls';
import { keepCode } from './code';
import { diamondsForLocal, fmtDiamondWorth, fmtLocalFromUSD, wholeLocalFromUSD } from './format';
import { screens } from './screens';

// Jest lifts this call above the imports, so the screens load the fakes. The 0.4 stands for the
// brightness before the counter code was opened, and the brightness test expects it back.
jest.mock('expo-brightness', () => ({
  getBrightnessAsync: jest.fn(async () => 0.4),
  setBrightnessAsync: jest.fn(async () => {}),
  restoreSystemBrightnessAsync: jest.fn(async () => {}),
}));

const open = (key: string, options = {}) => openScreen('merchant', app.screens, key, options);

// The tenant is set first because keepCode, called without an owner, files the code under whatever
// business() gives at that moment.
beforeEach(() => {
  session.tenant = 'merchant';
  keepCode(COMMUNITY_CODE);
});

walk('merchant', screens);

describe('a withdrawal', () => {
  const WITHDRAW = '/community/m/wallet/withdraw';
  /** In dollars, beside the 1.55 that had left the wallet before. */
  const paidOut = async () =>
    Number(((await communityWallet()).total_withdrawn_usd - 1.55).toFixed(2));

  /** The directory pays, and the app never hears of it. Meanwhile some dollars are refunded. */
  const loseAnswer = (refunded: number) => {
    // The wrapper still sends through the fetch it replaces, so the withdrawal reaches the
    // directory and only the answer is tampered with.
    const send = global.fetch;
    global.fetch = async (url, init) => {
      const answer = await send(url, init);
      // Thrown after the send, not before it: the money has left although the app sees a network
      // failure.
      if (String(url).endsWith('/withdraw')) throw new Error(NO_NETWORK);
      if (!String(url).endsWith('/wallet')) return answer;
      const { result } = JSON.parse(await answer.text());
      // A refund raises the balance and the accrued total but not the withdrawn total. With 1
      // dollar refunded and 1 withdrawn the balance ends where it began, so the balance alone
      // can't tell whether the payment went through.
      result.balance_usd += refunded;
      result.total_accrued_usd += refunded;
      return { ...answer, text: async () => JSON.stringify({ result }) };
    };
  };

  it('is sent in dollars, to the number on the screen, and leaves the balance', async () => {
    const { line } = await open('community-wallet');
    const { balance_usd } = await communityWallet();
    await type(line, 'Amount (KSh)', '130');
    await press(line, 'Withdraw KSh 130');
    // 130 shillings at 130 to the dollar are sent as an amount of 1.
    expect(line.to(WITHDRAW)).toEqual([{ amount: 1, phone: '+254 700 000 001' }]);
    screen.getByText('130 KES is on its way to +254 700 000 001.');
    expect((await communityWallet()).balance_usd).toBeCloseTo(balance_usd - 1);
  });

  it.each([0, 1])(
    'is never paid twice when its answer got lost, with $%d refunded',
    async refunded => {
      const { line } = await open('community-wallet');
      await type(line, 'Amount (KSh)', '130');
      loseAnswer(refunded);
      await press(line, 'Withdraw KSh 130');
      screen.getByText('130 KES is on its way to +254 700 000 001.');
      // The second press comes after the success message and must not pay again, so the withdrawn
      // total stays at 1 dollar.
      await press(line, 'Withdraw');
      expect(await paidOut()).toBe(1);
    },
  );

  it('is never paid twice when the network went with the answer', async () => {
    const { line } = await open('community-wallet');
    await type(line, 'Amount (KSh)', '130');
    // While the line is deaf the wallet can't be read either, so the first press ends without
    // knowing whether the money left. The next press has to settle that before anything is paid
    // again.
    line.deaf = true;
    await press(line, 'Withdraw KSh 130');
    line.deaf = false;
    await press(line, 'Withdraw KSh 130');
    await press(line, 'Not yet');
    screen.getByText('130 KES is on its way to +254 700 000 001.');
    await press(line, 'Withdraw');
    expect(await paidOut()).toBe(1);
  });

  it('of more than the balance is refused, and the amount stays', async () => {
    const { line } = await open('community-wallet');
    // The grouped "5,000" is read as 5000 for the button, about 38 dollars, while the field keeps
    // the text as it was typed.
    await type(line, 'Amount (KSh)', '5,000');
    await press(line, 'Withdraw KSh 5000');
    screen.getByText('That is more than your wallet balance.');
    screen.getByDisplayValue('5,000');
    expect(await paidOut()).toBe(0);
  });
});

describe('an offer', () => {
  // At 1.30 shillings a diamond, 80 and 30 diamonds are worth 104 and 39 shillings, which is 1.6
  // and 0.6 times the 65, and both pass. One diamond further out, at 81 (105.3) and 29 (37.7), the
  // warning appears.
  it.each([
    ['80', undefined],
    ['81', /81 diamonds are worth about 105 KES, .* KSh 65. That is more expensive/],
    ['30', undefined],
    ['29', /29 diamonds are worth about 38 KES, .* KSh 65. That is cheaper/],
  ])('of KSh 65 for %s diamonds is checked against the rate, and saved', async (cost, warning) => {
    const { line } = await open('v1m-offer');
    await press(line, 'Beef pilau');
    await type(line, 'How much off? (KSh)', '65');
    await type(line, 'How many diamonds does it cost?', cost);
    if (warning) screen.getByText(warning);
    else expect(screen.queryByText('Check these two numbers')).toBeNull();
    // The warning does not block: the offers at 81 and 29 diamonds must go live as well.
    await press(line, 'Make it live');
    const { offers } = await communityOffers();
    expect(offers.at(-1)).toMatchObject({ item_id: 22, diamond_cost: Number(cost), state: 'live' });
  });

  it('that is edited never becomes a second one', async () => {
    const { line } = await open('v1m-offers');
    await press(line, 'Chicken and chips');
    await type(line, 'How much off? (KSh)', '78');
    // The suggestion comes from the rate: 78 / 1.3 is 60 diamonds.
    await press(line, "Use 60 diamonds — that is about KSh 78 at today's rate");
    await press(line, 'Save offer');
    screen.getByText(/^This part is not ready yet\./);
    expect((await communityOffers()).offers).toHaveLength(3);
  });

  it('is checked against the rate also when its item is no longer sold', async () => {
    const { line } = await open('v1m-offers');
    // Archived behind the screen's back, after the list was opened. The offer then has no item on
    // sale and shows no preview, yet 500 diamonds, worth 650 shillings, must still raise the
    // warning.
    await communityItemArchive({ item_id: 21 });
    await press(line, 'Chicken and chips');
    await type(line, 'How many diamonds does it cost?', '500');
    screen.getByText('Check these two numbers');
    expect(screen.queryByText('What the member sees')).toBeNull();
  });

  it('does not go again after a lost answer before the person has been told to look', async () => {
    const { line } = await open('v1m-offer');
    // 26 shillings are exactly 20 diamonds, so no rate warning mixes into this test.
    await type(line, 'How much off? (KSh)', '26');
    await type(line, 'How many diamonds does it cost?', '20');
    line.deaf = true;
    await press(line, 'Make it live');
    line.deaf = false;
    await press(line, 'Make it live');
    screen.getByText('Send it again?');
    // The single create is the one from the deaf press; the second press only brought up the
    // question.
    expect(line.to('/community/m/offers').filter(sent => sent.action === 'create')).toHaveLength(1);
  });
});

it('takes a directory at its word that says nothing after a write, or null for an empty list', async () => {
  const { line } = await open('v1m-catalogue');
  const send = global.fetch;
  global.fetch = async (url, init) => {
    const answer = await send(url, init);
    const [body] = [await answer.text()];
    // The request body tells the write from the reads: the archive call gets a null result, and in
    // other answers a list of offers becomes null.
    const text = String(init?.body).includes('archive')
      ? '{"result":null}'
      : body.replace(/"offers":\[.*\]/, '"offers":null');
    return { ...answer, text: async () => text };
  };
  await press(line, 'Beef pilau');
  await press(line, 'Archive this item');
  await press(line, 'Archive');
  screen.getByText('Archived (2)');
  expect((await communityItems()).items[1]?.active).toBe(false);
});

describe('the community code', () => {
  it('is asked for, checked and kept for this business alone', async () => {
    // An empty code counts as looked up, so the form appears at once instead of the waiting state.
    keepCode();
    const { line } = await open('community-wallet');
    await type(line, 'Enter your community code', 'wrong');
    await press(line, 'Connect');
    screen.getByText('That code was not accepted. Check it with your Pelivox agent.');
    // The spaces around the code check that it is trimmed before it is sent.
    await type(line, 'Enter your community code', ` ${COMMUNITY_CODE} `);
    await press(line, 'Connect');
    screen.getByText('Available to withdraw');
    // The same line is used for another business. Codes are held by owner, so the merchant's code
    // must not open this one.
    await openScreen('laundry', app.screens, 'community-wallet', { line });
    screen.getByText('Enter your community code');
  });

  it('is forgotten when the directory refuses it, and only then', async () => {
    const line = connect();
    keepCode('old');
    // This call leaves with the old code, and its refusal arrives after the new code was kept.
    // That late refusal must not wipe the new code, which the next successful call proves.
    const late = communityWallet();
    keepCode(COMMUNITY_CODE);
    await expect(late).rejects.toThrow('This business is not connected');
    await communityWallet();
    keepCode('old');
    await open('community-wallet', { line });
    screen.getByText('Enter your community code');
  });
});

it('shows sample records in the demo, and sends nothing', async () => {
  keepCode();
  // The demo is switched on by the query in the address. The code was emptied first, so the
  // records shown can't depend on a connection.
  Object.assign(window, { location: { search: '?v1=1&demo=1' } });
  const { line } = await open('community-redemptions');
  screen.getByText('Sample data: these are not your figures.');
  await press(line, 'I gave this discount');
  screen.getByText('Nothing waiting. Every redemption has been given.');
  await open('community-wallet', { line });
  await type(line, 'Amount (KSh)', '195');
  await press(line, 'Withdraw KSh 195');
  screen.getByText('Pending');
  // Takes the address away again, because window is shared by the tests of this file.
  Object.assign(window, { location: undefined });
  expect(line.sent.filter(({ path }) => path.startsWith('/community'))).toEqual([]);
});

it('shows the counter code on a bright screen, and gives the brightness back', async () => {
  const { line } = await open('community-qr');
  expect(setBrightnessAsync).toHaveBeenLastCalledWith(1);
  // Leaving the screen is what gives the brightness back.
  await press(line, 'See your redemptions');
  expect(setBrightnessAsync).toHaveBeenLastCalledWith(0.4);
  expect(restoreSystemBrightnessAsync).toHaveBeenCalled();
});

const amounts = { diamondsForLocal, fmtDiamondWorth, fmtLocalFromUSD, wholeLocalFromUSD };
it.each([
  ['fmtDiamondWorth', 5, '6.50 KES'],
  ['fmtDiamondWorth', 769, '1,000 KES'],
  ['fmtLocalFromUSD', 1.5, '195 KES'],
  ['fmtLocalFromUSD', 1.55, '202 KES'],
  ['wholeLocalFromUSD', 1.504, 195],
  ['wholeLocalFromUSD', 2.3, 299],
  ['diamondsForLocal', 143, 110],
  ['diamondsForLocal', 50, 39],
] as const)('%s turns %d into %s', (name, amount, result) => {
  expect(amounts[name](amount)).toBe(result);
});
