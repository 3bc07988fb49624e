import type { QueryClient } from '@tanstack/react-query';
import { useMutation } from '@tanstack/react-query';

import { leaveAfterSending } from '@/core/hub/changes/own-mutation';
import { tellIfUnheard } from '@/core/hub/changes/unheard-failures';
import { api, unwrap } from '@/core/hub/client/api';
import { SENT_SURELY } from '@/core/hub/client/hub-client';
import { pathOf } from '@/core/hub/client/path-of';
import { startAfresh } from '@/core/hub/query-client';
import { useStillFocused } from '@/ui/hooks/use-on-screen';

/**
 * Takes the person's session to another of their companies. When the hub refuses, everything stays as it is, and also when
 * something had to be sent first and the person no longer waits: the screen would change under their fingers.
 */
export const switchCompany = (client: QueryClient, id: string, isAwaited = () => true) =>
  leaveAfterSending(async () => {
    if (!isAwaited()) throw new Error('Something was still being sent when you went on.');
    await unwrap(api.POST('/companies/{id}/switch', { ...pathOf(id), ...SENT_SURELY })).catch(
      async (error: unknown) => {
        // Only the answer may be lost.
        if ((await unwrap(api.GET('/me'))).workspace.id !== id) throw error;
      },
    );
    startAfresh(client);
  });

export function useSwitchCompany() {
  const isAwaited = useStillFocused();
  return useMutation({
    mutationFn: (id: string, { client }) => switchCompany(client, id, isAwaited),
    onError: (error) => tellIfUnheard('Company not changed', error),
  });
}
