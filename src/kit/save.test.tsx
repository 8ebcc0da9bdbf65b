/*
 * Plays whole money forms against a pretend business to check that a payment goes out and counts
 * as often as the person means it to, and that nothing typed is lost or shown to the wrong person.
 * openPurse sets up the screens, the answers and a balance of 1,000, and hands back the line that
 * the other helpers and tests steer. Two measures work together: the balance on the screen tells
 * what the business counted, and the line's list of requests tells what the app sent. Lost, late
 * and refused answers are staged by payUnheard, slowly and the switches on the line.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { type Call, call } from '../api/call';
import { connect, hold, NO_NETWORK, type TestLine } from '../testing/line';
import { openScreen, press, settle, type, wait } from '../testing/screen';
import { Button, FormButtons } from './button';
import { Choices, usePeriod } from './choices';
import { offerTyped, typedSoFar } from './drafts/left';
import { bindPerson, Field } from './fields';
import { forgetPerson } from './forgetPerson';
import { money } from './format';
import { type ScreenProps, section } from './frame/screens';
import { PageHead } from './page';
import { type FormProps, RecordList } from './recordList';
import { useDraft } from './useDraft';
import { readOpen, useLoad } from './useLoad';
import { useSave } from './useSave';
import { doubtsSoFar } from './writes';

/** A purse that people pay from, as every money screen has one. */

interface Payment {
  to: string;
  amount: number;
  /**
   * Present in what was sent through a call that has a reference; the forms here do not fill it in
   * themselves.
   */
  client_ref?: string;
  pin?: string;
}

/**
 * The balance is worked out anew for each read, so a list that was read again shows which payments
 * have counted.
 */
const wallet = call<void, { balance: number; people: string[] }>('/test/wallet');
/**
 * A repeat under the same client_ref counts once, so after a lost answer the same entry may go out
 * again without a question.
 */
const pay = call<Payment, { balance: number }>('/test/pay', {
  reference: 'client_ref',
  prefix: 'PAY',
});
/**
 * Nothing marks a repeat here: a second 300 would be taken off as well, so the app has to ask
 * first.
 */
const plainPay = call<Payment, { balance: number }>('/test/plain');
/**
 * After a lost answer the same entry goes out again without a question, provided the list has been
 * read since.
 */
const close = call<Payment, { balance: number }>('/test/close', { once: true });
/** After it, that one is no longer on the list. */
const part = call<Payment, { balance: number }>('/test/part');

/**
 * Who is paid comes from the row and not from the draft, so the form for Ann and the form for Ben
 * hold the same fields but must be kept apart. Number turns the typed amount into what is sent:
 * '300' and '300.0' both become 300.
 */
function Form(props: FormProps & { call: Call<Payment, object>; to: string }) {
  // These are also the values that the form goes back to after a good save: an empty amount and
  // the method Cash.
  const { entry, bind, form } = useDraft({ amount: '', pin: '', method: 'Cash' });
  // Handing over the form ties the save to the draft, which is emptied after a yes and kept after
  // a refusal.
  const save = useSave(props.call, { form });
  return (
    <>
      <Field label={`Amount for ${props.to}`} {...bind('amount')} />
      <Field label="PIN" kind="pin" {...bind('pin')} />
      <Choices label="Method" options={['Cash', 'M-Pesa']} {...bind('method')} />
      <FormButtons
        label="Pay"
        busy={save.sending()}
        onPress={() =>
          save.send({
            to: props.to,
            amount: Number(entry.amount),
            pin: entry.pin || undefined,
          })
        }
        onCancel={props.onClose}
      />
    </>
  );
}

/**
 * Rows and the button for somebody new share one form. The latter gets 'new' as its name, hence
 * the label "Amount for new" in the tests below.
 */
function Purse({ call, go }: ScreenProps & { call: Call<Payment, object> }) {
  const purse = useLoad(wallet);
  const form = (to: string, onClose: () => void) => <Form {...{ call, to, onClose }} />;
  return (
    <RecordList
      title="Purse"
      line={({ balance }) => money(balance)}
      load={purse}
      rows={({ people }) => people}
      row={name => ({ key: name, title: name })}
      open={form}
      add={{ label: 'Somebody new', form: onClose => form('new', onClose) }}
      below={<Button label="Look around" onPress={() => go('around')} />}
    />
  );
}

/** Another screen, with a form that leads away once it is sent. */
function Around({ back, go }: ScreenProps) {
  // Three saves share this screen, but just the first is tied to the draft. The other two must
  // leave the typed name alone when they are done.
  const { entry, bind, form } = useDraft({ name: '' });
  useLoad(wallet);
  const save = useSave(plainPay, { form, done: back });
  const remind = useSave(plainPay);
  const [, periods] = usePeriod();
  // The list that it is in takes its time.
  const settleBen = useSave(plainPay, { reload: () => new Promise(() => {}) });
  return (
    <>
      {periods}
      <Field label="Name" {...bind('name')} />
      <Button label="Send" onPress={() => save.send({ to: entry.name, amount: 1 }, 'her record')} />
      <Button label="Remind Ann" {...remind.button({ to: 'Ann', amount: 2 }, 'Ann')} />
      <Button label="Settle Ben" {...settleBen.button({ to: 'Ben', amount: 3 }, 'Ben')} />
      <Button label="Go back" onPress={back} />
      <Button label="Further" onPress={() => go('further')} />
    </>
  );
}

