/*
 * Drives the ticket screens as a person would and checks the text they show and the requests they
 * send. A test opens a screen, gets its `line` back and passes that on to later screens, so they
 * work on the same data. The line can be made to fail in different ways: with `deaf` the request
 * takes effect but its answer is lost, with `trouble` set to 'offline' it has no effect, and
 * `hold` delays the answer. Calls made directly, without a screen, play the part of somebody on
 * another phone.
 */
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { staffIn } from '../../core/staffScreens';
import { addDays, readOpen, today } from '../../kit';
import { hold, type TestLine } from '../../testing/line';
import { openScreen, press, settle, shown, type } from '../../testing/screen';
import { walk } from '../../testing/walk';
import { app } from './app';
import {
  ticketAdvanceSales,
  ticketEvent,
  ticketEventStatus,
  ticketLive,
  ticketRules,
  ticketRulesSave,
  ticketSell,
  ticketSellAdvance,
} from './calls';
import { screens } from './screens';

walk('ticket', { ...screens, ...staffIn(app) });

/**
 * The event that the gate screens choose when they are opened without an `eventId`, which the
 * selling tests rely on.
 */
const FESTIVAL = 1;

const open = async (key: string, line?: TestLine, params = {}, person = 1) =>
  (await openScreen('ticket', screens, key, { line, params, person })).line;

const figure = (name: string) => {
  // Reads the number after a label in the text of the whole screen: "Cash KSh 1,250.50" gives
  // 1250.5. A label that is not found gives 0, not an error. The name goes into the pattern as it
  // is, so it should hold no special characters.
  const [, amount = ''] = new RegExp(`${name} (?:KSh )?(-?[\\d,.]+)`).exec(shown()) ?? [];
  return Number(amount.replace(/,/g, ''));
};

/** A hand-held reader types the code and presses return. */
const scan = async (line: TestLine, code: string) => {
  const field = screen.getByLabelText('Ticket code');
  fireEvent.changeText(field, code);
  // The text is passed in the event as well, because the screen submits what the event carries and
  // not what its state holds.
  fireEvent(field, 'submitEditing', { nativeEvent: { text: code } });
  await settle(line);
};
const sign = () => within(screen.getByRole('alert'));

/**
 * Ask for these before scanning, as a ticket that was let in drops out of the list. The cast
 * promises three of them, so the sample data must have that many.
 */
const unused = async () =>
  (await ticketAdvanceSales({ event_id: FESTIVAL })).tickets
    .filter(({ status }) => status !== 'scanned')
    .map(one => one.ticket_number) as [string, string, string];

