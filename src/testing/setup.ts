/** What a phone keeps, also when a test closes the app and starts it again. */
const mockKeys = new Map<string, string>();
const mockStore = new Map<string, string>();

jest.mock('expo-secure-store', () => ({
  getItemAsync: async (key: string) => mockKeys.get(key) ?? null,
  setItemAsync: async (key: string, value: string) => void mockKeys.set(key, value),
  deleteItemAsync: async (key: string) => void mockKeys.delete(key),
}));

jest.mock('expo-sqlite/kv-store', () => ({
  __esModule: true,
  default: {
    getAllKeysSync: () => [...mockStore.keys()],
    getItemSync: (key: string) => mockStore.get(key) ?? null,
    setItemSync: (key: string, value: string) => void mockStore.set(key, value),
    removeItemSync: (key: string) => mockStore.delete(key),
  },
}));

jest.mock('../core/offline/online', () => ({
  isOnline: () => require('./line').isOnline(),
  atOnline: () => () => {},
}));

jest.mock('expo-crypto', () => ({
  getRandomBytes: (count: number) => require('node:crypto').randomBytes(count),
}));

// What a page asks, for those tests that fill in any page.
const KIT = { fields: ['Field'], choices: ['Choices', 'Picker'], recordList: ['RecordList'] };
for (const [file, names] of Object.entries(KIT))
  jest.doMock(`../kit/${file}`, () =>
    require('./pieces').marked(jest.requireActual(`../kit/${file}`), ...names),
  );

/** Android's calendar and clock. */
for (const picker of ['DatePicker', 'TimePicker', 'MaterialDatePicker', 'MaterialTimePicker'])
  jest.doMock(`@react-native-community/datetimepicker/src/specs/NativeModule${picker}`, () => ({}));

// It is always the same morning here: what somebody owes depends on the day of the month and of the week.
const Clock = Date;
const ahead = Clock.parse('2027-01-02T07:00:00Z') - Clock.now();
global.Date = class extends Clock {
  constructor(...parts: []) {
    super(...((parts.length ? parts : [Clock.now() + ahead]) as []));
  }
  static now = () => Clock.now() + ahead;
} as DateConstructor;

// The preset's clock keeps a record of every call, and React asks it all the time.
performance.now = Date.now;

// React notes a stack trace for each element, which takes a fifth of the time and which no test reads.
Object.defineProperty(
  require('react').__CLIENT_INTERNALS_DO_NOT_USE_OR_WARN_USERS_THEY_CANNOT_UPGRADE ?? {},
  'recentlyCreatedOwnerStacks',
  { get: () => Infinity, set: () => {} },
);
