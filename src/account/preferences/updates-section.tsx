/*
 * Draws two cards of preferences: whether sessions go on after a restart, and whether provider
 * updates are checked, each with its switch and the devices it holds for. The values come from one
 * hook and go back through another, and a control sends just the field it changes. One machines
 * query, cut down to the person's own devices, feeds both device pickers and the status row that
 * closes the second card.
 */
import { useQuery } from '@tanstack/react-query';

import { DeviceChoiceRows } from '@/account/setting-rows/device-choice-rows';
import { ToggleRow } from '@/account/setting-rows/toggle-row';
import type { Machine } from '@/core/hub/machine';
import { machinesQuery } from '@/core/hub/threads/queries';
import { useSavePreferences } from '@/data/preferences/changes';
import { usePreferences } from '@/data/preferences/queries';
import { switched } from '@/lib/toggled';
import { RowCard } from '@/ui/components/lists/row-card';
import { RowSection } from '@/ui/components/lists/row-section';
import { SPACE } from '@/ui/theme/tokens';

import { UpdateStatus } from './update-status';

/**
 * Keeps three fields, so that by default TanStack Query finds the result unchanged when anything
 * else about a machine changes, and this section isn't drawn again for it. It stands outside the
 * component to stay the same function from one render to the next.
 */
const ownDevices = (machines: Machine[]) =>
  machines.filter(({ mine }) => mine).map(({ id, name, online }) => ({ id, name, online }));

/** What the hub does after a restart, and how it looks for newer agent programs on the person's computers. */
export function UpdatesSection() {
  const preferences = usePreferences();
  // The pick handlers give `save` a function, not an object: the new list then starts from the one
  // handed in, not from the one this render saw. A missing list counts as empty.
  const { mutate: save } = useSavePreferences();
  // `select` comes after the spread, so it applies to this reader alone, while the cache entry
  // stays that of `machinesQuery`.
  const { data: own } = useQuery({ ...machinesQuery, select: ownDevices });
  // Until the machines are known the pickers get an empty list. `UpdateStatus` gets `own` itself,
  // where undefined still differs from having no devices.
  const devices = own ?? [];
  return (
    <>
      <RowSection label="Updates">
        <ToggleRow
          testID="pref-continue"
          label="Continue sessions after restarts"
          hint="When Orvane restarts mid-turn (an update, a crash, a reboot, a deploy), the agent picks up the same conversation once the device is back. Never one that waited for you or that you stopped."
          value={preferences.continue_after_restart}
          onChange={(continue_after_restart) => save({ continue_after_restart })}
        />
        <DeviceChoiceRows
          testID="continue-devices"
          label="On these devices"
          devices={devices}
          enabled={preferences.continue_after_restart}
          on={preferences.continue_on}
          picked={preferences.continue_devices}
          onMode={(continue_on) => save({ continue_on })}
          onPick={(id, on) =>
            save(({ continue_devices = [] }) => ({ continue_devices: switched(continue_devices, id, on) }))
          }
        />
      </RowSection>
      <RowCard inset={SPACE.lg}>
        <ToggleRow
          testID="pref-provider-checks"
          label="Provider update checks"
          hint="Every 6 hours: newer Claude Code, Codex and Gemini, and the models your devices' agents offer, so new ones show in the picker. Check now always checks."
          value={preferences.provider_update_checks}
          onChange={(provider_update_checks) => save({ provider_update_checks })}
        />
        <DeviceChoiceRows
          testID="check-devices"
          label="Ask these devices for their models"
          devices={devices}
          enabled={preferences.provider_update_checks}
          on={preferences.provider_checks_on}
          picked={preferences.provider_check_devices}
          onMode={(provider_checks_on) => save({ provider_checks_on })}
          onPick={(id, on) =>
            save(({ provider_check_devices = [] }) => ({
              provider_check_devices: switched(provider_check_devices, id, on),
            }))
          }
        />
        <UpdateStatus own={own} />
      </RowCard>
    </>
  );
}