describe('the scanner', () => {
  it('lets a ticket in once, at whatever gate, without a tap between two scans', async () => {
    const line = await open('GateScanner');
    const [first, second] = await unused();
    await scan(line, ` ${first} `);
    // A return on an empty field is ignored, so the last sign stays and no notice opens. The Scan
    // button with an empty field does complain, as checked below.
    await scan(line, '');
    sign().getByText('ADMITTED');
    await scan(line, second);
    sign().getByText('ADMITTED');
    sign().getByText(`Ticket: ${second}`);
    await scan(line, first);
    sign().getByText('REJECTED');
    sign().getByText(/^Already in at Gate A/);
    // The first ticket has two rows: a scan that was answered stays in the log when the same code
    // is read again.
    screen.getByText('Scan Log (3)');
    await press(line, 'Scan');
    screen.getByText('Enter or scan a QR code');
    await press(line, 'OK');
    expect(line.to('/ticket/scan')).toHaveLength(3);

    // Another person starts with an empty log, so this refusal can only come from the answer.
    await open('GateScanner', line, {}, 2);
    await scan(line, second);
    sign().getByText('REJECTED');
  });

  it('asks whether it is the same guest when the answer to the first try was lost', async () => {
    const line = await open('GateScanner');
    const [first, second] = await unused();
    await scan(line, first);
    line.deaf = true;
    await scan(line, second);
    // The yes for the last guest is none for this one.
    expect(sign().queryByText('ADMITTED')).toBeNull();
    sign().getByText('SCAN AGAIN');
    line.deaf = false;
    // The lost try did let the ticket in, so the answer is now a refusal. The scanner remembers
    // that this code had no answer and asks instead of turning the guest away.
    await scan(line, second);
    sign().getByText('SAME GUEST?');
    // The memory of the lost try was used up by the scan before, and no row without an answer is
    // left, so this is a plain refusal.
    await scan(line, second);
    sign().getByText('REJECTED');
  });

  it('does not turn away a guest whom it may have let in without an answer', async () => {
    const line = await open('GateScanner');
    const [first, second, third] = await unused();
    await scan(line, third);
    line.deaf = true;
    await scan(line, first);
    line.deaf = false;
    await scan(line, second);
    sign().getByText('ADMITTED');
    // A lost scan is in the log, but its number is known and is not this one, so it cannot excuse
    // this ticket.
    await scan(line, third.replace('TKT-', ''));
    sign().getByText('REJECTED');
    // Typed without its prefix, the code differs from the one that was lost. Only the number at
    // the end of both links them.
    await scan(line, first.replace('TKT-', ''));
    sign().getByText('SAME GUEST?');
    sign().getByText(/^Already in/);
  });

  it('takes one guest for the one whose QR code had no answer, and not everybody', async () => {
    const line = await open('GateScanner');
    const [first, second] = await unused();
    await scan(line, first);
    await scan(line, second);
    line.deaf = true;
    // This code has no number at its end, so the lost scan could have been anybody's.
    await scan(line, '4VTPB5RN7Z7QPHMX');
    line.deaf = false;
    // The first refused ticket takes the lost scan for itself, and its number is written into that
    // row. The second ticket then finds no open scan and is refused, while the first still matches
    // by number.
    await scan(line, first);
    sign().getByText('SAME GUEST?');
    await scan(line, second);
    sign().getByText('REJECTED');
    await scan(line, first);
    sign().getByText('SAME GUEST?');
  });

  it('turns away a used ticket, however the one without an answer was typed', async () => {
    const line = await open('GateScanner');
    // A prefix that ends in digits: the number has to be taken from the end of the text, after the
    // last separator, and not from the 27.
    await ticketRulesSave({ ticket_number_prefix: 'NC27' });
    const buyer = { buyer_name: 'Ann', buyer_phone: '0711', payment_ref: '' };
    const sale = { ...buyer, event_id: FESTIVAL, type_id: 2, payment_method: 'mpesa' } as const;
    const { ticket_number: used } = await ticketSellAdvance(sale);
    const { ticket_number: other } = await ticketSellAdvance(sale);
    await scan(line, used);
    line.deaf = true;
    // With a space for the dash the number can still be read. Were it not, this would pass for a
    // QR code of unknown owner and excuse the used ticket.
    await scan(line, other.replace('-', ' '));
    line.deaf = false;
    await scan(line, used);
    sign().getByText('REJECTED');
  });

  it('never shows a late answer to the next guest', async () => {
    const line = await open('GateScanner');
    const [first] = await unused();
    const release = hold(line);
    await scan(line, first);
    sign().getByText('CHECKING');
    // Lets the next request through while the first is still held, so that the answers arrive in
    // the wrong order.
    line.held = undefined;
    await scan(line, 'TKT-0');
    sign().getByText('REJECTED');
    release();
    await settle(line);
    // The late answer goes to the row with its own code. The sign shows the newest row, so it does
    // not change, and no third row appears.
    sign().getByText('REJECTED');
    screen.getByText('Scan Log (2)');
  });

  it('keeps a ticket without an answer in the log until it is scanned again', async () => {
    const line = await open('GateScanner');
    const [first, second] = await unused();
    line.trouble = 'offline';
    await scan(line, first);
    line.trouble = undefined;
    await scan(line, second);
    sign().getByText('ADMITTED');
    screen.getByText(first);
    screen.getByText('?');
    // Offline, the first try never took effect, so this one is admitted. It replaces the row
    // without an answer, which leaves two rows and no question mark.
    await scan(line, first);
    sign().getByText('ADMITTED');
    expect(screen.queryByText('?')).toBeNull();
    screen.getByText('Scan Log (2)');
  });

  it.each(['refusal', 'offline'] as const)('lets nobody in at a %s', async trouble => {
    const line = await open('GateScanner');
    const [first] = await unused();
    line.trouble = trouble;
    await scan(line, first);
    expect(sign().queryByText('ADMITTED')).toBeNull();
    line.trouble = undefined;
    // Neither kind of trouble may use up the ticket: it must still be good for one entry.
    await scan(line, first);
    sign().getByText('ADMITTED');
  });
});

