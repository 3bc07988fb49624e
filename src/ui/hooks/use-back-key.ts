import { useEffect, useEffectEvent } from 'react';

import { catchBackKey } from '@/platform/back-key';

import { useFocused } from './use-on-screen';

/** While there is a step that can be taken back, such as a search, the system's Back does that and the screen stays. */
export function useBackKey(step: (() => void) | false) {
  const takeBack = useEffectEvent(() => step && step());
  const listens = useFocused() && step !== false;
  useEffect(() => (listens ? catchBackKey(() => takeBack()) : undefined), [listens]);
}
