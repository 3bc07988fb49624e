import { dotted } from '@/lib/dotted';
import { SessionPress } from '@/sessions/home/session-press';
import { titleOf } from '@/sessions/home/session-words';
import { go } from '@/shell/go';
import { Caption, Txt } from '@/ui/components/text/txt';
import { plainText } from '@/ui/richtext/plain-text';

import type { HitGroup } from './session-search';
import { bestHit, hitPlace } from './session-search';
import { Snippet } from './snippet';

/** A session in which the words of a search were found, with the place where they stand. */
export function FoundSession({ group, projectKey }: { group: HitGroup; projectKey?: string }) {
  const { thread, hits } = group;
  const hit = bestHit(group);
  const place = hitPlace(hit);
  const inTitle = hit.field === 'title';

  function open() {
    // Whoever looks for a session by its name wants to go on where it ended.
    const byName = hits.some(({ field }) => field === 'title');
    const at = hit.seq && !byName ? { at: String(hit.seq) } : {};
    go.to({ pathname: '/session/[id]', params: { id: thread.id, ...at } });
  }

  return (
    <SessionPress
      testID={`found-${thread.id}`}
      accessibilityLabel={`${thread.title}, found in ${place}`}
      state={thread.state}
      onPress={open}
    >
      {inTitle ? (
        <Snippet text={hit.snippet} variant="strong" lines={1} />
      ) : (
        <Txt variant="strong" numberOfLines={1}>
          {titleOf(thread)}
        </Txt>
      )}
      <Caption numberOfLines={1}>{dotted(projectKey, place, hits.length > 1 && `${hits.length} matches`)}</Caption>
      {!inTitle && <Snippet text={hit.field === 'message' ? plainText(hit.snippet) : hit.snippet} />}
    </SessionPress>
  );
}
