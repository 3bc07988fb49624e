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

interface Row extends Omit<ToolRow, 'clause'> {
  /** Without a key it has the tool's own. Several tools may share a phrase. */
  clause: Omit<ToolClause, 'key'> & { key?: string };
}

const TIDIED = { key: 'session_manage', ...things('tidied', 'session', 'sessions', bySession) };
const CHANGED_AUTOMATION = { key: 'automation', ...things('changed', 'automation') };
const onAutomation = actOn('automation', 'an', field('id'));
const onEnvironment = actOn('environment', 'an', field('environment'));
const onOrvanePull = actOn('pull request', 'a', orvanePullTarget, { counts: orvanePullTarget });
const otherDevice = firstOf(field('device'), () => 'another device');
const linkedDevice = firstOf(field('device'), () => 'a linked device');
const portOfDevice = (input: WireRecord) => `${field('port')(input)} of ${linkedDevice(input)}`;
const repliesInThread = (input: WireRecord) => field('reply_to')(input) !== '' && channelTarget(input) === '';

const onBrief = (did: string, doing: string, ask: string) => ({
  ...actOn('project brief', 'the', inProject)(did, doing, ask),
  ask: `${ask} a project's brief`,
});

const onFrame = (did: string, doing: string, ask: string) => ({
  ...act(did, doing, ask, 'the frame', 'a frame'),
  ask: `${ask} a frame`,
  clause: things(did, 'frame', 'frames'),
  target: field('frame'),
});

const atDevice = (did: string, doing: string, ask: string, what: string) => ({
  ...act(did, doing, ask, `${what} on`, what),
  ask: `${ask} ${what} on a device`,
  target: onDevice,
});

const onLinkedDevice = (did: string, doing: string, ask: string) => ({
  did: (input: WireRecord) => `${did} on ${linkedDevice(input)}:`,
  doing: (input: WireRecord) => `${doing} on ${linkedDevice(input)}:`,
  ask: `${ask} on a linked device`,
  chip: `${doing} on a linked device`,
});

