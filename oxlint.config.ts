import { defineConfig } from 'oxlint';

/** Each feature, with those whose `public.ts` it may import. */
const features: Record<string, string[]> = {
  account: [],
  locations: [],
  feed: [],
  community: [],
  visitors: [],
  support: ['locations'],
  checkout: ['account', 'support'],
  booking: ['checkout'],
  billing: ['checkout'],
  shop: ['checkout'],
  membership: ['checkout', 'community'],
  events: ['checkout', 'community'],
};

const folders: Folder[] = [
  { name: 'rules', may: ['rules'], not: ['react', 'react-*', 'expo*', 'swr'] },
  { name: 'catalogues', may: ['rules', 'catalogues'] },
  { name: 'device', may: ['rules', 'device'] },
  { name: 'components', may: ['rules', 'device', 'components'] },
  { name: 'shell', may: ['rules', 'device', 'components', 'catalogues', 'shell'] },
  ...Object.entries(features).map(([name, others]) => ({
    name,
    may: ['rules', 'device', 'components', 'shell', name, ...others.map((other) => `${other}/public`)],
  })),
];

const requests = {
  regex: '^(swr|#/shell/(cached-records|fetchers|request-cache)$)',
  message: "Requests and the cached answers are the business of the feature's queries.ts.",
};

type Folder = { name: string; may: string[]; not?: string[] };

export default defineConfig({
  plugins: ['typescript', 'import', 'react', 'unicorn', 'oxc'],
  categories: { correctness: 'error' },
  rules: {
    'import/no-cycle': 'error',
    'typescript/no-explicit-any': 'error',
    'typescript/no-non-null-asserted-optional-chain': 'error',
    'no-unused-vars': [
      'error',
      { argsIgnorePattern: '^_', varsIgnorePattern: '^_', ignoreRestSiblings: true },
    ],
    'react/rules-of-hooks': 'error',
    'react/exhaustive-deps': 'error',
    eqeqeq: ['error', 'always', { null: 'ignore' }],
    'no-var': 'error',
    'prefer-const': 'error',
  },
  ignorePatterns: ['android', 'dist', 'node_modules'],
  overrides: [
    {
      files: ['src/**'],
      excludeFiles: ['src/**/*.test.ts'],
      rules: {
        'no-restricted-properties': [
          'error',
          { property: 'toSorted', message: "The phone's engine lacks it: sort a copy." },
        ],
      },
    },
    ...folders.map((folder) => ({
      files: [`src/${folder.name}/**`],
      excludeFiles: ['src/shell/routes.tsx'],
      rules: { 'no-restricted-imports': restrict(importsOf(folder)) },
    })),
    // These replace the rule above, they don't add to it: so they repeat what the folder may import.
    ...folders
      .filter(({ name }) => name in features)
      .map((folder) => ({
        files: [`src/${folder.name}/**`],
        excludeFiles: [`src/${folder.name}/**/queries.ts`],
        rules: { 'no-restricted-imports': restrict(requests, importsOf(folder)) },
      })),
    {
      files: ['demo/**'],
      rules: {
        'no-restricted-imports': restrict({
          group: ['#/**', '**/src/**', '!**/src/rules/**'],
          message: 'The demo network shares with the app what the rules know of records.',
        }),
      },
    },
    {
      files: ['demo/world/**'],
      rules: {
        'no-restricted-imports': restrict({
          group: ['#/**', '../*', '../../**', '!../../src/rules/**', '../api/**'],
          message: 'The records know nothing of the requests for them.',
        }),
      },
    },
    {
      files: ['journeys/**'],
      rules: {
        'no-restricted-imports': restrict({
          group: ['#/**', '../src/**'],
          message: 'Journeys use the app as a member does.',
        }),
        'react/rules-of-hooks': 'off',
      },
    },
  ],
});

function importsOf({ name, may, not = [] }: Folder) {
  return {
    group: ['../**', '#/**', ...may.flatMap((other) => [`!#/${other}`, `!#/${other}/**`]), ...not],
    message: `${name} may import ${may.join(', ')} (#/folder/file), and its own neighbours (./file).`,
  };
}

type Pattern = { message: string } & ({ group: string[] } | { regex: string });

function restrict(...patterns: Pattern[]) {
  return ['error', { patterns }] as ['error', { patterns: Pattern[] }];
}
