// `npm start`: the local hub and the app in a browser, at one address. `npm run dev`: the same with hot reload.
import { spawn } from 'node:child_process';

import { bin, buildForBrowser, checkNode, giveUp, installPackages, ROOT } from './prepare.mjs';

checkNode();
await installPackages();

const dev = process.argv.includes('--dev');
if (!dev && (await buildForBrowser()) !== 0) giveUp('The app could not be built. What is wrong stands above.');

// Ctrl-C reaches all processes of the group. The hub ends itself, and this process waits for it.
process.on('SIGINT', () => {});
const hub = spawn(bin('tsx'), ['local-hub/main.mts', ...(dev ? ['--dev'] : [])], { cwd: ROOT, stdio: 'inherit' });
process.on('SIGTERM', () => hub.kill());
hub.on('exit', (code) => process.exit(code ?? 0));
