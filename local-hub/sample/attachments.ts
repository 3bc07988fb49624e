// Files that people have sent, and those that the app uploads.
import type { Attachment } from '@/core/session/attachment';

import { seaPicture } from './picture';

/**
 * Lists sample files whose bytes come from a function, so that listing them draws no picture. The
 * sizes are written by hand: whoever changes a picture's arguments, the readings or the PDF must
 * change `size` with them.
 */
export interface HubFile extends Attachment {
  content: () => string | Buffer<ArrayBuffer>;
}

/**
 * One row a minute from 04:00 to 04:59, rising from 3.100 to 3.749. The heading takes 21 bytes and
 * each of the 60 rows 16, which makes the 981 of the record.
 */
const readings = () =>
  `time,station,level_m\n${Array.from({ length: 60 }, (_, minute) => `04:${String(minute).padStart(2, '0')},CRK,${(3.1 + minute * 0.011).toFixed(3)}`).join('\n')}\n`;

/**
 * The five blanks after ET count towards `/Length 51` and the 376 bytes of the record, so they
 * must not be trimmed.
 */
const PDF = `%PDF-1.4
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 300 200]/Contents 4 0 R/Resources<</Font<</F<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>>>>>>>endobj
4 0 obj<</Length 51>>stream
BT /F 18 Tf 40 100 Td (Tide table, Cork) Tj ET     
endstream endobj
trailer<</Root 1 0 R>>
%%EOF`;

/** The contents are made only when somebody asks for them, and are as large as the records say. */
export const sampleAttachments = (): { attachments: HubFile[] } => ({
  attachments: [
    {
      id: 'file-quay',
      name: 'quay at 04:12.png',
      content_type: 'image/png',
      size: 30609,
      content: () => seaPicture(960, 640, 0.45),
    },
    {
      id: 'file-flood',
      name: 'quay at 04:40.png',
      content_type: 'image/png',
      size: 34710,
      content: () => seaPicture(640, 960, 0.7),
    },
    {
      id: 'file-gauge',
      name: 'IMG_2291.png',
      content_type: 'image/png',
      size: 17611,
      content: () => seaPicture(1200, 500, 0.2),
    },
    { id: 'file-readings', name: 'cork-readings.csv', content_type: 'text/csv', size: 981, content: readings },
    {
      id: 'file-tides',
      name: 'Tide table for the harbour of Cork, first half of the year, corrected after the surge of January.pdf',
      content_type: 'application/pdf',
      size: 376,
      content: () => PDF,
    },
  ],
});
