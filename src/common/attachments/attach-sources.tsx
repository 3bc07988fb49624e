/*
 * Draws a row of keys, one for each place a file can come from, and reports the id of the one
 * pressed. It opens no camera or picker itself: the caller does that in onPick. The keys are built
 * from the SOURCES table, so a further source is a new entry there.
 */
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { Icon } from '@/ui/components/marks/icon';
import type { IconName } from '@/ui/components/marks/icon-paths';
import { Txt } from '@/ui/components/text/txt';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { AttachSource } from './attach';

/**
 * Shared by the style and by touchSlop, so the touch area is worked out from the height that is
 * really drawn.
 */
const HEIGHT = 40;

/**
 * Listed in the order in which they are drawn. The hint is not visible on the key; it is handed
 * over as the accessibility hint, for screen readers.
 */
const SOURCES: { id: AttachSource; label: string; icon: IconName; hint: string }[] = [
  { id: 'camera', label: 'Camera', icon: 'camera', hint: 'A screen, a whiteboard, an error on another device' },
  { id: 'photos', label: 'Photos', icon: 'image', hint: 'Screenshots and pictures, several at once' },
  { id: 'files', label: 'Files', icon: 'folder', hint: 'Logs, PDFs, anything from Files' },
];

export interface AttachSourcesProps {
  onPick: (source: AttachSource) => void;
  /** The test id of the text box. */
  testID: string;
}

/** Where a file can come from. */
export function AttachSources({ onPick, testID }: AttachSourcesProps) {
  // Colours come from the theme at render time, so they are added inline; the static sheet below
  // holds what no theme changes.
  const { c } = useTheme();
  return (
    <View testID={`${testID}-attach-menu`} style={styles.row}>
      {SOURCES.map(({ id, label, icon, hint }) => (
        <Press
          key={id}
          testID={`${testID}-attach-${id}`}
          accessibilityLabel={label}
          accessibilityHint={hint}
          hitSlop={touchSlop(HEIGHT)}
          onPress={() => onPick(id)}
          style={[styles.key, { backgroundColor: c['color-fill'] }]}
          pressedStyle={{ backgroundColor: c['color-fill-hover'] }}
        >
          <Icon name={icon} color={c['color-muted']} />
          <Txt variant="smallStrong" numberOfLines={1} style={styles.label}>
            {label}
          </Txt>
        </Press>
      ))}
    </View>
  );
}

/**
 * The keys grow to share the width of a row and wrap to the next when they do not fit. The height
 * is fixed, so a label has to stay on one line: it may shrink and is then cut short.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACE.sm },
  key: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    height: HEIGHT,
    paddingHorizontal: SPACE.sm,
    borderRadius: RADIUS.lg,
  },
  label: { flexShrink: 1 },
});
