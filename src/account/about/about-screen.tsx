/*
 * Shows which versions the app, the hub and the person's own runners are on, above the release
 * notes and a link to the hub. The app's version is read on the phone, while the hub's and the
 * machines' come from two queries. Only the machines hold the page back, behind a skeleton; the
 * hub's facts fill in when they arrive. The same values feed the rows and the text that is copied
 * for a bug report.
 */
import { useQuery } from '@tanstack/react-query';
import { Linking, Platform, StyleSheet, View } from 'react-native';

import { metaQuery } from '@/core/hub/people/queries';
import { machinesQuery } from '@/core/hub/threads/queries';
import { quietly } from '@/lib/quietly';
import { AppUpdateRow } from '@/shell/updater/app-update-row';
import { runningVersion } from '@/shell/updater/running-version';
import { copyText } from '@/ui/components/feedback/copy-text';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Key } from '@/ui/components/keys/key';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowSection } from '@/ui/components/lists/row-section';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';
import { ScrollPage } from '@/ui/components/pages/scroll-page';
import { Caption } from '@/ui/components/text/txt';
import { useSettled } from '@/ui/hooks/use-settled';
import { SPACE } from '@/ui/theme/tokens';

import { ReleaseNotes } from './release-notes';
import { phoneDetails, runnersOf, splitVersion } from './versions';

export function AboutScreen() {
  // A build of 0 means it is not known, and the row then leaves it out: "1.4.0 · 52" becomes
  // "1.4.0".
  const { version: app, build } = runningVersion();
  const { data: meta } = useQuery(metaQuery);
  // `isPending` also turns false when the query fails, so the page then opens without runner rows
  // instead of staying a skeleton.
  const { data: machines = [], isPending } = useQuery(machinesQuery);
  // A row for each runner stands above the keys.
  const settled = useSettled(!isPending, true);
  // Keeps the machines that are the person's own; a shared one gets no row and is not in the
  // copied text.
  const runners = runnersOf(machines, '');
  // Until the hub has answered, its row shows "…". Later "2.3.1+118" is cut to "2.3.1" in the row,
  // while the copied text keeps the build.
  const hub = meta?.version ?? '';
  // While this is missing, the Links section is left out and the copied hub line has no address.
  const hubUrl = meta?.public_url ?? '';
  const host = hubUrl.replace(/^https?:\/\//, '');

  // Copies what is known at the moment of the press, so a hub that has not answered yet is left
  // blank in it. On Android Platform.Version is the API level, which gives "android 34".
  const copy = () =>
    copyText(
      phoneDetails({ app, build, hub, hubUrl, runners, phone: `android ${Platform.Version}` }),
      'Details copied',
    );

  return (
    <Screen>
      <ScreenHeader title="About Orvane" subtitle="Versions, updates and what changed" />
      <ScrollPage>
        {settled ? (
          <>
            <View style={styles.section}>
              <RowSection label="Versions" icons>
                <ListRow icon="smartphone" title="This app" value={build > 0 ? `${app} · ${build}` : app} />
                <ListRow icon="globe" title="Hub" subtitle={host} value={splitVersion(hub).version || '…'} />
                {runners.map(({ id, name, version, online }) => (
                  <ListRow
                    key={id}
                    icon="machine"
                    title={`Runner on ${name}`}
                    value={version || 'unknown'}
                    tone={online ? 'text' : 'muted'}
                  />
                ))}
                <AppUpdateRow />
              </RowSection>
              <View style={styles.copy}>
                <Key testID="about-copy" icon="copy" label="Copy details" size="sm" onPress={copy} />
                <Caption style={styles.hint}>The versions, for a bug report.</Caption>
              </View>
            </View>
            <View style={styles.section}>
              <ReleaseNotes />
            </View>
            {hubUrl !== '' && (
              <View style={styles.section}>
                <RowSection label="Links" icons>
                  <ListRow
                    icon="globe"
                    title="Orvane on the web"
                    subtitle={host}
                    chevron
                    onPress={() => void quietly("open the hub's page", () => Linking.openURL(hubUrl))}
                  />
                </RowSection>
              </View>
            )}
          </>
        ) : (
          <SkeletonRows />
        )}
      </ScrollPage>
    </Screen>
  );
}

/**
 * The hint fills the room beside the key, and wraps below it once less than 130 is left.
 */
const styles = StyleSheet.create({
  section: { gap: SPACE.sm },
  copy: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SPACE.md, paddingTop: SPACE.xs },
  hint: { flex: 1, minWidth: 130 },
});
