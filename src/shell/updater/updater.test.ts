/*
 * Runs the real updater through whole updates against a hub in the same process, with the phone's
 * installer, files and documents faked by mockPhone. publish sets what the hub offers, startApp
 * loads the updater afresh, and the tests then read its phase and what the installer was given.
 * The phone, the hub and the clock live outside the reloaded modules, so they carry over a restart
 * within a test. Before each test the phone's files and documents are set back, while the clock
 * just moves on.
 */
import { createHash } from 'node:crypto';

import { createHub } from 'local-hub/create-hub';
import { connectInProcess } from 'local-hub/testing/in-process';
import type * as ReactNative from 'react-native';

import type * as Connection from '@/core/hub/client/connection';
import type { PackageFacts } from '@/platform/app-packages';

import type * as Updater from './updater';
import type * as WebPageUpdater from './web-page/updater';

const FOLDER = 'file:///cache/updates';
const MINUTE = 60_000;

/** What outlives the app. */
const mockPhone = {
  documents: new Map<string, string>(),
  packages: new Map<string, Uint8Array>(),
  /** A package that reaches the phone with other bytes than the hub sent. */
  damaging: false,
  mayInstall: true,
  ownSigners: ['AA11', 'bb22'],
  /** The version codes of what the system's installer was given. */
  installed: [] as unknown[],
  settingsOpened: 0,
};

/**
 * A package here is JSON text, so its facts are read out of its own bytes. The hash is taken from
 * the bytes as they arrived: a blank at the end still parses, and the hash alone tells that the
 * package was damaged.
 */
const mockFactsOf = (file: string): PackageFacts => {
  const bytes = mockPhone.packages.get(file)!;
  const text = Buffer.from(bytes).toString().trim();
  return { sha256: createHash('sha256').update(bytes).digest('hex'), ...JSON.parse(text) };
};

const mockModule = {
  canInstall: () => mockPhone.mayInstall,
  install: (file: string) => void mockPhone.installed.push(mockFactsOf(file).versionCode),
  openInstallSettings: () => void mockPhone.settingsOpened++,
  inspect: async (file: string) => mockFactsOf(file),
  ownSigners: async () => mockPhone.ownSigners,
  updatesDirectory: () => FOLDER,
};
// Jest lifts these calls above the imports, and their factories may use outer names only if they
// begin with "mock". The module is handed out by a function, so mockModule is read when the
// updater loads in startApp, after it has been set.
jest.mock('expo', () => ({ requireOptionalNativeModule: () => mockModule }));
jest.mock('expo-application', () => ({
  applicationId: 'org.quarnsoft.orvane',
  nativeApplicationVersion: '1.4.0',
  nativeBuildVersion: '52',
}));
jest.mock('@/platform/documents', () => ({
  readDocument: (name: string) => mockPhone.documents.get(name) ?? null,
  writeDocument: (name: string, text: string) => void mockPhone.documents.set(name, text),
}));
jest.mock('expo-file-system', () => {
  class File {
    uri: string;
    constructor(...parts: string[]) {
      this.uri = parts.join('/');
    }
    delete() {
      mockPhone.packages.delete(this.uri);
    }
    static createDownloadTask = (url: string, file: File, { signal, onProgress }: DownloadOptions) => ({
      async downloadAsync() {
        const bytes = new Uint8Array(await (await fetch(url)).arrayBuffer());
        // A part of the package lies on the phone before the reports, so that a cancelled download
        // has something to clean up.
        mockPhone.packages.set(file.uri, bytes.slice(0, 10));
        // Both reports come at the same time on the stopped clock. The updater shows the first and
        // drops the second, as less than 250 ms lie between them.
        for (const bytesWritten of [5, 10]) onProgress({ bytesWritten, totalBytes: bytes.length });
        // The phone forgets to tell that it has stopped.
        if (signal.aborted) return new Promise(() => {});
        // Reached only without an abort. After one, the promise above stays open, so the updater
        // has to end by the signal and not by waiting for the task.
        mockPhone.packages.set(file.uri, mockPhone.damaging ? Buffer.concat([bytes, Buffer.from(' ')]) : bytes);
      },
    });
  }
  class Directory {
    list = () => [...mockPhone.packages.keys()].map((uri) => new File(uri));
  }
  return { File, Directory };
});

