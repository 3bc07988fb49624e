// Uploads don't use the REST client, which can neither stream a file nor tell how far it has come.
import type { DraftFile } from '@/common/drafts/draft';
import { unwrap } from '@/core/hub/client/api';
import { ApiError } from '@/core/hub/client/api-error';
import { connection } from '@/core/hub/client/connection';
import { uploadRequest } from '@/core/hub/uploads/attachments';
import type { Attachment } from '@/core/session/attachment';
import { untilStalled } from '@/lib/until-stalled';
import { jsonOf } from '@/lib/wire-data';
import { postFile } from '@/platform/post-file';

/**
 * Said both when no answer came and when a successful answer holds no attachment.
 */
const NOT_UPLOADED = 'The file could not be uploaded.';

/** `onProgress` is called with a share from 0 to 1. */
export async function uploadFile(
  { uri, name, type }: Pick<DraftFile, 'uri' | 'name' | 'type'>,
  onProgress: (share: number) => void,
  signal?: AbortSignal,
): Promise<Attachment> {
  const post = (stop: AbortSignal, moved: () => void) =>
    postFile(uri, {
      ...uploadRequest(connection(), name, type),
      signal: stop,
      onProgress(sent, total) {
        // Told of every report, even when `total` is not known and no share can be given.
        moved();
        // A `total` of 0 would give no usable share. The cap keeps to the promised range: 1050 of
        // 1000 bytes counts as 1.
        if (total > 0) onProgress(Math.min(1, sent / total));
      },
    });
  const answer = await untilStalled(post, signal).catch((error: unknown) => {
    // After the caller's own abort the error passes unchanged, and `startUpload` stays silent as
    // it checks the same signal. Any other failure becomes a network error with status 0.
    throw signal?.aborted ? error : new ApiError(0, 'network', NOT_UPLOADED);
  });
  return uploadResult(answer.status, answer.body);
}

export async function uploadResult(status: number, text: string): Promise<Attachment> {
  const body = jsonOf(text);
  // Has no body; it serves to work out `ok` from the status (200 to 299) and to give `unwrap` the
  // response it takes.
  const response = new Response(null, { status });
  if (!response.ok) return unwrap<Attachment>(Promise.resolve({ error: body, response }));
  // The check for null is needed because `typeof null` is "object" and `in` would throw on it. An
  // answer such as `{}` falls through to the error.
  if (typeof body === 'object' && body !== null && 'id' in body) return body as Attachment;
  throw new ApiError(status, 'unknown', NOT_UPLOADED);
}
