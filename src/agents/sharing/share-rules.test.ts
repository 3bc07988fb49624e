/*
 * Checks the two ends of a draft: which step is reported as missing, and what is sent once none
 * is.
 */
import type { TestDeviceShare } from '@/data/devices/records';

import type { ShareDraft } from './share-rules';
import { shareDraft, shareInput, shareProblem } from './share-rules';

/**
 * One person is picked from the start, so that cases about something else get past the first
 * check.
 */
const draft = (fields: Partial<ShareDraft>) => ({ ...shareDraft(), people: ['p'], ...fields });

// The audience is checked before the confirmation: the first case lacks both, and only the missing
// person is named.
test.each<[Partial<ShareDraft>, boolean, string]>([
  [{ people: [], use: true }, false, 'Pick at least one person.'],
  [{ audience: 'role' }, false, 'Pick a role.'],
  [{ audience: 'project' }, false, 'Pick a project.'],
  [{ use: true }, false, 'Confirm what Use means first.'],
  [{}, true, 'Confirm what sharing this phone means first.'],
  [{ use: true, confirmed: true }, true, ''],
  [{}, false, ''],
])('%j of a real phone: %s', (fields, phone, problem) => expect(shareProblem(draft(fields), phone)).toBe(problem));

// Strict equality also refuses keys that are undefined, so the person picked in `draft` must not
// turn up beside a project or a role.
test.each<[Partial<ShareDraft>, boolean, object]>([
  [{}, false, { audience: 'people', people: ['p'] }],
  [{ confirmed: true }, true, { audience: 'people', people: ['p'], confirm_reach: true }],
  [{ audience: 'project', project_id: 'x' }, false, { audience: 'project', project_id: 'x' }],
  [{ audience: 'role', role: 'admin' }, false, { audience: 'role', role: 'admin' }],
])('%j is sent with its own audience alone', (fields, phone, body) =>
  expect(shareInput('d', draft(fields), phone)).toStrictEqual({ device_id: 'd', control: false, ...body }),
);

// The role opens as 'custom:r1' and is split again into 'custom' and r1 when it is sent.
test('a share with a role of the company goes back as it came, once it is confirmed again', () => {
  const terms = { device_id: 'd', audience: 'role', role: 'custom', role_id: 'r1', control: true } as const;
  const opened = shareDraft({ ...terms, id: 's', device_name: '', people: [] } satisfies TestDeviceShare);
  expect(shareProblem(opened)).toBe('Confirm what Use means first.');
  expect(shareInput('d', { ...opened, confirmed: true })).toEqual({ ...terms, confirm_reach: true });
});
