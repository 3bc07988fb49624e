/*
 * Shows the designs of a project, the earlier versions of their frames and the HTML of one
 * version. Rights come from the project, so each path opens it before giving anything out, and
 * frames find it through their design.
 */
import type { DesignRecord } from '@/data/designs/records';

import type { MemberCalls, Visitor } from '../calls';
import { byId, find } from '../hub-error';
import type { HubDesign } from '../sample/designs';
import { openProject } from './projects';

/**
 * Versions hold the full HTML, so they are taken off the frames here and fetched one frame at a
 * time.
 */
const shown = ({ frames, ...design }: HubDesign): DesignRecord => ({
  ...design,
  frames: frames.map(({ versions: _, ...frame }) => frame),
});

/**
 * A frame's id arrives without its design, so the design is searched for first.
 */
function frameOf(visit: Visitor, id: string) {
  const design = find(visit.company.designs, ({ frames }) => frames.some((frame) => frame.id === id), 'frame');
  openProject(visit, design.project_id);
  return byId(design.frames, id, 'frame');
}

export const designCalls: MemberCalls = {
  'GET /projects/{id}/designs': (visit) => {
    const { id } = openProject(visit, visit.path.id);
    return { designs: visit.company.designs.filter(({ project_id }) => project_id === id).map(shown) };
  },

  'GET /designs/{id}': (visit) => {
    const design = byId(visit.company.designs, visit.path.id, 'design');
    openProject(visit, design.project_id);
    return shown(design);
  },

  'GET /frames/{id}/versions': (visit) => ({
    versions: frameOf(visit, visit.path.id).versions.map(({ version, note }) => ({ version, note })),
  }),

  'GET /frames/{id}/html': (visit) => {
    const { versions } = frameOf(visit, visit.path.id);
    // The query gives text and versions are numbers, hence the conversion. A missing parameter
    // becomes 0.
    const { html } = find(versions, ({ version }) => version === Number(visit.query.get('version')), 'version');
    return new Response(html, { headers: { 'Content-Type': 'text/html; charset=utf-8' } });
  },
};
