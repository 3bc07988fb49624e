// What an agent asks to do, so that all of it can be read: a short title, and below it whatever the title leaves out.
import { planOf, relativeTo, summarizeTool } from '@/core/session/tools/tool-summary';
import type { WireRecord } from '@/lib/wire-data';
import { isRecord } from '@/lib/wire-data';
import type { IconName } from '@/ui/components/marks/icon-paths';
import type { VerbatimProps } from '@/ui/components/text/verbatim';
import { verbatimText } from '@/ui/components/text/verbatim-text';

/** How many characters fit into the three lines of a title, on a narrow phone with large texts. */
const SHORT = 50;

export const fitsTitle = (text: string) => text.length <= SHORT && !text.includes('\n') && verbatimText(text) === text;

const ADDED = { tone: 'success', label: 'Added' } as const;

/** The texts of an edit. All else in it stands there by its name. */
const EDIT_TEXTS = new Map<string, Omit<VerbatimProps, 'text'>>([
  ['old_string', { tone: 'danger', label: 'Taken out' }],
  ['new_string', ADDED],
  ['content', ADDED],
]);

export function permissionWords(tool: string, input: WireRecord, workDir: string) {
  const { icon, ask, target, command, edit, args } = summarizeTool(tool, input, workDir);
  const plan = planOf(tool, input);
  const named = command === undefined && !args && fitsTitle(target) ? target : '';
  const isTold = (value: unknown) =>
    value === command ||
    value === plan ||
    (typeof value === 'string' && named !== '' && relativeTo(value, workDir) === named);
  const told = Object.keys(input).find((name) => isTold(input[name]));
  const further = Object.entries(input).filter(([name]) => name !== told);

  return {
    icon: icon as IconName,
    title: plan === undefined ? `Allow ${[ask || tool, named].filter(Boolean).join(' ')}?` : 'Go ahead with this plan?',
    plan,
    blocks: [
      ...(command ? [{ text: `$ ${command}` }] : []),
      ...(edit ? further.flatMap(editBlocks) : further.length > 0 ? [{ text: further.map(fieldLine).join('\n') }] : []),
    ],
  };
}

/** The further lines of a field are indented, as one of them could pass for another field. */
const fieldLine = ([name, value]: [string, unknown]) =>
  `${name}: ${typeof value === 'string' ? value : JSON.stringify(value, null, 2)}`.replaceAll('\n', '\n  ');

function editBlocks([name, value]: [string, unknown], _at: number, fields: [string, unknown][]): VerbatimProps[] {
  const look = EDIT_TEXTS.get(name);
  if (look && typeof value === 'string') {
    // The end of the last line needs no line of its own, unless only one of the texts has it.
    const ends = fields.every(([other, text]) => !EDIT_TEXTS.has(other) || text === '' || /\n$/.test(String(text)));
    const text = ends ? value.replace(/\n$/, '') : value;
    return value === '' && name !== 'content' ? [] : [{ ...look, text }];
  }
  if (name === 'edits' && Array.isArray(value) && value.every(isRecord)) {
    return value.flatMap((edit) => Object.entries(edit).flatMap(editBlocks));
  }
  return [{ text: fieldLine([name, value]) }];
}
