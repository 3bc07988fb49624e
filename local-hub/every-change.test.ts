// Every change that a person can make, as if they made it in a lift. The hub carries it out, but the answer is lost,
// and the network is gone. When the network is back, the person presses again, or gives up. The hub must have the change
// once, and the phone must show what the hub has.
import fs from 'node:fs';
import path from 'node:path';

import type { QueryKey, UseMutationResult } from '@tanstack/react-query';
import { InfiniteQueryObserver, QueryClientProvider, QueryObserver } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { createElement } from 'react';

import { api, unwrap } from '@/core/hub/client/api';
import type { Recipe } from '@/core/hub/changes/arrival';
import { arrivalAgain } from '@/core/hub/changes/arrival';
import { installHubMiddleware, setConnection } from '@/core/hub/client/connection';
import { pathOf } from '@/core/hub/client/path-of';
import { DEFAULT_HUB } from '@/core/hub/client/settings';
import * as people from '@/core/hub/people/changes';
import { meQuery } from '@/core/hub/people/queries';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import * as projects from '@/core/hub/projects/changes';
import { projectMembersQuery, projectsQuery } from '@/core/hub/projects/queries';
import { createQueryClient, startAfresh } from '@/core/hub/query-client';
import * as threads from '@/core/hub/threads/changes';
import { threadLogQuery } from '@/core/hub/threads/log';
import { threadDiffQuery, threadQuery, threadsQuery } from '@/core/hub/threads/queries';
import * as usage from '@/core/hub/usage/changes';
import { limitWaitQuery, usageLimitsQuery } from '@/core/hub/usage/queries';
import { KIND } from '@/core/session/log/log-event';
import { issueWakesQuery } from '@/data/agent-wakes/queries';
import { useUpgradeWake } from '@/data/agent-wakes/upgrade-wake';
import * as agents from '@/data/agents/changes';
import { customAgentHeartbeatQuery, customAgentQuery } from '@/data/agents/queries';
import * as automations from '@/data/automations/changes';
import { automationQuestionsQuery, digestsQuery } from '@/data/automations/queries';
import * as calendar from '@/data/calendar/changes';
import { addDays, dateOf, localToday } from '@/data/calendar/days';
import { calendarRangeQuery } from '@/data/calendar/queries';
import * as chat from '@/data/chat/changes';
import { channelMembersQuery, channelsQuery, messagesQuery } from '@/data/chat/queries';
import * as chief from '@/data/chief/changes';
import { projectChiefChatQuery } from '@/data/chief/queries';
import * as companies from '@/data/companies/changes';
import { companiesQuery } from '@/data/companies/queries';
import * as devices from '@/data/devices/changes';
import {
  deviceAsksQuery,
  deviceLinksQuery,
  machineTestDevicesQuery,
  testDeviceSharesQuery,
} from '@/data/devices/queries';
import * as issues from '@/data/issues/changes';
import { commentsQuery, issuesQuery, milestonesQuery } from '@/data/issues/queries';
import * as mail from '@/data/mail/changes';
import { mailDraftsQuery, mailThreadsQuery } from '@/data/mail/queries';
import { useChooseModelKey } from '@/data/model-keys/changes';
import { modelKeysQuery } from '@/data/model-keys/queries';
import * as notices from '@/data/notices/changes';
import { noticesQuery } from '@/data/notices/queries';
import { useSavePreferences } from '@/data/preferences/changes';
import { useSaveProfile } from '@/data/profiles/changes';
import * as githubPulls from '@/data/pulls/github/changes';
import { pullActionsQuery } from '@/data/pulls/github/queries';
import * as orvanePulls from '@/data/pulls/orvane/changes';
import { orvanePullQuery, threadOrvanePullsQuery } from '@/data/pulls/orvane/queries';
import * as sessions from '@/data/sessions/changes';
import * as guestLinks from '@/data/sessions/guest-links';
import * as moves from '@/data/sessions/moves';
import { sideChatQuery } from '@/data/sessions/queries';
import * as rewinds from '@/data/sessions/rewinds';
import * as secrets from '@/data/sessions/secrets';
import { useDismissWhatsNew } from '@/data/whats-new/changes';
import { whatsNewQuery } from '@/data/whats-new/queries';
import { useThreadAction } from '@/sessions/home/thread-action';
import * as assist from '@/work/assist/changes';
import { issueAssistQuery, recentIssueAssistsQuery } from '@/data/assists/queries';

import { readDocument } from '@/platform/documents';

import { createHub } from './create-hub';
import type { Hub } from './hub';
import { log as writeLog } from './session-log';
import { inFakeTime } from './testing/clock';
import { connectInProcess } from './testing/in-process';

/**
 * ROWS holds, for the hooks that change something, how to prepare the hub, what to call the hook
 * with and which reads show the result. The first test plays a row through five fates of its
 * request and compares what the hub ends with. The second swaps the signed-in person before the
 * press. The third looks for the change again with a new query client, as after a restart. The
 * last one searches the app's sources in this folder for hooks that the table does not have.
 */
const SRC = path.join(__dirname, '..', 'src');

type Company = Hub['companies'][number];
interface Query {
  /**
   * The tests themselves need no more than the key, to find the data in the cache. The rest of a
   * query's options travels along untyped until show hands it to an observer.
   */
  queryKey: QueryKey;
}