/** Serves one after the other. */
function Desk({ call }: { call: typeof pay }) {
  // With about set to who, the draft is kept for each person apart: choosing Ben puts Ann's 300
  // aside, and choosing Ann brings it back.
  const { entry, bind, form } = useDraft({ who: '', amount: '' }, { about: 'who' });
  const save = useSave(call, { form });
  const payment = { to: entry.who, amount: Number(entry.amount) };
  return (
    <>
      <PageHead title="Desk" />
      <Choices label="Who" options={['Ann', 'Ben']} {...bind('who')} />
      <Field label="Amount" {...bind('amount')} />
      <Button label="Take" {...save.button(payment, entry.who)} />
    </>
  );
}

/** Two forms: for a guest who is known by name and number, and for the seats of others. */
function Book() {
  // Each draft goes with a save of its own, so an answer for the seats can neither empty nor block
  // the guest.
  const guest = useDraft({ name: '', phone: '' });
  const others = useDraft({ seats: '' });
  const save = useSave(plainPay, { form: guest.form });
  const seat = useSave(pay, { form: others.form });
  return (
    <>
      <Field
        label="Guest"
        {...bindPerson(guest.entry, guest.edit, [{ name: 'Ben', phone: '0712000002' }])}
      />
      <Field label="Phone" {...guest.bind('phone')} />
      <Button label="Book" {...save.button({ to: guest.entry.name, amount: 1 })} />
      <Field label="Seats" {...others.bind('seats')} />
      <Button label="Seat" {...seat.button({ to: 'others', amount: Number(others.entry.seats) })} />
    </>
  );
}

/**
 * Opened on top of Around, it lets a test come back to that screen instead of starting it afresh.
 */
const Further = ({ back }: ScreenProps) => <Button label="Go back" onPress={back} />;

/**
 * The purse and the desk take the call under test, so one set of screens serves calls with and
 * without a reference. The screens Around and Book have their calls fixed.
 */
const screensFor = (paying: typeof pay) =>
  section('Money', 'work', {
    purse: { title: 'Purse', screen: (props: ScreenProps) => <Purse {...props} call={paying} /> },
    around: { title: 'Around', menu: false, parent: 'purse', screen: Around },
    desk: { title: 'Desk', screen: () => <Desk call={paying} /> },
    book: { title: 'Book', screen: Book },
    further: { title: 'Further', menu: false, parent: 'around', screen: Further },
  });

/** Opens the purse of KSh 1,000, with the form that pays Ann. */
async function openPurse(paying: typeof pay) {
  // The balance and the people live in this closure, so each call of openPurse starts again with
  // 1,000 and both names.
  const line = connect();
  let balance = 1000;
  // Runs for each payment that counts: 300 and then 50 leave 1,000 - 300 - 50 = 650.
  const take = ({ amount }: Payment) => {
    balance -= amount;
    return { balance };
  };
  let people = ['Ann', 'Ben'];
  // The reference on the first payment path names the field by which the line knows a repeat. The
  // other paths have none, so there each request is taken off the balance.
  line.business('carwash').answers.push(
    { path: wallet.path, run: () => ({ balance, people }) },
    { path: pay.path, reference: 'client_ref', run: take },
    { path: plainPay.path, run: take },
    { path: close.path, run: take },
    {
      path: part.path,
      // The person leaves the list along with the payment, so the next read of the wallet has no
      // row for them.
      run: (payment: Payment) => {
        people = people.filter(name => name !== payment.to);
        return take(payment);
      },
    },
  );
  await openScreen('carwash', screensFor(paying), 'purse', { line });
  // Tests start with Ann's form open and empty. Pressing her row once more would close it.
  await press(line, 'Ann');
  return line;
}

/** Pays, and the answer gets lost; the network is back before the person has read that. */
async function payUnheard(line: TestLine, amount = '300') {
  await type(line, 'Amount for Ann', amount);
  const { fetch } = global;
  // Stands in for a single request. It puts the real fetch back first, so that whatever follows
  // gets through, then lets the business take the payment, and throws in place of the answer. The
  // money is gone, but the app cannot know it.
  global.fetch = async (...request) => {
    global.fetch = fetch;
    await fetch(...request);
    throw new Error(NO_NETWORK);
  };
  await press(line, 'Pay');
  screen.getByText(/^No connection/);
  await press(line, 'OK');
}

/** Holds back the answer to what is sent next, until it is let go. */
async function slowly(line: TestLine, send: () => unknown) {
  // The request that send starts is caught by this hold. The caller gets a function that lets the
  // answer through and waits until the screen has settled.
  const answer = hold(line);
  await send();
  // Lifted as soon as the request is out, so later ones are answered at once. That lets a test
  // have two answers pending and release them in either order.
  line.held = undefined;
  return () => {
    answer();
    return settle(line);
  };
}

/**
 * Stops after the press: a question or message that comes up is left for the test to answer.
 */
const payAnn = async (line: TestLine, amount: string) => {
  await type(line, 'Amount for Ann', amount);
  await press(line, 'Pay');
};

/**
 * The purse stays beneath the other screen, so this is a return to the same visit. Going through
 * the menu starts a new one.
 */
const lookAround = async (line: TestLine) => {
  await press(line, 'Look around');
  await press(line, 'Go back');
};

/**
 * Lists what left the app, in order, whether or not it counted. A send that failed offline is in
 * it too.
 */
const sent = (line: TestLine, { path }: typeof pay) => line.to(path).map(({ amount }) => amount);

