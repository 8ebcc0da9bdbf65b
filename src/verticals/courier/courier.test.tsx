/*
 * Runs the courier screens against a test line that answers requests and records what was sent.
 * The tests open a screen by its key, type and press as a user does, then check the text on show,
 * the bodies that line.to returns for a path, or the figures that the calls answer. Handing `line`
 * on to a later `open` lets one test follow a parcel across screens. A save called directly plays
 * somebody else who changes data behind an open screen.
 */
import { act, screen } from '@testing-library/react-native';
import { saveStaff } from '../../core/staff';
import { readOpen } from '../../kit';
import { connect, signIn, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  courierByZone,
  courierCodRecon,
  courierDashboard,
  courierDeliver,
  courierExpected,
  courierFail,
  courierMoney,
  courierMyCod,
  courierMyDeliveries,
  courierOwed,
  courierParcel,
  courierProfit,
  courierSaveZone,
  courierToday,
} from './calls';
import { screens } from './screens';

walk('courier', screens);

/**
 * The key is appended to 'courier': '-record' opens courier-record, and '' opens the start screen.
 */
const open = (key: string, options = {}) =>
  openScreen('courier', screens, `courier${key}`, options);
/**
 * `person` is who signs in, `rider_id` is what the calls ask for. One object serves both, as
 * screen options and as a request body.
 */
const AMINA = { person: 3, rider_id: 3 };

/** Fills the counter's form, up to the last press. */
async function takenIn(line: TestLine, receiver: string, cod = '') {
  // The spaces around the name check the trimming: the body expected below has none.
  await type(line, 'Receiver', ` ${receiver} `);
  // Typed as it is known, behind the country code that stands there.
  await type(line, 'Phone', '+2540712 345 678');
  await type(line, 'Destination', 'Moi Avenue 4');
  await type(line, 'Cash on delivery (KSh)', cod);
}

it('takes a parcel from the counter to the door, and its cash to the business', async () => {
  const { line } = await open('-record');
  await press(line, /^Zuri Fashion/);
  await press(line, 'Westlands');
  await press(line, /^Express/);
  screen.getByText('KSh 375');
  // The comma must be read as a thousands mark, so '1,500' goes out as 1500.
  await takenIn(line, 'Ruth Achieng', '1,500');
  await press(line, 'Record parcel');
  // Compared as a whole, so an extra or a missing field fails here. Only the reference is matched
  // by pattern, since it differs on each run.
  expect(line.to('/courier/parcel')).toEqual([
    {
      sender_id: 1,
      receiver_name: 'Ruth Achieng',
      receiver_phone: '+254712 345 678',
      destination: 'Moi Avenue 4',
      zone_id: 2,
      service_id: 2,
      cod_amount: 1500,
      description: '',
      paid_method: 'cash',
      client_ref: expect.stringMatching(/^cl-\d+-/),
    },
  ]);
  // The test learns the tracking number from the message alone, and needs it later to search for
  // this parcel.
  const [number = ''] = /CR-\d+(?= recorded)/.exec(shown()) ?? [];
  expect(screen.getByLabelText('Receiver').props.value).toBe('');
  // The phone goes back to its country code, not to an empty field.
  expect(screen.getByLabelText('Phone').props.value).toBe('+254');
  await takenIn(line, 'Ben Kilonzo');
  await press(line, 'Record parcel');
  // Sender, zone and service are not pressed again: they stay for the next parcel, and the empty
  // COD becomes 0.
  expect(line.to('/courier/parcel')[1]).toMatchObject({ sender_id: 1, zone_id: 2, cod_amount: 0 });

  await open('-dispatch', { line });
  await press(line, /Ruth Achieng/);
  await press(line, /Ben Kilonzo/);
  await press(line, 'Amina Hassan');
  await press(line, 'Dispatch 2 parcels to Amina Hassan');
  screen.getByText('2 parcels dispatched to Amina Hassan. They will see them now.');

  // She may hold cash from the sample data already, so the sum before the delivery is read and not
  // assumed.
  const { expected: before } = await courierExpected(AMINA);
  await open('-my-deliveries', { line, ...AMINA });
  // The second parcel's delivery is begun and cancelled on purpose. What was typed for it must not
  // turn up in the form of the first parcel, whose field is checked to be empty.
  await type(line, 'Search a parcel or tracking number', 'Ben');
  await press(line, 'Mark delivered');
  await type(line, 'Receiver confirmation (optional)', 'Ben himself');
  await press(line, 'Cancel');
  await type(line, 'Search a parcel or tracking number', number);
  await press(line, 'Mark delivered');
  screen.getByText(`${number} - Ruth Achieng`);
  expect(screen.getByLabelText('Receiver confirmation (optional)').props.value).toBe('');
  await type(line, 'Receiver confirmation (optional)', 'Ruth A.');
  await press(line, 'Confirm delivery');
  expect(line.to('/courier/deliver')).toMatchObject([{ pod_receiver_confirm: 'Ruth A.' }]);
  // Only the first parcel adds to the sum; the second was not delivered and carries no COD.
  const held = before + 1500;
  await open('-my-cod', { line, ...AMINA });
  screen.getByText(`KSh ${held.toLocaleString('en-KE')}`);

  await open('-handover', { line });
  await press(line, 'Amina Hassan');
  screen.getByText(`KSh ${held.toLocaleString('en-KE')}`);
  // Counting 200 less than she holds makes the variance 200 whatever the sum before was.
  await type(line, 'Counted cash', String(held - 200));
  screen.getByText('Variance: KSh 200 short');
  await press(line, 'Record handover');
  screen.getByText('Handover recorded. Variance: KSh 200 short.');
  expect(screen.getByLabelText('Counted cash').props.value).toBe('');
  // The amount was emptied by the first save, so this press must send nothing and the count stays
  // at 1.
  await press(line, 'Record handover');
  expect(line.to('/courier/handover')).toHaveLength(1);
  const { riders } = await courierCodRecon();
  expect(riders.find(({ id }) => id === AMINA.rider_id)).toMatchObject({ variance: 200 });

  await open('-owed', { line });
  screen.getByText('Amina Hassan');
  const { total } = await courierOwed();
  const place = screen.getAllByText('Settle')[0];
  expect(place).toBeTruthy();
  await press(line, 'Settle');
  // Asks only that the total falls, because the test does not fix which rider's debt is settled.
  expect((await courierOwed()).total).toBeLessThan(total);
});

