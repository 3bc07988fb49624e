/*
 * Lists the API keys that a person's sessions may use, and lets them take one into use or stop
 * using it. A tap on a card puts that key in the screen's state, which opens a menu. The menu
 * sends the choice through one mutation and tells the outcome in a toast. Cards and menu both take
 * their words on spending from `keyRow`, so they agree for the same key.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useChooseModelKey } from '@/data/model-keys/changes';
import { modelKeysQuery } from '@/data/model-keys/queries';
import type { ModelKey, ModelKeyChoice } from '@/data/model-keys/records';
import { keyRow, sortKeys } from '@/data/model-keys/words';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import { toastError } from '@/ui/components/feedback/errors';
import { QueryState } from '@/ui/components/feedback/query-states';
import { showToast } from '@/ui/components/feedback/toasts';
import { Press } from '@/ui/components/keys/press';
import { SectionHeader } from '@/ui/components/lists/section-header';
import { Badge } from '@/ui/components/marks/badge';
import { ProgressBar } from '@/ui/components/marks/progress-bar';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Surface } from '@/ui/components/pages/surface';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { Caption, Detail, Txt } from '@/ui/components/text/txt';
import { useKept } from '@/ui/hooks/use-kept';
import { SPACE } from '@/ui/theme/tokens';

import { TONE_INK, wordsTone } from './meter-tones';

export function ModelKeysScreen() {
  // The sort is in `select`, so it shapes what this screen gets, while the cache holds the whole
  // answer and not the sorted list.
  const keys = useQuery({ ...modelKeysQuery, select: (answer) => sortKeys(answer.keys) });
  // Undefined while no menu is asked for. It holds the key as it was at the tap, so a refetch
  // behind an open menu does not change the menu's words.
  const [picked, setPicked] = useState<ModelKey>();
  // The key to draw and whether the menu is open are two answers. Closing clears `picked`, and a
  // menu drawn from `picked` itself would vanish at once instead of being told to close.
  const { value: menuKey, open } = useKept(picked);
  return (
    <Screen>
      <ScreenHeader title="Model keys" subtitle="API keys your sessions may use" />
      <ScrollPage onRefresh={keys.refetch}>
        <QueryState
          query={keys}
          empty={
            <EmptyState
              icon="key"
              title="No model keys"
              body="Add an API key from a computer: Settings › Model keys. Its value never comes back, not even to you."
            />
          }
        >
          {(all) => (
            <>
              <SectionHeader label="Keys" count={all.length} />
              {all.map((key) => (
                <KeyCard key={key.id} modelKey={key} onPick={setPicked} />
              ))}
              <Caption>
                Tap a key to use it for your sessions. Add keys and choose who may use them from a computer.
              </Caption>
            </>
          )}
        </QueryState>
      </ScrollPage>
      {menuKey && <KeyMenu modelKey={menuKey} open={open} onClose={() => setPicked(undefined)} />}
    </Screen>
  );
}

/**
 * A key that the person may not use still shows its spending, but gets no press handler, so the
 * menu cannot be opened for it. The meter is tested against undefined and not for truth: a key
 * with 0 percent spent keeps its bar, and no bare 0 ends up as a child of a `View`, which React
 * Native refuses.
 */
function KeyCard({ modelKey, onPick }: { modelKey: ModelKey; onPick: (key: ModelKey) => void }) {
  const { id, name, service_name, chosen, can_use } = modelKey;
  // One tone colours both the bar and the words. At `warn` the bar is `color-warning` and the
  // words are `warning`; at `calm` the words fall back to `muted`.
  const { owner, spend, facts, meter, tone } = keyRow(modelKey);
  return (
    <Press
      testID={`key-${id}`}
      accessibilityLabel={`${name}, ${service_name}, ${owner}. ${spend}`}
      chosen={chosen}
      onPress={can_use ? () => onPick(modelKey) : undefined}
    >
      <Surface kind="flat" gap={SPACE.sm}>
        <View style={styles.head}>
          <View style={styles.names}>
            <Txt variant="strong" numberOfLines={1}>
              {name}
            </Txt>
            <Detail numberOfLines={1}>{`${service_name} · ${owner}`}</Detail>
          </View>
          {chosen && <Badge label="In use" tone="accent" icon="check" />}
        </View>
        {meter !== undefined && <ProgressBar label="Spent of the limit" percent={meter} ink={TONE_INK[tone]} />}
        <View>
          <Txt variant="small" tone={wordsTone(tone, 'muted')}>
            {spend}
          </Txt>
          <Caption>{`${facts} this month`}</Caption>
        </View>
      </Surface>
    </Press>
  );
}

/**
 * The two actions are hidden by opposite tests of `chosen`, so a key offers either to be used or
 * to be dropped.
 */
function KeyMenu({ modelKey, ...menu }: { modelKey: ModelKey; open: boolean; onClose: () => void }) {
  const { id, name, service, service_name, chosen } = modelKey;
  const { mutateAsync } = useChooseModelKey();
  // Both outcomes are handled in the one `then`: a failed change ends in `toastError` and does not
  // go on as a rejected promise, so the actions need no catch of their own.
  const choose = (choice: ModelKeyChoice, done: string) => mutateAsync(choice).then(() => showToast(done), toastError);
  return (
    <ActionMenu
      {...menu}
      testID="key-menu"
      title={name}
      subtitle={`${service_name} · ${keyRow(modelKey).spend}`}
      actions={[
        {
          id: 'use',
          label: `Use for my ${service_name} sessions`,
          icon: 'check',
          hidden: chosen,
          // The choice is made for a service: `service` says for which, and `key_id` says which
          // key it gets.
          onPress: () => choose({ service, key_id: id }, `Your sessions use ${name} for ${service_name}`),
        },
        {
          id: 'stop',
          label: 'Stop using it',
          detail: "Sessions go back to the agent's own login.",
          icon: 'close',
          hidden: !chosen,
          // Leaving out `key_id` is what ends the use. The service alone tells which choice is
          // cleared, so the key's id is not sent.
          onPress: () => choose({ service }, `${name} is no longer used`),
        },
      ]}
    />
  );
}

/**
 * The names take the width that the badge leaves, so a long name is cut to its one line and does
 * not push the badge off the card.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACE.sm },
  names: { flex: 1 },
});
