/*
 * Plays an agent's whole visit against the test line: a failed and a good sign-in, setting up a
 * business whose answer gets lost, and handing it over. The steps build on each other, as the
 * handover needs the client made before it.
 */
import { screen } from '@testing-library/react-native';
import { connect } from '../../testing/line';
import { draw, press, type } from '../../testing/screen';
import { AgentDoor } from './agentDoor';

/**
 * After the refusal only the PIN is typed again, since the form keeps the code and the phone
 * number.
 */
async function signInAsAgent() {
  const line = connect();
  await draw(line, <AgentDoor onLeave={() => {}} />);
  await type(line, 'Agent code', 'PK-0001');
  await type(line, 'Your phone number', '0700 000 900');
  await type(line, 'PIN', '1111');
  await press(line, 'Sign in');
  screen.getByText(/No agent with this code/);
  await type(line, 'PIN', '4321');
  await press(line, 'Sign in');
  return line;
}

it('sets a business up and asks for a handover', async () => {
  const line = await signInAsAgent();
  await press(line, 'Next');
  screen.getByText('Fill in all required fields');
  await type(line, 'Business name *', ' Nyota Wash ');
  await type(line, "Owner's name *", 'Joyce Atieno');
  // A look at the other clients loses nothing.
  await press(line, 'My clients');
  await press(line, '+ Set up a client');
  await press(line, 'Go on with it');
  await type(line, "Owner's phone *", '0711 000 777');
  await press(line, 'Next');
  await press(line, 'Create the business');
  screen.getByText('Pick at least one app');
  // "Laundry" is tapped twice, which takes it off again and leaves two apps ticked.
  for (const app of ['Laundry', 'Car wash', 'Laundry', 'Dairy']) await press(line, app);

  // The server builds the business, but nobody hears of it.
  line.deaf = true;
  await press(line, 'Create the business');
  line.deaf = false;
  await press(line, 'Create the business');
  await press(line, 'Not yet');
  screen.getByText('Nyota Wash is among your clients already.');
  // "Create the business" was tapped twice with apps picked, yet one request went out: "Not yet"
  // held the second back.
  expect(line.to('/agent/provision')).toHaveLength(1);

  await press(line, '← Back');
  await press(line, 'My clients');
  screen.getByText('Nyota Wash');
  await press(line, 'Hand over');
  await press(line, 'Too far to visit');
  await press(line, 'Ask for a handover');
  screen.getByText('Requested');
  expect(line.to('/agent/reassign')).toMatchObject([{ client_id: 1, reason: 'Too far to visit' }]);
});
