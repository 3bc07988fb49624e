/*
 * Checks which pieces of a text are marked for a search: case is ignored, matches do not overlap,
 * and a blank query marks nothing.
 */
import { highlightParts } from './highlight-parts';

test.each([
  ['Banana', 'an', 'B[an][an]a'],
  ['aaa', 'aa', '[aa]a'],
  ['Ada Moor', ' ADA ', '[Ada] Moor'],
  ['Ada', ' ', 'Ada'],
  ['Ada', 'x', 'Ada'],
  ['', 'x', ''],
  ['Why (not)?', '(not)?', 'Why [(not)?]'],
  // "İ" is longer in lower case.
  ['İzmir plan 🏖️ plan', 'plan', 'İzmir [plan] 🏖️ [plan]'],
])('"%s" searched for "%s"', (text, query, marked) => {
  const parts = highlightParts(text, query);
  expect(parts.map((part) => (part.match ? `[${part.text}]` : part.text)).join('')).toBe(marked);
  // Whatever is marked, the pieces together give the text unchanged.
  expect(parts.map((part) => part.text).join('')).toBe(text);
});
