// The agents that look after whole projects. Their chats are among the sessions; that of the harbour has not begun.
import type { ChiefChatRecord, ChiefWork, ProjectChief } from '@/data/chief/records';

import type { CompanySeed } from '../seed';
import { agents, TIDEWATER } from './people';

/**
 * Tells chiefs apart by project_id, not by agent_id: the agent pilot looks after both harbour and
 * calibration.
 */
export interface HubChief extends Pick<ProjectChief, 'project_id' | 'agent_id' | 'freedom'> {
  /**
   * Missing until there is something to tell; of the four below only the one of gauge has it.
   */
  brief?: ChiefWork['brief'];
  decisions: ChiefWork['decisions'];
  /** The sessions that it started. */
  lanes: string[];
  last_turn_lost?: ChiefChatRecord['last_turn_lost'];
}

/**
 * The same form of id as the sessions that chat messages refer to, so session(7) in lanes and a
 * ref to session 7 meet.
 */
const session = (number: number) => `t-${TIDEWATER}-${number}`;

/**
 * Decisions are numbered by position: the first is decision-1 with the short id D-11, the sixth
 * decision-6 with D-16. One put in at the front would shift all the others.
 */
const chiefs: HubChief[] = [
  { project_id: 'harbour', agent_id: agents.pilot.id, freedom: 'unrestricted', lanes: [], decisions: [] },
  {
    project_id: 'gauge',
    agent_id: agents.scout.id,
    freedom: 'restricted',
    brief: {
      goals: 'Firmware 4.2 runs through a winter on one battery.',
      running_work: 'The clock of Den Helder, and readings that freeze at high tide.',
      open_questions: 'May gauges sleep between two readings when the sea is calm?',
    },
    lanes: [7, 2, 25, 19, 28].map(session),
    decisions: [
      'Gauges keep their last samples when the power goes',
      'The radio is off while the battery is under 15 %',
      'One table for all sensors',
      'No update in the week of the equinox',
      'A wrong reading stays and is marked',
      'The bootloader is not touched in 4.2',
    ].map((title, at) => ({ id: `decision-${at + 1}`, title, short_id: `D-${at + 11}` })),
  },
  // This Chief answers to two people only.
  { project_id: 'relay', agent_id: agents.keeper.id, freedom: 'restricted', lanes: [], decisions: [] },
  {
    project_id: 'calibration',
    agent_id: agents.pilot.id,
    freedom: 'unrestricted',
    lanes: [session(20)],
    decisions: [],
    last_turn_lost: { left: 'update', name: 'workshop-desk' },
  },
];

/**
 * Each call copies the chiefs one level deep, so a field set on a copy leaves the constant as it
 * was. The arrays lanes and decisions are still shared with it; replace them rather than push into
 * them. Other companies have no chiefs.
 */
export const sampleChiefs = ({ id }: CompanySeed) => ({
  chiefs: id === TIDEWATER ? chiefs.map((one) => ({ ...one })) : [],
});
