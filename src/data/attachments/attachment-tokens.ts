// A text can name its files where they belong, as "[📎 readings.csv]". Which files it sends is read from these tokens, so
// every file of one text has a name of its own.

export const attachmentToken = (name: string) => `[📎 ${name}]`;

/** The file's name for the text, unlike all that are `taken`. */
export function attachmentName(path: string, taken: readonly string[]): string {
  const name = cleanName(path);
  const dot = name.lastIndexOf('.');
  const end = dot > 0 ? dot : name.length;
  let free = name;
  for (let count = 2; taken.includes(free); count += 1) free = `${name.slice(0, end)}-${count}${name.slice(end)}`;
  return free;
}

const cleanName = (path: string) =>
  path
    .slice(Math.max(path.lastIndexOf('/'), path.lastIndexOf('\\')) + 1)
    .replace(/[[\]\u0000-\u001f\u007f]/g, '')
    .trim()
    .replace(/^\.+|\.+$/g, '')
    .trim() || 'file';
