import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useDeferredValue } from 'react';

import type { Draft } from '@/common/drafts/draft';
import { useAgentLooks } from '@/common/people/use-agent-looks';
import { displayName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { refLabel } from '@/data/chat/chat-tokens';
import { refCandidatesQuery } from '@/data/chat/queries';
import type { MessageCard } from '@/data/chat/records';
import { insertRef, refQuery } from '@/data/chat/references';

import { alsoChosen, insertMention, mentionCandidates, mentionQuery } from './mentions';
import { MentionList, RefList } from './suggestion-lists';

interface SuggestionsProps {
  channelId: string;
  draft: Draft;
  members: Member[] | undefined;
  viewerId: string;
  caret: number;
  /** The text with the chosen name in it, and all that has been chosen for its names. */
  onChoose: (inserted: { text: string; caret: number }, chosen: Pick<Draft, 'members' | 'cards'>) => void;
}

/** The list that fits what stands in front of the caret, if any does. */
export function Suggestions({ channelId, draft, members = [], viewerId, caret, onChoose }: SuggestionsProps) {
  const looks = useAgentLooks();
  const { text } = draft;
  const mention = (member: Member) =>
    onChoose(insertMention(text, caret, displayName(member)), {
      members: alsoChosen(text, caret, draft.members ?? [], member),
    });
  const refer = (card: MessageCard) =>
    onChoose(insertRef(text, caret, refLabel(card)), { cards: [...(draft.cards ?? []), card] });

  const name = mentionQuery(text, caret);
  if (name !== undefined) {
    const candidates = mentionCandidates(members, viewerId, name);
    return candidates.length > 0 && <MentionList candidates={candidates} looks={looks} onChoose={mention} />;
  }
  const label = refQuery(text, caret);
  return label !== undefined && <Refs channelId={channelId} typed={label} onChoose={refer} />;
}

interface RefsProps {
  channelId: string;
  typed: string;
  onChoose: (card: MessageCard) => void;
}

function Refs({ channelId, typed, onChoose }: RefsProps) {
  const asked = useDeferredValue(typed);
  // The last answer stays until the next one is there. Otherwise the list would collapse with every letter.
  const { data = [], isFetching } = useQuery({
    ...refCandidatesQuery(channelId, asked),
    placeholderData: keepPreviousData,
  });
  return <RefList candidates={data} loading={isFetching || asked !== typed} onChoose={onChoose} />;
}
