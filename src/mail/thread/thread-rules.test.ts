/*
 * Checks the rules of a conversation with plain calls, without drawing a screen: which moves the
 * menu offers, where a link in a mail may lead, which measures count, and how styles and pictures
 * are rewritten.
 */
import { inlinePictureIds, picturesWithoutRoom, withInlinePictures } from './inline-pictures';
import { navigationOf, onPaper, readMeasure } from './mail-document';
import { threadMenu } from './thread-menu';

/**
 * A folder's id is its role, so the tables can name places by role. The one without a role gets
 * the id "own".
 */
const folders = (...roles: string[]) => roles.map((role) => ({ id: role || 'own', name: role, role, unread: 0 }));

// In the fourth row one mail is outside the trash, so "trash" stays, and inbox and the own folder
// make two targets for "move". The third row has one target and no "move".
test.each([
  [['inbox'], undefined, 'trash spam'],
  [[], folders('trash', 'spam'), 'trash spam'],
  [['trash', 'trash'], folders('trash', 'spam', 'inbox'), 'delete inbox'],
  [['trash', 'inbox'], folders('trash', 'spam', 'inbox', ''), 'trash spam move'],
  [['inbox', 'spam'], folders('trash', 'spam'), 'trash inbox'],
])('mails in %j', (places, all, offered) => {
  const menu = threadMenu(
    places.map((folder_id) => ({ folder_id, starred: false })),
    all && { folders: all },
  );
  // Star, archive and the like are left out, and the rest keeps the order of the menu.
  const moving = menu.map(({ id }) => id).filter((id) => /trash|delete|spam|inbox|move/.test(id));
  expect(moving.join(' ')).toBe(offered);
});

test.each([
  ['about:blank#top', 'load'],
  [' HTTPS://x.dev', 'outside'],
  ['mailto:ann@x.dev', 'outside'],
  ['about:blankish', 'block'],
  ['tel:+15550100', 'block'],
  ['intent://x#Intent;scheme=https://;end', 'block'],
  ['orvane://approve', 'block'],
])('a load of %j: %s', (address, way) => {
  expect(navigationOf(address)).toBe(way);
});

test('only a measure with a height counts', () => {
  const told = (height: unknown, orvane = 'measure') => readMeasure(JSON.stringify({ orvane, height }));
  expect(told(120.2)).toBe(121);
  // Whatever is refused must give something falsy, and broken JSON such as "{" must not throw.
  expect([told(0), told('90'), told(90, 'other'), readMeasure('null'), readMeasure('{')].filter(Boolean)).toEqual([]);
});

test('a mail has no dark side, but may speak of one', () => {
  // The same query stands in a style and in the text of the mail, where it has to stay.
  const query = '@media (prefers-color-scheme: dark) { p { color: #fff } }';
  const words = `<p>${query}</p>`;
  const html = onPaper(`<STYLE type="text/css">${query}</STYLE>${words}<source media="(prefers-color-scheme:DARK)">`);
  expect(html).toContain(words);
  // The words are taken out first, as they would match too.
  expect(html.replace(words, '')).not.toMatch(/prefers/i);
});

test('pictures of the hub are found in any case, and written into the mail as they are', () => {
  const [a = '', b = '', c = ''] = [...'abc'].map((letter) => letter.repeat(36));
  const path = (id: string) => `/api/v1/mail/attachments/${id}?inline=1`;
  const html = `<img SRC='${path(a.toUpperCase())}'><img src="${path(a)}"><img src="${path(b)}"><img src="${path(c)}">`;
  // The first two addresses differ in case only and count as one picture.
  expect(inlinePictureIds(html)).toEqual([a, b, c]);
  // In a replacement string `$&` would mean the match itself, so this shows that the data go in
  // literally. A null empties the source, and an id that the map lacks keeps its address.
  expect(
    withInlinePictures(
      html,
      new Map([
        [a, 'data:$&'],
        [b, null],
      ]),
    ),
  ).toBe(`<img src='data:$&'><img src="data:$&"><img src=""><img src="${path(c)}">`);
});

test('pictures leave room for the words, in any script', () => {
  const ids = [...'abc'].map((letter) => letter.repeat(36));
  const [a = '', b = '', c = ''] = ids;
  const sources = ids.map((id) => `<img src="/api/v1/mail/attachments/${id}?inline=1">`).join('');
  const pictures = new Map([a, b, c].map((id, at) => [id, 'x'.repeat([6_000_000, 7_000_000, 4_000_000][at]!)]));
  expect(picturesWithoutRoom(sources, pictures)).toEqual([c]);
  // The 1.5 million Cyrillic letters are 3 million bytes in UTF-8. With 6 and 7 million that makes
  // 16, so b finds no room, but with 6 and 4 it makes 13, so c does. Without the words, a and b
  // fit and c does not.
  expect(picturesWithoutRoom('Привет'.repeat(250_000) + sources, pictures)).toEqual([b]);
});
