import { QueryClient } from '@tanstack/react-query';

import { writeCached } from './write-cached';

test('the last of two writes holds, also when the answer that they wait for was asked for anew between them', async () => {
  const client = new QueryClient();
  const queryKey = ['list'];
  let answer = (_list: string) => {};
  const queryFn = () => new Promise<string>((resolve) => (answer = resolve));
  client.setQueryData(queryKey, 'old');
  void client.prefetchQuery({ queryKey, queryFn });
  writeCached(client, queryKey, () => 'first');
  const read = client.refetchQueries({ queryKey });
  writeCached(client, queryKey, () => 'second');
  answer('old');
  await read;
  await new Promise(setImmediate);
  expect(client.getQueryData(queryKey)).toBe('second');
});
