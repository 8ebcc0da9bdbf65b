import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { call } from '../api/call';
import { connect, signIn } from '../testing/line';
import { draw, press, settle, type } from '../testing/screen';
import { Button } from './button';
import { Field } from './fields';
import { addDays, daysBetween, formatAmount, formatTime, money, plural } from './format';
import { Loaded } from './page';
import { readAmount, readDay, readQuantity, readTime, readWhole } from './read';
import { makeTheme, mix, tone } from './theme';
import { useDraft } from './useDraft';
import { useLoad } from './useLoad';
import { useSave } from './useSave';

describe('what a person types', () => {
  it.each([
    ['1500', 1500],
    ['1,500', 1500],
    ['KSh 1 500', 1500],
    ['1500/=', 1500],
    ['1500 bob', 1500],
    ['0,500', 'unreadable'],
    ['12,500.50', 12500.5],
    ['450.50', 450.5],
    ['0', 0],
    ['', 'empty'],
    ['  ', 'empty'],
    ['1,50', 'unreadable'],
    ['1.000', 'unreadable'],
    ['50.555', 'unreadable'],
    ['KSh.500', 500],
    ['1,500.00', 1500],
    ['9999999999999.99', 9999999999999.99],
    ['99999999999999.99', 'unreadable'],
    ['-5', 'unreadable'],
    ['5 goats', 'unreadable'],
    ['KSh', 'unreadable'],
  ])('reads the amount "%s" as %s', (text, value) => expect(readAmount(text)).toBe(value));

  it('keeps three decimals of what is measured', () =>
    expect(
      ['38.275', '1,200.5', '38.2755', '1234567890123456'].map(text => readQuantity(text)),
    ).toEqual([38.275, 1200.5, 'unreadable', 'unreadable']));

  it('reads whole numbers, times and days, and nothing that is none', () => {
    expect(['12', '1,200', '1,500.00', '2.5', '1.000'].map(text => readWhole(text))).toEqual([
      12,
      1200,
      1500,
      'unreadable',
      'unreadable',
    ]);
    expect(readWhole('', 1)).toBe(1);
    expect(['7:05', '1930', '25:00', 'noon'].map(readTime)).toEqual([
      '07:05',
      '19:30',
      'unreadable',
      'unreadable',
    ]);
    expect(['2027-1-5', '31/12/2026', '2027-02-30'].map(readDay)).toEqual([
      '2027-01-05',
      '2026-12-31',
      'unreadable',
    ]);
  });
});

it('writes money, counts, times and days, also missing ones', () => {
  expect([money(1234567), money(undefined), money('450.5'), money(-250)]).toEqual([
    'KSh 1,234,567',
    'KSh 0',
    'KSh 450.5',
    'KSh -250',
  ]);
  expect([formatAmount(0.1 + 0.2), formatAmount('1500')]).toEqual(['0.3', '1500']);
  expect([plural(1, 'car'), plural(undefined, 'car')]).toEqual(['1 car', '0 cars']);
  expect([formatTime(new Date(2027, 0, 1, 0, 5)), formatTime('')]).toEqual(['00:05', '']);
  expect([addDays('2026-12-31', 1), daysBetween('2026-12-31', '2027-01-02')]).toEqual([
    '2027-01-01',
    2,
  ]);
});

it('makes a theme from one accent', () => {
  expect(mix('#22C55E', 50, '#000000')).toBe('#11632F');
  expect(makeTheme()).toMatchObject({ p50: '#F0FBF4', p500: '#3DCC71', p700: '#1CA24D' });
  expect(makeTheme('dark')).toMatchObject({ p50: '#143535', p700: '#8CE1AB', warnBg: '#32322D' });
  expect(makeTheme('dark', undefined, 'grey').p50).toBe('#0C2015');
  expect([tone(makeTheme(), '#b91c1c'), tone(makeTheme())]).toEqual(['#b91c1c', undefined]);
});

