const common = {
  testEnvironment: '<rootDir>/src/testing/environment.cjs',
  setupFiles: ['<rootDir>/src/testing/setup.ts'],
  // Jest looks globals up slowly, and the practice office adds up a great many numbers.
  sandboxInjectedGlobals: ['Number'],
};

module.exports = {
  projects: [
    {
      ...common,
      preset: 'jest-expo',
      testMatch: ['<rootDir>/{src,backoffice}/**/*.test.{ts,tsx}'],
    },
    // What everybody uses, and the busiest counters, once more as on Android.
    {
      ...common,
      preset: 'jest-expo/android',
      testMatch: [
        '<rootDir>/src/{kit,core}/**/*.test.{ts,tsx}',
        '<rootDir>/src/verticals/{bakery,butchery,carwash,merchant,salon}/*.test.tsx',
        '<rootDir>/src/verticals/{dairy/milk,laundry/counter}/*.test.tsx',
      ],
    },
  ],
  // The first test on a fresh machine waits until the whole practice office has been compiled.
  testTimeout: 60000,
};
