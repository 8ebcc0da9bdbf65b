/**
 * Puts a pretend phone in place of `expo-network` to test how the network state recovers. `says`
 * answers a lookup, and `tell` plays a message from the system.
 */
const mockPhone = { says: { type: 'WIFI' }, tell: (_: object) => {} };
jest.mock('expo-network', () => ({
  NetworkStateType: { NONE: 'NONE' },
  getNetworkStateAsync: async () => mockPhone.says,
  addNetworkStateListener: (hear: typeof mockPhone.tell) => {
    mockPhone.tell = hear;
  },
}));

it('finds a network again when Android has told of its end only', async () => {
  const { isOnline, atOnline } = jest.requireActual<typeof import('./online')>('./online');
  const back = jest.fn();
  atOnline(back);
  mockPhone.tell({ type: 'NONE' });
  expect(isOnline()).toBe(false);
  // The "no" from `isOnline` has started a lookup; this lets its answer, WIFI, come in.
  await new Promise(setImmediate);
  expect(back).toHaveBeenCalledTimes(1);
  expect(isOnline()).toBe(true);
});
