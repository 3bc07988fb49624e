// The Android project is not kept: each build makes it anew. What the app needs there must come from its configuration.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

const ROOT = path.resolve(__dirname, '../..');
const project = fs.mkdtempSync(path.join(os.tmpdir(), 'orvane-prebuild-'));
afterAll(() => fs.rmSync(project, { recursive: true }));

let settings = {};

const run = (program: string, ...args: string[]) =>
  execFileSync(path.join(ROOT, 'node_modules/.bin', program), args, {
    cwd: project,
    encoding: 'utf8',
    env: { ...process.env, ...settings, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
  });

const read = (file: string) => fs.readFileSync(path.join(project, file), 'utf8');
const MAIN = 'android/app/src/main';

beforeAll(() => {
  // Files are copied, since the command may change them.
  for (const entry of fs.readdirSync(ROOT, { withFileTypes: true })) {
    if (entry.name === 'android') continue;
    const put = entry.isDirectory() ? fs.symlinkSync : fs.copyFileSync;
    put(path.join(ROOT, entry.name), path.join(project, entry.name));
  }
  run('expo', 'prebuild', '--platform', 'android', '--no-install');
}, 120_000);

test('a new Android project has the updater, and may install packages', () => {
  const manifest = read(`${MAIN}/AndroidManifest.xml`);
  expect(manifest).toContain('<uses-permission android:name="android.permission.REQUEST_INSTALL_PACKAGES"/>');
  const provider = /<provider android:name="com.orvane.updater.UpdatesProvider".*?<\/provider>/s.exec(manifest)?.[0];
  expect(provider).toContain('android:authorities="${applicationId}.updates" android:exported="false"');
  expect(provider).toContain('@xml/orvane_updates');

  const linked = run('expo-modules-autolinking', 'resolve', '--platform', 'android', '--json');
  expect(linked).toContain('com.orvane.updater.OrvaneUpdaterModule');
  expect(linked).toContain('com.orvane.clipboard.OrvaneClipboardModule');
}, 60_000);

test('a keyboard that connects and larger letters leave the screens as they are', () => {
  const [, borne = ''] = /configChanges="([^"]*)"/.exec(read(`${MAIN}/AndroidManifest.xml`)) ?? [];
  expect(borne.split('|')).toEqual(expect.arrayContaining(['navigation', 'fontScale']));
});

test('an activity that Android starts again forgets the link or push that it was first started with', () => {
  const [, start = ''] =
    /fun onCreate(.*?super\.onCreate)/s.exec(read(`${MAIN}/java/org/quarnsoft/orvane/MainActivity.kt`)) ?? [];
  expect(start.match(/if \(isStartedAgain\)/g)).toHaveLength(1);
});

test('its splash screen waits for the app, pushes come on its channel, and it asks for no microphone', () => {
  expect(read(`${MAIN}/java/org/quarnsoft/orvane/MainActivity.kt`)).toContain('SplashScreenManager.registerOnActivity');
  const manifest = read(`${MAIN}/AndroidManifest.xml`);
  expect(manifest).toContain('default_notification_channel_id" android:value="sessions"');
  expect(manifest).toContain('RECORD_AUDIO" tools:node="remove"');
});

test('a release has a key of its own, and speaks plain HTTP only when its settings ask for it', () => {
  const plainHttp = () => /usesCleartextTraffic="(\w+)"/.exec(read(`${MAIN}/AndroidManifest.xml`))?.[1];
  expect(plainHttp()).toBe('true');

  settings = { ORVANE_HUB: 'https://hub.example', ORVANE_KEYSTORE_PASSWORD: 'not-for-files' };
  run('expo', 'prebuild', '--platform', 'android', '--no-install');
  expect(plainHttp()).toBe('false');
  const gradle = read('android/app/build.gradle');
  expect(gradle.match(/release\.signingConfig = /g)).toHaveLength(1);
  expect(gradle).not.toContain('not-for-files');
  // One processor: four would make each update several times as large.
  expect(read('android/gradle.properties')).toMatch(/^reactNativeArchitectures=arm64-v8a$/m);
}, 120_000);
