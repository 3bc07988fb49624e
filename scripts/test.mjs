// `npm test`: everything that must hold before a change lands. Prepares what is missing, then runs one step after
// another and says at the end which of them failed.
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import { runChecks } from './check.mjs';
import { bin, buildForBrowser, buildForPhone, checkNode, findBrowser, installPackages, run } from './prepare.mjs';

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

/** The app as a phone runs it: bundled and compiled by Hermes, with the debug tables apart, as a release has them. */
async function bundleForAndroid() {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'orvane-android-'));
  try {
    const args = ['export', '--platform', 'android', '--source-maps', '--output-dir', folder];
    const code = await run(bin('expo'), args, { env, stdio: ['ignore', 'ignore', 'inherit'] });
    if (code === 0) {
      console.log(
        `Bytecode ${megabytes(path.join(folder, '_expo'))} MB, assets ${megabytes(path.join(folder, 'assets'))} MB`,
      );
    }
    return code;
  } finally {
    fs.rmSync(folder, { recursive: true, force: true });
  }
}

const STEPS = [
  ['Format, lint and types', async () => ((await runChecks()) ? 0 : 1)],
  ['Unit tests', () => run(bin('jest'), ['--silent', '--maxWorkers=100%'], { env })],
  ['Android bundle', bundleForAndroid],
  ['Browser build', buildForBrowser],
  ['Build for the stand-in phone', buildForPhone],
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