interface Row {
  /**
   * Gives the hook's result, so it is called inside renderHook and may use hooks itself. The data
   * and the variables are any, because they differ from hook to hook and one table holds them all.
   */
  change: () => UseMutationResult<any, Error, any>;
  /** Gives what the change is called with. Whatever must have happened before happens in here. */
  call: (company: Company, hub: Hub) => unknown;
  /** The reads that show the change. Where they follow the live socket, only the hub is asked. */
  live?: boolean;
  /**
   * A function of the client and not a plain list, because the log query of a session can only be
   * made with the client that will read it.
   */
  shows: (client: ReturnType<typeof createQueryClient>) => Query[];
}

/**
 * Makes a row from a fixed value or from a function. A value is wrapped, so that { auto_settle:
 * 'never' } is what the hook receives. A function is taken as the row's call and run with the
 * company and the hub, which means that a function can never itself be the value for the hook.
 */
const row = (change: Row['change'], call: unknown, ...shows: Query[]): Row => ({
  change,
  call: typeof call === 'function' ? (call as Row['call']) : () => call,
  shows: () => shows,
});

/**
 * The session that most rows about sessions act on. Its records are looked up in the company at
 * hand, not kept here, because each play has a hub of its own.
 */
const SESSION = 't-tidewater-13';
const thread = ({ threads: all }: Company) => all.find(({ id }) => id === SESSION)!;
/**
 * The uncommitted diff of that session. It is the read that has to differ after a commit, a push,
 * a sync or a newly opened pull request.
 */
const COPY = threadDiffQuery(SESSION, 'uncommitted');
const log = (company: Company) => company.logs.get(SESSION);
/**
 * A row about the session above. It calls row without any reads, so its own shows must stand after
 * the spread; before it, the empty list would win and nothing would be compared.
 */
const session = (change: Row['change'], call: unknown): Row => ({
  ...row(change, call),
  live: true,
  shows: (client) => [threadQuery(SESSION), threadLogQuery(client, SESSION)],
});
/** Lets the agent ask something, and gives the data of its question. */
const asked = (words: string, kind: string) => (company: Company, hub: Hub) => {
  // The agent's answer must have written its question to the log by the time this returns, as the
  // next line reads it without waiting. The question is needed because its id is made by the hub,
  // and a row can only answer an id that exists there.
  hub.agent.answer({ hub, company }, thread(company), words);
  // The last event of the kind is the one just caused; the sample log may hold older ones. Callers
  // pick the id they need from its data, such as request_id for a permission or ask_id for a move.
  return log(company).findLast((event) => event.kind === kind)!.data as Record<string, string>;
};

const today = localToday();
/**
 * The calendar rows all compare this one range, from today to thirty days on. What they create or
 * move has to fall inside it, which is why the new event, the moved deadline and the requested
 * time off are all set on today.
 */
const days = calendarRangeQuery(dateOf(today).toISOString(), dateOf(addDays(today, 30)).toISOString());
const event = { calendar_id: 'cal-mara', kind: 'event', title: 'Tides', all_day: false, time_zone: 'UTC', rrule: '' };
const hours = { start: `${today}T15:00:00Z`, end: `${today}T16:00:00Z` };
const newEvent = { ...event, ...hours, reminders: [], location: '', description: '', attendee_ids: [] };
const start = {
  machine_id: 'm-mara-laptop',
  project_id: 'harbour',
  scope: 'project',
  worktree: true,
  provider: 'claude',
};
const ASKS = deviceAsksQuery('t-tidewater-8');
const SHARES = testDeviceSharesQuery('m-mara-laptop');
const mails = mailThreadsQuery({ view: 'inbox' });
const messages = messagesQuery('c-harbour');
/**
 * For rows whose result is a message in the harbour channel. They are marked live, so play
 * compares what the hub has but does not ask whether the phone showed it by itself.
 */
const ofMessage = (change: Row['change'], call: unknown): Row => ({ ...row(change, call, messages), live: true });
const PULL = 'pull-harbour-web-231';

const ASSIST = 'assist-fog';
/** A conversation with the issue assistant, which is at work. */
const withAssist = (change: Row['change'], given: unknown): Row => ({
  live: true,
  ...row(
    change,
    ({ assists }: Company) => {
      // The record is made inside the function, so each hub gets objects of its own, and what one
      // play adds to them cannot turn up in the next. It says that the assistant is working, so
      // there is something to stop.
      const record = {
        id: ASSIST,
        project_id: 'harbour',
        state: 'open',
        thread_state: 'working',
        working: true,
        provider: 'claude',
      };
      const empty = { messages: [], created: [], usage: { tokens: 0 } };
      // Put straight into the company, without a request. This happens before the first reads, so
      // the conversation already belongs to the state that the change is measured against. The
      // owner is the member whose phone is played.
      assists.push({ ownerId: 'tidewater-mara', failed: [], record: { ...record, ...empty } });
      return given;
    },
    issueAssistQuery(ASSIST),
    recentIssueAssistsQuery('harbour'),
  ),
});
/**
 * The first message in the channel that Mara wrote herself and not through an agent. The row for
 * deleting passes this function as its call, so the id is looked up in the hub of that play.
 */
