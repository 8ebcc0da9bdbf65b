import { act, fireEvent, screen } from '@testing-library/react-native';
import { saveStaff } from '../../core/staff';
import { readOpen } from '../../kit';
import { signIn, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import {
  courierBoard,
  courierByZone,
  courierCodRecon,
  courierDashboard,
  courierDeliver,
  courierExpected,
  courierFail,
  courierMoney,
  courierMove,
  courierMyCod,
  courierOwed,
  courierParcel,
  courierProfit,
  courierSaveZone,
  courierSettle,
  courierToday,
} from './calls';
import { screens } from './screens';

walk('courier', screens);

const open = (key: string, options = {}) =>
  openScreen('courier', screens, `courier${key}`, options);
/** Amina on the staff list, who is the first rider. */
const AMINA = { person: 3, rider_id: 1 };

/** Fills the counter's form, up to the last press. */
async function takenIn(line: TestLine, receiver: string, cod = '') {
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
  await takenIn(line, 'Ruth Achieng', '1,500');
  await press(line, 'Record parcel');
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
  const [number = ''] = /CR-\d+(?= recorded)/.exec(shown()) ?? [];
  expect(screen.getByLabelText('Receiver').props.value).toBe('');
  expect(screen.getByLabelText('Phone').props.value).toBe('+254');
  await takenIn(line, 'Ben Kilonzo');
  await press(line, 'Record parcel');
  expect(line.to('/courier/parcel')[1]).toMatchObject({ sender_id: 1, zone_id: 2, cod_amount: 0 });

  await open('-dispatch', { line });
  await press(line, /Ruth Achieng/);
  await press(line, /Ben Kilonzo/);
  await press(line, 'Amina Hassan');
  await press(line, 'Dispatch 2 parcels to Amina Hassan');
  screen.getByText('2 parcels dispatched to Amina Hassan. They will see them now.');

  const { expected: before } = await courierExpected(AMINA);
  await open('-my-deliveries', { line, ...AMINA });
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
  const held = before + 1500;
  await open('-my-cod', { line, ...AMINA });
  screen.getByText(`KSh ${held.toLocaleString('en-KE')}`);

  await open('-handover', { line });
  await press(line, 'Amina Hassan');
  screen.getByText(`KSh ${held.toLocaleString('en-KE')}`);
  await type(line, 'Counted cash', String(held - 200));
  screen.getByText('Variance: KSh 200 short');
  await press(line, 'Record handover');
  screen.getByText('Handover recorded. Variance: KSh 200 short.');
  expect(screen.getByLabelText('Counted cash').props.value).toBe('');
  await press(line, 'Record handover');
  expect(line.to('/courier/handover')).toHaveLength(1);
  const { riders } = await courierCodRecon();
  expect(riders.find(({ id }) => id === 1)).toMatchObject({ variance: 200 });

  await open('-owed', { line });
  screen.getByText('Amina Hassan');
  const { total } = await courierOwed();
  const place = screen.getAllByText('Settle')[0];
  expect(place).toBeTruthy();
  await press(line, 'Settle');
  expect((await courierOwed()).total).toBeLessThan(total);
});

it.each(['12.5', '-5', 'lots'])('never sends a COD of "%s"', async cod => {
  const { line } = await open('-record');
  await press(line, /^Zuri Fashion/);
  await press(line, 'CBD');
  await press(line, /^Same day/);
  await takenIn(line, 'Ruth Achieng', cod);
  await press(line, 'Record parcel');
  expect(line.to('/courier/parcel')).toEqual([]);
});

it('has a parcel again with its sender, after a look at the others', async () => {
  const { line } = await open('-record');
  await press(line, /^Zuri Fashion/);
  await takenIn(line, 'Ruth Achieng');
  await press(line, 'Change');
  await press(line, /^Gadget Point/);
  expect(screen.getByLabelText('Receiver').props.value).toBe('');
  await press(line, 'Change');
  await press(line, /^Zuri Fashion/);
  expect(screen.getByLabelText('Receiver').props.value).toBe(' Ruth Achieng ');
});

it('adds a sender at the counter and goes on with him', async () => {
  const { line } = await open('-record');
  await press(line, '+ New sender');
  await type(line, 'Sender name', 'Baraka Shoes');
  await press(line, 'Save sender');
  await press(line, 'OK');
  await type(line, 'Sender phone', '+254 722 000 111');
  await press(line, 'Save sender');
  expect(line.to('/courier/sender/create')).toHaveLength(1);
  screen.getByText('Baraka Shoes');
  screen.getByText('Change');
});

