import { StyleSheet, useWindowDimensions } from 'react-native';

import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { Txt } from '@/ui/components/text/txt';
import { HIT, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { DiffTally } from '../session-facts';

const HEIGHT = 34;
/** In a narrower window the counts would leave too little room for the title. */
const ROOM_FOR_COUNTS = 380;

/** The way to what the session has changed and not committed. */
export function ChangesKey({ count, onPress }: { count: DiffTally | undefined; onPress: () => void }) {
  const { c } = useTheme();
  const { width, fontScale } = useWindowDimensions();
  const changed = count && count.files > 0 ? count : undefined;
  return (
    <Press
      testID="changes-key"
      accessibilityLabel={
        changed
          ? `Changes: ${changed.files} files, ${changed.added} lines added, ${changed.removed} removed`
          : 'Changes'
      }
      hitSlop={(HIT - HEIGHT) / 2}
      onPress={onPress}
      style={[styles.key, changed && { backgroundColor: c['color-fill-strong'], borderColor: c['color-border'] }]}
    >
      <Icon name="diff" size={16} color={c[changed ? 'color-text' : 'color-muted']} />
      {changed && width >= ROOM_FOR_COUNTS * fontScale && (
        <>
          <Txt variant="caption" tone="success" style={styles.count}>{`+${changed.added}`}</Txt>
          <Txt variant="caption" tone="danger" style={styles.count}>{`−${changed.removed}`}</Txt>
        </>
      )}
    </Press>
  );
}

const styles = StyleSheet.create({
  key: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.xs,
    height: HEIGHT,
    minWidth: HEIGHT,
    paddingHorizontal: SPACE.sm,
    borderRadius: RADIUS.pill,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'transparent',
  },
  count: { fontVariant: ['tabular-nums'] },
});
