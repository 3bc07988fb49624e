// One visit of a draft: reading it from the hub, and what becomes of its words when the form goes.
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useId, useState } from 'react';

import { useUpdateDraft } from '@/data/mail/changes';
import { isLeaving } from '@/data/mail/drafts';
import { mailDraftQuery, mailKeys } from '@/data/mail/queries';
import type { MailDraft } from '@/data/mail/records';
import { quietly } from '@/lib/quietly';
import { toastError } from '@/ui/components/errors';
import { useAppInFront } from '@/ui/hooks/use-on-screen';

import type { DraftFields } from './draft-fields';
import { fieldsOf } from './draft-fields';
import { DraftSaver } from './draft-saver';

/** The last save of each draft whose form has gone. If it fails, it gives the words that only this phone has. */
const lastSaves = new Map<string, Promise<DraftFields | undefined>>();

export interface OpenedDraft {
  draft: MailDraft;
  unsaved?: DraftFields;
}

/** Read once for each visit, after the saves of the last one: older words would be saved over the newer. */
export function useOpenedDraft(id: string) {
  const client = useQueryClient();
  return useQuery({
    queryKey: [...mailKeys.draft(id), useId()],
    queryFn: async (): Promise<OpenedDraft> => {
      const unsaved = await lastSaves.get(id);
      return { unsaved, draft: await client.fetchQuery({ ...mailDraftQuery(id), staleTime: 0 }) };
    },
    staleTime: 'static',
    gcTime: 0,
  });
}

export function useDraftSaver({ draft, unsaved }: OpenedDraft): DraftSaver {
  const { id } = draft;
  const client = useQueryClient();
  const { mutateAsync } = useUpdateDraft();
  const [saver] = useState(
    () =>
      new DraftSaver(unsaved ?? fieldsOf(draft), (body) => mutateAsync({ id, body }), {
        saved: !unsaved,
        // Words for a mail that leaves without them would be lost.
        ending: isLeaving(draft) ? 'send' : undefined,
      }),
  );

  // At once for words that an earlier visit could not save. An app that is put away, perhaps to look up the address that
  // is half typed, may be ended without a word: that counts as leaving.
  const inFront = useAppInFront();
  useEffect(() => {
    if (inFront) saver.saveNow();
    else void quietly(() => saver.leave());
  }, [saver, inFront]);

  useEffect(
    () => () => {
      const left = saver.leave().then(
        () => undefined,
        (error: unknown) => {
          toastError(error);
          return saver.store.getState().fields;
        },
      );
      lastSaves.set(id, left);
      void left.then(() => client.invalidateQueries({ queryKey: mailKeys.drafts }));
    },
    [saver, id, client],
  );

  return saver;
}
