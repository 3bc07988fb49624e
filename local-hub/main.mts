// `npm start` ends here: one address for the hub and the app, and the accounts to sign in with.
import { spawn } from 'node:child_process';
import path from 'node:path';

import { createHub } from './create-hub';
import type { Hub } from './hub';
import type { RunningHub } from './server';
import { serveHub } from './server';

const FIRST_PORT = Number(process.env.PORT ?? 4600);
const MOST_PORTS = 20;

async function serveOnFreePort(hub: Hub, app: string): Promise<RunningHub> {
  for (let port = FIRST_PORT; port < FIRST_PORT + MOST_PORTS; port += 1) {
    try {
      return await serveHub(hub, { port, app });
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    }
  }
  throw new Error(`The ports from ${FIRST_PORT} on are all taken. Name a free one in PORT.`);
}

/** The bundler that rebuilds the app as its files change. The hub passes everything but its own calls on to it. */
function startBundler() {
  const port = FIRST_PORT + MOST_PORTS;
  const bundler = spawn('node_modules/.bin/expo', ['start', '--web', '--port', String(port)], {
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, ORVANE_TEST_BUILD: '1', EXPO_NO_TELEMETRY: '1', BROWSER: 'none', CI: '' },
  });
  process.on('exit', () => bundler.kill());
  return `http://localhost:${port}`;
}

const hub = createHub({ sessions: Number(process.env.SESSIONS ?? 0) });
// The agents write about as fast as one can read.
hub.agent.pace = 30;
const app = process.argv.includes('--dev') ? startBundler() : path.join(process.cwd(), 'dist');
const { address, stop } = await serveOnFreePort(hub, app);

console.log(`\nOrvane is at ${address}\n\nSign in as one of these:`);
for (const { email, password, secondFactor } of hub.people) {
  if (password) console.log(`  ${email}   password ${password}${secondFactor ? `   code ${secondFactor}` : ''}`);
}
console.log('\nCtrl-C ends it.');

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.on(signal, () => void stop().then(() => process.exit(0)));
}
