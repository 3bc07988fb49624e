// Fails when the React Compiler gives up on a component or a hook. It does so without a word, for example on
// `try/finally` and `??=`, and what it gave up on is drawn again with every change around it.
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';

import babel from '@babel/core';

import { ROOT } from './prepare.mjs';

/** The checksums of the files that passed: compiling all of them takes a while. */
const PASSED = path.join(ROOT, '.cache', 'compiled.json');
const passedBefore = new Set(fs.existsSync(PASSED) ? JSON.parse(fs.readFileSync(PASSED, 'utf8')) : []);

function refusals(filename, source) {
  const found = [];
  const logEvent = (_file, { kind, detail, fnLoc, data }) => {
    if (kind === 'CompileError' || kind === 'PipelineError') {
      found.push(`${filename}:${fnLoc?.start.line} ${detail?.reason ?? data}`);
    }
  };
  babel.transformSync(source, {
    filename,
    code: false,
    babelrc: false,
    configFile: false,
    parserOpts: { plugins: filename.endsWith('x') ? ['typescript', 'jsx'] : ['typescript'] },
    plugins: [['babel-plugin-react-compiler', { panicThreshold: 'none', logger: { logEvent } }]],
  });
  return found;
}

const passed = [];
for (const name of fs.readdirSync(path.join(ROOT, 'src'), { recursive: true })) {
  if (!/(?<!\.test)\.tsx?$/.test(name)) continue;
  const source = fs.readFileSync(path.join(ROOT, 'src', name), 'utf8');
  const checksum = createHash('sha1').update(source).digest('hex');
  const found = passedBefore.has(checksum) ? [] : refusals(path.join('src', name), source);
  if (found.length === 0) passed.push(checksum);
  else process.exitCode = 1;
  for (const line of found) console.log(line);
}
fs.mkdirSync(path.dirname(PASSED), { recursive: true });
fs.writeFileSync(PASSED, JSON.stringify(passed));
