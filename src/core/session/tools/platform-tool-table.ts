// The platform's own tools, and the words in which a call of each is told.
import type { WireRecord } from '@/lib/wire-data';

import type { ToolClause, ToolRow } from './platform-tool-row';
import {
  act,
  actOn,
  actOnOne,
  bySession,
  channelRef,
  channelTarget,
  field,
  firstOf,
  formsOf,
  inProject,
  joined,
  list,
  listOf,
  namedBy,
  onDevice,
  onIssue,
  onPull,
  onSession,
  orvanePullTarget,
  pullNumberOf,
  pullRef,
  pullTarget,
  quotedLine,
  sessionRef,
  shortLine,
  things,
  times,
  titledLine,
} from './platform-tool-row';

/**
 * A row as it is written in the table. The builders return clauses without a key, and the export
 * at the end fills in the tool's own name, so readers of the finished table find a key on each
 * clause. Write a key here just where calls of different tools should be told in one phrase.
 */
interface Row extends Omit<ToolRow, 'clause'> {
  /** Without a key it has the tool's own. Several tools may share a phrase. */
  clause: Omit<ToolClause, 'key'> & { key?: string };
}

/**
 * Shared by the rows that rename, organize and configure a session, so that their calls add up
 * under one key. Sessions are counted by id: renaming and then configuring the same session is one
 * session tidied, not two. The key is not the name of a tool in the table, so no other row falls
 * into this phrase by default.
 */
const TIDIED = { key: 'session_manage', ...things('tidied', 'session', bySession) };
/**
 * Shared by making and deleting an automation. It has no `counts`, so every call counts: one made
 * and one deleted are told as two changed.
 */
const CHANGED_AUTOMATION = { key: 'automation', ...things('changed', 'automation') };
/**
 * Gives neither a ref nor `counts`: the id is shown as the target, and two runs of the same
 * automation count as two.
 */
const onAutomation = actOn('automation', 'an', field('id'));
/**
 * Counts calls, not environments. The row for setting up replaces the clause to count each
 * environment once.
 */
const onEnvironment = actOn('environment', 'an', field('environment'));
/**
 * Unlike `onPull`, this reads `number` and not `ref`, and takes it only when it is a real number:
 * 12 becomes "!12", while the text "12" gives an empty target. It passes no ref, so these rows
 * point to nothing.
 */
const onOrvanePull = actOn('pull request', 'a', orvanePullTarget, { counts: orvanePullTarget });
/**
 * An empty query stays empty instead of becoming a pair of quotes. `joined` and `firstOf` rely on
 * that to skip it.
 */
const queried = field('query', quotedLine);
/**
 * Empty without a title, like `queried`, so a row can fall back to another field or leave it out.
 */
const titled = field('title', titledLine);
/**
 * The last reader is a constant, so this is never empty and can stand inside a sentence. Clauses
 * that count devices read the plain field instead, since the fallback words name no particular
 * device.
 */
const otherDevice = firstOf(field('device'), () => 'another device');
const linkedDevice = firstOf(field('device'), () => 'a linked device');
/**
 * Port "3000" with device "studio" gives "3000 of studio"; without a device it gives "3000 of a
 * linked device".
 */
const portOfDevice = (input: WireRecord) => `${field('port')(input)} of ${linkedDevice(input)}`;
/**
 * True just for a reply that names no channel, neither by name nor by id. A reply with channel
 * "general" is told as a post in #general, because the channel says more. When this is true the
 * target is empty as well, so the sentence must be complete without one.
 */
const repliesInThread = (input: WireRecord) => field('reply_to')(input) !== '' && channelTarget(input) === '';

/**
 * The project is the target, in capitals. The request can't rely on a target to follow, so it says
 * "a project's brief" and has to come after the spread to replace the one from `act`.
 */
const onBrief = (verb: string) => ({
  ...actOn('project brief', 'the', inProject)(verb),
  ask: `${verb} a project's brief`,
});

/**
 * The verb may have several words: "look at" gives "Looked at the frame" and the chip "Looking at
 * a frame". The clause from `act` would say how many times the act was done, so it is replaced by
 * one that says how many frames. Without `counts`, two changes to the same frame count as two.
 */
