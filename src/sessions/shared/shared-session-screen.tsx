// Someone else's session, shared in a conversation: what was said and done there, to be read and no more.
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { isGone } from '@/core/hub/client/api-error';
import { channelSessionQuery } from '@/data/chat/queries';
import type { SharedSession } from '@/data/chat/records';
import { modelName } from '@/data/models/model-name';
import { dotted } from '@/lib/dotted';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { withStates } from '@/ui/components/feedback/query-states';
import { RowList } from '@/ui/components/lists/row-list';
import { Badge } from '@/ui/components/marks/badge';
import { Icon } from '@/ui/components/marks/icon';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { Aside, Txt } from '@/ui/components/text/txt';
import { useFocused } from '@/ui/hooks/use-on-screen';
import { RADIUS, SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { sharedItems } from './shared-items';
import { drawSharedItem } from './shared-rows';

/**
 * A refusal by the hub replaces the whole list with one explanation. With any other error the list
 * stays, and withStates gets the error beside whatever events were loaded before, so a lost
 * connection does not take away what the reader already has.
 */
export function SharedSessionScreen({ channelId, threadId }: { channelId: string; threadId: string }) {
  // The subscription follows the focus: without it the screen does not redraw when the cached
  // session changes. It is set after the spread, so that the options of the shared query cannot
  // replace it.
  const { data, error, refetch } = useQuery({ ...channelSessionQuery(channelId, threadId), subscribed: useFocused() });
  // Only a refusal by the hub means that the session is no longer shared. After any other failure the page stays.
  const refused = isGone(error);
  // The query keeps its last data when a later fetch fails. If sharing ends while the page is
  // open, data still holds the old session, so it is dropped here, and the title, subtitle, marks
  // and events go with it.
  const session = refused ? undefined : data;

  return (
    <Screen testID="shared-session">
      <ScreenHeader
        title={session?.title || 'Shared session'}
        subtitle={session && subtitleOf(session)}
        parent={{ pathname: '/chat/[id]', params: { id: channelId } }}
        divider
      />
      {refused ? (
        <EmptyState
          testID="shared-gone"
          icon="lock"
          title="You cannot open this session"
          body="It is no longer shared in this conversation, or you left it. Ask the person whose session it is to share it again."
        />
      ) : (
        <RowList
          items={withStates({ data: session?.events, error }, sharedItems)}
          draw={drawSharedItem}
          header={session && <Marks branch={session.branch} />}
          empty={<Aside style={styles.nothing}>Nothing has been said in this session yet.</Aside>}
          onRefresh={refetch}
        />
      )}
    </Screen>
  );
}

/**
 * Each part is tested before it is built. An empty owner_name would otherwise give "'s session",
 * and modelName is not called without a model.
 */
const subtitleOf = ({ owner_name, project_name, model }: SharedSession) =>
  dotted(owner_name && `${owner_name}'s session`, project_name, model && modelName(model));

/**
 * The double negation of branch matters: an empty string placed directly in a View is text outside
 * a Text, which React Native does not accept. The View around the badge takes up the stretching of
 * the row, so the badge keeps its own height.
 */
function Marks({ branch }: { branch: string }) {
  const { c } = useTheme();
  return (
    <View style={styles.marks}>
      <View>
        <Badge label="Read only" icon="lock" />
      </View>
      {!!branch && (
        <View style={[styles.branch, { backgroundColor: c['color-fill'] }]}>
          <Icon name="branch" size={11} color={c['color-muted']} />
          <Txt variant="monoSmall" tone="muted" numberOfLines={1} style={styles.name}>
            {branch}
          </Txt>
        </View>
      )}
    </View>
  );
}

/**
 * Both branch and name need flexShrink, as React Native does not shrink items by default. With it
 * a long branch name is cut to one line instead of pushing past the edge.
 */
const styles = StyleSheet.create({
  marks: { flexDirection: 'row', gap: SPACE.sm, paddingHorizontal: SPACE.lg, paddingVertical: SPACE.md },
  branch: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: SPACE.xs,
    paddingHorizontal: SPACE.sm,
    borderRadius: RADIUS.pill,
  },
  name: { flexShrink: 1 },
  nothing: { padding: SPACE.xl, textAlign: 'center' },
});
