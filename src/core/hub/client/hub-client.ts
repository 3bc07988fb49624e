// What every client of the hub does, with a session or without: it checks the path, keeps a deadline and notes which
// call an answer belongs to.
import createClient from 'openapi-fetch';

import type { HubPaths } from '@/core/hub/calls';

import { ApiError } from './api-error';
import { noteHubTime } from './hub-clock';
import { send } from './send';
import { sendSurely } from './send-surely';

/** In the place of an id these values would lead to another call. */
const NO_PLACE: unknown[] = ['', '.', '..', undefined];

const callsAnswered = new WeakMap<Response, string>();

/** "GET /threads/{id}", or nothing for an answer that came another way. */
export const callOf = (response: Response) => callsAnswered.get(response) ?? '';

const sending = (sameTwice?: boolean) => ({
  fetch: (request: Request) => (request.method === 'GET' ? send(request) : sendSurely(request, sameTwice)),
});

/** For a call that makes something although it is no POST: without an answer it is not sent again. */
export const SENT_ONCE = sending(false);

/** For a POST that only sets something: without an answer it is sent once more. */
export const SENT_SURELY = sending(true);

export function hubClient(baseUrl: string) {
  const client = createClient<HubPaths>({
    baseUrl,
    credentials: 'include',
    ...sending(),
  });
  client.use({
    onRequest({ params }) {
      if (Object.values(params.path ?? {}).some((value) => NO_PLACE.includes(value))) {
        throw new ApiError(400, 'bad_address', 'This address leads nowhere.');
      }
    },
    // Returns nothing on purpose: the client would refuse the platform's answers, which are no `Response` to it.
    onResponse({ request, response, schemaPath }) {
      callsAnswered.set(response, `${request.method} ${schemaPath}`);
      noteHubTime(response);
    },
  });
  return client;
}
