import { lineRows } from './diff-rows';

test.each([
  ['// tidy\reval()', '// tidy␍eval()'],
  ['// tidy\u2028eval()', '// tidy⟨U+2028⟩eval()'],
  ['if (admin\u3164) {', 'if (admin⟨U+3164⟩) {'],
  ['\ufeffusing System;\r', '\ufeffusing System;\r'],
  ['\tsay("é 👩🏽\u200d💻")', '\tsay("é 👩🏽\u200d💻")'],
])('the line %j of a change shows %j', (text, shown) => {
  expect(lineRows({ kind: 'add', text })).toEqual([{ kind: 'add', text: shown }]);
});
