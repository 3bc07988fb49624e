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
import { changeOf, fieldsOf } from './draft-fields';
import { DraftSaver } from './draft-saver';

interface Left {
  fields: DraftFields;
  failed: boolean;
}

/** The last save of each draft whose form has gone. */
const lastSaves = new Map<string, Promise<Left>>();

/** The words that only this phone has: all of them after a failed save, else an address that was left half typed. */
function unsavedOf({ fields, failed }: Left, draft: MailDraft): DraftFields | undefined {
  const { body, problem } = changeOf(fields);
  // Once the draft was written elsewhere, that counts.
  const isAsLeft = JSON.stringify(body) === JSON.stringify(changeOf(fieldsOf(draft)).body);
  return failed || (problem && isAsLeft) ? fields : undefined;
}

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
      const left = await lastSaves.get(id);
      const draft = await client.fetchQuery({ ...mailDraftQuery(id), staleTime: 0 });
      return { draft, unsaved: left && unsavedOf(left, draft) };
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
      const { fields } = saver.store.getState();
      const left = saver.leave().then(
        () => ({ fields, failed: false }),
        (error: unknown) => {
          toastError(error);
          return { fields, failed: true };
        },
      );
      lastSaves.set(id, left);
      void left.then(() => client.invalidateQueries({ queryKey: mailKeys.drafts }));
    },
    [saver, id, client],
  );

  return saver;
}
