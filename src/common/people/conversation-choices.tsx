import { useQuery } from '@tanstack/react-query';
import { Fragment } from 'react';

import { membersQuery } from '@/core/hub/people/queries';
import { useMyId } from '@/core/hub/people/use-my-id';
import { useChatPlaces } from '@/data/chat/channel-places';
import { chatSections } from '@/data/chat/chat-sections';
import { conversationTitle, isPersonal } from '@/data/chat/conversations';
import { ErrorNotice } from '@/ui/components/errors';
import { ListRow } from '@/ui/components/list-row';
import { SectionHeader } from '@/ui/components/section-header';
import { SheetRows } from '@/ui/components/sheet';
import { SkeletonRows } from '@/ui/components/skeleton';

import { ChannelMark } from './channel-mark';

export interface ConversationChoicesProps {
  /** Why the posting failed. */
  failure: Error | null;
  /** What a pick does, for a screen reader: "Share in". */
  action: string;
  testIDOf: (channelId: string) => string;
  onPick: (channelId: string, name: string) => void;
}

/** The person's conversations as the rows of a sheet, to post something into one. */
export function ConversationChoices({ failure, action, testIDOf, onPick }: ConversationChoicesProps) {
  const { places, loaded, error } = useChatPlaces();
  const viewerId = useMyId() ?? '';
  const members = useQuery(membersQuery).data;
  return (
    <>
      <ErrorNotice error={failure ?? error} />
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
                  testID={testIDOf(channel.id)}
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
