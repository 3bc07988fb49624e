import { processorTime } from 'local-hub/testing/clock';

import { splitQuoted } from './split-quoted';

const long = 'x'.repeat(200);
const asked = `\nOn Monday, Ada wrote:\n> ${'Tea and '.repeat(9)}then`;

test.each([
  ['Yes.\n\nOn Monday, Ada wrote:  \n> Tea?\n', 'Yes.', 'On Monday, Ada wrote:  \n> Tea?'],
  ['Yes.\r\nOn Monday, Ada wrote:\r\n> Tea?', 'Yes.', 'On Monday, Ada wrote:\n> Tea?'],
  [`Yes.\nOn ${long}wrote:\nTea?`, 'Yes.', `On ${long}wrote:\nTea?`],
  [`Yes.\nOn ${long}xwrote:\nTea?\n`, `Yes.\nOn ${long}xwrote:\nTea?`, ''],
  ['Yes.\nOn Monday, Ada wrote: Tea?', 'Yes.\nOn Monday, Ada wrote: Tea?', ''],
  ['See below\n-----Original Message----- x\nTea?', 'See below', '-----Original Message----- x\nTea?'],
  ['See below\n------ Forwarded message ------\nTea?', 'See below', '------ Forwarded message ------\nTea?'],
  ['> Tea?\nYes.\n\n > Cake?\n\n>> Tea?\n', '> Tea?\nYes.', '> Cake?\n\n>> Tea?'],
  // Answers between its lines stand beside what they answer.
  ['\nOn Monday, Ada wrote:\n> Tea?\nYes.\n> Cake?', '\nOn Monday, Ada wrote:\n> Tea?\nYes.', '> Cake?'],
  [`${asked}\nCake.\n> Ada`, `${asked}\nCake.`, '> Ada'],
  [`${asked} something\ncake\n> Ada`, `${asked} something\ncake`, '> Ada'],
  // Nothing new above it: all of it is shown, as it came.
  ['On Monday, Ada wrote:\r\n> Tea? ', 'On Monday, Ada wrote:\r\n> Tea?', ''],
  ['> Tea?', '> Tea?', ''],
  ['', '', ''],
])('%j', (text, fresh, quoted) => expect(splitQuoted(text)).toEqual({ fresh, quoted }));

test.each([
  ['\n\n', '> Tea?', 'Yes.\n\nBob'],
  ['Hi!\n\n', '\n> Tea?', 'Yes.'],
  // Old words without a mark, and what stands under every mail, are not new.
  ['Yes.\n', 'Tea?\n\n> Cake?\n\nAda', ''],
  ['Yes.\n', '> Tea?\n\n-----Original Message-----\nCake?', ''],
  ['Yes.\n', '> Tea?\n\n-- \nBob', ''],
  ['Yes.\n', '> Tea?\n__________\nThe tea list', ''],
  // A mail program has cut a quoted line in two.
  ['Yes.\n', `> ${'Tea and '.repeat(9)}then\nsome cake?\n> Ada`, ''],
  ['Hi!\n', `> ${'Tea and '.repeat(9)}then`, 'some cake?'],
])('above a quote stands %j, in it %j, and new below it %j', (above, old, below) => {
  const quoted = `On Monday, Ada wrote:\n${old}`;
  const parts = { fresh: above.trim(), quoted, below: below || undefined };
  expect(splitQuoted(`${above}${quoted}\n\n${below}\n`)).toEqual(parts);
});

test('a mail that quotes again and again is split at once', () => {
  const took = processorTime(() => {
    for (const headers of ['', 'On Monday, Ada wrote:\n'.repeat(50_000)]) {
      expect(splitQuoted(`Yes.\n${headers}${'> Tea?\nNo.\n'.repeat(50_000)}> Cake?`).quoted).toBe('> Cake?');
    }
  });
  expect(took).toBeLessThan(5000);
});
