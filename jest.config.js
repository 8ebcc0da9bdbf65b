module.exports = {
  preset: 'jest-expo',
  testMatch: ['<rootDir>/{src,backoffice}/**/*.test.{ts,tsx}'],
  setupFiles: ['<rootDir>/src/testing/setup.ts'],
  // The first test on a fresh machine waits until the whole practice office has been compiled.
  testTimeout: 60000,
};
