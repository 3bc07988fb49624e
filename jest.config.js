// Unit tests run as the Android app does: its platform files, its globals, no network.
module.exports = {
  preset: 'jest-expo/android',
  roots: ['<rootDir>/src', '<rootDir>/local-hub', '<rootDir>/modules', '<rootDir>/scripts'],
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1', '^local-hub/(.*)$': '<rootDir>/local-hub/$1' },
  // The app is compiled with the React Compiler, so its tests are too.
  transform: {
    '\\.[jt]sx?$': [
      'babel-jest',
      { caller: { name: 'metro', bundler: 'jest', platform: 'android', supportsReactCompiler: true } },
    ],
  },
  // A process that has grown beyond this ends, and the next one loads everything anew.
  workerIdleMemoryLimit: '800MB',
  // A busy machine is no fault of the app.
  testTimeout: 120_000,
  setupFilesAfterEnv: ['<rootDir>/scripts/jest-setup.ts'],
};
