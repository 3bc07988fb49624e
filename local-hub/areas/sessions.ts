// Agent sessions: their lists and logs, and what people do with them.
import type { ThreadChange, ThreadMessageBody } from '@/core/hub/threads/records';
import type { LogEvent } from '@/core/session/log/log-event';
import { KIND } from '@/core/session/log/log-event';
import { isBusy } from '@/core/session/session-state';
import type { Thread } from '@/core/session/thread';
import { TOOL } from '@/core/session/tools/tool-summary';

import { confirmSteer, titleOf } from '../agent';
import type { MemberCalls, MemberVisit, Visitor } from '../calls';
import type { Company } from '../company';
import { byId, find, HubError, requireTexts } from '../hub-error';
import { branchFor, plainThread, reposAt } from '../sample/sessions';
import { capabilitiesOf, nextPromptsOf } from '../session-facts';
import { change, log, pass } from '../session-log';
import { searchSessions } from '../session-search';
import { beat } from '../turns';

/**
 * The number of events in a page when the request names no limit.
 */
const PAGE = 200;
/** In the short form of an event, the output of a tool is cut after this many characters. */
const BRIEF_OUTPUT = 2000;

export const threadIn = (company: Company, id: string) => byId(company.threads, id, 'session');

export const sessionCalls: MemberCalls = {
  'GET /threads': ({ company, query, hub }) => {
    const archived = query.get('state') === 'archived';
    const project = query.get('project_id');
    const issue = query.get('issue_id');
    // A request for an issue gets every session of it, archived ones too; state and project count
    // only without an issue.
    const threads = company.threads.filter((thread) =>
      issue === null
        ? (thread.state === 'archived') === archived && (project === null || thread.project_id === project)
        : thread.issue_id === issue,
    );
    // Reading the list is what ends a snooze that has run out. It is done before the answer is
    // built, so the answer already shows the session as unread.
    threads.forEach((thread) => wake(thread, hub.now()));
    // The filter made a new array, so sorting leaves the company's own order alone. ISO times
    // compare rightly as text, and the newest comes first.
    return { threads: threads.sort((a, b) => (a.updated_at < b.updated_at ? 1 : -1)) };
  },
  'GET /threads/search': ({ company, query }) => ({ hits: searchSessions(company, query.get('q') ?? '') }),
  'GET /threads/{id}': ({ company, path }) => threadIn(company, path.id),

  'GET /threads/{id}/events': ({ company, path, query }) => {
    const all = company.logs.get(threadIn(company, path.id).id);
    const limit = Number(query.get('limit') ?? PAGE);
    const page = (from: number, to: number) => {
      const events = all.slice(from, to);
      return query.get('brief') === 'true' ? events.map(brief) : events;
    };
    // The event with the number n stands at the place n - 1.
    const after = query.get('after');
    // Going forward: after 200 with a limit of 200 takes places 200 to 399, which are the events
    // 201 to 400. There is more if the log is longer than 400.
    if (after !== null) {
      const end = Number(after) + limit;
      return { events: page(Number(after), end), has_more: end < all.length };
    }
    const before = query.get('before');
    // Going back: before 401 with a limit of 200 gives the end 400 and the start 200, so again the
    // events 201 to 400. Without before, the page is the end of the log.
    const end = before === null ? all.length : Number(before) - 1;
    // Held at 0, because slice would count a negative start from the end of the log.
    const start = Math.max(end - limit, 0);
    // The newest word on limits may lie before the page. It is sent along with the latest page
    // only, so that a reader has it without paging back; older pages leave it out.
    const limits = all.slice(0, start).findLast(({ kind }) => kind === KIND.limits);
    return {
      events: page(start, end),
      has_more: start > 0,
      ...(before === null && limits && { earlier: [limits] }),
    };
  },
  'GET /threads/{id}/events/{seq}': ({ company, path }) =>
    find(company.logs.get(threadIn(company, path.id).id), ({ seq }) => seq === Number(path.seq), 'event'),
  'GET /threads/{id}/capabilities': ({ company, path, hub }) =>
    capabilitiesOf(company.logs.get(threadIn(company, path.id).id), hub.now()),
  'GET /threads/{id}/next-prompts': ({ company, path }) => nextPromptsOf(threadIn(company, path.id)),

  'POST /threads': (visit) => {
    const { body, company, userId, hub } = visit;
    requireTexts(body, 'machine_id', 'project_id', 'scope', 'provider', 'mode', 'text');
    const machine = byId(company.machines, body.machine_id, 'computer');
    // Checked before anything is made, so a refusal leaves no session behind.
    if (!machine.online) throw new HubError(409, 'offline', `${machine.name} is offline.`);
    // The body is itself the first choice, as it names a provider and a model. Each entry of also
    // adds one more session with the same message: two entries make three sessions.
    const [first, ...others] = [body, ...(body.also ?? [])].map((choice) => {
      const id = `t-${crypto.randomUUID()}`;
      // Outside a worktree the branch is main, whatever the body asks for. In a worktree, an empty
      // branch name gives way to one made from the title of the message.
      const branch = body.worktree ? body.branch || branchFor(titleOf(body.text)) : 'main';
      // A worktree's folder carries the session's id, so sessions started together do not share
      // one. Without a worktree they work in the same project folder.
      const folder = `/home/${userId}/${body.worktree ? `worktrees/${id}` : body.project_id}`;
      const thread = plainThread(id, {
        created_at: hub.now().toISOString(),
        machine_id: body.machine_id,
        project_id: body.project_id,
        issue_id: body.issue_id,
        provider: choice.provider,
        account: choice.account ?? '',
        model: choice.model ?? '',
        effort: choice.effort ?? '',
        mode: body.mode,
        worktree: body.worktree,
        branch,
        work_dir: folder,
        repos: reposAt(folder, body.project_id, branch),
      });
      // The session joins the list before its message is taken, so whoever hears of it can already
      // look it up.
      company.threads.push(thread);
      return takeMessage(visit, thread, body);
    });
    // The list of choices starts with the body, so there is a first session; the check is there to
    // narrow the type.
    if (!first) throw new HubError(500, 'internal', 'No session was started.');
    // The others point to the first one, which gets no origin here.
    for (const { id } of others) company.origins.set(id, { from: first.id, relation: 'also' });
    return first;
  },
  'PATCH /threads/{id}': (visit) => {
    const thread = threadIn(visit.company, visit.path.id);
    // The agent is stopped before the state changes, so that it does not go on working in an
    // archived session.
    if (visit.body.archived) visit.hub.agent.stop(thread);
    change(visit, thread, changedFields(visit.company, thread, visit.body, visit.hub.now()));
    return thread;
  },

  'POST /threads/{id}/messages': (visit) => {
    const thread = reachable(visit);
    requireMessage(visit.body);
    return takeMessage(visit, thread, visit.body);
  },
  'POST /threads/{id}/steer': (visit) => {
    const thread = reachable(visit);
    requireMessage(visit.body);
    // The turn may have ended while the message was on its way.
    if (!isBusy(thread.state)) return takeMessage(visit, thread, visit.body);
    // Named after the number the message is about to get: with last_seq 7 it is steer-8. As the
    // numbers grow, no two steers of a session share a name.
    const steer = `steer-${thread.last_seq + 1}`;
    log(visit, thread, beat(KIND.message, { ...messageData(visit, visit.body), steer }));
    // The agent may change the session at once. The copy keeps the answer at the moment the
    // message was logged.
    const answer = { ...thread };
    visit.hub.agent.steer(visit, thread, steer, visit.body.text);
    return answer;
  },
  'POST /threads/{id}/steers/{steer}/now': (visit) => {
    const thread = reachable(visit);
    confirmSteer(visit, thread, visit.path.steer);
    return thread;
  },
  'POST /threads/{id}/answers': (visit) => {
    const { body, company, hub } = visit;
    const thread = reachable(visit);
    requireTexts(body, 'request_id');
    // The answer is logged with the same request_id. Once that has happened, the newest event with
    // this id is no longer the permission, so a second answer is refused.
    const asked = company.logs.get(thread.id).findLast(({ data }) => data.request_id === body.request_id);
    if (thread.state !== 'waiting' || asked?.kind !== KIND.permission) {
      throw new HubError(409, 'not_asked', 'The session no longer waits for this answer.');
    }
    log(visit, thread, beat(KIND.answer, { ...body }));
    // Allowing a plan also moves the session to the mode auto, so the agent can carry the plan
    // out. Other permissions leave the mode as it is.
    const planAccepted = body.allow && asked.data.tool === TOOL.plan;
    // The session is working again before the agent hears of the answer, because the agent goes on
    // from that state.
    change(visit, thread, { state: 'working', ...(planAccepted && { mode: 'auto' }) });
    const answer = { ...thread };
    hub.agent.answered(visit, thread, body.allow);
    return answer;
  },
  'POST /threads/{id}/interrupt': (visit) => {
    // Looked up without reachable, so that a session whose computer is away can be interrupted
    // too.
    const thread = threadIn(visit.company, visit.path.id);
    // stop_kept takes the value of offline_busy, so a stop is noted only for a session that was
    // busy when its computer went away.
    if (thread.state === 'offline') change(visit, thread, { stop_kept: thread.offline_busy });
    // A session that is not busy but is due to continue later can still be stopped. Otherwise
    // there is nothing to stop, and nothing is logged.
    if (!isBusy(thread.state) && !thread.continue_at) return thread;
    visit.hub.agent.stop(thread);
    log(visit, thread, beat(KIND.interrupted, { text: 'You stopped the agent.' }));
    // Clearing both continue fields calls off the planned continuation; with the state alone it
    // would stay due.
    change(visit, thread, { state: 'idle', continue_at: undefined, continue_device: undefined });
    return thread;
  },
  'POST /threads/{id}/switch': (visit) => {
    // What the body leaves out becomes empty instead of keeping its old value, since an account or
    // a model of the former provider need not fit the new one.
    const { provider, account = '', model = '', effort = '' } = visit.body;
    const thread = reachable(visit);
    requireTexts(visit.body, 'provider');
    log(visit, thread, beat(KIND.switched, { text: `Switched to ${[provider, account].filter(Boolean).join(' · ')}` }));
    change(visit, thread, { provider, account, model, effort });
    // Another login has other limits.
    pass(visit, thread, beat('limit_wait', {}));
    return thread;
  },
  'POST /threads/{id}/compact': (visit) => {
    const thread = reachable(visit);
    // Both steps happen within this one request, and the token counts are fixed figures, not
    // measured from the log.
    pass(visit, thread, beat(KIND.compact, { compact: { status: 'running' } }));
    log(
      visit,
      thread,
      beat(KIND.compact, { compact: { status: 'done', trigger: 'manual', pre_tokens: 148_200, post_tokens: 19_700 } }),
    );
    return thread;
  },
};

