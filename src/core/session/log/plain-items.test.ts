/*
 * Checks which item, if any, comes from a single event, without a reader or a log around it. The
 * table runs `plainItem` over kinds of events with full, partial and unusable data. The second
 * test covers `messageItem`, first with the least data and then with nearly every optional field.
 */
import { messageItem } from './message-item';
import { plainItem } from './plain-items';
import { event } from './test-event';

// Each row holds the kind, the data and the fields expected, where undefined means that no item is
// made. Several rows pin down fallbacks: a version of 0 stays 0 while a missing one becomes 1,
// token counts are shown only if both are there, and 1150 tokens read as 1.2k.
test.each([
  [
    'session_sent',
    { to: { thread_id: 't', title: 'Docs' }, kind: 'notify', text: 'Done' },
    { kind: 'notify', to: { threadId: 't', title: 'Docs', projectKey: '' }, text: 'Done' },
  ],
  ['session_sent', { to: { thread_id: 't' }, kind: 'poke' }, undefined],
  ['session_sent', { to: 't', kind: 'message' }, undefined],
  ['switched', { text: 'Now with Codex' }, { type: 'switch', text: 'Now with Codex' }],
  ['html_page', { page_id: 'p' }, { type: 'page', title: 'Page', bytes: 0 }],
  ['page_published', { page_id: 'p', title: 'Plan', version: 0 }, { title: 'Plan', version: 0, bytes: 0 }],
  ['page_published', {}, { version: 1 }],
  ['error', { text: 'No' }, { tone: 'error', text: 'No' }],
  ['idle_compact', { text: 'Tidied' }, { tone: 'quiet', text: 'Tidied' }],
  [
    'imported',
    { provider: 'claude', device: 'Desk', truncated: true },
    { text: 'Imported from Claude Code on Desk · older history was not imported' },
  ],
  ['imported', { provider: 'other' }, { text: 'Imported from an agent' }],
  ['design_mode', {}, { text: 'Design mode off.' }],
  ['design_mode', { on: true }, { text: 'Design mode on: the agent draws the design beside the chat.' }],
  ['design_mode', { on: true, title: 'Home' }, { text: 'Design mode on: the agent draws “Home” beside the chat.' }],
  ['fallback', { fallback: { from: 'large', to: 'small' } }, { text: 'Answered with small: large was not available' }],
  ['fallback', { model: 'small' }, { text: 'Answered with small: the chosen model was not available' }],
  ['fallback', { text: 'Other model', parent: 'h' }, undefined],
  ['compact', { compact: { status: 'failed' } }, { tone: 'error', text: 'Could not compact: no reason given' }],
  ['compact', { compact: { status: 'done', pre_tokens: 9 } }, { tone: 'quiet', text: 'Conversation compacted' }],
  [
    'compact',
    { compact: { status: 'done', trigger: 'auto', pre_tokens: 150_000, post_tokens: 1150 } },
    { text: 'Conversation compacted by itself: 150k → 1.2k tokens' },
  ],
  ['compact', { compact: { status: 'running' } }, undefined],
  ['something_new', { text: 'Hi' }, undefined],
])('"%s" %j', (kind, data, item) => {
  // The seq of 7 is what the key `7` below comes from.
  const made = plainItem(event(7, kind, data));
  // Compares just the fields that the row names, so a row can leave out what it isn't about.
  if (item) expect(made).toMatchObject({ key: '7', ...item });
  else expect(made).toBeUndefined();
});

test('a message has only the fields that it needs', () => {
  // Compared with `toEqual`, so an optional field that slipped in with a value would fail the
  // test.
  const bare = { type: 'message', key: '1', text: 'Hi', turn: 't1', attachments: [] };
  expect(messageItem(event(1, 'message', { text: 'Hi', turn: 't1' }), undefined)).toEqual(bare);
  // Mixes good and bad parts. The attachment without a name and the plain string are dropped, and
  // `forked_from` has no thread id and so gives no field. The restart names no device, which leads
  // to the words `its device`.
  const data = {
    text: 'Hi',
    turn: 't1',
    attachments: [{ id: 'a', name: 'a.png' }, { id: 'b' }, 'c'],
    quotes: [{ text: 'so', from_seq: 3 }],
    elements: [{ url: 'https://page' }],
    sender_id: 'ada',
    from: { thread_id: 'other', title: 'Docs', project_key: 'WEB' },
    forked_from: { title: 'No id' },
    github: 'pull',
    by: 'orvane',
    reason: 'restart',
  };
  expect(messageItem(event(1, 'message', data), undefined)).toEqual({
    ...bare,
    attachments: [{ id: 'a', name: 'a.png', content_type: '', size: 0 }],
    quotes: [expect.objectContaining({ text: 'so', fromSeq: 3 })],
    picks: [expect.objectContaining({ url: 'https://page' })],
    sender: 'ada',
    at: event(1).at,
    from: { threadId: 'other', title: 'Docs', projectKey: 'WEB' },
    github: 'pull',
    continued: 'its device',
  });
  // The same reason is tried with two senders, as it counts only when it comes from the platform.
  expect(messageItem(event(1, 'message', { by: 'orvane', reason: 'limit_reset' }), undefined).resumed).toBe(true);
  expect(messageItem(event(1, 'message', { by: 'ada', reason: 'limit_reset' }), undefined)).not.toHaveProperty(
    'resumed',
  );
});
