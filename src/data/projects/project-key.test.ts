import { suggestKey } from './project-key';
import { findOpenableProject } from './manage/project-key';

test.each([
  ['Payments', 'PAY'],
  ['mobile app', 'MOB'],
  ['Go', 'GO'],
  ['A B', 'AB'],
  ['a big new thing', 'ABN'],
  ['3D Printer', 'DP'],
  ['Über app', 'BER'],
  ['  tide-clock ', 'TID'],
  ['X', ''],
  ['', ''],
  ['漢字 42', ''],
])('the name "%s" suggests the key "%s"', (name, key) => expect(suggestKey(name)).toBe(key));

test('a typed key finds only what the person may open', () => {
  const project = { id: '1', key: 'PAY', name: '', member: true, icon: '', color: '' };
  const open = { ...project, id: '2', visibility: 'open' as const };
  expect(findOpenableProject([project, open], ' pay ')).toBe(open);
  expect(findOpenableProject([project], 'PAY')).toBeUndefined();
  expect(findOpenableProject([open], '')).toBeUndefined();
});
