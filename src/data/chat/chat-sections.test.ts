import type { Project } from '@/core/hub/projects/records';

import { chatSections } from './chat-sections';
import type { Channel } from './records';

const project = (key: string) => ({ id: key.toLowerCase(), key, name: `Project ${key}` }) as Project;
const place = (id: string, kind: string, day: number, key?: string) => ({
  channel: { id, kind, created_at: `2026-01-0${day}T00:00:00Z` } as Channel,
  project: key ? project(key) : undefined,
});

test('personal chats, the company’s channels, then each project’s; the latest first', () => {
  const places = [
    place('b1', 'open', 1, 'B'),
    place('old', 'open', 1),
    place('a1', 'private', 1, 'A'),
    place('b2', 'open', 2, 'B'),
    place('dm', 'dm', 1),
    place('new', 'open', 2),
    place('group', 'group', 1),
  ];
  const sections = chatSections(places, (id) => (id === 'old' ? '2026-01-05T00:00:00.5Z' : undefined));
  expect(sections.map(({ key, title, data }) => [key, title, data.map(({ channel }) => channel.id)])).toEqual([
    ['dm', 'Direct messages', ['dm', 'group']],
    ['company', 'Company channels', ['old', 'new']],
    ['a', 'A · Project A', ['a1']],
    ['b', 'B · Project B', ['b2', 'b1']],
  ]);
  expect(chatSections([place('dm', 'dm', 1)], () => undefined)).toHaveLength(1);
});
