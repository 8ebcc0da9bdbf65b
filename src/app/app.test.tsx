/*
 * Plays whole visits to the app against a practice server, from the first question about the
 * business to signing in, changing kinds and logging out. The helpers build on each other: one
 * starts the app without a business, the next finds one, the next opens its sign-in, and phone or
 * PIN follows. The returned line is shared state: tests change its staff, answers and troubles
 * while the app is running, then look at the screen. The session object is shared too, so a test
 * can spoil its id to play an expired session. Later groups draw one kind or all kinds directly,
 * or check the registry without a screen.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { session } from '../api/client';
import { adoptTenant, keepSession } from '../api/device';
import { getStaff } from '../core/staff';
import { notice } from '../kit';
import { forgetPerson } from '../kit/forgetPerson';
import { PAUSE_MS } from '../kit/frame/needs';
import { connect, hold, signIn, type TestLine } from '../testing/line';
import { draw, press, settle, shown, startApp, type, wait } from '../testing/screen';
import { KindFrame } from './kindFrame';
import { Kinds } from './kinds';
import { demoApp, kindsOf, registry, type Vertical } from './registry';

/**
 * Adopts no business before the app is drawn, so that the first screen asks for one, whatever an
 * earlier test had in the shared session.
 */
async function start() {
  adoptTenant();
  const line = connect();
  await startApp(line);
  return line;
}

/** Finds the business by its name, as on a new phone. */
async function find(name: string) {
  // Nothing is pressed after the name: the answer appears by itself, and the wait gives it time to
  // come before the caller looks.
  const line = await start();
  await type(line, 'Business name', name);
  await wait(line, 450);
  return line;
}

/**
 * Ends at the sign-in of the business, with nobody signed in yet. The button exists only once the
 * name has been found, so a wrong name fails here.
 */
async function enter(name = 'carwash') {
  const line = await find(name);
  await press(line, 'That’s my business');
  return line;
}

/**
 * Reads the code off the screen, as the practice server shows it there: from "code is 1234" the
 * group takes "1234". When no code is shown an empty one is typed, and the test fails at a later
 * step.
 */
async function signInByPhone(line: TestLine, phone = '') {
  await type(line, 'Your phone number', phone);
  await press(line, 'Send me a code');
  await type(line, 'Code from the message', /code is (\d+)/.exec(shown())?.[1] ?? '');
  await press(line, 'Sign in');
}

/**
 * Each character is a key of the pad, pressed in turn. A PIN that is being chosen has to be given
 * twice in one string: "43214321" is 4321 and its repetition.
 */
async function typePin(line: TestLine, pin: string) {
  for (const digit of pin) await press(line, digit);
}

