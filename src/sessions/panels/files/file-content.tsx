import { useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import type { ThreadFile } from '@/core/hub/threads/records';
import { formatSize } from '@/lib/size-words';
import { CodeLines } from '@/ui/code/code-lines-view';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { Key } from '@/ui/components/keys/key';
import { Press } from '@/ui/components/keys/press';
import { HubImage } from '@/ui/components/marks/hub-image';
import { useBottomInset } from '@/ui/components/pages/keyboard';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { PreviewKind } from './preview-kind';
import { previewKind } from './preview-kind';

/** A larger text is shown only when the person asks for it. */
export const LARGE_FILE_BYTES = 512 * 1024;

const FOR_OTHER_APPS: Partial<Record<PreviewKind, string>> = {
  pdf: 'A PDF: open it to read it.',
  audio: 'Sound: open it to play it.',
  video: 'A film: open it to play it.',
};

function whyNotShown({ binary, too_large }: ThreadFile, kind?: PreviewKind) {
  if (binary) return 'A binary file: nothing to read here.';
  if (too_large) return 'This file is over 1 MiB, too large to show.';
  return kind && FOR_OTHER_APPS[kind];
}

interface FileContentProps {
  file: ThreadFile;
  name: string;
  /** The hub's path for the file as it is. */
  rawPath: string;
  line?: number;
  find?: string;
  /** Opens the file in another app. */
  onOpen: () => void;
  opening: boolean;
}

export function FileContent({ file, name, rawPath, line, find, onOpen, opening }: FileContentProps) {
  const { c } = useTheme();
  const marginBottom = useBottomInset() + SPACE.lg;
  const [pictureFailed, setPictureFailed] = useState(false);
  const [released, setReleased] = useState(false);
  const kind = previewKind(name);

  if (kind === 'image' && !pictureFailed) {
    return (
      <Press
        testID="file-picture"
        accessibilityLabel={`View ${name}`}
        scale={1}
        onPress={onOpen}
        style={[styles.frame, { marginBottom, backgroundColor: c['color-fill'] }]}
      >
        {/* The picture's address stays the same when the agent changes the picture. */}
        <HubImage
          key={file.size}
          path={rawPath}
          cachePolicy="none"
          contentFit="contain"
          transition={150}
          onError={() => setPictureFailed(true)}
          style={styles.picture}
        />
        {opening && <ActivityIndicator accessibilityLabel="Opening" color={c['color-muted']} style={styles.spinner} />}
      </Press>
    );
  }

  const reason = whyNotShown(file, kind);
  if (reason) {
    const open = <Key testID="file-open" icon="download" label="Open" busy={opening} onPress={onOpen} />;
    return <EmptyState icon="file" title={name} body={reason} action={open} />;
  }
  if (file.text === undefined) return null;
  if (file.size > LARGE_FILE_BYTES && !released) {
    return (
      <EmptyState
        icon="file"
        title={`This file is ${formatSize(file.size)}`}
        body="Large files can make the phone slow."
        action={<Key testID="file-show-large" label="Show it" onPress={() => setReleased(true)} />}
      />
    );
  }
  return <CodeLines text={file.text} line={line} mark={find} />;
}

const styles = StyleSheet.create({
  frame: { flex: 1, marginTop: SPACE.lg, marginHorizontal: SPACE.lg, borderRadius: RADIUS.xl, overflow: 'hidden' },
  picture: { flex: 1 },
  spinner: { position: 'absolute', top: SPACE.md, right: SPACE.md },
});
