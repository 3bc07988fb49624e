/** An uploaded file, as the hub keeps it. */
export interface Attachment {
  id: string;
  name: string;
  content_type: string;
  size: number;
}
