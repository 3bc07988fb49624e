import { processorTime } from 'local-hub/testing/clock';

import { splitQuoted } from './split-quoted';

const long = 'x'.repeat(200);

test.each([
  ['Yes.\n\nOn Monday, Ada wrote:  \n> Tea?\n', 'Yes.', 'On Monday, Ada wrote:  \n> Tea?'],
  ['Yes.\r\nOn Monday, Ada wrote:\r\n> Tea?', 'Yes.', 'On Monday, Ada wrote:\n> Tea?'],
  [`Yes.\nOn ${long}wrote:\nTea?`, 'Yes.', `On ${long}wrote:\nTea?`],
  [`Yes.\nOn ${long}xwrote:\nTea?\n`, `Yes.\nOn ${long}xwrote:\nTea?`, ''],
  ['Yes.\nOn Monday, Ada wrote: Tea?', 'Yes.\nOn Monday, Ada wrote: Tea?', ''],
  ['See below\n-----Original Message----- x\nTea?', 'See below', '-----Original Message----- x\nTea?'],
  ['See below\n------ Forwarded message ------\nTea?', 'See below', '------ Forwarded message ------\nTea?'],
  ['> Tea?\nYes.\n\n > Cake?\n\n>> Tea?\n', '> Tea?\nYes.', '> Cake?\n\n>> Tea?'],
  // Nothing new above it: all of it is shown, as it came.
  ['On Monday, Ada wrote:\r\n> Tea? ', 'On Monday, Ada wrote:\r\n> Tea?', ''],
  ['> Tea?', '> Tea?', ''],
  ['', '', ''],
])('%j', (text, fresh, quoted) => expect(splitQuoted(text)).toEqual({ fresh, quoted }));

test('a mail that quotes again and again is split at once', () => {
  const took = processorTime(() => {
    expect(splitQuoted(`Yes.\n${'> Tea?\nNo.\n'.repeat(50_000)}> Cake?`).quoted).toBe('> Cake?');
  });
  expect(took).toBeLessThan(5000);
});
