const { defineConfig, globalIgnores } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

// From the ground up. A folder may import those before it, never those after it.
const LAYERS = [
  'platform',
  'runtime',
  'config',
  'localisation',
  'constants',
  'utilities',
  'services',
  'analytics',
  'store',
  'navigation',
  'core',
  'app',
];

const oneWayImports = LAYERS.map((layer, index) => ({
  files: [`src/${layer}/**/*.{ts,tsx}`],
  ignores: ['**/*.test.{ts,tsx}'],
  rules: {
    '@typescript-eslint/no-restricted-imports': [
      'error',
      {
        patterns: [
          ...(index < LAYERS.length - 1
            ? [
                {
                  regex: `^@/(?!navigation/NavigationService$)(${LAYERS.slice(index + 1)
                    // The navigators put the screens together; see the rule for "core" below.
                    .filter((upper) => !(layer === 'navigation' && upper === 'core'))
                    .join('|')})(/|$)`,
                  allowTypeImports: true,
                  message: `"${layer}" lies below: hand in at start-up what it needs from there.`,
                },
              ]
            : []),
          ...(layer === 'core'
            ? [
                {
                  regex:
                    '^@/navigation/(AppNavigator|routes|linking|stacks/\\w+Screens|stacks/AppStack\\w+|tabs/MainTab\\w+)$',
                  allowTypeImports: true,
                  message: 'The navigators import the screens: go to a route by its name.',
                },
              ]
            : []),
          ...(layer === 'platform'
            ? []
            : [
                {
                  regex:
                    '^(expo-(?!image$|linear-gradient$|blur$|font$|status-bar$)|@react-native-async-storage|@react-native-community/netinfo|react-native-webview)',
                  message: 'Device abilities are reached through "@/platform".',
                },
              ]),
        ],
      },
    ],
  },
}));

module.exports = defineConfig([
  globalIgnores(['**/*.json', 'dist/*', 'build/*', 'node_modules/*', 'coverage/*', '.expo/*', 'test-results/*']),
  expo,
  {
    files: ['**/*.{ts,tsx}'],
    settings: { 'import/resolver': { typescript: { project: './tsconfig.json' } } },
    rules: {
      'react/no-unescaped-entities': 'off',
      'import/no-unresolved': 'off',
      '@typescript-eslint/no-explicit-any': 'error',
      // A table of values and the type of its values bear one name here; the compiler knows real doubles.
      '@typescript-eslint/no-redeclare': 'off',
    },
  },
  ...oneWayImports,
  {
    files: ['**/*.test.{ts,tsx}', 'scripts/**/*.ts', 'e2e/**/*.ts', 'sandbox/**/*.ts'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'off',
      // Tests load modules afresh for another build.
      '@typescript-eslint/no-require-imports': 'off',
    },
  },
]);
