// What every command needs before it can start: a fitting Node, the packages, a browser. Uses Node alone, since it runs
// before anything is installed.
import { spawn, spawnSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

import { linkedModules } from './linked-modules.mjs';

export const ROOT = path.resolve(path.dirname(fileURLToPath(import.meta.url)), '..');
export const BROWSER_BUILD = path.join(ROOT, 'dist');
export const ANDROID_BUNDLE = path.join(ROOT, '.cache', 'android');

const OLDEST_NODE = [20, 19];

/** Ends the command with one sentence that says what to do. */
export function giveUp(sentence) {
  console.error(`\n${sentence}`);
  process.exit(1);
}

export function checkNode() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  const old = major < OLDEST_NODE[0] || (major === OLDEST_NODE[0] && minor < OLDEST_NODE[1]);
  if (old)
    giveUp(`This is Node ${process.versions.node}. Install Node ${OLDEST_NODE.join('.')} or later, then try again.`);
}

/** Runs a command with its output on the screen; gives its exit code. */
export function run(command, args, options = {}) {
  return new Promise((resolve) => {
    const child = spawn(command, args, { cwd: ROOT, stdio: 'inherit', ...options });
    child.on('error', () => resolve(127));
    child.on('exit', (code) => resolve(code ?? 1));
  });
}

/** The same for a command that takes long and prints nothing: a dot every few seconds shows that it is alive. */
async function runWithDots(saying, ...command) {
  process.stdout.write(saying);
  const dots = setInterval(() => process.stdout.write('.'), 3000);
  const code = await run(...command);
  clearInterval(dots);
  console.log();
  return code;
}

/** The program of an installed package. */
export const bin = (name) => path.join(ROOT, 'node_modules', '.bin', name);

export async function installPackages() {
  const wanted = path.join(ROOT, 'package-lock.json');
  const installed = path.join(ROOT, 'node_modules', '.package-lock.json');
  if (fs.existsSync(installed) && fs.statSync(installed).mtimeMs >= fs.statSync(wanted).mtimeMs) return;
  // If some packages are there already, only the missing ones are installed. That takes seconds, and installing all
  // takes minutes.
  const how = fs.existsSync(installed) ? ['install', '--no-save', '--prefer-offline'] : ['ci'];
  const quietly = ['--no-audit', '--no-fund', '--loglevel=error'];
  if ((await runWithDots('Installing packages…', 'npm', [...how, ...quietly])) !== 0) {
    giveUp('The packages could not be installed. Check the network connection, then try again.');
  }
  // npm keeps the time of a list that has not changed, so the time is set here.
  fs.utimesSync(installed, new Date(), new Date());
}

/** The first of these browsers cannot draw windows, and is a third faster for it. */
const BROWSERS = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

function browserOnPath() {
  const folders = (process.env.PATH ?? '').split(path.delimiter);
  return BROWSERS.flatMap((name) => folders.map((folder) => path.join(folder, name))).find((file) =>
    fs.existsSync(file),
  );
}

/** The browser that the tests and pictures use: a setting, one on PATH, Debian's package, Playwright's own download. */
export async function findBrowser() {
  const found = process.env.ORVANE_BROWSER ?? browserOnPath();
  if (found) return found;
  console.log('Installing a browser for the tests…');
  if (process.getuid?.() === 0 && fs.existsSync('/usr/bin/apt-get')) {
    spawnSync('apt-get', ['update'], { stdio: 'ignore' });
    spawnSync('apt-get', ['install', '-y', '--no-install-recommends', BROWSERS[0]], { stdio: 'ignore' });
    const installed = browserOnPath();
    if (installed) return installed;
  }
  const { status } = spawnSync(bin('playwright'), ['install', 'chromium'], { cwd: ROOT, stdio: 'inherit' });
  if (status === 0) {
    const { chromium } = await import('@playwright/test');
    return chromium.executablePath();
  }
  return giveUp('No browser was found. Install Chromium, or name one in ORVANE_BROWSER, then try again.');
}

const SOURCES = [
  'entry.tsx',
  'src',
  'public',
  'assets',
  'modules',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
];

function newestChange(entry) {
  const stat = fs.statSync(entry, { throwIfNoEntry: false });
  if (!stat) return 0;
  if (!stat.isDirectory()) return /\.test\.tsx?$/.test(entry) ? 0 : stat.mtimeMs;
  const inside = fs.readdirSync(entry).map((name) => newestChange(path.join(entry, name)));
  // A folder changes when a file in it is added or removed.
  return Math.max(stat.mtimeMs, ...inside);
}

const isOlderThanSources = (file) => {
  const built = fs.statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  return SOURCES.some((entry) => newestChange(path.join(ROOT, entry)) >= built);
};

/** Exports the app into a folder, unless its sources are as they were at the last time. `finish` may add to it. */
async function exportApp({ saying, platform, folder, stamp, args = [], finish }) {
  if (!isOlderThanSources(path.join(folder, stamp))) return 0;
  const start = new Date();
  const fresh = path.join(ROOT, '.cache', `${platform}-${process.pid}`);
  const code = await runWithDots(
    saying,
    bin('expo'),
    ['export', '--platform', platform, '--output-dir', fresh, ...args],
    {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, ORVANE_TEST_BUILD: '1', EXPO_NO_TELEMETRY: '1', CI: '1' },
    },
  );
  // The build is put in its place only when it is complete, as somebody may be using the last one.
  if (code === 0) {
    finish?.(fresh);
    // What changed during the build may not be in it.
    fs.utimesSync(path.join(fresh, stamp), start, start);
    fs.rmSync(folder, { recursive: true, force: true });
    fs.renameSync(fresh, folder);
  }
  return code;
}

export const buildForBrowser = () =>
  exportApp({
    saying: 'Building the app for the browser…',
    platform: 'web',
    folder: BROWSER_BUILD,
    stamp: 'index.html',
  });

/** The bundle of a release as the stand-in phone runs it: its engine reads no bytecode, and names help in a stack. */
export const buildForPhone = () =>
  exportApp({
    saying: 'Building the app for Android…',
    platform: 'android',
    folder: ANDROID_BUNDLE,
    stamp: 'metadata.json',
    args: ['--no-bytecode', '--no-minify'],
    finish: (folder) =>
      fs.writeFileSync(path.join(folder, 'modules.json'), JSON.stringify(linkedModules(ROOT), null, 1)),
  });

/** All that it takes to open the app in a browser. Gives the environment that names the browser. */
export async function prepareBrowser() {
  checkNode();
  await installPackages();
  const browser = await findBrowser();
  if ((await buildForBrowser()) !== 0) giveUp('The app could not be built. What is wrong stands above.');
  return { ...process.env, ORVANE_BROWSER: browser };
}