const ownMessage = ({ messages: all }: Company) =>
  all.find((one) => one.channel_id === 'c-harbour' && one.author_id === 'tidewater-mara' && !one.author_agent)!.id;

/** Changes that only ask or show something, sign in or out, or have a key of their own against doubling. */
const MAKES_NOTHING = [
  ...[
    'useCheckUpdates',
    'useRefreshLimits',
    'useOlderEvents',
    'useReveal',
    'useRevealVaultPassword',
    'useRevealVaultSecret',
  ],
  ...['useRequestEmailLink', 'useCreatePairingCode', 'useDecideApproval', 'useChangePassword'],
  ...['useMarkModelsSeen', 'useKeepCompanyName'],
  ...['useWriteCommitMessage', 'useSwitchCompany', 'useWithUpdates'],
];

/**
 * The keys carry meaning: the last test looks for hooks by these names, and FORGOTTEN leaves rows
 * out by them. A second case of a hook needs a longer key, as the part of a series has below,
 * while the plain name must stay in the table.
 */
const ROWS: Record<string, Row> = {
  // People and projects
  useUpdateMySettings: row(people.useUpdateMySettings, { auto_settle: 'never' }, meQuery),
  useCreateProject: row(projects.useCreateProject, { name: 'Zeppelin', key: 'ZEP', visibility: 'open' }, projectsQuery),

  useRemoveProjectMember: row(
    projects.useRemoveProjectMember,
    { projectId: 'harbour', userId: 'tidewater-tom' },
    projectMembersQuery('harbour'),
  ),
  useSaveProfile: row(useSaveProfile, { name: 'Mara L.' }, meQuery),
  useSavePreferences: row(() => useSavePreferences(), { appearance: 'dark' }, preferencesQuery),
  useRenameCompany: row(
    () => companies.useRenameCompany(() => {}),
    { id: 'tidewater', name: 'Ebb & Flow' },
    companiesQuery,
  ),
  useDismissWhatsNew: row(useDismissWhatsNew, undefined, whatsNewQuery),
  useChooseModelKey: row(useChooseModelKey, { service: 'claude', key_id: 'key-night' }, modelKeysQuery),
  useResetLimits: row(
    usage.useResetLimits,
    { machine_id: 'm-mara-laptop', provider: 'claude', key: 'once' },
    usageLimitsQuery,
  ),
  useCancelLimitWait: row(
    () => usage.useCancelLimitWait('t-tidewater-21'),
    undefined,
    limitWaitQuery('t-tidewater-21'),
  ),
  useUpdateNotice: row(notices.useUpdateNotice, { id: 'notice-tidewater-mara-1', read: true }, noticesQuery()),

  // Sessions
  useStartThread: row(threads.useStartThread, { ...start, mode: 'auto', text: 'Count the gulls' }, threadsQuery()),
  useSendThreadMessage: session(() => threads.useSendThreadMessage(SESSION), { text: 'Go on' }),
  useSteerThread: session(() => threads.useSteerThread(SESSION), { text: 'Go on' }),
  useAnswerThread: session(
    () => threads.useAnswerThread(SESSION),
    (company: Company, hub: Hub) => ({
      request_id: asked('push it', KIND.permission)(company, hub).request_id,
      allow: true,
    }),
  ),
  useUpdateThread: session(() => threads.useUpdateThread(SESSION), { title: 'Gulls' }),
  useSwitchThread: session(() => threads.useSwitchThread(SESSION), { provider: 'codex', account: '' }),
  useInterruptThread: session(
    () => threads.useInterruptThread(SESSION),
    (company: Company, hub: Hub) => void asked('push it', KIND.permission)(company, hub),
  ),
  useCommitThread: row(() => threads.useCommitThread(SESSION), 'Count the gulls', COPY),
  usePushThread: row(() => threads.usePushThread(SESSION), undefined, COPY),
  useOpenPullRequest: row(() => threads.useOpenPullRequest(SESSION), undefined, COPY),
  useSyncThread: row(() => sessions.useSyncThread(SESSION), undefined, COPY),
  useForkThread: row(
    () => sessions.useForkThread(SESSION),
    (company: Company) => ({ seq: log(company).find(({ kind }) => kind === KIND.message)!.seq }),
    threadsQuery(),
  ),
  useAskSide: row(() => sessions.useAskSide(SESSION), 'Which pump?', sideChatQuery(SESSION)),
  useClearSide: row(
    () => sessions.useClearSide(SESSION),
    async () => {
      // There must be a side chat before it can be cleared. Requests made in a call are out of
      // reach of the faults, which are set up after it has run, so this one is neither lost nor
      // counted. Nothing is returned, because the hook takes no argument.
      await unwrap(api.POST('/threads/{id}/side-chat', { ...pathOf(SESSION), body: { question: 'Which pump?' } }));
    },
    sideChatQuery(SESSION),
  ),
  useCreateShare: row(() => guestLinks.useCreateShare(SESSION), 'day', guestLinks.sessionSharesQuery(SESSION)),
  useMoveToDevice: session(() => moves.useMoveToDevice(SESSION), { machine_id: 'm-bench' }),
  useAnswerSessionMove: session(
    () => moves.useAnswerSessionMove(SESSION),
    (company: Company, hub: Hub) => ({
      askId: asked('move over', KIND.sessionMove)(company, hub).ask_id,
      accept: false,
    }),
  ),
  useRewindThread: session(
    () => rewinds.useRewindThread(SESSION),
    (company: Company) => ({ seq: log(company).findLast(({ kind }) => kind === KIND.message)!.seq, files: false }),
  ),
  useStopThreadTask: session(
    () => sessions.useStopThreadTask(SESSION),
    (company: Company, hub: Hub) => {
      // Writes a running background task into the log, so that the id handed to the hook names a
      // task that can be stopped.
      writeLog({ hub, company }, thread(company), { kind: KIND.background, data: { tasks: [{ id: 'job-1' }] } });
      return 'job-1';
    },
  ),
  useAnswerSecret: session(
    () => secrets.useAnswerSecret(SESSION),
    (company: Company, hub: Hub) => ({
      requestId: asked('a secret', KIND.secretRequest)(company, hub).request_id,
      decline: true,
    }),
  ),
  useAnswerSecretsConsent: session(
    () => secrets.useAnswerSecretsConsent(SESSION),
    (company: Company, hub: Hub) => ({
      consentId: asked('consent', KIND.secretsConsent)(company, hub).consent_id,
      allow: true,
    }),
  ),

  useUndoRewind: session(
    () => rewinds.useUndoRewind(SESSION),
    async (company: Company) => {
      const { seq } = log(company).findLast(({ kind }) => kind === KIND.message)!;
      // A rewind has to stand in the log before it can be undone. It goes back to the newest
      // message and leaves the files alone.
      await unwrap(api.POST('/threads/{id}/rewind', { ...pathOf(SESSION), body: { seq, files: false } }));
      // Read only after the rewind, so this is the number of the newest event by then and not that
      // of the message found above.
      return log(company).at(-1)!.seq;
    },
  ),
  useRevokeShare: row(
    () => guestLinks.useRevokeShare('t-tidewater-14'),
    (company: Company) => company.guestLinks.get('t-tidewater-14')!.find(({ revoked_at }) => !revoked_at)!.id,
    guestLinks.sessionSharesQuery('t-tidewater-14'),
  ),
  useThreadAction: row(useThreadAction, { id: SESSION, body: { archived: true }, done: 'Archived' }, threadsQuery()),

  // Agents, automations and devices
  usePauseCustomAgent: row(() => agents.usePauseCustomAgent('agent-scout'), true, customAgentQuery('agent-scout')),
  useWakeCustomAgent: row(
    () => agents.useWakeCustomAgent('agent-scout'),
    undefined,
    customAgentHeartbeatQuery('agent-scout'),
  ),
  useUpgradeWake: {
    // Each time, the agent starts a session.
    ...row(() => useUpgradeWake({ id: 'wake-5' }), undefined, issueWakesQuery('issue-harb-15'), threadsQuery()),
    live: true,
  },
  useStartProjectChiefChat: row(
    () => chief.useStartProjectChiefChat('harbour'),
    { text: 'Hello' },
    projectChiefChatQuery('harbour'),
  ),
  useNudgeLane: session(() => chief.useNudgeLane('gauge'), SESSION),
  useAnswerQuestion: row(
    automations.useAnswerQuestion,
    { runId: 'run-deps', step: 2, choice: 'Update it' },
    automationQuestionsQuery,
  ),
  useReadDigest: row(automations.useReadDigest, 'run-usage', digestsQuery),
  useDecideDeviceAsk: row(
    () => devices.useDecideDeviceAsk('t-tidewater-8'),
    { machineId: 'm-release', allow: true },
    ASKS,
  ),
  useForgetDeviceAsk: row(() => devices.useForgetDeviceAsk('t-tidewater-8'), 'm-bench', ASKS),
  useSetTestDeviceShare: row(
    () => devices.useSetTestDeviceShare('m-mara-laptop'),
    { device_id: 'emu-9', audience: 'people', people: ['tidewater-tom'], control: false },
    SHARES,
  ),
  useDeleteTestDeviceShare: row(() => devices.useDeleteTestDeviceShare('m-mara-laptop'), 'share-17', SHARES),
  useEndTestDeviceUse: row(
    () => devices.useEndTestDeviceUse('m-mara-laptop'),
    { device: 'sim-17' },
    machineTestDevicesQuery('m-mara-laptop'),
  ),
  useRevokeDeviceLink: row(devices.useRevokeDeviceLink, 'link-1', deviceLinksQuery),

  useAnswerPullAction: session(
    () => githubPulls.useAnswerPullAction(SESSION),
    (company: Company, hub: Hub) => ({
      actionId: asked('merge it', KIND.pullAction)(company, hub).action_id,
      allow: false,
    }),
  ),

  // Issues
  useCreateIssue: row(() => issues.useCreateIssue('harbour'), { title: 'Fog' }, issuesQuery('harbour', {})),
  useUpdateIssue: row(
    () => issues.useUpdateIssue('harbour'),
    { id: 'issue-harb-3', changes: { title: 'Fog' } },
    issuesQuery('harbour', {}),
  ),
  useCreateComment: row(() => issues.useCreateComment('issue-harb-3'), 'Nice', commentsQuery('issue-harb-3')),
  useCreateMilestone: row(() => issues.useCreateMilestone('harbour'), { name: 'Autumn' }, milestonesQuery('harbour')),
  useUpdateMilestone: row(
    () => issues.useUpdateMilestone('harbour'),
    { id: 'ms-spring', changes: { state: 'closed' } },
    milestonesQuery('harbour'),
  ),
  useStartIssueAssist: row(
    assist.useStartIssueAssist,
    { projectId: 'harbour', body: { text: 'Fog', machine_id: 'm-mara-laptop', provider: 'claude' } },
    recentIssueAssistsQuery('harbour'),
  ),

  useSendIssueAssist: withAssist(() => assist.useSendIssueAssist(ASSIST), { text: 'On the chart' }),
  useStopIssueAssist: withAssist(() => assist.useStopIssueAssist(ASSIST), undefined),
  useCreateFromAssist: withAssist(() => assist.useCreateFromAssist(ASSIST, 'harbour'), {
    attach_files: false,
    drafts: [{ key: 'a', title: 'Fog on the chart' }],
  }),
  useDiscardAssist: withAssist(() => assist.useDiscardAssist(ASSIST), false),
  useDiscardAnyAssist: withAssist(assist.useDiscardAnyAssist, ASSIST),
  useCommentOn: row(
    () => assist.useCommentOn(ASSIST),
    { issueId: 'issue-harb-3', body: 'Nice' },
    commentsQuery('issue-harb-3'),
  ),

  // Calendar
  useCreateEvent: row(calendar.useCreateEvent, newEvent, days),
  useUpdateEvent: row(calendar.useUpdateEvent, { id: 'event-3', body: { title: 'Alarms' } }, days),
  'useUpdateEvent for a part of a series': row(
    calendar.useUpdateEvent,
    async () => {
      // The occurrences depend on the day on which the test runs, so the start of the first one is
      // read from the hub and not written down. A query client of its own does this, which leaves
      // the cache of the played phone empty until its views read.
      const { occurrences } = await createQueryClient().fetchQuery(days);
      const { start: first } = occurrences.find(({ event_id }) => event_id === 'event-1')!;
      return { id: 'event-1', body: { title: 'Alarms', scope: 'following', occurrence_start: first } };
    },
    days,
  ),
  useDeleteEvent: row(calendar.useDeleteEvent, { id: 'event-3' }, days),
  useRespondEvent: row(calendar.useRespondEvent, { id: 'event-3', rsvp: 'yes' }, days),
  useQuickAdd: row(calendar.useQuickAdd, { text: 'Cake tomorrow 16:00', zone: 'UTC' }, days),
  useMoveDeadline: row(calendar.useMoveDeadline, { source: 'milestone', id: 'ms-spring', day: today }, days),
  useDecideTimeOff: row(calendar.useDecideTimeOff, { id: 'off-3', decision: 'approve', note: 'Enjoy' }, days),
  useRequestTimeOff: row(calendar.useRequestTimeOff, { kind: 'sick', start: today, end: today, note: '' }, days),

  // Chat
  useCreateMessage: ofMessage(() => chat.useCreateMessage('c-harbour'), { body: 'Soup?' }),
  useUpdateMessage: ofMessage(chat.useUpdateMessage, (company: Company) => ({
    id: ownMessage(company),
    body: 'Better',
  })),
  useDeleteMessage: ofMessage(() => chat.useDeleteMessage('c-harbour'), ownMessage),
  useMarkChannelRead: row(
    chat.useMarkChannelRead,
    { channelId: 'c-general', messageId: 'c-general-9' },
    channelsQuery(),
  ),
  useOpenDirectMessage: row(chat.useOpenDirectMessage, ['tidewater-tom'], channelsQuery()),
  useRemoveChannelMember: row(
    () => chat.useRemoveChannelMember('c-group'),
    'tidewater-jonas',
    channelMembersQuery('c-group'),
  ),
  useRenameChannel: row(() => chat.useRenameChannel('c-group'), 'Neap tides', channelsQuery()),
  useLeaveChannel: row(
    () => chat.useLeaveChannel({ id: 'c-alarms', project_id: 'harbour' }),
    undefined,
    channelsQuery('harbour'),
  ),
  useShareSession: row(() => chat.useShareSession('c-harbour'), { threadId: 't-tidewater-1', shared: false }, messages),
  useReact: ofMessage(() => chat.useReact('c-harbour'), { messageId: 'c-harbour-1', emoji: '👀', on: true }),
  useCreateChannelWith: row(
    chat.useCreateChannelWith,
    { body: { name: 'fog', private: true }, memberIds: ['tidewater-tom'] },
    channelsQuery(),
  ),
  useCreateGroupChat: row(chat.useCreateGroupChat, { user_ids: ['tidewater-tom', 'tidewater-ines'] }, channelsQuery()),
  useAddChannelMember: row(() => chat.useAddChannelMember('c-group'), 'tidewater-tom', channelMembersQuery('c-group')),
  useShareSessionTo: row(chat.useShareSessionTo, { channelId: 'c-harbour', threadId: SESSION, note: '' }, messages),

  // Mail
  useMailAction: row(mail.useMailAction, { id: 'mail-2', action: 'star' }, mails),
  useMailToIssue: row(mail.useMailToIssue, { id: 'mail-1', projectId: 'harbour' }, issuesQuery('harbour', {})),
  useShareMailThread: row(mail.useShareMailThread, { id: 'mail-1', channelId: 'c-harbour' }, messages),
  useCreateDraft: row(mail.useCreateDraft, { kind: 'new', mailbox_id: 'box-mara' }, mailDraftsQuery),

  useUpdateDraft: row(
    mail.useUpdateDraft,
    { id: 'draft-audit', body: { to: [], cc: [], bcc: [], subject: 'Audit', body: 'Hello', mailbox_id: 'box-mara' } },
    mailDraftsQuery,
  ),
  useSendDraft: row(
    mail.useSendDraft,
    { id: 'draft-audit', subject: 'Audit', delay: 10, save: async () => {} },
    mailDraftsQuery,
  ),
  useUndoSend: row(
    mail.useUndoSend,
    async () => {
      // The draft is sent with a delay of ten seconds first, so that there is a sending to take
      // back. The id of the draft is all that the hook needs.
      await unwrap(api.POST('/mail/drafts/{id}/send', { ...pathOf('draft-audit'), body: { delay_seconds: 10 } }));
      return 'draft-audit';
    },
    mailDraftsQuery,
  ),
  useDeleteDraft: row(mail.useDeleteDraft, 'draft-audit', mailDraftsQuery),

  // Pull requests
  useActOnPull: row(() => githubPulls.useActOnPull(PULL), { action: 'comment', body: 'Nice' }, pullActionsQuery(PULL)),
  useOpenOrvanePull: row(
    () => orvanePulls.useOpenOrvanePull(SESSION, ''),
    { title: 'Fog', body: '', base: '' },
    threadOrvanePullsQuery(SESSION),
  ),
  useMergeOrvanePull: row(
    () => orvanePulls.useMergeOrvanePull('orvane-pull-gauge-42'),
    undefined,
    orvanePullQuery('orvane-pull-gauge-42'),
  ),
  useUpdateOrvanePull: row(
    () => orvanePulls.useUpdateOrvanePull('orvane-pull-relay-5'),
    { state: 'closed' },
    orvanePullQuery('orvane-pull-relay-5'),
  ),
  useReadAllNotices: row(notices.useReadAllNotices, undefined, noticesQuery()),
};

