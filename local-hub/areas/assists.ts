/*
 * Holds the conversations in which an assistant proposes issues, from the first message to the
 * saved issues. A message goes through hear, which records it and sets the moment when the answer
 * falls due; assistOf, used by the calls on a single conversation, writes that answer once the
 * moment has passed. Drafts sent for saving go one by one through the issue area's own create
 * call. The state lives in company.assists, where answerAt tells whether a turn is pending.
 */
import type { IssueRecord } from '@/data/issues/records';
import { conversationFiles } from '@/work/assist/message-text';
import type { AssistCreateBody, AssistCreateResult, AssistMessageBody } from '@/data/assists/records';

import { answerTo, takesItsTime } from '../assistant';
import type { MemberCalls, MemberVisit } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import type { HubAssist } from '../sample/assists';
import { issueCalls } from './issues';
import { openProject } from './projects';

type Visitor = Pick<MemberVisit, 'hub' | 'company' | 'userId'>;

/** How long a turn takes, in the streamed words of an agent. */
const TURN_WORDS = 60;

/** The assistant has no timers: an answer whose time has come is written when somebody looks. */
function assistOf({ hub, company, userId }: Visitor, id: string) {
  // The owner is part of the search, so somebody else's conversation fails just as an unknown id
  // does.
  const assist = find(company.assists, ({ record, ownerId }) => record.id === id && ownerId === userId, 'conversation');
  // A missing answerAt becomes Infinity, which no clock reaches, so a conversation at rest passes
  // the next test untouched.
  const { record, answerAt = Infinity } = assist;
  if (hub.now().getTime() >= answerAt) {
    const { text, proposal } = answerTo(company, record);
    record.messages.push({ seq: record.messages.length + 1, role: 'assistant', text });
    // The cost is worked out from the running total: the first answer gives 4200 tokens and 0.042
    // dollars, the second 8400 and 0.084.
    const tokens = record.usage.tokens + 4200;
    Object.assign(record, {
      proposal,
      proposals: (record.proposals ?? 0) + 1,
      usage: { tokens, cost_usd: tokens / 100_000 },
    });
    // Clears answerAt, without which every later look would write the same answer again.
    rest(assist);
  }
  return assist;
}

function openAssist(visit: Visitor, id: string) {
  // Going through assistOf first means that an answer already due is written before the person's
  // next message is added.
  const assist = assistOf(visit, id);
  if (assist.record.state !== 'open') throw new HubError(409, 'closed', 'This conversation is closed.');
  return assist;
}

function rest(assist: HubAssist) {
  assist.answerAt = undefined;
  Object.assign(assist.record, { working: false, thread_state: 'idle', activity: undefined });
}

function hear({ hub, company }: Visitor, assist: HubAssist, body: AssistMessageBody) {
  requireTexts(body, 'text');
  const { record } = assist;
  // The files are looked up before anything is written to the record. The content is left out, so
  // a message carries only the facts about a file.
  const attachments = body.attachments?.map((wanted) => {
    const { content: _, ...file } = byId(company.attachments, wanted, 'file');
    return file;
  });
  record.messages.push({ seq: record.messages.length + 1, role: 'person', text: body.text, attachments });
  Object.assign(record, { working: true, thread_state: 'working', activity: 'Reading the open issues' });
  // With a pace of 50, the answer is due 60 * 50 = 3000 ms from now. Infinity keeps the turn
  // working until it is stopped or another message comes. A message sent during a turn overwrites
  // the moment, so one answer then serves both.
  assist.answerAt = takesItsTime(body.text) ? Infinity : hub.now().getTime() + TURN_WORDS * hub.agent.pace;
  return record;
}

