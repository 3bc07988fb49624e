/*
 * Takes uploaded files into the company's list and serves them again by id. An upload answers with
 * the facts about the file, and its id is what other calls name to use it. The bytes stay in
 * memory behind a content function, which the download calls to build its response.
 */
import type { Attachment } from '@/core/session/attachment';

import type { MemberCalls } from '../calls';
import { byId, HubError } from '../hub-error';

declare module '@/core/hub/calls' {
  interface HubCalls {
    /** The body is the file itself. */
    'POST /attachments': { query: { name: string }; answer: Attachment };
    'GET /attachments/{id}': { answer: Response };
  }
}

export const attachmentCalls: MemberCalls = {
  'POST /attachments': async ({ company, query, request }) => {
    const name = query.get('name');
    // The header keeps pages of other origins from uploading in the person's name.
    if (!name || !request.headers.has('X-Orvane-Upload')) throw new HubError(400, 'bad_upload', 'This is no upload.');
    // The whole body is read first, so that size counts the bytes that really came.
    const content = Buffer.from(await request.arrayBuffer());
    const content_type = request.headers.get('Content-Type') ?? 'application/octet-stream';
    const file = { id: crypto.randomUUID(), name, content_type, size: content.length };
    company.attachments.push({ ...file, content: () => content });
    return file;
  },

  'GET /attachments/{id}': ({ company, path }) => {
    const { content, content_type } = byId(company.attachments, path.id, 'file');
    return new Response(content(), { headers: { 'Content-Type': content_type } });
  },
};
