/*
 * Runs the design queries through a real query client and checks what callers receive: plain
 * lists, the text of one page, and a refusal of the hub as an error with its status. The frame id
 * comes from the design that was read before it, and the versions and pages are then read with
 * that id.
 */
import { testPhone } from 'local-hub/testing/phone';

import { designQuery, designsQuery, frameHtmlQuery, frameVersionsQuery } from './queries';
import { pickedDesigner } from './web-page/queries';

const { client, hub } = testPhone();

test('a project’s designs, their frames, and the page of each version', async () => {
  const designs = await client.fetchQuery(designsQuery('harbour'));
  expect(designs.map(({ runner, frames }) => [runner, frames?.length])).toEqual([
    ['designer', 2],
    ['session', 2],
    ['designer', 0],
  ]);
  const { frames = [] } = await client.fetchQuery(designQuery('design-sign-in'));
  expect(frames[0]).toMatchObject({ name: 'Phone', width: 390, height: 844, current_version: 3 });
  const versions = await client.fetchQuery(frameVersionsQuery(frames[0]!.id));
  expect(versions.map(({ version }) => version)).toEqual([1, 2, 3]);

  const page = (version: number) => client.fetchQuery(frameHtmlQuery(frames[0]!.id, version));
  await expect(page(3)).resolves.toContain('<h1>Welcome back</h1>');
  await expect(page(4)).rejects.toMatchObject({ status: 404, message: 'There is no such version.' });
  // With GET set to fail, the second read of page 3 can only succeed from the cache, which
  // `staleTime: Infinity` keeps fresh.
  hub.faults.on('GET', { status: 500 });
  await expect(page(3)).resolves.toContain('Welcome back');
});

test('an empty page is a page', async () => {
  globalThis.fetch = async () => new Response('', { headers: { 'Content-Length': '0' } });
  await expect(client.fetchQuery(frameHtmlQuery('f', 1))).resolves.toBe('');
});

test('the designer counts once somebody chose it', () => {
  expect(pickedDesigner({ chosen: true, agent_id: 'a' })).toBe('a');
  // An agent_id alone is not enough: `chosen` decides, and the id is ignored without it.
  expect(pickedDesigner({ chosen: false, agent_id: 'a' })).toBe('');
  expect(pickedDesigner({ chosen: true })).toBe('');
});
