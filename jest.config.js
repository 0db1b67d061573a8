// Some tests expect addresses with the default port, so ignore a port that was selected for `npm start`.
delete process.env.SANDBOX_PORT;

// Run the tests in a time zone of our customers, where a date in UTC can be the wrong day.
process.env.TZ ??= 'America/Toronto';

const ios = {
  displayName: 'ios',
  preset: 'jest-expo/ios',
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/scripts/jestSetup.ts'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  testMatch: ['<rootDir>/src/**/*.test.ts?(x)', '<rootDir>/config/**/*.test.ts'],
  transformIgnorePatterns: [
    '/node_modules/(?!(.pnpm|react-native|@react-native|@react-native-community|expo|@expo|@expo-google-fonts|react-navigation|@react-navigation|@shopify|@gorhom|native-base|react-native-svg|i18n-js|date-fns|@reduxjs|immer|react-redux|redux|redux-thunk|reselect|uuid|lodash-es|@sentry|make-plural|bignumber|yoga-layout))',
  ],
};

// For Android, run only the test of the whole app, which shows the differences between iOS and Android.
const android = {
  ...ios,
  displayName: 'android',
  preset: 'jest-expo/android',
  testMatch: ['<rootDir>/src/app/phoneWalk.test.tsx'],
};

// The sandbox runs in plain Node.js, without React Native's replacements for fetch, URL and others.
const sandbox = {
  displayName: 'sandbox',
  testEnvironment: 'node',
  testMatch: ['<rootDir>/sandbox/**/*.test.ts'],
};

// The timeout is long, since the first run has to compile the app and the machine may be busy.
module.exports = { projects: [ios, android, sandbox], testTimeout: 60_000 };