/** The data without ids and times, which differ from hub to hub. */
const plain = (data: unknown) =>
  JSON.parse(
    JSON.stringify(data)
      .replace(/[0-9a-f]{8}-?[0-9a-f-]{24,27}/g, '#')
      .replace(/\d{4}-\d\d-\d\dT[\d:.]+Z/g, '@'),
  );

/**
 * A new hub and a new query client each time, so no play sees what another has changed, and all
 * begin with the same sample data. The connection is different: setConnection sets it for the
 * whole app, so the phone made last is the one that is connected.
 */
function phoneOfMara() {
  const hub = createHub();
  // The rows name records of this company, such as t-tidewater-13, so it must be the one that the
  // hub lists first.
  const company = hub.companies[0]!;
  connectInProcess(hub);
  installHubMiddleware();
  const client = createQueryClient();
  setConnection({ hub: DEFAULT_HUB, token: hub.startSession('p-mara').token });
  const wrapper = ({ children }: PropsWithChildren) => createElement(QueryClientProvider, { client }, children);
  return { hub, company, client, wrapper };
}

/**
 * Stands in for the views of a screen. A query with a subscribed observer counts as active, and
 * play refetches active queries only; without these observers nothing would be read again. The
 * result is a list of functions that end the subscriptions, which the caller has to run.
 */
