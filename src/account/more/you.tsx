/*
 * Lays out one long scrolling page under a bar of section names that jump within it. Each of those
 * sections stores its offset when it is laid out, and a press on the bar looks the offset up and
 * scrolls there. The query for the person feeds the head, the accounts and the sign-out keys.
 * Pulling down refreshes that query together with three others whose data isn't read here.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';

import { AccountsSection } from '@/account/accounts/accounts-section';
import { RowCard } from '@/account/row-card';
import { meQuery } from '@/core/hub/people/queries';
import { machinesQuery } from '@/core/hub/threads/queries';
import { usageLimitsQuery } from '@/core/hub/usage/queries';
import { refreshKeys } from '@/core/hub/use-change';
import { companiesQuery } from '@/data/companies/queries';
import { useIslandSpace } from '@/shell/tabs/island';
import { AppUpdateRow } from '@/shell/updater/app-update-row';
import { runningVersion } from '@/shell/updater/running-version';
import { Screen } from '@/ui/components/screen';
import { SectionHeader } from '@/ui/components/section-header';
import { SettingsNav } from '@/ui/components/settings-nav';
import { SPACE } from '@/ui/theme/tokens';
import { useTheme } from '@/ui/theme/use-theme';

import { AccountCard } from './account-card';
import { DevicesSection } from './devices-section';
import { PersonHead } from './person-head';
import { PlaceRow } from './place-row';
import { SignOutKeys } from './sign-out-keys';
import { WaitingCard } from './waiting-card';
import { YoursCard } from './yours-card';

/**
 * These ids have to match the ones passed to keepPlace below. They are plain strings, so the type
 * check doesn't notice when a section is renamed in one place only.
 */
const SECTIONS = [
  { id: 'account', label: 'Account' },
  { id: 'yours', label: 'Yours' },
  { id: 'devices', label: 'Devices' },
  { id: 'app', label: 'App' },
];

/**
 * Only the keys are needed for refreshing, and they don't change, so the list is built once,
 * outside the component.
 */
const REFRESHED = [meQuery, machinesQuery, usageLimitsQuery, companiesQuery].map(({ queryKey }) => queryKey);

/** The last tab: the person, their accounts and devices, and the ways to everything that has no tab. */
export function You() {
  const { c } = useTheme();
  const client = useQueryClient();
  const islandSpace = useIslandSpace();
  // isRefetching stays false during the very first load, so the refresh spinner appears only when
  // there is already an answer to renew.
  const { data: me, isRefetching } = useQuery(meQuery);
  // `||` also passes over an empty name, which `??` would keep: a person with no name is shown by
  // email, and the dots stand in until the answer is there.
  const name = me?.user.name || me?.user.email || '…';

  // Follows presses on the bar, not scrolling by hand. The first value has to be an id from
  // SECTIONS.
  const [active, setActive] = useState('account');
  const page = useRef<ScrollView>(null);
  // A ref, since a new offset changes nothing on the screen and needs no redraw.
  const places = useRef(new Map<string, number>());
  // The offset is measured from the parent, so the sections have to stay direct children of the
  // scroll content for it to be a scroll position. Layout runs again when something above grows,
  // such as the accounts that appear once the person is known, and the new offset replaces the old
  // one. `void` drops the map that `set` returns.
  const keepPlace = (id: string, { nativeEvent }: LayoutChangeEvent) =>
    void places.current.set(id, nativeEvent.layout.y);
  // Marks the section at once, without waiting for the animated scroll to arrive.
  function goTo(id: string) {
    setActive(id);
    page.current?.scrollTo({ y: places.current.get(id), animated: true });
  }

  return (
    <Screen>
      <SettingsNav testID="you-settings-nav" sections={SECTIONS} active={active} onGo={goTo} />
      <ScrollView
        ref={page}
        refreshControl={
          <RefreshControl
            refreshing={isRefetching}
            onRefresh={() => void refreshKeys(client, REFRESHED)}
            colors={[c['color-accent']]}
          />
        }
        contentContainerStyle={[styles.page, { paddingBottom: islandSpace }]}
      >
        <PersonHead me={me} name={name} />
        <WaitingCard />
        <View style={styles.section} onLayout={(event) => keepPlace('account', event)}>
          <SectionHeader label="Account" />
          <AccountCard />
        </View>
        {me && <AccountsSection name={name} email={me.user.email} personId={me.person_id} />}
        <View style={styles.section} onLayout={(event) => keepPlace('yours', event)}>
          <SectionHeader label="Yours" />
          <YoursCard />
        </View>
        <View style={styles.section} onLayout={(event) => keepPlace('devices', event)}>
          <DevicesSection />
        </View>
        <View style={styles.section} onLayout={(event) => keepPlace('app', event)}>
          <SectionHeader label="App" />
          <RowCard>
            <PlaceRow
              testID="open-about"
              icon="info"
              title="About Orvane"
              subtitle="Versions and release notes"
              value={`App ${runningVersion().version}`}
              to="/about"
            />
            <AppUpdateRow />
          </RowCard>
        </View>
        <SignOutKeys name={name} />
      </ScrollView>
    </Screen>
  );
}

/**
 * The bottom padding is missing here because it comes from a hook and is added while drawing.
 */
const styles = StyleSheet.create({
  page: { gap: SPACE.lg, paddingHorizontal: SPACE.lg, paddingTop: SPACE.md },
  section: { gap: SPACE.xs },
});
