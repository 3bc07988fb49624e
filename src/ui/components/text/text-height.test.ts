import { Dimensions } from 'react-native';

import { textHeight } from './text-height';

const LINE = 22;

test.each([
  ['one line', 'The tide is rising.', 1],
  ['words that do not fit', 'The tide is rising. '.repeat(20), 8],
  ['lines of its own', 'The tide\n\nis rising.', 3],
  ['a word without end', 'tide'.repeat(100), 8],
  ['words without spaces', '潮が満ちてくる。'.repeat(20), 7],
])('%s', (_, text, lines) => {
  jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: 844, scale: 3, fontScale: 1 });
  expect(textHeight(text, 32) / LINE).toBe(lines);
});
