import { displayName, memberOptions, personName } from './names';
import { avatarHue } from './manage/names';

const person = (id: string, name: string, email = '', kind = 'person') =>
  ({ id, name, email, kind, role: 'member' }) as const;
const people = [person('1', 'Ada Moor'), person('2', '', 'b.lee@x.example'), person('3', 'Scout', '', 'agent')];

test.each([
  ['Ada', 'ada@x.example', 'Ada'],
  ['', 'ada@x@y', 'ada'],
  ['', '@x.example', '@x.example'],
  ['', 'ada', 'ada'],
  ['', undefined, ''],
])('the person with the name "%s" and the e-mail %s is shown as %s', (name, email, shown) =>
  expect(displayName({ name, email })).toBe(shown),
);

test('a person is named once the members are loaded, even after they have left', () => {
  expect(personName(undefined, '2')).toBeUndefined();
  expect(personName(people, '2')).toBe('b.lee');
  expect(personName(people, '9')).toBe('Former member');
});

test('members to choose from', () => {
  const labels = (current?: string) => memberOptions(people, current).map(({ label }) => label);
  expect(memberOptions(undefined, '9')).toEqual([]);
  expect(labels('1')).toEqual(['Ada Moor', 'b.lee', 'Scout · agent']);
  expect(labels('9')).toEqual(['Ada Moor', 'b.lee', 'Scout · agent', 'Former member']);
});

test.each([
  ['', 0],
  ['a', 97],
  ['abc', 234],
  ['𝒜', 0x1d49c % 360],
])('hue of "%s"', (seed, hue) => expect(avatarHue(seed)).toBe(hue));
