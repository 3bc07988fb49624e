// The app updates itself from its hub: it asks for a newer release now and then, downloads the package, looks into it
// and hands it to the system's installer.
import { createStore, useStore } from 'zustand';

import { connection } from '@/core/hub/client/connection';
import { inTime } from '@/lib/in-time';
import { readJsonDocument, writeJsonDocument } from '@/lib/json-document';
import { quietly } from '@/lib/quietly';
import { untilStalled } from '@/lib/until-stalled';
import { subscribeAppInFront } from '@/platform/app-in-front';
import { deletePackages, downloadPackage, updater } from '@/platform/app-packages';
import { errorText } from '@/ui/components/feedback/errors';

import { checkDownloaded } from './check-downloaded';
import type { Release } from './records';
import { ALLOW_HTTP, decide, dueForCheck, manifestAddress, manifestOf, readRelease } from './releases';
import { runningVersion } from './running-version';
import type { UpdatePhase, UpdateState } from './update-state';
import { core, isNewer } from './versions';

const STATE_FILE = 'app-update.json';
const PROGRESS_EVERY_MS = 250;

export const store = createStore<UpdateState>(() => ({
  phase: { kind: 'idle' },
  lastCheckedAt: null,
  skipped: null,
  upToDate: false,
}));

export const updateState = () => store.getState();
export const useAppUpdate = () => useStore(store);

const setPhase = (phase: UpdatePhase) => store.setState({ phase });

/** Without its native module the app can offer releases, but not install them. */
export const canSelfInstall = () => updater !== null;

/** The newest release that the hub has named, even if the person has skipped it. It is kept for the next start. */
let known: Release | null = null;
let restored = false;
let download: AbortController | null = null;

// Asking the hub

/** Asks again only after some hours, unless the person wants to know now. */
export async function checkForUpdate(forced = false) {
  if (!restored) restore();
  const { phase, lastCheckedAt, skipped } = updateState();
  if (!['idle', 'offer', 'failed'].includes(phase.kind) || !dueForCheck(lastCheckedAt, Date.now(), forced)) return;
  const { hub } = connection();
  const address = manifestAddress(hub, ALLOW_HTTP);
  if (address === null) {
    const message = 'Updates are checked only with a hub on https.';
    if (forced) setPhase({ kind: 'failed', release: null, message });
    return;
  }
  // An offer that stands would go and come back under the finger.
  if (forced || phase.kind !== 'offer') setPhase({ kind: 'checking' });
  const asked = updateState().phase;
  try {
    const release = readRelease(await inTime(askHub(address)), hub);
    const running = runningVersion().version;
    const decision = decide({ release, running, skipped: forced ? null : skipped });
    known = release && isNewer(release.version, running) ? release : null;
    store.setState({
      // The person may have taken the offer up meanwhile, or put it off.
      ...(updateState().phase === asked && { phase: decision.kind === 'offer' ? decision : { kind: 'idle' } }),
      lastCheckedAt: Date.now(),
      upToDate: decision.kind === 'none',
    });
    save();
  } catch (error) {
    if (updateState().phase !== asked) return;
    const message = errorText(error);
    if (forced) setPhase({ kind: 'failed', release: null, message });
    else if (asked.kind === 'checking') setPhase({ kind: 'idle' });
  }
}

/** Gives what the hub says about its newest release; null when it has none. */
async function askHub(address: string): Promise<unknown> {
  const asking = fetch(address, { credentials: 'omit', headers: { Accept: 'application/json' } });
  const answer = await asking.catch(() => {
    throw new Error('The hub could not be asked.');
  });
  if (answer.status === 404) return null;
  if (!answer.ok) throw new Error(`The hub answered ${answer.status}.`);
  return answer.json();
}

/** Asks at once and each time that the person comes back to the app. Returns the function that stops it. */
export function startUpdateChecks() {
  void checkForUpdate();
  return subscribeAppInFront((inFront) => {
    if (!inFront) return;
    const { phase } = updateState();
    // The person may have come back from the system's settings.
    if (phase.kind === 'allow' && updater?.canInstall()) void downloadAndInstall();
    else void checkForUpdate();
  });
}