describe('after a lost answer', () => {
  // The balance runs 1,000, 700 after the unheard 300, 650 after the 50, and stays at 650 when the
  // 300 is typed again. Cancel clears the form but must not clear the memory of the unheard
  // payment.
  it('the same entry counts once, also typed again into another form', async () => {
    const line = await openPurse(pay);
    await payUnheard(line);
    await press(line, 'Cancel');
    await lookAround(line);
    await press(line, 'Ann');
    await payAnn(line, '50');
    screen.getByText('KSh 650');
    await payAnn(line, '300');
    screen.getByText('KSh 650');
    // An unchanged balance could also mean that nothing was sent. The third request proves
    // otherwise: it equals the first in full, reference included, while the 50 in between got a
    // reference of its own.
    const [first, next, again] = line.to(pay.path);
    expect(first?.client_ref).toMatch(/^PAY-\d+-/);
    expect(next?.client_ref).not.toBe(first?.client_ref);
    expect(again).toEqual(first);
    screen.getByText(/^The same was sent before/);
    await press(line, 'OK');

    // Now its result is known: the same once more is another payment.
    await payAnn(line, '300');
    // 650 less 300: once the repeat was answered, its reference is used up and the next 300 gets a
    // new one.
    screen.getByText('KSh 350');
  });

  // The way through the desk ends the visit, so the entry comes back as an offer and not in the
  // form.
  it('the same entry is offered no more once it was sent again from another visit', async () => {
    const line = await openPurse(pay);
    await payUnheard(line);
    await press(line, 'Menu');
    await press(line, 'Desk');
    await press(line, 'Menu');
    await press(line, 'Purse');
    screen.getByText('May have arrived: Ann, amount 300');
    await press(line, 'Ann');
    // Typed differently on purpose: 300.0 is the same payment as 300, so entries have to be
    // compared by what is sent and not by their text.
    await payAnn(line, '300.0');
    await press(line, 'OK');
    expect(screen.queryByText(/^Not finished|^May have/)).toBeNull();
  });

  // An error on the repeat tells nothing about the first try, so the reference must outlive it.
  // The third press still counts as the first payment: 1,000 - 300 = 700.
  it('the same entry counts once also when the server stumbles over the repeat', async () => {
    const line = await openPurse(pay);
    await payUnheard(line);
    line.trouble = 'error';
    await press(line, 'Pay');
    await press(line, 'OK');
    line.trouble = undefined;
    await press(line, 'Pay');
    screen.getByText('KSh 700');
  });

  // A reference does not help here, because 350 is not a repeat of 300 and would count beside it.
  // That is why both kinds of call have to ask.
  it.each([pay, plainPay])(
    'asks before the entry goes out changed: it would be a second one',
    async call => {
      const line = await openPurse(call);
      await payUnheard(line);
      await payAnn(line, '350');
      screen.getByText(/may have arrived/);
      await press(line, 'Not yet');
      expect(sent(line, call)).toEqual([300]);
      await press(line, 'Pay');
      await press(line, 'Send it');
      expect(sent(line, call)).toEqual([300, 350]);
      // The question was settled with the 350, so the 20 goes out without another one.
      await payAnn(line, '20');
      expect(sent(line, call)).toEqual([300, 350, 20]);
    },
  );

  // The memory of the unheard 300 must depend neither on the mounted form nor on the date. The 350
  // is asked about, and the 300 goes out under its old reference, which leaves 700.
  it('knows the form again when it is drawn anew, and on the next day', async () => {
    const line = await openPurse(pay);
    await payUnheard(line);
    await lookAround(line);
    await payAnn(line, '350');
    screen.getByText('Is this another one?');
    await press(line, 'Not yet');
    await type(line, 'Amount for Ann', '300');
    // Moves the clock on by 86,400,000 ms, one day. setTimeout and setImmediate stay real, so that
    // waiting for the screen still comes to an end.
    jest.useFakeTimers({ doNotFake: ['setImmediate', 'setTimeout'], now: Date.now() + 86_400_000 });
    await press(line, 'Pay');
    jest.useRealTimers();
    screen.getByText('KSh 700');
  });

  // For a new person the same 300 is a payment of their own: 1,000 - 300 - 300 = 400. A reference
  // carried over from the one before would have left 700.
  it('says nothing about what the next person sends', async () => {
    const line = await openPurse(pay);
    await payUnheard(line);
    act(forgetPerson);
    await payAnn(line, '300');
    screen.getByText('KSh 400');
  });

  it('tells the next person nothing of what the one before has sent', async () => {
    const line = await openPurse(pay);
    await type(line, 'Amount for Ann', '300');
    line.trouble = 'refusal';
    // Pressed without waiting, so that the person changes while the refusal is still on its way.
    fireEvent.press(screen.getByLabelText('Pay'));
    act(forgetPerson);
    await settle(line);
    expect(screen.queryByText('Error')).toBeNull();
  });

  it('sends what the next person enters, also while the same of the one before is on its way', async () => {
    const line = await openPurse(plainPay);
    // An answer that never comes. The business has taken the payment all the same, which is why
    // the end is 400 and not 700.
    line.held = new Promise(() => {});
    await payAnn(line, '300');
    line.held = undefined;
    act(forgetPerson);
    await press(line, 'Cancel');
    await press(line, 'Ann');
    await payAnn(line, '300');
    screen.getByText('KSh 400');
  });

  it('asks before an entry without a reference goes again, and holds up no other', async () => {
    const line = await openPurse(plainPay);
    await payUnheard(line);
    screen.getByText('KSh 700');
    // Cancel ends the entry in doubt, so the 50 is one of its own and goes out unasked. The 300
    // matches the unheard one and is asked about. With both sent the balance is 1,000 - 300 - 50 -
    // 300 = 350.
    await press(line, 'Cancel');
    await press(line, 'Ann');
    await payAnn(line, '50');
    expect(sent(line, plainPay)).toEqual([300, 50]);
    await payAnn(line, '300');
    screen.getByText(/may have arrived/);
    await press(line, 'Not yet');
    expect(sent(line, plainPay)).toEqual([300, 50]);
    await press(line, 'Pay');
    await press(line, 'Send it');
    expect(sent(line, plainPay)).toEqual([300, 50, 300]);
    screen.getByText('KSh 350');
  });

  // Sending 350 in place of the 300 does not tell what became of the 300. It has to come back as
  // an offer, and to be asked about when it is sent.
  it('asks about a new one also after the same, put right, has gone out', async () => {
    const line = await openPurse(plainPay);
    await press(line, 'Somebody new');
    const label = 'Amount for new';
    await type(line, label, '300');
    // Naming the path in troubled limits the failure to the payment, so the wallet can still be
    // read.
    Object.assign(line, { trouble: 'offline', troubled: plainPay.path });
    await press(line, 'Pay');
    await press(line, 'OK');
    line.trouble = undefined;
    await type(line, label, '350');
    for (const name of ['Pay', 'Send it']) await press(line, name);
    // No name stands before the amount, because this form belongs to no row.
    screen.getByText('May have arrived: amount 300');
    for (const name of ['Go on with it', 'Pay']) await press(line, name);
    screen.getByText('Send it again?');
    await press(line, 'Not yet');

    // A choice that was tapped and taken back makes no other one of it.
    for (const name of ['M-Pesa', 'Cash', 'Pay', 'Send it']) await press(line, name);
    expect(screen.queryByText('Go on with it')).toBeNull();
    // The first 300 is listed though it failed offline. "Not yet" added nothing.
    expect(sent(line, plainPay)).toEqual([300, 350, 300]);
  });

  // Here the 300 is typed by hand and not taken from the offer. It must be known again even so,
  // and even though a 50 has been sent since.
  it('asks about a new one also after another, and typed again', async () => {
    const line = await openPurse(plainPay);
    await press(line, 'Somebody new');
    await type(line, 'Amount for new', '300');
    Object.assign(line, { trouble: 'offline', troubled: plainPay.path });
    await press(line, 'Pay');
    await press(line, 'OK');
    line.trouble = undefined;
    await type(line, 'Amount for new', '50');
    for (const name of ['Pay', 'Send it']) await press(line, name);
    await type(line, 'Amount for new', '300');
    await press(line, 'Pay');
    screen.getByText('Send it again?');
  });

  // No question stands between the two presses. The list was read again after the lost answer, so
  // the person has seen the 700 before pressing once more.
  it('lets the record answer where there can be just one', async () => {
    const line = await openPurse(close);
    await payUnheard(line);
    screen.getByText('KSh 700');
    await press(line, 'Pay');
    expect(sent(line, close)).toEqual([300, 300]);
  });

  // Ann is gone from the list that was read again, which shows that her payment arrived. An offer
  // would lead to a row that no longer exists.
  it('offers nothing of a record that has left the list with it', async () => {
    const line = await openPurse(part);
    await payUnheard(line);
    await wait(line, 200);
    // Leaves the purse and comes back, since what is left over is offered on a new visit.
    for (const title of ['Desk', 'Purse']) {
      await press(line, 'Menu');
      await press(line, title);
    }
    screen.getByText('KSh 700');
    expect(screen.queryByText(/^Not finished/)).toBeNull();
  });

  // Here the payment failed before it arrived, so Ann is still on the list and her entry must
  // survive the closing of her row.
  it('keeps what never arrived, also where its row was closed before the list is read again', async () => {
    const line = await openPurse(part);
    await type(line, 'Amount for Ann', '300');
    Object.assign(line, { trouble: 'offline', troubled: part.path });
    // The failure itself is not held up. What waits is the list that is read after it, so the
    // message can be closed and Ben's row opened before that list is there.
    const answer = await slowly(line, () => press(line, 'Pay'));
    await press(line, 'OK');
    await press(line, 'Ben');
    await answer();
    await wait(line, 200);
    await press(line, 'Ann');
    expect(screen.getByLabelText('Amount for Ann')).toHaveDisplayValue('300');
  });

  // "Not yet" settles nothing: the doubt must last through a new visit and stay with the entry
  // when it is picked up from the offer.
  it('asks once more whoever wanted to look first, and came back later', async () => {
    const line = await openPurse(plainPay);
    await type(line, 'Amount for Ann', '300');
    line.deaf = true;
    await press(line, 'Pay');
    await press(line, 'OK');
    line.deaf = false;
    for (const name of ['Pay', 'Not yet', 'Menu', 'Desk', 'Menu', 'Purse', 'Go on with it', 'Pay'])
      await press(line, name);
    screen.getByText('Send it again?');
  });

  // Even the call that otherwise goes out again without a question has to ask here, because the
  // person is looking at a balance from before the payment.
  it.each([plainPay, close])('sends nothing from a screen that is older (%#)', async paying => {
    const line = await openPurse(paying);
    await type(line, 'Amount for Ann', '300');
    // While the line is deaf the payment arrives, but neither its answer nor a new list gets back.
    // The screen goes on showing 1,000 where 700 is left.
    line.deaf = true;
    await press(line, 'Pay');
    await press(line, 'OK');
    line.deaf = false;
    screen.getByText('KSh 1,000');
    await press(line, 'Pay');
    screen.getByText('Send it again?');
    // The list was read before the question came up, so whoever decides can see that the 300 is
    // already off.
    screen.getByText('KSh 700');
    await press(line, 'Not yet');
    expect(sent(line, paying)).toEqual([300]);
    for (const name of ['Pay', 'Send it']) await press(line, name);
    expect(sent(line, paying)).toEqual([300, 300]);
  });
});