it('tells the counter when a fee has changed since it was shown', async () => {
  const { line } = await open('-record');
  await press(line, /^Zuri Fashion/);
  await press(line, 'CBD');
  await press(line, /^Same day/);
  await takenIn(line, 'Ruth Achieng');
  screen.getByText('KSh 200');
  await courierSaveZone({ id: 1, name: 'CBD', base_fee: 300 });
  await press(line, 'Record parcel');
  expect(shown()).toContain('the delivery fee is KSh 300 now');
});

it('has a sender once', async () => {
  const { line } = await open('-record');
  await press(line, '+ New sender');
  await type(line, 'Sender name', 'Zuri fashion');
  await type(line, 'Sender phone', '+254700500101');
  await press(line, 'Save sender');
  screen.getByText('Zuri Fashion is among the senders already');
});

it('leaves the fee that somebody else has changed meanwhile', async () => {
  const { line } = await open('-settings');
  await press(line, 'CBD');
  await courierSaveZone({ id: 1, name: 'CBD', base_fee: 300 });
  act(() => void readOpen());
  await settle(line);
  await type(line, 'Zone name', 'City centre');
  await press(line, 'Save');
  expect(line.to('/courier/zone/save')[1]).toEqual({ id: 1, name: 'City centre', base_fee: 300 });
});

it('calls a rider on the number that the staff list has now', async () => {
  const { line } = await open('-riders');
  await saveStaff({ staff_id: AMINA.person, name: 'Amina Hassan', phone: '0799 111 222' });
  await open('-riders', { line });
  screen.getByText('0799 111 222');
});

it('ends a trip once, and only by the hand of its rider', async () => {
  const { line } = await open('-today');
  const { parcels } = await courierToday();
  signIn(line, 'courier', AMINA.person);
  const [hers, his] = ['Amina Hassan', 'Kevin Mutua'].map(
    name => parcels.find(one => one.rider === name && one.state === 'dispatched')?.id ?? 0,
  );
  const proof = { pod_receiver_confirm: '' };
  await expect(courierDeliver({ parcel_id: his ?? 0, ...proof })).rejects.toThrow('not with you');
  const { total_outstanding } = await courierMyCod();
  await courierDeliver({ parcel_id: hers ?? 0, ...proof });
  await expect(courierDeliver({ parcel_id: hers ?? 0, ...proof })).rejects.toThrow('already');
  await expect(
    courierFail({ parcel_id: hers ?? 0, fail_reason: 'refused', fail_note: '' }),
  ).rejects.toThrow('already');
  expect((await courierMyCod()).total_outstanding).toBe(total_outstanding);
});

it('fails a delivery with a reason, and sends the parcel out again', async () => {
  const { line } = await open('-my-deliveries', AMINA);
  await press(line, 'Mark failed');
  await press(line, 'Confirm failure');
  await press(line, 'OK');
  expect(line.to('/courier/fail')).toEqual([]);
  await press(line, 'Phone Off');
  await press(line, 'Confirm failure');
  const [{ parcel_id = 0 } = {}] = line.to('/courier/fail') as { parcel_id: number }[];
  await open('-failed', { line });
  const { parcel } = await courierParcel({ parcel_id });
  await type(line, 'Search a parcel or tracking number', parcel.tracking_number);
  screen.getByText('Phone Off');
  await press(line, 'Deliver again');
  screen.getByText(`${parcel.tracking_number} waits for dispatch`);
  await open('-parcel-detail', { line, params: { parcelId: parcel_id } });
  expect(shown()).toMatch(/Received .*Delivery failed · Phone Off .*Back at the counter/);
});

it('refuses a second handover of the same cash, and a settlement that has changed', async () => {
  const { line } = await open('-owed');
  const [debtor] = (await courierOwed()).riders;
  if (!debtor) throw new Error('Nobody owes anything');
  await open('-handover', { line });
  await press(line, debtor.name);
  await type(line, 'Counted cash', String(debtor.amount));
  screen.getByText('Variance: Matches exactly');
  line.deaf = true;
  await press(line, 'Record handover');
  await press(line, 'OK');
  line.deaf = false;
  await press(line, 'Record handover');
  screen.getByText('Handover recorded. Variance: Matches exactly.');
  await press(line, debtor.name);
  await type(line, 'Counted cash', String(debtor.amount));
  await press(line, 'Record handover');
  screen.getByText(`${debtor.name} has handed everything over already`);
  expect((await courierOwed()).riders.map(({ id }) => id)).not.toContain(debtor.id);
});