const onFrame = (verb: string) => ({
  ...act(verb, 'the frame', 'a frame'),
  ask: `${verb} a frame`,
  clause: things(formsOf(verb).did, 'frame'),
  target: field('frame'),
});

/**
 * The sentence ends in "on" and needs the target after it: "Pressed a key on", then "phone on
 * desk" for device "phone" and computer "desk". If one of the two is empty, the other stands
 * alone. The chip and the clause drop the "on", since no target follows them: "Pressing a key",
 * "pressed a key 2 times".
 */
const atDevice = (verb: string, what: string) => ({
  ...act(verb, `${what} on`, what),
  ask: `${verb} ${what} on a device`,
  target: onDevice,
});

/**
 * Puts the device into the sentence, because the target of these rows is the command or the path.
 * For the verb "run" and device "studio" the sentence is "Ran on studio:", and the colon leads to
 * the target. A row that spreads this must add its own clause, as none is returned here. The chip
 * is plain text that can't read the input, so it says "a linked device".
 */
function onLinkedDevice(verb: string, what: string) {
  const { did, doing } = act(verb);
  return {
    did: (input: WireRecord) => `${did} on ${linkedDevice(input)}:`,
    doing: (input: WireRecord) => `${doing} on ${linkedDevice(input)}:`,
    ask: `${verb} ${what} on a linked device`,
    chip: `${doing} on a linked device`,
  };
}

/**
 * One row for each tool, by the tool's name. Most rows spread a builder and then replace single
 * properties. The order matters: a property written before the spread would be overwritten by it.
 * A verb goes through `formsOf`, so one that doesn't take "ed" and "ing" needs an entry in
 * `VERB_FORMS`: without its entry, "send" would give "sended". Where a row has a target, `did` and
 * `doing` are worded so that it can follow them.
 */
