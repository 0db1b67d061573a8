/* global __dirname */
const { readdirSync } = require('node:fs');
const path = require('node:path');

const { defineConfig, globalIgnores } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

const sortedImports = require('eslint-plugin-simple-import-sort');

const textInsideText = require('./scripts/lint/textInsideText');

// From the ground up. A folder may import those before it, never those after it.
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

// Neighbours inside a layer that stay apart, or know one direction.
const SCREENS = readdirSync(path.join(__dirname, 'src/core/screens'));
const NEIGHBOURS = [
  {
    folder: 'store/cart',
    regex: '^(\\.\\./|@/store/)checkout(/|$)',
    message: 'The checkout builds on the bag: what both need stands in "store/orderStage", or is handed in.',
  },
  {
    folder: 'core/screens',
    regex: `^(@/core/screens/|(\\.\\./)+)(${SCREENS.join('|')})(/|$)`,
    message: 'What two features share belongs to "core/shared" or the store.',
  },
];

// The store's earlier generation. Whoever needs it says why beside the import.
const OLDER_STORE = {
  regex: '^@/store/older(/|$)',
  message: 'Today\'s slots hold what is needed, or get a new field: see "The older slots" in docs/architecture.md.',
};

// What the phones' JavaScript engine lacks, though types, tests and browsers know it: a call ends the app.
const MISSING_ON_PHONES = [
  { property: 'toSorted', message: 'Phones have no toSorted: sort a copy.' },
  ...['DisplayNames', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat', 'Segmenter'].map((property) => ({
    object: 'Intl',
    property,
    message: 'Phones know dates, numbers and collators only.',
  })),
];

const SYSTEM_MODAL = {
  name: 'react-native',
  importNames: ['Modal'],
  message: 'Two of them at once freeze an iPhone: "@/platform/Modal" lets each wait for its turn.',
};

const oneWayImports = LAYERS.flatMap((layer, index) => {
  const upperLayers = LAYERS.slice(index + 1).join('|');
  const paths = layer === 'platform' ? [] : [SYSTEM_MODAL];
  const patterns = [];
  if (upperLayers) {
    patterns.push({
      regex: `^@/(${upperLayers})(/|$)`,
      message: `"${layer}" lies below: hand in at start-up what it needs from there.`,
    });
  }
  if (index > LAYERS.indexOf('store')) patterns.push(OLDER_STORE);
  if (layer !== 'platform') {
    patterns.push({
      regex:
        '^(expo-(?!image$|linear-gradient$|blur$|font$|status-bar$)|@react-native-async-storage|@react-native-community/netinfo|react-native-webview)',
      message: 'Device abilities are reached through "@/platform".',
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
      // A table of values and the type of its values bear one name here; the compiler knows real doubles.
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
    // Libraries that only some builds have.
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
      // Tests load modules afresh for another build.
      '@typescript-eslint/no-require-imports': 'off',
    },
  },
]);