describe('selling', () => {
  it('puts cash into the drawer of the gate where it was paid', async () => {
    const line = await open('MyGate', undefined, {}, 2);
    const cash = figure('Cash');
    await open('SellWalkin', line, {}, 2);
    await press(line, /^Regular, KSh 500/);
    await type(line, 'Discount (KSh)', '49.50');
    screen.getByText('Total: KSh 450.50');
    await press(line, 'Sell Ticket');
    screen.getByText('Ticket Sold!');
    // The M-Pesa sale must leave the drawer alone, so the cash grows by 500 less 49.50 and nothing
    // more. The discount was cleared after the first sale and is sent as 0.
    await press(line, /^Regular, KSh 500/);
    await press(line, 'M-Pesa');
    await press(line, 'Sell Ticket');
    expect(line.to('/ticket/sell')).toMatchObject([
      { payment_method: 'cash', discount: 49.5 },
      { payment_method: 'mpesa', discount: 0 },
    ]);
    await open('MyGate', line, {}, 2);
    expect(figure('Cash')).toBeCloseTo(cash + 450.5);

    const { gates } = await ticketLive({ event_id: FESTIVAL });
    expect(gates[1]?.cash_expected).toBeCloseTo(cash + 450.5);
  });

  it('says that it is sold when the answer says no more than yes', async () => {
    const line = await open('SellWalkin');
    await press(line, /^Regular, KSh 500/);
    // Only the selling call is troubled, so the event still loads. The answer has neither number
    // nor QR code, and the page must manage without them.
    Object.assign(line, { trouble: 'empty', troubled: '/ticket/sell' });
    await press(line, 'Sell Ticket');
    screen.getByText('Ticket Sold!');
  });

  it('tells what became of a sale and of a scan while another screen is open', async () => {
    const line = await open('SellWalkin');
    const leaveDuring = async (send: () => Promise<void>, next: string) => {
      // The answer has to be held before sending, and the hold lifted before leaving, or the next
      // screen could not load either.
      const release = hold(line);
      await send();
      line.held = undefined;
      await press(line, 'Menu');
      await press(line, next);
      release();
      await settle(line);
    };
    await press(line, /^Regular, KSh 500/);
    await leaveDuring(() => press(line, 'Sell Ticket'), 'Scan tickets');
    screen.getByText('Ticket Sold!');
    const [ticket = ''] = /TKT-\d+/.exec(shown()) ?? [];
    await press(line, 'OK');
    await leaveDuring(() => scan(line, ticket), 'My sales');
    screen.getByText('ADMITTED');
  });

  it('tells how many there were before a sale without an answer', async () => {
    const line = await open('SellWalkin');
    await press(line, 'Regular, KSh 500 | 78 left');
    // The sale goes through but its answer is lost. The count before it, 78, is what lets the
    // seller find out.
    line.deaf = true;
    await press(line, 'Sell Ticket');
    screen.getByText(/Before this sale: Regular, 78 left\.$/);
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Sell Ticket');
    // The second press asks before it sells again. Declining sends nothing, and the 77 left show
    // that the first sale did arrive.
    await press(line, 'Not yet');
    screen.getByLabelText('Regular, KSh 500 | 77 left');
    expect(line.to('/ticket/sell')).toHaveLength(1);
  });

  it('sells the last ticket once', async () => {
    const line = await open('SellWalkin');
    await press(line, /^VIP, .* 1 left$/);
    const vip = (await ticketEvent({ event_id: FESTIVAL })).event.types[2]?.id ?? 0;
    const buyer = { buyer_name: 'Ann', buyer_phone: '0711', payment_ref: '' };
    // Sold past the open screen, which still offers the last VIP ticket, so the refusal has to
    // come from the call.
    await ticketSellAdvance({
      ...buyer,
      event_id: FESTIVAL,
      type_id: vip,
      payment_method: 'mpesa',
    });
    await press(line, 'Sell Ticket');
    screen.getByText('VIP is sold out');
    expect(screen.queryByText('Ticket Sold!')).toBeNull();
    await press(line, 'OK');
    expect(screen.getAllByText(/SOLD OUT$/)).toHaveLength(2);
  });

  it('sells on for the same event when another one begins', async () => {
    const line = await open('SellWalkin');
    const before = (await ticketLive({ event_id: FESTIVAL })).sold;
    // A second event goes live after the screen has chosen its own. The sale must still count for
    // the first.
    await ticketEventStatus({ event_id: 2, status: 'live' });
    await press(line, /^Regular, KSh 500/);
    await press(line, 'Sell Ticket');
    screen.getByText('Ticket Sold!');
    expect((await ticketLive({ event_id: FESTIVAL })).sold).toBe(before + 1);
  });
});

