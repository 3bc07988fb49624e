// The projects of each company, with every kind of mark and of access.
import type { Project, ProjectVisibility } from '@/core/hub/projects/records';

import type { CompanySeed } from '../seed';
import { LANTERN, TIDEWATER } from './people';

/**
 * Holds who belongs to the project as a list of ids in place of `member`, so one record serves
 * whoever asks.
 */
export interface HubProject extends Omit<Project, 'member'> {
  visibility: ProjectVisibility;
  memberIds: string[];
}

/**
 * Short names without the company in front. `sampleProjects` adds that, which lets both companies
 * use the same names.
 */
const everyone = ['mara', 'jonas', 'ines', 'tom', 'yuki', 'priya', 'leon', 'sade'];
/**
 * Builds the path only and does not look whether there is a picture: "relay" gives
 * /api/v1/projects/relay/picture.
 */
const picture = (id: string) => `/api/v1/projects/${id}/picture`;

/**
 * The short form in which the projects below are written. `people` takes short names instead of
 * full ids, and `visibility` may be left out, which means open.
 */
interface Sketch extends Omit<HubProject, 'visibility' | 'memberIds'> {
  visibility?: ProjectVisibility;
  people: string[];
}

/**
 * Keyed by company id. What `icon` holds depends on `mark`: with "text" it is the text itself,
 * such as an emoji or "SP", and otherwise it is a name like "gauge". The wave buoys have an image
 * although their mark is "auto", so a picture alone does not make the mark "image". Payroll has a
 * single member, and it is one of the two restricted projects.
 */
const sketches: Record<string, Sketch[]> = {
  [TIDEWATER]: [
    {
      id: 'harbour',
      key: 'HARB',
      name: 'Harbour dashboard',
      mark: 'auto',
      icon: 'monitor',
      color: '#2563eb',
      people: everyone,
    },
    {
      id: 'gauge',
      key: 'GAUGE',
      name: 'Gauge firmware',
      mark: 'icon',
      icon: 'gauge',
      color: '#0f766e',
      people: everyone,
    },
    {
      id: 'relay',
      key: 'RLY',
      name: 'Satellite relay',
      mark: 'image',
      icon: 'orbit',
      color: '#1e1b4b',
      image: picture('relay'),
      people: ['mara', 'jonas', 'yuki'],
    },
    {
      id: 'calibration',
      key: 'CAL',
      name: 'Calibration bench',
      mark: 'text',
      icon: '⚖️',
      color: '#f59e0b',
      people: ['mara', 'ines', 'priya'],
    },
    // A colour's name instead of a colour, as older projects have it.
    {
      id: 'manuals',
      key: 'MAN',
      name: 'Manuals',
      mark: 'key',
      icon: 'file',
      color: 'violet',
      people: ['mara', 'tom', 'leon'],
    },
    {
      id: 'approval',
      key: 'MID26',
      name: 'Type approval under the Measuring Instruments Directive, round of 2026',
      mark: 'icon',
      icon: 'milestone',
      color: '#475569',
      visibility: 'restricted',
      people: ['mara', 'priya', 'leon'],
    },
    {
      id: 'buoys',
      key: 'BUOY',
      name: 'Wave buoys',
      mark: 'auto',
      icon: 'compass',
      color: '#0284c7',
      image: picture('buoys'),
      people: ['ines', 'yuki'],
    },
    {
      id: 'parts',
      key: 'PARTS',
      name: 'Spare parts shop',
      mark: 'text',
      icon: 'SP',
      color: '#be185d',
      people: ['tom', 'sade'],
    },
    {
      id: 'payroll',
      key: 'PAY',
      name: 'Payroll',
      mark: 'icon',
      icon: 'lock',
      color: '#334155',
      visibility: 'restricted',
      people: ['leon'],
    },
  ],
  [LANTERN]: [
    {
      id: 'lamp',
      key: 'LAMP',
      name: 'First lamp',
      mark: 'auto',
      icon: 'box',
      color: '#ca8a04',
      people: ['jonas', 'mara'],
    },
  ],
};

/**
 * Turns each sketch into a full project. `people` is taken out by the destructuring, so it does
 * not end up in the result, and each name in it gets the company's id and a hyphen in front; these
 * must equal the member ids, or the sample test fails. A sketch without `visibility` becomes open,
 * as seven of the nine projects of the first company do. A company without sketches gets an empty
 * list.
 */
export const sampleProjects = ({ id: company }: CompanySeed): { projects: HubProject[] } => ({
  projects: (sketches[company] ?? []).map(({ people, visibility = 'open', ...project }) => ({
    ...project,
    visibility,
    memberIds: people.map((name) => `${company}-${name}`),
  })),
});
