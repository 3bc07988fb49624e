/** Where somebody was mentioned. A direct conversation has no name. */
export const mentionWhere = ({ name }: { name?: string }, projectKey?: string) =>
  [name ? `# ${name}` : 'Direct message', projectKey].filter(Boolean).join(' · ');
