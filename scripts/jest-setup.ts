// What the phone gives the app, for unit tests: stores in memory, real random numbers, no network.
import 'react-native-gesture-handler/jestSetup';

// The log of the hub's failures is left out, as tests make the hub fail on purpose.
console.info = () => {};

jest.mock('@/platform/build-settings', () => ({
  buildSettings: {
    hub: 'https://hub.test',
    updatePlatform: 'android-arm64',
    updatesOverHttp: false,
    testBuild: true,
  },
}));

jest.mock('expo-secure-store', () => {
  const items = new Map<string, string>();
  return {
    getItemAsync: async (key: string) => items.get(key) ?? null,
    setItemAsync: async (key: string, value: string) => void items.set(key, value),
    deleteItemAsync: async (key: string) => void items.delete(key),
  };
});

jest.mock('expo-file-system', () => {
  const files = new Map<string, string>();
  class File {
    name: string;
    uri: string;
    constructor(...parts: (string | { uri: string })[]) {
      this.uri = parts.map((part) => (typeof part === 'string' ? part : part.uri)).join('/');
      this.name = this.uri.slice(this.uri.lastIndexOf('/') + 1);
    }
    get exists() {
      return files.has(this.uri);
    }
    create() {
      if (this.exists) throw new Error('The file exists.');
      files.set(this.uri, '');
    }
    textSync() {
      const text = files.get(this.uri);
      if (text === undefined) throw new Error('No such file.');
      return text;
    }
    write(text: string) {
      files.set(this.uri, text);
    }
    moveSync(to: File) {
      files.set(to.uri, this.textSync());
      this.delete();
    }
    delete() {
      if (!files.delete(this.uri)) throw new Error('No such file.');
    }
  }
  return { File, Paths: { document: { uri: 'file:///documents' }, cache: { uri: 'file:///cache' } } };
});

jest.mock('expo-intent-launcher', () => ({
  startActivityAsync: () => Promise.reject(new Error('There is no other app.')),
}));

jest.mock('expo-crypto', () => ({
  CryptoDigestAlgorithm: { SHA256: 'SHA-256' },
  getRandomBytes: (count: number) => crypto.getRandomValues(new Uint8Array(count)),
  randomUUID: () => crypto.randomUUID(),
  digest: (algorithm: string, data: Uint8Array<ArrayBuffer>) => crypto.subtle.digest(algorithm, data),
}));

// Here the app has time as soon as it waits.
globalThis.requestIdleCallback = (run) => Number(setTimeout(() => run({ didTimeout: false, timeRemaining: () => 50 })));
globalThis.cancelIdleCallback = (wait) => clearTimeout(wait);

// React keeps a stack of each thing that it draws, and Jest's usual 100 lines of it take time. With 10 a fault that React
// finds while it draws would not name the test's own line.
Error.stackTraceLimit = 30;

// No phone draws the screens: these packages bring stand-ins of their own.
jest.mock('react-native-worklets', () => jest.requireActual('react-native-worklets/src/mock'));
jest.mock('react-native-keyboard-controller', () => jest.requireActual('react-native-keyboard-controller/jest'));
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual<{ default: object }>('react-native-safe-area-context/jest/mock').default,
);

// Jest lets a stand-in name nothing from outside but what begins with "mock".
interface MockedLibrary {
  configure(options: object): void;
}

// On a busy machine the usual second of waiting is too short.
jest.mock('@testing-library/react-native', () => {
  const library = jest.requireActual<MockedLibrary>('@testing-library/react-native');
  library.configure({ asyncUtilTimeout: 20_000 });
  return library;
});

// What a test leaves waiting, such as a toast or the cache's clean-up, must not keep Jest from ending.
for (const name of ['setTimeout', 'setInterval'] as const) {
  const start = globalThis[name] as (...args: unknown[]) => NodeJS.Timeout;
  Object.assign(globalThis, { [name]: (...args: unknown[]) => start(...args).unref() });
}

globalThis.fetch = () => Promise.reject(new Error('A unit test has no network. Put a hub in its place.'));
