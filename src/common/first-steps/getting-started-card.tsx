/*
 * Puts two independent parts in one column: the notice about the company's given name, for its
 * owner, and a row that leads to the next step. Either can stand without the other.
 */
import { useQuery } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';

import { meQuery } from '@/core/hub/people/queries';
import { useFirstSteps } from '@/data/first-steps/use-first-steps';
import { go } from '@/shell/go';
import { ListRow } from '@/ui/components/lists/list-row';
import { Surface } from '@/ui/components/pages/surface';
import { useHeldBack } from '@/ui/hooks/use-held-back';
import { SPACE } from '@/ui/theme/tokens';

import { CompanyNamedNotice } from './company-named-notice';

/** Leads a new company to its next step, and draws nothing when no step is left. */
export function GettingStartedCard() {
  const me = useHeldBack(useQuery(meQuery).data);
  const { next, finished, steps, known } = useFirstSteps();
  const workspace = me?.workspace;
  // Other roles never see the notice, even when the hub chose the name. A true value also proves
  // that `workspace` is there, which the notice relies on.
  const named = workspace?.auto_named && me?.role === 'owner';
  // Until all is known no step is passed on, so the row does not name a step that a late answer
  // would show as done.
  const step = useHeldBack(known ? next : undefined);
  if (!named && !step) return null;
  return (
    <View style={styles.column}>
      {named && <CompanyNamedNotice id={workspace.id} name={workspace.name} />}
      {step && (
        <Surface kind="flat">
          <ListRow
            testID="open-getting-started"
            icon="sparkle"
            title={`Get started in ${workspace?.name ?? 'Orvane'}`}
            subtitle={`Next: ${step.title} · ${finished.length}/${steps.length} done`}
            chevron
            onPress={() => go.to('/getting-started')}
          />
        </Surface>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: SPACE.md },
});