// All other fields are filled as for a good parcel, so only the COD can hold it back. A fraction,
// a negative sum and a word must each be refused, not rounded or sent as 0.
it.each(['12.5', '-5', 'lots'])('never sends a COD of "%s"', async cod => {
  const { line } = await open('-record');
  await press(line, /^Zuri Fashion/);
  await press(line, 'CBD');
  await press(line, /^Same day/);
  await takenIn(line, 'Ruth Achieng', cod);
  await press(line, 'Record parcel');
  expect(line.to('/courier/parcel')).toEqual([]);
});

it('keeps the parcel when its sender is corrected, and nothing of it for the wrong one', async () => {
  const { line } = await open('-record');
  await press(line, /^Zuri Fashion/);
  await press(line, 'CBD');
  await press(line, /^Same day/);
  await takenIn(line, 'Ruth Achieng', '1500');
  // The sender is changed before saving, so what was typed so far has to move along to the new
  // one.
  await press(line, 'Change');
  await press(line, /^Gadget Point/);
  await press(line, 'Record parcel');
  expect(line.to('/courier/parcel')).toMatchObject([
    { sender_id: 3, receiver_name: 'Ruth Achieng', cod_amount: 1500 },
  ]);
  // The parcel was first typed under this sender. Now that it is saved for the other one, going
  // back must not bring the old text up again.
  await press(line, 'Change');
  await press(line, /^Zuri Fashion/);
  expect(screen.getByLabelText('Receiver').props.value).toBe('');
});

it('adds a sender at the counter and goes on with him', async () => {
  const { line } = await open('-record');
  await press(line, '+ New sender');
  await type(line, 'Sender name', 'Baraka Shoes');
  // Pressed without a phone on purpose. A message has to be closed with OK, and the single request
  // counted below shows that this press sent nothing.
  await press(line, 'Save sender');
  await press(line, 'OK');
  await type(line, 'Sender phone', '+254 722 000 111');
  await press(line, 'Save sender');
  expect(line.to('/courier/sender/create')).toHaveLength(1);
  screen.getByText('Baraka Shoes');
  // 'Change' stands beside a chosen sender, so the new one is in use without a further press.
  screen.getByText('Change');
});

it('asks for the fee that the server has put on the parcel', async () => {
  const { line } = await open('-record');
  await press(line, /^Zuri Fashion/);
  await press(line, 'CBD');
  await press(line, /^Same day/);
  await takenIn(line, 'Ruth Achieng');
  screen.getByText('KSh 200');
  // Changes the fee behind the open form, which still shows 200. The message must tell 300,
  // although courierRecord is typed to answer no more than a tracking number.
  await courierSaveZone({ id: 1, name: 'CBD', base_fee: 300 });
  await press(line, 'Record parcel');
  expect(shown()).toMatch(/CR-\d+ recorded Delivery fee KSh 300 · Ruth Achieng/);
});

