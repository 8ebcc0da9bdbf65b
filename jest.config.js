module.exports = {
  preset: 'jest-expo',
  testMatch: ['<rootDir>/{src,backoffice}/**/*.test.{ts,tsx}'],
  setupFiles: ['<rootDir>/src/testing/setup.ts'],
  // Screens do nothing by the clock that a test should wait for longer than this.
  testTimeout: 15000,
};
