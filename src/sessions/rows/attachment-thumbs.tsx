import { StyleSheet, View } from 'react-native';

import { splitFiles } from '@/common/files/split-files';
import { useOpenFile } from '@/common/files/use-open-file';
import { attachmentUrl } from '@/core/hub/uploads/attachments';
import type { Attachment } from '@/core/session/attachment';
import { Press } from '@/ui/components/keys/press';
import { touchSlop } from '@/ui/components/keys/touch-slop';
import { HubImage } from '@/ui/components/marks/hub-image';
import { Icon } from '@/ui/components/marks/icon';
import { Txt } from '@/ui/components/text/txt';
import { MOTION, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

interface AttachmentThumbsProps {
  files: Attachment[];
  /** A file takes the touch for itself, so it needs to know what a long press on its message does. */
  onLongPress?: () => void;
}

const CHIP_HEIGHT = 28;
const CHIP_SLOP = touchSlop(CHIP_HEIGHT);

/** The files of a message: pictures small, the others by name. */
export function AttachmentThumbs({ files, onLongPress }: AttachmentThumbsProps) {
  const { c } = useTheme();
  const { opening, open } = useOpenFile();
  const { pictures, others } = splitFiles(files);
  const ground = { backgroundColor: c['color-fill'], borderColor: c['color-border'] };
  return (
    <View style={styles.files}>
      {pictures.map((file) => (
        <Press
          key={file.id}
          testID={`picture-${file.id}`}
          accessibilityLabel={`View ${file.name}`}
          onPress={() => open(file, pictures)}
          onLongPress={onLongPress}
          style={[styles.picture, ground]}
        >
          <HubImage
            path={attachmentUrl(file.id)}
            contentFit="cover"
            transition={MOTION.fast}
            style={StyleSheet.absoluteFill}
          />
        </Press>
      ))}
      {others.map((file) => (
        <Press
          key={file.id}
          testID={`file-${file.id}`}
          accessibilityLabel={`Open ${file.name}`}
          hitSlop={CHIP_SLOP}
          onPress={() => open(file, others)}
          onLongPress={onLongPress}
          style={[styles.chip, ground]}
        >
          <Icon name={opening === file.id ? 'download' : 'paperclip'} size={13} color={c['color-muted']} />
          <Txt variant="caption" tone="muted" numberOfLines={1} style={styles.name}>
            {file.name}
          </Txt>
        </Press>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  files: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    gap: SPACE.xs,
    maxWidth: '100%',
  },
  picture: {
    width: 64,
    height: 64,
    borderRadius: RADIUS.lg,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    maxWidth: 180,
    minHeight: CHIP_HEIGHT,
    paddingHorizontal: SPACE.sm,
    borderRadius: RADIUS.md,
    borderWidth: StyleSheet.hairlineWidth,
  },
  name: { flexShrink: 1 },
});
