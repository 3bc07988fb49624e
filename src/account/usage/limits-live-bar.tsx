/*
 * Shows how fresh the limits are, with a key to read them again. It keeps no state: the parent
 * says through `reading` when a request is under way, and the newest check among the accounts
 * gives the age.
 */
import { StyleSheet, View } from 'react-native';

import { updatedAgo } from '@/core/hub/time-words';
import type { LimitsCard } from '@/core/hub/usage/records';
import { newestCheck } from '@/data/usage/limits-cards';
import { Key } from '@/ui/components/keys/key';
import { LiveDot } from '@/ui/components/marks/live-dot';
import { Caption, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

interface LimitsLiveBarProps {
  accounts: readonly LimitsCard[];
  /** The devices have been asked, and have not answered yet. */
  reading: boolean;
  now: number;
  onRefresh: () => void;
}

/** How fresh the limits are. */
export function LimitsLiveBar({ accounts, reading, now, onRefresh }: LimitsLiveBarProps) {
  // Undefined when no account has been checked, which gives “Not read by a device yet”.
  const newest = newestCheck(accounts);
  // A first read already lights the dot, before there is any check to show.
  const live = reading || newest !== undefined;
  const age = newest ? `Updated ${updatedAgo(newest, now)}` : 'Not read by a device yet';
  return (
    <View testID="limits-live" style={[styles.row, styles.wraps]}>
      <View style={styles.words}>
        <View style={styles.row}>
          <LiveDot live={live} tone={live ? 'success' : 'faint'} />
          <Txt variant="smallStrong">{reading ? 'Reading…' : age}</Txt>
        </View>
        <Caption>
          Each device reads every account it has every 5 minutes, sessions or not. Reading sends nothing to the model.
        </Caption>
      </View>
      <Key
        testID="limits-refresh"
        label="Refresh"
        icon="refresh"
        kind="quiet"
        size="sm"
        busy={reading}
        onPress={onRefresh}
      />
    </View>
  );
}

/**
 * The words ask for 220 first; where that and the key do not fit side by side, the key wraps
 * below.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  wraps: { flexWrap: 'wrap' },
  words: { flexGrow: 1, flexShrink: 1, flexBasis: 220, gap: SPACE.xxs },
});