const ROWS: Record<string, Row> = {
  // Sessions
  sessions: { icon: 'messages', ...list('sessions', 'through'), target: field('query', quotedLine) },
  session_read: { icon: 'messages', ...onSession('read', 'reading', 'read') },
  session_send: { icon: 'send', ...onSession('sent to', 'sending to', 'send to'), body: field('text') },
  session_search: {
    icon: 'search',
    ...act('searched', 'searching', 'search', 'sessions for', 'sessions'),
    target: field('query', quotedLine),
  },
  session_start: {
    icon: 'compose',
    ...actOnOne('started', 'starting', 'start', 'a', 'session'),
    target: firstOf(field('title', titledLine), field('text', titledLine)),
    body: field('text'),
  },
  session_fork: {
    icon: 'branch',
    ...onSession('forked', 'forking', 'fork'),
    chip: 'Forking a session',
    body: field('text'),
  },
  session_handoff: {
    icon: 'machine',
    did: (input) => `Asked to move this session to ${otherDevice(input)}`,
    doing: (input) => `Asking to move this session to ${otherDevice(input)}`,
    ask: 'move this session to another device',
    chip: 'Asking to move the session',
    clause: things('asked to move to', 'device', 'devices', field('device')),
  },
  session_move: {
    icon: 'machine',
    did: (input) => `Moved a lane to ${otherDevice(input)}`,
    doing: (input) => `Moving a lane to ${otherDevice(input)}`,
    ask: 'move a lane to another device',
    chip: 'Moving a lane',
    clause: things('moved to', 'device', 'devices', field('device')),
    target: field('id'),
    ref: sessionRef,
  },
  session_wait: { icon: 'messages', ...onSession('waited for', 'waiting for', 'wait for') },
  session_interrupt: {
    icon: 'stop',
    ...onSession('stopped', 'stopping', 'stop'),
    did: 'Stopped the turn of session',
    doing: 'Stopping the turn of session',
    ask: 'stop the turn of session',
  },
  session_answer: { icon: 'reply', ...onSession('answered', 'answering', 'answer'), body: field('answer') },
  session_rename: {
    icon: 'pencil',
    ...onSession('renamed', 'renaming', 'rename'),
    chip: 'Renaming a session',
    clause: TIDIED,
  },
  session_organize: {
    icon: 'pin',
    ...onSession('organized', 'organizing', 'organize'),
    chip: 'Organizing a session',
    clause: TIDIED,
  },
  session_configure: {
    icon: 'settings',
    ...onSession('changed', 'changing', 'change'),
    did: 'Changed the settings of session',
    doing: 'Changing the settings of session',
    ask: 'change the settings of session',
    clause: TIDIED,
  },
  session_worktree: {
    icon: 'branch',
    ...act('moved', 'moving', 'move', 'to a new worktree'),
    clause: times('moved to a worktree'),
    target: field('branch'),
  },
  session_capabilities: { icon: 'machine', ...act('checked', 'checking', 'check', 'devices and agents') },

  // Chat and project briefs
  list_channels: { icon: 'hash', ...list('channels'), target: inProject },
  read_channel: {
    icon: 'hash',
    ...act('read', 'reading', 'read', '', 'a channel'),
    ask: 'read the channel',
    clause: things('read', 'channel', 'channels', namedBy('/', 'project', 'channel', 'channel_id')),
    target: channelTarget,
    ref: channelRef,
  },
  read_thread: {
    icon: 'messages',
    ...act('read', 'reading', 'read', 'a chat thread'),
    clause: things('read', 'chat thread', 'chat threads', field('message_id')),
  },
  read_shared_session: {
    icon: 'messages',
    ...act('read', 'reading', 'read', 'a session shared in chat', 'a shared session'),
    clause: things('read', 'shared session', 'shared sessions', field('session_id')),
  },
  search_messages: {
    icon: 'search',
    ...act('searched', 'searching', 'search', 'chat for', 'chat'),
    target: field('query', quotedLine),
  },
  post_message: {
    icon: 'chat',
    did: (input) => (repliesInThread(input) ? 'Replied in a chat thread' : 'Posted in'),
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
    ...act('messaged', 'messaging', 'message', '', 'an agent'),
    ask: 'message another agent',
    clause: things('messaged', 'agent'),
    target: field('agent'),
    body: field('body'),
  },
  ask_chief: {
    icon: 'chat',
    ...act('asked', 'asking', 'ask', 'Chief of', 'the Project Chief'),
    ask: "ask a project's Chief",
    clause: things('asked', 'Chief'),
    target: inProject,
    body: field('question'),
  },
  ask_designer: {
    icon: 'chat',
    ...act('asked', 'asking', 'ask', 'Designer of', "the project's Designer"),
    ask: "ask a project's Designer for a design",
    clause: things('asked', 'Designer'),
    target: inProject,
    body: field('request'),
  },
  project_brief_read: { icon: 'layers', ...onBrief('read', 'reading', 'read') },
  project_brief_update: { icon: 'edit', ...onBrief('updated', 'updating', 'update') },
  edit_message: {
    icon: 'edit',
    ...act('edited', 'editing', 'edit', 'a chat message'),
    clause: things('edited', 'message'),
    body: field('body'),
  },
  delete_message: {
    icon: 'trash',
    ...act('deleted', 'deleting', 'delete', 'a chat message'),
    clause: things('deleted', 'message'),
  },

  // Workspace
  whoami: { icon: 'user', ...act('checked', 'checking', 'check', 'who it acts as') },
  list_projects: { icon: 'box', ...list('projects') },
  list_members: { icon: 'users', ...list('people') },

  // Issues and milestones
  list_issues: {
    icon: 'issues',
    ...listOf('issues', 'through'),
    target: joined(' ', inProject, field('query', quotedLine)),
  },
  my_issues: { icon: 'issues', ...act('listed', 'listing', 'list', 'its own issues'), chip: 'Looking at its issues' },
  get_issue: { icon: 'issues', ...onIssue('read', 'reading', 'read') },
  list_milestones: { icon: 'milestone', ...listOf('milestones'), target: inProject },
  what_changed: { icon: 'refresh', ...act('checked', 'checking', 'check', 'what changed'), target: inProject },
  create_issue: {
    icon: 'plus',
    ...actOnOne('created', 'creating', 'create', 'an', 'issue'),
    target: joined(' ', inProject, field('title', titledLine)),
    body: field('description'),
  },
  update_issue: { icon: 'edit', ...onIssue('updated', 'updating', 'update') },
  add_comment: { icon: 'reply', ...onIssue('commented on', 'commenting on', 'comment on'), body: field('body') },
  milestone_save: {
    icon: 'issues',
    ...act('saved', 'saving', 'save', 'milestone', 'a milestone'),
    clause: things('saved', 'milestone', 'milestones', field('name')),
    target: joined(' · ', inProject, firstOf(field('rename'), field('name'))),
  },

  // Deployments
  deploy: { icon: 'play', ...act('deployed', 'deploying', 'deploy'), target: field('environment') },
  deployments: { icon: 'gauge', ...act('looked', 'looking', 'look', 'at deployments') },
  app_logs: {
    icon: 'gauge',
    ...act('read', 'reading', 'read', 'the app logs of', 'app logs'),
    target: joined(' · ', field('environment'), field('service')),
  },
  deploy_files: {
    icon: 'gauge',
    ...act('looked', 'looking', 'look', 'for what to deploy in', 'for what to deploy'),
    target: field('repo'),
  },
  deploy_setup: {
    icon: 'gauge',
    ...onEnvironment('set up', 'setting up', 'set up'),
    clause: things('set up', 'environment', 'environments', field('environment')),
  },
  deploy_remove: { icon: 'gauge', ...onEnvironment('removed', 'removing', 'remove') },
  deploy_var: {
    icon: 'gauge',
    ...act('set', 'setting', 'set', 'a variable of', 'a variable'),
    clause: things('set', 'variable', 'variables', namedBy('/', 'environment', 'name')),
    target: joined(' · ', field('environment'), field('name')),
  },
  rollback: { icon: 'play', ...act('rolled', 'rolling', 'roll', 'back'), target: field('environment') },
  deploy_log: {
    icon: 'gauge',
    ...act('read', 'reading', 'read', 'the deploy log of', 'a deploy log'),
    target: field('environment'),
  },

  // Project memory and code map
  recall: {
    icon: 'book',
    did: (input) => (field('query')(input) ? 'Recalled project memory about' : 'Recalled project memory'),
    doing: (input) => (field('query')(input) ? 'Recalling project memory about' : 'Recalling project memory'),
    ask: 'recall project memory',
    chip: 'Recalling project memory',
    clause: times('recalled project memory'),
    target: firstOf(field('query', quotedLine), field('id')),
  },
  remember: {
    icon: 'book',
    ...act('remembered', 'remembering', 'remember'),
    chip: 'Saving to project memory',
    clause: things('remembered', 'thing'),
    target: field('title', titledLine),
    body: field('body'),
  },
  decisions: { icon: 'book', ...act('read', 'reading', 'read', 'recent decisions') },
  forget: {
    icon: 'trash',
    ...act('retired', 'retiring', 'retire', 'a memory'),
    clause: things('retired', 'memory', 'memories'),
    target: field('id'),
  },
  where: {
    icon: 'graph',
    ...act('searched', 'searching', 'search', 'the code map for', 'the code map'),
    target: field('query', quotedLine),
  },
  file_info: {
    icon: 'file',
    ...act('looked', 'looking', 'look', 'up', 'up a file in the code map'),
    clause: things('looked up', 'file', 'files', namedBy('/', 'repo', 'path')),
    target: field('path'),
  },
  describe_file: {
    icon: 'pencil',
    ...act('described', 'describing', 'describe', '', 'a file for the code map'),
    clause: things('described', 'file', 'files', namedBy('/', 'repo', 'path')),
    target: field('path'),
    body: field('summary'),
  },

  // Repositories
  repo_add: {
    icon: 'fork',
    ...act('added', 'adding', 'add', 'a repository'),
    clause: things('added', 'repository', 'repositories'),
    target: firstOf(field('repo'), field('new'), field('url')),
  },
  repo_remove: {
    icon: 'fork',
    ...act('took', 'taking', 'take', 'out repository', 'out a repository'),
    clause: things('took out', 'repository', 'repositories'),
    target: field('repo'),
  },
  repo_base: {
    icon: 'branch',
    ...act('set', 'setting', 'set', 'the base branch of', 'a base branch'),
    target: joined(' → ', field('repo'), field('branch')),
  },
  chief_worktree: {
    icon: 'branch',
    ...act('made', 'making', 'make', 'a job worktree from', 'a job worktree'),
    target: field('base'),
  },
  repo_list: { icon: 'fork', ...list('repositories', 'through') },
  repo_branches: { icon: 'branch', ...listOf('branches'), target: field('repo') },
  repo_compare: {
    icon: 'diff',
    ...act('compared', 'comparing', 'compare', '', 'branches'),
    target: (input) => `${field('repo')(input)} ${field('base')(input)}…${field('head')(input)}`.trim(),
  },

  // Pull requests
  pr_open: {
    icon: 'pullRequest',
    ...act('opened', 'opening', 'open', 'pull request', 'a pull request'),
    clause: things('opened', 'pull request'),
    target: (input, result) => {
      const number = pullNumberOf(result);
      return joined(' ', () => (number === undefined ? '' : `!${number}`), field('title', titledLine))(input);
    },
  },
  pr_list: { icon: 'pullRequest', ...list('pull requests') },
  pr_link: { icon: 'link', ...onPull('linked', 'linking', 'link') },
  pr_watch: {
    icon: 'gauge',
    ...onPull('watched', 'watching', 'watch'),
    did: ({ on }) => (on === false ? 'Stopped watching pull request' : 'Watched pull request'),
    doing: ({ on }) => (on === false ? 'Stopping watching pull request' : 'Watching pull request'),
    clause: times('changed what it watches'),
  },
  pr_merge: { icon: 'pullRequest', ...onPull('merged', 'merging', 'merge') },
  pr_review: { icon: 'checkCircle', ...onPull('reviewed', 'reviewing', 'review'), body: field('body') },
  pr_comment: { icon: 'reply', ...onPull('commented on', 'commenting on', 'comment on'), body: field('body') },
  orvane_pr_read: { icon: 'pullRequest', ...onOrvanePull('read', 'reading', 'read') },
  orvane_pr_comment: {
    icon: 'reply',
    ...onOrvanePull('commented on', 'commenting on', 'comment on'),
    body: field('body'),
  },
  pr_close: {
    icon: 'pullRequest',
    ...onPull('closed', 'closing', 'close'),
    did: ({ reopen }) => (reopen === true ? 'Reopened pull request' : 'Closed pull request'),
    doing: ({ reopen }) => (reopen === true ? 'Reopening pull request' : 'Closing pull request'),
    clause: things('closed or reopened', 'pull request', 'pull requests', pullTarget),
  },
  pr_auto_merge: {
    icon: 'pullRequest',
    did: ({ cancel }) => `Turned ${cancel === true ? 'off' : 'on'} Merge when ready on pull request`,
    doing: ({ cancel }) => `Turning ${cancel === true ? 'off' : 'on'} Merge when ready on pull request`,
    ask: 'merge pull request when ready',
    chip: 'Setting Merge when ready on a pull request',
    clause: things('set to merge when ready', 'pull request', 'pull requests', pullTarget),
    target: pullTarget,
    ref: pullRef,
  },
  pr_revert: { icon: 'pullRequest', ...onPull('reverted', 'reverting', 'revert') },
  pr_land_stack: {
    icon: 'pullRequest',
    ...act('landed', 'landing', 'land', 'stack up to pull request', 'a stack of pull requests'),
    ask: 'land stack of pull requests',
    clause: things('landed stacks up to', 'pull request', 'pull requests', pullTarget),
    target: pullTarget,
    ref: pullRef,
  },

  // Project actions and automations
  actions: { icon: 'play', ...list('project actions') },
  run_action: { icon: 'play', ...actOn('project action', 'a', field('id'))('ran', 'running', 'run') },
  automation_create: {
    icon: 'calendar',
    ...onAutomation('made', 'making', 'make'),
    clause: CHANGED_AUTOMATION,
    target: field('name', titledLine),
    body: field('prompt'),
  },
  automation_list: { icon: 'calendar', ...list('automations') },
  automation_delete: { icon: 'trash', ...onAutomation('deleted', 'deleting', 'delete'), clause: CHANGED_AUTOMATION },
  automation_run: { icon: 'play', ...onAutomation('ran', 'running', 'run') },
  automation_pause: { icon: 'stop', ...onAutomation('paused or resumed', 'pausing', 'pause or resume') },
  automation_runs: {
    icon: 'calendar',
    ...act('read', 'reading', 'read', 'automation runs'),
    chip: 'Looking at automation runs',
    clause: things('read the runs of', 'automation'),
    target: field('id'),
  },

  // Secrets, skills and pages
  request_secret: {
    icon: 'key',
    ...act('asked', 'asking', 'ask', 'for the secret', 'you for a secret'),
    clause: things('asked for', 'secret'),
    target: field('name'),
  },
  vault_list: {
    icon: 'lock',
    ...act('listed', 'listing', 'list', 'vault secrets'),
    chip: 'Checking the vault',
    target: field('project'),
  },
  skill_draft: { icon: 'sparkle', ...actOnOne('drafted', 'drafting', 'draft', 'a', 'skill') },
  show_html: { icon: 'sparkle', ...actOnOne('showed', 'showing', 'show', 'a', 'page'), target: field('title') },
  page_publish: {
    icon: 'file',
    ...act('published', 'publishing', 'publish', 'a page'),
    clause: times('published pages'),
    target: field('title'),
  },
  page_comments: {
    icon: 'chat',
    ...act('read', 'reading', 'read', "the page's comments", 'page comments'),
    ask: "read a page's comments",
    target: field('page_id'),
  },
  page_reply: {
    icon: 'reply',
    ...act('answered', 'answering', 'answer', 'a comment on a page'),
    chip: 'Answering a page comment',
    clause: times('answered page comments'),
    target: field('comment_id'),
  },
  pages: { icon: 'file', ...act('listed', 'listing', 'list', 'pages'), target: field('query') },

  // Designs
  design_list: { icon: 'book', ...act('listed', 'listing', 'list', 'designs'), target: field('project') },
  design_read: {
    icon: 'book',
    ...act('read', 'reading', 'read', 'the design', 'a design'),
    clause: things('read', 'design'),
    target: field('design'),
  },
  frame_read: { icon: 'book', ...onFrame('read', 'reading', 'read') },
  frame_create: { icon: 'plus', ...actOnOne('drew', 'drawing', 'draw', 'a', 'frame'), target: field('name') },
  frame_update: { icon: 'edit', ...onFrame('changed', 'changing', 'change') },
  frame_duplicate: { icon: 'plus', ...onFrame('copied', 'copying', 'copy') },
  frame_variations: {
    icon: 'sparkle',
    ...act('made', 'making', 'make', 'options of', 'options'),
    ask: 'make options of a frame',
    clause: things('made options of', 'frame'),
    target: field('frame'),
  },
  frame_screenshot: {
    icon: 'search',
    ...onFrame('looked at', 'looking at', 'look at'),
    ask: 'take a picture of a frame',
    chip: 'Checking a frame',
  },
  design_comments: {
    icon: 'pin',
    ...act('read', 'reading', 'read', "the design's comments"),
    ask: "read a design's comments",
    chip: 'Reading comments',
    clause: times('read the comments'),
    target: field('design'),
  },
  comment_resolve: {
    icon: 'pin',
    ...actOnOne('resolved', 'resolving', 'resolve', 'a', 'comment'),
    target: field('comment'),
  },
  design_system_read: {
    icon: 'book',
    ...act('read', 'reading', 'read', 'the design system'),
    target: field('project'),
  },
  design_system_update: {
    icon: 'edit',
    ...act('updated', 'updating', 'update', 'the design system'),
    target: field('project'),
  },
  company_design_systems: {
    icon: 'book',
    ...act('listed', 'listing', 'list', "the company's design systems"),
    chip: 'Listing design systems',
  },
  company_design_system_save: {
    icon: 'edit',
    ...actOnOne('saved', 'saving', 'save', 'a', 'company design system'),
    target: field('name'),
  },

  // Reports and calendar
  report_digest: {
    icon: 'gauge',
    ...act('made', 'making', 'make', 'a report of', 'a report'),
    clause: things('made', 'report'),
    target: field('kind'),
  },
  calendar: {
    icon: 'calendarDays',
    ...act('read', 'reading', 'read', 'the calendar from', 'the calendar'),
    target: firstOf(field('from'), () => 'today'),
  },

  // Devices
  device_list: {
    icon: 'smartphone',
    ...act('listed', 'listing', 'list', 'devices'),
    ask: 'list the devices on your computers',
  },
  device_open: {
    icon: 'smartphone',
    ...actOn('device', 'a', onDevice, { counts: onDevice })('opened', 'opening', 'open'),
    ask: 'open a device',
  },
  device_screenshot: {
    icon: 'camera',
    ...act('looked', 'looking', 'look', 'at', 'at a device'),
    ask: "look at a device's screen",
    target: onDevice,
  },
  device_tap: {
    icon: 'pointer',
    ...act('tapped', 'tapping', 'tap'),
    ask: "tap a device's screen",
    chip: 'Tapping a device',
    target: onDevice,
  },
  device_swipe: {
    icon: 'pointer',
    ...act('swiped', 'swiping', 'swipe', 'on'),
    ask: "swipe on a device's screen",
    chip: 'Swiping on a device',
    clause: times('swiped'),
    target: onDevice,
  },
  device_type: {
    icon: 'keyboard',
    ...act('typed', 'typing', 'type', 'on'),
    ask: 'type on a device',
    chip: 'Typing on a device',
    clause: times('typed'),
    target: onDevice,
  },
  device_key: { icon: 'keyboard', ...atDevice('pressed', 'pressing', 'press', 'a key'), ask: "press a device's key" },
  device_install: { icon: 'download', ...atDevice('installed', 'installing', 'install', 'an app') },
  device_launch: { icon: 'play', ...atDevice('opened', 'opening', 'open', 'an app') },
  device_terminate: { icon: 'stop', ...atDevice('stopped', 'stopping', 'stop', 'an app') },
  device_open_url: { icon: 'link', ...atDevice('opened', 'opening', 'open', 'an address') },
  device_logs: {
    icon: 'list',
    ...act('read', 'reading', 'read', 'the log of'),
    ask: "read a device's log",
    chip: "Reading a device's log",
    clause: times('read a device log'),
    target: onDevice,
  },
  device_close: {
    icon: 'smartphone',
    ...act('closed', 'closing', 'close', '', 'a device'),
    ask: 'let go of a device',
    clause: things('closed', 'device', 'devices', onDevice),
    target: onDevice,
  },

  // Linked devices
  remote_devices: {
    icon: 'link',
    ...act('listed', 'listing', 'list', 'linked devices'),
    ask: 'list the linked devices',
  },
  remote_exec: {
    icon: 'terminal',
    ...onLinkedDevice('Ran', 'Running', 'run a command'),
    clause: things('ran', 'command on a linked device', 'commands on linked devices'),
    target: field('command', shortLine),
    body: joined(
      '\n',
      field('cwd', (folder) => folder && `cd ${folder}`),
      field('command'),
    ),
  },
  remote_read_file: {
    icon: 'file',
    ...onLinkedDevice('Read', 'Reading', 'read a file'),
    clause: things('read', 'file on a linked device', 'files on linked devices', namedBy(':', 'device', 'path')),
    target: field('path'),
  },
  remote_write_file: {
    icon: 'pencil',
    ...onLinkedDevice('Wrote', 'Writing', 'write a file'),
    clause: things('wrote', 'file on a linked device', 'files on linked devices', namedBy(':', 'device', 'path')),
    target: field('path'),
    body: namedBy('\n\n', 'path', 'content'),
  },
  remote_share_port: {
    icon: 'cable',
    did: (input) => `Shared port ${portOfDevice(input)}`,
    doing: (input) => `Sharing port ${portOfDevice(input)}`,
    ask: 'reach a port of a linked device here',
    chip: 'Sharing a port',
    clause: things('shared', 'port of a linked device', 'ports of linked devices', namedBy(':', 'device', 'port')),
    target: field('port'),
  },
  remote_unshare_port: {
    icon: 'close',
    did: (input) => `Stopped sharing port ${portOfDevice(input)}`,
    doing: (input) => `Stopping port ${portOfDevice(input)}`,
    ask: 'stop sharing a port of a linked device',
    chip: 'Stopping a shared port',
    clause: things('stopped sharing', 'port', 'ports', namedBy(':', 'device', 'port')),
    target: field('port'),
  },
};

/** Every platform tool by its key. */
export const ORVANE_TOOLS: Record<string, ToolRow> = Object.fromEntries(
  Object.entries(ROWS).map(([key, row]) => [key, { ...row, clause: { ...row.clause, key: row.clause.key ?? key } }]),
);
