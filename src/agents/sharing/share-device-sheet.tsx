/*
 * Edits a device's share in a sheet and saves it. `shareDraft` makes the first draft from the
 * present share, the rows change parts of it through `change`, and `shareProblem` works out at
 * each render what is still missing. Once nothing is, `save` sends what `shareInput` makes of the
 * draft. Picking a use takes the confirmation back, so it has to be given after the use is chosen.
 */
import { useState } from 'react';

import { useSetTestDeviceShare } from '@/data/devices/changes';
import type { TestDevice, TestDeviceShare } from '@/data/devices/records';
import { ErrorNotice } from '@/ui/components/feedback/errors';
import { Notice } from '@/ui/components/feedback/notice';
import { Key } from '@/ui/components/keys/key';
import { Segmented } from '@/ui/components/keys/segmented';
import { ListRow } from '@/ui/components/lists/list-row';
import { RowCard } from '@/ui/components/lists/row-card';
import { RowSection } from '@/ui/components/lists/row-section';
import { Icon } from '@/ui/components/marks/icon';
import type { Opened } from '@/ui/components/sheets/opened-anew';
import { openedAnew } from '@/ui/components/sheets/opened-anew';
import { WritingSheet } from '@/ui/components/sheets/sheet';
import { Caption } from '@/ui/components/text/txt';
import { useOnce } from '@/ui/hooks/use-once';
import { useTheme } from '@/ui/theme/use-theme';

import { PeopleRows, ProjectRows, RoleRows } from './audience-rows';
import type { ShareDraft } from './share-rules';
import {
  PHONE_WARNING,
  reachConfirmNeeded,
  SHARE_AUDIENCES,
  SHARE_USES,
  shareDraft,
  shareInput,
  shareProblem,
  USE_CONFIRM,
  USE_WARNING,
} from './share-rules';

interface ShareDeviceSheetProps {
  machineId: string;
  device?: TestDevice;
  /** The share that the device has when the sheet opens. */
  share?: TestDeviceShare;
}

/**
 * `Form` reads `share` only when it mounts, so a form that stayed mounted would keep the draft of
 * the device before.
 */
export const ShareDeviceSheet = openedAnew(Form);

function Form({ open, onClose, machineId, device, share, onDismissed }: Opened<ShareDeviceSheetProps>) {
  const { c } = useTheme();
  // The initializer runs once for each mount, so shares that are read again while the sheet is
  // open do not overwrite the picks.
  const [draft, setDraft] = useState(() => shareDraft(share));
  // Merges into the latest draft, not the one of this render, so two changes in a row both count.
  const change = (part: Partial<ShareDraft>) => setDraft((now) => ({ ...now, ...part }));
  const phone = device?.physical ?? false;
  // Also the label of the key to save, which thus names the next step; an empty text turns the key
  // on.
  const problem = shareProblem(draft, phone);

  const setShare = useSetTestDeviceShare(machineId);
  // `onSuccess` closes the sheet only after the share is saved. When saving fails, the sheet stays
  // open with the draft, and `setShare.error` shows above the key. Without a device nothing is
  // sent.
  const [save, saving] = useOnce(
    () => device && setShare.mutateAsync(shareInput(device.id, draft, phone), { onSuccess: onClose }),
  );

  // The confirmation is drawn for any share of a phone and for Use on other devices. Say a phone
  // is set to Watch and confirmed: pressing Use clears `confirmed`, and the key asks for the
  // confirmation again. The draft keeps `use` as a boolean, so with false the Watch row is the
  // selected one.
  return (
    <WritingSheet
      testID="share-device"
      open={open}
      onClose={onClose}
      onDismissed={onDismissed}
      title={device ? `Share ${device.name}` : 'Share'}
      subtitle="Without sharing the computer"
    >
      <Segmented
        testID="share-audience"
        segments={SHARE_AUDIENCES}
        value={draft.audience}
        onChange={(audience) => change({ audience })}
      />
      {draft.audience === 'people' && <PeopleRows draft={draft} onChange={change} />}
      {draft.audience === 'role' && <RoleRows draft={draft} onChange={change} />}
      {draft.audience === 'project' && <ProjectRows draft={draft} onChange={change} />}

      <RowSection label="They may">
        {SHARE_USES.map(({ value, label, hint }) => (
          <ListRow
            key={value}
            testID={`share-use-${value}`}
            title={label}
            subtitle={hint}
            subtitleLines={5}
            selected={draft.use === (value === 'use')}
            onPress={() => change({ use: value === 'use', confirmed: false })}
          />
        ))}
      </RowSection>
      {reachConfirmNeeded(draft, phone) && (
        <>
          <Notice tone="warning" message={phone ? PHONE_WARNING : USE_WARNING} />
          <RowCard>
            <ListRow
              testID="share-use-confirm"
              title={USE_CONFIRM}
              titleLines={2}
              trailing={!draft.confirmed && <Icon name="square" color={c['color-muted']} />}
              selected={draft.confirmed}
              onPress={() => change({ confirmed: !draft.confirmed })}
            />
          </RowCard>
        </>
      )}
      <Caption>
        {
          "Only this device is shared, not the computer's shell or screen. Watching shows them its screen only; Use also lets them reach the computer through it. Apps are never installed through a share. You see who uses it and can end it at once."
        }
      </Caption>
      <ErrorNotice error={setShare.error} />
      <Key
        testID="share-save"
        label={problem || 'Share'}
        kind="primary"
        size="lg"
        wide
        lines={2}
        disabled={problem !== '' || !device}
        busy={saving}
        onPress={save}
      />
    </WritingSheet>
  );
}