describe('one press is one write', () => {
  it('also for two presses before the question is there', async () => {
    const line = await openPurse(plainPay);
    await payUnheard(line);
    // Both presses use the handler of one and the same drawing. A button that is disabled on the
    // next drawing would come too late to stop the second, so the save itself must.
    const { onClick } = screen.getByLabelText('Pay').props;
    act(() => {
      onClick({ stopPropagation() {} });
      onClick({ stopPropagation() {} });
    });
    await press(line, 'Send it');
    // The second press must not have a question of its own waiting behind the first. Of the two
    // payments listed, one is the unheard one.
    expect(screen.queryByText('Send it')).toBeNull();
    expect(sent(line, plainPay)).toEqual([300, 300]);
  });

  it('also for two presses in one moment', async () => {
    const line = await openPurse(pay);
    await type(line, 'Amount for Ann', '300');
    const { onClick } = screen.getByLabelText('Pay').props;
    act(() => {
      onClick({ stopPropagation() {} });
      onClick({ stopPropagation() {} });
    });
    await settle(line);
    expect(sent(line, pay)).toEqual([300]);
  });

  // The first press on Ann closes her row and the second opens a new form. That form did not send
  // anything itself, yet it must show the save and be emptied by its answer.
  it('also when the form was closed and opened again while it was on its way', async () => {
    const line = await openPurse(plainPay);
    await type(line, 'Amount for Ann', '300');
    fireEvent.press(screen.getByLabelText('Pay'));
    fireEvent.press(screen.getByText('Ann'));
    fireEvent.press(screen.getByText('Ann'));
    screen.getByLabelText('Saving...');
    await settle(line);
    expect(sent(line, plainPay)).toEqual([300]);
    // The form that stands there now hears that it is done.
    expect(screen.getByLabelText('Amount for Ann')).toHaveDisplayValue('');
  });
});

