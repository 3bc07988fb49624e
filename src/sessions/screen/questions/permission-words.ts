// What an agent asks to do, so that all of it can be read: a short title, and below it whatever the title leaves out.
import type { EditLine } from '@/core/session/tools/tool-summary';
import { planOf, relativeTo, summarizeTool } from '@/core/session/tools/tool-summary';
import type { WireRecord } from '@/lib/wire-data';
import type { IconName } from '@/ui/components/icon-paths';
import type { VerbatimProps } from '@/ui/components/verbatim';
import { verbatimText } from '@/ui/components/verbatim-text';

/** How many characters fit into the three lines of a title, on a narrow phone with large texts. */
const SHORT = 50;

export const fitsTitle = (text: string) => text.length <= SHORT && !text.includes('\n') && verbatimText(text) === text;

/** The fields of a call that the lines of an edit show already. */
const EDIT_FIELDS = ['content', 'old_string', 'new_string', 'edits'];

export function permissionWords(tool: string, input: WireRecord, workDir: string) {
  const { icon, ask, target, command, edit, args } = summarizeTool(tool, input, workDir);
  const plan = planOf(tool, input);
  const named = command === undefined && !args && fitsTitle(target) ? target : '';
  const lines = edit?.lines ?? [];

  const isTold = (name: string, value: unknown) =>
    value === command ||
    value === plan ||
    (lines.length > 0 && EDIT_FIELDS.includes(name)) ||
    (typeof value === 'string' && named !== '' && relativeTo(value, workDir) === named);
  const further = Object.entries(input).filter(([name, value]) => !isTold(name, value));

  return {
    icon: icon as IconName,
    title: plan === undefined ? `Allow ${[ask || tool, named].filter(Boolean).join(' ')}?` : 'Go ahead with this plan?',
    plan,
    blocks: [
      ...(command ? [{ text: `$ ${command}` }] : []),
      ...editBlocks(lines),
      ...(further.length > 0 ? [{ text: further.map(fieldLine).join('\n') }] : []),
    ],
  };
}

/** The further lines of a field are indented, as one of them could pass for another field. */
const fieldLine = ([name, value]: [string, unknown]) =>
  `${name}: ${typeof value === 'string' ? value : JSON.stringify(value, null, 2)}`.replaceAll('\n', '\n  ');

/** Lines of one kind that follow each other are shown as one block. */
function editBlocks(lines: EditLine[]): VerbatimProps[] {
  const blocks: { kind: EditLine['kind']; texts: string[] }[] = [];
  for (const { kind, text } of lines) {
    const last = blocks.at(-1);
    if (last?.kind === kind) last.texts.push(text);
    else blocks.push({ kind, texts: [text] });
  }
  return blocks.map(({ kind, texts }) => ({
    text: texts.join('\n'),
    tone: kind === 'add' ? 'success' : 'danger',
    label: kind === 'add' ? 'Added' : 'Taken out',
  }));
}
