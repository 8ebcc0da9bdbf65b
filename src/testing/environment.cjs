const Phone = require('@react-native/jest-preset/jest/react-native-env.js');

// Before it ends, Node clears a gigabyte of memory away, and Jest takes that for a test that hangs.
process.once('beforeExit', () => process.exit());

/** A phone's layout engine for the tests. Loaded within a test, it would take long each time. */
module.exports = class extends Phone {
  async setup() {
    await super.setup();
    this.global.yoga = (await import('yoga-layout')).default;
  }
};
