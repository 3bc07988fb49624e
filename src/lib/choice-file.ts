// Remembers what the person chose last in a form: a small JSON file whose values are all texts. A form can do without
// it, so a file that cannot be read counts as empty, and nobody hears of one that cannot be written.
import { isRecord } from './wire-data';

export interface ChoiceStore {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
}

interface ChoiceFile {
  exists: boolean;
  textSync(): string;
  write(text: string): void;
}

/** Reads the file once, when it is first asked. Make one store for each file and keep it: two would not know of each other. */
export function fileChoiceStore(file: () => ChoiceFile): ChoiceStore {
  let choices: Map<string, string> | undefined;
  const loaded = () => (choices ??= readChoices(file));
  return {
    getItem: (key) => loaded().get(key) ?? null,
    setItem(key, value) {
      loaded().set(key, value);
      try {
        file().write(JSON.stringify(Object.fromEntries(loaded())));
      } catch {
        // The choice holds until the app ends.
      }
    },
  };
}

function readChoices(file: () => ChoiceFile): Map<string, string> {
  try {
    const handle = file();
    const kept: unknown = handle.exists ? JSON.parse(handle.textSync()) : {};
    const entries = isRecord(kept) ? Object.entries(kept) : [];
    return new Map(entries.filter((entry): entry is [string, string] => typeof entry[1] === 'string'));
  } catch {
    return new Map();
  }
}
