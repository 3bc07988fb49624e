import { shareById } from './share-by-id';

const list = (...ids: string[]) => ids.map((id) => ({ id, tags: [id] }));

test('records stay the same objects wherever they move, and an equal list the same list', () => {
  const old = list('a', 'b', 'c');
  expect(shareById(old, list('a', 'b', 'c'))).toBe(old);

  const next = [...list('new', 'c'), { id: 'a', tags: [] }];
  const shared = shareById(old, next) as typeof old;
  expect(shared).toEqual(next);
  expect(shared[1]).toBe(old[2]);
});