function create(
  visit: MemberVisit<'POST /issue-assists/{id}/issues'>,
  assist: HubAssist,
  { key, ...fields }: AssistCreateBody['drafts'][number],
): AssistCreateResult {
  // A title with “flaky” fails once per draft key and conversation; the key is then in failed, and
  // a second try goes through.
  if (/flaky/i.test(fields.title) && !assist.failed.includes(key)) {
    assist.failed.push(key);
    return { key, error: 'The issue could not be saved. Try again.' };
  }
  try {
    const path = { id: assist.record.project_id };
    // The issue area reads the project from path.id, so the conversation's id in the path is
    // replaced by that of its project.
    const { id, ref } = issueCalls['POST /projects/{id}/issues']?.({ ...visit, path, body: fields }) as IssueRecord;
    const files = visit.body.attach_files ? conversationFiles(assist.record) : [];
    const videos = files.filter(({ content_type }) => content_type.startsWith('video/'));
    visit.company.issueFiles[id] = files.filter((file) => !videos.includes(file)).map((file) => file.id);
    assist.record.created.push({ ref });
    return {
      key,
      issue: { id, ref },
      files_left_off: videos.map(({ name }) => ({ name, why: 'An issue takes no videos.' })),
    };
  } catch (error) {
    // A refusal becomes the result of this one draft, so the drafts after it are still tried.
    // Other errors end the whole call.
    if (error instanceof HubError) return { key, error: error.message };
    throw error;
  }
}

/**
 * Without a project_id in the query, the list compares each project_id with itself, and so keeps
 * them all.
 */
export const assistCalls: MemberCalls = {
  'GET /issue-assists': ({ company, userId, query }) => ({
    assists: company.assists
      .filter(({ ownerId, record }) => ownerId === userId && record.state === 'open')
      .map(({ record }) => record)
      .filter(({ project_id }) => project_id === (query.get('project_id') ?? project_id)),
  }),

  'POST /projects/{id}/issue-assists': (visit) => {
    const { company, body, person, userId } = visit;
    const project = openProject(visit, visit.path.id);
    requireTexts(body, 'machine_id', 'provider');
    const machine = find(
      company.machines,
      ({ id, ownerId }) => id === body.machine_id && ownerId === person.id,
      'computer of yours',
    );
    if (!machine.online) throw new HubError(409, 'offline', `${machine.name} is offline.`);
    const assist: HubAssist = {
      ownerId: userId,
      failed: [],
      record: {
        id: crypto.randomUUID(),
        project_id: project.id,
        state: 'open',
        thread_state: 'starting',
        working: false,
        provider: body.provider,
        model: body.model,
        messages: [],
        created: [],
        usage: { tokens: 0 },
      },
    };
    // Runs before the conversation is stored, so a message that is refused leaves no empty
    // conversation behind.
    const record = hear(visit, assist, body);
    company.assists.unshift(assist);
    return record;
  },

  'GET /issue-assists/{id}': (visit) => assistOf(visit, visit.path.id).record,

  'POST /issue-assists/{id}/messages': (visit) => hear(visit, openAssist(visit, visit.path.id), visit.body),

  'POST /issue-assists/{id}/stop': (visit) => {
    // An answer that is already due still gets written here; stopping only drops one that is yet
    // to come.
    const assist = assistOf(visit, visit.path.id);
    rest(assist);
    return assist.record;
  },

  'POST /issue-assists/{id}/issues': (visit) => {
    const assist = openAssist(visit, visit.path.id);
    // An empty list must not get past here: every is true for no results, and the conversation
    // would close with nothing saved.
    if (!visit.body?.drafts?.length) throw new HubError(422, 'missing_field', 'The field “drafts” is missing.');
    const results = visit.body.drafts.map((draft) => create(visit, assist, draft));
    // One failed draft keeps the conversation open for another try. Only the drafts of this call
    // count: if one of three fails, sending that one again closes it.
    if (results.every(({ issue }) => issue)) assist.record.state = 'created';
    return { results };
  },

  'DELETE /issue-assists/{id}': (visit) => {
    const { company } = visit;
    company.assists.splice(company.assists.indexOf(assistOf(visit, visit.path.id)), 1);
  },
};
