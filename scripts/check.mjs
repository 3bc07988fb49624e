// `npm run check`: format, lint, the React Compiler, the table of answers and types, side by side.
import { spawn } from 'node:child_process';

import { bin, checkNode, installPackages, ROOT } from './prepare.mjs';

const CHECKS = [
  ['format', 'prettier', '--check', '.', '--log-level', 'warn', '--cache', '--cache-location', '.cache/prettier'],
  ['lint', 'eslint', '.', '--max-warnings', '0', '--concurrency', 'auto'],
  ['compiler', 'tsx', 'scripts/check-compiler.mjs'],
  ['reach', 'tsx', 'scripts/check-reach.mjs'],
  ['answer shapes', 'tsx', 'scripts/write-answer-shapes.mjs', '--check'],
  ['types', 'tsc', '--noEmit'],
];

const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' };

/** Runs one check and gives what it printed. Nothing printed and the code 0 mean that all is well. */
function runCheck([name, program, ...args]) {
  return new Promise((resolve) => {
    const child = spawn(bin(program), args, { cwd: ROOT, env });
    let output = '';
    for (const stream of [child.stdout, child.stderr]) stream.on('data', (piece) => (output += piece));
    child.on('exit', (code) => resolve({ name, ok: code === 0, output }));
  });
}

/** Writes the paths of the routes as a type, into .expo/: a link to nowhere then fails the check of types. */
const ROUTE_TYPES = ['route types', 'expo', 'customize', 'tsconfig.json'];

export async function runChecks() {
  const results = [await runCheck(ROUTE_TYPES), ...(await Promise.all(CHECKS.map(runCheck)))];
  for (const { name, ok, output } of results) {
    console.log(`${ok ? '✓' : '✗'} ${name}`);
    if (!ok) console.log(output);
  }
  return results.every(({ ok }) => ok);
}

if (process.argv[1]?.endsWith('check.mjs')) {
  checkNode();
  await installPackages();
  process.exit((await runChecks()) ? 0 : 1);
}
