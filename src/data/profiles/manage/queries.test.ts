import { catchCalls } from 'local-hub/testing/caught-calls';
import { testPhone } from 'local-hub/testing/phone';

import { findLook, myProfileQuery, peopleLooksQuery, personProfileQuery } from './queries';

const { client } = testPhone();

const ada = { person_id: 'ada', user_ids: ['tidewater-ada', 'lantern-ada'] };
const bo = { person_id: 'bo', user_ids: ['tidewater-bo'] };
const answer = { people: [ada, bo] };

test.each([
  ['GET /people/looks', () => client.fetchQuery(peopleLooksQuery), [ada, bo]],
  ['GET /me/profile', () => client.fetchQuery(myProfileQuery), answer],
  ['GET /people/ada/profile', () => client.fetchQuery(personProfileQuery('ada')), answer],
])('%s', async (request, ask, data) => {
  const sent = catchCalls(answer);
  await expect(ask()).resolves.toEqual(data);
  expect(sent).toEqual([{ request }]);
});

test.each([
  [{ personId: 'bo' }, bo],
  [{ userId: 'lantern-ada' }, ada],
  [{ personId: 'cy', userId: 'cy' }, undefined],
  [{}, undefined],
])('the look of %j', (who, look) => {
  expect(findLook([ada, bo], who)).toBe(look);
  expect(findLook(undefined, who)).toBeUndefined();
});