interface DownloadOptions {
  signal: AbortSignal;
  onProgress: (progress: { bytesWritten: number; totalBytes: number }) => void;
}

const hub = createHub();
connectInProcess(hub);
/** How often the hub was asked for its newest release. */
let asked = 0;
let now = Date.parse('2026-03-05T09:00:00Z');
jest.spyOn(Date, 'now').mockImplementation(() => now);

/**
 * The signers are those of the phone in another order and letter case, so the sound package also
 * shows that neither matters.
 */
const sound = {
  packageName: 'org.quarnsoft.orvane',
  versionName: '1.5.0',
  versionCode: 53,
  signers: ['BB22', 'aa11'],
};

/**
 * The version is what the hub names and the facts are what the package holds. Changing the facts
 * alone makes a package that disagrees with its release.
 */
function publish(facts: object = {}, version = '1.5.0+77') {
  hub.release = { version, file: Buffer.from(JSON.stringify({ ...sound, ...facts })) };
}

/** Starts the app anew, as after it was killed. */
function startApp(address = 'https://hub.test') {
  // With the registry emptied, the updater's store and module variables begin anew. AppState and
  // the connection must be required after this, or the test would set up other instances than
  // those the updater uses.
  jest.resetModules();
  const { AppState } = jest.requireActual<typeof ReactNative>('react-native');
  const { setConnection } = jest.requireActual<typeof Connection>('@/core/hub/client/connection');
  const app = {
    ...jest.requireActual<typeof Updater>('./updater'),
    ...jest.requireActual<typeof WebPageUpdater>('./web-page/updater'),
  };
  // The spy has to be in place before startUpdateChecks subscribes: comeBack calls the listener
  // that was registered last, and fails if there is none.
  const watch = jest.spyOn(AppState, 'addEventListener');
  setConnection({ hub: address, token: 'secret' });
  async function settled() {
    const busy = ['checking', 'downloading', 'verifying'];
    // Gives way to pending work between looks at the phase. Only Date.now is replaced, so real
    // timers still run.
    while (busy.includes(app.updateState().phase.kind)) await new Promise((resolve) => setTimeout(resolve));
  }
  const comeBack = () => {
    watch.mock.lastCall![1]('active');
    return settled();
  };
  return { ...app, settled, comeBack };
}

beforeEach(() => {
  mockPhone.documents.clear();
  // An older package already lies in the folder, so the tests can see that it is cleared away too.
  mockPhone.packages = new Map([[`${FOLDER}/Orvane-1.4.0.apk`, Buffer.from('an old one')]]);
  // The phone's own signers are not set back here; the test that changes them does so itself.
  Object.assign(mockPhone, { damaging: false, mayInstall: true, installed: [], settingsOpened: 0 });
  asked = 0;
  hub.faults.follow((call) => void (asked += Number(call === 'GET /releases/latest')));
  publish();
});

test('a sound package goes from the hub to the installer', async () => {
  const app = startApp();
  await app.checkForUpdate();
  expect(app.updateState()).toMatchObject({ phase: { kind: 'offer', release: { version: '1.5.0+77' } } });

  const phases: string[] = [];
  // Subscribed only after the check, so the list begins with the download.
  app.subscribeUpdate(() => phases.push(app.updateState().phase.kind));
  await app.downloadAndInstall();
  // Its start, and one of two reports that came in the same moment.
  expect(phases).toEqual(['downloading', 'downloading', 'verifying', 'ready']);
  expect(mockPhone.installed).toEqual([53]);
  expect([...mockPhone.packages.keys()]).toEqual([`${FOLDER}/Orvane-1.5.0.apk`]);
});

