/*
 * Fetches the HTML of one version and draws it scaled to the measured width. The outer view
 * reports its width as `room`, `frameFit` turns that into a scale and a box, and `content` picks
 * between page, placeholder and error.
 */
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { frameHtmlQuery } from '@/data/designs/queries';
import type { DesignFrame } from '@/data/designs/records';
import { DESIGN_WORDS } from '@/data/designs/words';
import { Skeleton } from '@/ui/components/feedback/skeleton';
import { Detail } from '@/ui/components/text/txt';
import { frameFit, frameHtml } from '@/ui/richtext/frame-fit';
import { SandboxedPage } from '@/ui/richtext/sandboxed-page';
import { RADIUS } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

/**
 * One version of a frame, laid out in its own size and shrunk to the room there is. The last version stays until the
 * next one has been read.
 */
export function FramePage({ frame, version }: { frame: DesignFrame; version: number }) {
  const { c } = useTheme();
  // While another version loads, `html` is still that of the last one. If the read fails, the
  // placeholder ends and `html` is undefined, so the error shows.
  const { data: html, error } = useQuery({ ...frameHtmlQuery(frame.id, version), placeholderData: keepPreviousData });
  // Zero until the first layout has been measured.
  const [room, setRoom] = useState(0);
  const { scale, width, height } = frameFit(frame, room);

  function content() {
    // `html` is asked before `error`, so a failed refetch leaves the page that was already read on
    // show.
    if (html === undefined) {
      return error ? (
        <Detail accessibilityRole="alert" accessibilityLiveRegion="polite">
          {DESIGN_WORDS.frameFailed}
        </Detail>
      ) : (
        <Skeleton height={240} radius={RADIUS.md} />
      );
    }
    // A transform does not change the layout, so the page keeps the frame's own size and is
    // positioned absolutely inside a box of the shrunk size. At a scale of 0.5, a frame 800 wide
    // covers 400, measured from the top left corner.
    return (
      scale > 0 && (
        <View
          style={[styles.box, { width, height, backgroundColor: c['color-field'], borderColor: c['color-hairline'] }]}
        >
          <View style={[styles.page, { width: frame.width, height: frame.height, transform: [{ scale }] }]}>
            <SandboxedPage
              testID="frame-page"
              html={frameHtml(html)}
              scroll={false}
              wideViewport={false}
              style={styles.clear}
            />
          </View>
        </View>
      )
    );
  }

  // Rounded down, so that a width of 390.6 counts as 390 and the fit is never given more room than
  // there is.
  return (
    <View onLayout={({ nativeEvent }) => setRoom(Math.floor(nativeEvent.layout.width))} style={styles.room}>
      {content()}
    </View>
  );
}

const styles = StyleSheet.create({
  room: { alignItems: 'center' },
  box: { borderRadius: RADIUS.md, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  page: { position: 'absolute', transformOrigin: 'top left' },
  clear: { flex: 1, backgroundColor: 'transparent' },
});
