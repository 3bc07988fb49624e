// The latest picture of a device. It changes many times a second, so it has a store of its own that only the image reads.
import { createStore } from 'zustand';

export type Pictures = ReturnType<typeof createPictures>;

/** The hub sends the next picture only when it has heard of the last: each is acknowledged once, drawn or not. */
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
      // A device at rest sends the same bytes again. The image would load nothing, and tell nothing.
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

/** A multiple of three, so that no padding falls inside the text. */
const SLICE = 12_288;

export function base64OfBytes(bytes: Uint8Array): string {
  const slices: string[] = [];
  for (let start = 0; start < bytes.length; start += SLICE) {
    slices.push(btoa(Reflect.apply(String.fromCharCode, undefined, bytes.subarray(start, start + SLICE))));
  }
  return slices.join('');
}
