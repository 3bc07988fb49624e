// No route loads the files in `manage/` and `web-page/`, so nobody would notice when one breaks.
import fs from 'node:fs';
import path from 'node:path';

const SRC = path.join(__dirname, '..', 'src');
const files = fs
  .readdirSync(SRC, { recursive: true, encoding: 'utf8' })
  .filter((file) => /\/(manage|web-page)\/.*\.tsx?$/.test(file) && !/\.(test|web|d)\.tsx?$/.test(file));

test.each(files)('%s can be loaded', (file) => {
  expect(() => jest.requireActual(path.join(SRC, file))).not.toThrow();
});
