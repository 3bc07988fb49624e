// A page has its files in memory. The phone uploads them from its disk (`common/attachments/`).
import type { CallResult } from '@/core/hub/client/api';
import { API_BASE_PATH, unwrap } from '@/core/hub/client/api';
import { connection } from '@/core/hub/client/connection';
import type { Attachment } from '@/core/session/attachment';
import { untilStalled } from '@/lib/until-stalled';
import { ACCOUNT_HEADER, shownAccount } from '@/platform/shown-account';

import { uploadRequest } from '../attachments';

export const uploadAttachment = (file: Blob, name: string) => unwrap(post<Attachment>(file, name));

/** Posts a file to any place of the hub that takes one. */
export const uploadFile = <Answer>(path: string, file: Blob) =>
  unwrap(post<Answer>(file, '', connection().hub + API_BASE_PATH + path));

async function post<Answer>(file: Blob, name: string, address?: string): Promise<CallResult<Answer>> {
  const { url, headers } = uploadRequest(connection(), name, file.type);
  const account = shownAccount();
  if (account !== null) headers[ACCOUNT_HEADER] = account;
  const sent = { method: 'POST', headers, body: file, credentials: 'omit', redirect: 'manual' } as const;
  const response = await untilStalled((signal) => globalThis.fetch(address ?? url, { ...sent, signal }));
  const body = await response.json().catch(() => undefined);
  return response.ok ? { data: body, response } : { error: body, response };
}
