/*
 * Plays a phone in memory to show that a write which breaks off never costs the old text. The fake
 * `File` keeps its contents in `mockPhone` and counts each change as a step, and a test sets how
 * many steps are left or that the phone is full.
 */
import { deleteDocument, readDocument, setDocumentAside, writeDocument } from './documents';

/** A phone that is full, or that goes off after some more steps. Android empties a file before it writes it. */
const mockPhone = { files: new Map<string, string>(), full: false, steps: Infinity };

jest.mock('expo-file-system', () => {
  const step = (change: () => void) => {
    // It throws before the change, so the step at which the phone goes off leaves no trace.
    if (mockPhone.steps === 0) throw new Error('The phone is off.');
    mockPhone.steps -= 1;
    change();
  };
  class File {
    name: string;
    constructor(_folder: string, name: string) {
      this.name = name;
    }
    get exists() {
      return mockPhone.files.has(this.name);
    }
    textSync() {
      return mockPhone.files.get(this.name);
    }
    write(text: string) {
      step(() => mockPhone.files.set(this.name, ''));
      if (mockPhone.full) throw new Error('No space left on device');
      step(() => mockPhone.files.set(this.name, text));
    }
    moveSync(to: File, options?: { overwrite: boolean }) {
      if (to.exists && !options?.overwrite) throw new Error('The file exists.');
      // Replacing a file takes two steps, so the phone can go off when the old one is gone and the
      // new one not yet renamed.
      if (to.exists) to.delete();
      step(() => {
        mockPhone.files.set(to.name, this.textSync()!);
        mockPhone.files.delete(this.name);
      });
    }
    delete() {
      step(() => mockPhone.files.delete(this.name));
    }
  }
  return { File, Paths: {} };
});

beforeEach(() => {
  mockPhone.files.clear();
  Object.assign(mockPhone, { full: false, steps: Infinity });
  writeDocument('words', 'old');
});

// A write has four steps: empty the next file, fill it, delete the old one, rename. After three,
// only the complete next file is left, and reading renames it.
test.each([0, 1, 2, 3])('a phone that goes off after step %i of a write has one version whole', (steps) => {
  mockPhone.steps = steps;
  expect(() => writeDocument('words', 'newer')).toThrow();
  mockPhone.steps = Infinity;
  expect(readDocument('words')).toBe(steps < 3 ? 'old' : 'newer');
  writeDocument('words', 'newest');
  expect([...mockPhone.files]).toEqual([['words', 'newest']]);
});

test('a full phone says so, and keeps what it had', () => {
  mockPhone.full = true;
  expect(() => writeDocument('words', 'newer')).toThrow('No space left');
  // Here no older version exists. If the empty next file stayed behind, reading would take it for
  // the document and give "" instead of null.
  expect(() => writeDocument('others', 'first')).toThrow('No space left');
  expect([readDocument('words'), readDocument('others')]).toEqual(['old', null]);
});

test('a file that was set aside is not replaced by the next one, and a deleted one stays away', () => {
  setDocumentAside('words');
  expect(readDocument('words')).toBeNull();
  writeDocument('words', 'new');
  expect([...mockPhone.files.values()].sort()).toEqual(['new', 'old']);
  // One step leaves an empty next file beside "new". Deleting has to remove both, or reading would
  // bring the next one back.
  mockPhone.steps = 1;
  expect(() => writeDocument('words', 'newer')).toThrow();
  mockPhone.steps = Infinity;
  deleteDocument('words');
  expect(readDocument('words')).toBeNull();
});
