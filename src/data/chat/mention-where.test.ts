/*
 * Checks the words for a mention's place, with and without a channel name.
 */
import { mentionWhere } from './mention-where';

test.each([
  [{ name: 'design' }, 'WEB', '# design · WEB'],
  [{}, undefined, 'Direct message'],
])('%j with the project %s is “%s”', (channel, key, words) => expect(mentionWhere(channel, key)).toBe(words));
