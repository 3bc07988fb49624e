/*
 * Shows which version of a frame is on view, with its note, between arrows to the versions before
 * and after. The list of versions goes through `versionStep`, which finds the neighbours. No
 * choice is kept here: a press goes out through `onVersion` and returns as `viewed`.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { frameVersionsQuery } from '@/data/designs/queries';
import type { DesignFrame } from '@/data/designs/records';
import { DESIGN_WORDS } from '@/data/designs/words';
import { IconKey } from '@/ui/components/keys/icon-key';
import { Key } from '@/ui/components/keys/key';
import { Line } from '@/ui/components/text/line';
import { Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { versionStep } from './version-step';

export interface VersionStepperProps {
  frame: DesignFrame;
  /** Undefined for the newest version, also when a newer one comes. The same holds for `onVersion`. */
  viewed: number | undefined;
  onVersion: (version: number | undefined) => void;
}

export function VersionStepper({ frame: { id, current_version }, viewed, onVersion }: VersionStepperProps) {
  // Until the list has been read, `versionStep` counts each number up to `current_version` as a
  // version, so the arrows work at once.
  const { data: versions } = useQuery(frameVersionsQuery(id));
  const { shown, earlier, later, latest } = versionStep(versions, current_version, viewed);
  // Absent while the list loads, and for a version that is not in it.
  const note = versions?.find(({ version }) => version === shown)?.note;
  // Shared by both arrows. At either end there is no version to go to, and the arrow is disabled.
  const stepTo = (version: number | undefined) => ({
    kind: 'glass' as const,
    size: 36,
    disabled: version === undefined,
    // Reaching the newest version reports undefined, not its number. Stepping from 4 to 5 of 5
    // thus keeps following the newest when 6 comes, where a reported 5 would stay at 5.
    onPress: () => onVersion(version === current_version ? undefined : version),
  });
  // Both numbers in the title are version numbers, not places in the list: with 1, 3, 10 and 11
  // listed, the second reads "Version 3 of 11".
  return (
    <View testID="version-stepper" style={styles.row}>
      <IconKey testID="version-earlier" icon="arrowLeft" label={DESIGN_WORDS.earlier} {...stepTo(earlier)} />
      <View style={styles.words}>
        <Txt variant="strong" numberOfLines={1}>
          {`Version ${shown} of ${current_version}`}
        </Txt>
        <Line variant="caption" tone="muted" numberOfLines={1} text={note} />
      </View>
      {/* This stands before the arrow, so that the arrow stays under the finger. */}
      {!latest && (
        <Key
          testID="version-latest"
          label={DESIGN_WORDS.latest}
          kind="quiet"
          size="sm"
          onPress={() => onVersion(undefined)}
        />
      )}
      <IconKey icon="arrowRight" label={DESIGN_WORDS.later} {...stepTo(later)} />
    </View>
  );
}

const styles = StyleSheet.create({
  // The row is as high without a note as with one.
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm, minHeight: 40 },
  words: { flex: 1, alignItems: 'center' },
});
