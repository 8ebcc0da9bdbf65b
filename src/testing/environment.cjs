const { stripVTControlCharacters } = require('node:util');
const { setFlagsFromString } = require('node:v8');
const { runInNewContext } = require('node:vm');
const Phone = require('@react-native/jest-preset/jest/react-native-env.js');

// Node leaves what the tests are done with until it fills gigabytes. Clearing that away when a worker ends
// takes so long that Jest speaks of tests that don't end.
setFlagsFromString('--expose-gc');
const clear = runInNewContext('gc');
process.once('beforeExit', () => process.exit());

const BOXES = /^\s*(<|\/?>|[\w-]+=|[{}"])/;

/** When a text is missing, the words on the page tell more than its hundreds of boxes. */
const wordsOf = (text = '') =>
  stripVTControlCharacters(text).replace(/\n *<[\s\S]*\n *<\/\w+>/, page =>
    page
      .split('\n')
      .filter(row => !BOXES.test(row))
      .map(row => row.trim())
      .join(' '),
  );

/** Brings a phone's layout engine. Loaded within a test, it would take long each time. */
module.exports = class extends Phone {
  async setup() {
    await super.setup();
    this.global.yoga = (await import('yoga-layout')).default;
  }

  handleTestEvent({ name, error }) {
    if (name === 'test_fn_failure' && error?.stack) error.stack = wordsOf(error.stack);
  }

  async teardown() {
    await super.teardown();
    clear();
  }
};
