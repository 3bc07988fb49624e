// Remembers what the person chose last in a form: a small JSON file whose values are all texts. A form can do without
// it, so nobody hears of a file that cannot be read or written.
import { readJsonDocument, writeJsonDocument } from './json-document';
import { quietly } from './quietly';

export interface ChoiceStore {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
}

/**
 * Reads the file when it is first needed. Make one store for each file and keep it, as two would not know of each
 * other's changes.
 */
export function fileChoiceStore(name: string): ChoiceStore {
  let choices: Map<string, string> | undefined;
  const loaded = () => (choices ??= readChoices(name));
  return {
    getItem: (key) => loaded().get(key) ?? null,
    setItem(key, value) {
      loaded().set(key, value);
      void quietly('keep a choice', () => writeJsonDocument(name, Object.fromEntries(loaded())));
    },
  };
}

const readChoices = (name: string) =>
  new Map(
    Object.entries(readJsonDocument(name)).filter((entry): entry is [string, string] => typeof entry[1] === 'string'),
  );
