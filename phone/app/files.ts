// Expo's file system, on the phone's storage.
import fs from 'node:fs';
import path from 'node:path';

import type { Disk } from './disk';
import { CACHE, DOCUMENTS } from './disk';
import type { Network } from './requests';
import { transfers } from './transfers';

interface CreateOptions {
  overwrite?: boolean;
  intermediates?: boolean;
  idempotent?: boolean;
}

const statOf = (file: string) => fs.statSync(file, { throwIfNoEntry: false });

export function fileSystem(expo: any, disk: Disk, network: Network) {
  abstract class Entry extends expo.SharedObject {
    constructor(public uri: string) {
      super();
    }
    validatePath() {}

    get file() {
      return disk.at(this.uri);
    }
    get modificationTime() {
      return statOf(this.file)?.mtimeMs ?? null;
    }

    delete() {
      if (!fs.existsSync(this.file))
        throw new Error(`Unable to delete file or directory: '${this.uri}' does not exist`);
      fs.rmSync(this.file, { recursive: true });
    }

    /** Where a file or folder comes to lie that is moved to this address. */
    private placeFor(to: Entry, overwrite = false): string {
      const inside = to instanceof FileSystemDirectory && to.exists;
      const place = inside ? `${to.uri}${path.basename(this.uri)}` : to.uri;
      if (!fs.existsSync(path.dirname(disk.at(place)))) throw new Error('The destination path does not exist');
      if (fs.existsSync(disk.at(place)) && !overwrite) throw new Error('Destination already exists');
      return place;
    }
    copySync(to: Entry, options?: CreateOptions) {
      fs.cpSync(this.file, disk.at(this.placeFor(to, options?.overwrite)), { recursive: true });
    }
    moveSync(to: Entry, options?: CreateOptions) {
      const place = this.placeFor(to, options?.overwrite);
      fs.renameSync(this.file, disk.at(place));
      this.uri = place;
    }
    async copy(to: Entry, options?: CreateOptions) {
      this.copySync(to, options);
    }
    async move(to: Entry, options?: CreateOptions) {
      this.moveSync(to, options);
    }
  }

  class FileSystemFile extends Entry {
    get exists() {
      return statOf(this.file)?.isFile() === true;
    }
    get size() {
      return statOf(this.file)?.size ?? null;
    }

    create({ overwrite, intermediates }: CreateOptions = {}) {
      if (this.exists && !overwrite) throw new Error('Unable to create file or directory: it already exists');
      if (intermediates) fs.mkdirSync(path.dirname(this.file), { recursive: true });
      fs.writeFileSync(this.file, '');
    }
    write(content: string | Uint8Array, options?: { append?: boolean; encoding?: 'utf8' | 'base64' }) {
      const bytes = typeof content === 'string' ? Buffer.from(content, options?.encoding) : content;
      disk.write(this.uri, bytes, options?.append);
    }

    textSync() {
      return fs.readFileSync(this.file, 'utf8');
    }
    base64Sync() {
      return fs.readFileSync(this.file, 'base64');
    }
    bytesSync() {
      return new Uint8Array(fs.readFileSync(this.file));
    }
    async text() {
      return this.textSync();
    }
    async base64() {
      return this.base64Sync();
    }
    async bytes() {
      return this.bytesSync();
    }
  }

  class FileSystemDirectory extends Entry {
    constructor(uri: string) {
      super(uri.replace(/\/?$/, '/'));
    }
    get exists() {
      return statOf(this.file)?.isDirectory() === true;
    }
    create({ intermediates, idempotent }: CreateOptions = {}) {
      if (this.exists && idempotent) return;
      if (this.exists) throw new Error('Unable to create file or directory: it already exists');
      fs.mkdirSync(this.file, { recursive: intermediates });
    }
    listAsRecords() {
      return fs.readdirSync(this.file, { withFileTypes: true }).map((entry) => {
        const isDirectory = entry.isDirectory();
        return { isDirectory, uri: `${this.uri}${encodeURIComponent(entry.name)}${isDirectory ? '/' : ''}` };
      });
    }
  }

  return {
    ...transfers(expo, disk, network),
    FileSystemFile,
    FileSystemDirectory,
    documentDirectory: DOCUMENTS,
    cacheDirectory: CACHE,
    bundleDirectory: 'asset://',
    totalDiskSpace: 1e11,
    get availableDiskSpace() {
      return disk.isFull ? 0 : 5e10;
    },
    info(uri: string) {
      const stat = statOf(disk.at(uri));
      return { exists: stat !== undefined, isDirectory: stat?.isDirectory() ?? null };
    },
  };
}
