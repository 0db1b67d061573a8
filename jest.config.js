// The tests start local shops of their own: a port that was chosen for the running app is none of theirs.
delete process.env.SANDBOX_PORT;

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

// What differs between the two phones shows when the whole app runs.
const android = {
  ...ios,
  displayName: 'android',
  preset: 'jest-expo/android',
  testMatch: ['<rootDir>/src/app/phoneWalk.test.tsx'],
};

// The sandbox runs in plain Node.js: without the phone's replacements for fetch, URL and the like.
const sandbox = {
  displayName: 'sandbox',
  testEnvironment: 'node',
  testMatch: ['<rootDir>/sandbox/**/*.test.ts'],
};

// A machine that runs them for the first time has yet to compile the app, and a busy one takes its time.
module.exports = { projects: [ios, android, sandbox], testTimeout: 60_000 };