describe('signing in', () => {
  it('by name and a code to the phone, and out again', async () => {
    // The capital and the exclamation mark do not matter: this finds the business whose tenant is
    // "dairy", as the check of the session below shows.
    const line = await enter('Dairy!');
    await type(line, 'Your phone number', '0700 000 100');
    await press(line, 'Send me a code');
    const code = /code is (\d+)/.exec(screen.getByText(/the code is/).props.children)?.[1] ?? '';
    // A wrong code comes first, and the right one is typed afterwards without asking for another:
    // one failed try must not use up the code.
    await type(line, 'Code from the message', '000');
    await press(line, 'Sign in');
    screen.getByText('That code is not right.');
    await type(line, 'Code from the message', code);
    await press(line, 'Sign in');
    await press(line, 'Farmers');
    screen.getByText('Grace Wambui');
    await press(line, 'Log out');
    screen.getByText('Sign in to Gatundu Dairy');
    expect(line.to('/auth/logout')).toHaveLength(1);
    // Logging out drops the session but keeps the business, so the next person need not look it up
    // again. Only "Another business" leads back to the first question.
    expect(session).toMatchObject({ tenant: 'dairy', sessionId: undefined });
    await press(line, '← Another business');
    screen.getByText('Which business is this phone for?');
  });

  it('by a PIN on the shared phone, typed twice the first time', async () => {
    const line = await enter();
    await press(line, 'Shared phone: sign in with a PIN');
    await press(line, 'Kevin Mutua');
    // The first typing is 1111 and the second 2222, so neither is taken. The pad then starts over,
    // and the eight digits after it are a first typing and its repetition.
    await typePin(line, '1111');
    await typePin(line, '2222');
    screen.getByText('The two PINs are not the same. Try again.');
    await typePin(line, '43214321');
    screen.getByText('Record a wash');
    await press(line, 'Log out');
    // This person has a PIN already and is asked for it once, unlike the one before, who had to
    // choose.
    await press(line, 'Amina Hassan');
    screen.getByText('Type your PIN');
  });

  it('by a PIN as staff, and never as the owner, where the server tells no role', async () => {
    const line = await enter();
    // The answer has no role. `checkSession` then fills in "staff" because the sign-in was by PIN;
    // without that it would be "owner". "staff" is not named in PARTS, so it gives "work" alone,
    // and the Money tab stays away.
    const me = { user_id: 3, name: 'Amina Hassan', modules: ['pelivox_carwash'] };
    // Put in front, so that it is found before the practice server's own answer to the same path.
    line.business('carwash').answers.unshift({ path: '/session', run: () => me });
    await press(line, 'Shared phone: sign in with a PIN');
    await press(line, 'Amina Hassan');
    await typePin(line, '1234');
    screen.getByText('Record a wash');
    expect(screen.queryByRole('tab', { name: 'Money' })).toBeNull();
  });

  it('by a new PIN, when the owner has reset the old one while the list stood open', async () => {
    const line = await enter();
    await press(line, 'Shared phone: sign in with a PIN');
    await press(line, 'Amina Hassan');
    await typePin(line, '9999');
    screen.getByText(/The owner can reset it/);
    // Changed on the server only. The list on the phone was fetched earlier and still says that
    // this person has a PIN, so going back and choosing the name again has to bring the new state.
    Object.assign(line.business('carwash').staff[2] ?? {}, { has_pin: false });
    await press(line, "That's not me");
    await press(line, 'Amina Hassan');
    // With one typing, a slip of the finger would become the PIN.
    await typePin(line, '2468');
    screen.getByText('Type the same PIN once more');
  });

  it('by user name and password, with a choice of business', async () => {
    // This way starts without a business: the lookup goes by user name and password alone.
    const line = await start();
    await press(line, "I don't know my business name");
    await type(line, 'User name', 'owner');
    await type(line, 'Password', 'wrong');
    await press(line, 'Sign in');
    screen.getByText('Wrong username or password');
    await type(line, 'Password', 'practice');
    await press(line, 'Sign in');
    // The name fits several businesses, so `loginByCredentials` returns `multiple` without signing
    // in anywhere. The session is made only after this choice.
    await press(line, 'Mvuli House');
    screen.getByText('Switch');
  });

  it('keeps the person signed in when the app is opened again', async () => {
    const line = await start();
    await press(line, "I don't know my business name");
    await type(line, 'User name', 'owner');
    await type(line, 'Password', 'practice');
    await press(line, 'Sign in');
    await press(line, 'Sparkle Car Wash');
    screen.unmount();
    // Empties what is held in memory, as closing the app would. The second start can then only
    // find the person through what was stored on the phone.
    Object.assign(session, { tenant: undefined, sessionId: undefined });
    await startApp(line);
    screen.getByText('Record a wash');
  });

  it('says so when the business is not there', async () => {
    await find('nobodyhere');
    screen.getByText('No business with that name');
    expect(screen.getByLabelText('Type your business name')).toBeDisabled();
  });
});

