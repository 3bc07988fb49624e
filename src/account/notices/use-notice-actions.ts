/*
 * Keeps the notice whose menu is open and sends changes to notices; opening one also marks it as
 * read.
 */
import { useState } from 'react';

import { useUpdateNotice } from '@/data/notices/changes';
import type { HubNotice, NoticeChange } from '@/data/notices/records';
import { go } from '@/shell/go';
import { toastError } from '@/ui/components/feedback/errors';

import { isUnread, noticePath } from './notice-rules';

export function useNoticeActions() {
  const [menuFor, setMenuFor] = useState<HubNotice>();
  const { mutateAsync: update } = useUpdateNotice();
  // Callers do not wait for the update, and a failed one ends in a toast, not an unhandled
  // rejection.
  const change = (id: string, body: NoticeChange) => void update({ id, ...body }).catch(toastError);

  function open(notice: HubNotice) {
    if (isUnread(notice)) change(notice.id, { read: true });
    const path = noticePath(notice.href);
    if (path) go.to(path);
  }

  return { menuFor, setMenuFor, change, open };
}
