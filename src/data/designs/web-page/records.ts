/*
 * Types the choice of a project's designer and the hub calls that change designs, handle comments
 * and handoffs, and manage design systems. The calls join the same HubCalls interface that
 * '../records' extends, so each entry gives a call its body and answer.
 */
import type { DesignFrame, DesignRecord } from '../records';

/** The project's choice of who draws its designs. */
export interface ProjectDesigner {
  /** Somebody chose it. */
  chosen: boolean;
  /**
   * May be missing even when `chosen` is true; pickedDesigner then gives an empty string.
   */
  agent_id?: string;
}

declare module '@/core/hub/calls' {
  // Interfaces merge, so these entries add to those declared elsewhere. An answer of `unknown` has
  // to be narrowed before its fields can be read.
  interface HubCalls {
    'POST /projects/{id}/designs': { body: object; answer: DesignRecord };
    'PATCH /designs/{id}': { body: object; answer: DesignRecord };
    'PUT /frames/{id}': { body: object; answer: DesignFrame };
    'GET /designs/{id}/handoff': { answer: unknown };
    'POST /designs/{id}/handoff': { body: object; answer: unknown };
    'GET /designs/{id}/comments': { answer: { comments: unknown[] } };
    'POST /frames/{id}/comments': { body: object; answer: unknown };
    'POST /design-comments/{id}/resolve': { answer: unknown };
    'GET /projects/{id}/designer': { answer: ProjectDesigner };
    'PUT /projects/{id}/designer': { body: { agent_id: string }; answer: ProjectDesigner };
    'GET /projects/{id}/design-system': { answer: unknown };
    'PUT /projects/{id}/design-system/choice': { body: { design_system_id: string }; answer: unknown };
    'GET /design-systems': { answer: { design_systems: unknown[] } };
    'POST /design-systems': { body: object; answer: unknown };
    'GET /design-systems/{id}': { answer: unknown };
    'PATCH /design-systems/{id}': { body: object; answer: unknown };
    'GET /design-systems/{id}/versions': { answer: { versions: unknown[] } };
  }
}
