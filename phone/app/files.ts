// The phone's files, kept in memory.
const DOCUMENTS = 'file:///data/user/0/app/files/';
const CACHE = 'file:///data/user/0/app/cache/';

export const UPDATES = `${CACHE}updates/`;

const pathOf = (of: unknown) => (typeof of === 'string' ? of : (of as { uri: string }).uri);

export function fileSystem(expo: any) {
  const files = new Map<string, Buffer>();
  const read = (uri: string) => {
    const bytes = files.get(uri);
    if (!bytes) throw new Error(`There is no file ${uri}`);
    return bytes;
  };

  class Entry extends expo.SharedObject {
    uri: string;
    constructor(...parts: unknown[]) {
      super();
      const [first = '', ...rest] = parts.map(pathOf);
      this.uri = rest.reduce((path, part) => `${path.replace(/\/$/, '')}/${part}`, first);
    }
    validatePath() {}
  }

  class FileSystemFile extends Entry {
    get exists() {
      return files.has(this.uri);
    }
    get size() {
      return files.get(this.uri)?.length ?? 0;
    }
    create() {
      files.set(this.uri, Buffer.alloc(0));
    }
    write(content: string | Uint8Array) {
      files.set(this.uri, Buffer.from(content as string));
    }
    textSync() {
      return read(this.uri).toString('utf8');
    }
    async text() {
      return this.textSync();
    }
    async bytes() {
      return new Uint8Array(read(this.uri));
    }
    moveSync(to: Entry) {
      files.set(to.uri, read(this.uri));
      files.delete(this.uri);
    }
    delete() {
      files.delete(this.uri);
    }
  }

  class FileSystemDirectory extends Entry {
    get exists() {
      return true;
    }
    create() {}
    delete() {
      for (const uri of [...files.keys()]) if (uri.startsWith(this.uri)) files.delete(uri);
    }
    listAsRecords() {
      return [...files.keys()].filter((uri) => uri.startsWith(this.uri)).map((uri) => ({ isDirectory: false, uri }));
    }
  }

  class Task extends expo.SharedObject {}

  return {
    FileSystemFile,
    FileSystemDirectory,
    FileSystemFileHandle: Task,
    FileSystemUploadTask: Task,
    FileSystemDownloadTask: Task,
    FileSystemWatcher: Task,
    documentDirectory: DOCUMENTS,
    cacheDirectory: CACHE,
    bundleDirectory: 'asset:///',
    appleSharedContainers: {},
    totalDiskSpace: 1e11,
    availableDiskSpace: 5e10,
    info: (uri: string) => ({ exists: true, isDirectory: !files.has(uri) }),
  };
}