describe('on a shared phone', () => {
  // Calls the listener that was registered last with the state a phone would report; index 1 is
  // the handler, after the name of the event. Without a listener nothing happens, so the app has
  // to be drawn first.
  const wake = (now: string) =>
    act(async () => jest.mocked(AppState.addEventListener).mock.lastCall?.[1](now as never));

  // Signs in somebody who has no PIN yet, hence the eight digits. Later steps of these tests put
  // another person in their place.
  const enterKevin = async () => {
    const line = await enter();
    await press(line, 'Shared phone: sign in with a PIN');
    await press(line, 'Kevin Mutua');
    await typePin(line, '43214321');
    return line;
  };

  it('late answers and forms of the one before change nothing for the next', async () => {
    const line = await enterKevin();
    await type(line, 'Number plate', 'KDA 1K');
    // Stays open until `answerAll` is called, so the test decides when the answers of the first
    // person arrive.
    let answerAll = () => {};
    const held = new Promise<void>(resolve => {
      answerAll = resolve;
    });
    // Set before waking, so that what the app asks on waking is held back under the first person's
    // session. Taking it away again lets later calls through, while those already held go on
    // waiting.
    line.held = held;
    await wake('active');
    line.held = undefined;
    // An id that the server does not know: the next call is refused and the sign-in comes up over
    // the first person's work.
    session.sessionId = 'gone';
    await press(line, 'Today');
    // What the app asks behind the sign-in is turned away.
    line.held = held;
    // The refusal is expected here. Without the catch it would be an unhandled rejection and could
    // fail the test by itself.
    getStaff().catch(() => {});
    await wait(line, 0);
    line.held = undefined;
    await press(line, 'Amina Hassan');
    await typePin(line, '1234');
    // Only now do the old answers arrive, with the second person at work. Neither the half-typed
    // plate nor the earlier user id may come back with them.
    answerAll();
    await wait(line, 0);
    screen.getByText('Record a wash');
    expect(shown()).not.toContain('KDA 1K');
    expect(session.userId).toBe(3);
  });

  it('a glance at the phone takes no sale out of the hands', async () => {
    const line = connect();
    signIn(line, 'dailytakings');
    // Stores the session that `signIn` has made, so that `startApp` finds it and goes past the
    // sign-in.
    keepSession(session.sessionId);
    await startApp(line);
    await typePin(line, '1111');
    await press(line, 'Record');
    // Nothing has changed on the server, so looking at the app again must leave the open sale
    // where it is. The same waking further down, after a change, has to close it.
    await wake('active');
    await wait(line, 0);
    screen.getByLabelText('Record Sale');
    // For a new session record the till asks again, and no question of the one before stands above the pad.
    notice('Remove Brian Otieno?');
    // Another name is enough to make the next answer about the session differ from the last one.
    Object.assign(line.business('dailytakings').staff[0] ?? {}, { name: 'Wanjiku Njeri' });
    await wake('active');
    await wait(line, 0);
    screen.getByText('Enter your PIN');
    expect(shown()).not.toContain('Remove');
  });

  it('without a network nobody works as the one before', async () => {
    const line = await enterKevin();
    await wake('background');
    session.sessionId = 'gone';
    await press(line, 'Today');
    // Only the question who is signed in fails. The PIN itself still gets through, so the server
    // has a new session while the app cannot learn whose it is.
    Object.assign(line, { trouble: 'offline', troubled: '/session' });
    await press(line, 'Amina Hassan');
    await typePin(line, '1234');
    screen.unmount();
    // The trouble is still on. The app must say so rather than open the work of the person who was
    // there before.
    await startApp(line);
    screen.getByText("The server can't be reached");
  });

  it('nobody comes in whose sign-in has failed, or is still on its way for somebody else', async () => {
    const line = await enter();
    await press(line, 'Shared phone: sign in with a PIN');
    await press(line, 'Amina Hassan');
    // The PIN is accepted but the question after it fails, so nobody has come in. After the
    // restart the name has to be chosen again.
    Object.assign(line, { trouble: 'offline', troubled: '/session' });
    await typePin(line, '1234');
    screen.getByText(/No connection/);
    screen.unmount();
    line.trouble = undefined;
    await startApp(line);
    await press(line, 'Amina Hassan');
    // Holds the answer to the PIN back until `answer` is called, which leaves time to step away
    // from the pad.
    const answer = hold(line);
    await typePin(line, '1234');
    await press(line, "That's not me");
    screen.getByText('Amina Hassan');
    // While one sign-in is under way only its own name is offered. Somebody else choosing theirs
    // now could end up working under the session that is about to arrive.
    expect(screen.queryByText('Kevin Mutua')).toBeNull();
    answer();
    await wait(line, 0);
    screen.getByText('Record a wash');
  });

  it('a new PIN that arrived without an answer is asked for, and not chosen again', async () => {
    const line = await enter();
    await press(line, 'Shared phone: sign in with a PIN');
    await press(line, 'Kevin Mutua');
    // The PIN reaches the server and is kept there, but the phone hears nothing back. The app
    // therefore cannot know whether 4321 was taken.
    line.deaf = true;
    await typePin(line, '43214321');
    line.deaf = false;
    // If the app still thought that a PIN was being chosen, 1111 typed twice would replace the
    // first one. It is checked against 4321 instead and refused, and 4321 typed once opens the
    // work.
    await typePin(line, '11111111');
    screen.getByText(/The owner can reset it/);
    await typePin(line, '4321');
    screen.getByText('Record a wash');
  });
});

