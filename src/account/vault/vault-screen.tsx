/*
 * Shows the vault as two tabs of rows and opens a sheet for the row that is tapped. The status is
 * read first, and only when it says that the vault is on is the list of the tab in front fetched.
 * Both lists are mapped to VaultSelection, so one Items component can draw either. The tapped
 * selection goes through onChoose into the screen's state and from there to RevealSheet; closing
 * the sheet clears it.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { vaultPasswordsQuery, vaultSecretsQuery, vaultStatusQuery } from '@/data/vault/queries';
import { passwordLine, secretLine } from '@/data/vault/words';
import { usePreventScreenCapture } from '@/platform/screen-capture';
import { EmptyState } from '@/ui/components/feedback/empty-state';
import type { Read } from '@/ui/components/feedback/query-states';
import { QueryState } from '@/ui/components/feedback/query-states';
import { Segmented } from '@/ui/components/keys/segmented';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { Badge } from '@/ui/components/marks/badge';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { useFocused } from '@/ui/hooks/use-on-screen';

import { RevealSheet } from './reveal-sheet';
import type { VaultSelection } from './use-reveal';

/**
 * The keys double as the names of the tabs: the tab state is typed by them, so a new tab needs its
 * entry here.
 */
const EMPTY = {
  secrets: <EmptyState icon="key" title="No secrets" body="Secrets shared with you will appear here." />,
  passwords: <EmptyState icon="lock" title="No passwords" body="Passwords shared with you will appear here." />,
};

/** The secrets and passwords that the person may see. Nothing is changed from here. */
export function VaultScreen() {
  const [tab, setTab] = useState<keyof typeof EMPTY>('secrets');
  const [chosen, setChosen] = useState<VaultSelection>();

  const status = useQuery(vaultStatusQuery);
  // False also while the status is still loading, so no list is asked for before the hub has said
  // yes.
  const on = status.data?.enabled === true;
  const secrets = useQuery({
    ...vaultSecretsQuery(),
    enabled: on && tab === 'secrets',
    // This kind tells a secret from a password. A secret's own item.kind, such as 'file', is
    // another thing and only picks its icon in lookOf.
    select: (items) => items.map((item): VaultSelection => ({ kind: 'secret', item })),
  });
  const passwords = useQuery({
    ...vaultPasswordsQuery(),
    enabled: on && tab === 'passwords',
    select: (items) => items.map((item): VaultSelection => ({ kind: 'password', item })),
  });
  // Also what a pull refreshes. A refetch ignores `enabled`, which is why onRefresh checks `on`
  // before it calls one.
  const list = tab === 'secrets' ? secrets : passwords;

  return (
    <Screen>
      <ScreenHeader title="Vault" subtitle="Read-only · every reveal is logged" />
      <ScrollPage onRefresh={() => [status.refetch(), on && list.refetch()]}>
        <QueryState
          query={status}
          isEmpty={({ enabled }) => !enabled}
          empty={
            <EmptyState
              icon="lock"
              title="The vault is off on this hub"
              body="Nothing is stored until an administrator sets ORVANE_VAULT_KEY on the hub."
            />
          }
        >
          {() => (
            <>
              <Segmented
                testID="vault-tabs"
                segments={[
                  { id: 'secrets', label: 'Secrets', count: secrets.data?.length },
                  { id: 'passwords', label: 'Passwords', count: passwords.data?.length },
                ]}
                value={tab}
                onChange={setTab}
              />
              <Items list={list} tab={tab} onChoose={setChosen} />
            </>
          )}
        </QueryState>
      </ScrollPage>
      {/* Here and not in the sheet: a sheet's window takes over that flag only when it is made. */}
      {useFocused() && <NoCapture />}
      <RevealSheet chosen={chosen} onClose={() => setChosen(undefined)} />
    </Screen>
  );
}

/**
 * A component of its own because a hook may not be called under a condition, while a component may
 * be mounted under one: here, as long as the screen has the focus.
 */
function NoCapture() {
  usePreventScreenCapture();
  return null;
}

interface ItemsProps {
  list: Read<VaultSelection[]>;
  tab: keyof typeof EMPTY;
  onChoose: (chosen: VaultSelection) => void;
}

const Items = ({ list, tab, onChoose }: ItemsProps) => (
  <QueryState query={list} empty={EMPTY[tab]}>
    {(all) => (
      <RowCard>
        {all.map((one) => (
          <ListRow
            key={one.item.id}
            testID={`${one.kind}-${one.item.id}`}
            title={one.item.name}
            titleLines={2}
            {...lookOf(one)}
            trailing={one.item.production && <Badge label="Prod" tone="danger" />}
            trailingLabel={one.item.production && 'Production'}
            chevron
            onPress={() => onChoose(one)}
          />
        ))}
      </RowCard>
    )}
  </QueryState>
);

/**
 * The test of kind narrows item as well, so the last line deals with a VaultSecret. `as const`
 * keeps the icons as literal names; otherwise they would widen to string.
 */
function lookOf({ kind, item }: VaultSelection) {
  if (kind === 'password') return { icon: 'lock', subtitle: passwordLine(item) } as const;
  return { icon: item.kind === 'file' ? 'file' : 'key', subtitle: secretLine(item) } as const;
}
