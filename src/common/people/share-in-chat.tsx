import { useQuery } from '@tanstack/react-query';
import { Fragment } from 'react';
import { StyleSheet } from 'react-native';

import { useKeptForm } from '@/common/drafts/kept-form';
import { KeptNote } from '@/common/drafts/kept-note';
import { membersQuery } from '@/core/hub/people/queries';
import { useMyId } from '@/core/hub/people/use-my-id';
import { useChatPlaces } from '@/data/chat/channel-places';
import { chatSections } from '@/data/chat/chat-sections';
import { conversationTitle, isPersonal } from '@/data/chat/conversations';
import { go } from '@/shell/go';
import { ErrorNotice, toastError } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { showToast } from '@/ui/components/feedback/toasts';
import { TextBox } from '@/ui/components/fields/text-box';
import { ListRow } from '@/ui/components/lists/list-row';
import { SectionHeader } from '@/ui/components/lists/section-header';
import type { SheetProps } from '@/ui/components/sheets/sheet';
import { SheetRows, WritingSheet } from '@/ui/components/sheets/sheet';
import { useStillFocused } from '@/ui/hooks/use-on-screen';
import { useOnce } from '@/ui/hooks/use-once';

import { ChannelMark } from './channel-mark';

interface ShareInChatProps extends Pick<SheetProps, 'open' | 'onClose' | 'onDismissed' | 'title' | 'subtitle'> {
  /** Under this key the note is kept until it has been posted. */
  noteKey: string;
  /** What a pick does, and what it has done: "Share in", "Shared in". */
  action: string;
  done: string;
  post: (channelId: string, note: string) => Promise<unknown>;
  /** Why the posting failed. */
  error: Error | null;
  testID: string;
}

/** A sheet that posts something into a conversation, with a note, and then opens that. Made anew for each opening. */
export function ShareInChat({ noteKey, action, done, post, error, testID, ...sheet }: ShareInChatProps) {
  const kept = useKeptForm(noteKey, { note: '' }, { words: ['note'] });
  const { note } = kept.form;
  const stillFocused = useStillFocused();
  const [share] = useOnce((channelId: string, name: string) => {
    function then(_posted: unknown, isOpen: boolean) {
      if (isOpen) sheet.onClose();
      if (isOpen && stillFocused()) go.to({ pathname: '/chat/[id]', params: { id: channelId } });
      showToast(`${done} ${name}`, 'success');
    }
    // The notice stands above the list, out of sight for somebody who has scrolled down.
    return kept.send(() => post(channelId, note), then).catch(toastError);
  });

  return (
    <WritingSheet testID={`${testID}-to-chat`} {...sheet}>
      <KeptNote kept={kept} />
      <TextBox
        testID={`${testID}-note`}
        multiline
        placeholder="Add a note (optional)"
        {...kept.box('note')}
        style={styles.note}
      />
      <Conversations action={action} testID={testID} error={error} onPick={share} />
    </WritingSheet>
  );
}

interface ConversationsProps extends Pick<ShareInChatProps, 'action' | 'testID' | 'error'> {
  onPick: (channelId: string, name: string) => void;
}

function Conversations({ action, testID, error, onPick }: ConversationsProps) {
  const { places, loaded, error: unread } = useChatPlaces();
  const viewerId = useMyId() ?? '';
  const members = useQuery(membersQuery).data;
  return (
    <>
      <ErrorNotice error={error ?? unread} />
      {!loaded && !unread && <SkeletonRows rows={4} />}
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
                  testID={`${testID}-to-${channel.id}`}
                  leading={<ChannelMark channel={channel} title={plain} viewerId={viewerId} size={32} />}
                  title={name}
                  chevron
                  accessibilityLabel={`${action} ${name}`}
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