it('without a network offers to try again, and does not forget who was there', async () => {
  const line = await enter();
  session.sessionId = 'kept';
  screen.unmount();
  // No answer is different from the answer that nobody is signed in: the business has to stay, and
  // trying again is offered in place of the sign-in.
  line.trouble = 'offline';
  await startApp(line);
  screen.getByText("The server can't be reached");
  expect(session.tenant).toBe('carwash');
});

it('shows nothing of yesterday in a window that stood open all night', async () => {
  const line = connect();
  signIn(line, 'carwash');
  keepSession(session.sessionId);
  // The clock is false, but these three stay real, because promises and the test helpers need them
  // to go on.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  await startApp(line);
  await press(line, 'Today');
  screen.getByText('KBZ 907C');
  // One day is 24 × 60 × 60 × 1000 = 86,400,000 ms. Setting the clock fires no timer by itself, so
  // the minute that follows is needed for the app to notice the new date.
  jest.setSystemTime(Date.now() + 86_400_000);
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  await settle(line);
  expect(screen.queryByText('KBZ 907C')).toBeNull();
  jest.useRealTimers();
});

it('leads to the sign-in when the session has expired', async () => {
  const line = await start();
  await press(line, "I don't know my business name");
  await type(line, 'User name', 'owner');
  await type(line, 'Password', 'practice');
  await press(line, 'Sign in');
  await press(line, 'Sparkle Car Wash');
  // The app learns of this only from its next call, so a press that asks the server has to follow.
  session.sessionId = 'gone';
  await press(line, 'Today');
  screen.getByText('Your session has expired. Sign in again.');
  // Not in the work that stands behind it, where nobody could answer.
  act(() => void notice('Still waiting'));
  screen.getByText('Still waiting');
});

it('follows the staff list: a new role counts when the app is looked at again, a removal at once', async () => {
  const line = await enter('Dairy');
  await signInByPhone(line, '0700 000 100');
  await press(line, 'Today');
  screen.getByText('Milk collected');
  const { staff } = line.business('dairy');
  // "attendant" is not named in PARTS and so has "work" alone. The Today screen, open until now,
  // is closed to them once the app has asked again who is there.
  Object.assign(staff[1] ?? {}, { role: 'attendant' });
  jest.mocked(AppState.addEventListener).mock.lastCall?.[1]('active');
  await wait(line, 0);
  screen.getByText('This screen is not yours');

  // Takes the person off the list altogether. No waking is needed this time: the next call is
  // refused, and that leads to the sign-in.
  staff.splice(1, 1);
  await press(line, 'Farmers');
  screen.getByText('Your session has expired. Sign in again.');
});

// Each row gives the business, the menu section and the list where people are added, the role to
// choose, and a screen that this role must then find in its menu.
it.each([
  ['butchery', 'Business', 'Staff', 'Attendant', 'Record Sale'],
  ['cleaning', 'Business', 'Staff', 'Crew leader', 'My Sites Today'],
  ['schooltransport', 'Business', 'Staff', 'Driver', 'My route'],
])(
  'whoever the owner adds in the %s signs in by PIN',
  async (business, section, list, role, theirs) => {
    const line = await enter(business);
    await signInByPhone(line, '0700 000 001');
    await press(line, `Open ${business}`);
    await press(line, 'Menu');
    await press(line, section);
    await press(line, list);
    await press(line, 'Add someone');
    await type(line, 'Name', 'Joseph Kariuki');
    await press(line, 'PIN on the yard phone');
    await press(line, role);
    await press(line, 'Save');
    await press(line, 'OK');
    await press(line, 'Log out');
    await press(line, 'Shared phone: sign in with a PIN');
    await press(line, 'Joseph Kariuki');
    // Whoever was just added has no PIN, so the first typing and its repetition set it and sign
    // them in at once.
    await typePin(line, '43214321');
    await press(line, 'Menu');
    await press(line, theirs);
  },
);

