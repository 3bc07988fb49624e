/*
 * Checks when suggested next messages are offered and how the reason for one is worded. One base
 * offer meets every condition, and each case in the table breaks one of them, so a case that fails
 * points at a single condition. Both functions run on the same offer, as they must agree on when
 * to stay silent.
 */
import type { Offer } from './next-prompts';
import { MODEL_SOURCE, offeredPrompts, promptReason, stillThinking } from './next-prompts';

const prompts = [{ kind: 'commit', text: 'Commit it' }];
const offer: Offer = {
  enabled: true,
  next: { after_seq: 120, pending: true, prompts },
  state: 'idle',
  lastMessageSeq: 119,
  text: '',
  busy: false,
  dismissedSeq: 80,
};

// Hiding is tied to one sequence number: 80 was hidden, so 120 is still offered.
test('suggestions for the newest turn are offered, also when older ones were hidden', () => {
  expect([offeredPrompts(offer), stillThinking(offer)]).toEqual([prompts, true]);
});

test.each<Partial<Offer>>([
  { lastMessageSeq: 120 },
  { dismissedSeq: 120 },
  { text: ' ' },
  { busy: true },
  { state: 'failed' },
  { next: { after_seq: 0, pending: true, prompts }, lastMessageSeq: 0 },
])('nothing is said with %j', (change) => {
  expect([offeredPrompts({ ...offer, ...change }), stillThinking({ ...offer, ...change })]).toEqual([[], false]);
});

test.each([
  ['commit', ' 3 files ', { source: '3 files' }],
  ['commit', ' ', { source: 'Uncommitted changes' }],
  ['model', 'It asked', { source: MODEL_SOURCE, detail: 'It asked' }],
  ['constructor', undefined, { source: MODEL_SOURCE }],
])('why a %s with the reason %j is suggested', (kind, reason, told) => {
  expect(promptReason({ kind, reason, text: 'Go on' })).toEqual(told);
});
