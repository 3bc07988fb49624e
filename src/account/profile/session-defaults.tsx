/*
 * Lets the person set when idle sessions settle and when new ones compact. Each choice is sent as
 * soon as it is made, without a save key, and both rows share one mutation, so a single notice
 * below them serves both.
 */
import { ChoiceRow } from '@/account/setting-rows/choice-row';
import { useUpdateMySettings } from '@/core/hub/people/changes';
import type { MySettings } from '@/core/hub/people/records';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { RowSection } from '@/ui/components/lists/row-section';

import { autoCompactChoices, autoCompactSetting, autoCompactValue } from './auto-compact';

/**
 * `as const` keeps the ids as exact words, so the chosen one fits the type of the setting without
 * a cast.
 */
const SETTLING = [
  { id: 'idle_day', label: 'After a day' },
  { id: 'never', label: 'Never' },
] as const;

/** A phone has room for so many. The others are set on the web. */
const COMPACT_CHOICES_SHOWN = 3;

export function SessionDefaults({ settings }: { settings: MySettings }) {
  // Compacting is two fields on the hub but one text in the control. Picking "at:100000" sends
  // mode "at" with 100000 tokens, and picking "agent" sends 0 tokens along with it, so no old
  // number stays behind.
  const { mutate: update, error } = useUpdateMySettings();
  return (
    <>
      <RowSection label="Sessions">
        <ChoiceRow
          testID="account-auto-settle"
          label="Settle idle sessions by themselves"
          hint="A settled session moves to the bottom of the list and comes back when something new happens."
          segments={SETTLING}
          value={settings.auto_settle}
          onChange={(auto_settle) => update({ auto_settle })}
        />
        <ChoiceRow
          testID="account-auto-compact"
          label="New Claude sessions compact by themselves"
          hint="Compacting replaces the conversation with a summary, so the agent has room again."
          segments={autoCompactChoices(settings).slice(0, COMPACT_CHOICES_SHOWN)}
          lines={4}
          value={autoCompactValue(settings)}
          onChange={(value) => update(autoCompactSetting(value))}
        />
      </RowSection>
      <ErrorNotice error={error} />
    </>
  );
}
