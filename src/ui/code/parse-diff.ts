// Reads unified diffs in git's form. Any text gives a list; lines that mean nothing are left out.

export interface DiffFile {
  path: string;
  /** Only for a file that was renamed or copied. */
  oldPath?: string;
  copied?: boolean;
  /** Only for a file whose mode was changed. */
  newMode?: string;
  /** The file was added or deleted, and is empty. */
  empty?: boolean;
  binary: boolean;
  hunks: DiffHunk[];
  added: number;
  removed: number;
}

export interface DiffHunk {
  /** The whole header line, with the section that git names in it. */
  header: string;
  lines: HunkLine[];
}

export interface HunkLine {
  kind: 'add' | 'del' | 'context';
  text: string;
  /** Missing for an added line. */
  oldNumber?: number;
  /** Missing for a removed line. */
  newNumber?: number;
}

/** Git names a file's content by its hash. This is the hash of an empty file. */
const EMPTY_FILE = /^index (?:0+\.\.e69de29|e69de29[0-9a-f]*\.\.0+$)/;
const HUNK_HEADER = /^@@ -(\d+)(?:,\d+)? \+(\d+)(?:,\d+)? @@/;

export function parseDiff(text: string): DiffFile[] {
  const files: DiffFile[] = [];
  let file: DiffFile | undefined;
  let hunk: DiffHunk | undefined;
  let oldNumber = 0;
  let newNumber = 0;
  for (const line of text.split('\n')) {
    switch (line[0]) {
      case '+':
        if (!file || !hunk) break;
        hunk.lines.push({ kind: 'add', text: line.slice(1), newNumber: newNumber++ });
        file.added++;
        break;
      case '-':
        if (!file || !hunk) break;
        hunk.lines.push({ kind: 'del', text: line.slice(1), oldNumber: oldNumber++ });
        file.removed++;
        break;
      case ' ':
        hunk?.lines.push({ kind: 'context', text: line.slice(1), oldNumber: oldNumber++, newNumber: newNumber++ });
        break;
      case '@': {
        const header = HUNK_HEADER.exec(line);
        if (!file || !header) break;
        hunk = { header: line, lines: [] };
        file.hunks.push(hunk);
        oldNumber = Number(header[1]);
        newNumber = Number(header[2]);
        break;
      }
      case 'c':
        if (file && line.startsWith('copy from ')) file.copied = true;
        break;
      case 'n':
        if (file && line.startsWith('new mode ')) file.newMode = line.slice('new mode '.length);
        break;
      case 'i':
        if (file && EMPTY_FILE.test(line)) file.empty = true;
        break;
      case 'B':
        if (file && line.startsWith('Binary files')) file.binary = true;
        break;
      case 'd': {
        const started = newFile(line);
        if (!started) break;
        file = started;
        hunk = undefined;
        files.push(file);
        break;
      }
    }
  }
  return files;
}

// Git puts a path that holds unusual characters in quotes, and escapes them.
const QUOTED_OLD = /^diff --git ("a\/(?:[^"\\]|\\.)*") (b\/.*|"b\/(?:[^"\\]|\\.)*")$/;
const QUOTED_NEW = /^diff --git (a\/.*) ("b\/(?:[^"\\]|\\.)*")$/;
/** The paths are split at the last " b/". The look ahead to the end keeps lines that do not match from taking long. */
const PLAIN = /^diff --git (?=.*$)(a\/.*) (b\/.*)$/;

function newFile(header: string): DiffFile | undefined {
  const match = QUOTED_OLD.exec(header) ?? QUOTED_NEW.exec(header) ?? PLAIN.exec(header);
  if (!match) return undefined;
  const oldPath = pathOf(match[1] ?? '');
  const path = pathOf(match[2] ?? '');
  const file: DiffFile = { path, binary: false, hunks: [], added: 0, removed: 0 };
  if (oldPath !== path) file.oldPath = oldPath;
  return file;
}

const ESCAPES: Record<string, string> = { a: '\x07', b: '\b', t: '\t', n: '\n', v: '\v', f: '\f', r: '\r' };
const utf8 = new TextDecoder();

function pathOf(written: string): string {
  if (!written.startsWith('"')) return written.slice(2);
  return written.slice(3, -1).replace(/((?:\\[0-7]{3})+)|\\(.)/g, (_, bytes: string | undefined, mark: string) => {
    if (bytes === undefined) return ESCAPES[mark] ?? mark;
    return utf8.decode(Uint8Array.from(bytes.slice(1).split('\\'), (byte) => parseInt(byte, 8)));
  });
}