// Downloading and installing

export async function downloadAndInstall() {
  const release = offered();
  if (!updater || !release) return;
  if (!updater.canInstall()) return askToInstall(release);
  download = new AbortController();
  const { signal } = download;
  setPhase({ kind: 'downloading', release, written: 0, total: release.size });
  let shownAt = 0;
  try {
    const fetchPackage = (stop: AbortSignal, moved: () => void) =>
      downloadPackage(release.url, `Orvane-${core(release.version)}.apk`, {
        signal: stop,
        onProgress(written, total) {
          moved();
          if (updateState().phase.kind !== 'downloading' || Date.now() - shownAt < PROGRESS_EVERY_MS) return;
          shownAt = Date.now();
          setPhase({ kind: 'downloading', release, written, total: total > 0 ? total : release.size });
        },
      });
    const file = await untilStalled(fetchPackage, signal);
    setPhase({ kind: 'verifying', release });
    const [inspected, ownSigners] = await Promise.all([updater.inspect(file), updater.ownSigners()]);
    const fault = checkDownloaded({ release, inspected, ownSigners, runningBuild: runningVersion().build });
    if (fault !== null || signal.aborted) throw new Error(fault ?? '');
    install(release, file);
  } catch (error) {
    giveUp(release, error, signal.aborted);
  }
  download = null;
}

/**
 * Android ends the app when the person allows this. So it is asked for first, while there is no download that could be
 * lost.
 */
function askToInstall(release: Release) {
  try {
    setPhase({ kind: 'allow', release });
    updater?.openInstallSettings();
  } catch (error) {
    giveUp(release, error);
  }
}

/** Hands over a package that has passed its checks. */
export function install(release: Release, file: string) {
  try {
    setPhase({ kind: 'ready', release, file });
    updater?.install(file);
  } catch (error) {
    giveUp(release, error);
  }
}

function giveUp(release: Release, error: unknown, cancelled = false) {
  // The next download tries again to delete them.
  void quietly('delete old packages', deletePackages);
  if (!cancelled) setPhase({ kind: 'failed', release, message: errorText(error, 'The download failed.') });
  else if (updateState().phase.kind !== 'idle') setPhase({ kind: 'offer', release });
}

// What the person decides

/** The release that can be downloaded or skipped now. */
function offered(): Release | null {
  const { phase } = updateState();
  return phase.kind === 'offer' || phase.kind === 'failed' || phase.kind === 'allow' ? phase.release : null;
}

/** Does not offer this version again, unless the person asks for updates. */
export function skipVersion() {
  const release = offered();
  if (!release) return;
  store.setState({ phase: { kind: 'idle' }, skipped: release.version });
  save();
}

/** Offers the release again at the next check. */
export function later() {
  setPhase({ kind: 'idle' });
  cancelDownload();
}

export const cancelDownload = () => download?.abort();

// The state is kept in a file. The app can do without it.

function restore() {
  restored = true;
  const kept = readJsonDocument(STATE_FILE);
  const skipped = typeof kept.skipped === 'string' ? kept.skipped : null;
  known = readRelease(kept.offered, connection().hub);
  const decision = decide({ release: known, running: runningVersion().version, skipped });
  store.setState({
    lastCheckedAt: typeof kept.lastCheckedAt === 'number' ? kept.lastCheckedAt : null,
    skipped,
    upToDate: kept.upToDate === true && decision.kind === 'none',
    ...(decision.kind === 'offer' && { phase: decision }),
  });
}

function save() {
  const { lastCheckedAt, skipped, upToDate } = updateState();
  const kept = { lastCheckedAt, skipped, upToDate, offered: known && manifestOf(known) };
  void quietly('keep what is known of updates', () => writeJsonDocument(STATE_FILE, kept));
}
