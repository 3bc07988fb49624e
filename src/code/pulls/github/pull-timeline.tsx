/*
 * Turns remarks from GitHub and actions taken through the hub into the rows of one list. The two
 * are interleaved first, then marked as first or last in their card, and each becomes a row whose
 * `draw` makes its element when the list calls for it. A remark is drawn as a comment, an action
 * as a single line with a sparkle.
 */
import { StyleSheet, View } from 'react-native';

import { COMMENT_FACE, COMMENT_INSET, CommentItem } from '@/common/comments/comment-item';
import { actionWords, actorWords, STATUS_LABELS } from '@/data/pulls/github/action-words';
import type { GitHubRemark, PullAction } from '@/data/pulls/github/records';
import { interleave } from '@/data/pulls/github/timeline';
import type { PageRow } from '@/ui/code/diff-files';
import { CardRow, inCard } from '@/ui/components/lists/card-cell';
import { ListHeading } from '@/ui/components/lists/list-heading';
import { Icon } from '@/ui/components/marks/icon';
import { Detail, Txt } from '@/ui/components/text/txt';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { asideRow } from '../pull-blocks';

/** What was said on GitHub, among what was done through the hub. */
export function pullTimeline(timeline: GitHubRemark[], actions: PullAction[] = []): PageRow[] {
  // The card ends are marked after the interleaving, because the first and the last row may come
  // from either source. Without actions the remarks stand alone.
  const entries = inCard(interleave(timeline, actions));
  return [
    { kind: 'heading', key: 'timeline', draw: () => <ListHeading label="Reviews and comments" /> },
    ...(entries.length === 0 ? [asideRow('no-reviews', 'No reviews yet.')] : []),
    ...entries.map(({ first, last, ...one }) => ({
      kind: one.kind,
      key: one.key,
      // `kind` decides what the entry carries: 'github' has a remark in `entry`, the other kind
      // has an `action`.
      draw: () => (
        <CardRow first={first} last={last} inset={COMMENT_INSET}>
          {one.kind === 'github' ? <Remark key={one.key} remark={one.entry} /> : <Deed action={one.action} />}
        </CardRow>
      ),
    })),
  ];
}

/**
 * Words that follow the author's name on a review. A state that is not listed reads 'reviewed'.
 */
const VERDICTS = new Map([
  ['approved', 'approved'],
  ['changes_requested', 'asked for changes'],
  ['dismissed', 'dismissed'],
]);

function Remark({ remark: { kind, author_login, created_at, body, state, path } }: { remark: GitHubRemark }) {
  // A review shows its verdict, even when it has a path. Any other remark shows where it was made,
  // such as "on src/a.ts", and an empty path gives no such words.
  const note = kind === 'review' ? (VERDICTS.get(state) ?? 'reviewed') : path && `on ${path}`;
  return <CommentItem author={author_login} at={created_at} outside body={body} note={note} />;
}

/**
 * A status without a label is shown as it came, so a new one from the hub still reads as
 * something.
 */
function Deed({ action }: { action: PullAction }) {
  const { c } = useTheme();
  return (
    <View style={styles.deed}>
      <View style={styles.mark}>
        <Icon name="sparkle" size={ICON.sm} color={c['color-accent-ink']} />
      </View>
      <Detail style={styles.words}>
        <Txt variant="smallStrong">{actorWords(action)}</Txt>
        {` ${actionWords(action)} · ${STATUS_LABELS[action.status] ?? action.status}`}
      </Detail>
    </View>
  );
}

/**
 * The mark takes its width from COMMENT_FACE, which the comment item exports, so a change there
 * moves the actions along with the comments.
 */
const styles = StyleSheet.create({
  deed: { flexDirection: 'row', gap: SPACE.md, padding: SPACE.md },
  mark: { width: COMMENT_FACE, alignItems: 'center', paddingTop: SPACE.xxs },
  words: { flex: 1 },
});
