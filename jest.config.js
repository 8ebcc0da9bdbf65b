module.exports = {
  preset: 'jest-expo',
  testEnvironment: '<rootDir>/src/testing/environment.cjs',
  testMatch: ['<rootDir>/{src,backoffice}/**/*.test.{ts,tsx}'],
  setupFiles: ['<rootDir>/src/testing/setup.ts'],
  // The first test on a fresh machine waits until the whole practice office has been compiled.
  testTimeout: 60000,
  // Jest looks globals up slowly, and the practice office adds up a great many numbers.
  sandboxInjectedGlobals: ['Number'],
};
