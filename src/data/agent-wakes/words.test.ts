/*
 * Checks the words for a wake, the question before an upgrade, and the rules for which wakes are
 * shown and which issues are worth asking about. Each case changes a few fields of one default
 * wake, so a row shows just what makes its result differ. Nothing here calls the hub.
 */
import type { Member } from '@/core/hub/people/records';

import type { AgentWake } from './records';
import { issueAsksAgent, latestWakes } from './shown-wakes';
import { upgradeAsk, wakeLine } from './words';

/**
 * The default is a started agent with its own settings and a session that may be opened. Its
 * can_upgrade is true, but that has no effect until a case sets the profile to "guest".
 */
const wake = (fields: Partial<AgentWake>): AgentWake => ({
  id: 'w',
  agent_id: 'scout',
  agent_name: 'Scout',
  status: 'started',
  profile: 'own',
  upgraded: false,
  can_upgrade: true,
  detail: '',
  can_open: true,
  thread_id: 't',
  ...fields,
});

// The comparison ignores undefined fields, so a row leaves out threadId or upgrade where the line
// has none. The pending and idle rows lack a threadId although the wake has one, as those states
// do not pass it on. An unknown status falls to the default case and warns.
test.each<[Partial<AgentWake>, object]>([
  [{ can_open: false }, { text: 'Scout is on it', tone: 'ok' }],
  [
    { profile: 'guest', asker_name: 'Ada' },
    { text: 'Ada asked Scout · it only reads and answers', tone: 'ok', threadId: 't', upgrade: 'Let Scout do this' },
  ],
  [
    { profile: 'guest', can_upgrade: false },
    { text: 'Scout is on it · it only reads and answers', tone: 'ok', threadId: 't' },
  ],
  [
    { profile: 'guest', upgraded: true },
    { text: 'Scout is on it, with its own settings', tone: 'ok', threadId: 't' },
  ],
  [{ status: 'pending' }, { text: 'Waking Scout…', tone: 'wait' }],
  [
    { status: 'idle', detail: 'Done before.' },
    { text: 'Done before.', tone: 'quiet' },
  ],
  [
    { status: 'unheard-of', next_step: 'asking' },
    { text: 'Scout could not start.', tone: 'warn', askingAgentId: 'scout' },
  ],
])('the line of %j', (fields, words) => {
  expect(wakeLine(wake(fields))).toEqual(words);
});

test('the question quotes what was asked, or says who asked', () => {
  expect(upgradeAsk(wake({ ask_text: ' Fix it ' }))).toMatchObject({
    quote: 'Fix it',
    intro: expect.stringMatching(/do this:$/),
  });
  // A blank text is trimmed to nothing and counts as no quote. The default wake names no asker
  // either, so the sentence ends in "what they asked."
  expect(upgradeAsk(wake({ ask_text: ' ' }))).toMatchObject({
    quote: undefined,
    intro: expect.stringMatching(/what they asked\.$/),
  });
});

test('each agent shows with the first of its wakes that belongs here', () => {
  const wakes = [
    wake({ id: 'elsewhere' }),
    wake({ id: 'a' }),
    wake({ id: 'older' }),
    wake({ id: 'b', agent_id: 'quill' }),
  ];
  // The filter must run before the repeats are dropped. Scout's first wake, "elsewhere", is not
  // accepted, so "a" becomes its first and "older" falls away. In the opposite order Scout would
  // vanish altogether.
  expect(latestWakes(wakes, ({ id }) => id !== 'elsewhere').map(({ id }) => id)).toEqual(['a', 'b']);
});

// An "@" in any text is enough, whoever it names, while an assignee counts only if it is an agent.
// Without an issue the answer is false, even when a comment has a mention.
test.each([
  [{ assigneeId: 'scout' }, [], true],
  [{ assigneeId: 'ada', description: 'Plain' }, [{ body: 'Plain' }], false],
  [{}, [{ body: '@Scout' }], true],
  [undefined, [{ body: '@Scout' }], false],
])('the issue %j with the comments %j may have asked an agent: %s', (issue, comments, asks) => {
  const members = [
    { id: 'scout', kind: 'agent' },
    { id: 'ada', kind: 'person' },
  ] as Member[];
  expect(issueAsksAgent(issue, comments, members)).toBe(asks);
});
