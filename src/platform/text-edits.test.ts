import { withTyped, withWordAnew } from './text-edits';

test.each([
  ['sent words have left', 'Hello', '', 'Hello and', ' and'],
  ['the first of two sentences has left', 'Hello and mo', 'and mo', 'Hello and mor', 'and mor'],
  ['words have come back in front', 'secon', 'First\nsecon', 'second', 'First\nsecond'],
  ['a name was chosen', 'Hi @jo, you', 'Hi @Jonas Okafor , you', 'Hi @jox, you', 'Hi @Jonas Okafor x, you'],
  ['a letter was deleted', 'Hello ther', 'ther', 'Hello the', 'the'],
  ['a word was corrected', 'Sent. teh', 'teh', 'Sent. the ', 'the '],
  ['both have changed the same word', 'Alarm comes late', 'Alarm is early', 'Alarm came late', 'Alarm came late'],
])('%s while somebody typed', (_, before, changed, typed, both) => {
  expect(withTyped(changed, before, typed)).toBe(both);
});

test.each([
  ['with one more letter', 'Go al', 'alo', '', 'Go alo'],
  ['in front of others', 'Go al now', 'alo', ' now', 'Go alo now'],
  ['from where it has begun', 'Go alon', 'ng', '', 'Go along'],
  ['with others, as it is spoken', 'Go a long wa', 'a long way', '', 'Go a long way'],
  ['not at all', 'Go al', 'through', '', undefined],
])('a keyboard writes its word anew, %s', (_, told, written, behind, believed) => {
  expect(withWordAnew(told, written, behind)).toBe(believed);
});
