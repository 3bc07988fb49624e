/*
 * Checks both directions between web links and app routes, as tables of input and expected result.
 * Page links go through `orvaneRoute`, which first matches the link against the hub and then maps
 * its path to a screen. Null stands for a link that has no route in the app.
 */
import { orvaneRoute, projectLink, sessionLink } from './app-links';
import { isRoutePath } from './web-page/app-links';

/**
 * The space in the id shows up as "%20" in each route that is built from it.
 */
const projects = [{ id: 'p 1', key: 'WEB' }];

// Segments are split while still encoded, so "a%2Fb" stays one id, and its "%" becomes "%25".
// Sessions and designs with an id need no known project, unlike the other project pages. The key
// in "w%65b" is decoded and matched in upper case, while a lone "%" cannot be decoded and gives
// null.
test.each([
  ['sessions/a%2Fb/log?x=1#y', '/session/a%252Fb'],
  ['sessions', null],
  ['chat/c1', '/chat/c1'],
  ['agents/', '/agents'],
  ['agents/a1/runs', '/agents/a1'],
  ['inbox/', '/inbox'],
  ['inbox/1', null],
  ['projects', '/work'],
  ['get-started', '/getting-started'],
  ['settings/usage/today', '/usage'],
  ['settings', null],
  ['settings/theme', null],
  ['constructor', null],
  ['constructor/1', null],
  ['p/other/sessions/s1', '/session/s1'],
  ['p/other/designs/d1', '/design/d1'],
  ['p/other', null],
  ['p/%', null],
  ['p', null],
  ['p/w%65b', '/project/p%201'],
  ['p/web/issues', '/project/p%201'],
  ['p/web/issues/12/edit', '/issue/p%201/12'],
  ['p/web/milestones', '/project/p%201/milestones'],
  ['p/web/milestones/m1', '/milestone/p%201/m1'],
  ['p/web/pulls/3', '/project/p%201/pulls'],
  ['p/web/designs', '/project/p%201/designs'],
  ['p/web/chief/now', '/chief/p%201'],
  ['p/web/sessions', null],
  ['', null],
])('the route for the page "%s"', (page, route) => {
  expect(orvaneRoute(`https://orvane.test/${page}`, 'https://orvane.test', projects)).toBe(route);
});

// "app." is dropped from the hub's host only, so the reverse pair gives null. `URL` leaves out
// port 443 for https.
test.each([
  ['https://orvane.test/inbox', 'https://app.orvane.test', '/inbox'],
  ['https://APP.orvane.test:443/inbox', 'https://app.orvane.test', '/inbox'],
  ['https://app.orvane.test/inbox', 'https://orvane.test', null],
  ['http://orvane.test/inbox', 'https://orvane.test', null],
  ['https://orvane.test:8443/inbox', 'https://orvane.test', null],
  ['https://orvane.test.evil.test/inbox', 'https://orvane.test', null],
  ['https://orvane.test//evil.test', 'https://orvane.test', null],
  ['mailto:inbox@orvane.test', 'https://orvane.test', null],
  ['/inbox', 'https://orvane.test', null],
  ['https://orvane.test/inbox', '', null],
])('%s on the hub %s', (href, hub, route) => expect(orvaneRoute(href, hub)).toBe(route));

test('the links that people copy', () => {
  expect([
    projectLink('https://hub.example', 'WEB'),
    sessionLink('https://hub.example//', { id: 't1' }, 'WEB'),
    sessionLink('https://hub.example', { id: 't1' }, undefined),
  ]).toEqual([
    'https://hub.example/p/WEB/sessions',
    'https://hub.example/p/WEB/sessions/t1',
    'https://hub.example/threads/t1',
  ]);
});

test('a route path begins with one slash', () => {
  expect([isRoutePath('/inbox'), isRoutePath('//evil.test'), isRoutePath('inbox'), isRoutePath(null)]).toEqual([
    true,
    false,
    false,
    false,
  ]);
});
