/*
 * Draws the files of a draft as a sideways-scrolling row of square tiles, each with a caption and
 * a remove key. The components here keep no state of the files: `progress`, `id` and `error` come
 * in with each `DraftFile`, and presses go back out through `onRemove` and `onRetry`. What a tile
 * shows follows from two of those fields: without an `id` it is veiled, and with an `error` it can
 * be pressed. The one thing remembered is how far the row was scrolled.
 */
import type { ImageProps } from 'expo-image';
import { Image } from 'expo-image';
import { useEffect, useRef } from 'react';
import type { ScrollViewProps } from 'react-native';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { DraftFile } from '@/common/drafts/draft';
import { fileKind } from '@/data/attachments/file-kinds';
import { afterTwoFrames } from '@/platform/after-two-frames';
import { Press } from '@/ui/components/keys/press';
import { HubImage } from '@/ui/components/marks/hub-image';
import { Icon } from '@/ui/components/marks/icon';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { Txt } from '@/ui/components/text/txt';
import { ICON, MOTION, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { attachMissed } from './attach';

const TILE = 64;
const REMOVE_KEY = 22;
/** How far the remove key stands out over its tile. */
const OVERHANG = 6;

export interface AttachmentStripProps {
  files: readonly DraftFile[];
  onRemove: (fileKey: string) => void;
  /** A failed file was pressed. */
  onRetry: (file: DraftFile) => void;
  /**
   * Starts the test ids of the parts as well: a file "a.txt" gives "attachments-a.txt" and
   * "attachments-remove-a.txt".
   */
  testID?: string;
}

/** The files of a draft as a row of tiles. */
export function AttachmentStrip({ files, onRemove, onRetry, testID = 'attachments' }: AttachmentStripProps) {
  const { p } = useTheme();
  // Must stand above the empty return. A draft without files still has to ask for a missed photo,
  // which would be its first, and hooks must run in the same order at each render.
  useEffect(attachMissed, []);
  if (files.length === 0) return null;
  return (
    <Tiles
      testID={testID}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.files}
    >
      {files.map((file) => (
        <View key={file.key} style={styles.file}>
          <Tile file={file} testID={`${testID}-${file.name}`} onRetry={() => onRetry(file)} />
          <Txt variant="caption" tone={file.error ? 'danger' : 'faint'} numberOfLines={1} style={styles.caption}>
            {file.error ? 'Failed' : file.name}
          </Txt>
          <Press
            testID={`${testID}-remove-${file.name}`}
            accessibilityLabel={`Remove ${file.name}`}
            hitSlop={10}
            onPress={() => onRemove(file.key)}
            style={[styles.remove, { backgroundColor: p.fg }]}
          >
            <Icon name="close" size={12} strokeWidth={2.6} color={p.onInk} />
          </Press>
        </View>
      ))}
    </Tiles>
  );
}

/**
 * When the last tiles are removed, Android stays where they were, and may show none of the others. Told to go there again,
 * it goes no further than to the end.
 */
function Tiles(props: ScrollViewProps) {
  const tiles = useRef<ScrollView>(null);
  // A ref and not state, since the offset changes with each scroll event and nothing drawn depends
  // on it.
  const x = useRef(0);
  // The caller's props are spread before `horizontal` and the two handlers, so they cannot replace
  // them. `onContentSizeChange` also runs when a file is added; then the row is sent to where it
  // already stands.
  return (
    <ScrollView
      ref={tiles}
      {...props}
      horizontal
      onScroll={({ nativeEvent }) => void (x.current = nativeEvent.contentOffset.x)}
      onContentSizeChange={() => afterTwoFrames(() => tiles.current?.scrollTo({ x: x.current, animated: false }))}
    />
  );
}

/**
 * One file, as a button that works only while there is an `error`. In the spoken label the error
 * goes before the `id`: "a.txt: Too big. Try again", then "a.txt" once uploaded, and "a.txt,
 * uploading" until then.
 */
function Tile({ file, testID, onRetry }: { file: DraftFile; testID: string; onRetry: () => void }) {
  const { c } = useTheme();
  const { name, type, uri, id, error, progress = 0 } = file;
  // Goes by the type alone: "image/heic" is drawn as a picture, while "video/mp4" gets the file
  // icon and its kind.
  const picture = type.startsWith('image/');
  const look: Omit<ImageProps, 'source'> = {
    contentFit: 'cover',
    transition: MOTION.fast,
    style: [StyleSheet.absoluteFill, !!error && styles.faded],
  };
  // Later children lie over earlier ones, so the veil has to come after the picture. On an error
  // the file icon is left out, because the refresh icon takes the middle. A `progress` of 0.426
  // shows as 43 percent.
  return (
    <Press
      testID={testID}
      accessibilityLabel={error ? `${name}: ${error}. Try again` : id ? name : `${name}, uploading`}
      disabled={!error}
      onPress={onRetry}
      style={[
        styles.tile,
        { backgroundColor: c['color-fill'], borderColor: c[error ? 'color-danger' : 'color-border'] },
      ]}
    >
      {picture &&
        (uri.startsWith('/') ? (
          <HubImage path={uri} {...look} />
        ) : (
          <Image source={{ uri }} accessibilityLabel="" {...look} />
        ))}
      {!picture && !error && (
        <>
          <Icon name="file" size={ICON.lg} color={c['color-muted']} />
          <Txt variant="caps" tone="muted">
            {fileKind(name)}
          </Txt>
        </>
      )}
      {!id && (
        <View
          style={[StyleSheet.absoluteFill, styles.veil, { backgroundColor: c[error ? 'color-danger-soft' : 'scrim'] }]}
        >
          {error ? (
            <Icon name="refresh" size={ICON.lg} color={c['color-danger']} />
          ) : (
            <View style={styles.track}>
              <ProgressBar percent={Math.round(progress * 100)} label="Uploaded" height={4} />
            </View>
          )}
        </View>
      )}
    </Press>
  );
}

/**
 * The padding of `file` makes room for the remove key: the box is 64 + 6 = 70 wide, and the key of
 * 22 in its corner covers 16 of the tile and stands out by 6. The key is a sibling of the tile, as
 * `overflow: 'hidden'` would cut it off inside.
 */
const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  files: { gap: SPACE.xs },
  file: { gap: SPACE.xxs, paddingTop: OVERHANG, paddingRight: OVERHANG },
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.xxs,
    width: TILE,
    height: TILE,
    borderRadius: RADIUS.lg,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  faded: { opacity: 0.25 },
  veil: { alignItems: 'center', justifyContent: 'center' },
  track: { position: 'absolute', bottom: SPACE.xs, width: 48 },
  caption: { width: TILE, textAlign: 'center' },
  remove: {
    position: 'absolute',
    top: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'center',
    width: REMOVE_KEY,
    height: REMOVE_KEY,
    borderRadius: RADIUS.pill,
  },
});
