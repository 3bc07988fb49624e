// Files go to the hub ahead of the message that names them: each as a raw body, not as JSON.
import type { CallResult } from '@/core/hub/client/api';
import { API_BASE_PATH, unwrap } from '@/core/hub/client/api';
import type { HubConnection } from '@/core/hub/client/connection';
import { connection, sessionHeaders } from '@/core/hub/client/connection';
import type { Attachment } from '@/core/session/attachment';
import { ACCOUNT_HEADER, shownAccount } from '@/core/session/shown-account';

const UNKNOWN_TYPE = 'application/octet-stream';

/** The path under which an uploaded file can be fetched from the hub. */
export const attachmentUrl = (id: string) => `${API_BASE_PATH}/attachments/${id}`;

/** Where and how the bytes of a file are posted. */
export const uploadRequest = ({ hub, token }: HubConnection, name: string, type: string) => ({
  url: `${hub}${API_BASE_PATH}/attachments?name=${encodeURIComponent(name)}`,
  headers: {
    'Content-Type': type || UNKNOWN_TYPE,
    'X-Orvane-Upload': '1',
    ...(token !== null && sessionHeaders(token)),
  } as Record<string, string>,
});

export const uploadAttachment = (file: Blob, name: string): Promise<Attachment> => unwrap(post(file, name));

async function post(file: Blob, name: string): Promise<CallResult<Attachment>> {
  const { url, headers } = uploadRequest(connection(), name, file.type);
  const account = shownAccount();
  if (account !== null) headers[ACCOUNT_HEADER] = account;
  const response = await globalThis.fetch(url, { method: 'POST', headers, body: file, credentials: 'omit' });
  const body = await response.json().catch(() => undefined);
  return response.ok ? { data: body, response } : { error: body, response };
}
