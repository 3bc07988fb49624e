// A page has its files in memory. The phone uploads them from its disk (`common/attachments/`).
import type { CallResult } from '@/core/hub/client/api';
import { unwrap } from '@/core/hub/client/api';
import { connection } from '@/core/hub/client/connection';
import type { Attachment } from '@/core/session/attachment';
import { untilStalled } from '@/lib/until-stalled';
import { ACCOUNT_HEADER, shownAccount } from '@/platform/shown-account';

import { fileRequest, uploadPath } from '../attachments';

export const uploadAttachment = (file: Blob, name: string): Promise<Attachment> => uploadFile(uploadPath(name), file);

/** Posts a file to any place of the hub that takes one. */
export const uploadFile = <Answer>(path: string, file: Blob): Promise<Answer> => unwrap(post<Answer>(path, file));

async function post<Answer>(path: string, file: Blob): Promise<CallResult<Answer>> {
  const { url, headers } = fileRequest(connection(), path, file.type);
  const account = shownAccount();
  if (account !== null) headers[ACCOUNT_HEADER] = account;
  const response = await untilStalled((signal) =>
    globalThis.fetch(url, { method: 'POST', headers, body: file, credentials: 'omit', redirect: 'manual', signal }),
  );
  const body = await response.json().catch(() => undefined);
  return response.ok ? { data: body, response } : { error: body, response };
}