it.each([
  ['/courier/zones', 'No zones yet. Add them in Settings.'],
  ['/courier/services', 'No services yet. Add them in Settings.'],
])('says what a new business lacks: %s', async (troubled, text) => {
  // The trouble is set before the screen opens, so that its first reads already meet it. Each case
  // empties one path.
  await open('-record', { line: Object.assign(connect(), { trouble: 'empty', troubled }) });
  screen.getByText(text);
});

it('has a sender once', async () => {
  const { line } = await open('-record');
  await press(line, '+ New sender');
  // Differs from the stored name by a small f; the message below must give the stored spelling.
  await type(line, 'Sender name', 'Zuri fashion');
  await type(line, 'Sender phone', '+254700500101');
  await press(line, 'Save sender');
  screen.getByText('Zuri Fashion is among the senders already');
});

it('leaves the fee that somebody else has changed meanwhile', async () => {
  const { line } = await open('-settings');
  await press(line, 'CBD');
  await courierSaveZone({ id: 1, name: 'CBD', base_fee: 300 });
  // Makes the open screen read its data again. `void` keeps the result from act, which would
  // otherwise treat a returned promise as asynchronous work, and settle waits for the rest.
  act(() => void readOpen());
  await settle(line);
  await type(line, 'Zone name', 'City centre');
  await press(line, 'Save');
  // Index 1, because the direct save above was request 0. Only the name was typed, so the fee sent
  // must be the new 300 and not the one the form opened with.
  expect(line.to('/courier/zone/save')[1]).toEqual({ id: 1, name: 'City centre', base_fee: 300 });
});

it('calls a rider on the number that the staff list has now', async () => {
  // Opened once before the change, so that the old number has been read and a stale copy would
  // show on the second opening.
  const { line } = await open('-riders');
  await saveStaff({ staff_id: AMINA.person, name: 'Amina Hassan', phone: '0799 111 222' });
  await open('-riders', { line });
  screen.getByText('0799 111 222');
});

it('ends a trip once, and only by the hand of its rider', async () => {
  const { line } = await open('-today');
  const { parcels } = await courierToday();
  // The calls below go out without a screen of hers, so the person is switched by hand.
  signIn(line, 'courier', AMINA.person);
  const [hers, his] = ['Amina Hassan', 'Kevin Mutua'].map(
    name => parcels.find(one => one.rider === name && one.state === 'dispatched')?.id ?? 0,
  );
  const proof = { pod_receiver_confirm: '' };
  // A parcel that another rider carries is refused, even though it is still under way.
  await expect(courierDeliver({ parcel_id: his ?? 0, ...proof })).rejects.toThrow('not with you');
  const { total_outstanding } = await courierMyCod();
  await courierDeliver({ parcel_id: hers ?? 0, ...proof });
  // Once delivered, the parcel takes no second end of either kind, neither another delivery nor a
  // failure.
  await expect(courierDeliver({ parcel_id: hers ?? 0, ...proof })).rejects.toThrow('already');
  await expect(
    courierFail({ parcel_id: hers ?? 0, fail_reason: 'refused', fail_note: '' }),
  ).rejects.toThrow('already');
  expect((await courierMyCod()).total_outstanding).toBe(total_outstanding);
});

it('fails a delivery with a reason', async () => {
  const { line } = await open('-my-deliveries', AMINA);
  await press(line, 'Mark failed');
  // No reason is chosen yet, so this press must send nothing.
  await press(line, 'Confirm failure');
  expect(line.to('/courier/fail')).toEqual([]);
  await press(line, 'Phone Off');
  await press(line, 'Confirm failure');
  // The test does not pick the parcel itself, so the id is taken from the body that was sent. The
  // defaults only satisfy the types.
  const [{ parcel_id = 0 } = {}] = line.to('/courier/fail') as { parcel_id: number }[];
  await open('-failed', { line });
  const { parcel } = await courierParcel({ parcel_id });
  await type(line, 'Search a parcel or tracking number', parcel.tracking_number);
  screen.getByText('Phone Off');
  await press(line, parcel.tracking_number);
  // Checks the order of the history as well as its text: taken in, dispatched, failed. The reason
  // must appear in words, not as the key phone_off.
  expect(shown()).toMatch(/Received .*Dispatched to Amina Hassan .*Delivery failed · Phone Off/);
});

