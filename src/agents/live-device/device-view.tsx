/*
 * Shows one computer's devices as a page, with the picker sheet and the screenshot menu over it.
 * `useDeviceView` gives the connection's state as `view` and its commands as `watch` and `pick`;
 * the children read the first and call the others. A screenshot comes by callback instead of
 * through `view`. Kept here is what concerns the page itself: the screenshot at hand, whether the
 * picker was opened or closed, and whether typing is switched on.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Notice } from '@/ui/components/feedback/notice';
import { Key } from '@/ui/components/keys/key';
import { KeyboardScreen, useBottomInset, useKeyboardUp } from '@/ui/components/pages/keyboard';
import { Caption } from '@/ui/components/text/txt';
import { SPACE } from '@/ui/theme/tokens';

import { DeviceBar } from './device-bar';
import { DeviceHolderNote } from './device-holder-note';
import type { Computers } from './device-picker-sheet';
import { DevicePickerSheet } from './device-picker-sheet';
import { DeviceStage } from './device-stage';
import type { Shot } from './shot-menu';
import { ShotMenu } from './shot-menu';
import type { DeviceSource } from './stream/use-device-view';
import { useDeviceView } from './stream/use-device-view';
import { ToolBar } from './tool-bar';
import { TypingBar } from './typing-bar';

/**
 * The fields inherited from `DeviceSource` are gathered as `source` and handed on whole to
 * `useDeviceView`; its `threadId` also tells the screenshot menu which session to add to.
 */
interface DeviceViewProps extends DeviceSource {
  /** The computer's name, until the computer tells it. */
  computer: string;
  watchOnly?: boolean;
  computers?: Computers;
}

/** A computer's simulators and emulators, live. Give it a new key for another computer. */
export function DeviceView({ computer: known, watchOnly = false, computers, ...source }: DeviceViewProps) {
  // Set when a screenshot arrives, which opens `ShotMenu`; closing the menu clears it.
  const [shot, setShot] = useState<Shot>();
  const { view, watch, pick } = useDeviceView(source, (png, name) => setShot({ png, name }));
  const { watched, status, reason, problem } = view;
  // False is not the same as undefined: after a close by hand, `??` keeps the sheet shut although
  // no device is picked, where undefined would open it again.
  const [picking, setPicking] = useState<boolean>();
  // Not reset when the device goes off, so the typing bar returns once `drivable` is true again.
  const [typing, setTyping] = useState(false);
  const keyboardUp = useKeyboardUp();
  const paddingBottom = useBottomInset(SPACE.md);

  // An empty name counts as not told yet, hence `||`: with `??`, an empty `view.computer` would
  // hide the known name.
  const computer = view.computer || known;
  const where = computer || 'the Mac';
  // When true, it also proves to the type checker that `watched` is there, so `watched.platform`
  // below needs no check of its own.
  const drivable = watched?.state === 'on' && !watchOnly;
  const openPicker = () => setPicking(true);

  return (
    <KeyboardScreen>
      <View style={[styles.view, { paddingBottom }]}>
        <DeviceBar watched={watched} computer={computer} drivable={drivable} watch={watch} onPick={openPicker} />
        {!keyboardUp && <Caption>{`On ${where}. What you do here happens there.`}</Caption>}
        {watched && !keyboardUp && (
          <DeviceHolderNote
            device={watched.name}
            holder={view.holder?.holder}
            mine={view.holder?.mine}
            busy={view.busy}
            watchOnly={watchOnly}
            onTakeOver={watch.takeOver}
          />
        )}
        {status !== 'open' && reason !== '' && (
          <Notice tone={status === 'ended' ? 'danger' : 'warning'} message={reason} />
        )}
        {status === 'ended' && <Key testID="device-retry" label="Try again" size="sm" onPress={watch.retry} />}
        {problem !== '' && <Notice message={problem} />}

        <View style={styles.stage}>
          <DeviceStage view={view} watch={watch} computer={where} watchOnly={watchOnly} onPick={openPicker} />
        </View>

        <TypingBar
          shown={drivable && typing}
          device={watched?.name}
          connected={status === 'open'}
          refused={view.refused}
          onWords={watch.words}
          onKey={watch.key}
          onClose={() => setTyping(false)}
        />
        {drivable && !keyboardUp && (
          <ToolBar
            watch={watch}
            android={watched.platform === 'android'}
            typing={typing}
            shooting={view.shooting}
            onType={() => setTyping(!typing)}
          />
        )}
      </View>

      <DevicePickerSheet
        // Until it has been opened or closed by hand, it is open whenever no device is picked.
        open={picking ?? (view.listed && !watched)}
        onClose={() => setPicking(false)}
        view={view}
        computer={computer}
        computers={computers}
        onPick={pick}
      />
      <ShotMenu shot={shot} threadId={source.threadId} onClose={() => setShot(undefined)} />
    </KeyboardScreen>
  );
}

const styles = StyleSheet.create({
  view: { flex: 1, gap: SPACE.sm, paddingHorizontal: SPACE.lg },
  stage: { flex: 1, justifyContent: 'center', overflow: 'hidden' },
});
