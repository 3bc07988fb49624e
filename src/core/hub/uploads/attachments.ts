// Files go to the hub ahead of the message that names them: each as a raw body, not as JSON.
import { API_BASE_PATH } from '@/core/hub/client/api';
import type { HubConnection } from '@/core/hub/client/connection';
import { sessionHeaders } from '@/core/hub/client/connection';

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
