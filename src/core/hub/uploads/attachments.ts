// Files go to the hub ahead of the message that names them: each as a raw body, not as JSON.
import type { CallResult } from '@/core/hub/client/api';
import { API_BASE_PATH, unwrap } from '@/core/hub/client/api';
import type { HubConnection } from '@/core/hub/client/connection';
import { connection, sessionHeaders } from '@/core/hub/client/connection';
import type { Attachment } from '@/core/session/attachment';
import { ACCOUNT_HEADER, shownAccount } from '@/platform/shown-account';
import { untilStalled } from '@/lib/until-stalled';

const UNKNOWN_TYPE = 'application/octet-stream';

/** The path under which an uploaded file can be fetched from the hub. */
export const attachmentUrl = (id: string) => `${API_BASE_PATH}/attachments/${id}`;

const uploadPath = (name: string) => `/attachments?name=${encodeURIComponent(name)}`;

/** Where and how the bytes of a file are posted. */
export const uploadRequest = (to: HubConnection, name: string, type: string) => fileRequest(to, uploadPath(name), type);

export const uploadAttachment = (file: Blob, name: string): Promise<Attachment> => uploadFile(uploadPath(name), file);

/** Posts a file to any place of the hub that takes one. */
export const uploadFile = <Answer>(path: string, file: Blob): Promise<Answer> => unwrap(post<Answer>(path, file));

const fileRequest = ({ hub, token }: HubConnection, path: string, type: string) => ({
  url: `${hub}${API_BASE_PATH}${path}`,
  headers: {
    'Content-Type': type || UNKNOWN_TYPE,
    'X-Orvane-Upload': '1',
    ...(token !== null && sessionHeaders(token)),
  } as Record<string, string>,
});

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