it('says good news in green, whatever the colour of the app', () => {
  for (const [mode, green] of [
    ['light', '#1CA24D'],
    ['dark', '#8CE1AB'],
  ])
    expect(tone(makeTheme(mode, '#B91C1C'), 'good')).toBe(green);
});

const wallet = call<void, { balance: number }>('/test/wallet');
const pay = call<{ amount: number; client_ref?: string }, { id: number }>('/test/pay', {
  reference: 'client_ref',
  prefix: 'PAY',
});
const plainPay = call<{ amount: number }, { id: number }>('/test/plain');

/** A purse with one field and one button, as every money screen has. */
function Purse({ call: paying }: { call: typeof pay | typeof plainPay }) {
  const load = useLoad(wallet);
  const { entry, bind, clear } = useDraft({ amount: '' });
  const save = useSave(paying as typeof pay, { reload: load.reload, done: () => clear() });
  return (
    <>
      <Loaded load={load}>{answer => <Text>{money(answer.balance)}</Text>}</Loaded>
      <Field label="Amount" {...bind('amount')} />
      <Button
        label="Pay"
        busy={save.sending()}
        onPress={() => save.send({ amount: Number(entry.amount) })}
      />
    </>
  );
}

async function openPurse(paying: typeof pay | typeof plainPay) {
  const line = connect();
  signIn(line, 'carwash');
  const business = line.office.businesses.find(one => one.slug === 'carwash');
  let balance = 1000;
  const take = ({ amount }: { amount: number }) => {
    balance -= amount;
    return { id: 1 };
  };
  business?.answers.push(
    { path: wallet.path, run: () => ({ balance }) },
    { path: pay.path, reference: 'client_ref', run: take },
    { path: plainPay.path, run: take },
  );
  await draw(line, <Purse call={paying} />);
  await type(line, 'Amount', '300');
  return line;
}

describe('a payment whose answer is lost', () => {
  it('is sent again under the same reference and counted once', async () => {
    const line = await openPurse(pay);
    line.deaf = true;
    await press(line, 'Pay');
    screen.getByText(/No connection/);
    line.deaf = false;
    await press(line, 'OK');
    await press(line, 'Pay');
    const [first, second] = line.to('/test/pay');
    expect(first?.client_ref).toMatch(/^PAY-\d+-/);
    expect(second).toEqual(first);
    screen.getByText('KSh 700');
    expect(screen.getByLabelText('Amount').props.value).toBe('');
  });

  it('without a reference is not sent again before the balance has been read', async () => {
    const line = await openPurse(plainPay);
    line.deaf = true;
    await press(line, 'Pay');
    await press(line, 'OK');
    line.deaf = false;
    await press(line, 'Pay');
    expect(line.to('/test/plain')).toHaveLength(1);
    screen.getByText('KSh 700');
    screen.getByText('Check first');
  });
});

it('sends one write for two presses, and a new reference for a new entry', async () => {
  const line = await openPurse(pay);
  const button = screen.getByLabelText('Pay');
  act(() => {
    button.props.onClick({ stopPropagation() {} });
    button.props.onClick({ stopPropagation() {} });
  });
  await settle(line);
  expect(line.to('/test/pay')).toHaveLength(1);
  await type(line, 'Amount', '100');
  await press(line, 'Pay');
  const refs = line.to('/test/pay').map(params => params.client_ref);
  expect(new Set(refs).size).toBe(2);
});

it('keeps what is typed for the next one while a save is on its way', async () => {
  const line = await openPurse(pay);
  fireEvent.press(screen.getByLabelText('Pay'));
  fireEvent.changeText(screen.getByLabelText('Amount'), '50');
  await settle(line);
  expect(line.to('/test/pay')).toMatchObject([{ amount: 300 }]);
  screen.getByDisplayValue('50');
});

it('shows what went wrong with a refusal, and keeps the entry', async () => {
  const line = await openPurse(pay);
  line.trouble = 'refusal';
  await press(line, 'Pay');
  screen.getAllByText('Not today');
  screen.getByDisplayValue('300');
});
