const { setFlagsFromString } = require('node:v8');
const { runInNewContext } = require('node:vm');
const Phone = require('@react-native/jest-preset/jest/react-native-env.js');

// Node leaves what the tests are done with until it fills gigabytes. Clearing that away when a worker ends
// takes so long that Jest speaks of tests that don't end.
setFlagsFromString('--expose-gc');
const clear = runInNewContext('gc');
process.once('beforeExit', () => process.exit());

/** Brings a phone's layout engine. Loaded within a test, it would take long each time. */
module.exports = class extends Phone {
  async setup() {
    await super.setup();
    this.global.yoga = (await import('yoga-layout')).default;
  }

  async teardown() {
    await super.teardown();
    clear();
  }
};