it('tells the supervisor how an event goes, and not what it earned', async () => {
  await open('LiveDashboard', undefined, { eventId: FESTIVAL }, 2);
  // Makes sure the figures are there first, otherwise the missing revenue would prove nothing.
  screen.getByText('Sold');
  expect(screen.queryByText('Revenue')).toBeNull();
});

it('does not take back with the rules what somebody else has changed since', async () => {
  const line = await open('Rules');
  await type(line, 'Discount Cap (%)', '15');
  // The comp limit of 20 equals the usual value but is sent because it was stored already. Rules
  // such as the archive days were never stored and stay out.
  await press(line, 'Save Rules');
  // What was never set stays so.
  expect(line.to('/ticket/config/save')).toEqual([
    { discount_cap_pct: 15, comp_limit: 20, seller_commission_pct: 4 },
  ]);
  const { config } = await ticketRules();
  // Somebody else raises the cap from 15 to 20. The form is read again and only the comp limit is
  // typed, so saving must not bring the 15 back.
  await ticketRulesSave({ ...config, discount_cap_pct: 20 });
  await act(async () => void (await readOpen()));
  await type(line, 'Comp Limit Per Event', '30');
  await press(line, 'Save Rules');
  expect((await ticketRules()).config).toMatchObject({ discount_cap_pct: 20, comp_limit: 30 });
});

it('creates no event on a day that there is not', async () => {
  const line = await open('CreateEvent');
  await type(line, 'Event Name *', 'Jazz Night');
  // Written in the right form, but February has no 30th, so checking the pattern alone would let
  // it pass.
  await type(line, 'Start Date * (YYYY-MM-DD HH:MM)', '2031-02-30 19:00');
  await press(line, 'Create Event');
  screen.getByText(/^Write the date as YYYY-MM-DD HH:MM/);
});

it('takes an event from the first form to its last count', async () => {
  const line = await open('CreateEvent');
  await press(line, 'Create Event');
  screen.getByText('Event name is required');
  await press(line, 'OK');
  await type(line, 'Event Name *', 'Jazz Night');
  await type(line, 'Price', '1,500');
  await type(line, 'Cap', '1');
  await press(line, '+ Add Type');
  await type(line, 'Notes', 'Doors at six');
  const tomorrow = addDays(today(), 1);
  await type(line, 'Start Date * (YYYY-MM-DD HH:MM)', `${tomorrow} 19:00`);
  await press(line, 'Create Event');
  expect(line.to('/ticket/events/create')).toEqual([
    {
      name: 'Jazz Night',
      date_start: `${tomorrow} 19:00`,
      venue: '',
      capacity_total: 0,
      notes: 'Doors at six',
      ticket_types: [{ name: 'Regular', price: 1500, capacity: 1 }],
      gates: [{ name: 'Gate A' }],
    },
  ]);
  screen.getByText('Doors at six');
  // The id that the newly created event gets, so it depends on the events in the sample data.
  const id = 6;
  const sale = {
    event_id: id,
    type_id: (await ticketEvent({ event_id: id })).event.types[0]?.id ?? 0,
    payment_method: 'cash' as const,
    payment_ref: '',
    buyer_name: '',
    buyer_phone: '',
    discount: 0,
  };
  // An event that was just created sells nothing until its sales are opened.
  await expect(ticketSell(sale)).rejects.toThrow('not on sale');
  await press(line, 'Open sales');
  await press(line, 'Go live');
  await press(line, 'Close event');
  await press(line, 'Close event');
  screen.getByText('Count the cash of Gate A first');
  await press(line, 'OK');

  await open('GateClose', line, { eventId: id });
  await press(line, 'Close Gate');
  screen.getByText('Count the cash first');
  await press(line, 'OK');
  // On another phone the last ticket is sold meanwhile.
  await ticketSell(sale);
  // The one ticket cost 1,500 in cash, so counting 1,250 leaves 250 missing. It was sold after
  // this screen was opened, so the expected cash must include sales made since.
  await type(line, 'Cash Counted (KSh)', '1,250');
  await press(line, 'Close Gate');
  await press(line, 'Close Gate');
  screen.getByText('KSh -250 (-250)');
  await open('EventDetail', line, { eventId: id });
  // Refused earlier because the cash was not counted, the same two presses now close the event.
  await press(line, 'Close event');
  await press(line, 'Close event');
  expect(screen.getAllByText('CLOSED')).toHaveLength(2);
  await open('GateVariance', line);
  screen.getByText('Jazz Night — Gate A');
});
