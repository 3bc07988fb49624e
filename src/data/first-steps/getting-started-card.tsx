/*
 * Draws up to two things: a notice about the company's name, for an owner while that name is
 * marked as automatic, and a row that opens the getting-started screen. The row takes its step and
 * counts from `useFirstSteps`, the company's name from the viewer's own record.
 */
import { useQuery } from '@tanstack/react-query';
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { meQuery } from '@/core/hub/people/queries';
import { CompanyNamedNotice } from '@/data/companies/company-named-notice';
import { ListRow } from '@/ui/components/list-row';
import { Surface } from '@/ui/components/surface';
import { SPACE } from '@/ui/theme/tokens';

import { useFirstSteps } from './use-first-steps';

/** Leads a new company to its next step. Draws nothing once there is none. */
export function GettingStartedCard() {
  const { data: me } = useQuery(meQuery);
  const { next, finished, steps, known } = useFirstSteps();
  const workspace = me?.workspace;
  const named = workspace?.auto_named && me?.role === 'owner';
  // A step whose list has not arrived is missing from `steps`, so before `known` the `next` one
  // could be a later step.
  const step = known && next;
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
            onPress={() => router.push('/getting-started')}
          />
        </Surface>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: SPACE.md },
});