/** The session, unless its computer is away. */
export function reachable({ company, path }: Pick<MemberVisit, 'company'> & { path: { id: string } }) {
  const thread = threadIn(company, path.id);
  // Both refusals are a 409; the code tells a client whether to restore the session or wait for
  // the computer.
  if (thread.state === 'archived') throw new HubError(409, 'archived', 'Bring the session back first.');
  if (thread.state === 'offline') throw new HubError(409, 'offline', 'The session’s computer is offline.');
  return thread;
}

/**
 * One attachment is enough, and the text may then be empty. Without attachments, or without a
 * body, the text is required.
 */
export function requireMessage(body: ThreadMessageBody | undefined) {
  if (!body?.attachments?.length) requireTexts(body, 'text');
}

/** Before anybody hears of the message, it is in the log and the session is busy. Only then the agent begins. */
export function takeMessage(
  visit: Pick<MemberVisit, 'hub' | 'company' | 'userId'>,
  thread: Thread,
  body: ThreadMessageBody,
) {
  // The turn is named after the number the message will get, so the first message of a new session
  // opens turn-1.
  const data = { ...messageData(visit, body), turn: `turn-${thread.last_seq + 1}` };
  log(visit, thread, beat(KIND.message, data));
  // A busy session keeps its state; a new one, for example, stays at starting. A message also
  // takes back the mark that the session was settled.
  change(visit, thread, { state: isBusy(thread.state) ? thread.state : 'working', settled_at: undefined });
  // Copied before the agent runs, as its work changes the session itself.
  const answer = { ...thread };
  visit.hub.agent.answer(visit, thread, body.text);
  return answer;
}

