/*
 * Checks the short texts and yes-or-no decisions that the app derives from automations and their
 * connections. The functions are called directly with tables of plain data, without a hub or a
 * screen. Several tables include a made-up value such as "moon", which pins down what happens with
 * a value that the app does not know.
 */
import { hasEventTrigger, passes, visibilityInWords } from './choices';
import { digestInWords } from './digests';
import { safeUrl, usesInWords } from './event-sources';
import { prettyPayload } from './run-words';

const deliver = { inbox: true, email: true, pin: false };

// Without a digest the words are empty, even when there are places to deliver to. `pin` is false
// in the first row, so it is not named after the arrow.
test.each([
  [
    { digest: { kind: 'usage', range: 'yesterday', figures: [] }, deliver },
    'Company usage, yesterday → inboxes, email',
  ],
  [{ digest: { kind: 'people', range: 'week', figures: [] } }, "People's work, last 7 days"],
  [{ deliver }, ''],
] as const)('%j: "%s"', (automation, words) =>
  expect(digestInWords(automation as Parameters<typeof digestInWords>[0])).toBe(words),
);

test.each([
  ['people', ['u'], '1 person'],
  ['people', [], '0 people'],
  ['admins', [], 'Admins'],
  ['moon', [], 'moon'],
])('visible to %s %j: "%s"', (visibility, visible_to, words) =>
  expect(visibilityInWords({ visibility, visible_to })).toBe(words),
);

// Either the automation's own kind or one of its triggers is enough. A cron trigger is a schedule
// and does not count.
test.each([
  ['daily', [], false],
  ['none', ['cron'], false],
  ['none', ['github'], true],
  ['label', [], true],
] as const)('%s with the triggers %j waits for an event: %s', (kind, triggers, waits) =>
  expect(hasEventTrigger({ kind, triggers: triggers.map((one) => ({ kind: one })) })).toBe(waits),
);

test('lists of automations', () => {
  const mine = { yours: true, project_id: 'p' };
  expect(['all', 'mine', 'shared', 'company', 'moon'].filter((filter) => passes(mine, filter))).toEqual([
    'all',
    'mine',
  ]);
  // No project is enough for the company's list; the automation need not be yours.
  expect(passes({ yours: false }, 'company')).toBe(true);
});

// The address comes back as it was parsed, with a lower-case host and an encoded space. Other
// schemes and bare paths give nothing.
test.each([
  ['HTTPS://Example.com/a b', 'https://example.com/a%20b'],
  ['mailto:a@x.example', undefined],
  ['file:///etc/hosts', undefined],
  ['javascript:alert(1)', undefined],
  ['/path', undefined],
  ['', undefined],
])('the address %j is %s', (text, address) => expect(safeUrl(text)).toBe(address));

// A text that holds JSON is indented like an object; any other text stays as it is.
test.each([
  [undefined, ''],
  [{ a: 1 }, '{\n  "a": 1\n}'],
  ['{"a":1}', '{\n  "a": 1\n}'],
  ['a=1', 'a=1'],
])('the payload %j', (payload, text) => expect(prettyPayload(payload)).toBe(text));

test('how often a connection is used', () =>
  expect([0, 1, 2].map(usesInWords)).toEqual(['Not used yet', 'Used by 1 trigger', 'Used by 2 triggers']));
