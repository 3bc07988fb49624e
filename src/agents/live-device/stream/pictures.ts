// The latest picture of a device. It changes many times a second, so it has a store of its own that only the image reads.
import { createStore } from 'zustand';

import { base64OfBytes } from '@/lib/base64-of-bytes';

export type Pictures = ReturnType<typeof createPictures>;

/**
 * The hub sends the next picture only when the last one is acknowledged, so each is acknowledged once, whether it was
 * drawn or not.
 */
export function createPictures(acknowledge: () => void) {
  const frame = createStore<{ uri: string } | undefined>(() => undefined);
  let owed = false;

  function drawn() {
    if (owed) acknowledge();
    owed = false;
  }

  return {
    frame,
    drawn,

    show(bytes: Uint8Array) {
      const uri = `data:image/jpeg;base64,${base64OfBytes(bytes)}`;
      // A device at rest sends the same picture again. The image would not load it, and so would never say that it has.
      if (uri === frame.getState()?.uri) return acknowledge();
      drawn();
      owed = true;
      frame.setState({ uri }, true);
    },

    drop() {
      drawn();
      frame.setState(undefined, true);
    },
  };
}
