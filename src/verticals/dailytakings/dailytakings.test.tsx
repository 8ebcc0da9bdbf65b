/*
 * Drives the daily takings app through its screens against a practice server, and checks both what
 * people see and what was sent. `enter` draws the whole app behind its PIN pad, while `open` goes
 * straight to one screen; handing the same `line` on keeps the records from one to the next.
 * `line.to` gives the entries sent to a path, and `trouble`, `deaf` and `hold` lose or delay calls
 * on purpose.
 */
import { screen } from '@testing-library/react-native';
import { useState } from 'react';
import { openBusiness } from '../../../backoffice/businesses';
import { type Handler, on } from '../../../backoffice/practice';
import { session } from '../../api/client';
import type { Me } from '../../api/signIn';
import { KindFrame } from '../../app/kindFrame';
import { onlyKind } from '../../app/registry';
import { Button } from '../../kit';
import { offerTyped, typedSoFar } from '../../kit/drafts/left';
import { connect, hold, signIn, type TestLine } from '../../testing/line';
import { draw, openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { dailyLogin, dailyProfile, dailyStaff } from './calls';
import { screens } from './screens';

walk('dailytakings', screens);

/**
 * `STAFF` is the PIN of the person with id 2. The person with the id `AMINA` has no constant for
 * hers; the tests type it out as 1234.
 */
const [OWNER, STAFF] = ['1111', '2222'];
const AMINA = 3;

/**
 * No key confirms the PIN: the tests expect the outcome right after the fourth digit.
 */
async function typePin(line: TestLine, pin: string) {
  for (const digit of pin) await press(line, digit);
}

/** Has the office answer a call so, whatever its records say. */
const answer = (line: TestLine, handler: Handler) =>
  line.business('dailytakings').answers.unshift(handler);

/** The phone in the shop, whose session can end and begin again. */
function Phone({ first }: { first: Me }) {
  // The button below sets a copy of `me`. React skips a render when it is given the same object,
  // so the copy is what makes this count as a new sign-in.
  const [me, setMe] = useState(first);
  const vertical = onlyKind(first.modules ?? []);
  if (!vertical) throw new Error('The business has no app of its own');
  return (
    <>
      <Button label="Sign in again" onPress={() => setMe({ ...me })} />
      <KindFrame vertical={vertical} me={me} onSignOut={() => {}} />
    </>
  );
}

/** Opens the app on the phone in the shop and types a PIN. */
async function enter(pin: string, line = connect(), business = 'dailytakings') {
  // Without a `line` the app starts on a new connection. Tests that come back as somebody else
  // pass theirs in, to find the sales and staff they changed before.
  await draw(line, <Phone first={signIn(line, business)} />);
  await typePin(line, pin);
  return line;
}

const open = (key: string, line?: TestLine) => openScreen('dailytakings', screens, key, { line });

/** The amount that stands after a label. */
const figure = (label: string) =>
  Number(new RegExp(`${label} KSh (-?[\\d,]+)`).exec(shown())?.[1]?.replace(/,/g, ''));

describe('the PIN pad', () => {
  it('shows nothing before a PIN, and each person their own screens after it', async () => {
    const line = await enter('9999');
    screen.getByText('Invalid PIN');
    // Compared as a set, because order and repeats do not matter. The point is that nothing else,
    // such as the dashboard, was asked for before a PIN was right.
    expect(new Set(line.sent.map(({ path }) => path))).toEqual(
      new Set(['/daily/staff', '/daily/login']),
    );
    await typePin(line, OWNER);
    screen.getByText('Week-on-week');
    await press(line, 'Switch');
    expect(screen.queryByText('Week-on-week')).toBeNull();
    await typePin(line, STAFF);
    screen.getByText('My Entries');
    const names = (role: string) =>
      screen.getAllByRole(role as 'tab').map(({ props }) => props.accessibilityLabel);
    // `app.ts` has five tabs, of which staff get these two.
    expect(names('tab')).toEqual(['Record', 'Mine']);
    await press(line, 'Menu');
    expect(names('link')).toEqual(['Record a sale', 'My entries', 'My shifts']);
  });

  it('is not handed over without a word about a sale that is only offered any more', async () => {
    const line = connect();
    await draw(line, <Phone first={signIn(line, 'dailytakings', AMINA)} />);
    await typePin(line, '1234');
    await press(line, 'Record');
    const sell = async (amount: string) => {
      await type(line, 'Amount (KSh)', amount);
      await press(line, 'Record Sale');
    };
    // Only sales fail from here on: `troubled` names the path that the trouble is for.
    Object.assign(line, { trouble: 'offline', troubled: '/daily/sale' });
    await sell('70');
    await press(line, 'OK');
    line.trouble = undefined;
    await sell('30');
    await press(line, 'Send it');
    screen.getByText('May have arrived: amount 70');
    // The sale of 70 may or may not have arrived, and it now waits for somebody to decide.
    // Switching has to warn about it, although the sale of 30 went through after it.
    await press(line, 'Switch');
    screen.getByText('Not everything is saved');
  });

  it('asks also whoever signed in themselves, who keep their role', async () => {
    const line = connect();
    const amina = signIn(line, 'dailytakings', AMINA);
    await draw(line, <Phone first={amina} />);
    await typePin(line, '1234');
    screen.getByText('My Entries');
    await press(line, 'Record');
    await type(line, 'Amount (KSh)', '1,250');
    await press(line, 'Record Sale');
    // Here the person signed in themselves, and the staff list is not fetched, unlike in the first
    // test.
    expect(line.sent.map(({ path }) => path)).not.toContain('/daily/staff');
    await type(line, 'Amount (KSh)', '350');
    // Carries the unsent 350 over to an app drawn anew, where it must come back once the PIN is
    // typed.
    const typed = typedSoFar();
    await draw(line, <Phone first={amina} />);
    offerTyped(typed);
    await typePin(line, '1234');
    await press(line, 'Record');
    screen.getByText(/350/);
    await enter('1234', line);
    // The total holds the 1,250 that was recorded, on top of 570 from before. The 350 was only
    // typed and must not be in it.
    expect(shown()).toMatch(/Amina Hassan .*entries today Total KSh 1,820/);

    // Person 2 signed in themselves and so keeps a role that sees Money, whereas the same PIN
    // showed only two tabs in the first test. After Switch that role must not pass to the next
    // person.
    await draw(line, <Phone first={signIn(line, 'dailytakings', 2)} />);
    await typePin(line, STAFF);
    await press(line, 'Money');
    screen.getByText('Total today');
    await press(line, 'Switch');
    await typePin(line, '1234');
    screen.getByText('My Entries');
    expect(screen.queryByText('Money')).toBeNull();
  });

  it('knows whoever signed in by PIN also where the till has another number for them', async () => {
    const line = connect();
    const supervisor = signIn(line, 'dailytakings', 2);
    // The till now knows the signed-in person as 52 instead of 2. `session` is shared beyond this
    // test, which is why it is set back at the end.
    session.byPin = 52;
    await draw(line, <Phone first={supervisor} />);
    await typePin(line, STAFF);
    screen.getByText('Money');
    session.byPin = undefined;
  });

  it('asks again after a new sign-in, and keeps the sale that was being typed', async () => {
    const line = await enter(STAFF);
    await press(line, 'Record');
    await type(line, 'Amount (KSh)', '350');
    await press(line, 'Sign in again');
    screen.getByText('Enter your PIN');
    expect(screen.queryByLabelText('Record Sale')).toBeNull();
    await typePin(line, STAFF);
    screen.getByDisplayValue('350');
    // One login on entering and one after the new sign-in: the PIN really was checked again, not
    // remembered.
    expect(line.to('/daily/login')).toHaveLength(2);
  });

  it('lets the owner of a new business choose a PIN, typed twice', async () => {
    const line = connect();
    const plan = { slug: 'kiosk', name: 'Kiosk', location: 'Thika', kinds: ['daily_takings'] };
    line.office.businesses.push(openBusiness({ ...plan, ownerPhone: '0711 000 777' }));
    // The owner of a business just opened has no PIN, so the first one typed is a choice and is
    // asked for again. After two that differ the choice starts over, hence 0123 twice more. Its
    // leading zero would be lost if a PIN were kept as a number.
    await enter('0123', line, 'kiosk');
    screen.getByText('Type the same PIN once more');
    await typePin(line, '0124');
    screen.getByText('The two PINs are not the same. Try again.');
    await typePin(line, '0123');
    await typePin(line, '0123');
    screen.getByText('Week-on-week');
    await press(line, 'Switch');
    screen.getByText('Enter your PIN');
    await typePin(line, '0123');
    screen.getByText('Week-on-week');
  });

  it('lets nobody choose a PIN for the owner while others have one', async () => {
    const line = connect();
    // The owner has no PIN here, but somebody else does. Typing 1234 must therefore log that
    // person in, not begin a choice of PIN for the owner.
    const staff = [
      { id: 1, name: 'Wanjiku Kamau', role: 'owner', pin_set: false, active: true },
      { id: AMINA, name: 'Amina Hassan', role: 'staff', pin_set: true, active: true },
    ];
    answer(
      line,
      on(dailyStaff, () => ({ staff })),
    );
    await enter('1234', line);
    screen.getByText('My Entries');
  });

  // Nothing but the exact role may open more screens: a missing role, a capital letter or an
  // unknown word all end at the staff view. The answer to the login is replaced, so the PIN typed
  // has no say in it.
  it.each([undefined, 'Owner', 'manager'])('takes the role %s for staff', async role => {
    const line = connect();
    answer(
      line,
      on(dailyLogin, () => ({ user_id: 3, user_name: 'Amina Hassan', role })),
    );
    await enter(OWNER, line);
    screen.getByText('My Entries');
    expect(screen.queryByText('Money')).toBeNull();
  });
});

describe('a sale', () => {
  it('is credited to the person at the till, commas and all', async () => {
    const line = await enter(STAFF);
    expect(shown()).toMatch(/My Entries 2 entries today/);
    await press(line, 'Record');
    await type(line, 'Amount (KSh)', '1,000');
    await press(line, 'M-Pesa');
    await press(line, 'Drinks');
    await press(line, 'Record Sale');
    // The comma is gone and the amount is a number. The test never typed the `uuid`; `dailySell`
    // has it as its reference.
    expect(line.to('/daily/sale')).toEqual([
      { amount: 1000, method: 'mpesa', category_id: 3, uuid: expect.stringMatching(/^dt-\d+-/) },
    ]);
    screen.getByText('Sale recorded!');
    screen.getByText('KSh 1,000');
    // After a sale the way of paying stays for the next one, while the category goes back to None.
    expect(screen.getByLabelText('M-Pesa')).toBeChecked();
    expect(screen.getByLabelText('None')).toBeChecked();
    await press(line, 'Mine');
    expect(shown()).toMatch(/3 entries today .* KSh 1,000 Drinks/);
  });

  // '1,00' is refused although '1,000' passes in the test above: a comma has to set off three
  // digits.
  it.each(['', '0', '12.75', '-50', '1,00'])('of "%s" is never sent', async amount => {
    const { line } = await open('record');
    await type(line, 'Amount (KSh)', amount);
    await press(line, 'Record Sale');
    screen.getByText('Enter a valid amount');
    expect(line.to('/daily/sale')).toEqual([]);
  });

  it('is never sent without the way it was paid', async () => {
    const { line } = await open('today');
    // Changes the profile without its screen. An update needs the whole profile, so it is read
    // first and only `allow_card` is replaced.
    const profile = await dailyProfile({ action: 'get' });
    await dailyProfile({ action: 'update', ...profile, allow_card: true });
    await open('record', line);
    await type(line, 'Amount (KSh)', '500');
    await press(line, 'Card');
    await press(line, 'Menu');
    await press(line, 'My entries');
    // The form comes back while the line is down. Card was picked before, but the sale must now
    // ask how it was paid instead of going out.
    line.trouble = 'offline';
    await press(line, '← Back');
    line.trouble = undefined;
    await press(line, 'Record Sale');
    screen.getByText('How was it paid?');
    expect(line.to('/daily/sale')).toEqual([]);
  });

  it('counts once when its answer got lost, and not at all once it is void', async () => {
    const { line } = await open('today');
    // Read before the sale, so that the test compares differences and does not depend on what the
    // practice records add up to.
    const [total, cash] = [figure('Total'), figure('Cash')];
    await open('record', line);
    await type(line, 'Amount (KSh)', '500');
    // Unlike being offline, the sale does arrive here and only its answer is lost.
    line.deaf = true;
    await press(line, 'Record Sale');
    await press(line, 'OK');
    line.deaf = false;
    await press(line, 'Record Sale');
    screen.getByText('Sale recorded!');
    // Sent twice, yet the total below grows by 500 and not by 1,000.
    expect(line.to('/daily/sale')).toHaveLength(2);

    await open('today', line);
    expect([figure('Total'), figure('Cash')]).toEqual([total + 500, cash + 500]);
    await press(line, 'Void, KSh 500');
    expect([figure('Total'), figure('Cash')]).toEqual([total, cash]);
    screen.getByText('VOID');
    screen.getByText('4 sales');
    await open('unsettled', line);
    // With the sale void, the unsettled cash is back at the figure from before it.
    expect(figure('Total unsettled')).toBe(cash);
  });
});

it('records nothing more for somebody who was removed', async () => {
  const line = await enter(STAFF);
  // Removed by a direct call while their own app stays open, as if from another phone. The app
  // learns of it only when the sale is refused.
  await dailyStaff({ action: 'deactivate', user_id: 2 });
  await press(line, 'Record');
  await type(line, 'Amount (KSh)', '350');
  await press(line, 'Record Sale');
  screen.getByText('Brian Otieno was removed from the staff');
  await press(line, 'OK');
  await press(line, 'Switch');
  // The refused sale is still unsaved, so Switch asks before it leaves.
  await press(line, 'Leave now');
  await typePin(line, STAFF);
  screen.getByText('Invalid PIN');
});

it("tells nobody what became of the last person's sale", async () => {
  const line = await enter(STAFF);
  await press(line, 'Record');
  await type(line, 'Amount (KSh)', '640');
  // Keeps the sale's answer back until `free` is called, so the sale is still under way when the
  // next person types their PIN. `dailyLogin` waits for it, which is why their entries can show
  // only after `free`.
  const free = hold(line);
  await press(line, 'Record Sale');
  await press(line, 'Sign in again');
  await typePin(line, '1234');
  free();
  await settle(line);
  screen.getByText('My Entries');
  expect(screen.queryByText('Sale recorded!')).toBeNull();
});

it('has one category of a name', async () => {
  const { line } = await open('categories');
  // Differs from the category Drinks only in its capital, and must still count as the same name.
  await type(line, 'New category name', 'drinks');
  await press(line, 'Add');
  screen.getByText('There is a category drinks already');
});

it("opens one person's sales from the money page", async () => {
  const { line } = await open('money');
  await press(line, /Amina Hassan/);
  screen.getByText('1 sale · Amina Hassan');
  expect(line.to('/daily/today')).toEqual([{ staff_id: 3 }]);
});

describe('a till count', () => {
  it('tells what is missing, and settles the cash that staff held', async () => {
    const { line } = await open('unsettled');
    const expected = figure('Total unsettled');
    await open('count', line);
    // Always 100 less than expected, so the variance is -100 whatever cash the practice records
    // hold.
    await type(line, 'Counted cash (KSh)', String(expected - 100));
    await press(line, 'Submit Count');
    screen.getByText('KSh 100 short');
    screen.getByText('KSh -100');
    await press(line, 'Done');
    // Done has led to the money page, so this time the text comes from there and not from the
    // result.
    screen.getByText('KSh 100 short');
    await open('unsettled', line);
    screen.getByText('All staff cash is settled');
  });

  it('is not taken twice when its answer got lost', async () => {
    const { line } = await open('count');
    await type(line, 'Counted cash (KSh)', '0');
    line.deaf = true;
    await press(line, 'Submit Count');
    screen.getByText(/look before you send it again/);
    await press(line, 'OK');
    line.deaf = false;
    await press(line, 'Submit Count');
    screen.getByText('Send it again?');
    // `dailyCount` has no reference as a sale does, so the second press asks first and just one
    // count has gone out.
    expect(line.to('/daily/count')).toEqual([{ counted_cash: 0 }]);
  });

  it.each(['', '99.50', '-5'])('of "%s" is never sent', async counted => {
    const { line } = await open('count');
    await type(line, 'Counted cash (KSh)', counted);
    await press(line, 'Submit Count');
    screen.getByText('Enter a valid amount');
    expect(line.to('/daily/count')).toEqual([]);
  });
});

it('removes nobody by a slip', async () => {
  const { line } = await open('staff');
  await press(line, 'Remove, Amina Hassan');
  await press(line, 'Cancel');
  expect(screen.queryByText('Inactive')).toBeNull();
  await press(line, 'Remove, Amina Hassan');
  await press(line, 'Remove');
  screen.getByText('Inactive');
});

it('gives a new person a PIN that opens the till', async () => {
  const { line } = await open('staff');
  await press(line, '+ Add staff member');
  await type(line, 'Name', 'Joseph Kariuki');
  // Three digits are too few, so Add stays disabled. The next PIN is long enough but belongs to
  // somebody else, and only the server can tell.
  await type(line, '4-digit PIN', '044');
  expect(screen.getByLabelText('Add')).toBeDisabled();
  await type(line, '4-digit PIN', STAFF);
  await press(line, 'Add');
  screen.getByText('This PIN is taken');
  await press(line, 'OK');
  // A refused PIN is cleared, while the name stays and need not be typed again.
  expect(screen.getByLabelText('4-digit PIN')).toHaveDisplayValue('');
  await type(line, '4-digit PIN', '0444');
  await press(line, 'Add');
  screen.getByText('Joseph Kariuki');
  await enter('0444', line);
  screen.getByText('My Entries');
});

it('changes a PIN without the name that another phone has changed', async () => {
  const { line } = await open('staff');
  // The open screen still shows the old name. If saving the PIN sent that name along, it would
  // undo this change.
  await dailyStaff({ action: 'edit', user_id: AMINA, name: 'Amina Yusuf' });
  await press(line, 'Edit, Amina Hassan');
  await type(line, 'New PIN (optional)', '7777');
  await press(line, 'Save');
  screen.getByText('Amina Yusuf');
});

describe('the business day', () => {
  // `setClock` replaces the clock, so the real one is put back after each test.
  afterEach(() => jest.useRealTimers());

  it('can begin at midnight', async () => {
    const { line } = await open('profile');
    await type(line, 'Day rollover hour (0-23)', '0');
    await type(line, 'Max sale amount (KSh)', '');
    await press(line, 'Save Changes');
    screen.getByText('Saved!');
    await open('profile', line);
    // 0 is a real hour and must not be taken for an empty field, whereas the emptied maximum comes
    // back as 500000.
    screen.getByDisplayValue('0');
    screen.getByDisplayValue('500000');
  });

  // Each row gives the rollover hour, the time of the sale, the next time somebody looks, and the
  // total they see. With 21, a sale at 21:30 still counts at 20:30 the next evening, but one at
  // 20:30 is gone by 21:30 the same evening.
  it.each([
    ['0', '23:30', '00:30', 0],
    ['21', '20:30', '21:30', 0],
    ['21', '21:30', '20:30', 500],
    ['4', '23:30', '03:30', 500],
    ['4', '03:30', '04:30', 0],
  ])('that begins at %s holds a sale of %s at the next %s: %d', async (hour, sold, now, total) => {
    // The date is faked, but the timers listed stay real so that waiting for the screen still
    // works. Calling it again moves the clock.
    const setClock = (day: string, time: string) =>
      jest.useFakeTimers({
        now: new Date(`2027-03-${day}T${time}:00`),
        doNotFake: ['setTimeout', 'clearTimeout', 'setImmediate', 'queueMicrotask', 'nextTick'],
      });
    setClock('10', '12:00');
    const { line } = await open('profile');
    await type(line, 'Day rollover hour (0-23)', hour);
    await press(line, 'Save Changes');
    screen.getByText('Saved!');
    setClock('15', sold);
    await open('record', line);
    await type(line, 'Amount (KSh)', '500');
    await press(line, 'Record Sale');
    // Times written with leading zeros compare correctly as text. 00:30 is not after 23:30, so it
    // falls on the 16th; 21:30 is after 20:30 and stays on the 15th.
    setClock(now > sold ? '15' : '16', now);
    await open('today', line);
    expect(figure('Total')).toBe(total);
  });
});