/**
 * Attachments arrive as ids and are logged with name, type and size, so a reader of the log needs
 * no second lookup. Just these four fields are taken from the file's record.
 */
function messageData({ company, userId }: Visitor, body: ThreadMessageBody) {
  const { text, attachments = [], quotes, elements } = body;
  return {
    text,
    sender_id: userId,
    attachments: attachments.map((attachment) => {
      const { id, name, content_type, size } = byId(company.attachments, attachment, 'file');
      return { id, name, content_type, size };
    }),
    quotes,
    elements,
  };
}

/**
 * A field missing from the body stays untouched, which is why each is tested against undefined and
 * not for truth: false is a real value and clears the time it stands for.
 */
function changedFields(company: Company, thread: Thread, body: ThreadChange, now: Date): Partial<Thread> {
  const { title, unread, pinned, settled, archived, snoozed_until } = body;
  const since = (on: boolean) => (on ? now.toISOString() : undefined);
  // Decides where a session lands when it leaves the archive: idle if its computer is online,
  // offline if not.
  const online = company.machines.some(({ id, online }) => id === thread.machine_id && online);
  // Pinning and unpinning both drop the old pin_order, as a place among the pins means nothing
  // after either. A snooze time that is not in the future clears the snooze.
  return {
    ...(title !== undefined && { title }),
    ...(unread !== undefined && { unread }),
    ...(pinned !== undefined && { pinned_at: since(pinned), pin_order: undefined }),
    ...(settled !== undefined && { settled_at: since(settled) }),
    ...(archived !== undefined && {
      archived_at: since(archived),
      state: archived ? 'archived' : online ? 'idle' : 'offline',
    }),
    ...(snoozed_until !== undefined && {
      snoozed_until: new Date(snoozed_until) > now ? snoozed_until : undefined,
    }),
  };
}

/** A snoozed session comes back unread. */
function wake(thread: Thread, now: Date) {
  // A snooze that ends exactly now counts as over.
  if (thread.snoozed_until === undefined || new Date(thread.snoozed_until) > now) return;
  // Without clearing the time, every later reading of the list would mark the session unread
  // again.
  thread.snoozed_until = undefined;
  thread.unread = true;
}

function brief(event: LogEvent): LogEvent {
  const { output } = event.data;
  // An output of exactly 2000 characters is still sent whole.
  if (typeof output !== 'string' || output.length <= BRIEF_OUTPUT) return event;
  // An output of 5000 characters becomes its first 2000, with output_size 5000 to tell how much
  // there is.
  const cut = { output: output.slice(0, BRIEF_OUTPUT), output_cut: true, output_size: output.length };
  // A new object, because the event belongs to the log. The route for a single event still gives
  // the full output.
  return { ...event, data: { ...event.data, ...cut } };
}
