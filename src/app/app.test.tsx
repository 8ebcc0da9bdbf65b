import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { session } from '../api/client';
import { adoptTenant } from '../api/device';
import { notice } from '../kit';
import { connect, signIn, type TestLine } from '../testing/line';
import { draw, press, shown, startApp, type, wait } from '../testing/screen';
import { HostShell } from './hostShell';
import { OwnFrame } from './ownFrame';
import { demoApp, hostKinds, ownApp, registry, type Vertical } from './registry';

async function start() {
  adoptTenant();
  const line = connect();
  await startApp(line);
  return line;
}

/** Finds the business by its name, as on a new phone. */
async function find(name: string) {
  const line = await start();
  await type(line, 'Business name', name);
  await wait(line, 450);
  return line;
}

async function enter(name = 'carwash') {
  const line = await find(name);
  await press(line, 'That’s my business');
  return line;
}

async function signInByPhone(line: TestLine, phone = '') {
  await type(line, 'Your phone number', phone);
  await press(line, 'Send me a code');
  await type(line, 'Code from the message', /code is (\d+)/.exec(shown())?.[1] ?? '');
  await press(line, 'Sign in');
}

async function typePin(line: TestLine, pin: string) {
  for (const digit of pin) await press(line, digit);
}

describe('signing in', () => {
  it('by name and a code to the phone, and out again', async () => {
    const line = await enter('Dairy!');
    await type(line, 'Your phone number', '0700 000 100');
    await press(line, 'Send me a code');
    const code = /code is (\d+)/.exec(screen.getByText(/the code is/).props.children)?.[1] ?? '';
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
    expect(session).toMatchObject({ tenant: 'dairy', sessionId: undefined });
    await press(line, '← Another business');
    screen.getByText('Which business is this phone for?');
  });

  it('by a PIN on the shared phone, typed twice the first time', async () => {
    const line = await enter();
    await press(line, 'Shared phone: sign in with a PIN');
    await press(line, 'Kevin Mutua');
    await typePin(line, '1111');
    await typePin(line, '2222');
    screen.getByText('The two PINs are not the same. Try again.');
    await typePin(line, '43214321');
    screen.getByText('Record a wash');
    await press(line, 'Switch');
    await press(line, 'Amina Hassan');
    screen.getByText('Type your PIN');
  });

  it('by a new PIN, when the owner has reset the old one while the list stood open', async () => {
    const line = await enter();
    await press(line, 'Shared phone: sign in with a PIN');
    await press(line, 'Amina Hassan');
    await typePin(line, '9999');
    screen.getByText(/The owner can reset it/);
    const { staff = [] } = line.office.businesses.find(({ slug }) => slug === 'carwash') ?? {};
    Object.assign(staff[2] ?? {}, { has_pin: false });
    await press(line, "That's not me");
    await press(line, 'Amina Hassan');
    // With one typing, a slip of the finger would become the PIN.
    await typePin(line, '2468');
    screen.getByText('Type the same PIN once more');
  });

  it('by user name and password, with a choice of business', async () => {
    const line = await start();
    await press(line, "I don't know my business name");
    await type(line, 'User name', 'owner');
    await type(line, 'Password', 'wrong');
    await press(line, 'Sign in');
    screen.getByText('Wrong username or password');
    await type(line, 'Password', 'practice');
    await press(line, 'Sign in');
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

it('without a network offers to try again, and does not forget who was there', async () => {
  const line = await enter();
  session.sessionId = 'kept';
  screen.unmount();
  line.trouble = 'offline';
  await startApp(line);
  screen.getByText("The server can't be reached");
  expect(session.tenant).toBe('carwash');
});

it('leads to the sign-in when the session has expired', async () => {
  const line = await start();
  await press(line, "I don't know my business name");
  await type(line, 'User name', 'owner');
  await type(line, 'Password', 'practice');
  await press(line, 'Sign in');
  await press(line, 'Sparkle Car Wash');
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
  const { staff = [] } = line.office.businesses.find(({ slug }) => slug === 'dairy') ?? {};
  Object.assign(staff[1] ?? {}, { role: 'attendant' });
  jest.mocked(AppState.addEventListener).mock.lastCall?.[1]('active');
  await wait(line, 0);
  screen.getByText('This screen is not yours');

  staff.splice(1, 1);
  await press(line, 'Farmers');
  screen.getByText('Your session has expired. Sign in again.');
});

it.each([
  ['butchery', 'Staff', 'Staff & Roles', 'Attendant', 'Record Sale'],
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
    await typePin(line, '43214321');
    await press(line, 'Menu');
    await press(line, theirs);
  },
);

it("a person in a kind's own list leads to the shared form", async () => {
  const line = connect();
  const vertical = registry.find(({ title }) => title === 'Congregation') as Vertical;
  await draw(
    line,
    <OwnFrame vertical={vertical} me={signIn(line, 'religious')} onSignOut={() => {}} />,
  );
  await press(line, 'Menu');
  await press(line, 'Set-up');
  await press(line, 'Staff and roles');
  await press(line, 'Brian Otieno');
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
    const person = line.office.businesses.find(({ slug }) => slug === 'mall')?.staff[1];
    Object.assign(person ?? {}, { role: undefined, roles });
    await signInByPhone(line, person?.phone);
    return line;
  };

  it('sees the money of the one that they manage, and not of the others', async () => {
    const line = await enterMall({ laundry: 'manager', carwash: 'attendant' });
    await press(line, 'Menu');
    screen.getByLabelText('Laundry');
    screen.getByLabelText('Money');
    await press(line, 'Car wash');
    screen.getByLabelText('Record');
    expect(screen.getAllByLabelText('Money')).toHaveLength(1);
    expect(screen.queryByText('Dairy')).toBeNull();
  });

  it('is told whom to ask while there is nothing to open', async () => {
    await enterMall({});
    screen.getByText('Nothing is open to you yet');
    screen.getByText(/^Ask the owner of Baraka Holdings/);
  });
});

describe('the app that fills the window', () => {
  const title = (modules: string[], guest?: string) => ownApp(modules, guest)?.title ?? 'host';

  it.each([
    [['pelivox_base', 'pelivox_carwash'], 'Shop'],
    [['pelivox_carwash', 'pelivox_credit'], 'Credit book'],
    [['pelivox_laundry'], 'host'],
    [['pelivox_gym', 'pelivox_bakery'], 'host'],
    [['pelivox_nobody_knows'], 'host'],
    [[], 'Shop'],
  ])('for %j is %s', (modules, app) => expect(title(modules)).toBe(app));

  it('for a guest is the shop', () => expect(title(['pelivox_gym'], 'merchant')).toBe('Shop'));

  it('opens the first kind in the list, or the car wash', () => {
    const landing = (...modules: string[]) => hostKinds(modules)[0]?.shell?.landing;
    expect(landing('pelivox_laundry', 'pelivox_dairy')).toBe('dairy');
    expect(landing('pelivox_unknown', 'pelivox_other')).toBe('record');
  });

  it('for a demo link is the one it names', () => {
    expect(demoApp('Laundry-Dry-Cleaning').title).toBe('Laundry');
    expect(demoApp('---').title).toBe('Shop');
    expect(registry.filter(({ demo, app }) => demo && !app)).toEqual([]);
  });

  it.each(registry.filter(vertical => vertical.app))(
    '$title opens at, and leads to, screens that it has, and lists its people once',
    async vertical => {
      const app = (await vertical.app?.())?.app;
      const { start, tabs = [], cta, staff, screens } = app ?? { screens: {} };
      if (typeof staff === 'string') expect(screens).toHaveProperty([staff]);
      else if (staff !== false) expect(screens).not.toHaveProperty('staff');
      const first = ['owner', 'staff'].map(role =>
        typeof start === 'function' ? start({ role }) : start,
      );
      const keys = [...first, ...tabs.map(tab => tab.key), cta?.target].filter(Boolean);
      expect(Object.keys(screens)).toEqual(expect.arrayContaining(keys));
    },
  );

  it('is known once', () => {
    const modules = registry.map(vertical => vertical.module);
    expect(new Set(modules).size).toBe(modules.length);
  });
});

it('a business with several kinds has the tabs of the one in use', async () => {
  const line = connect();
  await draw(line, <HostShell me={signIn(line, 'mall')} onSignOut={() => {}} />);
  const hasTab = (name: string) => screen.getByRole('tab', { name });
  hasTab('Farmers');
  await press(line, 'Menu');
  await press(line, 'Laundry');
  await press(line, 'New ticket');
  hasTab('Uncollected');
  await press(line, 'Menu');
  await press(line, 'Landlord');
  await press(line, 'Open the Landlord app');
  await press(line, 'Arrears');
  await press(line, '← All apps');
  hasTab('Uncollected');
});

it('a business that runs only kinds with apps of their own lands on their list', async () => {
  const line = connect();
  line.office.businesses.find(({ slug }) => slug === 'credit')?.kinds.push('driving');
  await draw(line, <HostShell me={signIn(line, 'credit')} onSignOut={() => {}} />);
  await press(line, 'Driving school');
  screen.getByText('← All apps');
});
