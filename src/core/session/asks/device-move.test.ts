/*
 * Checks the wording around handing a session to another device, from the plan before the move to
 * the card that remains in the log. Two plans feed the text tests: one with work to carry along
 * and one derived from it with nothing to carry. The later tables lay a few fields over a base
 * object, so each row shows what those fields alone change. Card rows go through the parser before
 * the wording, so they also cover how raw event data is read.
 */
import type { DeviceMovePlan } from './device-move';
import {
  canMoveToDevice,
  conversationText,
  deviceMovedOf,
  movesText,
  movingStripText,
  osName,
  staysText,
} from './device-move';
import { pendingDeviceDetail, pendingDeviceLine, sizeText } from '@/core/session/web-page/device-move';
import { moveRecordLine, sessionMoveCardOf } from './session-move';
import type { Thread } from '@/core/session/thread';

/**
 * Three ignored files are named and three more only counted, so both ways of reporting them take
 * part in the sums.
 */
const repo = { changed: ['a'], unpushed: 2, ignored: ['1', '2', '3'], ignored_more: 3 };
/**
 * The texts add up over both repos: 1 changed file, 2 commits, 6 named ignored files and 3
 * unnamed. The size is 1.5 × 1024 × 1024 bytes, hence "1.5 MB" below.
 */
const plan: DeviceMovePlan = {
  repos: [repo, { changed: [], unpushed: 0, ignored: ['4', '5', '6'], ignored_more: 0 }],
  from: { name: 'Desk' },
  to: { name: 'Lab' },
  conversation: 'exact',
  bytes: 1_572_864,
};
/**
 * Without `to` the text falls back to "the other device", and any `conversation` but "exact"
 * counts as a summary. The size stays that of `plan`.
 */
const clean = { ...plan, repos: [], to: undefined, conversation: 'summary', why: 'too long' };

test('the texts of a plan', () => {
  expect(movesText(plan)).toBe('1 changed file and 2 commits not pushed, exactly as they are (staged stays staged).');
  expect(movesText(clean)).toBe('No uncommitted changes, exactly as they are (staged stays staged).');
  // Four of the six names are shown; the 2 left over and the 3 unnamed make "5 more".
  expect(staysText(plan)).toBe('Ignored files stay on Desk: 1, 2, 3, 4 and 5 more.');
  // Three names fit within the limit of four, so only the 3 unnamed ones are left to count.
  expect(staysText({ ...plan, repos: [repo], from: { name: 'Lab' } })).toBe(
    'Ignored files stay on Lab: 1, 2, 3 and 3 more.',
  );
  expect(staysText(clean)).toBe('Nothing: no ignored files differ from a fresh checkout.');
  expect(conversationText(plan)).toBe('The same conversation goes on on Lab.');
  expect(conversationText(clean)).toBe(
    'The agent on the other device starts with a summary of this session (too long).',
  );
  expect(pendingDeviceDetail(plan)).toBe([movesText(plan), staysText(plan), conversationText(plan)].join(' '));
  // Without a plan the line still names the device and says that the check is going on.
  expect(pendingDeviceLine('Lab', undefined)).toBe('Next message continues on Lab · checking what goes along…');
  expect(pendingDeviceLine('Lab', plan)).toBe(
    'Next message continues on Lab · 1 changed file, 2 commits, same conversation, 1.5 MB',
  );
  expect(pendingDeviceLine('Lab', clean)).toBe('Next message continues on Lab · no changes, a summary, 1.5 MB');
});

test('words on the way', () => {
  // Units step by 1024, so 1023 is still in bytes. Kilobytes are rounded to whole numbers: 1536 is
  // 1.5 KB and reads "2 KB".
  expect([1023, 1536, 2_097_152, 2 ** 30].map(sizeText)).toEqual(['1023 bytes', '2 KB', '2 MB', '1 GB']);
  expect(movingStripText('Lab', 'ready')).toBe('Moving to Lab… · Getting Lab ready');
  // "packing" is not in the table of steps, so the default words appear.
  expect(movingStripText('Lab', 'packing')).toBe('Moving to Lab… · Checking what moves');
  expect([osName('darwin'), osName('plan9')]).toEqual(['macOS', 'plan9']);
  // A move without an id counts as no move, even when other fields are filled.
  expect(deviceMovedOf({ device_move: { id: '', from: 'Desk' } })).toBeUndefined();
});

// The empty row proves that the base thread may move; each other row then breaks exactly one
// condition.
test.each([
  [{}, true],
  [{ work_dir: '' }, false],
  [{ state: 'archived' }, false],
  [{ scope: 'company' }, false],
  [{ wake_guest: true }, false],
] as [Partial<Thread>, boolean][])('a session with %j may move: %s', (fields, may) =>
  expect(canMoveToDevice({ work_dir: '/w', state: 'idle', scope: '', wake_guest: false, ...fields } as Thread)).toBe(
    may,
  ),
);

// Without a zone a time is that of the phone.
const answered = { answered_by: 'Ada', answered_at: '2026-01-05T09:05:00' };
// An unknown state reads as "asked", and an unreadable time like "soon" just drops out of the
// line. With `by_chief`, accepted, moving and moved have their own sentences, while declined
// shares the common one. An error loses its final full stop because the line goes on after it.
test.each([
  [{ state: 'unknown' }, 'Move this session to Lab?'],
  [{ by_chief: true }, 'The Chief asks to move this session to Lab'],
  [{ state: 'declined', ...answered }, 'Stayed on Desk · move to Lab declined by Ada · 09:05'],
  [{ state: 'declined', by_chief: true }, 'Stayed on Desk · move to Lab declined'],
  [
    { state: 'accepted', by_agent: true, ...answered },
    'Move to Lab · accepted by Ada · 09:05 · starts when the agent stops',
  ],
  [{ state: 'moving', answered_at: 'soon' }, 'Moving to Lab · started'],
  [{ state: 'moved', by_agent: true, answered_by: 'Ada' }, 'Moved to Lab · accepted by Ada'],
  [
    { state: 'accepted', by_chief: true, ...answered },
    'Moving from Desk to Lab by Ada · 09:05 · starts when the agent stops',
  ],
  [{ state: 'moving', by_chief: true }, 'Moving from Desk to Lab by the Chief'],
  [{ state: 'moved', by_chief: true }, 'Moved from Desk to Lab by the Chief'],
  [{ state: 'failed', error: 'Lab is off.' }, 'Did not move to Lab: Lab is off · stays on Desk'],
  [{ state: 'failed' }, 'Did not move to Lab · stays on Desk'],
])('the card %j: %s', (data, line) =>
  expect(moveRecordLine(sessionMoveCardOf({ from: 'Desk', to: 'Lab', ...data }))).toBe(line),
);
