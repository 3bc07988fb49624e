import { API_BASE_PATH } from '@/core/hub/client/api';

/** The path of a mail's file on the hub. `inline` for a picture inside its HTML. */
export const mailFileUrl = (id: string, inline = false) =>
  `${API_BASE_PATH}/mail/attachments/${encodeURIComponent(id)}${inline ? '?inline=1' : ''}`;