const show = (client: ReturnType<typeof createQueryClient>, queries: Query[]) =>
  queries.map((query) => {
    const options = query as never;
    // A query with pages needs the observer for pages, and getNextPageParam is what tells it
    // apart. The other observer would fetch it as a single piece of data, in a shape that the
    // app's hooks do not expect in the cache.
    const observer =
      'getNextPageParam' in query ? new InfiniteQueryObserver(client, options) : new QueryObserver(client, options);
    return observer.subscribe(() => {});
  });

async function settled(client: ReturnType<typeof createQueryClient>) {
  // Looks again every 5 ms until no query is fetching. A query that waits for its next try still
  // counts as fetching, so failed reads are waited for as well. Changes do not count, and if no
  // read has begun yet, this returns at once.
  while (client.isFetching() > 0) await new Promise((resolve) => setTimeout(resolve, 5));
}

/** Gives what the hub has in the end, and checks that the phone shows the same. */
async function play(
  { change, call, live, shows }: Row,
  how: 'in calm' | 'without an answer' | 'without reaching the hub' | 'in a lift' | 'given up',
) {
  const { hub, company, client, wrapper } = phoneOfMara();
  // Comes before the first reads, so that whatever the row prepares is part of atFirst and is not
  // mistaken for an effect of the change.
  const given = await call(company, hub);
  const onShow = shows(client);
  const leave = show(client, [meQuery, ...onShow]);
  const rest = () => settled(client);
  await rest();
  // Takes the data of the row's own reads from the cache, not that of meQuery, unless the row
  // names it. Missing data becomes null, since JSON.stringify gives no text for undefined and
  // plain could not work on that.
  const shown = () => onShow.map(({ queryKey }) => plain(client.getQueryData(queryKey) ?? null));
  const atFirst = shown();

  const { result, unmount } = renderHook(change, { wrapper });
  // Turns both ends into a value: undefined when the change went well, the error's message when it
  // failed. So a failed press does not end the play, and the tests can read the outcome.
  const press = () =>
    act(() =>
      result.current.mutateAsync(given).then(
        () => undefined,
        ({ message }: Error) => message,
      ),
    );
  if (how === 'without an answer' || how === 'without reaching the hub') {
    // A list of one fault, for the first request that is no GET. With shift, that request takes it
    // and the list is empty, so the app's next try finds undefined and goes through. Losing the
    // answer means that the hub has carried the change out; losing the request means that it has
    // not.
    const faults = [{ lose: how === 'without an answer' ? ('answer' as const) : ('request' as const) }];
    hub.faults.follow((request) => (request.startsWith('GET') ? undefined : faults.shift()));
  } else if (how !== 'in calm') {
    let away = false;
    // Say the app sends a POST and then a GET. At the POST, away is still false, becomes true, and
    // only the answer is lost, so the hub has the change. The GET then finds away true and does
    // not reach the hub, and neither does anything after it. Reads before the first change pass
    // untouched.
    hub.faults.follow((request) => {
      if (away) return { lose: 'request' };
      away = !request.startsWith('GET');
      return away ? { lose: 'answer' } : undefined;
    });
    // The press whose answer is lost. Its outcome is dropped, because the rows are judged by what
    // happens once the network is back, which is what clearing the faults stands for.
    await press();
    hub.faults.clear();
  }
  // Reads that failed are tried again by themselves.
  const outcome = await (how === 'given up'
    ? act(() => client.refetchQueries({ type: 'active', stale: true }))
    : press());
  await rest();
  // What the phone shows by itself, through the updates and reads that the change has set off. It
  // must be taken before the forced reads below, which would hide a view that was left out of
  // date.
  const before = shown();
  for (const { queryKey } of onShow) client.getQueryCache().find({ queryKey })?.invalidate();
  // Reads everything on show from the hub again, so that there holds the hub's own state and not
  // what the cache had kept. Marking the queries in the line above does not fetch anything yet.
  await client.refetchQueries({ type: 'active' });
  const there = shown();
  if (!live) expect(before).toEqual(there);
  unmount();
  leave.forEach((stop) => stop());
  client.clear();
  return { outcome, atFirst, there };
}