it('takes a handover back that was typed wrong', async () => {
  const { line } = await open('-handover');
  const { expected } = await courierExpected(AMINA);
  await press(line, 'Amina Hassan');
  await type(line, 'Counted cash', String(expected * 10));
  await press(line, 'Record handover');
  expect((await courierExpected(AMINA)).expected).toBe(0);
  const [newest] = screen.getAllByText('Take back');
  if (newest) fireEvent.press(newest);
  await press(line, 'Take back');
  expect(line.to('/courier/handover/back')).toHaveLength(1);
  screen.getByText(/Taken back/);
  expect(await courierExpected(AMINA)).toMatchObject({ expected });
});

it('puts right what was pressed for the wrong parcel', async () => {
  const { line } = await open('-handover');
  const { expected } = await courierExpected(AMINA);
  await open('-my-deliveries', { line, ...AMINA });
  await type(line, 'Search a parcel or tracking number', 'Grace Njeri');
  await press(line, 'Mark delivered');
  await press(line, 'Confirm delivery');
  const [{ parcel_id: parcelId = 0 } = {}] = line.to('/courier/deliver') as { parcel_id: number }[];
  await open('-parcel-detail', { line, params: { parcelId } });
  expect((await courierExpected(AMINA)).expected).toBeGreaterThan(expected);
  await press(line, 'Not delivered');
  await press(line, 'Not delivered');
  screen.getByText('Dispatched');
  expect((await courierExpected(AMINA)).expected).toBe(expected);
  await press(line, 'Back to the counter');
  await press(line, 'Void parcel');
  await press(line, 'Void parcel');
  screen.getByText('Void');
  expect(shown()).toMatch(/Not delivered after all .*Back at the counter .*Voided at the counter/);
});

it('sets nothing that one rider brought too much against what another owes', async () => {
  const { line } = await open('-today');
  const { parcels } = await courierToday();
  const paid = parcels.find(one => one.rider === 'Amina Hassan' && one.state === 'delivered');
  const { expected } = await courierExpected(AMINA);
  if (expected) await courierSettle({ ...AMINA, amount: expected, method: 'cash' });
  await courierMove({ parcel_id: paid?.id ?? 0, state: 'dispatched' });
  const { total } = await courierOwed();
  expect(total).toBeGreaterThan(0);
  await open('-cod-recon', { line });
  expect((await courierCodRecon()).variance).toBe(total);
  screen.getByText(`Others brought KSh ${paid?.cod_amount.toLocaleString('en-KE')} too much`);
});

it('finds a parcel by its number, also after it went back to its sender', async () => {
  const { line } = await open('-failed');
  const number = /CR-\d+/.exec(shown())?.[0] ?? '';
  await press(line, 'Return to sender');
  await press(line, 'Return to sender');
  await open('-board', { line });
  await type(line, 'Search a parcel or tracking number', number);
  await press(line, number);
  screen.getByText('Returned to the sender');
});

it('counts the cash for a returned parcel as returned', async () => {
  const { line } = await open('-failed');
  const before = await courierCodRecon();
  expect(before.total_returned).toBeGreaterThan(0);
  await press(line, 'Return to sender');
  await press(line, 'Return to sender');
  expect(line.to('/courier/parcel/move')).toHaveLength(1);
  expect(await courierCodRecon()).toEqual(before);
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
  expect([stats.cod_outstanding, day.owed, recon.variance]).toEqual(Array(3).fill(owed.total));
  expect(recon.total_expected - recon.total_handed).toBe(recon.variance);
  const [profit, zones] = [await courierProfit(), await courierByZone()];
  expect(zones.total).toBe(profit.revenue);
  expect(zones.zones.reduce((sum, { revenue }) => sum + revenue, 0)).toBe(zones.total);
  expect(stats.total).toBe(stats.delivered + stats.failed + stats.in_transit + stats.received);
});

it('lists what somebody took in, and leaves what is past to the owner', async () => {
  const { line } = await open('-record', AMINA);
  await press(line, /^Zuri Fashion/);
  await press(line, 'CBD');
  await press(line, /^Same day/);
  await takenIn(line, 'Ruth Achieng');
  await press(line, 'Record parcel');
  const { parcels } = await courierToday();
  expect(parcels.map(one => one.receiver_name)).toEqual(['Ruth Achieng']);

  const BRIAN = 2;
  signIn(line, 'courier', BRIAN);
  const parcel_id = (await courierBoard()).by_state.delivered?.at(-1)?.id ?? 0;
  await expect(courierMove({ parcel_id, state: 'dispatched' })).rejects.toThrow('Ask the owner');
});

it.each(['', '-board', '-cod-recon', '-money', '-parcel-detail'])(
  'keeps courier%s from a rider',
  async key => {
    const { line } = await open(key, { ...AMINA, params: { parcelId: 1 } });
    screen.getByText('This screen is not yours');
    expect(line.sent).toEqual([]);
  },
);
