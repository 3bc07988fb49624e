/*
 * Draws the line that says who opened an issue. If `agentByline` gives a byline, the line is built
 * of wrapping parts; otherwise it is one caption, with the name from `authorOf`.
 */
import { StyleSheet, View } from 'react-native';

import { AgentAuthorName } from '@/common/people/agent-author';
import { agentByline } from '@/common/people/agent-byline';
import { personName } from '@/core/hub/people/names';
import type { Member } from '@/core/hub/people/records';
import { formatDateTime } from '@/core/hub/time-words';
import type { IssueRecord } from '@/data/issues/records';
import { trackerAuthor } from '@/data/issues/tracker-words';
import { Caption } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

/**
 * The hub's own author goes first, then the tracker's, then the GitHub login. The result may be
 * undefined, and the caption then says just "Opened" and the time.
 */
function authorOf({ created_by, tracker, github }: IssueRecord, members: Member[] | undefined) {
  if (created_by) return personName(members, created_by);
  return tracker ? trackerAuthor(tracker) : github?.author_login;
}

/** Who opened the issue, and when. */
export function OpenedLine({ issue, members }: { issue: IssueRecord; members: Member[] | undefined }) {
  // An issue names its author `created_by`, so the id is handed over as `author_id`.
  const byline = agentByline({ ...issue, author_id: issue.created_by }, members);
  const when = formatDateTime(issue.created_at);
  if (!byline) {
    const author = authorOf(issue, members);
    return <Caption>{author ? `Opened by ${author} ${when}` : `Opened ${when}`}</Caption>;
  }
  return (
    <View style={styles.line}>
      <Caption>Opened by</Caption>
      {/* The person's name is a part of its own, so that the line can break before it. */}
      <AgentAuthorName byline={{ ...byline, onBehalfOf: '' }} />
      {byline.onBehalfOf !== '' && <Caption>{`on behalf of ${byline.onBehalfOf}`}</Caption>}
      <Caption>{when}</Caption>
    </View>
  );
}

/**
 * The column gap stands in for the spaces between the parts, which are separate views.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: SPACE.xs },
});
