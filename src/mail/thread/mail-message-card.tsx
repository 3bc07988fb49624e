import { use, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { StoreApi } from 'zustand';
import { useStore } from 'zustand';

import type { MailMessage } from '@/data/mail/records';
import { spoken } from '@/lib/spoken';
import { formatAddresses, senderName } from '@/mail/words/addresses';
import { mailListDate, mailLongDate } from '@/mail/words/mail-words';
import { Skeleton } from '@/ui/components/feedback/skeleton';
import { Press } from '@/ui/components/keys/press';
import { Avatar } from '@/ui/components/marks/avatar';
import { Icon } from '@/ui/components/marks/icon';
import { ScrollToContext } from '@/ui/components/pages/scroll-page';
import { Caption, Detail, Txt } from '@/ui/components/text/txt';
import { ICON, RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { MailFileKey } from './mail-files';
import { MailHtml, START_HEIGHT } from './mail-html';
import { MailPlain } from './mail-plain';

/** A window and a half. */
const DRAWN_AHEAD = 1200;

interface CardProps {
  message: MailMessage;
  /** Whether the card is open at first. From then on the reader opens and folds it. */
  open: boolean;
  /** What is new begins here. In a long conversation the page opens at this place. */
  begins: boolean;
  images: boolean;
  divided: boolean;
  scrolled: StoreApi<number>;
}

export function MailMessageCard({ message, open: atFirst, begins, images, divided, scrolled }: CardProps) {
  const { c } = useTheme();
  const [open, setOpen] = useState(atFirst);
  // HTML takes a web view, so it is drawn only as it comes near. It stays when the mails above it grow.
  const [top, setTop] = useState(Infinity);
  const near = useStore(scrolled, (y) => top < y + DRAWN_AHEAD);
  const card = useRef<View>(null);
  const scrollTo = use(ScrollToContext);
  const { height } = useWindowDimensions();
  function placed(y: number) {
    if (begins && top === Infinity && y > height / 2 && card.current) scrollTo?.(card.current, false);
    setTop((before) => Math.min(before, y));
  }
  const { id, from, date, html, attachments } = message;
  const sender = senderName(from);
  const line = open ? recipients(message) : message.snippet;
  return (
    <View
      ref={card}
      testID={`mail-message-${id}`}
      onLayout={({ nativeEvent }) => placed(nativeEvent.layout.y)}
      style={divided && [styles.divided, { borderTopColor: c['color-hairline'] }]}
    >
      <Press
        accessibilityLabel={`${spoken(sender, mailLongDate(date), line)}${open ? '' : '. Tap to open'}`}
        aria-expanded={open}
        scale={1}
        onPress={() => setOpen(!open)}
        style={styles.head}
        pressedStyle={styles.pressed}
      >
        <Avatar name={sender} seed={from.address} size={34} />
        <View style={styles.grows}>
          <View style={styles.line}>
            <Txt variant="strong" numberOfLines={1} style={styles.grows}>
              {sender}
            </Txt>
            {message.starred && <Icon name="star" size={ICON.sm} strokeWidth={2.4} color={c['color-warning']} />}
            <Caption>{mailListDate(date)}</Caption>
          </View>
          <Detail numberOfLines={open ? 3 : 1}>{line}</Detail>
        </View>
      </Press>
      {open && (
        <View style={styles.body}>
          {!html ? (
            <MailPlain testID={`mail-text-${id}`} text={message.text} />
          ) : near ? (
            <MailHtml
              testID={`mail-html-${id}`}
              html={html}
              images={images}
              pictures={attachments.filter(({ inline }) => inline)}
            />
          ) : (
            <Skeleton height={START_HEIGHT} radius={RADIUS.md} />
          )}
          {attachments.map((file) => !file.inline && <MailFileKey key={file.id} file={file} />)}
        </View>
      )}
    </View>
  );
}

const recipients = ({ to, cc }: MailMessage) =>
  `To ${formatAddresses(to) || 'no one'}${cc.length > 0 ? ` · Cc ${formatAddresses(cc)}` : ''}`;

const styles = StyleSheet.create({
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
  head: { flexDirection: 'row', gap: SPACE.md, paddingVertical: SPACE.md },
  pressed: { opacity: 0.7 },
  grows: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.sm },
  body: { gap: SPACE.sm, paddingBottom: SPACE.md },
});
