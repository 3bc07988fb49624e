import { useState } from 'react';
import { Linking, StyleSheet, View } from 'react-native';

import type { MailFile } from '@/data/mail/records';
import { quietly } from '@/lib/quietly';
import { Skeleton } from '@/ui/components/feedback/skeleton';
import { RADIUS } from '@/ui/theme/tokens';

import { useInlinePictures } from './inline-pictures';
import { disarmed, linkToOpen, mailDocument, onPaper, readMeasure } from './mail-document';
import { MailFileKey } from './mail-files';
import { MailPage } from './mail-page';

export const START_HEIGHT = 120;

interface MailHtmlProps {
  html: string;
  /** Whether pictures may come from other servers. */
  images: boolean;
  /** The files of the pictures in it. Those that don't fit into the page stand under it. */
  pictures?: MailFile[];
  testID?: string;
}

/** A mail's HTML, as high as it needs: the screen around it scrolls. */
export function MailHtml({ html, images, pictures = [], testID }: MailHtmlProps) {
  const read = useInlinePictures(onPaper(disarmed(html)));
  if (!read) return <Skeleton height={START_HEIGHT} radius={RADIUS.md} />;
  return (
    <>
      <Paper page={mailDocument(read.whole, { images })} testID={testID} />
      {pictures.map(
        (file) => read.leftOut.includes(file.id.toLowerCase()) && <MailFileKey key={file.id} file={file} />,
      )}
    </>
  );
}

function openLink(address: string) {
  const link = linkToOpen(address);
  if (link) void quietly('open a link of a mail', () => Linking.openURL(link));
}

/**
 * The size is a state of this part alone. A page with pictures has megabytes, and must not be made again for a new
 * height.
 */
function Paper({ page, testID }: { page: string; testID?: string }) {
  const [width, setWidth] = useState(0);
  const [height, setHeight] = useState(START_HEIGHT);
  return (
    <View
      testID={testID}
      // While another screen covers this one it has no width.
      onLayout={({ nativeEvent: { layout } }) => setWidth((old) => Math.round(layout.width) || old)}
      style={[styles.paper, { height }]}
    >
      {width > 0 && (
        <MailPage
          key={width}
          testID={testID && `${testID}-view`}
          page={page}
          width={width}
          onMessage={(data) => setHeight((old) => readMeasure(data) ?? old)}
          onLink={openLink}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  paper: { borderRadius: RADIUS.md, backgroundColor: '#ffffff', overflow: 'hidden' },
});
