import { processorTime } from 'local-hub/testing/clock';

import type { ToolItem, ToolResult } from '@/core/session/log/log-item';

import { OUTPUT_MAX, toolDetail } from './tool-detail';

const call = (tool: string, input: ToolItem['input'], result?: Partial<ToolResult>): ToolItem => ({
  type: 'tool',
  key: '1',
  tool,
  input,
  result: result && { ok: true, output: '', cut: false, size: 0, seq: 2, ...result },
});

test.each([
  [undefined, { title: 'Run make', state: 'running', cut: false }],
  [{ ok: false }, { title: 'Ran make', state: 'failed' }],
  [{ output: 'x'.repeat(OUTPUT_MAX) }, { state: 'ok', cut: false }],
  [{ output: 'x'.repeat(OUTPUT_MAX + 1) }, { output: 'x'.repeat(OUTPUT_MAX), cut: true }],
  [{ output: 'x', cut: true }, { cut: true }],
  [{ output: '\u001b[1;32m✓\u001b[39m 12 passed\u001b[0m\u001b[K' }, { output: '✓ 12 passed' }],
  [{ output: 'a\r\n1%\r99%\u001b[K\r100%\r\r\nb\r\u001b[2Kc\r' }, { output: 'a\r\n100%\r\r\nc\r' }],
])('a command and its result (%#)', (result, detail) => {
  expect(toolDetail(call('Bash', { command: 'make' }, result))).toMatchObject(detail);
});

test('a long edit shows its first lines, under its path from the work folder', () => {
  const input = { file_path: '/work/src/a.ts', old_string: 'old', new_string: Array(29).fill('new').join('\n') };
  const { title, edit } = toolDetail(call('Edit', input, {}), '/work');
  expect([title, edit?.lines.length, edit?.more]).toEqual(['Edited src/a.ts', 24, 6]);
});

test.each(['\r', 'a\r', '\r\n'])('an output of a million %j is read in no time', (piece) => {
  const result = { output: piece.repeat(1_000_000) };
  expect(processorTime(() => toolDetail(call('Bash', { command: 'make' }, result)))).toBeLessThan(2000);
});
