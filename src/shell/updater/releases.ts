// Which releases the app believes, which of them it offers, and when it asks for them.
import { API_BASE_PATH } from '@/core/hub/client/api';
import { isRecord, textOf } from '@/lib/wire-data';
import { buildSettings } from '@/platform/build-settings';

import type { Release, ReleaseManifest } from './records';
import { compareVersions, isNewer, isVersion } from './versions';

export const UPDATE_PLATFORM = buildSettings.updatePlatform;
export const ALLOW_HTTP = buildSettings.updatesOverHttp;
export const CHECK_EVERY_MS = 3 * 60 * 60_000;
const LARGEST_PACKAGE = 512 * 1024 * 1024;

const ORIGIN = /^(https?):\/\/([^/?#@\s]+)(?:[/?#]|$)/i;

/** The origin of an address; null for one that names a user, as such an address can look like another one's. */
function originOf(address: string, allowHttp: boolean): string | null {
  const [, scheme = '', authority = ''] = ORIGIN.exec(address.trim()) ?? [];
  const origin = `${scheme}://${authority}`.toLowerCase();
  return origin.startsWith('https://') || (allowHttp && origin.startsWith('http://')) ? origin : null;
}

/** Where the hub names its newest release; null when updates may not come from such a hub. */
export function manifestAddress(hub: string, allowHttp: boolean): string | null {
  const origin = originOf(hub, allowHttp);
  return origin && `${origin}${API_BASE_PATH}/releases/latest?platform=${UPDATE_PLATFORM}`;
}

/** Gives null for a manifest that is not to be believed: the package must be on the hub itself. */
export function readRelease(value: unknown, hub: string, allowHttp = ALLOW_HTTP): Release | null {
  if (!isRecord(value)) return null;
  const { platform, size } = value;
  const [version, url, sha256] = [textOf(value.version), textOf(value.url), textOf(value.sha256)];
  const origin = originOf(hub, allowHttp);
  if (origin === null || originOf(url, allowHttp) !== origin) return null;
  if (platform !== UPDATE_PLATFORM || !isVersion(version) || !/^[\da-f]{64}$/i.test(sha256)) return null;
  if (typeof size !== 'number' || !Number.isInteger(size) || size < 1 || size > LARGEST_PACKAGE) return null;
  return {
    version,
    url,
    sha256: sha256.toLowerCase(),
    size,
    notes: textOf(value.notes),
    publishedAt: textOf(value.published_at),
  };
}

/** Turns a release back into a manifest that `readRelease` accepts. */
export const manifestOf = ({ publishedAt, ...release }: Release): ReleaseManifest => ({
  ...release,
  platform: UPDATE_PLATFORM,
  published_at: publishedAt,
});

export type UpdateDecision = { kind: 'none' } | { kind: 'offer'; release: Release };

export interface Versions {
  release: Release | null;
  running: string;
  /** The version that the person does not want to be offered again. */
  skipped: string | null;
}

export function decide({ release, running, skipped }: Versions): UpdateDecision {
  if (!release || !isNewer(release.version, running)) return { kind: 'none' };
  const isSkipped = skipped !== null && compareVersions(release.version, skipped) === 0;
  return isSkipped ? { kind: 'none' } : { kind: 'offer', release };
}

/** If the last check lies in the future, the clock was set back, and the check counts for nothing. */
export const dueForCheck = (last: number | null, now: number, forced: boolean) =>
  forced || last === null || last > now || now - last >= CHECK_EVERY_MS;
