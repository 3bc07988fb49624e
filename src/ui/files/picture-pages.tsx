import { usePathname } from 'expo-router';
import { useEffect, useLayoutEffect, useState } from 'react';
import type { LayoutRectangle } from 'react-native';
import { Modal, StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useSharedValue, withSpring } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { createStore, useStore } from 'zustand';

import { toastError } from '@/ui/components/feedback/errors';
import { ToastHost } from '@/ui/components/feedback/toast-host';
import { IconKey } from '@/ui/components/keys/icon-key';
import { holdTaps } from '@/ui/components/keys/tap-shield';
import { HeaderTitle, ScreenHeader } from '@/ui/components/pages/screen-header';
import { useToastLayer } from '@/ui/components/sheets/sheet';
import { useOnce } from '@/ui/hooks/use-once';
import { useTheme } from '@/ui/theme/use-theme';

import type { LocalFile } from './local-files';
import { shareFile } from './local-files';
import { PicturePage, SLIDE } from './picture-page';

export interface HubFile {
  name: string;
  /** As the hub says. Without it the name tells. */
  type?: string;
  /** Brings the file onto the phone, unless it is there. */
  bring: () => Promise<LocalFile>;
}

interface Pages {
  pictures: readonly HubFile[];
  /** The place of the one that was chosen. */
  first: number;
}

const open = createStore<Pages | null>(() => null);

/** Shows pictures on the whole screen, one after another. A second tap that comes before they are drawn changes nothing. */
export const showPictures = (pages: Pages) => open.setState((now) => now ?? pages, true);
const close = () => open.setState(null, true);

/** Mounted once, at the root. */
export function PicturePages() {
  const pages = useStore(open);
  // The pictures belong to the screen on which one was pressed.
  const path = usePathname();
  useEffect(() => close, [path]);
  return pages && <OpenPages {...pages} />;
}

function OpenPages({ pictures, first }: Pages) {
  const { c } = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  const [room, setRoom] = useState<LayoutRectangle>();
  const [shown, setShown] = useState(first);
  const place = useSharedValue(first);
  /** The others wait for the first one to come, as they would slow it down. */
  const [begun, setBegun] = useState(false);
  const [share] = useOnce(() => pictures[shown]!.bring().then(shareFile).catch(toastError));
  const toastLayer = useToastLayer(true);
  // The second tap of a double tap on "Close" must not press what lies under it.
  useLayoutEffect(() => holdTaps, []);

  function leaf(to: number) {
    setShown(to);
    place.set(withSpring(to, SLIDE));
  }

  return (
    <Modal statusBarTranslucent navigationBarTranslucent animationType="fade" onRequestClose={close}>
      {/* A modal is a window of its own, so it needs a gesture root of its own. */}
      <GestureHandlerRootView
        style={[styles.fill, { paddingTop: top, paddingBottom: bottom, backgroundColor: c['field-base'] }]}
      >
        <ScreenHeader
          back={false}
          center={
            pictures.length > 1 && (
              <HeaderTitle accessibilityLiveRegion="polite">{`${shown + 1} of ${pictures.length}`}</HeaderTitle>
            )
          }
          actions={
            <>
              {pictures.length > 1 && (
                <>
                  <IconKey icon="back" label="Previous" again disabled={shown === 0} onPress={() => leaf(shown - 1)} />
                  <IconKey
                    icon="chevronRight"
                    label="Next"
                    again
                    disabled={shown === pictures.length - 1}
                    onPress={() => leaf(shown + 1)}
                  />
                </>
              )}
              <IconKey testID="picture-share" icon="download" label="Download / Share" onPress={share} />
              <IconKey testID="picture-close" icon="close" label="Close" onPress={close} />
            </>
          }
        />
        <View style={styles.fill} onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout)}>
          {room &&
            pictures.map(
              ({ bring }, at) =>
                Math.abs(at - shown) <= 1 && (
                  <PicturePage
                    key={at}
                    bring={bring}
                    waits={!begun && at !== shown}
                    onCome={() => setBegun(true)}
                    label={`Picture ${at + 1}`}
                    room={room}
                    at={at}
                    last={pictures.length - 1}
                    place={place}
                    onLeaf={setShown}
                    isShown={at === shown}
                  />
                ),
            )}
        </View>
        {toastLayer > 0 && <ToastHost layer={toastLayer} />}
      </GestureHandlerRootView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
});