it('offers no end for a parcel that has one by now', async () => {
  const { line } = await open('-my-deliveries', AMINA);
  await press(line, 'Mark delivered');
  const { parcels } = await courierMyDeliveries();
  const parcel = parcels.find(({ state }) => state === 'in_transit');
  // Makes sure that the form is open for this very parcel; otherwise failing it below would prove
  // nothing.
  screen.getByText(`${parcel?.tracking_number} - ${parcel?.receiver_name}`);
  // Ends the parcel behind the open form. Once the screen has read again, the confirm button must
  // be gone.
  await courierFail({ parcel_id: parcel?.id ?? 0, fail_reason: 'refused', fail_note: '' });
  act(() => void readOpen());
  await settle(line);
  expect(screen.queryByText('Confirm delivery')).toBeNull();
});

it('counts a handover once whose answer was lost', async () => {
  const { line } = await open('-handover');
  const [debtor] = (await courierOwed()).riders;
  if (!debtor) throw new Error('Nobody owes anything');
  await press(line, debtor.name);
  await type(line, 'Counted cash', String(debtor.amount));
  screen.getByText('Variance: Matches exactly');
  // While deaf, the line loses the answer but not the request: the handover is recorded, yet the
  // screen reports trouble that must be closed with OK.
  line.deaf = true;
  await press(line, 'Record handover');
  await press(line, 'OK');
  line.deaf = false;
  await press(line, 'Record handover');
  screen.getByText('Handover recorded. Variance: Matches exactly.');
  // Counted twice, the same cash would leave a negative variance: 3,000 expected less 6,000 handed
  // over is -3,000. 0 shows that the repeat was recognised.
  expect((await courierCodRecon()).riders.find(({ id }) => id === debtor.id)?.variance).toBe(0);
});

it('tells the time of what came in today, and the day of what came before', async () => {
  await open('-today');
  // Today's parcel shows the time alone; the older one below needs weekday and date before it.
  screen.getByText('CBD · 06:40');
  screen.getByText("Karen & Lang'ata · Fri 1 Jan · 16:30");
});

it('shows the same money on every screen', async () => {
  await open('');
  const [{ stats }, day, recon, owed] = [
    await courierDashboard(),
    await courierMoney(),
    await courierCodRecon(),
    await courierOwed(),
  ];
  expect(day.delivery_fees).toBe(stats.revenue);
  expect((day.by_method.cash ?? 0) + (day.by_method.mpesa ?? 0)).toBe(day.total);
  // Three answers must each give the owed total: the dashboard, the money screen's figures and the
  // reconciliation. Filling an array with it compares all three at once and shows on failure which
  // one differs.
  expect([stats.cod_outstanding, day.owed, recon.variance]).toEqual(Array(3).fill(owed.total));
  expect(recon.total_expected - recon.total_handed).toBe(recon.variance);
  const [profit, zones] = [await courierProfit(), await courierByZone()];
  expect(zones.total).toBe(profit.revenue);
  // Adds up the zones separately, so that a total which matches the profit but not its own rows is
  // caught.
  expect(zones.zones.reduce((sum, { revenue }) => sum + revenue, 0)).toBe(zones.total);
  expect(stats.total).toBe(stats.delivered + stats.failed + stats.in_transit + stats.received);
});

it('lists what somebody took in', async () => {
  const { line } = await open('-record', AMINA);
  await press(line, /^Zuri Fashion/);
  await press(line, 'CBD');
  await press(line, /^Same day/);
  await takenIn(line, 'Ruth Achieng');
  await press(line, 'Record parcel');
  const { parcels } = await courierToday();
  // An exact list: parcels that others took in today must not be among hers.
  expect(parcels.map(one => one.receiver_name)).toEqual(['Ruth Achieng']);
});

it('shows a rider whom to call about his own parcel, and nobody else', async () => {
  const { line } = await open('-my-deliveries', AMINA);
  const { parcels } = await courierMyDeliveries();
  const [{ tracking_number = '' } = {}] = parcels;
  await press(line, tracking_number);
  screen.getByText('Call');
  // The same line and the same parcel, but another person. Knowing the id must not be enough to
  // open it.
  await open('-parcel-detail', { line, person: 4, params: { parcelId: parcels[0]?.id } });
  screen.getByText('This parcel is not with you');
});

it.each(['', '-cod-recon', '-money'])('keeps courier%s from a rider', async key => {
  const { line } = await open(key, AMINA);
  screen.getByText('This screen is not yours');
  // Nothing may have been sent: the screen has to refuse before it asks for data, not hide an
  // answer it already has.
  expect(line.sent).toEqual([]);
});
