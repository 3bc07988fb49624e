import { projectMenuItems, sectionLabel } from './project-sections';

test('the menu of a project holds what the person may do, in groups', () => {
  const on = new Proxy({} as Parameters<typeof projectMenuItems>[1], { get: () => () => {} });
  const flags = { pinned: false, first: true, last: true, canLeave: false, canEdit: false };
  const ids = (items: ReturnType<typeof projectMenuItems>) => items.map((item) => ('id' in item ? item.id : '-'));
  const all = ids(projectMenuItems({ ...flags, canLeave: true, canEdit: true }, on));
  expect(all).toEqual(expect.arrayContaining(['new-tab', 'settings', 'look', 'members', 'leave']));
  expect(all[0]).not.toBe('-');
  const few = ids(projectMenuItems(flags, on));
  expect(few).not.toContain('look');
  expect(few.at(-1)).not.toBe('-');
  expect(['code', 'elsewhere'].map(sectionLabel)).toEqual(['Code', 'elsewhere']);
});
