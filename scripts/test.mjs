// `npm test`: everything that must hold before a change lands. Prepares what is missing, then runs one step after
// another and says at the end which of them failed.
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import { runChecks } from './check.mjs';
import {
  ANDROID_BUNDLE,
  bin,
  buildForBrowser,
  buildForPhone,
  checkNode,
  findBrowser,
  installPackages,
  ROOT,
  run,
} from './prepare.mjs';

checkNode();
await installPackages();
const env = { ...process.env, ORVANE_BROWSER: await findBrowser(), EXPO_NO_TELEMETRY: '1', CI: '1' };

function megabytes(folder) {
  const stats = fs
    .readdirSync(folder, { recursive: true })
    .filter((name) => !name.endsWith('.map'))
    .map((name) => fs.statSync(path.join(folder, name)));
  return (stats.reduce((sum, stat) => sum + (stat.isFile() ? stat.size : 0), 0) / 1e6).toFixed(2);
}

const HERMES = { linux: 'linux64-bin', darwin: 'osx-bin', win32: 'win64-bin' }[process.platform];

/**
 * Makes of the stand-in phone's bundle what a real phone runs, with the debug tables apart, as a release has them. Gives
 * its size in words, or nothing if there is no bundle or it cannot be compiled.
 */
async function compileForAndroid() {
  const scripts = path.join(ANDROID_BUNDLE, '_expo', 'static', 'js', 'android');
  if (!fs.existsSync(scripts)) return undefined;
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'orvane-android-'));
  try {
    const compiler = path.join(ROOT, `node_modules/hermes-compiler/hermesc/${HERMES}/hermesc`);
    const [script] = fs.readdirSync(scripts).map((name) => path.join(scripts, name));
    const args = ['-w', '-O', '-emit-binary', '-output-source-map', '-out', path.join(folder, 'app.hbc'), script];
    if ((await run(compiler, args)) !== 0) return undefined;
    return `Bytecode ${megabytes(folder)} MB, assets ${megabytes(path.join(ANDROID_BUNDLE, 'assets'))} MB`;
  } finally {
    fs.rmSync(folder, { recursive: true, force: true });
  }
}

async function unitTestsAndBytecode() {
  const compiling = compileForAndroid();
  const code = await run(bin('jest'), ['--silent', '--maxWorkers=100%'], { env });
  const size = await compiling;
  // Said last: the names of hundreds of tests would hide it.
  console.log(size ?? 'There is no bytecode for Android.');
  return size ? code : 1;
}

const STEPS = [
  ['Format, lint and types', async () => ((await runChecks()) ? 0 : 1)],
  ['Build for the browser', buildForBrowser],
  ['Build for the stand-in phone', buildForPhone],
  ['Unit tests, and bytecode for Android', unitTestsAndBytecode],
  ['Browser and phone tests', () => run(bin('playwright'), ['test'], { env })],
];

const results = [];
for (const [name, step] of STEPS) {
  console.log(`\n── ${name}`);
  const start = Date.now();
  const code = await step();
  results.push({ name, ok: code === 0, seconds: Math.round((Date.now() - start) / 1000) });
}

console.log('\n── Summary');
for (const { name, ok, seconds } of results) console.log(`${ok ? '✓' : '✗'} ${name} (${seconds} s)`);
const failed = results.filter(({ ok }) => !ok).length;
console.log(`${results.length - failed} passed, ${failed} failed`);
process.exit(failed === 0 ? 0 : 1);