// After a new visit the form is empty and can be filled in again. The same payment is then held
// back with a message, as the first may still succeed.
it('says so where the same is on its way from an earlier visit', async () => {
  const line = await openPurse(plainPay);
  const answer = await slowly(line, () => payAnn(line, '300'));
  for (const name of ['Menu', 'Desk', 'Menu', 'Purse', 'Ann']) await press(line, name);
  await payAnn(line, '300');
  screen.getByText('Still saving');
  await press(line, 'OK');
  await answer();
  expect(sent(line, plainPay)).toEqual([300]);
});

// The form has to take up the running save when it is drawn again, or it would keep a 300 that has
// been paid.
it('empties the form also where the answer comes after a look at another screen', async () => {
  const line = await openPurse(pay);
  const answer = await slowly(line, () => payAnn(line, '300'));
  await lookAround(line);
  screen.getByLabelText('Saving...');
  await answer();
  expect(screen.getByLabelText('Amount for Ann')).toHaveDisplayValue('');
});

it.each([null, true, {}])('takes the answer %p for a yes', async answer => {
  const line = await openPurse(plainPay);
  // Put in front of the answers from openPurse, so that it is found first for this path.
  line.business('carwash').answers.unshift({ path: plainPay.path, run: () => answer });
  await payAnn(line, '300');
  expect(screen.getByLabelText('Amount for Ann')).toHaveDisplayValue('');
});

// An answer that arrives is not yet a yes: success being false counts as a failure. With no reason
// given, a general message has to stand in, and the entry stays.
it('takes no answer for a yes that says it failed, also without a reason', async () => {
  const line = await openPurse(plainPay);
  line
    .business('carwash')
    .answers.unshift({ path: plainPay.path, run: () => ({ success: false }) });
  await payAnn(line, '300');
  screen.getByText('Could not save');
  expect(screen.getByLabelText('Amount for Ann')).toHaveDisplayValue('300');
});

it('asks before the same goes out twice, where nobody saw that it was sent', async () => {
  const line = await openPurse(plainPay);
  await press(line, 'Look around');
  fireEvent.press(screen.getByLabelText('Remind Ann'));
  // Leaves before the answer is there, so the person has seen neither a yes nor a no. The next
  // press therefore has to ask, although the first one went well.
  fireEvent.press(screen.getByLabelText('Go back'));
  await settle(line);
  await press(line, 'Look around');
  await press(line, 'Remind Ann');
  screen.getByText('Send it again?');
  await press(line, 'Not yet');
  expect(sent(line, plainPay)).toEqual([2]);
});

it('never puts back what was read before a save, when that answer comes late', async () => {
  const line = await openPurse(pay);
  // Holds back a read that was begun at 1,000. The payment and its own read pass it, and then the
  // old answer arrives last; taking it would put 1,000 back in place of 700.
  const answer = await slowly(line, () => {
    // The void hands act nothing to wait for; waiting for a held answer would not end.
    act(() => void readOpen());
    return settle(line);
  });
  await payAnn(line, '300');
  await answer();
  screen.getByText('KSh 700');
});

// The payment has been answered and just the list fails. If that passed for a lost answer, the 50
// would be met with a question.
it('takes a list that fails after a good save for no lost answer', async () => {
  const line = await openPurse(plainPay);
  Object.assign(line, { trouble: 'offline', troubled: wallet.path });
  await payAnn(line, '300');
  await payAnn(line, '50');
  expect(sent(line, plainPay)).toEqual([300, 50]);
});

// Both sends name the same record. The first is over once its form has led away, so it must not
// hold up or question the second.
it('sends the next change of the same record at once, after a form that has led away', async () => {
  const line = await openPurse(plainPay);
  for (const name of ['Grace', 'Mary']) {
    await press(line, 'Look around');
    await type(line, 'Name', name);
    await press(line, 'Send');
  }
  expect(line.to(plainPay.path).map(({ to }) => to)).toEqual(['Grace', 'Mary']);
});

