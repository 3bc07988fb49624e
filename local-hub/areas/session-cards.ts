// What the cards in a session's log need: the answers to an agent that asks for secrets, and the pages that it shows.
import { KIND } from '@/core/session/log/log-event';
import type { Thread } from '@/core/session/thread';

import { asksPerson } from '../agent/steps';
import type { MemberCalls, MemberVisit } from '../calls';
import { find, HubError, requireTexts } from '../hub-error';
import { LEVELS_PAGE } from '../sample/levels-page';
import { change, log } from '../session-log';
import { threadIn } from './sessions';

type Visitor = Pick<MemberVisit, 'hub' | 'company'>;

/** The newest event about a request, while that still waits for its answer. */
export function openRequest({ company }: Visitor, thread: Thread, kind: string, name: string, id: string) {
  const newestFirst = company.logs.get(thread.id).toReversed();
  const event = find(newestFirst, (one) => one.kind === kind && one.data[name] === id, 'request');
  if (event.data.state === 'open' || event.data.state === 'asked') return event;
  throw new HubError(409, 'answered', 'This has been answered already.');
}

/** Logs the answer. The agent goes on if this is what it waits for. */
function settle(visit: Visitor, thread: Thread, asked: ReturnType<typeof openRequest>, state: string) {
  const awaited = thread.state === 'waiting' && asked === visit.company.logs.get(thread.id).findLast(asksPerson);
  log(visit, thread, { kind: asked.kind, data: { ...asked.data, state } });
  if (!awaited) return;
  change(visit, thread, { state: 'working' });
  visit.hub.agent.answered(visit, thread, state !== 'declined');
}

export const sessionCardCalls: MemberCalls = {
  // No agent here has a use for the value, so it is kept nowhere.
  'POST /threads/{id}/secret-requests/{request_id}': (visit) => {
    const { company, path, body } = visit;
    const thread = threadIn(company, path.id);
    const asked = openRequest(visit, thread, KIND.secretRequest, 'request_id', path.request_id);
    if (!('decline' in body)) requireTexts(body, 'value');
    settle(visit, thread, asked, 'decline' in body ? 'declined' : 'given');
  },

  'POST /threads/{id}/secrets-consents/{consent_id}': (visit) => {
    const { company, path, body } = visit;
    const thread = threadIn(company, path.id);
    const asked = openRequest(visit, thread, KIND.secretsConsent, 'consent_id', path.consent_id);
    settle(visit, thread, asked, body.allow ? 'allowed' : 'declined');
  },

  'GET /threads/{id}/pages/{page_id}': ({ company, path }) => {
    const events = company.logs.get(threadIn(company, path.id).id);
    find(events, ({ kind, data }) => kind === KIND.htmlPage && data.page_id === path.page_id, 'page');
    return { html: LEVELS_PAGE };
  },
};
