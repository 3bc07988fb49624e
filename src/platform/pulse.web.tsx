import { useEffect, useRef } from 'react';
import { View } from 'react-native';

import type { PulseProps } from './pulse';

/** A view that pulses for ever, moved by the browser itself. */
export function Pulse({ beat, beats, ...view }: PulseProps) {
  const ref = useRef<View>(null);
  useEffect(() => {
    if (!beats) return;
    const { look, ms, back } = beat;
    const way = back ? ({ direction: 'alternate', easing: 'ease-in-out' } as const) : { easing: 'ease-out' };
    const timing = { ...way, duration: ms, iterations: Infinity };
    const pulse = (ref.current as unknown as HTMLElement).animate(look, timing);
    return () => pulse.cancel();
  }, [beat, beats]);
  return <View ref={ref} {...view} />;
}
