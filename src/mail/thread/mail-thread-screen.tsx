import { useQuery } from '@tanstack/react-query';
import { useDeferredValue, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { createStore } from 'zustand';

import { mailboxesQuery, mailThreadQuery } from '@/data/mail/queries';
import type { Mailbox, MailKind, MailMessage, MailThreadRecord } from '@/data/mail/records';
import { useStartDraft } from '@/mail/home/use-start-draft';
import { subjectLine } from '@/mail/words/mail-words';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Key } from '@/ui/components/keys/key';
import { Screen } from '@/ui/components/pages/screen';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Surface } from '@/ui/components/pages/surface';
import { Wrap } from '@/ui/components/pages/wrap';
import { Aside, Detail, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { SPACE } from '@/ui/theme/tokens';

import { MailMessageCard } from './mail-message-card';
import { ThreadHeader } from './thread-header';

/** One conversation of mails. Made anew for each `id`. */
export function MailThreadScreen({ id }: { id: string }) {
  const [images, setImages] = useState(false);
  const subscribed = useFocused();
  const read = useQuery({ ...mailThreadQuery(id, images), subscribed });
  // Until the mails with pictures have come, those without stay as they are, open or folded.
  const { data: hidden } = useQuery({ ...mailThreadQuery(id, false), enabled: false });
  // A long conversation takes a while to draw, and meanwhile the app must answer to touches.
  const thread = useDeferredValue(read.data ?? hidden);
  const mailbox = useQuery({ ...mailboxesQuery, subscribed }).data?.mailboxes.find(
    (box) => box.id === thread?.mailbox_id,
  );
  const last = thread?.messages.at(-1);
  // What the cache holds may lack the newest mail. Once the hub has answered, or the reader has touched the page, a mail
  // that comes must not take them away.
  const [settled, settle] = useState<MailThreadRecord>();
  if (!settled && thread && thread === read.data && !read.isFetching) settle(thread);
  const opened = (settled ?? thread)?.messages;
  const begin = opened?.find(({ unread }) => unread) ?? opened?.at(-1);
  const [scrolled] = useState(() => createStore(() => 0));

  return (
    <Screen>
      <ThreadHeader id={id} thread={thread} mailbox={mailbox} />
      <ScrollPage
        onRefresh={read.refetch}
        onScroll={({ nativeEvent }) => scrolled.setState((y) => Math.max(y, nativeEvent.contentOffset.y), true)}
      >
        <QueryState query={{ data: thread, error: read.error }} rows={5}>
          {({ subject, messages }) => (
            <>
              <Txt variant="heading" accessibilityRole="header" selectable style={styles.subject}>
                {subjectLine(subject)}
              </Txt>
              {!images && messages.some(({ remote_images }) => remote_images) && (
                <HiddenPictures onShow={() => setImages(true)} />
              )}
              <View key={opened?.at(-1)?.id} onTouchStart={() => settle(settled ?? thread)}>
                {messages.map((message, at) => (
                  <MailMessageCard
                    key={message.id}
                    message={message}
                    open={message === last || message.unread}
                    begins={message.id === begin?.id}
                    images={images}
                    divided={at > 0}
                    scrolled={scrolled}
                  />
                ))}
              </View>
            </>
          )}
        </QueryState>
        {mailbox && !mailbox.can_send && <Aside>You can read this mailbox but not send from it.</Aside>}
        {mailbox?.can_send && last && <AnswerKeys mailbox={mailbox} message={last} />}
      </ScrollPage>
    </Screen>
  );
}

const HiddenPictures = ({ onShow }: { onShow: () => void }) => (
  <Surface kind="flat" style={styles.band}>
    <Detail>Pictures from other servers are hidden: they can tell the sender you read it.</Detail>
    <Key testID="mail-show-pictures" label="Show pictures" icon="image" size="sm" onPress={onShow} />
  </Surface>
);

function AnswerKeys({ mailbox, message }: { mailbox: Mailbox; message: MailMessage }) {
  const { start, busy } = useStartDraft();
  const answers = (kind: Exclude<MailKind, 'new'>) => ({
    size: 'sm' as const,
    onPress: () => start({ kind, message_id: message.id, mailbox_id: mailbox.id }),
  });
  return (
    <Wrap>
      <Key testID="mail-reply" label="Reply" icon="reply" busy={busy} {...answers('reply')} />
      <Key testID="mail-reply-all" label="Reply all" icon="users" disabled={busy} {...answers('reply_all')} />
      <Key testID="mail-forward" label="Forward" icon="arrowUpRight" disabled={busy} {...answers('forward')} />
    </Wrap>
  );
}

const styles = StyleSheet.create({
  subject: { marginTop: SPACE.sm },
  band: { alignItems: 'flex-start', gap: SPACE.sm, marginTop: SPACE.sm, padding: SPACE.md },
});
