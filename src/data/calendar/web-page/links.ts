import { stateName } from '@/data/state-names';
import { weekdayAndDay } from '../days';
import { linkTitle } from '../links';
import type { EventLink } from '../records';

/** Whether both lead to the same work, whatever it is called by now. */
export function sameLink(a: EventLink | null | undefined, b: EventLink | null | undefined): boolean {
  if (!a || !b) return !a && !b;
  return a.source === b.source && a.visible === b.visible && a.id === b.id;
}

/** The day on which the work is due. */
export const dueLabel = weekdayAndDay;

export const linkLabel = (link: EventLink) =>
  link.visible && link.source === 'issue' ? `${link.ref ?? ''} ${link.title ?? ''}`.trim() : linkTitle(link);

export const linkState = ({ state }: EventLink) => stateName(state);

/** Its route on the platform's web page. */
export function linkHref({ visible, project_key: key, source, ref = '', id }: EventLink) {
  if (!visible || !key) return undefined;
  return source === 'issue'
    ? { to: '/p/$key/issues/$number', params: { key, number: ref.slice(ref.lastIndexOf('-') + 1) } }
    : { to: '/p/$key/milestones/$id', params: { key, id } };
}
