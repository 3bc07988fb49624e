// The phone's storage: a folder of this machine, in which files lie under the addresses that they have on the phone.
import { randomUUID } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const HOME = 'file:///data/user/0/org.quarnsoft.orvane/';

export const DOCUMENTS = `${HOME}files/`;
export const CACHE = `${HOME}cache/`;
export const UPDATES = `${CACHE}updates/`;

export class Disk {
  /** Whether there is no room left. */
  isFull = false;
  private readonly folder = fs.mkdtempSync(path.join(os.tmpdir(), 'orvane-phone-'));

  constructor() {
    for (const uri of [DOCUMENTS, UPDATES]) fs.mkdirSync(this.at(uri), { recursive: true });
  }

  /** Where a file of the phone lies on this machine. */
  at = (uri: string) => path.join(this.folder, fileURLToPath(uri));

  /** On a full disk Android empties the file before the write fails. */
  write(uri: string, bytes: Uint8Array, append = false) {
    fs.writeFileSync(this.at(uri), this.isFull ? '' : bytes, { flag: append ? 'a' : 'w' });
    if (this.isFull && bytes.length > 0) throw new Error('write failed: ENOSPC (No space left on device)');
  }

  /** Copies a file of another app into the cache. Gives its address there. */
  copyIn(folder: string, extension: string, bytes: Uint8Array) {
    const uri = `${CACHE}${folder}/${randomUUID()}.${extension}`;
    fs.mkdirSync(this.at(`${CACHE}${folder}`), { recursive: true });
    this.write(uri, bytes);
    return uri;
  }

  remove() {
    fs.rmSync(this.folder, { recursive: true });
  }
}
