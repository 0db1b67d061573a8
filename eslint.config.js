/* global __dirname */
const { readdirSync } = require('node:fs');
const path = require('node:path');

const { defineConfig, globalIgnores } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

const sortedImports = require('eslint-plugin-simple-import-sort');

const textInsideText = require('./scripts/lint/textInsideText');

// The layers of the app, from bottom to top. A folder may import only from the folders listed before it.
const LAYERS = [
  'platform',
  'runtime',
  'config',
  'localisation',
  'constants',
  'domain',
  'utilities',
  'routing',
  'services',
  'analytics',
  'store',
  'links',
  'core/components',
  'core/shared',
  'core/screens',
  'navigation',
  'app',
];

// Forbidden imports between folders of the same layer.
const SCREENS = readdirSync(path.join(__dirname, 'src/core/screens'));
const NEIGHBOURS = [
  {
    folder: 'store/cart',
    regex: '^(\\.\\./|@/store/)checkout(/|$)',
    message: 'The bag must not depend on the checkout. Move shared code to "store/orderStage", or pass it in.',
  },
  {
    folder: 'core/screens',
    regex: `^(@/core/screens/|(\\.\\./)+)(${SCREENS.join('|')})(/|$)`,
    message: 'Move code that two features share to "core/shared" or the store.',
  },
];

// The older Redux slices. The layers above the store may import them only with a lint exception that states the
// reason.
const OLDER_STORE = {
  regex: '^@/store/older(/|$)',
  message: 'Use or extend the current slices instead: see "The older slices" in docs/architecture.md.',
};

// Functions that the phones' JavaScript engine lacks: calling them crashes the app. Tests don't find these calls, since
// Node.js has the functions.
const MISSING_ON_PHONES = [
  { property: 'toSorted', message: 'Phones have no toSorted: sort a copy.' },
  ...['DisplayNames', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat', 'Segmenter'].map((property) => ({
    object: 'Intl',
    property,
    message: 'On phones, Intl supports dates, numbers and collators only.',
  })),
];

const SYSTEM_MODAL = {
  name: 'react-native',
  importNames: ['Modal'],
  message: 'Two modals at once freeze an iPhone. Use "@/platform/Modal", which opens them one after the other.',
};

const oneWayImports = LAYERS.flatMap((layer, index) => {
  const upperLayers = LAYERS.slice(index + 1).join('|');
  const paths = layer === 'platform' ? [] : [SYSTEM_MODAL];
  const patterns = [];
  if (upperLayers) {
    patterns.push({
      regex: `^@/(${upperLayers})(/|$)`,
      message: `"${layer}" is a lower layer and can't import this: pass in what it needs at start-up.`,
    });
  }
  if (index > LAYERS.indexOf('store')) patterns.push(OLDER_STORE);
  if (layer !== 'platform') {
    patterns.push({
      regex:
        '^(expo-(?!image$|linear-gradient$|blur$|font$|status-bar$)|@react-native-async-storage|@react-native-community/netinfo|react-native-webview)',
      message: 'Use device features through "@/platform".',
    });
  }
  const forbid = (folder, ...more) => ({
    files: [`src/${folder}/**/*.{ts,tsx}`],
    ignores: ['**/*.test.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-restricted-imports': ['error', { paths, patterns: [...patterns, ...more] }],
    },
  });
  const neighbours = NEIGHBOURS.filter(({ folder }) => `${folder}/`.startsWith(`${layer}/`));
  return [forbid(layer), ...neighbours.map(({ folder, ...pattern }) => forbid(folder, pattern))];
});

module.exports = defineConfig([
  globalIgnores(['**/*.json', 'dist/*', 'build/*', 'node_modules/*', 'coverage/*', '.expo/*', 'test-results/*']),
  expo,
  {
    files: ['**/*.{ts,tsx}'],
    plugins: { 'simple-import-sort': sortedImports },
    settings: { 'import/resolver': { typescript: { project: './tsconfig.json' } } },
    rules: {
      'react/no-unescaped-entities': 'off',
      'import/no-unresolved': 'off',
      'simple-import-sort/imports': 'error',
      '@typescript-eslint/no-explicit-any': 'error',
      // A table of values and the type of its values may share a name. TypeScript itself reports real duplicates.
      '@typescript-eslint/no-redeclare': 'off',
    },
  },
  ...oneWayImports,
  {
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['**/*.web.{ts,tsx}', '**/*.test.{ts,tsx}'],
    rules: { 'no-restricted-properties': ['error', ...MISSING_ON_PHONES] },
  },
  {
    files: ['src/**/*.tsx'],
    ignores: ['**/*.web.tsx', '**/*.test.tsx'],
    languageOptions: { parserOptions: { project: './tsconfig.json' } },
    plugins: { phones: { rules: { 'text-inside-text': textInsideText } } },
    rules: { 'phones/text-inside-text': 'error' },
  },
  {
    // This file uses `require` for libraries that only some builds contain.
    files: ['src/platform/vendors.ts'],
    rules: { '@typescript-eslint/no-require-imports': 'off' },
  },
  {
    files: ['**/*.test.{ts,tsx}', 'e2e/**/*.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        { selector: 'MemberExpression[property.name="only"]', message: 'The other tests would not run.' },
        { selector: 'CallExpression[callee.name=/^f(it|describe)$/]', message: 'The other tests would not run.' },
      ],
    },
  },
  {
    files: ['**/*.test.{ts,tsx}', 'scripts/**/*.ts', 'e2e/**/*.ts', 'sandbox/**/*.ts'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'off',
      // Tests use `require` to load modules again with the settings of another build.
      '@typescript-eslint/no-require-imports': 'off',
    },
  },
]);
