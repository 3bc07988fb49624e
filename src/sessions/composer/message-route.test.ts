import type { ComposerAction } from './composer-keys';
import { routeMessage } from './message-route';

test.each<[string, ComposerAction, boolean, object]>([
  ['/btw  why?\nreally ', 'Queue', false, { to: 'side', question: 'why?\nreally' }],
  ['/btw  ', 'Queue', false, { to: 'queue' }],
  ['/btw why?', 'Steer', true, { to: 'steer' }],
  ['/btwhy', 'Send', false, { to: 'send' }],
  ['/BTW why?', 'Send', false, { to: 'send' }],
])('%j with the button “%s” goes its way', (text, action, guest, route) =>
  expect(routeMessage(text, action, guest)).toEqual(route),
);
