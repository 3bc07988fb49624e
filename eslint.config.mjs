import expo from 'eslint-config-expo/flat.js';

import floors from './scripts/lint-floors.mjs';
import phone from './scripts/lint-phone.mjs';

export default [
  { ignores: ['dist/', '.expo/', '.cache/', 'android/', 'node_modules/'] },
  ...expo,
  floors,
  {
    rules: {
      // TypeScript finds what these look for, faster.
      'import/named': 'off',
      'import/namespace': 'off',
      'import/no-unresolved': 'off',
      'import/no-duplicates': 'off',
      'import/no-named-as-default': 'off',
      'import/no-named-as-default-member': 'off',
      'import/export': 'off',
      'import/default': 'off',
      'no-restricted-syntax': [
        'error',
        { selector: 'ExportAllDeclaration', message: 'Import by path: one name can mean two things in two areas.' },
      ],
    },
  },
  phone,
  {
    files: ['src/**/*.{ts,tsx}'],
    // Signing in and out, and going to another account or company, are nobody's changes.
    ignores: ['src/account/**', 'src/data/companies/switch-company.ts', 'src/core/hub/changes/own-mutation.ts'],
    rules: {
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          name: '@tanstack/react-query',
          importNames: ['useMutation'],
          message: 'Take `useChange` or `useOwnMutation`: what a screen changes belongs to whoever was shown.',
        },
      ],
    },
  },
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'separate-type-imports' }],
    },
  },
];
