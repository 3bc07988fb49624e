// Every question that the app asks before it acts, answered with no. The person has lost nothing, and the hub hears nothing
// but what an agent waits for.
import fs from 'node:fs';
import path from 'node:path';

import type { Href } from 'expo-router';
import { router } from 'expo-router';
import { act, renderRouter } from 'expo-router/testing-library';
import { threadIn } from 'local-hub/areas/sessions';
import { log } from 'local-hub/session-log';
import { hub, live, press, signIn } from 'local-hub/testing/whole-app';
import { beat } from 'local-hub/turns';

import { KIND } from '@/core/session/log/log-event';
import { ask } from '@/platform/ask';

jest.mock('@/platform/ask');

const SRC = path.join(__dirname, '..', '..');
const SESSION = 't-tidewater-13';
const AT_SESSION = `/session/${SESSION}`;
const WENT_BACK = 't-tidewater-18';

/** The system's dialogs: the file that asks, an address, and the keys from there to the question, by their test ids. */
const DIALOGS: [file: string, address: string, ...road: (string | RegExp)[]][] = [
  [
    'agents/live-device/device-holder-note.tsx',
    '/session/t-tidewater-1/device',
    'device-pick',
    'device-emu-9',
    'device-take-over',
  ],
  ['agents/sharing/test-device-person-row.tsx', '/test-devices/m-mara-laptop', /^end-/],
  ['calendar/event/use-may-delete.ts', '/calendar/event?id=event-1', 'event-delete'],
  ['calendar/views/time-off-choices.tsx', '/calendar', /^calendar-item-Tom/, 'calendar-off-cancel'],
  ['chat/conversation/members-sheet.tsx', '/chat/c-group', 'conversation-title', /^member-remove-/],
  ['chat/conversation/members-sheet.tsx', '/chat/c-group', 'conversation-title', 'conversation-leave'],
  ['chat/messages/message-actions.tsx', '/chat/c-harbour', 'hold message-c-harbour-3', 'action-delete'],
  ['mail/compose/compose-header.tsx', '/mail/compose?draft=draft-audit', 'mail-discard'],
  ['mail/thread/thread-header.tsx', '/mail/mail-10', 'mail-delete'],
  ['sessions/rows/rewind-line.tsx', `/session/${WENT_BACK}`, /^rewind-undo/],
  ['sessions/screen/sheets/side-chat-sheet.tsx', AT_SESSION, /^reply-more-/, 'message-ask', 'side-ask', 'side-clear'],
  ['work/projects/project-menu.tsx', '/work', 'hold project-gauge', 'action-leave'],
];

/** Questions in sheets and on cards, with the keys that say no and yes. */
const SHEETS: [no: string, yes: string, address: string, ...road: (string | RegExp)[]][] = [
  ['sheet-close', 'action-all', '/calendar/event?id=event-2', 'event-save'],
  ['merge-cancel', 'merge-send', '/pull/orvane-pull-gauge-42', 'pull-merge'],
  ['sheet-close', 'merge-send', '/pull/pull-harbour-web-231?kind=github', 'pull-merge'],
  ['upgrade-cancel', 'upgrade-confirm', '/issue/harbour/issue-harb-15', /^wake-upgrade/],
  ['rewind-cancel', 'rewind-only', AT_SESSION, 'hold message-1', 'message-rewind'],
  ['sheet-close', 'archive-confirm', '/', 'hold session-t-tidewater-14', 'action-archive'],
  ['archive-cancel', 'archive-confirm', AT_SESSION, 'session-more', 'menu-archive'],
];

const company = hub.companies[0]!;
company.preferences['tidewater-mara']!.preferences.confirm_archive = true;
for (const event of [beat(KIND.rewound, { seq: 3, text: 'Went back' }), beat(KIND.message, { text: 'And on' })]) {
  log({ hub, company }, threadIn(company, WENT_BACK), event);
}

/** What reaches the hub: the bodies of changes, and what goes over a socket. */
let heard: string[] = [];
const { fetch } = globalThis;
globalThis.fetch = async (input) => {
  const request = input as Request;
  const body = request.method === 'GET' ? '' : await request.clone().text();
  const isWatching = request.method === 'GET' || request.url.endsWith('/presence') || body === '{"unread":false}';
  if (!isWatching) heard.push(body);
  return fetch(request);
};
const { send } = WebSocket.prototype;
WebSocket.prototype.send = function (text) {
  heard.push(String(text));
  send.call(this, text);
};

/** Presses the keys one after another, and gives what the hub hears of the last one. */
async function walk(address: string, ...road: (string | RegExp)[]) {
  act(() => router.push(address as Href));
  await live();
  for (const key of road.slice(0, -1)) await press(key);
  heard = [];
  await press(road.at(-1)!);
  if (router.canDismiss()) act(() => router.dismissAll());
  return heard;
}

beforeEach(async () => {
  await signIn();
  renderRouter('src/app', { initialUrl: '/nowhere' });
  await live();
});

test.each(DIALOGS)('%s %s', async (_file, ...road) => {
  jest.mocked(ask).mockResolvedValue(null);
  expect(await walk(...road)).toEqual([]);
  jest.mocked(ask).mockResolvedValue('yes');
  expect(await walk(...road)).toHaveLength(1);
});

test.each(SHEETS)('%s, and not %s', async (no, yes, ...road) => {
  expect(await walk(...road, no)).toEqual([]);
  expect(await walk(...road, yes)).toHaveLength(1);
});

test.each([
  ['push it', 'permission-decline', { allow: false }],
  ['a secret', /^secret-decline/, { decline: true }],
  ['consent', /^consent-decline/, { allow: false }],
  ['merge it', /^pull-decline/, { allow: false }],
  ['move over', /^move-decline/, { accept: false }],
])('an agent that asks: "%s"', async (told, key, refusal) => {
  hub.agent.answer(
    { hub, company },
    company.threads.find(({ id }) => id === SESSION)!,
    told,
  );
  const [answer, ...others] = await walk(AT_SESSION, key);
  expect([JSON.parse(answer!), others]).toEqual([expect.objectContaining(refusal), []]);
});

test('an agent that asks for another computer', async () => {
  expect(await walk('/session/t-tidewater-8', /^device-ask-no-/)).toEqual(['{"allow":false}']);
});

test('no dialog is missing here', () => {
  const files = fs.readdirSync(SRC, { recursive: true, encoding: 'utf8' });
  const asking = files
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.|^account\/kit\//.test(file))
    .flatMap((file) => {
      const text = fs.readFileSync(path.join(SRC, file), 'utf8');
      return text.includes("/confirm'") ? [...text.matchAll(/\bconfirm\(/g)].map(() => file) : [];
    });
  expect(asking.sort()).toEqual(DIALOGS.map(([file]) => file));
});
