import { useQuery } from '@tanstack/react-query';
import { Fragment, useState } from 'react';
import { StyleSheet } from 'react-native';

import { ChannelMark } from '@/common/people/channel-mark';
import { membersQuery, meQuery } from '@/core/hub/people/queries';
import { useChatPlaces } from '@/data/chat/channel-places';
import { chatSections } from '@/data/chat/chat-sections';
import { conversationTitle, isPersonal } from '@/data/chat/conversations';
import { useShareMailThread } from '@/data/mail/changes';
import { subjectLine } from '@/mail/words/mail-words';
import { go } from '@/shell/go';
import { ErrorNotice } from '@/ui/components/errors';
import { ListRow } from '@/ui/components/list-row';
import { SectionHeader } from '@/ui/components/section-header';
import { Sheet, SheetRows } from '@/ui/components/sheet';
import { SkeletonRows } from '@/ui/components/skeleton';
import { TextBox } from '@/ui/components/text-box';
import { showToast } from '@/ui/components/toasts';
import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';
import { useOnce } from '@/ui/hooks/use-once';

import type { ThreadSheetProps } from './mail-issue-sheet';

/** Posts a conversation of mails into a chat. */
export function MailShareSheet({ open, onClose, threadId, subject }: ThreadSheetProps) {
  const [note, setNote] = useState('');
  const { closeThen, onDismissed } = useAfterDismiss(onClose);
  const sharing = useShareMailThread();
  const [share] = useOnce(async (channelId: string, name: string) => {
    await sharing.mutateAsync({ id: threadId, channelId, note });
    setNote('');
    closeThen(() => go.to({ pathname: '/chat/[id]', params: { id: channelId } }));
    showToast(`Mentioned in ${name}`, 'success');
  });

  return (
    <Sheet
      testID="mail-share"
      open={open}
      onClose={onClose}
      onDismissed={onDismissed}
      title="Mention in chat"
      subtitle={subjectLine(subject)}
    >
      <TextBox
        testID="mail-share-note"
        placeholder="Add a note (optional)"
        multiline
        value={note}
        onChangeText={setNote}
        style={styles.note}
      />
      <Conversations failure={sharing.error} onPick={share} />
    </Sheet>
  );
}

function Conversations({
  failure,
  onPick,
}: {
  failure: Error | null;
  onPick: (channelId: string, name: string) => void;
}) {
  const { places, loaded, error } = useChatPlaces();
  const { data: members } = useQuery(membersQuery);
  const viewerId = useQuery(meQuery).data?.user.id ?? '';
  return (
    <>
      <ErrorNotice error={error ?? failure} />
      {!loaded && !error && <SkeletonRows rows={4} />}
      {chatSections(places.values(), () => undefined).map(({ key, title: section, data }) => (
        <Fragment key={key}>
          <SectionHeader label={section} />
          <SheetRows>
            {data.map(({ channel }) => {
              const title = conversationTitle(channel, members, viewerId);
              const name = isPersonal(channel) ? title : `#${title}`;
              return (
                <ListRow
                  key={channel.id}
                  testID={`mail-share-to-${channel.id}`}
                  accessibilityLabel={`Mention in ${name}`}
                  leading={<ChannelMark channel={channel} title={title} viewerId={viewerId} size={32} />}
                  title={name}
                  chevron
                  onPress={() => onPick(channel.id, name)}
                />
              );
            })}
          </SheetRows>
        </Fragment>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  note: { minHeight: 72 },
});
