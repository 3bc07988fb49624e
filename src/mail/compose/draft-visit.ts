// One visit of a draft: reading it from the hub, and what becomes of its words when the form goes.
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useId, useState } from 'react';

import { keepWords, ownDrawer, wordsAt } from '@/common/drafts/draft-store';
import { ApiError, hasStatus } from '@/core/hub/client/api-error';
import { readDraft, useCreateDraft, useUpdateDraft } from '@/data/mail/changes';
import { isLeaving } from '@/data/mail/drafts';
import { mailDraftQuery, mailKeys } from '@/data/mail/queries';
import type { DraftText, MailDraft } from '@/data/mail/records';
import { quietly } from '@/lib/quietly';
import { toastFailure } from '@/ui/components/feedback/errors';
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
  /** The hub has made it for this visit, and nobody has written in it yet. */
  isNew?: boolean;
}

/**
 * The draft is read once for each visit, after the saves of the last one. Otherwise old words could come up, and be
 * saved over the newer ones. Only a mail that is leaving is followed.
 */
export function useOpenedDraft(id: string) {
  return useQuery({
    queryKey: [...mailKeys.draft(id), useId()],
    queryFn: async ({ client }): Promise<OpenedDraft> => {
      await endLastSave(id);
      const isNew = client.getQueryData(mailDraftQuery(id).queryKey) !== undefined;
      return { ...openedWith(await readDraft(client, id), wordsAt(unsavedKey(id))), isNew };
    },
    staleTime: ({ state }) => (state.data && isLeaving(state.data.draft) ? 0 : 'static'),
    gcTime: 0,
  });
}

/** `reopen` is called when the draft was written elsewhere: from then on nothing more is saved. */
export function useDraftSaver({ draft, unsaved }: OpenedDraft, reopen: () => void): DraftSaver {
  const { id } = draft;
  const client = useQueryClient();
  const { mutateAsync: create } = useCreateDraft();
  const { mutateAsync: update } = useUpdateDraft();
  const [{ copy, saver, leave }] = useState(() => {
    const drawer = ownDrawer();
    /** All requests of this visit. Once somebody else is shown, the words wait for whoever wrote them. */
    async function own<Answer>(request: () => Promise<Answer>) {
      if (ownDrawer().content !== drawer.content) throw new Error('Somebody else is shown.');
      return request();
    }
    const save = (to: string, body: DraftText) => own(() => update({ id: to, body }));
    const read = () => own(() => readDraft(client, id));
    const copy = createHubCopy(draft, read, (body) => save(id, body), reopen);
    const state = {
      saved: !unsaved,
      // A mail that is leaving takes no more words: they would be lost.
      ending: isLeaving(draft) ? ('send' as const) : undefined,
    };
    const saver = new DraftSaver(unsaved ?? fieldsOf(draft), copy.save, state);
    keepUnsaved(id, saver, copy);

    /** The draft was sent or thrown away elsewhere. What was written here since becomes a draft of its own. */
    async function saveAnew(error: unknown) {
      if (!hasStatus(error, 404)) throw error;
      const { body } = changeOf(saver.store.getState().fields);
      const made = await own(() => create({ kind: 'new', mailbox_id: body.mailbox_id }));
      await save(made.id, body);
      forgetUnsaved(id);
    }
    return { copy, saver, leave: () => saver.leave().catch(saveAnew) };
  });

  // Words that an earlier visit could not save are saved at once. Putting the app away counts as leaving, as Android
  // may end it without a word. The person may be looking up the address that is half typed.
  const inFront = useAppInFront();
  useEffect(() => {
    if (inFront) void quietly('follow a draft', () => saver.saveNow().then(copy.look));
    else void quietly('leave a draft', () => saver.leave());
  }, [copy, saver, inFront]);

  useEffect(
    () => () => {
      const left = startLastSave(client, id, leave).catch((error: unknown) => {
        if (error instanceof ApiError && !saver.store.getState().saved) toastFailure('Draft not saved', error);
      });
      void left.then(() => client.invalidateQueries({ queryKey: mailKeys.drafts }));
    },
    [saver, leave, id, client],
  );

  return saver;
}
