// What a person writes to a session on the platform's web page. More than quotes may wait for it there: picked page
// elements, comments on the changes, and the wish that the agent keeps its history.
import { sendWithPicks } from '@/core/hub/uploads/web-page/picked-elements';
import type { Quote } from '@/core/session/pending/quotes';
import { sendWithComments } from '@/core/session/web-page/review-comments';
import { markSent, takeKeepHistory } from '@/core/session/web-page/session-marks';

import type { Carry } from '../messages';
import { sendThreadMessage, steerThread } from '../messages';

const withGathered =
  (id: string): Carry =>
  ({ text: typed, attachments: files = [] }, post) =>
    sendWithPicks(id, (elements, pictures) =>
      sendWithComments(id, typed, (text) => {
        const attachments = [...files, ...pictures];
        return post({ text, ...(attachments.length > 0 && { attachments }), ...(elements.length > 0 && { elements }) });
      }),
    );

export const sendGathered = (id: string, text: string, attachments?: string[], quotes?: Quote[]) =>
  sendThreadMessage(id, text, attachments, quotes, (message, post) =>
    withGathered(id)(message, async (more) => {
      const thread = await post({ ...more, ...(takeKeepHistory(id) && { keep_history: true }) });
      markSent(id);
      return thread;
    }),
  );

export const steerGathered = (id: string, text: string, attachments?: string[], quotes?: Quote[]) =>
  steerThread(id, text, attachments, quotes, withGathered(id));