// What is touched after the press belongs to the next entry, even a tap on the method that is
// already chosen. After the first answer the 50 and that method stay. Nothing is touched during
// the second save, so the method falls back to Cash.
it('keeps what is typed and tapped for the next one while a save is on its way', async () => {
  const line = await openPurse(pay);
  const chip = (name: string) => screen.getByRole('radio', { name });
  await type(line, 'Amount for Ann', '300');
  await press(line, 'M-Pesa');
  fireEvent.press(screen.getByLabelText('Pay'));
  fireEvent.changeText(screen.getByLabelText('Amount for Ann'), '50');
  // It is still lit.
  fireEvent.press(screen.getByLabelText('M-Pesa'));
  await settle(line);
  expect(sent(line, pay)).toEqual([300]);
  screen.getByDisplayValue('50');
  expect(chip('M-Pesa')).toBeChecked();
  await press(line, 'Pay');
  expect(chip('Cash')).toBeChecked();
});

// The form goes back once it is done, unless a new name has been typed by then. Ben is sent with
// nothing typed after him, so this time it does lead back to the purse.
it('leads nobody away who has begun the next entry', async () => {
  const line = await openPurse(pay);
  await press(line, 'Look around');
  await type(line, 'Name', 'Ann');
  const answer = await slowly(line, () => press(line, 'Send'));
  await type(line, 'Name', 'Ben');
  await answer();
  screen.getByDisplayValue('Ben');
  await press(line, 'Send');
  screen.getByText('Look around');
});

// Two entries compete for one form. The newer 50 keeps the fields, and the refused 300 is set
// aside as an offer until it is asked for.
it('offers what was sent once it is refused, and leaves alone what was typed meanwhile', async () => {
  const line = await openPurse(pay);
  await type(line, 'Amount for Ann', '300');
  await type(line, 'PIN', '4321');
  line.trouble = 'refusal';
  fireEvent.press(screen.getByLabelText('Pay'));
  fireEvent.changeText(screen.getByLabelText('Amount for Ann'), '50');
  fireEvent.changeText(screen.getByLabelText('PIN'), '1234');
  await settle(line);
  // Others may look at the phone by then.
  screen.getByText(/^Ann, amount 300: /);
  await press(line, 'OK');
  screen.getByDisplayValue('50');
  screen.getByText('Not finished: Ann, amount 300');
  await press(line, 'Go on with it');
  screen.getByDisplayValue('300');
});

// The PIN must reach the business but stay out of both texts that are written down, the typed
// entries and the sends in doubt.
it('offers both when the phone closes the app meanwhile, and writes down no PIN', async () => {
  const line = await openPurse(pay);
  await type(line, 'Amount for Ann', '300');
  await type(line, 'PIN', '1234');
  fireEvent.press(screen.getByLabelText('Pay'));
  fireEvent.changeText(screen.getByLabelText('Amount for Ann'), '50');
  const typed = typedSoFar();
  expect(line.to(pay.path)).toMatchObject([{ pin: '1234' }]);
  expect(typed + doubtsSoFar()).not.toContain('1234');
  await settle(line);
  // Stands for the app starting again, with the written text as all that is left. Taking up the
  // 300 leaves the 50 to be offered next.
  const again = await openPurse(pay);
  act(() => offerTyped(typed));
  await press(again, 'Go on with it');
  screen.getByDisplayValue('300');
  screen.getByText('Not finished: Ann, amount 50');
});

describe('two forms on one page', () => {
  const openBook = async () => {
    const line = await openPurse(pay);
    await press(line, 'Menu');
    await press(line, 'Book');
    await type(line, 'Guest', 'Ann');
    await type(line, 'Phone', '0712000001');
    return line;
  };
  const holds = (label: string, text: string) =>
    expect(screen.getByLabelText(label)).toHaveDisplayValue(text);

  // The answers come in the opposite order to the requests. The refusal keeps Ann in her form, and
  // the accepted 4 must not clear the 5 that was typed after it.
  it('wait for no answer of each other, and hold each their own', async () => {
    const line = await openBook();
    await type(line, 'Seats', '4');
    line.trouble = 'refusal';
    const refuse = await slowly(line, () => press(line, 'Book'));
    line.trouble = undefined;
    const accept = await slowly(line, () => press(line, 'Seat'));
    await type(line, 'Seats', '5');
    await accept();
    await refuse();
    holds('Guest', 'Ann');
    holds('Seats', '5');
  });

  // Tapping Ben swaps name and number together. The offer has to show Ann with her own number, as
  // she was sent, and not a mixture of the two.
  it('offer whoever may be booked as they were, once somebody known is tapped', async () => {
    const line = await openBook();
    Object.assign(line, { trouble: 'offline', troubled: plainPay.path });
    await press(line, 'Book');
    await press(line, 'OK');
    line.trouble = undefined;
    await type(line, 'Guest', 'Be');
    await press(line, 'Ben');
    holds('Phone', '0712000002');
    screen.getByText('May have arrived: Ann, phone 0712000001');
    await press(line, 'Go on with it');
    holds('Guest', 'Ann');
  });

  // Typing another name clears the number, which was Ann's. Cate's booking then goes its own way,
  // and Ann's stays in doubt and is offered.
  it('offer whoever may be booked also once somebody else is typed over them', async () => {
    const line = await openBook();
    Object.assign(line, { trouble: 'offline', troubled: plainPay.path });
    await press(line, 'Book');
    await press(line, 'OK');
    line.trouble = undefined;
    await type(line, 'Guest', 'Cate');
    holds('Phone', '');
    await press(line, 'Book');
    screen.getByText('May have arrived: Ann, phone 0712000001');
  });

  // The number must not come back with the answer either, or Ben would be booked under Ann's.
  it('give the number of somebody who is being saved to nobody else', async () => {
    const line = await openBook();
    const answer = await slowly(line, () => press(line, 'Book'));
    await type(line, 'Guest', 'Ben');
    await answer();
    holds('Guest', 'Ben');
    holds('Phone', '');
  });
});

