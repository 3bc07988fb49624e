import fs from 'node:fs';
import path from 'node:path';

const ROUTES = 63;
const FOLDER = path.join(__dirname, '..', 'app');

const files = (fs.readdirSync(FOLDER, { recursive: true }) as string[]).filter((file) => file.endsWith('.tsx'));

test('every place of the app has its route file, and this many wait for their screen', () => {
  const waiting = files.filter((file) => fs.readFileSync(path.join(FOLDER, file), 'utf8').includes('NotBuiltScreen'));
  // Past the console, which `npm test` silences.
  process.stderr.write(`${waiting.length} of ${ROUTES} routes still wait for their screen.\n`);
  expect(files).toHaveLength(ROUTES);
});