const nothing = () => {};
const damage = () => void (mockPhone.damaging = true);
/**
 * Both lists of signers are then empty and therefore equal, which must not pass as a match.
 */
const unsign = () => void (mockPhone.ownSigners = []);

// The running app is 1.4.0, build 52, and each row breaks one rule. Build 52 is refused because it
// equals the running one, and the version name "1.5.0+77" because the package has to carry it
// without the label, as "1.5.0".
test.each([
  ['damaged on the way', {}, damage, 'damaged'],
  ['of another app', { packageName: 'org.quarnsoft.orvane2' }, nothing, 'not Orvane'],
  ['of another version', { versionName: '1.5.0+77' }, nothing, 'not the version'],
  ['of the running build', { versionCode: 52 }, nothing, 'not newer'],
  ['without a build', { versionCode: null }, nothing, 'not newer'],
  ['signed by somebody else', { signers: ['aa11', 'cc33'] }, nothing, 'not signed'],
  ['signed by one of two', { signers: ['aa11'] }, nothing, 'not signed'],
  ['that nobody signed, for an app that nobody signed', { signers: [] }, unsign, 'not signed'],
])('a package %s never reaches the installer', async (_what, facts, happens, message) => {
  // Kept for the second half, as unsign puts another array in its place.
  const { ownSigners } = mockPhone;
  publish(facts);
  happens();
  const app = startApp();
  await app.checkForUpdate();
  await app.downloadAndInstall();
  expect(app.updateState().phase).toMatchObject({ kind: 'failed', message: expect.stringContaining(message) });
  expect(mockPhone.installed).toEqual([]);
  // Neither the refused package nor the old one is left.
  expect(mockPhone.packages.size).toBe(0);

  publish();
  Object.assign(mockPhone, { damaging: false, ownSigners });
  // Forced, because the clock has not moved since the last check. The failed phase still holds the
  // old release, whose hash would not fit the package published now.
  await app.checkForUpdate(true);
  await app.downloadAndInstall();
  expect(mockPhone.installed).toEqual([53]);
});

// "Later" sets the phase to idle before it aborts, and the updater leaves an idle phase alone, so
// no offer comes back. "Cancel" returns to the offer. While verifying, the abort is noticed once
// the package has been inspected.
test.each([
  ['Cancel', 'downloading', 'offer', (app: typeof Updater) => app.cancelDownload()],
  ['Later', 'downloading', 'idle', (app: typeof Updater) => app.later()],
  ['Cancel', 'verifying', 'offer', (app: typeof Updater) => app.cancelDownload()],
])('%s while %s ends it and leaves no package', async (_key, during, kind, press) => {
  const app = startApp();
  await app.checkForUpdate();
  app.subscribeUpdate(() => {
    const { phase } = app.updateState();
    // The first downloading phase comes before any byte. Waiting for written above 0 presses the
    // key when a part of the package is already stored.
    if (phase.kind === during && (phase.kind !== 'downloading' || phase.written > 0)) press(app);
  });
  await app.downloadAndInstall();
  expect(app.updateState().phase.kind).toBe(kind);
  expect(mockPhone.packages.size).toBe(0);
  expect(mockPhone.installed).toEqual([]);
});

test('who has to allow installs is asked before the download, which begins when they are back', async () => {
  mockPhone.mayInstall = false;
  // Cleared so that a size of 0 below proves that no download began.
  mockPhone.packages.clear();
  const app = startApp();
  app.startUpdateChecks();
  await app.settled();
  await app.downloadAndInstall();
  // Installs are still not allowed, so this return leads to a check, which ends at once in the
  // phase "allow". The settings are not opened a second time.
  await app.comeBack();
  expect(app.updateState().phase.kind).toBe('allow');
  expect(mockPhone).toMatchObject({ settingsOpened: 1, installed: [] });
  expect(mockPhone.packages.size).toBe(0);

  mockPhone.mayInstall = true;
  // Now the return itself starts the download, from the release that the phase "allow" has kept.
  await app.comeBack();
  expect(app.updateState().phase.kind).toBe('ready');
  expect(mockPhone.installed).toEqual([53]);
});

