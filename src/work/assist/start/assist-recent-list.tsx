import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { recentIssueAssistsQuery } from '@/data/assists/queries';
import { showToast } from '@/ui/components/feedback/toasts';
import { Key } from '@/ui/components/keys/key';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';
import { useDiscardAnyAssist } from '@/work/assist/changes';
import { assistName } from '@/work/assist/message-text';

/** The conversations that the person has not finished. */
export function AssistRecentList({ onOpen }: { onOpen: (assistId: string) => void }) {
  const assists = useHeldBack(useQuery(recentIssueAssistsQuery()).data);
  const { mutateAsync, variables: lastDiscarded } = useDiscardAnyAssist();
  const [discard, discarding] = useOnce(async (id: string) => {
    await mutateAsync(id);
    // The next row moves to where the finger is, and must not get the second tap.
    holdTaps();
    showToast('Discarded');
  });

  if (!assists?.length) return null;
  return (
    <RowCard testID="assist-recent">
      {assists.map((assist) => (
        <View key={assist.id} style={styles.row}>
          <View style={styles.opener}>
            <ListRow
              testID={`assist-recent-${assist.id}`}
              icon="sparkle"
              title={assistName(assist)}
              subtitle="Go back to your draft"
              onPress={() => onOpen(assist.id)}
            />
          </View>
          <Key
            label="Discard"
            kind="quiet"
            size="sm"
            busy={discarding && lastDiscarded === assist.id}
            disabled={discarding}
            onPress={() => discard(assist.id)}
          />
        </View>
      ))}
    </RowCard>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: SPACE.xs },
  opener: { flex: 1, marginRight: -SPACE.md },
});
