/*
 * Draws one list row with the running version, how the last check went, and a word for what a
 * press does or that a check is under way.
 */
import { ListRow } from '@/ui/components/lists/list-row';

import { runningVersion } from './running-version';
import { checkForUpdate, useAppUpdate } from './updater';
import { rowStatus, UPDATE_COPY } from './words';

/** The running version. A press asks the hub for a newer one. */
export function AppUpdateRow() {
  const { phase, upToDate, lastCheckedAt } = useAppUpdate();
  // The phase alone does not tell whether the last check found nothing or when it was, so all
  // three go in.
  const status = rowStatus(phase, upToDate, lastCheckedAt);
  return (
    <ListRow
      testID="app-update-row"
      icon="download"
      title={`App ${runningVersion().version}`}
      subtitle={status}
      value={phase.kind === 'checking' ? UPDATE_COPY.checking : UPDATE_COPY.checkNow}
      onPress={() => void checkForUpdate(true)}
    />
  );
}
