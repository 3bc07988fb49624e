import fs from 'node:fs';
import path from 'node:path';

import { MODAL_SCREENS, SIGNED_IN_SCREENS } from './screens';

const OPEN_TO_ALL = ['+not-found', 'approve', 'kit', 'sign-in', 'signed-in'];

test('every route but these opens only to somebody who is signed in', () => {
  const files = fs.readdirSync(path.join(__dirname, '..', 'app'), { recursive: true }) as string[];
  const routes = files.filter((file) => file.endsWith('.tsx')).map((file) => file.replace('.tsx', ''));
  // The tabs are one screen.
  const screens = routes.filter((route) => route !== '_layout' && !route.startsWith('(tabs)/'));
  expect([...screens, '(tabs)'].sort()).toEqual([...SIGNED_IN_SCREENS, ...MODAL_SCREENS, ...OPEN_TO_ALL].sort());
});
