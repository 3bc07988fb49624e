// `npm run e2e -- name`: the browser and phone tests whose file or title holds the name, on a fresh build. What follows
// the name goes to Playwright: `npm run e2e -- chat --headed`.
import { spawnSync } from 'node:child_process';

import {
  bin,
  buildForBrowser,
  buildForPhone,
  checkNode,
  findBrowser,
  giveUp,
  installPackages,
  ROOT,
  run,
} from './prepare.mjs';

const [name, ...options] = process.argv.slice(2);
if (!name) giveUp('Name a test: npm run e2e -- chat, or npm run e2e -- "a word draws the tail"');

checkNode();
await installPackages();
const args = ['test', '--grep', name, ...options];
const { stdout: listed } = spawnSync(bin('playwright'), [...args, '--list'], { cwd: ROOT, encoding: 'utf8' });
const builds = { '[browser]': buildForBrowser, '[phone]': buildForPhone };
const needed = Object.keys(builds).filter((project) => listed.includes(project));
if (needed.length === 0) giveUp(`No test has "${name}" in its file or title.`);
for (const project of needed) {
  if ((await builds[project]()) !== 0) giveUp('The app could not be built. What is wrong stands above.');
}
const env = { ...process.env, ORVANE_BROWSER: await findBrowser() };
process.exit(await run(bin('playwright'), args, { env }));
