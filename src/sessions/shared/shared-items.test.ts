import { event } from '@/core/session/log/test-event';

import { sharedItems } from './shared-items';

test.each([
  ['message', { text: 7, attachments: ['a'] }, [{ kind: 'person', text: '', attachments: 0 }]],
  ['compact', { pre_tokens: 150_000, post_tokens: 20_000 }, [{ text: 'Conversation compacted: 150k → 20k tokens' }]],
  ['compact', { post_tokens: 20_000 }, [{ text: 'Conversation compacted' }]],
  ['reasoning', { text: 'Between ourselves' }, []],
  ['tool_result', { output: 'A password' }, []],
])('%s %j', (kind, data, items) => {
  expect(sharedItems([event(1, kind, data)])).toMatchObject(items);
});
