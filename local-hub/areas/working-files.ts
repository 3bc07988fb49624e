// The files of a session's working copy: listed, read, searched and downloaded.
import type { ThreadFolder } from '@/core/hub/threads/records';

import type { MemberCalls } from '../calls';
import type { Company } from '../company';
import { HubError, missing } from '../hub-error';
import { copyOf, filesIn } from './working-copies';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'GET /threads/{id}/files/raw': { query: { path: string; repo?: string; download?: 1 }; answer: Response };
  }
}

const MOST_BYTES = 1024 * 1024;
const MOST_LISTED = 20_000;
const MOST_MATCHES = 200;

function filesOf(company: Company, id: string, query: URLSearchParams) {
  const { repo, log, state } = copyOf(company, id, query.get('repo'));
  const files = new Map<string, string | Buffer>();
  // The files from the log are set second, so they win over one changed by hand at the same path.
  for (const { path, content, status } of state.loose) if (status !== 'deleted') files.set(path, content);
  for (const [path, text] of filesIn(repo, log)) files.set(path, text);
  return files;
}

export const workingFileCalls: MemberCalls = {
  'GET /threads/{id}/files': ({ company, path, query }) => {
    const files = filesOf(company, path.id, query);
    const name = query.get('path') ?? '';
    const content = files.get(name);
    // No file has this path, so it is taken as a folder, and `folderOf` answers 404 if there is
    // none either.
    if (content === undefined) return folderOf(files, name);
    // Counted in bytes of UTF-8, not in characters: “é” makes 2. A text of exactly 1 MiB is still
    // sent.
    const size = Buffer.byteLength(content);
    const binary = typeof content !== 'string';
    const too_large = size > MOST_BYTES;
    return { text: binary || too_large ? undefined : content, size, binary, too_large };
  },

  'GET /threads/{id}/files/raw': ({ company, path, query }) => {
    const name = query.get('path') ?? '';
    const content = filesOf(company, path.id, query).get(name);
    if (content === undefined) throw missing('file');
    const type = name.endsWith('.png') ? 'image/png' : 'application/octet-stream';
    return new Response(new Uint8Array(Buffer.from(content)), { headers: { 'Content-Type': type } });
  },

  'GET /threads/{id}/file-list': ({ company, path, query }) => {
    const files = [...filesOf(company, path.id, query).keys()].sort();
    return { files: files.slice(0, MOST_LISTED), truncated: files.length > MOST_LISTED };
  },

  'GET /threads/{id}/file-search': ({ company, path: { id }, query }) => {
    const wanted = query.get('q')?.toLowerCase();
    if (!wanted) throw new HubError(422, 'missing_field', 'A search needs words.');
    // Each line counts once, at its first match. Lines and columns start at 1, so a line without a
    // match gets -1 + 1 = 0 and is dropped. Binary files have no lines to search.
    const matches = [...filesOf(company, id, query)].flatMap(([path, content]) =>
      (typeof content === 'string' ? content.split('\n') : [])
        .map((text, at) => ({ path, line: at + 1, column: text.toLowerCase().indexOf(wanted) + 1, text }))
        .filter(({ column }) => column > 0),
    );
    // All matches are collected before the cut, which is how `truncated` is known.
    return { matches: matches.slice(0, MOST_MATCHES), truncated: matches.length > MOST_MATCHES };
  },
};

/** Folders come first. */
function folderOf(files: Map<string, string | Buffer>, folder: string): ThreadFolder {
  // The slash keeps files of src-old out of src.
  const start = folder === '' ? '' : `${folder}/`;
  const entries = new Map<string, ThreadFolder['entries'][number]>();
  for (const [file, content] of files) {
    if (!file.startsWith(start)) continue;
    // In the folder src, the file src/a/b.ts gives the name a with b.ts below it, so a is a
    // folder. Other files below a set the same entry again, which keeps it single.
    const [name = '', ...below] = file.slice(start.length).split('/');
    const dir = below.length > 0;
    entries.set(name, { name, dir, size: dir ? 0 : Buffer.byteLength(content) });
  }
  // Folders exist only through the files in them, so one without files is unknown. The root may be
  // empty.
  if (entries.size === 0 && folder !== '') throw new HubError(404, 'not_found', `There is no ${folder} here.`);
  return { entries: [...entries.values()].sort((a, b) => Number(b.dir) - Number(a.dir) || (a.name < b.name ? -1 : 1)) };
}
