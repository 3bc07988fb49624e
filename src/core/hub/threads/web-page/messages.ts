// On the platform's web page more than quotes may wait for the next message to a session: picked page elements, comments
// on the changes, and the wish that the agent keeps its history.
import { sendWithPicks } from '@/core/hub/uploads/web-page/picked-elements';
import { sendWithComments } from '@/core/session/web-page/review-comments';
import { markSent, takeKeepHistory } from '@/core/session/web-page/session-marks';

import type { Carry } from '../messages';

/** The last argument of `sendThreadMessage` there, and of `steerThread`. A steer has no wishes. */
export const withGathered =
  (id: string, steers = false): Carry =>
  ({ text: typed, attachments: files = [] }, post) =>
    sendWithPicks(id, (elements, pictures) =>
      sendWithComments(id, typed, async (text) => {
        const attachments = [...files, ...pictures];
        const thread = await post({
          text,
          ...(attachments.length > 0 && { attachments }),
          ...(elements.length > 0 && { elements }),
          ...(!steers && takeKeepHistory(id) && { keep_history: true }),
        });
        if (!steers) markSent(id);
        return thread;
      }),
    );
