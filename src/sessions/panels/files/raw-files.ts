// The files of a working copy as they are, for pictures and for the phone's other apps.
import { API_BASE_PATH } from '@/core/hub/client/api';
import { connection } from '@/core/hub/client/connection';
import { given } from '@/shell/go';
import { baseNameOf } from '@/ui/code/file-paths';
import { fileHeaders } from '@/ui/files/chat-files';
import { cachedFile, forgetFile, shareFile } from '@/ui/files/local-files';
import { previewOrShare } from '@/ui/files/preview-or-share';

const FOLDER = 'session-files';

/**
 * `URLSearchParams` escapes the path, so an "&" in a file name cannot start another parameter.
 * Empty values are left out by `given`, so no `repo=` is sent for an empty repository.
 */
export function rawFileUrl(id: string, repo: string, path: string, download = false) {
  const query = new URLSearchParams(given({ path, repo, download: download ? '1' : '' }));
  return `${API_BASE_PATH}/threads/${encodeURIComponent(id)}/files/raw?${query}`;
}

/**
 * Slashes at the end of the hub's address are cut, since the path that follows brings its own.
 */
export const rawFileAddress = (hub: string, ...file: Parameters<typeof rawFileUrl>) =>
  hub.replace(/\/+$/, '') + rawFileUrl(...file);

/**
 * All copies lie in one folder, so session, repository and parent folder are part of the name.
 * With 't1', no repository and '../c:\app/main.md' the parts are 't1', '../c:\app/' and 'main.md',
 * which become 't1-.._c__app_-main.md'.
 */
export function rawCachedName(id: string, repo: string, path: string) {
  const name = baseNameOf(path);
  const folder = path.slice(0, path.length - name.length);
  return [id, repo, folder, name || 'file']
    .filter(Boolean)
    .join('-')
    .replace(/[/\\:]/g, '_');
}

/** The file is downloaded each time, as the agent may have changed it. */
function rawFile(id: string, repo: string, path: string) {
  const name = rawCachedName(id, repo, path);
  // Comes before `bring`, which uses the same name.
  forgetFile(FOLDER, name);
  const address = rawFileAddress(connection().hub, id, repo, path, true);
  // Nothing is downloaded until `bring` is called: sharing does so at once, opening leaves it to
  // `previewOrShare`.
  return { name, bring: () => cachedFile(FOLDER, name, address, fileHeaders()) };
}

type RawFile = Parameters<typeof rawFile>;

export const openRawFile = async (...file: RawFile) => previewOrShare([rawFile(...file)], 0);
export const shareRawFile = async (...file: RawFile) => shareFile(await rawFile(...file).bring());