// The app waits before it tries again.
test.each(Object.entries(ROWS))('%s', (_name, each) =>
  inFakeTime(async () => {
    const calm = await play(each, 'in calm');
    expect(calm.outcome).toBeUndefined();
    // Checks the row itself. If the calm play changed nothing that its reads can show, the
    // comparisons below would also hold for a hook that does nothing at all.
    expect(calm.there).not.toEqual(calm.atFirst);
    const unheard = await play(each, 'without an answer');
    // Only the first answer is lost here, so the press has to end well by itself, through the
    // app's own next try.
    expect(unheard.outcome).toBeUndefined();
    // Nobody is told that something is done which the hub has never heard of.
    const unsent = await play(each, 'without reaching the hub');
    // Two endings are right. Either the app tried again and reports success, and then the hub has
    // what it has in calm, or it reports an error, and then the hub is as it was. Hubs of
    // different plays can be compared because plain takes out ids and times.
    expect(unsent.there).toEqual(unsent.outcome === undefined ? calm.there : calm.atFirst);
    // The change was pressed twice, and the hub had carried out the first press already. With
    // useCreateComment, calm leaves one new comment "Nice"; a press that counted twice would leave
    // two, and the states would differ.
    expect((await play(each, 'in a lift')).there).toEqual(calm.there);
    // Nothing is compared here, because the check lies in play: after giving up, the phone must
    // show what the hub has, except in live rows.
    await play(each, 'given up');
  }),
);

