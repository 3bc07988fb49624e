// A page that the agent made, shown where it was published and on the whole screen.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { threadPageQuery } from '@/data/sessions/pages';
import { formatPageSize } from '@/lib/size-words';
import { useKeepRow } from '@/ui/components/conversation/conversation-row';
import { Skeleton } from '@/ui/components/feedback/skeleton';
import { Key } from '@/ui/components/keys/key';
import { Surface } from '@/ui/components/pages/surface';
import { Detail, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { PAGE_HEIGHT } from '@/ui/richtext/page-document';
import { SandboxedPage } from '@/ui/richtext/sandboxed-page';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import type { RowOf } from './conversation-row';
import { useRowActions } from './row-actions';

/**
 * Shows a page in the log and, on request, over the whole screen. Both places use PageWebView with
 * the same pageId and so read the same query: a page that the card has loaded is there at once in
 * the full screen.
 */
export function PageCard({ row: { key, pageId, title, bytes } }: { row: RowOf<'page'> }) {
  const [full, setFull] = useState(false);
  // The full screen needs both flags. When the focus goes, the modal goes too, but "full" stays
  // set, so it is back when the focus returns.
  const focused = useFocused();
  // The modal lives inside this row. If the list dropped the row while it is open, the modal and
  // its state would go with it.
  useKeepRow(full);
  return (
    <Surface testID={`page-${key}`} kind="flat" style={styles.card}>
      <View style={styles.head}>
        <Txt variant="strong" numberOfLines={1} style={styles.fill}>
          {title}
        </Txt>
        <Detail>{formatPageSize(bytes)}</Detail>
        <Key testID={`page-full-${key}`} label="Full screen" icon="maximize" size="sm" onPress={() => setFull(true)} />
      </View>
      <PageWebView testID={`page-view-${key}`} pageId={pageId} fill={false} />
      {full && focused && <PageFullScreen pageId={pageId} title={title} onClose={() => setFull(false)} />}
    </Surface>
  );
}

/**
 * Closing goes through onClose alone, for the key as well as for onRequestClose, which Android
 * calls for its back button. The state itself stays with PageCard.
 */
function PageFullScreen({ pageId, title, onClose }: { pageId: string; title: string; onClose: () => void }) {
  const { c } = useTheme();
  // The modal reaches under the status and navigation bars, so these insets become padding that
  // keeps the title and the page clear of them.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Modal statusBarTranslucent navigationBarTranslucent animationType="none" onRequestClose={onClose}>
      <View style={[styles.fill, { paddingTop: top, paddingBottom: bottom, backgroundColor: c['sheet-solid'] }]}>
        <View style={[styles.card, styles.fill]}>
          <View style={styles.head}>
            <Txt variant="title" numberOfLines={1} accessibilityRole="header" style={styles.fill}>
              {title}
            </Txt>
            <Key testID="page-close" label="Close" size="sm" onPress={onClose} />
          </View>
          <PageWebView testID="page-full" pageId={pageId} fill />
        </View>
      </View>
    </Modal>
  );
}

interface PageWebViewProps {
  pageId: string;
  /** The page takes all the room and scrolls. Without this it is as high as it needs. */
  fill: boolean;
  /**
   * Goes on the frame; the page inside gets it with "-view" added, as in "page-full-view".
   */
  testID: string;
}

/**
 * Loads one page and frames it, either as high as its content or filling its parent.
 */
function PageWebView({ pageId, fill, testID }: PageWebViewProps) {
  const { c } = useTheme();
  const { threadId } = useRowActions();
  const { data: page, isError } = useQuery(threadPageQuery(threadId, pageId));
  // Starts at the least height and then follows what the page reports through onHeight. With
  // "fill" the value is still stored, but the frame does not use it.
  const [height, setHeight] = useState(PAGE_HEIGHT.min);
  // The data is looked at before the error, so a page that was loaded once stays up when a later
  // fetch of it fails.
  if (!page) {
    return isError ? (
      <Detail>The page could not be loaded.</Detail>
    ) : (
      <Skeleton height={PAGE_HEIGHT.min} radius={RADIUS.md} />
    );
  }
  // Scrolling goes with "fill": a frame of the reported height leaves it to the list around, and
  // one that fills its parent scrolls the page inside.
  return (
    <View
      testID={testID}
      style={[styles.frame, { backgroundColor: c['color-field'] }, fill ? styles.fill : { height }]}
    >
      <SandboxedPage
        testID={`${testID}-view`}
        html={page.html}
        scroll={fill}
        onHeight={setHeight}
        style={styles.fill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: SPACE.sm, padding: SPACE.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  fill: { flex: 1 },
  frame: { borderRadius: RADIUS.md, overflow: 'hidden' },
});