const ROWS: Record<string, Row> = {
  // Sessions
  sessions: { icon: 'messages', ...list('sessions', 'through'), target: queried },
  session_read: { icon: 'messages', ...onSession('read') },
  session_send: { icon: 'send', ...onSession('send to'), body: field('text') },
  session_search: { icon: 'search', ...act('search', 'sessions for', 'sessions'), target: queried },
  session_start: {
    icon: 'compose',
    ...actOnOne('start', 'a', 'session'),
    target: firstOf(titled, field('text', titledLine)),
    body: field('text'),
  },
  session_fork: { icon: 'branch', ...onSession('fork'), chip: 'Forking a session', body: field('text') },
  session_handoff: {
    icon: 'machine',
    // The device is part of the sentence, so the row has no target: "Asked to move this session to
    // studio", or "to another device" when none is given.
    did: (input) => `Asked to move this session to ${otherDevice(input)}`,
    doing: (input) => `Asking to move this session to ${otherDevice(input)}`,
    ask: 'move this session to another device',
    chip: 'Asking to move the session',
    clause: things('asked to move to', 'device', field('device')),
  },
  session_move: {
    icon: 'machine',
    // Here the sentence names the device and the target names the session that moves. The clause
    // counts devices, so three lanes moved to the same device count as one.
    did: (input) => `Moved a lane to ${otherDevice(input)}`,
    doing: (input) => `Moving a lane to ${otherDevice(input)}`,
    ask: 'move a lane to another device',
    chip: 'Moving a lane',
    clause: things('moved to', 'device', field('device')),
    target: field('id'),
    ref: sessionRef,
  },
  session_wait: { icon: 'messages', ...onSession('wait for') },
  session_interrupt: { icon: 'stop', ...onSession('stop', 'the turn of session') },
  session_answer: { icon: 'reply', ...onSession('answer'), body: field('answer') },
  session_rename: { icon: 'pencil', ...onSession('rename'), chip: 'Renaming a session', clause: TIDIED },
  session_organize: { icon: 'pin', ...onSession('organize'), chip: 'Organizing a session', clause: TIDIED },
  session_configure: { icon: 'settings', ...onSession('change', 'the settings of session'), clause: TIDIED },
  session_worktree: {
    icon: 'branch',
    ...act('move', 'to a new worktree'),
    clause: times('moved to a worktree'),
    target: field('branch'),
  },
  session_capabilities: { icon: 'machine', ...act('check', 'devices and agents') },

  // Chat and project briefs
  list_channels: { icon: 'hash', ...list('channels'), target: inProject },
  read_channel: {
    icon: 'hash',
    ...act('read', '', 'a channel'),
    ask: 'read the channel',
    clause: things('read', 'channel', namedBy('/', 'project', 'channel', 'channel_id')),
    target: channelTarget,
    ref: channelRef,
  },
  read_thread: { icon: 'messages', ...actOnOne('read', 'a', 'chat thread', field('message_id')) },
  read_shared_session: {
    icon: 'messages',
    ...act('read', 'a session shared in chat', 'a shared session'),
    clause: things('read', 'shared session', field('session_id')),
  },
  search_messages: { icon: 'search', ...act('search', 'chat for', 'chat'), target: queried },
  post_message: {
    icon: 'chat',
    // "Posted in" needs the channel after it, while the words for a reply are complete, because
    // their target is empty. A call with both `reply_to` and a channel takes the first form.
    did: (input) => (repliesInThread(input) ? 'Replied in a chat thread' : 'Posted in'),
    // Makes the same choice as `did`, so that a call keeps its meaning when it ends. The chip and
    // the clause don't tell replies from posts.
    doing: (input) => (repliesInThread(input) ? 'Replying in a chat thread' : 'Posting in'),
    ask: 'post in chat',
    chip: 'Posting in chat',
    clause: things('posted', 'message'),
    target: channelTarget,
    ref: channelRef,
    body: field('body'),
  },
  dm_agent: {
    icon: 'chat',
    ...act('message', '', 'an agent'),
    ask: 'message another agent',
    clause: things('messaged', 'agent'),
    target: field('agent'),
    body: field('body'),
  },
  ask_chief: {
    icon: 'chat',
    ...act('ask', 'Chief of', 'the Project Chief'),
    ask: "ask a project's Chief",
    clause: things('asked', 'Chief'),
    target: inProject,
    body: field('question'),
  },
  ask_designer: {
    icon: 'chat',
    ...act('ask', 'Designer of', "the project's Designer"),
    ask: "ask a project's Designer for a design",
    clause: things('asked', 'Designer'),
    target: inProject,
    body: field('request'),
  },
  project_brief_read: { icon: 'layers', ...onBrief('read') },
  project_brief_update: { icon: 'edit', ...onBrief('update') },
  edit_message: {
    icon: 'edit',
    ...act('edit', 'a chat message'),
    clause: things('edited', 'message'),
    body: field('body'),
  },
  delete_message: { icon: 'trash', ...act('delete', 'a chat message'), clause: things('deleted', 'message') },

  // Workspace
  whoami: { icon: 'user', ...act('check', 'who it acts as') },
  list_projects: { icon: 'box', ...list('projects') },
  list_members: { icon: 'users', ...list('people') },

  // Issues and milestones
  list_issues: { icon: 'issues', ...listOf('issues', 'through'), target: joined(' ', inProject, queried) },
  my_issues: { icon: 'issues', ...act('list', 'its own issues'), chip: 'Looking at its issues' },
  get_issue: { icon: 'issues', ...onIssue('read') },
  list_milestones: { icon: 'milestone', ...listOf('milestones'), target: inProject },
  what_changed: { icon: 'refresh', ...act('check', 'what changed'), target: inProject },
  create_issue: {
    icon: 'plus',
    ...actOnOne('create', 'an', 'issue'),
    target: joined(' ', inProject, titled),
    body: field('description'),
  },
  update_issue: { icon: 'edit', ...onIssue('update') },
  add_comment: { icon: 'reply', ...onIssue('comment on'), body: field('body') },
  milestone_save: {
    icon: 'issues',
    ...act('save', 'milestone', 'a milestone'),
    clause: things('saved', 'milestone', field('name')),
    target: joined(' · ', inProject, firstOf(field('rename'), field('name'))),
  },

  // Deployments
  deploy: { icon: 'play', ...act('deploy'), target: field('environment') },
  deployments: { icon: 'gauge', ...act('look', 'at deployments') },
  app_logs: {
    icon: 'gauge',
    ...act('read', 'the app logs of', 'app logs'),
    target: joined(' · ', field('environment'), field('service')),
  },
  deploy_files: { icon: 'gauge', ...act('look', 'for what to deploy in', 'for what to deploy'), target: field('repo') },
  deploy_setup: {
    icon: 'gauge',
    ...onEnvironment('set up'),
    clause: things('set up', 'environment', field('environment')),
  },
  deploy_remove: { icon: 'gauge', ...onEnvironment('remove') },
  deploy_var: {
    icon: 'gauge',
    ...act('set', 'a variable of', 'a variable'),
    clause: things('set', 'variable', namedBy('/', 'environment', 'name')),
    target: joined(' · ', field('environment'), field('name')),
  },
  rollback: { icon: 'play', ...act('roll', 'back'), target: field('environment') },
  deploy_log: { icon: 'gauge', ...act('read', 'the deploy log of', 'a deploy log'), target: field('environment') },

  // Project memory and code map
  recall: {
    icon: 'book',
    // "About" leads to the quoted query: Recalled project memory about "login". When just an id is
    // given, the target is that id and the word is left out. The field is trimmed, so a query of
    // spaces counts as none, both here and in the target.
    did: (input) => (field('query')(input) ? 'Recalled project memory about' : 'Recalled project memory'),
    // Must test the same field as `did`, or the "about" would come and go between the two forms.
    doing: (input) => (field('query')(input) ? 'Recalling project memory about' : 'Recalling project memory'),
    ask: 'recall project memory',
    chip: 'Recalling project memory',
    clause: times('recalled project memory'),
    target: firstOf(queried, field('id')),
  },
  remember: {
    icon: 'book',
    ...act('remember'),
    chip: 'Saving to project memory',
    clause: things('remembered', 'thing'),
    target: titled,
    body: field('body'),
  },
  decisions: { icon: 'book', ...act('read', 'recent decisions') },
  forget: {
    icon: 'trash',
    ...act('retire', 'a memory'),
    clause: things('retired', 'memory', undefined, 'memories'),
    target: field('id'),
  },
  where: { icon: 'graph', ...act('search', 'the code map for', 'the code map'), target: queried },
  file_info: {
    icon: 'file',
    ...act('look', 'up', 'up a file in the code map'),
    clause: things('looked up', 'file', namedBy('/', 'repo', 'path')),
    target: field('path'),
  },
  describe_file: {
    icon: 'pencil',
    ...act('describe', '', 'a file for the code map'),
    clause: things('described', 'file', namedBy('/', 'repo', 'path')),
    target: field('path'),
    body: field('summary'),
  },

  // Repositories
  repo_add: {
    icon: 'fork',
    ...act('add', 'a repository'),
    clause: things('added', 'repository', undefined, 'repositories'),
    target: firstOf(field('repo'), field('new'), field('url')),
  },
  repo_remove: {
    icon: 'fork',
    ...act('take', 'out repository', 'out a repository'),
    clause: things('took out', 'repository', undefined, 'repositories'),
    target: field('repo'),
  },
  repo_base: {
    icon: 'branch',
    ...act('set', 'the base branch of', 'a base branch'),
    target: joined(' → ', field('repo'), field('branch')),
  },
  chief_worktree: { icon: 'branch', ...act('make', 'a job worktree from', 'a job worktree'), target: field('base') },
  repo_list: { icon: 'fork', ...list('repositories', 'through') },
  repo_branches: { icon: 'branch', ...listOf('branches'), target: field('repo') },
  repo_compare: {
    icon: 'diff',
    ...act('compare', '', 'branches'),
    // Repo "web", base "main" and head "fix" give "web main…fix". Without a repo the text would
    // begin with a space, which the trim takes away.
    target: (input) => `${field('repo')(input)} ${field('base')(input)}…${field('head')(input)}`.trim(),
  },

  // Pull requests
  pr_open: {
    icon: 'pullRequest',
    ...act('open', 'pull request', 'a pull request'),
    clause: things('opened', 'pull request'),
    // The one target in the table that reads the result: the number of a new pull request is taken
    // from there and not from the input. A first line with "pull request !12" and the title "Fix
    // login" give "!12 «Fix login»". A result whose first line names no number leaves the title
    // alone.
    target: (input, result) => {
      const number = pullNumberOf(result);
      // `joined` takes readers, so the number is wrapped in a function that ignores the input. Its
      // empty text is filtered out, and no stray space is left before the title.
      return joined(' ', () => (number === undefined ? '' : `!${number}`), titled)(input);
    },
  },
  pr_list: { icon: 'pullRequest', ...list('pull requests') },
  pr_link: { icon: 'link', ...onPull('link') },
  pr_watch: {
    icon: 'gauge',
    ...onPull('watch'),
    // Only an explicit false means that the watching stops; a call without `on` is told as a
    // start. These two replace the forms from `onPull`, which know one direction. The clause
    // covers both directions, since calls of this tool are summed up together.
    did: ({ on }) => (on === false ? 'Stopped watching pull request' : 'Watched pull request'),
    doing: ({ on }) => (on === false ? 'Stopping watching pull request' : 'Watching pull request'),
    clause: times('changed what it watches'),
  },
  pr_merge: { icon: 'pullRequest', ...onPull('merge') },
  pr_review: { icon: 'checkCircle', ...onPull('review'), body: field('body') },
  pr_comment: { icon: 'reply', ...onPull('comment on'), body: field('body') },
  orvane_pr_read: { icon: 'pullRequest', ...onOrvanePull('read') },
  orvane_pr_comment: { icon: 'reply', ...onOrvanePull('comment on'), body: field('body') },
  pr_close: {
    icon: 'pullRequest',
    ...onPull('close'),
    // Only an explicit true means reopening; a missing field or any other value is told as
    // closing. The clause names both acts and counts by pull request, so closing and then
    // reopening the same one counts once.
    did: ({ reopen }) => (reopen === true ? 'Reopened pull request' : 'Closed pull request'),
    doing: ({ reopen }) => (reopen === true ? 'Reopening pull request' : 'Closing pull request'),
    clause: things('closed or reopened', 'pull request', pullTarget),
  },
  pr_auto_merge: {
    icon: 'pullRequest',
    // The switch goes off only when `cancel` is true, and a call without it is told as "on". No
    // builder is spread here, so the row has to give the target and the ref itself.
    did: ({ cancel }) => `Turned ${cancel === true ? 'off' : 'on'} Merge when ready on pull request`,
    doing: ({ cancel }) => `Turning ${cancel === true ? 'off' : 'on'} Merge when ready on pull request`,
    ask: 'merge pull request when ready',
    chip: 'Setting Merge when ready on a pull request',
    clause: things('set to merge when ready', 'pull request', pullTarget),
    target: pullTarget,
    ref: pullRef,
  },
  pr_revert: { icon: 'pullRequest', ...onPull('revert') },
  pr_land_stack: {
    icon: 'pullRequest',
    ...act('land', 'stack up to pull request', 'a stack of pull requests'),
    ask: 'land stack of pull requests',
    clause: things('landed stacks up to', 'pull request', pullTarget),
    target: pullTarget,
    ref: pullRef,
  },

  // Project actions and automations
  actions: { icon: 'play', ...list('project actions') },
  run_action: { icon: 'play', ...actOn('project action', 'a', field('id'))('run') },
  automation_create: {
    icon: 'calendar',
    ...onAutomation('make'),
    clause: CHANGED_AUTOMATION,
    target: field('name', titledLine),
    body: field('prompt'),
  },
  automation_list: { icon: 'calendar', ...list('automations') },
  automation_delete: { icon: 'trash', ...onAutomation('delete'), clause: CHANGED_AUTOMATION },
  automation_run: { icon: 'play', ...onAutomation('run') },
  automation_pause: {
    icon: 'stop',
    ...onAutomation('pause'),
    did: 'Paused or resumed automation',
    ask: 'pause or resume automation',
    clause: things('paused or resumed', 'automation'),
  },
  automation_runs: {
    icon: 'calendar',
    ...act('read', 'automation runs'),
    chip: 'Looking at automation runs',
    clause: things('read the runs of', 'automation'),
    target: field('id'),
  },

  // Secrets, skills and pages
  request_secret: {
    icon: 'key',
    ...act('ask', 'for the secret', 'you for a secret'),
    clause: things('asked for', 'secret'),
    target: field('name'),
  },
  vault_list: { icon: 'lock', ...act('list', 'vault secrets'), chip: 'Checking the vault', target: field('project') },
  skill_draft: { icon: 'sparkle', ...actOnOne('draft', 'a', 'skill') },
  show_html: { icon: 'sparkle', ...actOnOne('show', 'a', 'page'), target: field('title') },
  page_publish: { icon: 'file', ...act('publish', 'a page'), clause: times('published pages'), target: field('title') },
  page_comments: {
    icon: 'chat',
    ...act('read', "the page's comments", 'page comments'),
    ask: "read a page's comments",
    target: field('page_id'),
  },
  page_reply: {
    icon: 'reply',
    ...act('answer', 'a comment on a page'),
    chip: 'Answering a page comment',
    clause: times('answered page comments'),
    target: field('comment_id'),
  },
  pages: { icon: 'file', ...act('list', 'pages'), target: field('query') },

  // Designs
  design_list: { icon: 'book', ...act('list', 'designs'), target: field('project') },
  design_read: {
    icon: 'book',
    ...act('read', 'the design', 'a design'),
    clause: things('read', 'design'),
    target: field('design'),
  },
  frame_read: { icon: 'book', ...onFrame('read') },
  frame_create: { icon: 'plus', ...actOnOne('draw', 'a', 'frame'), target: field('name') },
  frame_update: { icon: 'edit', ...onFrame('change') },
  frame_duplicate: { icon: 'plus', ...onFrame('copy') },
  frame_variations: {
    icon: 'sparkle',
    ...act('make', 'options of', 'options'),
    ask: 'make options of a frame',
    clause: things('made options of', 'frame'),
    target: field('frame'),
  },
  frame_screenshot: {
    icon: 'search',
    ...onFrame('look at'),
    ask: 'take a picture of a frame',
    chip: 'Checking a frame',
  },
  design_comments: {
    icon: 'pin',
    ...act('read', "the design's comments"),
    ask: "read a design's comments",
    chip: 'Reading comments',
    clause: times('read the comments'),
    target: field('design'),
  },
  comment_resolve: { icon: 'pin', ...actOnOne('resolve', 'a', 'comment'), target: field('comment') },
  design_system_read: { icon: 'book', ...act('read', 'the design system'), target: field('project') },
  design_system_update: { icon: 'edit', ...act('update', 'the design system'), target: field('project') },
  company_design_systems: {
    icon: 'book',
    ...act('list', "the company's design systems"),
    chip: 'Listing design systems',
  },
  company_design_system_save: {
    icon: 'edit',
    ...actOnOne('save', 'a', 'company design system'),
    target: field('name'),
  },

  // Reports and calendar
  report_digest: {
    icon: 'gauge',
    ...act('make', 'a report of', 'a report'),
    clause: things('made', 'report'),
    target: field('kind'),
  },
  calendar: {
    icon: 'calendarDays',
    ...act('read', 'the calendar from', 'the calendar'),
    target: firstOf(field('from'), () => 'today'),
  },

  // Devices
  device_list: { icon: 'smartphone', ...act('list', 'devices'), ask: 'list the devices on your computers' },
  device_open: {
    icon: 'smartphone',
    ...actOn('device', 'a', onDevice, { counts: onDevice })('open'),
    ask: 'open a device',
  },
  device_screenshot: {
    icon: 'camera',
    ...act('look', 'at', 'at a device'),
    ask: "look at a device's screen",
    target: onDevice,
  },
  device_tap: {
    icon: 'pointer',
    ...act('tap'),
    ask: "tap a device's screen",
    chip: 'Tapping a device',
    target: onDevice,
  },
  device_swipe: {
    icon: 'pointer',
    ...act('swipe', 'on'),
    ask: "swipe on a device's screen",
    chip: 'Swiping on a device',
    clause: times('swiped'),
    target: onDevice,
  },
  device_type: {
    icon: 'keyboard',
    ...act('type', 'on'),
    ask: 'type on a device',
    chip: 'Typing on a device',
    clause: times('typed'),
    target: onDevice,
  },
  device_key: { icon: 'keyboard', ...atDevice('press', 'a key'), ask: "press a device's key" },
  device_install: { icon: 'download', ...atDevice('install', 'an app') },
  device_launch: { icon: 'play', ...atDevice('open', 'an app') },
  device_terminate: { icon: 'stop', ...atDevice('stop', 'an app') },
  device_open_url: { icon: 'link', ...atDevice('open', 'an address') },
  device_logs: {
    icon: 'list',
    ...act('read', 'the log of'),
    ask: "read a device's log",
    chip: "Reading a device's log",
    clause: times('read a device log'),
    target: onDevice,
  },
  device_close: {
    icon: 'smartphone',
    ...act('close', '', 'a device'),
    ask: 'let go of a device',
    clause: things('closed', 'device', onDevice),
    target: onDevice,
  },

  // Linked devices
  remote_devices: { icon: 'link', ...act('list', 'linked devices'), ask: 'list the linked devices' },
  remote_exec: {
    icon: 'terminal',
    ...onLinkedDevice('run', 'a command'),
    clause: things('ran', 'command on a linked device', undefined, 'commands on linked devices'),
    target: field('command', shortLine),
    body: joined(
      '\n',
      field('cwd', (folder) => folder && `cd ${folder}`),
      field('command'),
    ),
  },
  remote_read_file: {
    icon: 'file',
    ...onLinkedDevice('read', 'a file'),
    clause: things('read', 'file on a linked device', namedBy(':', 'device', 'path'), 'files on linked devices'),
    target: field('path'),
  },
  remote_write_file: {
    icon: 'pencil',
    ...onLinkedDevice('write', 'a file'),
    clause: things('wrote', 'file on a linked device', namedBy(':', 'device', 'path'), 'files on linked devices'),
    target: field('path'),
    body: namedBy('\n\n', 'path', 'content'),
  },
  remote_share_port: {
    icon: 'cable',
    // Gives "Shared port 3000 of studio". The clause counts by device and port together, so port
    // 3000 on two devices is two ports. `namedBy` keeps empty fields: without a device the name is
    // ":3000", which stays apart from "studio:3000".
    did: (input) => `Shared port ${portOfDevice(input)}`,
    doing: (input) => `Sharing port ${portOfDevice(input)}`,
    ask: 'reach a port of a linked device here',
    chip: 'Sharing a port',
    clause: things('shared', 'port of a linked device', namedBy(':', 'device', 'port'), 'ports of linked devices'),
    target: field('port'),
  },
  remote_unshare_port: {
    icon: 'close',
    // Names the port just as the sharing row does, so the two calls can be matched by eye. The
    // clause has no shared key, so ports that were shared and ports no longer shared are told in
    // separate phrases.
    did: (input) => `Stopped sharing port ${portOfDevice(input)}`,
    doing: (input) => `Stopping port ${portOfDevice(input)}`,
    ask: 'stop sharing a port of a linked device',
    chip: 'Stopping a shared port',
    clause: things('stopped sharing', 'port', namedBy(':', 'device', 'port')),
    target: field('port'),
  },
};

/** Every platform tool by its key. */
export const ORVANE_TOOLS: Record<string, ToolRow> = Object.fromEntries(
  Object.entries(ROWS).map(([key, row]) => [key, { ...row, clause: { ...row.clause, key: row.clause.key ?? key } }]),
);
