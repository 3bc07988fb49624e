// How a form is sent: once, whatever becomes of the answer, and with the same end after a prompt success and a late one.
import { useEffect, useRef, useState } from 'react';

import { sendWithOrigin } from '@/core/hub/changes/own-mutation';
import type { Post } from '@/core/hub/changes/posts';
import { inDoubtFrom, postOf } from '@/core/hub/changes/posts';

import type { Drawer } from './draft-store';
import { keepWords, whileSending, wordsAt } from './draft-store';
import type { FormWords } from './form-words';
import { NO_WORDS, sameForm } from './form-words';
import { takeOut } from './take-out';

export type SendForm = <Answer>(
  run: () => Promise<Answer>,
  /** Follows a success, also one that is only found out later, and closes the form if it is still open. */
  then: (answer: Answer, isOpen: boolean) => void,
  /** Changes what the hub has made already, when the form was changed after a lost answer. */
  correct?: (made: Answer) => Promise<Answer>,
) => Promise<Answer>;

export function useSendForm<Form>(key: string, drawer: Drawer, form: Form) {
  const latest = () => wordsAt<FormWords>(key, drawer) ?? NO_WORDS;
  /** What is on its way, or has arrived: the form shows it until it closes, and its fields rest. */
  const [sent, setSent] = useState<Form>();
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => void (isOpen.current = false);
  }, []);
  const ended = useRef(false);

  const isChangedSince = ({ record }: Post) => !sameForm(record.origin?.sent as FormWords, latest());

  const send: SendForm = async (run, then, correct) => {
    type Answer = Awaited<ReturnType<typeof run>>;
    const words = latest();
    // The hub may have them before it has answered.
    if (words.seen)
      keepWords(key, { ...words, seen: [...words.seen, { ...words.seen.at(-1), ...words.words }] }, drawer);

    function end(answer: Answer, arrived: object = words) {
      if (ended.current) return;
      ended.current = true;
      setSent((shown) => shown ?? form);
      takeOut({ key, sent: arrived }, drawer);
      then(answer, isOpen.current);
    }
    /** Waits for what becomes of a post whose answer was lost. */
    async function follow(post: Post) {
      post.awaited = true;
      const answer = (await post.outcome) as Answer | undefined;
      if (answer === undefined) return;
      if (correct && isOpen.current && isChangedSince(post)) keepWords(key, { ...latest(), made: answer }, drawer);
      else end(answer, post.record.origin?.sent);
    }
    async function sendOrCorrect() {
      const unsure = inDoubtFrom(key);
      if (unsure && isChangedSince(unsure)) {
        const followed = follow(unsure);
        const arrived = (await unsure.ask()) as Answer | undefined;
        await followed;
        if (arrived !== undefined && ended.current) return arrived;
      }
      const { made } = latest();
      return made && correct ? correct(made as Answer) : sendWithOrigin({ key, sent: words }, run);
    }

    setSent(form);
    try {
      const answer = await whileSending(key, drawer, sendOrCorrect);
      end(answer);
      return answer;
    } catch (error) {
      setSent(undefined);
      const post = postOf(error);
      if (post) void follow(post);
      throw error;
    }
  };

  return { sent, send };
}
