import { StyleSheet, View } from 'react-native';

import { attachmentUrl } from '@/core/hub/uploads/attachments';
import type { Attachment } from '@/core/session/attachment';
import { isShownImage } from '@/data/attachments/file-kinds';
import { HubImage } from '@/ui/components/hub-image';
import { Icon } from '@/ui/components/icon';
import { Txt } from '@/ui/components/txt';
import { MOTION, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** The files of a message: pictures small, the others by name. */
export function AttachmentThumbs({ files }: { files: Attachment[] }) {
  const { c } = useTheme();
  const ground = { backgroundColor: c['color-fill'], borderColor: c['color-border'] };
  return (
    <View style={styles.files}>
      {files.map(({ id, name, content_type }) =>
        isShownImage(content_type) ? (
          <HubImage
            key={id}
            path={attachmentUrl(id)}
            accessibilityLabel={name}
            contentFit="cover"
            transition={MOTION.fast}
            style={[styles.picture, ground]}
          />
        ) : (
          <View key={id} style={[styles.chip, ground]}>
            <Icon name="paperclip" size={13} color={c['color-muted']} />
            <Txt variant="caption" tone="muted" numberOfLines={1} style={styles.name}>
              {name}
            </Txt>
          </View>
        ),
      )}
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
  picture: { width: 64, height: 64, borderRadius: RADIUS.lg, borderWidth: StyleSheet.hairlineWidth },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    maxWidth: 180,
    paddingHorizontal: SPACE.sm,
    paddingVertical: SPACE.xs + 2,
    borderRadius: RADIUS.md,
    borderWidth: StyleSheet.hairlineWidth,
  },
  name: { flexShrink: 1 },
});