it("the shared form knows a kind's own roles", async () => {
  const line = connect();
  const vertical = registry.find(({ title }) => title === 'Religious Organisation') as Vertical;
  await draw(
    line,
    <KindFrame vertical={vertical} me={signIn(line, 'religious')} onSignOut={() => {}} />,
  );
  await press(line, 'Menu');
  await press(line, 'Set-up');
  await press(line, 'Who signs in');
  await press(line, 'Brian Otieno');
  // Treasurer is a role of this kind and not of a shop. A form that knew only the common roles
  // would show nothing chosen, and saving could then change the role unasked.
  expect(screen.getByRole('radio', { name: 'Treasurer' })).toBeChecked();
  await press(line, 'Remove Brian');
  await press(line, 'Remove');
  screen.getByText('Amina Hassan');
  expect(screen.queryByText('Brian Otieno')).toBeNull();
});

describe('somebody with a role in each kind of business', () => {
  /** Signs the supervisor of the practice business with several kinds in. */
  const enterMall = async (roles: Record<string, string>) => {
    const line = await enter('mall');
    const mall = line.business('mall');
    const person = mall.staff[1];
    // The single role is taken away and one for each kind put in its place. A kind that is missing
    // from `roles` is closed to this person.
    Object.assign(person ?? {}, { role: undefined, roles });
    // Has the same name but another phone, and manages the dairy. If people were matched by name,
    // the dairy would open for the wrong one.
    const namesake = { id: 71, name: 'Brian Otieno', phone: '0799 000 111' };
    mall.staff.push({ ...namesake, roles: { dairy: 'manager' } });
    // A session may tell of all that the business runs, and of one role.
    const modules = ['pelivox_dairy', 'pelivox_laundry', 'pelivox_carwash'];
    const business = { name: mall.name };
    const me = { user_id: 70, name: person?.name, role: 'manager', modules, business };
    // This answer claims all three kinds and the role of manager. The roles on the staff list have
    // to narrow it: with laundry and car wash given, two of the three remain.
    mall.answers.unshift({ path: '/session', run: () => me });
    await signInByPhone(line, person?.phone);
    return line;
  };

  it('finds those, and no others', async () => {
    const line = await enterMall({ laundry: 'manager', carwash: 'attendant' });
    await press(line, 'Menu');
    screen.getByLabelText('Money');
    expect(screen.queryByLabelText('Dairy')).toBeNull();
    await press(line, 'Car wash');
    screen.getByText('Record a wash');
    // The role belongs to the kind: as manager of the laundry this person has Money, as attendant
    // of the car wash not.
    expect(screen.queryByRole('tab', { name: 'Money' })).toBeNull();
  });

  it('is told whom to ask while there is nothing to open', async () => {
    await enterMall({});
    screen.getByText('Nothing is open to you yet');
    screen.getByText(/^Ask the owner of Baraka Holdings/);
  });
});