// A screen may outlive a change of account. The hook is rendered while Mara is signed in, Ines
// then takes over the connection, and a press on the old screen must not act in her name.
test.each(Object.entries(ROWS))('%s belongs to whoever was shown when its screen was made', async (_name, each) => {
  const { hub, company, client, wrapper } = phoneOfMara();
  await client.fetchQuery(meQuery);
  const given = await each.call(company, hub);
  const { result, unmount } = renderHook(each.change, { wrapper });
  const asked: string[] = [];
  // Notes each request that is no GET and lets it through. The void is needed because push gives a
  // number, while the handler has to answer undefined for no fault. The row's call has run
  // already, so its own requests are not in the list.
  hub.faults.follow((request) => void (request.startsWith('GET') || asked.push(request)));

  setConnection({ hub: DEFAULT_HUB, token: hub.startSession('p-ines').token });
  // Follows the new connection, so that the reads after it are made as Ines, and meQuery is
  // fetched again before the press.
  startAfresh(client);
  await client.fetchQuery(meQuery);
  // The code is one that the app gives, not the hub, whose own refusal would be wrong_account. The
  // empty list below shows the same: the change is turned down before any request leaves the
  // phone.
  await act(() => expect(result.current.mutateAsync(given)).rejects.toMatchObject({ code: 'elsewhere' }));
  expect(asked).toEqual([]);
  unmount();
  client.clear();
});

