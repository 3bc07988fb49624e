import type { ChatSection } from '@/data/chat/chat-sections';
import type { Channel } from '@/data/chat/records';

import { conversationItems } from './chat-items';
import type { ChiefChat } from './chief-chat-rows';

const section = (key: string): ChatSection => ({ key, title: key, data: [{ channel: { id: key } as Channel }] });
const ofCompany = [section('dm')];
const ofProjects = [section('HARB')];
const chief = (project_id: string) => ({ chief: { project_id } }) as ChiefChat;
const [scout, pilot] = [chief('gauge'), chief('harbour')];
const error = new Error('Down for a moment.');
const NOTHING = { chiefs: [], failed: false };

type Read = Parameters<typeof conversationItems>[0];

test.each<[string, Partial<Read>, string]>([
  ['nothing is there', { chiefs: [scout], above: { chiefs: [scout], failed: false } }, 'query-loading'],
  ['the projects’ are still read', { ofCompany }, 'dm query-loading'],
  ['there are none', { ofCompany: [], ofProjects: [] }, 'query-empty'],
  [
    'something failed before',
    { ofCompany, ofProjects, error, chiefs: [scout], above: { chiefs: [scout], failed: true } },
    'chiefs:1 query-failed dm HARB',
  ],
  ['something fails later', { ofCompany, ofProjects, error }, 'dm query-failed HARB'],
  ['all failed', { ofProjects: [], error, above: { chiefs: [], failed: true } }, 'query-failed'],
  [
    'one Chief is late',
    { ofCompany, ofProjects, chiefs: [scout, pilot], above: { chiefs: [scout], failed: false } },
    'chiefs:1 dm HARB chiefs:1',
  ],
  ['all Chiefs are late', { ofCompany, ofProjects, chiefs: [scout, pilot] }, 'dm HARB chiefs:2'],
])('what stands where when %s', (_when, read, order) => {
  const items = conversationItems({ chiefs: [], error: null, above: NOTHING, ...read });
  const named = items.flatMap((item) => {
    if (item.kind === 'section') return [];
    return item.kind === 'chiefs' ? `chiefs:${item.chats.length}` : item.key;
  });
  expect(named.join(' ')).toBe(order);
});
