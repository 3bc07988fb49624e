import { useOwnMutation } from '@/core/hub/changes/own-mutation';
import { api, unwrap } from '@/core/hub/client/api';
import { SENT_SURELY } from '@/core/hub/client/hub-client';

import { whatsNewQuery } from './queries';

const { queryKey } = whatsNewQuery;

/** All notes count as seen at once. If the hub did not hear of it, they come back. */
export const useDismissWhatsNew = () =>
  useOwnMutation({
    mutationFn: () => unwrap(api.POST('/whats-new/seen', SENT_SURELY)),
    onMutate(_all, { client }) {
      // An answer from before would bring them back.
      void client.cancelQueries({ queryKey });
      const before = client.getQueryData(queryKey);
      client.setQueryData(queryKey, before && { notes: before.notes.map((note) => ({ ...note, unseen: false })) });
      return before;
    },
    onError(_error, _all, before, { client }) {
      client.setQueryData(queryKey, before);
      void client.invalidateQueries({ queryKey });
    },
  });
