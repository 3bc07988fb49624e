import { useEffect } from 'react';

import { joinDrafts } from '@/common/drafts/draft';
import { keepWords, useDrawer, wordsAt } from '@/common/drafts/draft-store';
import { DRAFT_KEYS, draftOf, keepDraft } from '@/common/drafts/drafts';
import type { AskChoice } from '@/core/session/asks/agent-questions';

/** An answer that the person has begun. */
export interface BegunAnswer {
  choices: AskChoice[];
}

const answersIn = (thread: string) => `answer:${thread} `;

export const answerKey = (thread: string, question: string) => answersIn(thread) + question;

/**
 * When a question is settled without the answer that the person was typing, the words go into the session's box. `open`
 * is the question that still waits; undefined while nobody knows.
 */
export function useSettledAnswers(thread: string, open: string | undefined) {
  const settled = useDrawer(({ words, sending }) =>
    [...words.keys()].find(
      (key) =>
        open !== undefined &&
        key.startsWith(answersIn(thread)) &&
        key !== answerKey(thread, open) &&
        !sending.includes(key),
    ),
  );
  useEffect(() => {
    if (!settled) return;
    const typed = wordsAt<BegunAnswer>(settled)?.choices.map(({ other }) => other.trim()) ?? [];
    const box = DRAFT_KEYS.session(thread);
    const text = typed.filter(Boolean).join('\n');
    if (text) keepDraft(box, joinDrafts({ text, attachments: [] }, draftOf(box)));
    keepWords(settled, undefined);
  }, [settled, thread]);
}
