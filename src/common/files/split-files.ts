import type { Attachment } from '@/core/session/attachment';
import { isShownImage } from '@/data/attachments/file-kinds';

/** The files that are drawn as pictures, and all others. */
export const splitFiles = (files: readonly Attachment[]) => ({
  pictures: files.filter(({ content_type }) => isShownImage(content_type)),
  others: files.filter(({ content_type }) => !isShownImage(content_type)),
});