/** They settle something, or leave no words in a box: when the app ends before the answer, it forgets them. */
const FORGOTTEN = [
  ...['useAnswerPullAction', 'useAnswerQuestion', 'useAnswerSecret', 'useAnswerSecretsConsent', 'useAnswerSessionMove'],
  ...['useAnswerThread', 'useCreateDraft', 'useCreateShare', 'useDecideDeviceAsk', 'useDecideTimeOff'],
  ...['useDismissWhatsNew', 'useEndTestDeviceUse', 'useInterruptThread', 'useLeaveChannel', 'useMailAction'],
  ...['useMergeOrvanePull', 'useMoveToDevice', 'useNudgeLane', 'useOpenDirectMessage', 'useOpenPullRequest'],
  ...['usePushThread', 'useReact', 'useReadAllNotices', 'useReadDigest', 'useResetLimits', 'useRewindThread'],
  ...['useStopIssueAssist', 'useStopThreadTask', 'useSwitchThread', 'useSyncThread', 'useUndoRewind', 'useUndoSend'],
  ...['useUpgradeWake', 'useWakeCustomAgent'],
];

// When a change is sent, the app may keep a note of it in a document, from which a later run can
// find out whether it arrived. Rows in FORGOTTEN are left out, as no such note is asked of them.
test.each(Object.entries(ROWS).filter(([name]) => !FORGOTTEN.includes(name)))(
  '%s is found by the next run, when the app has ended before the answer',
  async (_name, each) => {
    const { hub, company, client, wrapper } = phoneOfMara();
    await client.fetchQuery(meQuery);
    const given = await each.call(company, hub);
    const leave = show(client, each.shows(client));
    await settled(client);
    const { result, unmount } = renderHook(each.change, { wrapper });
    let post: { recipe: Recipe; before: unknown } | undefined;
    let asked = '';
    // Looks into the document at the moment when the first changing request goes out, which is
    // what would be left on the phone if the app ended right then. Later requests are ignored, and
    // no fault is returned, so the change itself is carried out on the hub.
    hub.faults.follow((request) => {
      if (asked || request.startsWith('GET')) return;
      asked = request;
      // Without a document, or without posts in it, post stays undefined. That is allowed for some
      // requests, as the last line of the test decides.
      post = JSON.parse(readDocument('orvane-posts.json') ?? '{}').posts?.[0];
    });
    await act(() => result.current.mutateAsync(given));
    unmount();
    leave.forEach((stop) => stop());

    // The new client is the next run of the app: it has none of the old cache, only the note and
    // the hub. It learns who is signed in first, as the phone did before its change.
    const next = createQueryClient();
    await next.fetchQuery(meQuery);
    // The recipe tells which search to make, and before is what had been noted ahead of the
    // request, for the search to compare with. The hub has the change by now, so the search has to
    // come up with something.
    const found = post && (await arrivalAgain(next, post.recipe)!.find(post.before));
    // A POST has to leave a note: without one, found is undefined and the test fails. A PUT, PATCH
    // or DELETE may go without, but if it did leave a note, the change must be found as well.
    if (post || asked.startsWith('POST')) expect(found).not.toBeUndefined();
  },
);

test('no change is missing here', () => {
  const files = fs.readdirSync(SRC, { recursive: true, encoding: 'utf8' });
  // Reads the sources whose path fits, without tests and without what lies in a folder called
  // manage or web-page. Hooks that are used only there are therefore not asked for.
  const read = (kind: RegExp) =>
    files
      .filter((file) => kind.test(file) && !/\.test\.|\/(manage|web-page)\//.test(file))
      .map((file) => fs.readFileSync(path.join(SRC, file), 'utf8'));
  // A change that a view made by itself would have no name to look for.
  expect(read(/\.tsx$/).filter((text) => /\b(use\w*Change|api\.(POST|PUT|PATCH|DELETE))\(/.test(text))).toEqual([]);

  const sources = read(/\.tsx?$/);
  // A hook for changes is made with another such hook, which may get its requests as an argument.
  const made = sources
    .filter((text) => /\buse(\w*Change|OwnMutation|Message|Reveal)\(/.test(text))
    .flatMap((text) =>
      [...text.matchAll(/^export (?:const|function) (use\w+)/gm)].map(([, name = '']) => ({ name, text })),
    );
  // A hook counts as used when another file calls it, as in useReact(, or passes it as the last
  // argument, as in useReact). An import alone does not match, and neither does a use in the file
  // that exports it.
  const inUse = made.filter(({ name, text }) =>
    sources.some((other) => other !== text && new RegExp(`\\b${name}\\(|\\b${name}\\b,?\\s*\\)`).test(other)),
  );
  // Names that end in Change or OwnMutation are dropped, as these are the hooks that others are
  // built with. Any other name must be a key of ROWS or stand in MAKES_NOTHING, so a new hook for
  // changes fails this test, by name, until somebody has decided which of the two it belongs to.
  const missing = inUse
    .map(({ name }) => name)
    .filter((name) => !/(Change|OwnMutation)$/.test(name) && !(name in ROWS) && !MAKES_NOTHING.includes(name));
  expect(missing).toEqual([]);
});
