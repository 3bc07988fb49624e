// The browser's twin: files live as long as the page, and open in a tab.
export interface LocalFile {
  uri: string;
}

const files = new Map<string, LocalFile>();

export async function cachedFile(
  folder: string,
  name: string,
  address: string,
  headers: Record<string, string>,
): Promise<LocalFile> {
  const path = `${folder}/${name}`;
  const kept = files.get(path);
  if (kept) return kept;
  const answer = await fetch(address, { headers });
  if (!answer.ok) throw new Error(`The server answered ${answer.status}.`);
  const file = { uri: URL.createObjectURL(await answer.blob()) };
  files.set(path, file);
  return file;
}

export function forgetFile(folder: string, name: string) {
  files.delete(`${folder}/${name}`);
}

export function writtenFile(_folder: string, _name: string, base64: string, type: string): LocalFile {
  const bytes = Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));
  return { uri: URL.createObjectURL(new Blob([bytes], { type })) };
}

export async function openElsewhere({ uri }: LocalFile) {
  window.open(uri);
}

export const shareFile = openElsewhere;