describe('at a desk that serves one after the other', () => {
  // Ann's form in the purse is left empty, so no offer from there can mix with those of the desk.
  const openDesk = async (paying = plainPay) => {
    const line = await openPurse(paying);
    await press(line, 'Menu');
    await press(line, 'Desk');
    await press(line, 'Ann');
    await type(line, 'Amount', '300');
    return line;
  };

  // Makes a new visit to the desk. What was typed is then found as an offer and not in the fields.
  const comeAgain = async (line: TestLine) => {
    for (const name of ['Menu', 'Purse', 'Menu', 'Desk']) await press(line, name);
  };

  it('what was typed for one is there after another has paid', async () => {
    const line = await openDesk();
    await press(line, 'Ben');
    await type(line, 'Amount', '50');
    await press(line, 'Take');
    await press(line, 'Ann');
    expect(screen.getByLabelText('Amount')).toHaveDisplayValue('300');
  });

  // Ben is chosen but has nothing typed, so the offer has to reach past him to Ann.
  it('what was typed for one is offered once the screen is left', async () => {
    const line = await openDesk();
    await press(line, 'Ben');
    await comeAgain(line);
    screen.getByText('Not finished: Ann, amount 300');
    await press(line, 'Go on with it');
    screen.getByDisplayValue('300');
  });

  // Moving on to Ben already brings up the offer, without leaving the screen. Serving him does not
  // settle Ann's payment, so hers is still asked about. The first entry in the list is the one
  // that failed.
  it('one whose answer got lost is offered as soon as the next one is served', async () => {
    const line = await openDesk();
    Object.assign(line, { trouble: 'offline', troubled: plainPay.path });
    await press(line, 'Take');
    await press(line, 'OK');
    line.trouble = undefined;
    await press(line, 'Ben');
    screen.getByText('May have arrived: Ann, amount 300');
    await type(line, 'Amount', '50');
    await press(line, 'Take');
    await press(line, 'Go on with it');
    await press(line, 'Take');
    screen.getByText('Send it again?');
    await press(line, 'Send it');
    expect(line.to(plainPay.path).map(({ to, amount }) => [to, amount])).toEqual([
      ['Ann', 300],
      ['Ben', 50],
      ['Ann', 300],
    ]);
  });

  // The 350 needs a yes because it differs from the unheard 300, and it gets its own reference. It
  // must not replace the memory of the 300, which later goes out exactly as it did at first.
  it('the same entry counts once, also after another amount for the same person', async () => {
    const line = await openDesk(pay);
    line.deaf = true;
    await press(line, 'Take');
    await press(line, 'OK');
    line.deaf = false;
    await type(line, 'Amount', '350');
    for (const name of ['Take', 'Send it', 'Ann']) await press(line, name);
    await type(line, 'Amount', '300');
    await press(line, 'Take');
    const [first, other, again] = line.to(pay.path);
    expect(again).toEqual(first);
    expect(other?.client_ref).not.toBe(first?.client_ref);
  });

  // The 50 was typed while Ann was still chosen, so it stays in the field after her save but must
  // not follow to Ben.
  it('what is typed while one is being saved goes to nobody else', async () => {
    const line = await openDesk();
    const answer = await slowly(line, () => press(line, 'Take'));
    await type(line, 'Amount', '50');
    await answer();
    expect(screen.getByLabelText('Amount')).toHaveDisplayValue('50');
    await press(line, 'Ben');
    expect(screen.getByLabelText('Amount')).toHaveDisplayValue('');
  });

  // Two entries are left over and the latest is offered first. Dropping Ben's 50 has to bring up
  // Ann's 300 and not clear both.
  it('"Drop it" drops only what it names', async () => {
    const line = await openDesk();
    await comeAgain(line);
    await press(line, 'Ben');
    await type(line, 'Amount', '50');
    await comeAgain(line);
    screen.getByText('Not finished: Ben, amount 50');
    await press(line, 'Drop it');
    screen.getByText('Not finished: Ann, amount 300');
  });

  // Ann's payment will be refused and Ben's accepted, and both are pending. After turning to
  // Ann's, the yes for Ben must neither empty her form nor end its "Saving...". Her refusal then
  // gives the 300 back, and the last press sends it with success.
  it('"Go on with it" turns from one to the other while both are on their way', async () => {
    const line = await openDesk();
    line.trouble = 'refusal';
    const refuse = await slowly(line, () => press(line, 'Take'));
    line.trouble = undefined;
    await comeAgain(line);
    await press(line, 'Ben');
    await type(line, 'Amount', '50');
    const accept = await slowly(line, () => press(line, 'Take'));
    await press(line, 'Go on with it');
    screen.getByLabelText('Saving...');
    await accept();
    expect(screen.queryByText('Go on with it')).toBeNull();
    screen.getByLabelText('Saving...');
    await refuse();
    await press(line, 'OK');
    expect(screen.getByLabelText('Amount')).toHaveDisplayValue('300');
    await press(line, 'Take');
    expect(screen.getByLabelText('Amount')).toHaveDisplayValue('');
  });

  // The button is busy for the desk as a whole, even with Ben chosen. His 50 has to survive Ann's
  // answer and go out under his name.
  it('the next one waits until the answer for the one before is there', async () => {
    const line = await openDesk();
    fireEvent.press(screen.getByLabelText('Take'));
    fireEvent.press(screen.getByLabelText('Ben'));
    fireEvent.changeText(screen.getByLabelText('Amount'), '50');
    screen.getByLabelText('Saving...');
    await settle(line);
    await press(line, 'Take');
    expect(line.to(plainPay.path).map(({ to, amount }) => [to, amount])).toEqual([
      ['Ann', 300],
      ['Ben', 50],
    ]);
  });
});

