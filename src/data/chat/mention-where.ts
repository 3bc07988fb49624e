import { dotted } from '@/lib/dotted';

/** Where somebody was mentioned. A direct conversation has no name. */
export const mentionWhere = ({ name }: { name?: string }, projectKey?: string) =>
  dotted(name ? `# ${name}` : 'Direct message', projectKey);
