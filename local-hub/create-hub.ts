// Leads each request to the area that answers it.
import { Hono } from 'hono';

import type { Method } from '@/core/hub/calls';

import { memberCalls, openCalls } from './areas';
import type { MemberVisit, Visit } from './calls';
import type { HubOptions } from './hub';
import { BASE_PATH, Hub, sessionToken } from './hub';
import { errorAnswer, byId, find, HubError } from './hub-error';

/**
 * Built once, when the module loads, and shared by the hubs of a process. The table holds no data:
 * createHub hands its own hub over with the request as Hono's env, and the handler takes it from
 * there.
 */
const routes = allRoutes();

/** A hub with fresh sample data. */
export const createHub = (options?: HubOptions) => new Hub((request, hub) => routes.fetch(request, { hub }), options);

function allRoutes() {
  const routes = new Hono<{ Bindings: { hub: Hub } }>();
  const all = [
    ...Object.entries(openCalls).map(([key, answer]) => ({ key, answer, open: true })),
    ...Object.entries(memberCalls).map(([key, answer]) => ({ key, answer, open: false })),
  ];
  // Fixed paths come before those with a name in their place, so that "/custom-agents/subscriptions" is not taken for
  // an agent.
  all.sort((a, b) => (a.key.replaceAll('{', '~') < b.key.replaceAll('{', '~') ? -1 : 1));
  // Hono tries handlers in the order in which they were added, so the loop must run over the
  // sorted list. The key "POST /threads/{id}/rewind" splits at its space, and its path is added as
  // "/threads/:id/rewind" behind the base path.
  for (const { key, answer, open } of all) {
    const [method, path] = key.split(' ') as [Method, string];
    routes.on(method, BASE_PATH + path.replace(/\{(\w+)\}/g, ':$1'), async (context) => {
      const hub = context.env.hub;
      const headers = new Headers();
      const visit: Visit = {
        hub,
        path: context.req.param() as Visit['path'],
        query: new URL(context.req.url).searchParams,
        body: (await bodyOf(context.req.raw)) as Visit['body'],
        request: context.req.raw,
        headers,
      };
      // The body has been read by now, so malformed JSON gets its 400 even from somebody signed
      // out. What asMember throws ends in onError, and the answer does not run.
      const data = await (answer as (visit: Visit) => unknown)(open ? visit : asMember(visit));
      if (data instanceof Response) return data;
      // Only undefined means an answer without a body; null still goes out as JSON. A ready
      // Response, returned above, does not get the visit's headers.
      if (data === undefined) return new Response(null, { status: 204, headers });
      headers.set('Content-Type', 'application/json');
      return new Response(JSON.stringify(data), { headers });
    });
  }
  routes.notFound(() => errorAnswer(new HubError(404, 'unknown_path', 'The hub has no such address.')));
  routes.onError((error) => {
    if (error instanceof HubError) return errorAnswer(error);
    console.error(error);
    return errorAnswer(new HubError(500, 'internal', 'Something went wrong on the hub.'));
  });
  return routes;
}

function asMember(visit: Visit): MemberVisit {
  const { hub } = visit;
  const session = hub.session(sessionToken(visit.request));
  if (!session) throw new HubError(401, 'signed_out', 'Sign in first.');
  if (session.awaitsSecondFactor) {
    throw new HubError(401, 'second_factor_required', 'Enter the code from your authenticator app.', {
      'Orvane-Sign-In-Step': 'second_factor',
    });
  }
  const person = byId(hub.people, session.personId, 'person');
  // A call without this header passes. One that names somebody other than the session's person is
  // refused before any data of the company is looked up.
  const account = visit.request.headers.get('Orvane-Account');
  if (account !== null && account !== person.id) {
    throw new HubError(409, 'wrong_account', 'This session belongs to another account.');
  }
  const company = byId(hub.companies, session.companyId, 'company');
  const { id: userId } = find(company.members, ({ personId }) => personId === person.id, 'member');
  return { ...visit, session, person, company, userId };
}

async function bodyOf(request: Request): Promise<unknown> {
  // An uploaded file is not read as JSON, even if it is JSON.
  if (request.headers.has('X-Orvane-Upload')) return undefined;
  if (!request.headers.get('Content-Type')?.includes('application/json')) return undefined;
  const text = await request.text();
  if (text === '') return undefined;
  try {
    return JSON.parse(text);
  } catch {
    throw new HubError(400, 'bad_json', 'The body is no JSON.');
  }
}
