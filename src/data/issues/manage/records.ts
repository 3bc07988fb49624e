/*
 * Adds the label writes to HubCalls by declaration merging, with their bodies and answers.
 */
import type { Label, LabelFields } from '../records';

declare module '@/core/hub/calls' {
  interface HubCalls {
    'POST /projects/{id}/labels': { body: LabelFields; answer: Label };
    'PATCH /labels/{id}': { body: Partial<LabelFields>; answer: Label };
    'DELETE /labels/{id}': { answer: void };
  }
}
