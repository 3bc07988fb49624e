import { StyleSheet, View } from 'react-native';

import { COMMENT_FACE, COMMENT_INSET, CommentItem } from '@/common/comments/comment-item';
import { actionWords, actorWords, STATUS_LABELS } from '@/data/pulls/github/action-words';
import type { GitHubRemark, PullAction } from '@/data/pulls/github/records';
import { interleave } from '@/data/pulls/github/timeline';
import { Icon } from '@/ui/components/icon';
import { RowCard } from '@/ui/components/row-card';
import { SectionHeader } from '@/ui/components/section-header';
import { Txt } from '@/ui/components/txt';
import { ICON, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { Aside } from '../pull-blocks';

/** What was said on GitHub, among what was done through the hub. */
export function PullTimeline({ timeline, actions = [] }: { timeline: GitHubRemark[]; actions?: PullAction[] }) {
  const entries = interleave(timeline, actions);
  return (
    <>
      <SectionHeader label="Reviews and comments" />
      {entries.length === 0 ? (
        <Aside>No reviews yet.</Aside>
      ) : (
        <RowCard testID="pull-timeline" inset={COMMENT_INSET}>
          {entries.map((one) =>
            one.kind === 'github' ? (
              <Remark key={one.key} remark={one.entry} />
            ) : (
              <Deed key={one.key} action={one.action} />
            ),
          )}
        </RowCard>
      )}
    </>
  );
}

const VERDICTS = new Map([
  ['approved', 'approved'],
  ['changes_requested', 'asked for changes'],
  ['dismissed', 'dismissed'],
]);

function Remark({ remark: { kind, author_login, created_at, body, state, path } }: { remark: GitHubRemark }) {
  const note = kind === 'review' ? (VERDICTS.get(state) ?? 'reviewed') : path && `on ${path}`;
  return <CommentItem author={author_login} at={created_at} outside body={body} note={note} />;
}

function Deed({ action }: { action: PullAction }) {
  const { c } = useTheme();
  return (
    <View style={styles.deed}>
      <View style={styles.mark}>
        <Icon name="sparkle" size={ICON.sm} color={c['color-accent-ink']} />
      </View>
      <Txt variant="small" tone="muted" style={styles.words}>
        <Txt variant="smallStrong">{actorWords(action)}</Txt>
        {` ${actionWords(action)} · ${STATUS_LABELS[action.status] ?? action.status}`}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  deed: { flexDirection: 'row', gap: SPACE.md, padding: SPACE.md },
  mark: { width: COMMENT_FACE, alignItems: 'center', paddingTop: SPACE.xxs },
  words: { flex: 1 },
});
