// The issue or milestone that a deadline on the calendar belongs to, in words. If the person may not see it, only its
// kind is told.

import type { EventLink } from './records';

export function linkTitle({ visible, title = '', source }: EventLink): string {
  if (visible) return title;
  return source === 'issue' ? 'A linked issue' : 'A linked milestone';
}

/** A short mark: an issue's number or a milestone's name. */
export function linkBadge(link: EventLink | undefined): string | undefined {
  if (!link?.visible) return undefined;
  return link.source === 'issue' ? link.ref : link.title;
}
