/*
 * Draws the frame with small screen tables and checks what a person would see: where "back" leads,
 * how long a message stays, when a screen opens afresh on a new day, and which tabs somebody gets.
 * The first two tests share one table; the other two bring their own. The third moves the clock by
 * hand and must give the real one back at the end.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { makeCall } from '../../api/call';
import type { Me } from '../../api/signInCalls';
import { connect } from '../../testing/line';
import { draw, openScreen, press, type } from '../../testing/screen';
import { Button } from '../button';
import { said } from '../dialogs';
import { EntryForm } from '../entryForm';
import { today } from '../format';
import { AppFrame } from './appFrame';
import { leaveYesterday } from './day';
import { Plain } from './plain';
import type { ScreenProps, ScreenTable } from './screens';

const screens: ScreenTable = {
  list: {
    title: 'List',
    for: 'work',
    screen: ({ go }: ScreenProps) => (
      <Plain title="All cows">
        <Button label="New cow" onPress={() => go('form', { farmer: 'Ann' })} />
      </Plain>
    ),
  },
  form: {
    title: 'Form',
    for: 'work',
    parent: 'list',
    optional: ['farmer', 'breed'],
    // breed is never handed over here, so the default has to show. That proves that a missing
    // optional param arrives as undefined.
    screen: ({ goInstead, farmer, breed = 'any breed' }: ScreenProps & Record<string, string>) => (
      <Plain title={`A cow for ${farmer}, ${breed}`}>
        <Button label="Save" onPress={() => goInstead('cow', { id: 7 })} />
        <Button label="Save and close" onPress={() => goInstead('list')} />
      </Plain>
    ),
  },
  cow: {
    title: 'Cow',
    for: 'work',
    parent: 'list',
    ids: ['id'],
    screen: ({ id }: { id: number }) => (
      <Plain title={`Cow ${id}`}>
        <Button label="Milk" onPress={() => said('Milked')} />
        <Button label="Feed" onPress={() => {}} />
      </Plain>
    ),
  },
};

// Saving puts the cow in the place of the form, so the history stays at the list alone and one
// step back skips the form. "Save and close" finds the list as the step before and returns to it,
// which leaves no history and no back button.
it('leads back past a form that is done with', async () => {
  const { line } = await openScreen('dairy', screens, 'list');
  await press(line, 'New cow');
  screen.getByText('A cow for Ann, any breed');
  await press(line, 'Save');
  screen.getByText('Cow 7');
  await press(line, '← Back');
  await press(line, 'New cow');
  await press(line, 'Save and close');
  screen.getByText('All cows');
  expect(screen.queryByText('← Back')).toBeNull();
});

// Feed has an empty handler, so the press alone must clear the message.
it('says what a press did until the next one', async () => {
  const { line } = await openScreen('dairy', screens, 'cow', { params: { id: 7 } });
  await press(line, 'Milk');
  screen.getByText('Milked');
  await press(line, 'Feed');
  expect(screen.queryByText('Milked')).toBeNull();
});

const write = makeCall({ path: '/note' }, async (_: { note: string }) => ({ id: 1 }));

/**
 * answer is state of this component, so it is lost when the screen opens afresh. The title is no
 * proof by itself: it asks for today() on every render, and done causes one.
 */
function Day() {
  const [answer, setAnswer] = useState('');
  return (
    <Plain title={`Milk of ${today()}`} text={answer}>
      <EntryForm
        fields={{ note: { label: 'Note', autoFocus: true } }}
        call={write}
        done={() => {
          setAnswer('Admitted');
          return ['Written down'];
        }}
        button="Save"
      />
    </Plain>
  );
}

it('opens afresh on another day, once nobody is busy with an entry or reads its answer', async () => {
  const { line } = await openScreen(
    'dairy',
    { day: { title: 'Day', for: 'work', screen: Day } },
    'day',
  );
  const first = today();
  // These stay real, so that code waiting on them can still finish while the date is moved.
  const doNotFake = ['setTimeout', 'setImmediate', 'clearTimeout', 'performance'] as const;
  jest.useFakeTimers({ now: Date.now() + 86_400_000, doNotFake: [...doNotFake] });
  // Moves the clock on from where it stands, then tells the listeners of useDay to look at the day
  // again.
  const look = (minutes: number) => {
    jest.setSystemTime(Date.now() + minutes * 60_000);
    act(leaveYesterday);
  };
  try {
    await type(line, 'Note', 'Half');
    // The day has changed already, but the half-written note holds the old screen.
    look(2);
    screen.getByText(`Milk of ${first}`);
    await press(line, 'Save');
    // Focus with nothing typed must not count as an entry, or the screen would never move on.
    fireEvent(screen.getByLabelText('Note'), 'focus', { currentTarget: {} });
    // Half a minute after saving the answer still stands; at one and a half minutes it is gone.
    look(0.5);
    screen.getByText('Written down');
    screen.getByText('Admitted');
    look(1);
    expect(screen.queryByText('Admitted')).toBeNull();
    screen.getByText(`Milk of ${today()}`);
  } finally {
    jest.useRealTimers();
  }
});

it('gives whoever may open none of the tabs their own screens there', async () => {
  const owners = { screen: () => null, menu: 'Money', for: 'owner' } as const;
  const table: ScreenTable = {
    money: { ...owners, title: 'Money' },
    owed: { ...owners, title: 'Owed' },
    round: {
      title: 'My round',
      menu: 'My day',
      for: 'work',
      screen: () => <Plain title="Round 4" />,
    },
  };
  const tabs = [
    { key: 'money', label: 'Money' },
    { key: 'owed', label: 'Owed' },
  ];
  const attendant: Me = { role: 'attendant' };
  await draw(
    connect(),
    <AppFrame
      {...{ screens: table, tabs }}
      start="round"
      name="Maji"
      me={attendant}
      onSignOut={() => {}}
    />,
  );
  // Neither owner tab is left, and the one tab is the attendant's own screen. The page calls
  // itself "Round 4", so "My round" can be found just once.
  expect(screen.getAllByRole('tab')).toHaveLength(1);
  screen.getByText('My round');
});
