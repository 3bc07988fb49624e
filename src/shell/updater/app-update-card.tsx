/*
 * Shows the updater's current phase as a card and passes presses back to the updater.
 * `AppUpdateCard` decides whether there is a card at all and draws the head, which stays the same
 * throughout. `Progress` picks the words and keys for the phase. Nothing is kept here: the phase
 * comes from `useAppUpdate`, and the keys call the updater's functions.
 */
import { StyleSheet, View } from 'react-native';

import { Key } from '@/ui/components/keys/key';
import { Icon } from '@/ui/components/marks/icon';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { Surface } from '@/ui/components/pages/surface';
import { Wrap } from '@/ui/components/pages/wrap';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { Release } from './records';
import type { UpdatePhase } from './update-state';
import {
  cancelDownload,
  canSelfInstall,
  downloadAndInstall,
  install,
  later,
  skipVersion,
  useAppUpdate,
} from './updater';
import { progressShare, progressText, UPDATE_COPY, versionTitle } from './words';

/** Offers a newer release and follows it until the installer has it. Draws nothing when there is none. */
export function AppUpdateCard() {
  const { phase } = useAppUpdate();
  const { c } = useTheme();
  // Idle and checking have no `release` field, and a failed check has one that is null. Both end
  // up as null here and so draw no card.
  const release = 'release' in phase ? phase.release : null;
  // Called before the early return, since a hook may not be skipped. The card needs its consent as
  // well as a release.
  const offered = useHeldBack(release, release !== null);
  if (!release || !offered) return null;
  return (
    <Surface kind="flat" testID="app-update" style={styles.card}>
      <View style={styles.head}>
        <Icon name="download" size={ICON.lg} color={c['color-accent-ink']} />
        <View style={styles.title}>
          <Txt variant="strong" numberOfLines={1} testID="app-update-title">
            {versionTitle(release.version)}
          </Txt>
          <Txt variant="caption" tone="muted">
            {UPDATE_COPY.available}
          </Txt>
        </View>
      </View>
      <Progress phase={phase} />
    </Surface>
  );
}

function Progress({ phase }: { phase: UpdatePhase }) {
  // The switch narrows the phase, so each case can read only the fields that its kind has.
  switch (phase.kind) {
    case 'offer':
      return (
        <>
          <Notes release={phase.release} />
          <Line variant="small" tone="muted" text={!canSelfInstall() && UPDATE_COPY.iosNote} />
          <OfferKeys go={UPDATE_COPY.update} />
        </>
      );
    // The card above already returns when the release is null. The test for it here satisfies the
    // type, which still allows null.
    case 'failed':
      return (
        <>
          {phase.release && <Notes release={phase.release} />}
          <Txt variant="small" tone="danger" testID="app-update-error">
            {phase.message}
          </Txt>
          <OfferKeys go={UPDATE_COPY.tryAgain} />
        </>
      );
    // The bar wants a percentage and the helper gives a share, so 0.25 becomes 25. Skip and later
    // are not offered here; the one way out is to cancel.
    case 'downloading':
      return (
        <>
          <View testID="app-update-progress" style={styles.progress}>
            <ProgressBar percent={100 * progressShare(phase.written, phase.total)} />
            <Txt variant="monoSmall" tone="muted">
              {progressText(phase.written, phase.total)}
            </Txt>
          </View>
          <Wrap>
            <Key testID="app-update-cancel" label={UPDATE_COPY.cancel} size="sm" onPress={cancelDownload} />
          </Wrap>
        </>
      );
    // No keys in this phase: the download is over and the outcome of the check decides what comes
    // next.
    case 'verifying':
      return <Line variant="small" tone="muted" text={UPDATE_COPY.verifying} />;
    // The two phases share a layout, and their kinds double as keys of `UPDATE_COPY`, so renaming
    // a kind means renaming its text too. The same key does different work: under `allow` there is
    // no file yet, so it starts the download, while under `ready` it hands over the file already
    // there and nothing is fetched twice.
    case 'allow':
    case 'ready':
      return (
        <>
          <Txt variant="small" tone={phase.kind === 'allow' ? 'text' : 'muted'}>
            {UPDATE_COPY[phase.kind]}
          </Txt>
          <Wrap>
            <Key
              testID="app-update-install"
              label={UPDATE_COPY.install}
              kind="primary"
              size="sm"
              onPress={() => (phase.kind === 'allow' ? void downloadAndInstall() : install(phase.release, phase.file))}
            />
            <LaterKey />
          </Wrap>
        </>
      );
    // Idle and checking, which the card never passes on, as they carry no release.
    default:
      return null;
  }
}

/**
 * The hub writes the notes and their length is open, so they are cut at four lines.
 */
const Notes = ({ release }: { release: Release }) => (
  <Line variant="small" numberOfLines={4} testID="app-update-notes" text={release.notes} />
);

/**
 * Serves the first offer and the retry, which differ only in the label `go`. Where the app cannot
 * install packages itself the main key is left out, and skip and later remain.
 */
const OfferKeys = ({ go }: { go: string }) => (
  <Wrap>
    {canSelfInstall() && (
      <Key testID="app-update-go" label={go} kind="primary" size="sm" onPress={() => void downloadAndInstall()} />
    )}
    <Key testID="app-update-skip" label={UPDATE_COPY.skip} kind="quiet" size="sm" onPress={skipVersion} />
    <LaterKey />
  </Wrap>
);

const LaterKey = () => (
  <Key testID="app-update-later" label={UPDATE_COPY.later} kind="quiet" size="sm" onPress={later} />
);

const styles = StyleSheet.create({
  card: { gap: SPACE.md, padding: SPACE.lg },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.md },
  title: { flex: 1 },
  progress: { gap: SPACE.xs },
});
