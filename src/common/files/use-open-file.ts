import { useState } from 'react';

import type { Attachment } from '@/core/session/attachment';
import { errorText } from '@/ui/components/feedback/errors';
import { showToast } from '@/ui/components/feedback/toasts';
import { openChatFiles } from '@/ui/files/chat-files';

/**
 * Opens a file of a message, with the other files of its `group` to leaf through. `opening` is the id of the file that
 * is being fetched for another app.
 */
export function useOpenFile() {
  const [opening, setOpening] = useState<string>();
  async function open(file: Attachment, group: readonly Attachment[]) {
    if (opening === file.id) return;
    setOpening(file.id);
    await openChatFiles(group, group.indexOf(file)).catch((error: unknown) =>
      showToast(errorText(error, 'The file could not be opened.'), 'danger'),
    );
    setOpening(undefined);
  }
  return { opening, open };
}
