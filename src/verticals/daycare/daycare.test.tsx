/*
 * Drives the daycare screens as a user would, by pressing labels and typing into fields, against a
 * test line that stands in for the server. The tests then check what the screen says, what was
 * sent to a path, or what the server holds afterwards. Failures are staged on the line: "trouble"
 * says what goes wrong and "troubled" with which path, and a trouble stays until it is lifted.
 * Pressing a button by the text of its demand, such as "Enter the amount", also proves that the
 * button bears that text.
 */
import { act, screen } from '@testing-library/react-native';
import { K_PICTURE_OF, writeKey } from '../../api/keyStore';
import { addDays, readOpen, today } from '../../kit';
import { connect, hold, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { daycareAttendanceToday, daycareChildren, daycareTerms } from './calls';
import { daycareCheckin } from './door/calls';
import { daycareInstalments, daycareOutstanding } from './fees/calls';
import { daycareChildSave, daycareDashboard } from './office/calls';
import { screens } from './screens';

// The gallery and a picture left over from a closed app yield the same portrait of 3000 by 4000,
// so the height is the side that has to be cut down.
jest.mock('expo-image-picker', () => {
  const pick = async () => ({ assets: [{ uri: 'file:///big', width: 3000, height: 4000 }] });
  return { launchImageLibraryAsync: pick, getPendingResultAsync: pick };
});

jest.mock('expo-image-manipulator', () => ({
  SaveFormat: {},
  ImageManipulator: {
    manipulate: () => {
      // Stays like this unless the picture is resized to a height of exactly 1280. An upload that
      // skips the shrinking, or limits the width of a portrait, is thereby caught.
      let base64 = 'too big';
      return {
        resize: ({ height }: { height: number }) => {
          if (height === 1280) base64 = 'UElDVFVSRQ==';
        },
        renderAsync: async () => ({ saveAsync: async () => ({ base64 }) }),
      };
    },
  },
}));

walk('daycare', screens);

/**
 * Handing over the line of an earlier screen keeps all that was recorded on it. Tests that move on
 * to a second screen depend on that.
 */
const open = (key: string, options = {}) => openScreen('daycare', screens, key, options);

/** Where a child is now, by its id. */
const whereIs = async (id: number) =>
  (await daycareAttendanceToday({})).children.find(child => child.id === id)?.status;

/** Two children are called Joy Wanjiku. Mary's is 5, Esther's is 6. */
const MARYS = 'Joy Wanjiku, Mary Njeri';

describe('at the door', () => {
  it('lets a child in only with the name of who brought it', async () => {
    const { line } = await open('daycare-checkin');
    await press(line, 'Baraka Kimani');
    // Blanks are not a name: the button goes on asking for one, and nothing is sent.
    await type(line, 'Type a name', '  ');
    await press(line, 'Select who dropped off');
    expect(line.to('/daycare/checkin')).toEqual([]);
    await type(line, 'Type a name', ' Uncle Ben ');
    Object.assign(line, { trouble: 'offline', troubled: '/daycare/checkin' });
    await press(line, 'Check in');
    await press(line, 'OK');
    expect(shown()).not.toContain('checked in');
    line.trouble = undefined;
    // Nothing is typed again here, so the name has to survive the failed attempt. It was typed
    // with blanks around it and comes out without them.
    await press(line, 'Check in');
    screen.getByText('Baraka Kimani checked in — Butterfly, dropped off by Uncle Ben');
    expect(await whereIs(4)).toBe('on_site');
  });

  it('says when somebody else was faster', async () => {
    const { line } = await open('daycare-checkin');
    await press(line, 'Baraka Kimani');
    await press(line, 'Father — Joseph Kimani');
    // Another session checks the child in with Alice while this screen still has Joseph chosen.
    // The helper for that session is declared further down, which works because a test body runs
    // only after the whole module has been read.
    line.office.answer({
      path: '/api/v1/daycare/checkin',
      params: { child_id: 4, dropped_off_by: 'Alice Wangui' },
      sessionId: signInAgain(line),
    });
    await press(line, 'Check in');
    screen.getByText(/^Baraka Kimani has been here since \d\d:\d\d$/);
    expect(shown()).not.toContain('dropped off by Joseph');
  });

  it('hands a child to somebody on its list, though the staff list does not load', async () => {
    const { line } = await open('daycare-checkout');
    Object.assign(line, { trouble: 'error', troubled: '/staff' });
    await press(line, MARYS);
    // Capitals and a blank at the end do not make a stranger of Mary Njeri. The name is shown as
    // it was typed, apart from that blank.
    await type(line, 'Type a name', 'mary NJERI ');
    await press(line, 'Check out');
    screen.getByText(/^Joy Wanjiku collected — by mary NJERI, \d\d:\d\d$/);
    // Both children have the same name, so this shows that the one that was picked is signed out,
    // and not the first Joy that is found.
    expect([await whereIs(5), await whereIs(6)]).toEqual(['collected', 'on_site']);
  });

  it('hands a child to a stranger only with a reason and an approval, which the log names', async () => {
    const { line } = await open('daycare-checkout');
    await press(line, MARYS);
    // The other Joy's guardian is a stranger to this one.
    await type(line, 'Type a name', 'Esther Wangari');
    screen.getByText('Not on the authorised list');
    // The open bracket narrows this to the buttons for approval, which read like "Brian Otieno
    // (supervisor)". Amina Hassan must not be offered there.
    expect(shown()).not.toContain('Amina Hassan (');
    await type(line, 'Why is this person collecting?', 'Mary is late');
    await press(line, 'Cancel');
    await press(line, MARYS);
    // Cancelling has to drop the name as well, or the next pick-up would start with the stranger
    // of the last one.
    expect(shown()).not.toContain('Not on the authorised list');
    await type(line, 'Type a name', 'Esther Wangar');
    // An approval is chosen next, so the blank reason is all that holds the request back.
    await type(line, 'Why is this person collecting?', '   ');
    await press(line, 'Brian Otieno (supervisor)');
    await press(line, 'Request override');
    expect(line.to('/daycare/checkout')).toEqual([]);
    await type(line, 'Why is this person collecting?', 'Mary is ill');
    // A name that is put right is still the same pick-up.
    await type(line, 'Type a name', 'Esther Wangari');
    // Brian is not chosen again. The approval given under the misspelt name must outlast its
    // correction, and it arrives as staff id 2. The match below also fails if more than one
    // checkout was sent.
    await press(line, 'Request override');
    expect(line.to('/daycare/checkout')).toMatchObject([
      { approved_by_staff_id: 2, override_reason: 'Mary is ill' },
    ]);
    screen.getByText(/by Esther Wangari \(override approved by Brian Otieno\)$/);
    await open('daycare-overrides', { line });
    screen.getByText('Collected by: Esther Wangari');
  });

  it('lets nobody approve in the name of another', async () => {
    // Person 3 may not approve, so the screen explains who can and leaves the button out
    // altogether.
    const { line } = await open('daycare-checkout', { person: 3 });
    await press(line, MARYS);
    await type(line, 'Type a name', 'Uncle Ben');
    screen.getByText(/^An owner or supervisor has to approve it/);
    expect(screen.queryByLabelText('Request override')).toBeNull();
  });

  it('shows one room, and all of them again though that room does not load', async () => {
    const { line } = await open('daycare-checkin');
    await press(line, 'Sunflower 2/5');
    // The list of all rooms came from the same path before, so this looks for the request among
    // several.
    expect(line.to('/daycare/attendance')).toContainEqual({ room: 'Sunflower' });
    expect(screen.queryByText('Amani Otieno')).toBeNull();
    Object.assign(line, { trouble: 'error', troubled: '/daycare/attendance' });
    await press(line, 'Butterfly 3/4');
    screen.getByText('Retry');
    // The path is still in trouble at this point. The full list can therefore come back only from
    // what was loaded earlier.
    await press(line, 'All rooms');
    screen.getByText('Amani Otieno');
  });
});

it('lets a parent fetch the child that it has enrolled', async () => {
  const { line } = await open('daycare-enrol');
  await type(line, "Child's name *", 'Zuri Hassan');
  await press(line, 'Butterfly');
  await press(line, 'Next');
  await type(line, "Parent's name *", 'Aisha Hasan');
  await type(line, "Parent's phone *", '0700 300 999');
  await press(line, 'Next');
  await type(line, 'Allergies', 'Peanuts');
  // Two steps after the allergies come the people who may fetch the child. From there, three steps
  // back lead to the parent's name, and three forward return to the people.
  for (let step = 0; step < 2; step++) await press(line, 'Next');
  await press(line, '+ Add person');
  await type(line, 'Person 2', 'Nanny Atieno');
  // A name that is put right is right on the list, too.
  for (let step = 0; step < 3; step++) await press(line, 'Back');
  await type(line, "Parent's name *", 'Aisha Hassan');
  for (let step = 0; step < 3; step++) await press(line, 'Next');
  await press(line, 'Enrol child');
  await open('daycare-checkin', { line });
  await type(line, 'Search a child or parent', 'Zuri');
  await press(line, 'Zuri Hassan');
  // The parent was first entered as "Hasan". The door must offer the corrected name, or the parent
  // would be a stranger to its own child.
  screen.getByText('Guardian — Aisha Hassan');
  expect(line.to('/daycare/enrol')).toMatchObject([{ allergies: 'Peanuts' }]);
});

it('adds a child also where the terms do not load', async () => {
  const line = connect();
  // Set before the screen opens, so that the very first load of the terms fails.
  Object.assign(line, { trouble: 'error', troubled: daycareTerms.path });
  await open('daycare-add', { line });
  await type(line, "Child's name", 'Zuri Hassan');
  await type(line, "Parent's name", 'Aisha Hassan');
  await press(line, 'Enrol child');
  expect((await daycareChildren()).children).toContainEqual(
    expect.objectContaining({ name: 'Zuri Hassan', parent_name: 'Aisha Hassan' }),
  );
});

it('never says of one child how another one ate', async () => {
  const { line } = await open('daycare-meals');
  await press(line, 'Log Meals');
  await press(line, 'Amani Otieno');
  await press(line, 'Little');
  await press(line, 'Record');
  // Only the meal changes. Child and status stay from the last entry, which is why the second
  // record says "Little" again.
  await press(line, 'Tea');
  await press(line, 'Record');
  // Another child puts the status back to "Ate well" while the meal stays at Tea.
  await press(line, 'Zawadi Mwende');
  await press(line, 'Record');
  expect(line.to('/daycare/meals/log')).toEqual([
    { child_id: 1, meal_type: 'Lunch', status: 'Little' },
    { child_id: 1, meal_type: 'Tea', status: 'Little' },
    { child_id: 2, meal_type: 'Tea', status: 'Ate well' },
  ]);
});

it('says what a message to the parents still lacks', async () => {
  const { line } = await open('daycare-messages');
  await press(line, 'Urgent Broadcast');
  screen.getByText('Error');
  screen.getByText('Select a recipient');
  expect(line.to('/daycare/message/send')).toEqual([]);
});

it('counts a child on site whose room is new', async () => {
  const { line } = await open('daycare-onsite');
  // Goes straight to the server with a room that no other step here has set up. The screen is
  // opened again later to load the new child.
  await daycareChildSave({ name: 'Zuri Hassan', parent_name: 'Aisha Hassan', room: 'Giraffe' });
  const { children } = await daycareAttendanceToday({});
  const child_id = children.find(({ name }) => name === 'Zuri Hassan')?.id ?? 0;
  await daycareCheckin({ child_id, dropped_off_by: 'Aisha Hassan' });
  await open('daycare-onsite', { line });
  await press(line, 'Print roll call');
  screen.getByText(/Giraffe \(1 children\) Zuri Hassan/);
});

/** The id of a second session of the owner, as on another phone. */
const signInAgain = (line: TestLine) => {
  // Takes the first of the staff as the owner, and gives undefined if there is nobody.
  const business = line.business('daycare');
  const [owner] = business.staff;
  return owner && line.office.enter(business, owner);
};

it('keeps allergies in view when a refresh fails', async () => {
  const { line } = await open('daycare-my-room');
  screen.getByText('! Eggs');
  line.trouble = 'offline';
  // Loads the open screen again while the line is offline. The old allergies must stay, with a
  // warning that they may be out of date.
  await act(readOpen);
  screen.getByText('This may be out of date');
  screen.getByText('! Eggs');
});

describe('fees', () => {
  // Adds up only what is still owed. An overpaid child counts as 0 and does not lower the debt of
  // the others: 4,500 and -500 make 4,500.
  const owed = async () => {
    const { children } = await daycareChildren();
    return children.reduce((sum, { balance = 0 }) => sum + Math.max(0, balance), 0);
  };

  it('agree on all screens after part payments and overpayments', async () => {
    const { line } = await open('daycare-payment');
    const before = await owed();
    const pay = async (amount: string, by?: string) => {
      await press(line, 'Zawadi Mwende');
      if (by) await press(line, by);
      await type(line, 'Amount', amount);
      await press(line, 'Record the payment');
    };
    await pay('1,500.50', 'Bank');
    screen.getByText('KSh 1,500.50 recorded for Zawadi Mwende — balance now KSh 4,500');
    // No method is chosen this time, and the request must say cash. The "Bank" of the payment
    // before may not carry over.
    await pay('5000');
    screen.getByText('KSh 5,000 recorded for Zawadi Mwende — balance now KSh -500');
    expect(screen.queryByText('Zawadi Mwende')).toBeNull();
    expect(line.to('/daycare/payment')).toMatchObject([{ method: 'bank' }, { method: 'cash' }]);
    // Zawadi owed 6,000 and paid 6,500.50. The total falls by 6,000 only, since what is overpaid
    // does not count against other debts, and the dashboard and the arrears must arrive at the
    // same figure.
    expect(await owed()).toBe(before - 6000);
    const { finances } = await daycareDashboard();
    expect(finances?.outstanding).toBe(before - 6000);
    const arrears = (await daycareOutstanding()).children;
    expect(arrears.reduce((sum, { balance }) => sum + balance, 0)).toBe(before - 6000);
  });

  it('are paid also where the answer says no more than that', async () => {
    const { line } = await open('daycare');
    await press(line, 'Record payment');
    await type(line, 'Amount', '700');
    // The payment goes through but the answer holds no balance, so the message must end with the
    // name and not invent one.
    Object.assign(line, { trouble: 'empty', troubled: '/daycare/payment' });
    await press(line, 'Confirm payment');
    screen.getByText('KSh 700 recorded for Upendo Kariuki');
  });

  it.each(['', '0', '-500', '2k'])('never takes "%s" for an amount', async amount => {
    const { line } = await open('daycare');
    await press(line, 'Record payment');
    await type(line, 'Amount', amount);
    await press(line, 'Enter the amount');
    expect(line.to('/daycare/payment')).toEqual([]);
  });

  it('are owed no more once every part is paid', async () => {
    const { line } = await open('daycare-instalments');
    await press(line, '+ Create Plan');
    await press(line, 'Pendo Kiptoo');
    screen.getByText('Owed now: KSh 5,000');
    // Ten times the debt: 50,000 less the 5,000 owed gives the 45,000 in the warning.
    await type(line, 'Total Amount', '50000');
    screen.getByText('KSh 45,000 more than is owed');
    await type(line, 'Total Amount', '5000');
    await type(line, 'First Due Date (YYYY-MM-DD)', addDays(today(), 7));
    await press(line, '2');
    await press(line, 'Create Plan');
    for (let part = 0; part < 2; part++) {
      await open('daycare-payment', { line });
      await press(line, 'Pendo Kiptoo');
      await type(line, 'Amount', '2500');
      await press(line, 'Record the payment');
    }
    // Two parts of 2,500 cover the plan of 5,000, and ordinary payments are what completes it.
    expect((await daycareInstalments()).plans[0]?.status).toBe('completed');
  });

  it('are due in parts on the same date of each month', async () => {
    const { line } = await open('daycare-instalments');
    await press(line, '+ Create Plan');
    await press(line, 'Pendo Kiptoo');
    await type(line, 'Total Amount', '4500');
    await type(line, 'First Due Date (YYYY-MM-DD)', '2031-01-31');
    await press(line, 'Create Plan');
    // February has no 31st, so the second part falls on the 28th. March goes back to the 31st,
    // which shows that each date is counted from the first and not from the one before.
    expect(shown()).toMatch(/31 Jan 2031 .* 28 Feb 2031 .* 31 Mar 2031/);
  });

  it('bills nobody twice', async () => {
    const { line } = await open('daycare-invoices');
    const before = await owed();
    await press(line, 'Term 3');
    await press(line, 'Butterfly');
    await press(line, 'Generate invoices');
    screen.getByText('4 invoices generated');
    await press(line, 'All');
    // The server does the work but its answer gets lost, so the app can not know that the invoices
    // exist. It has to ask before sending again, and the repeat must create none.
    line.deaf = true;
    await press(line, 'Generate invoices');
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Generate invoices');
    screen.getByText('Send it again?');
    await press(line, 'Send it');
    screen.getByText('0 invoices generated');
    // That is 96,000 + 147,000 + 90,000 = 333,000 more. Butterfly's four children are in it once,
    // though both their room and "All" were billed.
    expect(await owed()).toBe(before + 4 * 24000 + 7 * 21000 + 5 * 18000);
  });

  it('are for the owner alone', async () => {
    await open('daycare', { person: 3 });
    screen.getByText('This screen is not yours');
  });
});

it('has no figures for a period where the server has none', async () => {
  const line = connect();
  Object.assign(line, { trouble: 'empty', troubled: '/daycare/profit' });
  await open('daycare-profit', { line });
  screen.getByText('No data available for this period');
});

it('counts no expense before its day', async () => {
  const { line } = await open('daycare-profit');
  const before = shown();
  await open('daycare-expenses', { line });
  await press(line, '+ Add Expense');
  await press(line, 'Rent');
  await type(line, 'Amount', '20000');
  await type(line, 'Date (YYYY-MM-DD)', addDays(today(), 1));
  await press(line, 'Save Expense');
  await open('daycare-profit', { line });
  // Compares all the text on the screen, so an expense dated tomorrow may not change a single
  // figure.
  expect(shown()).toBe(before);
});

it('records a dose once', async () => {
  const { line } = await open('daycare-dose', { params: { child: 1 } });
  await type(line, 'Medication Name *', 'Paracetamol');
  await type(line, 'Dose *', '5ml');
  await press(line, 'Record');
  screen.getByText('Please fill in all fields');
  await press(line, 'OK');
  await type(line, 'Time *', '10:30');
  await press(line, 'Record');
  // The first press only brings up the question, and this one confirms it under the same label.
  await press(line, 'Record');
  expect(line.to('/daycare/medication')).toHaveLength(1);
  screen.getByText('This record is immutable');
  await open('daycare-audit', { line });
  expect(screen.getAllByText('Medication: Paracetamol')).toHaveLength(2);
});

it.each([
  ['dose', 7, 'Imani Barasa has not granted medication consent', 'Record'],
  ['photo', 6, 'Joy Wanjiku has not granted photo consent', 'Send to parent'],
])('has no %s for a child whose parent has not allowed it', async (what, child, why, button) => {
  // Opens the form directly, past the list with its pills, so the refusal has to come from the
  // form itself.
  await open(`daycare-${what}`, { params: { child } });
  screen.getByText(new RegExp(why));
  expect(screen.queryByLabelText(button)).toBeNull();
});

it('says whose a late answer is to whoever writes about the next child', async () => {
  const { line } = await open('daycare-reports');
  await press(line, MARYS);
  await press(line, 'Some');
  await press(line, 'Upset');
  const answer = hold(line);
  await press(line, 'Send to parent');
  // Lets later requests through again, while the report already sent still waits for its answer.
  line.held = undefined;
  await press(line, '← Back');
  await press(line, 'Joy Wanjiku, Esther Wangari');
  await press(line, 'Happy');
  answer();
  await settle(line);
  screen.getByText('Report sent to parent!');
  // The late message names the first child and its choices, so nobody takes it for the report
  // being written. That one, for Esther's Joy, must still be open.
  screen.getByText('Joy Wanjiku · Mary Njeri, Some, Upset');
  screen.getByText('Esther Wangari');
});

it('sends a real picture, to the parents of that child', async () => {
  const { line } = await open('daycare-photos');
  await press(line, MARYS);
  await press(line, 'Send to parent');
  expect(line.to('/daycare/photo/upload')).toEqual([]);
  await press(line, 'Choose from gallery');
  await press(line, 'Send to parent');
  expect(line.to('/daycare/photo/upload')).toEqual([
    { child_id: 5, photo_base64: 'UElDVFVSRQ==', caption: '' },
  ]);
  screen.getByText('Photo sent to parent!');
});

it('has the picture of a child back when Android closed the app behind the camera', async () => {
  // The same text that the picker notes down before it opens the camera: tenant and child id. The
  // form of child 6 must leave the picture alone, and that of child 5 picks it up.
  await writeKey(K_PICTURE_OF, 'daycare 5');
  await open('daycare-photo', { params: { child: 6 } });
  expect(screen.queryByLabelText('The picture')).toBeNull();
  await open('daycare-photo', { params: { child: 5 } });
  screen.getByLabelText('The picture');
});
