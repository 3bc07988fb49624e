// What agents can call on: a project's skills, and those of the logins on each computer.
import type { Skill } from '@/data/agents/skills/records';

const skills = {
  replay: { name: 'replay-a-station', description: 'Plays a night of a station again, with its alarms' },
  notes: { name: 'write-release-notes', description: 'Turns merged work into notes that people read' },
  certificate: { name: 'certificate-check', description: '' },
  review: { name: 'second-look', description: 'Reads a change as somebody who has not seen it before' },
} satisfies Record<string, Skill>;

export const PROJECT_SKILLS: Record<string, Skill[]> = {
  harbour: [skills.replay, skills.notes],
  gauge: [skills.replay, skills.certificate, skills.notes],
  manuals: [skills.notes],
};

/** By the login; the default one has an empty name. */
export const LOGIN_SKILLS: Record<string, Skill[]> = {
  '': [skills.review, { ...skills.notes, description: 'Notes in my own words' }],
  '.claude-private': [skills.review],
};

export const ALL_SKILLS = Object.values(skills);
