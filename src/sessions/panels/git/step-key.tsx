import { View } from 'react-native';

import type { KeyProps } from '@/ui/components/key';
import { Key } from '@/ui/components/key';
import { useDebounced } from '@/ui/hooks/use-debounced';

const READING_MS = 300;

/**
 * The key for the next step. An agent or a colleague may take that step while a finger is on its way, so the key of another
 * step takes no taps before it can have been read.
 */
export function StepKey(key: KeyProps) {
  const read = useDebounced<string | undefined>(key.icon, READING_MS, '') === key.icon;
  return (
    <View style={{ pointerEvents: read ? 'auto' : 'none' }}>
      <Key {...key} kind="primary" size="lg" wide />
    </View>
  );
}
