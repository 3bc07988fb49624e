import { QueryClientContext, useQueryClient } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { useState } from 'react';

import { ScreenClient } from '@/core/hub/query-client';

interface ScreenReadsProps {
  navigation: { isFocused(): boolean };
  children: ReactNode;
}

/** Around each screen: the hub is asked first for what the screen in front waits for. */
export function ScreenReads({ navigation, children }: ScreenReadsProps) {
  const app = useQueryClient();
  const [client] = useState(() => new ScreenClient(app, () => navigation.isFocused()));
  return <QueryClientContext.Provider value={client}>{children}</QueryClientContext.Provider>;
}
