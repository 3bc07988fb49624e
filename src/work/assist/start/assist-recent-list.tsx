import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { Key } from '@/ui/components/key';
import { ListRow } from '@/ui/components/list-row';
import { RowCard } from '@/ui/components/row-card';
import { holdTaps } from '@/ui/components/tap-shield';
import { showToast } from '@/ui/components/toasts';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { useOnce } from '@/ui/hooks/use-once';
import { SPACE } from '@/ui/theme/tokens';
import { useDiscardAnyAssist } from '@/work/assist/changes';
import { assistName } from '@/work/assist/message-text';
import { recentIssueAssistsQuery } from '@/data/assists/queries';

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
