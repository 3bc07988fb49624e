// A phone in a unit test whose app can be killed and started again. Files and secrets outlive the app. Its memory does not,
// and nothing that it had begun goes on.
import type * as TestApp from './app';

export const files = new Map<string, string>();
export const secrets = new Map<string, string>();
/** A full disk takes no file. */
export const disk = { full: false };
/** Called before each operation of the secure store. It may take a while, or fail. */
export const secureStore = { meets: async () => {} };

let life = { over: false };
const never = new Promise<never>(() => {});

jest.doMock('@/platform/documents', () => {
  const mine = life;
  return {
    readDocument: (name: string) => files.get(name) ?? null,
    writeDocument(name: string, text: string) {
      if (disk.full) throw new Error('No space left on device');
      if (!mine.over) files.set(name, text);
    },
    deleteDocument: (name: string) => void (mine.over || files.delete(name)),
    setDocumentAside: (name: string) => void (mine.over || files.delete(name)),
  };
});
jest.doMock('@/platform/secure-store', () => {
  const mine = life;
  async function operate<Result>(operation: () => Result): Promise<Result> {
    if (!mine.over) await secureStore.meets();
    return mine.over ? never : operation();
  }
  return {
    readSecret: (key: string) => operate(() => secrets.get(key) ?? null),
    writeSecret: (key: string, text: string) => operate(() => void secrets.set(key, text)),
    deleteSecret: (key: string) => operate(() => void secrets.delete(key)),
  };
});
jest.doMock('openapi-fetch', () => {
  const mine = life;
  const { default: createClient } = jest.requireActual('openapi-fetch');
  const whileAlive = (send: typeof fetch) => async (request: Request) => {
    if (mine.over) return never;
    const answer = send(request);
    await answer.catch(() => {});
    return mine.over ? never : answer;
  };
  return {
    __esModule: true,
    default: (options: { fetch: typeof fetch }) => createClient({ ...options, fetch: whileAlive(options.fetch) }),
  };
});
// In a storm much fails that would be worth a line in a phone's log.
for (const level of ['info', 'warn'] as const) jest.spyOn(console, level).mockImplementation(() => {});

jest.doMock('@/platform/push-token', () => ({ mayNotify: async () => false, onPushToken: () => () => {} }));
jest.doMock('@/platform/notifications', () => jest.requireActual('@/platform/notifications.web'));
jest.doMock('@/shell/open-path', () => ({}));
jest.doMock('@/platform/app-version', () => ({ appVersion: '1.0.0' }));
jest.doMock('@/platform/cookie-jar', () => ({}));

// These packages remember nothing of the app, and take long to load.
for (const name of [
  '../hub',
  '@tanstack/react-query',
  '@testing-library/react-native/pure',
  'expo-image',
  'expo-router',
  'expo-router/react-navigation',
  'react',
  'react-native',
  'react/jsx-dev-runtime',
  'react/jsx-runtime',
  'zustand',
]) {
  const loaded = jest.requireActual(name);
  jest.doMock(name, () => loaded);
}

export async function startLife() {
  life = { over: false };
  const mine = life;
  jest.resetModules();
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- an import would give the modules of the last life
  const { startApp } = require('./app') as typeof TestApp;
  const app = await startApp();
  return {
    ...app,
    kill() {
      mine.over = true;
      app.close();
    },
  };
}
