import type { Project } from '@/core/hub/projects/records';
import { byLocale } from '@/lib/by-locale';

import type { ChannelPlace } from './channel-places';
import { isPersonal } from './conversations';

export interface ChatSection {
  key: string;
  title: string;
  data: ChannelPlace[];
}

/**
 * The conversations as lists show them: personal chats, channels of the company, channels of each project; in each the
 * latest first. `lastTime` knows when a conversation's latest message was written.
 */
export function chatSections(
  places: Iterable<ChannelPlace>,
  lastTime: (channelId: string) => string | undefined,
): ChatSection[] {
  const personal: ChannelPlace[] = [];
  const company: ChannelPlace[] = [];
  const projects = new Map<string, { project: Project; data: ChannelPlace[] }>();
  for (const place of places) {
    const { channel, project } = place;
    if (isPersonal(channel)) personal.push(place);
    else if (!project) company.push(place);
    else if (projects.has(project.id)) projects.get(project.id)?.data.push(place);
    else projects.set(project.id, { project, data: [place] });
  }

  const sections = [
    { key: 'dm', title: 'Direct messages', data: personal },
    { key: 'company', title: 'Company channels', data: company },
    ...[...projects.values()]
      .sort((a, b) => byLocale(a.project.key, b.project.key))
      .map(({ project, data }) => ({ key: project.id, title: `${project.key} · ${project.name}`, data })),
  ];
  const timeOf = ({ channel }: ChannelPlace) => Date.parse(lastTime(channel.id) ?? channel.created_at);
  for (const { data } of sections) data.sort((a, b) => timeOf(b) - timeOf(a));
  return sections.filter(({ data }) => data.length > 0);
}
