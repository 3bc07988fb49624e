/*
 * Puts the sections of the preferences on one page in a fixed order. Appearance and notifications
 * show at once, while the sections that need the saved preferences wait for the query, with
 * placeholder rows until then. An error goes on top and leaves the first two usable.
 */
import { useQuery } from '@tanstack/react-query';

import { SectionedPage } from '@/account/sectioned-page';
import { preferencesQuery } from '@/core/hub/preferences/queries';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { SkeletonRows } from '@/ui/components/feedback/skeleton';
import { Screen } from '@/ui/components/pages/screen';
import { ScreenHeader } from '@/ui/components/pages/screen-header';

import { AppearanceSection } from './appearance-section';
import { ConversationSection, NotifySection, SessionsSection } from './choice-sections';
import { UpdatesSection } from './updates-section';

/**
 * Reduces the preferences to the fact that they are there. The selected value stays true after a
 * save, so a changed preference does not by itself draw this screen again.
 */
const arrived = () => true;

/** What the person likes. Each section reads its own values, so that a switch draws no palette again. */
export function PreferencesScreen() {
  // Stays undefined until the first load succeeds, which keeps the dependent sections out.
  const { data: loaded, error, isPending } = useQuery({ ...preferencesQuery, select: arrived });
  return (
    <Screen testID="preferences">
      <ScreenHeader title="Preferences" subtitle="Saved as you change them" parent="/you" />
      <SectionedPage
        testID="prefs-settings-nav"
        parts={[
          { id: 'failure', content: error && <ErrorNotice error={error} /> },
          { id: 'appearance', label: 'Appearance', content: <AppearanceSection /> },
          { id: 'notifications', label: 'Notifications', content: <NotifySection /> },
          { id: 'loading', content: isPending && <SkeletonRows rows={3} /> },
          { id: 'sessions', label: 'Sessions', content: loaded && <SessionsSection /> },
          { id: 'updates', content: loaded && <UpdatesSection /> },
          { id: 'conversation', label: 'Conversation', content: loaded && <ConversationSection /> },
        ]}
      />
    </Screen>
  );
}
