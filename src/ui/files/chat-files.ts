// The files that people attach to chat messages.
import { connection, sessionHeaders } from '@/core/hub/client/connection';
import { attachmentUrl } from '@/core/hub/uploads/attachments';

import { cachedFile } from './local-files';
import { previewOrShare } from './preview-or-share';

const FOLDER = 'chat-files';

export interface ChatFile {
  id: string;
  /** May be empty. */
  name: string;
  content_type?: string;
}

export const chatFileAddress = (hub: string, id: string): string => hub.replace(/\/+$/, '') + attachmentUrl(id);

export const cachedFileName = ({ id, name }: ChatFile): string => `${id}-${name.replace(/[/\\:]/g, '_') || 'file'}`;

/** The headers of every download from the hub, also those of pictures. */
export function fileHeaders(): Record<string, string> {
  const { token } = connection();
  return token === null ? {} : sessionHeaders(token);
}

/** Opens a message's files, beginning with the chosen one. */
export function openChatFiles(files: readonly ChatFile[], index: number) {
  const { hub } = connection();
  const headers = fileHeaders();
  const hubFile = (file: ChatFile) => ({
    name: file.name,
    type: file.content_type,
    bring: () => cachedFile(FOLDER, cachedFileName(file), chatFileAddress(hub, file.id), headers),
  });
  return previewOrShare(files.map(hubFile), index);
}
