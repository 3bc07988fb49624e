import { useQuery } from '@tanstack/react-query';
import { Fragment, useState } from 'react';
import { StyleSheet } from 'react-native';

import { ChannelMark } from '@/common/people/channel-mark';
import { membersQuery, meQuery } from '@/core/hub/people/queries';
import { useShareSessionTo } from '@/data/chat/changes';
import { useChatPlaces } from '@/data/chat/channel-places';
import { chatSections } from '@/data/chat/chat-sections';
import { conversationTitle, isPersonal } from '@/data/chat/conversations';
import { go } from '@/shell/go';
import { ErrorNotice, toastError } from '@/ui/components/errors';
import { ListRow } from '@/ui/components/list-row';
import { SectionHeader } from '@/ui/components/section-header';
import { Sheet, SheetRows } from '@/ui/components/sheet';
import { SkeletonRows } from '@/ui/components/skeleton';
import { TextBox } from '@/ui/components/text-box';
import { showToast } from '@/ui/components/toasts';
import { useAfterDismiss } from '@/ui/hooks/use-after-dismiss';
import { useOnce } from '@/ui/hooks/use-once';

export interface ShareToChatSheetProps {
  open: boolean;
  onClose: () => void;
  threadId: string;
  /** The session's; may be empty. */
  title: string;
}

/** Posts the session into a conversation, and then opens that. The note outlasts a closing. */
export function ShareToChatSheet({ open, onClose, threadId, title }: ShareToChatSheetProps) {
  const [note, setNote] = useState('');
  const sharing = useShareSessionTo();
  const { closeThen, onDismissed } = useAfterDismiss(onClose);

  const [share] = useOnce(async (channelId: string, name: string) => {
    // Far down the list the notice is out of sight.
    await sharing.mutateAsync({ channelId, threadId, note }, { onError: toastError });
    setNote((typed) => (typed === note ? '' : typed));
    showToast(`Shared in ${name}`, 'success');
    closeThen(() => go.to({ pathname: '/chat/[id]', params: { id: channelId } }));
  });

  return (
    <Sheet
      testID="share-to-chat"
      open={open}
      onClose={onClose}
      onDismissed={onDismissed}
      title="Share in a conversation"
      subtitle={title ? `${title}: people there open it read only` : 'People there open it read only'}
    >
      <TextBox
        testID="share-note"
        multiline
        placeholder="Add a note (optional)"
        value={note}
        onChangeText={setNote}
        style={styles.note}
      />
      <Conversations failure={sharing.error} onPick={share} />
    </Sheet>
  );
}

function Conversations({ failure, onPick }: { failure: Error | null; onPick: (id: string, name: string) => void }) {
  const { places, loaded, error } = useChatPlaces();
  const viewerId = useQuery(meQuery).data?.user.id ?? '';
  const members = useQuery(membersQuery).data;
  return (
    <>
      <ErrorNotice error={error ?? failure} />
      {!loaded && !error && <SkeletonRows rows={4} />}
      {chatSections(places.values(), () => undefined).map(({ key, title, data }) => (
        <Fragment key={key}>
          <SectionHeader label={title} />
          <SheetRows>
            {data.map(({ channel }) => {
              const plain = conversationTitle(channel, members, viewerId);
              const name = isPersonal(channel) ? plain : `#${plain}`;
              return (
                <ListRow
                  key={channel.id}
                  testID={`share-to-${channel.id}`}
                  leading={<ChannelMark channel={channel} title={plain} viewerId={viewerId} size={32} />}
                  title={name}
                  chevron
                  accessibilityLabel={`Share in ${name}`}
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