test('an installer that does not open is said so', async () => {
  const open = jest.spyOn(mockModule, 'install').mockImplementation(() => {
    throw new Error("Call to function 'OrvaneUpdater.install' has been rejected.\n→ Caused by: No app can open this.");
  });
  const app = startApp();
  await app.checkForUpdate();
  await app.downloadAndInstall();
  // Put back before the expectation, so that a failure there cannot leave the throwing installer
  // to later tests.
  open.mockRestore();
  expect(app.updateState().phase).toMatchObject({ kind: 'failed', message: 'No app can open this.' });
});

test('the hub is asked every three hours, and whenever the person wants to know', async () => {
  const app = startApp();
  app.startUpdateChecks();
  await app.settled();
  // One minute short of the three hours, so the count stays at 1.
  now += 179 * MINUTE;
  await app.comeBack();
  expect(asked).toBe(1);
  await app.checkForUpdate(true);
  expect(asked).toBe(2);
  // Counted from the forced check, which also set the time of the last one. Exactly 180 minutes
  // are enough.
  now += 180 * MINUTE;
  await app.comeBack();
  expect(asked).toBe(3);
});

test('what the person decided holds after a restart', async () => {
  let app = startApp();
  await app.checkForUpdate();

  app = startApp();
  await app.checkForUpdate();
  // The second start takes the offer from the stored document, so the hub was asked just once.
  expect(asked).toBe(1);
  expect(app.updateState().phase.kind).toBe('offer');
  app.skipVersion();

  app = startApp();
  await app.checkForUpdate();
  expect(app.updateState()).toMatchObject({ phase: { kind: 'idle' }, skipped: '1.5.0+77' });
  now += 180 * MINUTE;
  await app.checkForUpdate();
  // The hub is asked again and names the same version. As it is skipped, the app counts as up to
  // date; the forced check below ignores the skip and offers it.
  expect(app.updateState()).toMatchObject({ phase: { kind: 'idle' }, upToDate: true });
  await app.checkForUpdate(true);
  expect(app.updateState().phase.kind).toBe('offer');
});

// Each row gives the state after a quiet check and after a forced one. A 404 means that there is
// nothing newer. A 500 is told only to a person who asked, and leaves no time of a check, so the
// next one is due at once.
test.each([
  ['has no release', 404, { phase: { kind: 'idle' }, upToDate: true }, { phase: { kind: 'idle' }, upToDate: true }],
  [
    'fails',
    500,
    { phase: { kind: 'idle' }, lastCheckedAt: null },
    { phase: { kind: 'failed', release: null, message: 'The hub answered 500.' }, lastCheckedAt: null },
  ],
])('a hub that %s', async (_what, status, quietly, forced) => {
  hub.faults.on('GET /releases', { status });
  const app = startApp();
  await app.checkForUpdate();
  expect(app.updateState()).toMatchObject(quietly);
  await app.checkForUpdate(true);
  expect(app.updateState()).toMatchObject(forced);
});

test('a hub on plain HTTP is not asked', async () => {
  const app = startApp('http://hub.test');
  await app.checkForUpdate();
  expect(app.updateState().phase.kind).toBe('idle');
  // A quiet check ends without a word, and a forced one says why. The count of 0 shows that
  // neither reached the hub.
  await app.checkForUpdate(true);
  expect(app.updateState().phase).toMatchObject({ message: 'Updates are checked only with a hub on https.' });
  expect(asked).toBe(0);
});
