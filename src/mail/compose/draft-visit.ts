// One visit of a draft: reading it from the hub, and what becomes of its words when the form goes.
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useId, useState } from 'react';

import { keepWords, ownDrawer, wordsAt } from '@/common/drafts/draft-store';
import { hasStatus } from '@/core/hub/client/api-error';
import { forgetDraft, useCreateDraft, useUpdateDraft } from '@/data/mail/changes';
import { isLeaving } from '@/data/mail/drafts';
import { mailDraftQuery, mailKeys } from '@/data/mail/queries';
import type { MailDraft } from '@/data/mail/records';
import { quietly } from '@/lib/quietly';
import { toastFailure } from '@/ui/components/errors';
import { useAppInFront } from '@/ui/hooks/use-on-screen';

import type { DraftFields } from './draft-fields';
import { changeOf, fieldsOf } from './draft-fields';
import { DraftSaver } from './draft-saver';
import type { HubCopy } from './hub-copy';
import { createHubCopy, textOf } from './hub-copy';
import { endLastSave, startLastSave } from './last-save';

/** What only this phone has: words that could not be saved, or an address that was left half typed. */
interface Unsaved {
  fields: DraftFields;
  /** The hub has everything but an address that is half typed. */
  saved: boolean;
  /**
   * The texts that this phone has read there, or has sent. If the hub holds another one, somebody has written in the
   * draft elsewhere since.
   */
  known: string[];
}

const unsavedKey = (id: string) => `mail:${id}`;

export const forgetUnsaved = (id: string) => keepWords(unsavedKey(id), undefined);

/** Runs for as long as the saver lives, whose last save ends after the form has closed. */
function keepUnsaved(id: string, { store }: DraftSaver, copy: HubCopy) {
  const drawer = ownDrawer();
  store.subscribe(({ fields, saved, ending }) => {
    const isMissing = !saved || (!ending && changeOf(fields).problem !== undefined);
    const left: Unsaved = { fields, saved, known: copy.known };
    keepWords(unsavedKey(id), isMissing && ending !== 'discard' ? left : undefined, drawer);
  });
}

function openedWith(draft: MailDraft, left: Unsaved | undefined): OpenedDraft {
  if (!left) return { draft };
  const { fields, saved, known } = left;
  if (known.includes(textOf(draft))) return { draft, unsaved: fields };
  // The draft was written elsewhere since. Half an address is then given up, but whole sentences are not.
  const isMissing = !saved && textOf(draft) !== JSON.stringify(changeOf(fields).body);
  return isMissing ? { draft, unsaved: fields, changedElsewhere: true } : { draft };
}

export interface OpenedDraft {
  draft: MailDraft;
  unsaved?: DraftFields;
  /** The draft has newer words than those that `unsaved` was written over. */
  changedElsewhere?: boolean;
}

/**
 * The draft is read once for each visit, after the saves of the last one. Otherwise old words could come up, and be
 * saved over the newer ones. Only a mail that is leaving is followed.
 */
export function useOpenedDraft(id: string) {
  const client = useQueryClient();
  return useQuery({
    queryKey: [...mailKeys.draft(id), useId()],
    queryFn: async (): Promise<OpenedDraft> => {
      await endLastSave(id);
      // A draft that the hub has just made is here already. The next visit reads it again.
      const draft = await client.fetchQuery(mailDraftQuery(id));
      forgetDraft(client, id);
      return openedWith(draft, wordsAt(unsavedKey(id)));
    },
    staleTime: ({ state }) => (state.data && isLeaving(state.data.draft) ? 0 : 'static'),
    gcTime: 0,
  });
}

/** `reopen` is called when the draft was written elsewhere: from then on nothing more is saved. */
export function useDraftSaver({ draft, unsaved }: OpenedDraft, reopen: () => void): DraftSaver {
  const { id } = draft;
  const client = useQueryClient();
  const { mutateAsync } = useUpdateDraft();
  const { mutateAsync: create } = useCreateDraft();
  const [{ copy, saver }] = useState(() => {
    const read = () => client.fetchQuery({ ...mailDraftQuery(id), staleTime: 0 });
    const made = createHubCopy(draft, read, (body) => mutateAsync({ id, body }), reopen);
    const state = {
      saved: !unsaved,
      // A mail that is leaving takes no more words: they would be lost.
      ending: isLeaving(draft) ? ('send' as const) : undefined,
    };
    const writing = new DraftSaver(unsaved ?? fieldsOf(draft), (body) => made.save(body), state);
    keepUnsaved(id, writing, made);
    return { copy: made, saver: writing };
  });

  // Words that an earlier visit could not save are saved at once. Putting the app away counts as leaving, as Android
  // may end it without a word. The person may be looking up the address that is half typed.
  const inFront = useAppInFront();
  useEffect(() => {
    if (inFront) saver.saveNow();
    else void quietly('leave a draft', () => saver.leave());
  }, [saver, inFront]);

  useEffect(() => {
    /** The draft was sent or thrown away elsewhere. What was written here since becomes a draft of its own. */
    async function saveAnew(error: unknown) {
      if (!hasStatus(error, 404)) throw error;
      const { body } = changeOf(saver.store.getState().fields);
      const draft = await create({ kind: 'new', mailbox_id: body.mailbox_id });
      await mutateAsync({ id: draft.id, body });
      forgetUnsaved(id);
    }
    return () => {
      const left = startLastSave(client, id, () => saver.leave().catch(saveAnew)).catch((error: unknown) => {
        if (!copy.changedElsewhere) toastFailure('Draft not saved', error);
      });
      void left.then(() => client.invalidateQueries({ queryKey: mailKeys.drafts }));
    };
  }, [copy, saver, id, client, create, mutateAsync]);

  return saver;
}
