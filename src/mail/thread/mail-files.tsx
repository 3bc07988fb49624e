import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { connection } from '@/core/hub/client/connection';
import { mailFileUrl } from '@/data/mail/mail-file-url';
import type { MailFile } from '@/data/mail/records';
import { fileSize } from '@/lib/size-words';
import { toastError } from '@/ui/components/feedback/errors';
import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { Txt } from '@/ui/components/text/txt';
import { cachedFileName, fileHeaders } from '@/ui/files/chat-files';
import { cachedFile } from '@/ui/files/local-files';
import { previewOrShare } from '@/ui/files/preview-or-share';
import { useOnce } from '@/ui/hooks/use-once';
import { HIT, ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/** Brings the file onto the phone, unless it is there, and opens it. */
export function openMailFile(file: Pick<MailFile, 'id' | 'name'>) {
  const address = connection().hub.replace(/\/+$/, '') + mailFileUrl(file.id);
  const bring = () => cachedFile('mail-files', cachedFileName(file), address, fileHeaders());
  return previewOrShare([{ name: file.name, bring }], 0);
}

export function MailFileKey({ file }: { file: MailFile }) {
  const [open, opening] = useOnce(() => openMailFile(file).catch(toastError));
  return (
    <Press testID={`mail-file-${file.name}`} accessibilityLabel={`Open ${file.name}`} scale={0.99} onPress={open}>
      <MailFileLine file={file} busy={opening} />
    </Press>
  );
}

export function MailFileLine({ file, busy = false }: { file: MailFile; busy?: boolean }) {
  const { c } = useTheme();
  return (
    <View style={[styles.line, { backgroundColor: c['color-fill'] }]}>
      {busy ? (
        <ActivityIndicator accessibilityLabel="Loading" size={ICON.md} color={c['color-muted']} />
      ) : (
        <Icon name="paperclip" color={c['color-muted']} />
      )}
      <Txt variant="small" numberOfLines={1} style={styles.name}>
        {file.name}
      </Txt>
      <Txt variant="caption" tone="muted">
        {fileSize(file.size)}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.sm,
    minHeight: HIT,
    paddingHorizontal: SPACE.md,
    borderRadius: RADIUS.lg,
  },
  name: { flex: 1 },
});
