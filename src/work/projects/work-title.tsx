import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { meQuery } from '@/core/hub/people/queries';
import { companiesQuery } from '@/data/companies/queries';
import { useSwitchCompany } from '@/data/companies/switch-company';
import { InsetError } from '@/ui/components/feedback/errors';
import { Press } from '@/ui/components/keys/press';
import { Icon } from '@/ui/components/marks/icon';
import { LargeTitle } from '@/ui/components/pages/large-title';
import { ActionMenu } from '@/ui/components/sheets/action-menu';
import { EMPTY_LINE, Txt } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';
import { NewIssueKeys } from '@/work/issues/new-issue-keys';

/** The top of the Work screen: the company, which can be changed here, and the keys that file an issue. */
export function WorkTitle({ subtitle, canFile }: { subtitle: string; canFile: boolean }) {
  const companies = useQuery(companiesQuery).data?.companies ?? [];
  const [choosing, setChoosing] = useState(false);
  const { data: me } = useQuery(meQuery);
  const change = useSwitchCompany();

  return (
    <>
      <LargeTitle
        title="Work"
        subtitle={subtitle}
        eyebrow={
          <CompanyName
            name={me?.workspace.name ?? EMPTY_LINE}
            onPress={companies.length > 1 ? () => setChoosing(true) : undefined}
          />
        }
        actions={canFile && <NewIssueKeys />}
      />
      <InsetError error={change.error} />
      <ActionMenu
        title="Company"
        subtitle="Switching moves this phone's sign-in to the other company."
        open={choosing}
        onClose={() => setChoosing(false)}
        actions={companies.map(({ id, name, current }) => ({
          id,
          label: name,
          icon: current ? 'check' : 'box',
          detail: current ? 'You are here' : undefined,
          onPress: () => !current && change.mutate(id),
        }))}
      />
    </>
  );
}

function CompanyName({ name, onPress }: { name: string; onPress?: () => void }) {
  const { c } = useTheme();
  const words = (
    <Txt variant="caps" tone="accent" numberOfLines={1} style={styles.name}>
      {name}
    </Txt>
  );
  if (!onPress) return words;
  return (
    <Press
      testID="work-company"
      accessibilityLabel={`Company, ${name}`}
      hitSlop={SPACE.lg}
      onPress={onPress}
      style={styles.company}
    >
      {words}
      <Icon name="chevronsUpDown" size={12} color={c['color-accent-ink']} />
    </Press>
  );
}

const styles = StyleSheet.create({
  company: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: SPACE.xs, maxWidth: '100%' },
  name: { flexShrink: 1 },
});