describe('what somebody finds', () => {
  const titles = (modules: string[], guest?: string) =>
    kindsOf(modules, guest)
      .map(({ title }) => title)
      .join(', ');

  // The titles come in the registry's order, not in that of the modules: laundry before dairy
  // still gives "Dairy, Laundry". A module that is no kind adds no title beside one that is, as
  // with the gym.
  it.each([
    [['pelivox_base', 'pelivox_carwash'], 'Car wash'],
    [['pelivox_base', 'pelivox_api'], 'Shop'],
    [['pelivox_carwash', 'pelivox_credit'], 'Credit book, Car wash'],
    [['pelivox_laundry', 'pelivox_dairy'], 'Dairy, Laundry'],
    [['pelivox_gym', 'pelivox_unknown'], 'Gym'],
    [['pelivox_unknown'], 'Car wash'],
    [[], 'Shop'],
  ])('for %j is: %s', (modules, kinds) => expect(titles(modules)).toBe(kinds));

  // The app named for a guest goes before the modules: the gym is there, and still the shop opens.
  it('for a guest is the shop', () => expect(titles(['pelivox_gym'], 'merchant')).toBe('Shop'));

  it('for a demo link is the one it names', () => {
    expect(demoApp('Laundry-Dry-Cleaning').title).toBe('Laundry');
    expect(demoApp('---').title).toBe('Shop');
  });

  it.each(registry)(
    '$title opens at, and leads to, screens that it has, and lists its people once',
    async ({ load }) => {
      // A kind without a version of its own for standing alone is checked twice with the same app,
      // which does no harm.
      const { app, standalone = app } = await load();
      for (const { start, tabs = [], cta, search, staff, screens } of [app, standalone]) {
        // The name goes in as a list so that a dot in it would not be read as a path. A kind that
        // names no staff screen, and does not refuse one with false, must not have its own under
        // "staff", or its people would be listed twice.
        if (typeof staff === 'string') expect(screens).toHaveProperty([staff]);
        else if (staff !== false) expect(screens).not.toHaveProperty('staff');
        // The first screen may depend on the role, so both an owner and a staff member are tried;
        // a plain key gives the same for both.
        const first = ['owner', 'staff'].map(role =>
          typeof start === 'function' ? start({ role }) : start,
        );
        // Every key that the frame can lead to. A kind without a main button or a search gives
        // undefined there, which the filter drops before comparing.
        const keys = [...first, ...tabs.map(tab => tab.key), cta?.target, search?.target];
        expect(Object.keys(screens)).toEqual(expect.arrayContaining(keys.filter(Boolean)));
      }
    },
  );

  it('is known once', () => {
    const modules = registry.map(vertical => vertical.module);
    // A set drops duplicates, so two kinds that share a module would make it smaller than the
    // list.
    expect(new Set(modules).size).toBe(modules.length);
  });
});

