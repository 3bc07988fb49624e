import { sessionGitItems } from './git-commands';
import { serverAddress, serverUrl } from './server-address';

test('a session has its git commands in the palette', () => {
  expect(sessionGitItems(undefined, 'Tides')).toEqual([]);
  const items = sessionGitItems('t', 'Tides');
  expect(items).toHaveLength(7);
  expect(items[3]).toEqual({
    id: 'session-git:t:pull-request',
    group: 'Actions',
    label: 'Open pull request…',
    hint: 'Tides',
    icon: 'pullRequest',
    keywords: 'git pr pull request review merge',
    target: { kind: 'session-git', threadId: 't', command: 'pull-request' },
  });
});

test('a server of a session is called localhost unless it has a name', () => {
  expect(serverUrl({ host: '0.0.0.0', port: 3000 })).toBe('http://localhost:3000');
  expect(serverAddress({ host: 'bench', port: 3000 })).toBe('bench:3000');
});