// Pressing Ben closes Ann's row without a Cancel, so her 300 is kept. The purse comes back with no
// row open, and the offer must find hers.
it('"Go on with it" opens the row that it names', async () => {
  const line = await openPurse(pay);
  await type(line, 'Amount for Ann', '300');
  for (const name of ['Ben', 'Menu', 'Desk', 'Menu', 'Purse', 'Go on with it'])
    await press(line, name);
  screen.getByDisplayValue('300');
});

// Ann's own Cancel is locked while her payment is pending. Ben's is not, and it may clear nothing
// but his entry, or the refusal would find no 300 to give back.
it('"Cancel" in another row leaves alone what is on its way', async () => {
  const line = await openPurse(pay);
  line.trouble = 'refusal';
  const refuse = await slowly(line, () => payAnn(line, '300'));
  expect(screen.getByLabelText('Cancel')).toBeDisabled();
  await press(line, 'Ben');
  await press(line, 'Cancel');
  await refuse();
  screen.getByText('Ann, amount 300: Not today');
  await press(line, 'OK');
  await press(line, 'Ann');
  screen.getByDisplayValue('300');
});

it('shows what went wrong with a refusal, and keeps the entry', async () => {
  const line = await openPurse(pay);
  await type(line, 'Amount for Ann', '300');
  line.trouble = 'refusal';
  await press(line, 'Pay');
  // The reason may stand in more than one place, and getByText would fail on a second match.
  screen.getAllByText('Not today');
  screen.getByDisplayValue('300');
});

describe('what was typed', () => {
  // Opens the row where needed and returns the amount in it. The search by the start of the label
  // fails if two forms are open, so it relies on one row closing when another opens.
  const open = async (line: TestLine, name: string) => {
    // "Back" finds it open, as it was left.
    if (!screen.queryByLabelText(`Amount for ${name}`)) await press(line, name);
    return screen.getByLabelText(/^Amount/).props.value;
  };

  // Leaving through another screen keeps the amount but not the PIN. Ben and somebody new share
  // the same kind of form and must still start empty.
  it('is there after a look at another screen, for the same record only, without the PIN', async () => {
    const line = await openPurse(pay);
    await type(line, 'Amount for Ann', '300');
    await type(line, 'PIN', '1234');
    await lookAround(line);
    expect(await open(line, 'Ann')).toBe('300');
    expect(screen.getByLabelText('PIN')).toHaveDisplayValue('');
    expect(await open(line, 'Ben')).toBe('');
    expect(await open(line, 'Somebody new')).toBe('');
  });

  // "Go back" ends the visit to the second screen, so Grace is an offer when it is opened again.
  // Once she is sent, a further visit has neither the name nor an offer put into the field.
  it('is gone once it was sent, also by a form that leads away', async () => {
    const line = await openPurse(pay);
    await press(line, 'Look around');
    await type(line, 'Name', 'Grace');
    await press(line, 'Go back');
    await press(line, 'Look around');
    expect(screen.getByLabelText('Name')).toHaveDisplayValue('');
    await press(line, 'Go on with it');
    expect(screen.getByLabelText('Name')).toHaveDisplayValue('Grace');
    await press(line, 'Send');
    await press(line, 'Look around');
    expect(screen.getByLabelText('Name')).toHaveDisplayValue('');
  });

  // The reload after "Settle Ben" never ends, so the name has to last while that save is still
  // waiting for its list. Going further and back returns to the same visit, with the chosen week
  // in place.
  it('is there after a button beside it was pressed, also while a list is read again', async () => {
    const line = await openPurse(pay);
    await press(line, 'Look around');
    await press(line, 'Week');
    await type(line, 'Name', 'Grace');
    await press(line, 'Settle Ben');
    await wait(line, 400);
    await press(line, 'Further');
    await press(line, 'Go back');
    expect(screen.getByLabelText('Name')).toHaveDisplayValue('Grace');
    expect(screen.getByRole('radio', { name: 'Week' })).toBeChecked();
  });

  // Both endings are final: unlike a row that was just closed, the entry must not turn up again
  // after a look at another screen.
  it.each<[string, (line: TestLine) => unknown]>([
    ['the form was closed', line => press(line, 'Cancel')],
    ['somebody else has come', () => act(forgetPerson)],
  ])('is gone once %s', async (_, end) => {
    const line = await openPurse(pay);
    await type(line, 'Amount for Ann', '300');
    await end(line);
    await lookAround(line);
    expect(await open(line, 'Ann')).toBe('');
  });

  // The refusal arrives while the purse is covered by another screen. Its message is closed there,
  // and the entry still has to be back in Ann's form.
  it('is there again when it turns out that it could not be sent', async () => {
    const line = await openPurse(pay);
    await type(line, 'Amount for Ann', '300');
    line.trouble = 'refusal';
    fireEvent.press(screen.getByLabelText('Pay'));
    fireEvent.press(screen.getByLabelText('Look around'));
    await settle(line);
    line.trouble = undefined;
    await press(line, 'OK');
    await press(line, 'Go back');
    expect(await open(line, 'Ann')).toBe('300');
  });
});