describe('a business with several kinds', () => {
  // Draws the kinds directly for somebody signed in, without the steps of the sign-in. Within this
  // group it takes the place of the `enter` above.
  const enter = async () => {
    const line = connect();
    await draw(line, <Kinds me={signIn(line, 'mall')} onSignOut={() => {}} />);
    return line;
  };
  const goTo = async (line: TestLine, kind: string) => {
    await press(line, 'Menu');
    await press(line, kind);
  };
  const tab = (name: string) => screen.getByRole('tab', { name });

  it('is two taps from each to each, and back on the screen that was left', async () => {
    const line = await enter();
    tab('Farmers');
    await goTo(line, 'Car wash');
    await type(line, 'Number plate', 'KDA 1A');
    await goTo(line, 'Landlord');
    await press(line, 'Arrears');
    await goTo(line, 'Car wash');
    // The form was left half filled. The app asks before going on with it, and the plate must
    // still be there after a visit to another kind.
    await press(line, 'Go on with it');
    expect(screen.getByLabelText('Number plate')).toHaveProp('value', 'KDA 1A');
    await goTo(line, 'Landlord');
    expect(tab('Arrears')).toBeSelected();
  });

  it('has the screen that was left also behind a gate, unless people take turns there', async () => {
    const line = connect();
    const modules = ['pelivox_dairy', 'pelivox_religious'];
    await draw(line, <Kinds me={{ ...signIn(line, 'mall'), modules }} onSignOut={() => {}} />);
    await goTo(line, 'Religious Organisation');
    await press(line, 'Members');
    await goTo(line, 'Dairy');
    await goTo(line, 'Religious Organisation');
    expect(tab('Members')).toBeSelected();
  });

  it("keeps whoever types a PIN at the owner's till out of the others", async () => {
    const line = connect();
    const modules = ['pelivox_dairy', 'pelivox_daily_takings'];
    await draw(line, <Kinds me={{ ...signIn(line, 'demo'), modules }} onSignOut={() => {}} />);
    await goTo(line, 'Daily takings');
    // The session is still the owner's, but the PIN is of somebody else. What the menu offers must
    // follow the PIN, or the owner's other kinds would stand open at the till.
    await typePin(line, '2222');
    await press(line, 'Menu');
    screen.getByLabelText('My entries');
    expect(screen.queryByLabelText('Dairy')).toBeNull();
  });

  it('never opens the record that somebody looked at before', async () => {
    const line = await enter();
    await goTo(line, 'Dairy');
    await press(line, 'Menu');
    await press(line, 'Business');
    await press(line, 'Staff');
    // Leaves a person's record open. Unlike a tab, it is not what the kind comes back to: the
    // dairy opens at Today again.
    await press(line, 'Amina Hassan');
    await goTo(line, 'Gym');
    await goTo(line, 'Dairy');
    expect(tab('Today')).toBeSelected();
  });

  it('offers in each those who have a role in it, also for what was turned down', async () => {
    const line = await enter();
    // Leaves this person a role in the gym alone, so the salon and the car wash may not offer
    // them.
    Object.assign(line.business('mall').staff[3] ?? {}, {
      role: undefined,
      roles: { gym: 'attendant' },
    });
    const isOffered = (name: string) => screen.queryByLabelText(new RegExp(`^${name}`)) !== null;
    // Gives "true,false" only when the first is offered and the second is not, so one comparison
    // checks both.
    const offersOnlyAmina = () => [isOffered('Amina'), isOffered('Kevin')].join() === 'true,false';
    await goTo(line, 'Salon');
    await press(line, 'Record');
    expect(offersOnlyAmina()).toBe(true);
    await goTo(line, 'Car wash');
    expect(offersOnlyAmina()).toBe(true);
    await type(line, 'Number plate', 'KDR 1R');
    await press(line, 'Exterior');
    await press(line, 'Paid');
    await press(line, /^Amina/);
    line.trouble = 'refusal';
    // Pressed without waiting for the server, so that the menu is opened while the record is still
    // on its way. The refusal then has to be told in another kind.
    fireEvent.press(screen.getByLabelText('Record it'));
    fireEvent.press(screen.getByLabelText('Menu'));
    await press(line, 'Gym');
    line.trouble = undefined;
    await press(line, '1 rejected · tap to fix');
    screen.getByText('Car wash · KDR 1R · Exterior');
    // The gym is open, where the second person does have a role. The choice must still follow the
    // car wash, to which the refused record belongs.
    expect(offersOnlyAmina()).toBe(true);
  });

  it('says what counts in all of them', async () => {
    const line = await enter();
    await goTo(line, 'Equipment hire');
    await goTo(line, 'Set-up');
    await press(line, 'Business profile');
    expect(screen.getAllByText('Counts in all your apps')).toHaveLength(3);
  });

  it('opens where the person was last', async () => {
    await goTo(await enter(), 'Bakery');
    // Draws everything afresh, so the place can only come from what was remembered outside the
    // first drawing.
    await enter();
    tab('Batch');
  });

  it('fetches what each counter needs, once there is a network again', async () => {
    // Kept before the spy takes its place: the replacement has to call the real one and would
    // otherwise call itself without end.
    const later = setTimeout;
    // Shortens only the pause between tries, to 20 ms; other timers keep their time.
    const soon = ((run: () => void, ms = 0) => later(run, ms === PAUSE_MS ? 20 : ms)) as never;
    const clock = jest.spyOn(global, 'setTimeout').mockImplementation(soon);
    const line = connect();
    const me = { ...signIn(line, 'mall'), modules: ['pelivox_dairy', 'pelivox_salon'] };
    line.trouble = 'offline';
    await draw(line, <Kinds me={me} onSignOut={() => {}} />);
    await wait(line, 200);
    // The list of calls is emptied together with the trouble, so that tries made without a network
    // do not count.
    Object.assign(line, { trouble: undefined, sent: [] });
    const asked = () => line.to('/salon/services').length;
    // Looks up to 50 times, 50 ms apart, and stops at the first call. The further 200 ms after it
    // would show a second one that should not be there.
    for (let i = 0; i < 50 && !asked(); i++) await wait(line, 50);
    await wait(line, 200);
    expect(asked()).toBe(1);
    // Somebody else has typed their PIN.
    forgetPerson();
    // Forgetting the person has to bring exactly one more fetch, so the count goes from one to
    // two.
    for (let i = 0; i < 50 && asked() < 2; i++) await wait(line, 50);
    clock.mockRestore();
    expect(asked()).toBe(2);
  });
});
